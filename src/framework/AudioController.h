#pragma once
#include <string_view>

#include "engine/sound/Sound.h"

/// Sounds of the interface, and what heroes say.
namespace AudioController {

// Empty when there is no such sound.
Ptr<Sound> PlayEffect(std::string_view audioID);
/// What the end of a battle sounds like. It takes the place of the music, until other music begins.
Ptr<Sound> PlayResult(std::string_view audioID);
/// A hero's voice. It cuts off the last one; with `isInGameVoice`, in battles, several speak at a time.
Ptr<Sound> PlayVoice(std::string_view audioID, bool isInGameVoice = false);
/// The last voice outside of battle; not within a second after `m_nPassHeroInfoPageStopLastVoice`.
void StopLastVoice();
bool ContainsKey(std::string_view audioID);

/// A screen on which a hero has grown sets it to that moment, in GMT seconds. The screen that comes back
/// after it then does not cut off what the hero says. 0: never.
int& m_nPassHeroInfoPageStopLastVoice();

}  // namespace AudioController
