/*
 * Runs shops whose goods are drawn at random for each player and kept in the account until a reset
 * date. Listing or refreshing goes through OpenAncientShop, which restocks a shop that has
 * expired; buying takes from the stock as it stands. A refusal undoes the whole answer, so the
 * code changes counts and amounts before all checks are done.
 */
#include "data/item/shop/DataItem_ancient_shop.h"
#include "framework/time/ServerTime.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/item/Goods.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Pay.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "state/shop/AncientShopData.h"

static const DataItem_ancient_shop::Row& KindOfAncientShop(int shopID) {
    // A shop's ID is that of an item, whose first parameter leads to the row of the shop table.
    // Any other item is refused.
    auto& door = NeedRow<DataItem_Item>(shopID);
    Need(door.system_efx == "Cash_random_legend_item");
    return NeedRow<DataItem_ancient_shop>(door.system_efx_param1);
}

static void StockAncientShop(Account& player, AncientShopDatas& shop) {
    auto& kind = KindOfAncientShop(shop.nAncientShopID);
    shop.Datas.clear();
    for (int group : {kind.drop_group_id_01, kind.drop_group_id_02, kind.drop_group_id_01}) {
        Prize goods = Draw(player, group);
        AncientShopData& slot = *shop.Datas.emplace_back(New<AncientShopData>());
        // The slot is already in the list, so numbers run from 1 to 3.
        slot.nSlot = static_cast<int>(shop.Datas.size());
        slot.nAmount = goods.amount;
        slot.nPrice = kind.price;
        slot.nResouceItemID = kind.price_type;
        bool isRune = NeedRow<DataItem_Item>(goods.itemID).type == static_cast<int>(_tagITEMTYPE::RUNE);
        // Rolled when stocked, not when sold, so that the player gets the very rune that was on
        // show.
        if (isRune) slot.sRuneData = RollRune(Dice(player), goods.itemID);
        slot.nItemID = isRune ? slot.sRuneData->ItemID : goods.itemID;
    }
}

static int NextResetOfAncientShop(int shopID) {
    // A value of 3 adds two days to the daily time; 0 counts as 1 and adds none.
    int days = std::max(KindOfAncientShop(shopID).max_reset_day, 1);
    return UtilFunction::GetDailyInitTime() + (days - 1) * A_DAY;
}

/// With new goods when its time is over.
static AncientShopDatas& OpenAncientShop(Account& player, int shopID) {
    // A reference into the map, so assigning to it stores the new shop, in place of an expired one
    // too.
    Ptr<AncientShopDatas>& shop = player.Part<AncientShopGroupDatas>().Datas[shopID];
    if (shop && Now() < shop->nResetDate) return *shop;
    shop = New<AncientShopDatas>();
    shop->nAncientShopID = shopID;
    shop->nResetDate = NextResetOfAncientShop(shopID);
    StockAncientShop(player, *shop);
    return *shop;
}

ANSWER(CI_AncientShopList, RESULT) {
    reply << OpenAncientShop(player, request.Decode4());
    reply << request.Decode4();
}

ANSWER(CI_AncientShopRefresh, RESULT) {
    AncientShopDatas& shop = OpenAncientShop(player, request.Decode4());
    // With a limit of 2, counts 0 and 1 pass and 2 is refused, which also takes back the
    // increment. The reset date stays.
    Need(shop.nResetCount++ < KindOfAncientShop(shop.nAncientShopID).max_reset_count, Refusal::LIMIT_REACHED);
    StockAncientShop(player, shop);
    reply << shop;
}

ANSWER(CI_AncientShopBuy, RESULT) {
    auto shop = Need(player.Part<AncientShopGroupDatas>().GetData(request.Decode4()));
    auto slot = Need(shop->GetData(request.Decode4()));
    // An expired shop is refused rather than restocked, or the slot could hold other goods than
    // the player chose.
    Need(Now() < shop->nResetDate, Refusal::NOT_NOW);
    // Emptying the slot marks it as sold: a second purchase finds 0. The shop is written to the
    // reply after this, so it shows the slot empty.
    int amount = Need(std::exchange(slot->nAmount, 0), Refusal::ALREADY_DONE);
    reply << shop << Pay(player, slot->nResouceItemID, slot->nPrice) << slot->nItemID;
    if (slot->sRuneData->ItemID == 0) return GrantGoods(player, slot->nItemID, amount, reply);
    // Lack of room is found only after paying, but the refusal returns the price as well.
    NeedRoom(player, 0, 1);
    reply << GrantRune(player, slot->sRuneData);
}

ON(CLOCK_SET_BACK, AncientShops) {
    // Otherwise a shop stocked under the later clock would keep its goods far beyond its usual
    // days.
    for (auto& [id, shop] : player.Part<AncientShopGroupDatas>().Datas)
        NoLater(shop->nResetDate, NextResetOfAncientShop(id));
}

AT_LOGIN(AncientShops) {
    login.dAncientShopGroupDatas = player.Part<AncientShopGroupDatas>();
}
