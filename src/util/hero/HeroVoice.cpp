/*
 * Finds the sound ID of a hero's line in the data tables and plays sounds through the audio
 * controller. Looking up and playing are separate steps: a lookup returns a string, which the
 * caller hands to one of the play functions. An empty string stands for silence all the way
 * through, so a result can be passed on unchecked.
 */
#include "util/hero/HeroVoice.h"

#include "data/hero/DataHero_Costume_Sound.h"
#include "data/voice/DataVoice_HeroVoice.h"
#include "data/voice/DataVoice_StringBasedVoice.h"
#include "engine/base/Random.h"
#include "framework/AudioController.h"
#include "framework/settings/Region.h"

namespace UtilFunction {

std::string GetHeroVoiceAudioID(int nHeroID, int nHeroCostumeID, int heroVoiceType,
                                std::string_view defaultAudioID) {
    auto costume = nHeroCostumeID > 0
                       ? DataHero_Costume_Sound::Instance()->FindResource(nHeroID, nHeroCostumeID)
                       : nullptr;
    if (costume) {
        // Returns before the hero's own line and `defaultAudioID` are looked at, so the default
        // can't bring a voice back in such a costume.
        if (heroVoiceType != DataVoice_HeroVoice::battle_death) return {};
        auto& cries = costume->excelData;
        // Any server but "kr" gets the jp cry.
        return Region_Server() == "kr" ? cries.dead_sound_change_kr : cries.dead_sound_change_jp;
    }
    std::string own = DataVoice_HeroVoice::Instance()->GetHeroVoiceAudioID(nHeroID, heroVoiceType);
    return own.empty() ? std::string(defaultAudioID) : own;
}

std::string GetHeroVoiceAudioID_RandomLobby(int nHeroID, int nHeroCostumeID) {
    std::vector<std::string> lines;
    for (int type :
         {DataVoice_HeroVoice::lobby01, DataVoice_HeroVoice::lobby02, DataVoice_HeroVoice::lobby03})
        if (std::string line = GetHeroVoiceAudioID(nHeroID, nHeroCostumeID, type); !line.empty())
            lines.push_back(line);
    if (lines.empty()) return {};
    // The upper bound is the size itself, so this counts on `Range` leaving it out: three lines
    // need an index from 0 to 2.
    return lines[static_cast<size_t>(Random::Range(0, static_cast<int>(lines.size())))];
}

static Ptr<Sound> PlayKnownVoice(std::string_view audioID, bool isInGameVoice) {
    if (audioID.empty() || !AudioController::ContainsKey(audioID)) return {};
    return AudioController::PlayVoice(audioID, isInGameVoice);
}

Ptr<Sound> PlayHeroVoice(std::string_view audioID) {
    return PlayKnownVoice(audioID, false);
}

Ptr<Sound> PlayHeroIngameVoice(std::string_view audioID) {
    return PlayKnownVoice(audioID, true);
}

Ptr<Sound> PlayStringBasedHeroVoice(std::string_view stringKey) {
    return PlayHeroVoice(DataVoice_StringBasedVoice::Instance()->GetAudioID(stringKey));
}

}  // namespace UtilFunction
