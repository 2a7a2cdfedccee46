#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_PhaseChangeInfo : stResDataClone {
    int phase_index = 0, next_phaseindex = 0, change_prefabindex = 0, change_prefab_timing = 0;
    std::string change_bgm;
    int skill_1 = 0, skill_2 = 0, skill_3 = 0, skill_4 = 0, cutscene_skillid = 0;
    std::string cutscene_skillid_effect, cutscene_skillid_effect_sound;
    int phase_atk_mul = 0, phase_def_mul = 0, intro_cutscene_skillid = 0;
};

}  // namespace StructResource

/// What a change of phase does to the unit: its skills, its look, its strength, and what plays meanwhile.
class DataHero_PhaseChangeInfo
    : public ItemData__BaseRes<StructResource::stResData_PhaseChangeInfo, DataHero_PhaseChangeInfo, int> {};
