/*
 * Gathers the player's own bonuses and the buff events into one list, and works out the times to
 * show for an event. RecordOfHeld dresses each entry of HELD_BUFFS as an event record, so that
 * ListBuffs can return held items and real events in the same form. CurrentWindow and
 * OpeningHoursText each read a single event against the present time.
 */
#include "menus/shop/BuffList.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "engine/base/Format.h"
#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"
#include "state/event/EventStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

namespace {

// An item of 0 means that the bonus is known by its purchase alone, so product must then be set.
struct HeldBuff {
    int kind;
    ListedBuff::Source source;
    int item;
    int product = 0;
};

// This kind is listed even while the player holds none of it.
constexpr int ALWAYS_LISTED = static_cast<int>(_tagGMEVENT_TYPE::EXP_BOOSTER);
constexpr auto BOOSTER = ListedBuff::BOOSTER, SUBSCRIPTION = ListedBuff::SUBSCRIPTION,
               STOCK = ListedBuff::STOCK;
// clang-format off
constexpr HeldBuff HELD_BUFFS[] = {
    {ALWAYS_LISTED, BOOSTER, 900600, 3}, {997, BOOSTER, 900605}, {800, BOOSTER, 903900, 1070},
    {900620, BOOSTER, 900620, 50006}, {900413, BOOSTER, 900413, 50007},
    // Monthly cards: three that are known by their purchase, three that are items.
    {900400, SUBSCRIPTION, 0, 1150}, {900410, SUBSCRIPTION, 0, 1151}, {900420, SUBSCRIPTION, 0, 1152},
    {900502, SUBSCRIPTION, 900502}, {900500, SUBSCRIPTION, 900500}, {900501, SUBSCRIPTION, 900501},
    // Packages that pay out day by day: those of adventurers, then the others.
    {906040, STOCK, 900550}, {906041, STOCK, 900551}, {906050, STOCK, 900552}, {906051, STOCK, 900553},
    {906060, STOCK, 900554}, {906061, STOCK, 900555}, {906070, STOCK, 900556},
    {906000, STOCK, 900510}, {906001, STOCK, 900511}, {906010, STOCK, 900520}, {906011, STOCK, 900521},
    {906020, STOCK, 900530}, {906021, STOCK, 900531}, {906030, STOCK, 900540}, {906031, STOCK, 900541},
};
// clang-format on

/// What the player holds of it, as if it were an event.
Ptr<GMEventData> RecordOfHeld(const HeldBuff& held) {
    auto record = New<GMEventData>();
    record->nType = held.kind;
    int end = 0;
    if (auto item = FindRowOf<DataItem_Item>(held.item)) record->nValue1 = item->excelData.system_efx_param1;
    // The choice on the left picks the target: a STOCK writes its amount to nValue4, the others
    // write their expiry to end. Without a stack neither changes.
    if (auto stack = held.item ? UserData::dInventoryDatas->GetDataByItemID(held.item) : nullptr)
        (held.source == STOCK ? record->nValue4 : end) =
            held.source == STOCK ? stack->Amount : stack->ExpireTime;
    if (held.item == 0) end = UserData::dShopBuyDatas->PaidUntil(held.product);
    // An end that has passed is not written, so ListBuffs can take an nEndDate above 0 as still
    // running.
    if (end > GetNowGmTimeSecond()) record->nEndDate = end;
    record->FindBaseData();
    return record;
}

}  // namespace

std::vector<ListedBuff> ListBuffs() {
    std::vector<ListedBuff> buffs;
    for (auto& held : HELD_BUFFS)
        if (auto record = RecordOfHeld(held);
            record->sBuffBase && (held.kind == ALWAYS_LISTED || record->nEndDate > 0 || record->nValue4 > 0))
            buffs.push_back({held.source, record, held.product});

    GMEventDatas& schedule = *UserData::lGMEventDatas;
    // The first pass sorts by end and takes the active events, the second sorts by start and takes
    // the rest. As the sort is stable, events with the same start stay in the order of their ends.
    for (bool isActive : {true, false}) {
        std::ranges::stable_sort(schedule.Datas, {},
                                 [=](auto& event) { return isActive ? event->nEndDate : event->nStartDate; });
        for (auto& event : schedule.Datas)
            if (auto record = schedule.GetBuffEventData(event);
                record && record->sBuffBase && record->isActive() == isActive)
                buffs.push_back({ListedBuff::EVENT, record});
    }
    return buffs;
}

Ptr<DateTimeData> CurrentWindow(const GMEventData& event) {
    DateTime now = GetNowGmTime();
    // Takes the first window that has not ended, so the windows must be in order of time. The end
    // itself still counts.
    for (auto& window : event.lOpenDateTimes->Datas)
        if (now <= window->sEndTime) return window;
    return {};
}

std::string OpeningHoursText(const GMEventData& event) {
    constexpr int OPENING_HOURS = 21257, HOUR_OF_DAY = 21256;
    // An event to come is reckoned from its start, so the hours are converted for that day and not
    // for today.
    int base = event.isStarted() ? GetNowGmTimeSecond() : event.nStartDate;
    auto localHour = [&](int hour) {
        // Cuts base down to midnight GMT and adds the hour before converting. On a device 9 hours
        // ahead, hour 20 becomes 5.
        return GetConvertGmTimeSecondLocalDataTime(base - base % A_DAY + hour * AN_HOUR).hour;
    };
    std::vector<std::pair<int, int>> openings;
    for (auto& hours : event.lOpenTimeDatas->Datas)
        openings.emplace_back(localHour(hours->nStartHour), localHour(hours->nEndHour));
    // Conversion can carry an hour past midnight and upset the order, so the sorting follows it.
    std::ranges::sort(openings);

    int now = GetConvertGmTimeSecondLocalDataTime(base).hour;
    std::string text = GetMsg(OPENING_HOURS);
    for (auto [from, to] : openings) {
        // The last hour is still open: an opening from 10 to 12 runs at 12:59 and is past at
        // 13:00.
        bool isPast = from <= to && now > to;
        const char* colour = !event.isStarted() || now < from ? "#D2E6FF" : isPast ? "#808080" : "#ffe682";
        // The text names the closing time, one hour after the last open hour: 10 to 12 reads as 10
        // to 13.
        text += Format("\n<color={0}>{1} {2} {3}</color>", colour, GetMsg(HOUR_OF_DAY, {from}),
                       GetMsg("System_tilde"), GetMsg(HOUR_OF_DAY, {to + 1}));
    }
    return text;
}
