#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Value.h"

/// A popup with something in it, as the `WidgetsPage` opens it.
struct PopupSample {
    std::string scene;
    std::string name;  // what is special about this one; no two are the same
    Value data;
};

/// `answered` hears what the player answers.
std::vector<PopupSample> PopupSamples(std::function<void(const std::string& what)> answered);
