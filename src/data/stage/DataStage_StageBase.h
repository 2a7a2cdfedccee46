#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Stage : stResDataClone {
    int Index = 0, prev_stage = 0, difficulty = 0, area = 0, next_area = 0, stage = 0, next_stage = 0;
    std::string stagename;
    int cost = 0;  // action points
    int deck_slotcount = 0, roundgroup_id = 0, roundgroup_vol = 0, stage_elemental = 0, stage_cleartype = 0,
        turn = 0, starrank_1 = 0, starrank_1_param = 0, starrank_2 = 0, starrank_2_param = 0, starrank_3 = 0,
        starrank_3_param = 0, monsterstargrade = 0, monsterlv = 0, story_in = 0, story_out = 0;
    std::string help_msg_text, help_msg_text2;  // tips in the first and second round
    int monster_count = 0, exp_reward = 0, silver_reward = 0, ap_reward_id = 0, crystal_reward_id = 0,
        tuto_reward_id = 0, reward_id = 0, reward_draw_1 = 0, reward_draw_2 = 0, reward_draw_3 = 0,
        reward_draw_4 = 0, reward_draw_5 = 0, reward_draw_6 = 0, first_reward_id = 0, first_reward_count = 0,
        monster_hp_total = 0, time_record_on_off = 0;
};

}  // namespace StructResource

/// All stages: where they lie, what they cost, what wins their stars, and what they give.
/// The index of an adventure stage is its difficulty, area and number: 100203 is the third one of area 2.
class DataStage_StageBase
    : public ItemData__BaseRes<StructResource::stResData_Stage, DataStage_StageBase, int> {
public:
    enum class StageClearType { NORMAL, BOSS_WAR };
    enum class StageStarRankType { CHECK_WIN, CHECK_REMAIN_TURN, Check_DEAD_COUNT };
    struct StageStarRank {
        StageStarRankType eStageStarRankType{};
        int nStageStarRankParam = 0;
    };

    struct groupData : TableRowOf<Row> {
        StageClearType eStageClearType{};
        std::vector<StageStarRank> lStageStarRank;  // always three
        std::vector<int> lStageRewardID;            // always six, with zeros

        void Init_Editor_LoadRow() override;
    };
};
