#pragma once
#include "state/Datas.h"

struct GuildDungeonDeadUnitData : Record {
    int nSlot = 0;  // in the member's deck
};
struct GuildDungeonDeadUnitDatas : KeyedDatas<GuildDungeonDeadUnitData, &GuildDungeonDeadUnitData::nSlot> {};

/// How far a member has come in the guild's dungeon of one day of the week.
struct GuildDungeonData : Record {
    int nCSN = 0;
    int nWeekDay = 0;  // the dungeon's area less 80000
    int nEnterCount = 0;
    int nShowGuildBestRound = 0, nShowMyBestRound = 0;
    int nAllSeasonBestRound = 0;
    int nPrevShowMyBestRound = 0;
    Ptr<GuildDungeonDeadUnitDatas> mGuildDungeonDeadUnitDatas = New<GuildDungeonDeadUnitDatas>();
};
struct GuildDungeonDatas : KeyedDatas<GuildDungeonData, &GuildDungeonData::nWeekDay> {
    /// Whether the hero in that slot has fallen on that day.
    bool IsDeadSlot(int nWeekDay, int nSlot) const;
};

struct FriendGuildDungeonDatas : Record {
    OrderedMap<int, Ptr<GuildDungeonDatas>> Datas;  // by CSN

    Ptr<GuildDungeonDatas> GetData(int key) const { return DataAt(Datas, key); }
};
