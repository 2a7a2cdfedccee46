#pragma once
#include "engine/objects/Component.h"

/// Lets the states of its object's animator play the clips of a figure further down, which has no animator of
/// its own. A state asks for it with `enter="OnStateEnter"`.
class SpineAnimationBehavior : public Component {
public:
    void OnStateEnter(const std::string& state);
};
