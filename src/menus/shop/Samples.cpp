/*
 * Puts made-up goods, events and items into the stores under UserData and opens the shop screen or
 * popup that shows them. A sample writes its data before it calls PopUp, so that the popup finds
 * it there when it opens. The records go into the shared stores themselves and are not taken out
 * again here.
 */
#include "data/item/ShopType.h"
#include "engine/base/TimeSpans.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Sample.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/shop/ShopStore.h"
#include "state/shop/SilverStoreData.h"

SAMPLE(ShopOfCostumeRows) {
    SSSceneManager::AddScreen("ZiVuriScreen_Shop", _tagSHOPTYPE::COSTUME);
}

/// The trader's first two places hold a rune and a hero.
SAMPLE(SilverStoreWithRuneAndHero) {
    constexpr int HERO_CARD = 31104;
    auto& goods = UserData::lSilverStoreDatas->Datas;
    // The loop has no break, so the last stack with a rune wins, and without such a stack the
    // place keeps the rune that it had. That is why the item number is read from the rune only
    // afterwards.
    for (auto& [serial, stack] : UserData::dInventoryDatas->Datas)
        if (stack->sRuneData->ItemID > 0) goods.at(0)->sRuneData = stack->sRuneData;
    goods.at(0)->nItemID = goods.at(0)->sRuneData->ItemID;
    goods.at(1)->nItemID = HERO_CARD;
    goods.at(1)->sRuneData = New<RuneData>();
    goods.at(0)->nAmount = goods.at(1)->nAmount = 1;
    SSSceneManager::PopUp("ZiVuriPopup_SilverStore");
}

/// One event runs by the hour, and another is announced.
SAMPLE(BuffsOfEvents) {
    int now = UtilFunction::GetNowGmTimeSecond(), hour = now % A_DAY / AN_HOUR;
    // The reference stays good while the list grows, because the list holds pointers and the event
    // itself does not move.
    auto add = [](_tagGMEVENT_TYPE type, int start, int percent) -> GMEventData& {
        GMEventData& event = *UserData::lGMEventDatas->Datas.emplace_back(New<GMEventData>());
        event.nType = static_cast<int>(type);
        event.nStartDate = start;
        event.nEndDate = start + 3 * A_DAY;
        event.nValue1 = percent;
        return event;
    };
    // It began two days less one hour ago and runs for three, so one day and one hour remain.
    GMEventData& learning = add(_tagGMEVENT_TYPE::HERO_EXP, now - 2 * A_DAY + AN_HOUR, 150);
    // Three opening hours, eight hours apart: at 13 o'clock they are 13, 21 and 5.
    for (int from : {hour, (hour + 8) % 24, (hour + 16) % 24}) {
        TimeData& hours = *learning.lOpenTimeDatas->Datas.emplace_back(New<TimeData>());
        hours.nStartHour = hours.nEndHour = from;
    }
    learning.FindBaseData();
    add(_tagGMEVENT_TYPE::SILVER_REWARD, now + 5 * AN_HOUR, 130).FindBaseData();
    SSSceneManager::PopUp("ZiVuriPopup_BuffEvent");
}

/// The player has the great booster, a card and a delivery.
SAMPLE(BuffsThatAreHeld) {
    constexpr int DAY = 24 * 3600;
    struct {
        int item, amount, lasts;
    } const held[] = {{900605, 1, DAY / 2}, {900501, 1, 21 * DAY}, {900510, 5, 0}};
    for (auto& one : held) {
        auto stack = New<InventoryData>();
        // ISN borrows the item number; the three rows differ in it, so no two of these stacks
        // share one.
        stack->ISN = stack->ItemID = one.item;
        stack->Amount = one.amount;
        stack->ExpireTime = one.lasts;
        stack->FindBaseData();
        UserData::dInventoryDatas->AddData(stack, false);
    }
    SSSceneManager::PopUp("ZiVuriPopup_BuffEvent");
}
