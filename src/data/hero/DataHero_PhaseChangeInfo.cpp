/*
 * Declares what happens at a change of phase and links it to the skills, templates and sounds it
 * needs. The next_phaseindex column points to a DataHero_Phase row, so that a unit can pass
 * through several phases in turn.
 */
#include "data/hero/DataHero_PhaseChangeInfo.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_PhaseChangeInfo, phase_index, next_phaseindex, change_prefabindex, change_prefab_timing,
         change_bgm, skill_1, skill_2, skill_3, skill_4, cutscene_skillid, cutscene_skillid_effect,
         cutscene_skillid_effect_sound, phase_atk_mul, phase_def_mul, intro_cutscene_skillid)
}

TABLE(DataHero_PhaseChangeInfo)
    .Key("phase_index")
    .KeysFromOne()
    .Refers("next_phaseindex", "DataHero_Phase")
    .Refers("skill_{1-4}, cutscene_skillid, intro_cutscene_skillid", "DataHero_SkillBase")
    .Templates("cutscene_skillid_effect")
    .Sounds("change_bgm, cutscene_skillid_effect_sound");
