#pragma once
#include <string_view>

#include "engine/sound/Sound.h"

/// Plays what screens and heroes let players hear.
namespace AudioController {

Ptr<Sound> PlayEffect(std::string_view audioID);  // empty when nobody has this name

}  // namespace AudioController
