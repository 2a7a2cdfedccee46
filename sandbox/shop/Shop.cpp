/*
 * Lists the products of the shop table and sells them to the player or to the player's guild. The
 * list and the purchase share `IsOnSale`; a purchase then asks for more, such as the sale window,
 * an earlier purchase or a rank. What passes is counted, paid for and delivered, in that order.
 * The counts lie with the player or, for products that cost conquest points, with the guild, and
 * carry the time at which they end. Products tied to an event without a period of their own take
 * the event's end for that.
 */
#include "sandbox/shop/Shop.h"

#include "data/RowOf.h"
#include "data/SharedTexts.h"
#include "data/guild/DataGuild_Guild_Level.h"
#include "data/hero/DataHero_Costume.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "data/item/ShopType.h"
#include "data/stage/arena/DataStage_Arena_Rank_Reward.h"
#include "engine/base/Format.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Goods.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/ClockCheck.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/shop/EventShops.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/arena/ArenaData.h"
#include "state/event/GMEventData.h"
#include "state/guild/GuildData.h"
#include "state/shop/LimitPeriod.h"
#include "state/shop/ShopData.h"
#include "state/social/FriendData.h"
#include "util/item/HeldItems.h"
#include "util/shop/Purchases.h"

// The crystal store writes here too, under the ids of its own table, so an id need not be found in
// `DataItem_shop`.
ShopBuyDatas& Purchases(Account& player) {
    return player.Part<ShopBuyDatas>();
}

/// A product with days of its own is paid for until they are over; with the others only a limit ends.
ON(CLOCK_SET_BACK, Shop) {
    constexpr auto OWN_DAYS = static_cast<int>(_tagSHOP_PERIODLIMIT_TYPE::PERIOD_OFFSET);
    for (ShopBuyDatas* counts : {&Purchases(player), &*OwnGuild(player).dShopBuyDatas})
        for (auto& [id, bought] : counts->Datas) {
            // Ids from another table and products without a period give no reset and are passed
            // over; what an event sells is capped by the handler of the event shops.
            auto product = FindRowOf<DataItem_shop>(id);
            auto reset = product ? NextResetOfProduct(product->excelData) : std::nullopt;
            if (reset && product->excelData.periodlimit_type == OWN_DAYS)
                NoLaterForNow(player, Format("product {0}", id), bought->nResetTime, *reset);
            else if (reset)
                NoLater(bought->nResetTime, *reset);
        }
}

AT_LOGIN(Shop) {
    login.dShopBuyDatas = player.Part<ShopBuyDatas>();
}

// This currency decides more than the price: whose counts are used, whose level is compared, who
// may buy, and that a rift is opened instead of goods being granted.
static bool IsPaidByGuild(const DataItem_shop::Row& product) {
    return product.money_type == _tagITEMID::GUILD_CONQUEST_POINT;
}

// The first case that fits decides alone. A personal offer asks for neither `onsale` nor level,
// and a product that an event puts on sale asks for neither level nor stage.
bool IsOnSale(Account& player, const DataItem_shop::Row& product) {
    if (product.exposelimit_time > 0) {  // offered to this player, for so many days
        auto offer = DataAt(Purchases(player).Datas, product.ID);
        return offer && Now() <= offer->nExpireTime;
    }
    if (product.onsale == 0)
        return static_cast<bool>(
            Events(player)->GetActiveDataByValue1(_tagGMEVENT_TYPE::SHOP_LIMITED_PERIOD, product.ID));
    // For guild products `exposelimit_level` is a level of the guild, which `NeedRightToBuy`
    // compares, so the player's own level is not held against it here. Products with a
    // `time_limit` pass even outside their window; buying them asks for the window again.
    return (IsPaidByGuild(product) || LevelOf(player) >= product.exposelimit_level) &&
           (product.exposelimit_stage < 1 || IsCleared(player, product.exposelimit_stage)) &&
           (product.time_limit > 0 || IsInSaleWindow(product));  // the client shows each season's own
}

ANSWER(CI_ShopList, RESULT) {
    // Reading these two moves the request on to its third number, which the answer sends back at
    // its end.
    [[maybe_unused]] int platform = request.Decode4(), store = request.Decode4();
    ShopDatas offers;
    // Products with `onsale` 0 stay out of this list even while an event sells them, though
    // `CI_ItemBuy` accepts them then.
    for (auto& row : DataItem_shop::Instance()->GetResEnumerator())
        if (row.excelData.onsale != 0 && row.excelData.ItemIndex > 0 && IsOnSale(player, row.excelData))
            offers.Datas.emplace_back(New<ShopData>())->ShopID = row.excelData.ID;
    reply << offers << request.Decode4();
}

// Each `Need` gives its own reason for a refusal. The guild's conditions come last, since other
// products are done before them.
static void NeedRightToBuy(Account& player, const DataItem_shop::Row& product) {
    Need(IsOnSale(player, product) && IsInSaleWindow(product), SharedText::NOT_ON_SALE);
    if (product.Type == static_cast<int>(_tagSHOPTYPE::REALTIMEARENASHOP))
        Need(RunningEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_REALTIME_ARENA), SharedText::NOT_ON_SALE);
    // Asks only whether there is an entry, not how many were bought. An entry that a new day has
    // removed no longer counts.
    if (product.pre_purchase_item > 0)
        Need(Purchases(player).Datas.Has(product.pre_purchase_item), Refusal::NOT_NOW);
    if (const char* limit = LimitOfBuying(product.ItemIndex))
        Need(AmountOf(player, product.ItemIndex) < Tuning(limit), Refusal::LIMIT_REACHED);
    if (product.buy_condition_arena_rank_index > 0) {
        LoginState state(player);
        auto rank = DataStage_Arena_Rank_Reward::Instance()->GetRankPoint(
            state.sArenaData->nArenaPoint, state.sArenaData->nMasterGradeRatio);
        // A higher `rank_index` is a better rank here, and a player for whom no rank is found is
        // refused.
        Need(rank && rank->excelData.rank_index >= product.buy_condition_arena_rank_index,
             SharedText::RANK_TOO_LOW);
    }
    if (!IsPaidByGuild(product)) return;
    // Members with plain authority may not spend the guild's points, and `exposelimit_level` is
    // now measured against the level that the guild's experience gives.
    Need(OwnFriendData(player)->Authority != _tagGUILDAUTHORITY::NORMAL);
    Need(DataGuild_Guild_Level::Instance()->GetGuildExpLevel(OwnGuild(player).GuildExp) >=
             product.exposelimit_level,
         Refusal::NOT_NOW);
}

// The first purchase makes the entry, with a reset time of 0 where the product has no period;
// `CI_ItemBuy` may then put an event's end there.
static Ptr<ShopBuyData> CountPurchase(ShopBuyDatas& counts, const DataItem_shop::Row& product, int amount) {
    Ptr<ShopBuyData> bought = counts.GetData(product.ID);
    if (!bought) {
        bought = New<ShopBuyData>();
        bought->nShopID = product.ID;
        bought->nResetTime = NextResetOfProduct(product).value_or(0);
        counts.SetData(bought);
    }
    // A `limit_once` below 1 means no limit. Otherwise, with a `periodlimit_piece` of 5 and 3
    // bought, 2 more pass and 3 are refused.
    Need(product.limit_once < 1 || amount <= product.periodlimit_piece - bought->nBuyAmount,
         Refusal::LIMIT_REACHED);
    bought->nBuyAmount += amount;
    return bought;
}

// The checks on amount, item and costume come before the count, and the count before the answer,
// because the answer carries the new count.
ANSWER(CI_ItemBuy, RESULT) {
    constexpr int MOST_AT_ONCE = 10'000;
    auto& product = NeedRow<DataItem_shop>(request.Decode4());
    auto& item = NeedRow<DataItem_Item>(product.ItemIndex);
    int amount = request.Decode4();
    // One piece passes for any product, 2 to 10000 only for those sold in numbers; 0 and negative
    // amounts are refused.
    Need(amount == 1 || (amount > 1 && amount <= MOST_AT_ONCE && IsSoldInNumbers(product)));
    Need(item.system_efx != "Cash_random_legend_item" &&
         item.system_efx != "Add_popup_shop");  // doors to other shops
    if (item.system_efx == "Cash_costume") {
        auto& costume = NeedRow<DataHero_Costume>(item.system_efx_param1);
        Need(!Costumes(player).GetDatabyCostumeID(costume.basehero, costume.id), Refusal::ALREADY_DONE);
        if (costume.costume_event_type > 0)
            Need(RunningEvent(player, costume.costume_event_type), SharedText::NOT_ON_SALE);
    }
    NeedRightToBuy(player, product);
    auto bought = CountPurchase(IsPaidByGuild(product) ? *OwnGuild(player).dShopBuyDatas : Purchases(player),
                                product, amount);
    // The event must run even if the product has a period of its own, but only without one does
    // the event's end become the reset time.
    if (auto event = EventThatSells(product)) {
        int end = Need(RunningEvent(player, *event), SharedText::NOT_ON_SALE)->nEndDate;
        if (!NextResetOfProduct(product)) bought->nResetTime = end;
    }
    // Multiplied in 64 bits: 300000 times 10000 is 3000000000, more than a 32-bit int holds.
    reply << product.ID << bought << Pay(player, product.money_type, int64_t{product.price} * amount);

    // The rift is made the guild's: its finder is serial 0 under the guild's name, and the guild
    // notes when it runs out. The early return skips bonus, mail and quest counts.
    if (IsPaidByGuild(product)) {  // all that a guild buys are rifts
        Need(item.system_efx == "Cash_rift_open");
        auto rift = OpenRift(player, item.system_efx_param1);
        GuildData& guild = OwnGuild(player);
        rift->GuildSN = guild.GuildSN;
        rift->FinderCSN = 0;
        rift->FinderName = guild.GuildName;
        guild.GuildRiftRunoutTime = rift->RunoutTime;
        reply << rift;
        return;
    }
    // A bonus of the same item, or with no item named, is added to the goods; another item comes
    // by mail. For 3 pieces with a `Count` of 10 and a `bonus_count` of 2 that is 36 at once, or
    // 30 and a mail with 6.
    bool isBonusTheSame = product.bonus_item == 0 || product.bonus_item == item.index;
    GrantGoods(player, item.index,
               int64_t{amount} * (product.Count + (isBonusTheSame ? product.bonus_count : 0)), reply);
    if (!isBonusTheSame && product.bonus_count > 0)
        SendMail(player,
                 Words(player, "With the thanks of the shop.", "상점에서 감사의 마음을 담아 보냅니다."),
                 product.bonus_item, product.bonus_count * amount);

    if (product.ID == SKILL_FAIRY_PRODUCT && product.money_type == _tagITEMID::HONORPOINT)
        Count(player, _tagQUESTCATEGORY::BUY_SKILLFAIRY_BY_HONORPOINT);
    // Counted once for a purchase, whatever its amount.
    if (product.Type == static_cast<int>(_tagSHOPTYPE::SECRETSHOP))
        Count(player, _tagQUESTCATEGORY::BUY_ITEM_SECRETSHOP);
}

static bool BeginsDelivery(int itemID) {
    return std::ranges::count(DELIVERY_PACKAGES, itemID) || std::ranges::count(PACKAGES_OF_MONTH, itemID);
}

/// The sample has some of every package in its bag, but not of those that come with an offer or a delivery.
ON(ADVANCED_SAMPLE, WaitingOffers) {
    // Paying exactly the amount held empties the bag of that item.
    for (auto& row : DataItem_shop::Instance()->GetResEnumerator())
        if (auto& product = row.excelData; product.exposelimit_time > 0 || BeginsDelivery(product.ItemIndex))
            Pay(player, product.ItemIndex, AmountOf(player, product.ItemIndex));
}
