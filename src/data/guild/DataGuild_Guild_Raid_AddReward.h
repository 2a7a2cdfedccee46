#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuild_Guild_Raid_AddReward : stResDataClone {
    int stageindex = 0, round = 0;
    int round_r0 = 0, round_r1 = 0, round_r2 = 0, round_r3 = 0, round_r4 = 0, round_r5 = 0, round_r6 = 0,
        round_r7 = 0, round_r8 = 0, round_r9 = 0, round_r10 = 0, round_r11 = 0, round_r12 = 0, round_r13 = 0,
        round_r14 = 0, round_r15 = 0, round_r16 = 0, round_r17 = 0, round_r18 = 0, round_r19 = 0,
        round_r20 = 0, round_r21 = 0, round_r22 = 0, round_r23 = 0;
};

}  // namespace StructResource

/// What the rounds of the guild dungeon's stages give besides, in turns of 24 weeks.
class DataGuild_Guild_Raid_AddReward
    : public ItemData__BaseRes<StructResource::stDataGuild_Guild_Raid_AddReward,
                               DataGuild_Guild_Raid_AddReward, int, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> listWeekRewardData;  // keys of DataGuild_Guild_Raid_RewardID, always 24
    };

    auto GetMultiKeyEnumerator(int nStageindex) { return GetResEnumerator(nStageindex); }
};
