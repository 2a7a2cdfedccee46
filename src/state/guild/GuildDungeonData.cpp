/*
 * Describes the records of the guild dungeon and answers whether a hero has fallen on a given
 * weekday.
 */
#include "state/guild/GuildDungeonData.h"

#include "engine/base/Describe.h"

DESCRIBE(GuildDungeonDeadUnitData, nSlot)
DESCRIBE(GuildDungeonDeadUnitDatas, Datas)
DESCRIBE(GuildDungeonData, nCSN, nWeekDay, nEnterCount, nShowGuildBestRound, nShowMyBestRound,
         nAllSeasonBestRound, nPrevShowMyBestRound, mGuildDungeonDeadUnitDatas)
DESCRIBE(GuildDungeonDatas, Datas)
DESCRIBE(FriendGuildDungeonDatas, Datas)

bool GuildDungeonDatas::IsDeadSlot(int nWeekDay, int nSlot) const {
    // A day without a record or without any entry has no dead slots, whatever its list of dead
    // units holds.
    auto day = GetData(nWeekDay);
    return day && day->nEnterCount > 0 && day->mGuildDungeonDeadUnitDatas->Datas.Has(nSlot);
}
