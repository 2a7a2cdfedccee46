#pragma once
#include <string>
#include <vector>

#include "engine/objects/Object.h"

/// Something on a screen that a player should not get to see.
struct ScreenFault {
    std::string kind;  // as an `Excuse` names it: "overflow", "covered" …
    std::string path;  // of the element, from its scene on
    std::string what;  // is wrong, and how to mend it
};

/// Looks at a scene as it is laid out now. It passes over what cannot be seen, over what a scroll view clips,
/// and over what an `Excuse` covers.
std::vector<ScreenFault> CheckScreen(Object& scene);

/// Where the element is on the window, in pixels.
Rect PixelsOf(const Object& object);
