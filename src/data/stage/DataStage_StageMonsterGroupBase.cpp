/*
 * Binds the table of enemy groups and turns the numbered columns of a row into a list of six
 * entries, so that users can loop over the places instead of naming columns.
 */
#include "data/stage/DataStage_StageMonsterGroupBase.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Monstergroup, group_index, mon_leader, mon_01_id, mon_01_respawn_pos, mon_01_grade,
         mon_01_lv, mon_02_id, mon_02_respawn_pos, mon_02_grade, mon_02_lv, mon_03_id, mon_03_respawn_pos,
         mon_03_grade, mon_03_lv, mon_04_id, mon_04_respawn_pos, mon_04_grade, mon_04_lv, mon_05_id,
         mon_05_respawn_pos, mon_05_grade, mon_05_lv, mon_06_id, mon_06_respawn_pos, mon_06_grade, mon_06_lv)
}

TABLE(DataStage_StageMonsterGroupBase).Key("group_index").Refers("mon_{01-06}_id", "DataHero_HeroBase");

void DataStage_StageMonsterGroupBase::groupData::Init_Editor_LoadRow() {
    const Row& row = excelData;
    // Empty places are kept, so entry 0 is mon_01 and entry 5 is mon_06; dropping them would shift
    // the entries that mon_leader counts from the front. The values follow the field order of
    // StageMonsterInfo, and as all are ints, a swapped pair would still compile.
    listStageMonsterInfo = {
        {row.mon_01_id, row.mon_01_respawn_pos, row.mon_01_grade, row.mon_01_lv},
        {row.mon_02_id, row.mon_02_respawn_pos, row.mon_02_grade, row.mon_02_lv},
        {row.mon_03_id, row.mon_03_respawn_pos, row.mon_03_grade, row.mon_03_lv},
        {row.mon_04_id, row.mon_04_respawn_pos, row.mon_04_grade, row.mon_04_lv},
        {row.mon_05_id, row.mon_05_respawn_pos, row.mon_05_grade, row.mon_05_lv},
        {row.mon_06_id, row.mon_06_respawn_pos, row.mon_06_grade, row.mon_06_lv},
    };
}
