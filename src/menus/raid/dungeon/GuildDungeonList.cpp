/*
 * Builds the weekday choices for the guild dungeon menus from the stage tables, and looks up the
 * player's best round of a weekday, 0 if none is stored.
 */
#include "menus/raid/dungeon/GuildDungeonList.h"

#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "menus/raid/RaidChoices.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildStore.h"
#include "util/guild/GuildDungeons.h"

std::vector<RaidChoices::Choice> GuildDungeonList(bool isShowAll) {
    using namespace GuildDungeons;
    std::vector<RaidChoices::Choice> days;
    if (!RowOf<DataStage_AreaBase>(ROOT_AREA)) return days;
    // Counts up from ALL_DAYS through MONDAY, so ALL_DAYS must be the number just before it.
    for (int weekday = isShowAll ? ALL_DAYS : MONDAY; weekday <= FRIDAY; ++weekday) {
        auto day = RowOf<DataStage_Difficulty>(ROOT_AREA + weekday);
        // A day without a row still gets its choice, with no name or picture.
        days.push_back({weekday, day ? day->excelData.difficulty_name : "",
                        day ? day->excelData.difficulty_img_prefab : ""});
    }
    return days;
}

int AllSeasonBestRound(int weekday) {
    auto day = UserData::mMyGuildDungeonDatas->GetData(weekday);
    return day ? day->nAllSeasonBestRound : 0;
}
