/*
 * Runs two stores beside the main shop. The silver store keeps a random stock for each player:
 * asking for the list fills it anew when its time is over or when the player pays, and buying
 * takes goods out of that stock, so a list must have been asked for first. The crystal store has
 * no stock of its own; its event names the group of goods on sale, and what was bought goes among
 * the shop's purchases until the event ends.
 */
#include "data/item/DataItem_Item.h"
#include "data/item/ItemTypes.h"
#include "data/item/shop/DataItem_CrystalLimitedShop.h"
#include "data/item/shop/DataItem_SilverStore.h"
#include "engine/base/TimeSpans.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/item/Goods.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/shop/Shop.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/event/GMEventData.h"
#include "state/shop/ShopData.h"
#include "state/shop/SilverStoreData.h"
#include "util/shop/SilverStoreSlots.h"

static constexpr int OPENING_SECONDS = 4 * AN_HOUR;

/// No row twice, for a place is known by its row.
static void StockSilverStore(Account& player, SilverStoreDatas& store) {
    std::vector<const DataItem_SilverStore::Row*> rows;
    for (auto& row : DataItem_SilverStore::Instance()->GetResEnumerator()) rows.push_back(&row.excelData);
    store.Datas.clear();
    store.ResetDate = Now() + OPENING_SECONDS;
    // Places that are not open yet are filled too, so opening one needs no new stock. A table with
    // fewer rows than places ends the loop early.
    while (!rows.empty() && std::ssize(store.Datas) < FIRST_SILVER_STORE_SLOTS + FURTHER_SILVER_STORE_SLOTS) {
        auto row = Dice(player).OneOf(rows, [](auto* one) { return one->probability_0; });
        std::erase(rows, row);
        SilverStoreData& goods = *store.Datas.emplace_back(New<SilverStoreData>());
        goods.nID = row->ID;
        goods.nItemID = row->ItemID;
        goods.nAmount = row->count;
        goods.nPrice = Dice(player).Between(row->sellpriceMIN, row->sellpriceMAX);
        // Only runes go on from here. Their item is then taken from the rolled rune, so that the
        // goods and the rune name the same one.
        if (NeedRow<DataItem_Item>(row->ItemID).type != static_cast<int>(_tagITEMTYPE::RUNE)) continue;
        goods.sRuneData = RollRune(Dice(player), row->ItemID);
        goods.nItemID = goods.sRuneData->ItemID;
    }
}

ANSWER(CI_SilverStoreList, RESULT) {
    auto& store = player.Part<SilverStoreDatas>();
    bool isPaid = request.Decode4() != 0;
    // Either way one `InventoryData` is written, the cost or an empty one, which keeps the shape
    // of the answer.
    if (isPaid)
        reply << Pay(player, Tuning("c_silverstore_refresh_item"), Tuning("c_silverstore_refresh_count"));
    else
        reply << New<InventoryData>();
    // A paid refresh does not wait for the reset date, and it starts a new span of four hours.
    if (isPaid || Now() >= store.ResetDate) StockSilverStore(player, store);
    reply << store;
}

ANSWER(CI_SilverStoreBuy, RESULT) {
    auto& store = player.Part<SilverStoreDatas>();
    auto goods = Need(store.GetData(request.Decode4()));
    // Places count from 0: with 6 open, those at 0 to 5 can be bought, while the others are in the
    // stock but refused.
    Need(std::ranges::find(store.Datas, goods) - store.Datas.begin() <
         FIRST_SILVER_STORE_SLOTS + store.OpenSlot);
    Need(Now() < store.ResetDate, Refusal::NOT_NOW);
    // An amount of 0 marks goods as sold, so a second purchase is refused. It is set before the
    // store is written to the answer, which thus shows the place as sold.
    int amount = Need(std::exchange(goods->nAmount, 0), Refusal::ALREADY_DONE);
    // `nPrice` is for the whole lot; it is not multiplied by the amount.
    reply << store << Pay(player, _tagITEMID::SILVER, goods->nPrice) << goods->nItemID;
    Count(player, _tagQUESTCATEGORY::BUY_ITEM_SILVERSTORE);
    if (goods->sRuneData->ItemID < 1) return GrantGoods(player, goods->nItemID, amount, reply);
    Need(HasRoomFor(player, goods->nItemID, 1), Refusal::NO_ROOM);
    reply << GrantRune(player, goods->sRuneData);
    Count(player, _tagQUESTCATEGORY::BUY_ITEM_SILVERSTORE_RUNE);
}

ANSWER(CI_SilverStoreOpenSlot, RESULT) {
    auto& store = player.Part<SilverStoreDatas>();
    // The price is looked up with the count before this opening, while the answer carries the
    // count after it.
    auto price = GetOpenSlotItemData(store.OpenSlot++);
    Need(price.itemID > 0, Refusal::LIMIT_REACHED);
    reply << store << Pay(player, price.itemID, price.amount);
}

ON(CLOCK_SET_BACK, SilverStore) {
    // Without this, the old stock would stay for four hours plus the time by which the clock went
    // back.
    NoLater(player.Part<SilverStoreDatas>().ResetDate, Now() + OPENING_SECONDS);
}

AT_LOGIN(SilverStore) {
    login.lSilverStoreDatas = player.Part<SilverStoreDatas>();
}

IN_CALENDAR(CrystalStore) {
    constexpr int WEEKS = 2, GROUPS = 2;
    GMEventData& sale = calendar.Run(_tagGMEVENT_TYPE::CRYSTAL_STORE, WEEKS);
    // Start dates two weeks apart differ by 1 in the quotient, so the groups take turns: 1400
    // gives group 1, 1401 gives group 2.
    sale.nValue1 = 1 + sale.nStartDate / (WEEKS * A_WEEK) % GROUPS;
}

ANSWER(CI_CrystalStoreBuy, RESULT) {
    auto& goods = NeedRow<DataItem_CrystalLimitedShop>(request.Decode4());
    auto event = Need(RunningEvent(player, _tagGMEVENT_TYPE::CRYSTAL_STORE), Refusal::NOT_NOW);
    Need(goods.item_group == event->nValue1, Refusal::NOT_NOW);
    // Each row sells once in a round. The event's end, kept as reset time, lets the new day of the
    // event shops remove the entry later.
    Need(!Purchases(player).Datas.Has(goods.ID), Refusal::ALREADY_DONE);
    auto bought = New<ShopBuyData>();
    bought->nShopID = goods.ID;
    bought->nBuyAmount = 1;
    bought->nResetTime = event->nEndDate;
    Purchases(player).Datas[goods.ID] = bought;
    reply << goods.ID << bought << Pay(player, _tagITEMID::GEM, goods.Price);
    GrantGoods(player, goods.item_idx, goods.item_count, reply);
}
