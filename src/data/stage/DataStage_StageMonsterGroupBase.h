#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Monstergroup : stResDataClone {
    int group_index = 0;
    int mon_leader = 0;  // the first so many are leaders
    int mon_01_id = 0, mon_01_respawn_pos = 0, mon_01_grade = 0, mon_01_lv = 0, mon_02_id = 0,
        mon_02_respawn_pos = 0, mon_02_grade = 0, mon_02_lv = 0, mon_03_id = 0, mon_03_respawn_pos = 0,
        mon_03_grade = 0, mon_03_lv = 0, mon_04_id = 0, mon_04_respawn_pos = 0, mon_04_grade = 0,
        mon_04_lv = 0, mon_05_id = 0, mon_05_respawn_pos = 0, mon_05_grade = 0, mon_05_lv = 0, mon_06_id = 0,
        mon_06_respawn_pos = 0, mon_06_grade = 0, mon_06_lv = 0;
};

}  // namespace StructResource

/// The enemies of a round, up to six.
class DataStage_StageMonsterGroupBase
    : public ItemData__BaseRes<StructResource::stResData_Monstergroup, DataStage_StageMonsterGroupBase, int> {
public:
    struct StageMonsterInfo {
        int nIndex = 0;  // of the unit; 0: nobody stands here
        int nRespawn_pos = 0;
        int nAddStarGrade = 0, nAddLevel = 0;  // more than the stage says
    };

    struct groupData : TableRowOf<Row> {
        std::vector<StageMonsterInfo> listStageMonsterInfo;  // always six

        void Init_Editor_LoadRow() override;
    };
};
