#pragma once
#include <string_view>

#include "engine/objects/Ref.h"

class Object;
class Portrait;

/// How screens and battles set the animations of hero portraits.
namespace AnimationState {

/// False when the portrait has no such animation. Then the track keeps what it plays, and the log has a line
/// with the name of `showing`, the object that wanted it.
bool SetAnimation(Portrait& portrait, int trackIndex, std::string_view animationName, bool loop,
                  const Ref<Object>& showing = {});

}  // namespace AnimationState
