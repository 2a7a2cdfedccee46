#pragma once
#include <string>

#include "state/Datas.h"

/// A dungeon that somebody has found, and that others may enter until its time runs out.
struct RiftDungeonData : Record {
    int RID = 0;  // its serial
    int FinderCSN = 0;
    std::string FinderName;
    int AreaIndex = 0;
    int RunoutTime = 0;  // GMT seconds
    int TotalEnterCount = 0, TotalUserCount = 0;
    int MyEnterCount = 0;
    int MyTicketCount = 0;  // the entries that count against the area's limit
    int GuildSN = 0;        // of a guild's rift
};
struct RiftDungeonDatas : Record {
    std::vector<Ptr<RiftDungeonData>> Datas;

    Ptr<RiftDungeonData> GetData(int nKey) const { return FirstWith(Datas, &RiftDungeonData::RID, nKey); }
    void SetData(const Ptr<RiftDungeonData>& data) { SetInList(Datas, &RiftDungeonData::RID, data); }
    int GetEventCount() const;    // of those that are open now
    int GetMyEventCount() const;  // and that the player has found
};

/// A player who has been in a rift.
struct RiftUserDungeonData : Record {
    int RID = 0;
    int CSN = 0;
    std::string Name;
    int EXP = 0;
    int DefenderHeroIndex = 0, DefenderHeroCostume = 0;  // the hero that stands for the player
    int EnterCount = 0, TicketCount = 0;
    int ClearStageIndex = 0;  // the highest
};
struct RiftUserDungeonDatas : KeyedDatas<RiftUserDungeonData, &RiftUserDungeonData::CSN> {};

/// Whether the player wants to be told of new rifts in one area. Without a record: yes.
struct RiftDungeonAlarmData : Record {
    int RiftIndex = 0;  // the area
    int PushOn = 1;
};
struct RiftDungeonAlarmDatas : KeyedDatas<RiftDungeonAlarmData, &RiftDungeonAlarmData::RiftIndex> {
    using KeyedDatas::SetData;
    void SetData(int nRiftIndex, int nOn);
};
