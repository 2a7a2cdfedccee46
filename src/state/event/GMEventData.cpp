/*
 * Works out when scheduled events are open, which buff they bring and which event answers a given
 * question. FindBaseData derives the buff and the list of openings from the raw fields, so it has
 * to run again when those change. The activity checks do not use that list but compute today's
 * hours afresh. Finders that return a scheduled event go through First, each with its own test;
 * boosters are instead made up from the player's inventory.
 */
#include "state/event/GMEventData.h"

#include "data/item/DataItem_Item.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Describe.h"
#include "engine/base/TimeSpans.h"
#include "engine/base/TolerantSort.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/StageStore.h"

DESCRIBE(GMEventData, nType, nIndex, nStartDate, nEndDate, nWeekday, nValue1, nValue2, nValue3, nValue4,
         lOpenTimeDatas, LOCAL, nGiftItemId, nGiftItemCnt, nMailExpireTime, sEventTitle, sMailTitle,
         sMailMessage, lOpenDateTimes, sBuffBase)
DESCRIBE(GMEventDatas, Datas)

using UtilFunction::GetNowGmTimeSecond;

namespace {

constexpr int64_t HOUR = AN_HOUR, DAY = A_DAY;  // wide: numbers from the wire are multiplied by them

struct Opening {
    int64_t start, end;
};

int64_t RoundDown(int64_t time, int64_t unit) {
    // The second modulo keeps the result right for times below 0: -1 with a unit of 3600 gives
    // -3600, not 0.
    return time - (time % unit + unit) % unit;
}

Opening OpeningOn(int64_t day, const TimeData& hours) {
    // The end hour is included in full: 20 to 22 runs from 20:00:00 to 22:59:59.
    Opening opening{day + hours.nStartHour * HOUR, day + hours.nEndHour * HOUR + HOUR - 1};
    // Hours such as 22 to 1 end on the next day, at 01:59:59.
    if (opening.start > opening.end) opening.end += DAY;
    return opening;
}

std::vector<Opening> OpeningsOf(const GMEventData& event) {
    auto& daily = event.lOpenTimeDatas->Datas;
    // Without daily hours there is a single opening, from the top of the first hour to the last
    // second of the final one.
    if (daily.empty())
        return {{RoundDown(event.nStartDate, HOUR), RoundDown(event.nEndDate, HOUR) + HOUR - 1}};

    // Two dates can span a century. Of an event with more openings than this, those from yesterday on count.
    constexpr int64_t MOST_OPENINGS = 1000;
    // With 4 openings a day this allows 250 days; with 400 a day it stays at 3, enough for
    // yesterday, today and tomorrow.
    int64_t days = std::max<int64_t>(MOST_OPENINGS / std::ssize(daily), 3);
    int64_t first = RoundDown(event.nStartDate, DAY), last = RoundDown(event.nEndDate, DAY);
    // Both ends are midnights and both days count, so a difference of days * DAY is already one
    // day too many.
    if (last - first >= days * DAY) {
        first = std::max(first, RoundDown(GetNowGmTimeSecond(), DAY) - DAY);
        last = std::min(last, first + (days - 1) * DAY);
    }

    std::vector<Opening> openings;
    for (int64_t day = first; day <= last; day += DAY)
        for (auto& hours : daily) {
            Opening opening = OpeningOn(day, *hours);
            // An opening that sticks out of the event's dates is left out whole, not cut short.
            if (opening.start >= event.nStartDate && opening.end <= event.nEndDate)
                openings.push_back(opening);
        }
    // The daily hours may be listed in any order, but lOpenDateTimes has to start with the
    // earliest opening.
    TolerantSort(openings, [](const Opening& a, const Opening& b) { return a.start < b.start; });
    return openings;
}

Ptr<const DataMain_EventBuff::groupData> BuffOf(const GMEventData& event) {
    constexpr int VARIANT = 10000;
    auto& buffs = DataMain_EventBuff::Instance();
    if (!buffs) return {};
    Ptr<const DataMain_EventBuff::groupData> special;
    // Two kinds can have a row for each variant: if the type were 12, AP_PRICE with nValue2 3
    // would look for row 30012, and DUNGEON_OPEN with nValue1 5 for row 120005.
    if (event.Type() == _tagGMEVENT_TYPE::AP_PRICE && event.nValue2 > 0)
        special = buffs->FindResource(event.nValue2 * VARIANT + event.nType);
    else if (event.Type() == _tagGMEVENT_TYPE::DUNGEON_OPEN)
        special = buffs->FindResource(event.nType * VARIANT + event.nValue1);
    // When the variant has no row of its own, the row of the plain type stands in.
    return special ? special : buffs->FindResource(event.nType);
}

/// A buff that comes from an item.
struct Booster {
    _tagGMEVENT_TYPE type;
    int item;
    bool isCounted;  // on the home screen's icon
};
constexpr Booster BOOSTERS[] = {
    {_tagGMEVENT_TYPE::EXP_BOOSTER, 900600, true},
    {_tagGMEVENT_TYPE::EXP_BOOSTER_LIGHT, 900604, false},
    {_tagGMEVENT_TYPE::EXP_BOOSTER_BIG, 900605, true},
    {_tagGMEVENT_TYPE::RUNE_UNEQUIP_FREE, 903900, true},
};

/// When the player's booster runs out; 0 when there is none that works.
int EndOf(const Booster& booster) {
    auto held = UserData::dInventoryDatas->GetDataByItemID(booster.item);
    // An item whose ExpireTime is this very second no longer works.
    return held && held->ExpireTime > GetNowGmTimeSecond() ? held->ExpireTime : 0;
}

Ptr<GMEventData> AsEvent(const Booster& booster) {
    auto item = DataItem_Item::Instance()->GetResource(booster.item);
    if (!item) return {};
    auto event = New<GMEventData>();
    event->nType = static_cast<int>(booster.type);
    // Only nType is set so far, which is all that the booster types need to find their buff.
    event->FindBaseData();
    event->nValue1 = item->excelData.system_efx_param1;
    // nStartDate stays 0, so the event counts as begun; with no working item the end is 0 too, and
    // isActive says no.
    event->nEndDate = EndOf(booster);
    return event;
}

}  // namespace

bool GMEventData::HasValues(int count) const {
    for (int value : {nValue1, nValue2, nValue3, nValue4})
        if (count-- > 0 && value < 1) return false;
    return true;
}

bool GMEventData::isActive() const {
    return isActiveAt(GetNowGmTimeSecond());
}

bool GMEventData::isActiveAt(int now) const {
    if (now < nStartDate || now > nEndDate) return false;
    for (auto& hours : lOpenTimeDatas->Datas) {
        // Only the opening that starts today is tested: with hours 22 to 1, 23:30 is inside, but
        // 00:30 belongs to a new day whose opening is still ahead.
        Opening today = OpeningOn(RoundDown(now, DAY), *hours);
        if (today.start <= now && now <= today.end) return true;
    }
    // Reached when no hours matched, which is a yes only if there were none to match.
    return lOpenTimeDatas->Datas.empty();
}

bool GMEventData::isActiveWithoutOpenTime() const {
    int now = GetNowGmTimeSecond();
    return nStartDate <= now && now <= nEndDate;
}

void GMEventData::FindBaseData() {
    sBuffBase = BuffOf(*this);
    // Cleared first, so a second call replaces the openings instead of doubling them.
    lOpenDateTimes->Datas.clear();
    for (auto [start, end] : OpeningsOf(*this)) {
        auto opening = New<DateTimeData>();
        opening->sStartTime = DateTime::FromSeconds(start);
        opening->sEndTime = DateTime::FromSeconds(end);
        lOpenDateTimes->Datas.push_back(opening);
    }
}

// The type is compared before the test runs, so a test can rely on the meaning that the values
// have for its type. Where several events fit, the order of Datas decides.
template <class F>
Ptr<GMEventData> GMEventDatas::First(Kind type, const F& test) const {
    for (auto& event : Datas)
        if (event->nType == type.number && test(*event)) return event;
    return {};
}

Ptr<GMEventData> GMEventDatas::GetData(Kind nType) const {
    return GetDataAt(nType, GetNowGmTimeSecond());
}
Ptr<GMEventData> GMEventDatas::GetDataAt(Kind nType, int now) const {
    return First(nType, [=](auto& event) { return event.isActiveAt(now); });
}
Ptr<GMEventData> GMEventDatas::GetSimpleData(Kind nType) const {
    return First(nType, [](auto& event) { return event.isActiveWithoutOpenTime(); });
}
Ptr<GMEventData> GMEventDatas::GetActiveDataByValue1(Kind nType, int nValue1) const {
    return First(nType, [=](auto& event) { return event.nValue1 == nValue1 && event.isActive(); });
}
Ptr<GMEventData> GMEventDatas::GetActiveDataByValue2(Kind nType, int nValue2) const {
    return First(nType, [=](auto& event) { return event.nValue2 == nValue2 && event.isActive(); });
}
Ptr<GMEventData> GMEventDatas::GetDataByValue1(Kind nType, int nValue1) const {
    return First(nType, [=](auto& event) { return event.nValue1 == nValue1; });
}
Ptr<GMEventData> GMEventDatas::GetDataByValue2(Kind nType, int nValue2) const {
    return First(nType, [=](auto& event) { return event.nValue2 == nValue2; });
}

Ptr<GMEventDatas> GMEventDatas::GetDatas(Kind nType) const {
    auto active = New<GMEventDatas>();
    for (auto& event : Datas)
        if (event->nType == nType.number && event->isActive()) active->Datas.push_back(event);
    return active;
}

Ptr<GMEventData> GMEventDatas::GetTarrowPassGMEventData() const {
    return GetTarrowPassAt(GetNowGmTimeSecond());
}

Ptr<GMEventData> GMEventDatas::GetTarrowPassAt(int now) const {
    auto first = GetDataAt(_tagGMEVENT_TYPE::EVENTPAGE_TARROW_PASS, now);
    auto second = GetDataAt(_tagGMEVENT_TYPE::EVENTPAGE_TARROW_PASS2, now);
    if (first && second) return {};
    return first ? first : second;
}

Ptr<GMEventData> GMEventDatas::GetSpecialDungeonDataAndTicket() const {
    return First(_tagGMEVENT_TYPE::DUNGEON_OPEN, [](const GMEventData& event) {
        if (!event.isActive()) return false;
        auto area = DataStage_AreaBase::Instance()->GetResource(event.nValue1);
        // Without an area row, or with a rift_enter_count below 1, entries are not limited.
        if (!area || area->excelData.rift_enter_count < 1) return true;
        auto ticket = UserData::dSpecialDungeonTicketDatas->GetData(event.nValue1);
        // No ticket record counts as 0 entries. With a limit of 2, one entry passes and two do
        // not; the search then goes on to the next dungeon event.
        return (ticket ? ticket->nEnterCount : 0) < area->excelData.rift_enter_count;
    });
}

Ptr<GMEventData> GMEventDatas::GetBuffEventData(const Ptr<GMEventData>& sData) const {
    // Boosters are answered from the inventory and never reach the search of the schedule below.
    for (auto& booster : BOOSTERS)
        if (booster.type == sData->Type()) return AsEvent(booster);

    bool isDungeon = sData->Type() == _tagGMEVENT_TYPE::DUNGEON_OPEN;
    int now = GetNowGmTimeSecond();
    return First(sData->nType, [&](const GMEventData& event) {
        // Events are matched by type and both dates, not by nIndex; kinds with variants must also
        // agree on the value that picks their row in BuffOf.
        if (event.nStartDate != sData->nStartDate || event.nEndDate != sData->nEndDate) return false;
        if (isDungeon && event.nValue1 != sData->nValue1) return false;
        if (event.Type() == _tagGMEVENT_TYPE::AP_PRICE && event.nValue2 != sData->nValue2) return false;
        // A dungeon brings its own notice time in nValue2. With 24 hours, the event shows up from
        // 86400 seconds before nStartDate.
        int noticeHours = isDungeon ? event.nValue2 : Tuning("c_event_buff_notice");
        return now >= event.nStartDate - noticeHours * HOUR && now <= event.nEndDate;
    });
}

int GMEventDatas::GetEventBuffCount() const {
    int count = 0;
    for (auto& booster : BOOSTERS)
        if (booster.isCounted && EndOf(booster) > 0) ++count;
    // GetBuffEventData also returns events that are only announced, so isActive has to be asked as
    // well.
    for (auto& event : Datas)
        if (auto buff = GetBuffEventData(event); buff && buff->sBuffBase && buff->isActive()) ++count;
    return count;
}
