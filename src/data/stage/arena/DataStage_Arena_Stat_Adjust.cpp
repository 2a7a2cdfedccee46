/*
 * Holds what arena units gain by turns left, with rows keyed by arena type and turn limit. Loading
 * a row turns its message key into the finished text, and the search then picks one row of a type.
 */
#include "data/stage/arena/DataStage_Arena_Stat_Adjust.h"

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Arena_Stat_Adjust, arena_type, arena_turn_left, arena_stat_adjust_01, arena_stat_adjust_02,
         arena_stat_adjust_03, arena_stat_message, arena_stat_msg_number_01, arena_stat_msg_number_02)
}

TABLE(DataStage_Arena_Stat_Adjust)
    .TwoKeys("arena_type, arena_turn_left")
    .FollowsLanguage()
    .RefersToTexts("arena_stat_message");

void DataStage_Arena_Stat_Adjust::groupData::Init_Editor_LoadRow() {
    // The field holds a key before this line and the text with both numbers filled in after it.
    excelData.arena_stat_message =
        ResManagerMessage::GetMsg(excelData.arena_stat_message,
                                  {excelData.arena_stat_msg_number_01, excelData.arena_stat_msg_number_02});
}

Ptr<const DataStage_Arena_Stat_Adjust::groupData> DataStage_Arena_Stat_Adjust::FindStatAdjustByTurn(
    int type, int nTurn) {
    Ptr<const groupData> highest;
    for (auto& row : GetResEnumerator(type)) {
        int limit = row.excelData.arena_turn_left;
        // Strict: with 5 turns left, a limit of 5 does not count. Null when no limit is higher.
        if (limit > nTurn && (!highest || limit > highest->excelData.arena_turn_left)) highest = &row;
    }
    return highest;
}
