#pragma once
#include <string_view>

#include "engine/sound/Sound.h"

/// Sounds of the interface, and what heroes say.
namespace AudioController {

// Empty when there is no such sound.
Ptr<Sound> PlayEffect(std::string_view audioID);
/// A hero's voice: in place of the last one, but for those in battle.
Ptr<Sound> PlayVoice(std::string_view audioID, bool isInGameVoice = false);
/// The last voice outside of battle; not within a second after `m_nPassHeroInfoPageStopLastVoice`.
void StopLastVoice();
bool ContainsKey(std::string_view audioID);

/// When a screen has just finished a hero's growth, in GMT seconds, or 0: what the hero then says is not cut
/// off by the screen that comes back.
int& m_nPassHeroInfoPageStopLastVoice();

}  // namespace AudioController
