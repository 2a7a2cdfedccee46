#pragma once
#include <string_view>

#include "engine/objects/Ref.h"

class Object;
class Portrait;

/// How screens and battles set the animations of hero portraits.
namespace AnimationState {

/// False when the portrait has no such animation: then the track keeps what it plays, and the log tells who
/// wanted it.
bool SetAnimation(Portrait& portrait, int trackIndex, std::string_view animationName, bool loop,
                  const Ref<Object>& showing = {});

}  // namespace AnimationState
