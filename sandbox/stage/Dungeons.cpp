/*
 * Decides who may enter the towers, the rifts and the special and element dungeons, and counts
 * entries and wins there. EnterDungeon checks that the place is open and an entry is left, and
 * WinDungeon counts the win; which of the two uses up an entry depends on the mode. A rift may
 * open after a win, runs out by the clock, and is then set aside so that a clock set back can
 * return it. The counters lie in account parts that a new day partly resets and the login sends.
 */
#include "sandbox/stage/Dungeons.h"

#include "data/stage/DataStage_Rift.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/ClockCheck.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/Defaults.h"

namespace {

constexpr int NO_ENTRY_LEFT = 21107, DUNGEON_IS_SHUT = 20500;

// A limit below 1 means no limit. `used` is the count before this entry: with a limit of 3, a
// count of 2 gets in and 3 is refused.
void NeedEntryLeft(int used, int limit) {
    Need(limit < 1 || used < limit, NO_ENTRY_LEFT);
}

// An element's dungeon has a ticket for each area. Otherwise the areas of a group share one, so an
// entry in one area also counts for the others.
Ptr<SpecialDungeonTicketData> TicketOf(Account& player, const StageOfArea& place) {
    const auto& area = place.area.excelData;
    return DungeonTickets(player).GetData(place.mode == AreaModeType::ElementDungeon ? area.area_index
                                                                                     : area.area_group);
}

// The last floor won, so the next one to fight is one higher. It is a reference because WinDungeon
// moves the floor through it.
int& FloorOf(Account& player, const StageOfArea& place) {
    return place.area.excelData.difficulty != 0 ? Tower(player).nTowerHardFloor
                                                : Tower(player).nTowerNormalFloor;
}

struct RiftsOver : Record {
    std::vector<Ptr<RiftDungeonData>> last;
};
DESCRIBE(RiftsOver, last)

}  // namespace

TowerStageData& Tower(Account& player) {
    return player.Part<TowerStageData>();
}

RiftDungeonDatas& Rifts(Account& player) {
    return player.Part<RiftDungeonDatas>();
}

SpecialDungeonTicketDatas& DungeonTickets(Account& player) {
    return player.Part<SpecialDungeonTicketDatas>();
}

bool IsRetry(Account& player, const StageOfArea& place) {
    int index = place.stage.excelData.Index;
    if (place.mode == AreaModeType::ElementDungeon) return IsCleared(player, index);
    return place.mode == AreaModeType::TowerDungeon &&
           DataStage_Tower_Floor::Instance()->CheckRetryTowerMode(
               place.area, Tower(player).nTowerCurrentMonth, index, FloorOf(player, place) + 1);
}

DungeonEntry EnterDungeon(Account& player, const StageOfArea& place, int key) {
    int limit = place.area.excelData.rift_enter_count;
    DungeonEntry entry;
    if (place.mode == AreaModeType::RiftDungeon) {
        // The key must name a rift in the player's list, and that rift must lead to the area asked
        // for; otherwise the key of one rift would open another area.
        Ptr<RiftDungeonData> rift = Need(Rifts(player).GetData(key), DUNGEON_IS_SHUT);
        Need(rift->AreaIndex == place.area.excelData.area_index && rift->RunoutTime >= Now(),
             DUNGEON_IS_SHUT);
        // The limit is held against wins, not entries: MyTicketCount grows in WinDungeon,
        // MyEnterCount here. With a limit of 3, five entries with two wins still leave one.
        NeedEntryLeft(rift->MyTicketCount, limit);
        rift->MyEnterCount++;
    } else if (place.mode == AreaModeType::SpecialDungeon && limit > 0) {
        // Open only while the calendar runs a DUNGEON_OPEN event with this area in `nValue1`, as
        // SpecialDungeons below enters them. A special dungeon without a limit skips this branch,
        // and so the calendar too.
        Need(Events(player)->GetActiveDataByValue1(_tagGMEVENT_TYPE::DUNGEON_OPEN,
                                                   place.area.excelData.area_index),
             DUNGEON_IS_SHUT);
        entry.ticket = TicketOf(player, place);
        // Here the entry itself counts, won or lost. The check gets the old value: with a limit of
        // 2 and one used, this entry passes and leaves the count at 2.
        NeedEntryLeft(entry.ticket->nEnterCount++, limit);
    } else if (place.mode == AreaModeType::ElementDungeon) {
        // Only looks at the count; WinDungeon raises it, so a lost fight uses up nothing.
        NeedEntryLeft(TicketOf(player, place)->nEnterCount, limit);
    } else if (place.mode == AreaModeType::TowerDungeon) {
        int next = DataStage_Tower_Floor::Instance()->GetNextTowerStageIndex(
            place.area, Tower(player).nTowerCurrentMonth, FloorOf(player, place) + 1);
        // Floors are taken in order: only the stage that follows the last floor won is let in.
        Need(next == place.stage.excelData.Index, Refusal::NOT_NOW);
        if (place.area.excelData.difficulty == 0) return entry;
        NeedEntryLeft(Tower(player).nTowerHardEnterCount++, Tuning("c_towerhard_repeat_count"));
        entry.hardTowerEntries = 1;
    }
    return entry;
}

Ptr<SpecialDungeonTicketData> WinDungeon(Account& player, const StageOfArea& place, int key) {
    bool isLimited = place.area.excelData.rift_enter_count > 0;
    if (place.mode == AreaModeType::TowerDungeon) {
        // At the top floor a further win leaves the floor where it is.
        FloorOf(player, place) = std::min(FloorOf(player, place) + 1, _tagDEFAULT::TOWER_TOP_FLOOR);
        TowerStageData& tower = Tower(player);
        tower.nTowerHardRewardBestFloor = std::max(tower.nTowerHardRewardBestFloor, tower.nTowerHardFloor);
    } else if (auto rift = Rifts(player).GetData(key);
               rift && isLimited && place.mode == AreaModeType::RiftDungeon) {
        rift->MyTicketCount++;
    } else if (place.mode == AreaModeType::ElementDungeon && isLimited) {
        TicketOf(player, place)->nEnterCount++;
        return TicketOf(player, place);
    }
    return {};
}

Ptr<RiftDungeonData> FindRift(Account& player, const StageOfArea& place) {
    // The root area's `prev_stage` is the stage that must be won before any rift is found; below 1
    // there is no such condition.
    int opensRifts = NeedRow<DataStage_AreaBase>(_tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX).prev_stage;
    if (opensRifts > 0 && !IsCleared(player, opensRifts)) return {};
    std::vector<const DataStage_Rift::Row*> kinds;
    for (auto& row : DataStage_Rift::Instance()->GetResEnumerator())
        if (row.excelData.area_index == place.area.excelData.area_index) kinds.push_back(&row.excelData);
    if (kinds.empty() || !Dice(player).Percent(place.area.excelData.rift_chance)) return {};
    // The kinds are weighted by `probability`: with 30 and 10, the first comes three times out of
    // four. `rift_stage` serves as the index of the rift's area.
    return OpenRift(player,
                    Dice(player).OneOf(kinds, [](auto* kind) { return kind->probability; })->rift_stage);
}

Ptr<RiftDungeonData> OpenRift(Account& player, int area) {
    auto rift = New<RiftDungeonData>();
    rift->RID = NewSerial(player);
    rift->FinderCSN = Character(player).CSN;
    rift->FinderName = Character(player).Name;
    rift->AreaIndex = area;
    rift->RunoutTime = Now() + NeedRow<DataStage_AreaBase>(rift->AreaIndex).rift_open_time;
    // Rifts that ran out less than a day ago stay, so WinDungeon can still find one that ran out
    // during the fight.
    DropRiftsOver(player, A_DAY);
    Rifts(player).SetData(rift);
    return rift;
}

// A rift that runs out at 1000 is over from 1000 on with 0 seconds, and from 1060 on with 60. The
// return type is deduced, so this must stand above its users.
static auto IsRiftOver(int sinceSeconds) {
    return [=](const Ptr<RiftDungeonData>& rift) { return rift->RunoutTime <= Now() - sinceSeconds; };
}

void DropRiftsOver(Account& player, int sinceSeconds) {
    SetAsideOver(Rifts(player).Datas, player.Part<RiftsOver>().last, IsRiftOver(sinceSeconds));
}

ON(CLOCK_SET_BACK, Rifts) {
    // Rifts that are open again by the new clock come back first, so that the loop covers them
    // too. It then holds each to its full open time from now: one that ran out at 5600 after 600
    // seconds gets 2600 when the clock goes back to 2000.
    TakeBackFromOver(Rifts(player).Datas, player.Part<RiftsOver>().last, IsRiftOver(0));
    for (auto& rift : Rifts(player).Datas)
        NoLaterForNow(player, Format("rift {0}", rift->RID), rift->RunoutTime,
                      Now() + NeedRow<DataStage_AreaBase>(rift->AreaIndex).rift_open_time);
}

// The counts inside a rift are left alone: they last as long as the rift does.
ON(NEW_DAY, Dungeons) {
    Tower(player).nTowerHardEnterCount = 0;
    DungeonTickets(player).ResetEnterCount();
}

/// Two are always open. Three feasts take turns by the week, and the next one is announced.
IN_CALENDAR(SpecialDungeons) {
    constexpr int ALWAYS[] = {90001, 90002}, FEASTS[] = {90003, 90006, 90007};
    for (int area : ALWAYS) calendar.Run(_tagGMEVENT_TYPE::DUNGEON_OPEN).nValue1 = area;
    for (int weeksAhead : {0, 1}) {
        GMEventData& feast = calendar.Run(_tagGMEVENT_TYPE::DUNGEON_OPEN, 1);
        feast.nStartDate += weeksAhead * A_WEEK;
        feast.nEndDate += weeksAhead * A_WEEK;
        // The week is taken from the shifted start, so the announced feast is the one that opens
        // next week. Week 2900 gives 2900 % 3 = 2, area 90007; week 2901 gives 0, area 90003.
        feast.nValue1 = FEASTS[static_cast<size_t>(feast.nStartDate / A_WEEK) % std::size(FEASTS)];
        feast.nValue2 = A_WEEK / AN_HOUR;
    }
}

ON(ADVANCED_SAMPLE, Dungeons) {
    constexpr int DEEPEST[] = {200106, 200204, 200302, 400105, 400204, 400304,
                               400403, 400503, 400602, 301002, 300402, 900102};
    // The last two digits count the stages from 1: 200106 clears 200101 to 200106.
    for (int deepest : DEEPEST)
        for (int stage = deepest - deepest % 100 + 1; stage <= deepest; stage++) ClearStage(player, stage);
}

AT_LOGIN(Dungeons) {
    login.sTowerStageData = player.Part<TowerStageData>();
    login.lRiftDungeonDatas = player.Part<RiftDungeonDatas>();
    login.dSpecialDungeonTicketDatas = player.Part<SpecialDungeonTicketDatas>();
}
