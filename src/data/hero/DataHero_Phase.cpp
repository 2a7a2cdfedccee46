/*
 * Declares the phase rows. Each has two sets of a skill, a position and a change; the changes lead
 * to DataHero_PhaseChangeInfo, whose next_phaseindex leads back here.
 */
#include "data/hero/DataHero_Phase.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Phase, index, condition_useskillid, condition_posend, change_phase_index,
         condition_useskillid2, condition_posend2, change_phase_index2)
}

TABLE(DataHero_Phase)
    .Key("index")
    .KeysFromOne()
    .Refers("condition_useskillid, condition_useskillid2", "DataHero_SkillBase")
    .Refers("change_phase_index, change_phase_index2", "DataHero_PhaseChangeInfo");
