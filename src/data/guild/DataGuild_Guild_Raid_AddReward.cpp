/*
 * Registers the additional raid rewards under stage and round, so the rounds of one stage can be
 * walked by the first key alone. The week columns become one list whose positions match their
 * numbers: round_r0 is entry 0 and round_r23 entry 23.
 */
#include "data/guild/DataGuild_Guild_Raid_AddReward.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGuild_Guild_Raid_AddReward, stageindex, round, round_r0, round_r1, round_r2, round_r3,
         round_r4, round_r5, round_r6, round_r7, round_r8, round_r9, round_r10, round_r11, round_r12,
         round_r13, round_r14, round_r15, round_r16, round_r17, round_r18, round_r19, round_r20, round_r21,
         round_r22, round_r23)
}

TABLE(DataGuild_Guild_Raid_AddReward)
    .TwoKeys("stageindex, round")
    .List(&groupData::listWeekRewardData, "round_r{0-23}")
    .Refers("stageindex", "DataStage_StageBase")
    .Refers("round_r{0-23}", "DataGuild_Guild_Raid_RewardID");
