#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataVoice_HeroVoice : stResDataClone {
    int id = 0, battle_death_jp = 0, battle_skill_jp = 0, battle_start_jp = 0, battle_win_jp = 0,
        growth_jp = 0, lobby01_jp = 0, lobby02_jp = 0, lobby03_jp = 0, battle_death_kr = 0,
        battle_skill_kr = 0, battle_start_kr = 0, battle_win_kr = 0, growth_kr = 0, lobby01_kr = 0,
        lobby02_kr = 0, lobby03_kr = 0;
};

}  // namespace StructResource

/// Which lines each hero speaks, in the Japanese and in the Korean recording.
class DataVoice_HeroVoice
    : public ItemData__BaseRes<StructResource::stDataVoice_HeroVoice, DataVoice_HeroVoice, int> {
public:
    enum HeroVoiceType {
        none,
        battle_death,
        battle_skill,
        battle_start,
        battle_win,
        growth,
        lobby01,
        lobby02,
        lobby03,
    };

    /// Whether the hero has the line in the recording of the player's region.
    bool UseHeroVoice(int nKeyNo, int heroVoiceType);
    /// The sound of the line; empty when there is none.
    std::string GetHeroVoiceAudioID(int nHeroID, int heroVoiceType);
};
