/*
 * Binds the rage mode table, finishes the message of a row on loading, and looks up a row of one
 * arena type by comparing its limit with an HP rate.
 */
#include "data/stage/arena/DataStage_Arena_Rage_Mode.h"

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Arena_Rage_Mode, arena_type, arena_total_hp_rate, arena_stat_adjust_01,
         arena_stat_adjust_02, arena_stat_adjust_03, arena_stat_message, arena_stat_msg_number_01,
         arena_stat_msg_number_02)
}

TABLE(DataStage_Arena_Rage_Mode)
    .TwoKeys("arena_type, arena_total_hp_rate")
    .FollowsLanguage()
    .RefersToTexts("arena_stat_message");

void DataStage_Arena_Rage_Mode::groupData::Init_Editor_LoadRow() {
    // The column holds a text key before this and the finished message with its two numbers after
    // it, so the key can no longer be read from the row.
    excelData.arena_stat_message =
        ResManagerMessage::GetMsg(excelData.arena_stat_message,
                                  {excelData.arena_stat_msg_number_01, excelData.arena_stat_msg_number_02});
}

Ptr<const DataStage_Arena_Rage_Mode::groupData> DataStage_Arena_Rage_Mode::FindStatAdjustByHPRate(
    int type, float hpRate) {
    Ptr<const groupData> highest;
    for (auto& row : GetResEnumerator(type)) {
        int limit = row.excelData.arena_total_hp_rate;
        // A limit equal to hpRate counts. The result is null when the type has no rows or hpRate
        // is above all its limits.
        if (static_cast<float>(limit) >= hpRate &&
            (!highest || limit > highest->excelData.arena_total_hp_rate))
            highest = &row;
    }
    return highest;
}
