#pragma once
#include <string>
#include <string_view>

#include "engine/base/Ptr.h"

class Sound;

/// What heroes say.
namespace UtilFunction {

/// The sound of a line (a `DataVoice_HeroVoice::HeroVoiceType`), or `defaultAudioID` when the hero has none.
/// In a costume with a death cry of its own, a hero says nothing else.
std::string GetHeroVoiceAudioID(int nHeroID, int nHeroCostumeID, int heroVoiceType,
                                std::string_view defaultAudioID = {});
std::string GetHeroVoiceAudioID_RandomLobby(int nHeroID, int nHeroCostumeID);  // empty when it has none

// Empty when there is no such sound.
Ptr<Sound> PlayHeroVoice(std::string_view audioID);        // cuts off the last one
Ptr<Sound> PlayHeroIngameVoice(std::string_view audioID);  // in battles, several speak at a time
Ptr<Sound> PlayStringBasedHeroVoice(std::string_view stringKey);

}  // namespace UtilFunction
