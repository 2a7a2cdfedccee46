/*
 * Works out what entering a stage costs and whether it can be entered, from the events, tickets
 * and rifts in UserData. Both forms of ApCostOf share one event lookup with ApPriceEvent. DoorOf
 * settles why a stage is shut, and TellIfShut turns that into a message.
 */
#include "util/stage/StageEntry.h"

#include <cmath>

#include "data/ResManagerMessage.h"
#include "engine/base/Numbers.h"
#include "framework/time/ServerTime.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/StageStore.h"
#include "ui/popups/Ask.h"

// An event for this very mode wins over one for all modes, even if the general one is cheaper.
static Ptr<GMEventData> ApPriceEventIn(const GMEventDatas& events, AreaModeType mode) {
    constexpr int ALL_MODES = 0;
    auto own = events.GetActiveDataByValue2(_tagGMEVENT_TYPE::AP_PRICE, static_cast<int>(mode));
    return own ? own : events.GetActiveDataByValue2(_tagGMEVENT_TYPE::AP_PRICE, ALL_MODES);
}

Ptr<GMEventData> ApPriceEvent(AreaModeType mode) {
    return ApPriceEventIn(*UserData::lGMEventDatas, mode);
}

int ApCostOf(int cost, AreaModeType mode) {
    return ApCostOf(cost, mode, *UserData::lGMEventDatas);
}

int ApCostOf(int cost, AreaModeType mode, const GMEventDatas& events) {
    Ptr<GMEventData> sale = ApPriceEventIn(events, mode);
    // nValue1 is the percentage still to pay, and fractions round up: at 50, a cost of 5 gives 2.5
    // and so 3.
    return sale ? ToInt(std::ceil(static_cast<float>(sale->nValue1) / 100 * static_cast<float>(cost))) : cost;
}

int EntriesUsed(const DataStage_AreaBase::groupData& area, int nRID) {
    if (area.eAreaModeType == AreaModeType::SpecialDungeon)
        return UserData::dSpecialDungeonTicketDatas->GetData(area.excelData.area_group)->nEnterCount;
    auto rift = UserData::lRiftDungeonDatas->GetData(nRID);
    return area.eAreaModeType == AreaModeType::RiftDungeon && rift ? rift->MyTicketCount : 0;
}

bool HasNoEntryLeft(const DataStage_AreaBase::groupData& area, int nRID) {
    // A limit of 0 means unlimited entries; the used ones are then not even looked up.
    return area.excelData.rift_enter_count > 0 && EntriesUsed(area, nRID) >= area.excelData.rift_enter_count;
}

Door DoorOf(const DataStage_AreaBase::groupData& area, int nRID) {
    if (area.eAreaModeType == AreaModeType::RiftDungeon) {
        auto rift = nRID > 0 ? UserData::lRiftDungeonDatas->GetData(nRID) : nullptr;
        // With exactly 0 seconds left a rift is still open.
        if (!rift || UtilFunction::GetRemainTime(rift->RunoutTime) < 0) return Door::CLOSED;
    }
    // Comes before the special dungeon's event, so one without entries is EXHAUSTED even while no
    // event opens it.
    if (HasNoEntryLeft(area, nRID)) return Door::EXHAUSTED;
    if (area.eAreaModeType != AreaModeType::SpecialDungeon) return Door::OPEN;
    int index = area.excelData.area_index;
    return UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::DUNGEON_OPEN, index)
               ? Door::OPEN
               : Door::CLOSED;
}

bool TellIfShut(Door door) {
    constexpr int IS_CLOSED = 20500, NO_ENTRY_LEFT = 21107;
    if (door != Door::OPEN) Tell(ResManagerMessage::GetMsg(door == Door::CLOSED ? IS_CLOSED : NO_ENTRY_LEFT));
    return door != Door::OPEN;
}
