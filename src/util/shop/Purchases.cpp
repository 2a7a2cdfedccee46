/*
 * Tells whether, how often and until when a shop product can be bought. CheckMayBuy goes from the
 * sale itself to the arena rank and then to the room for the goods, and the sale and rank checks
 * show their own message on refusal. The limits all rest on Bought, which reads the purchase
 * records of the player or the guild. MostToBuy joins price, remaining purchases and useful amount
 * into one number.
 */
#include "util/shop/Purchases.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/SharedTexts.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "data/item/ShopType.h"
#include "data/item/shop/DataItem_Time_Limit_Shop.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/TicketData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/arena/ArenaChecks.h"
#include "util/event/Packs.h"
#include "util/event/SeasonPassRules.h"
#include "util/item/Price.h"
#include "util/item/StorageLimits.h"

// Gives the configuration key of the limit, not its value; null means that the item has none here.
const char* LimitOfBuying(int itemID) {
    if (itemID == _tagITEMID::AP) return "c_buy_ap_max_limit";
    if (itemID == _tagITEMID::ARENA_TICKET) return "c_arena_max_ticket";
    if (itemID == _tagITEMID::LABYRINTH_TICKET) return "c_labyrinth_max_ticket";
    return itemID == _tagITEMID::BOSSRAID_TICKET ? "c_bossraid_ticket_max" : nullptr;
}

// Both months are included: 3 to 5 is open from March through May.
static bool IsSeasonOpen(const DataItem_Time_Limit_Shop::Row& season) {
    int month = UtilFunction::GetCurrentMonth();
    return month >= season.date_from && month <= season.date_until;
}

Ptr<const DataItem_Time_Limit_Shop::groupData> OpenShopSeason() {
    Ptr<const DataItem_Time_Limit_Shop::groupData> open;
    // Goes on after a hit, so the last of several open seasons wins; with none open the result
    // stays null.
    for (auto& season : DataItem_Time_Limit_Shop::Instance()->GetGroupVitalResources())
        if (IsSeasonOpen(season->excelData)) open = season;
    return open;
}

int EndOfSeason(const DataItem_Time_Limit_Shop::groupData& season) {
    return UtilFunction::GetTimeLimitShopEndTime(season.excelData.date_from, season.excelData.date_until);
}

bool IsInSaleWindow(const DataItem_shop::Row& product) {
    int now = UtilFunction::GetNowGmTimeSecond();
    // The window includes both its ends. Without a start date it is not checked at all, even if an
    // end date is set.
    if (product.sale_start_date > 0 && (now < product.sale_start_date || now > product.sale_end_date))
        return false;
    if (product.time_limit < 1) return true;
    auto season = DataItem_Time_Limit_Shop::Instance()->GetResourceByShopID(product.time_limit);
    // A product tied to a season that has no row is not for sale.
    return season && IsSeasonOpen(season->excelData);
}

int EndOfUse(const DataItem_shop::Row& product) {
    switch (product.ItemIndex) {
        case _tagITEMID::BOSSRAID_TICKET:
            return UtilFunction::GetDailyInitTime();
        case Packs::TOWER_ITEM:
            return UtilFunction::GetMonthlyInitTime();
        case Packs::SEASON_PASS_ITEM:
        case _tagITEMID::TARROWPASS_EXP:
            // With no season pass running, this leaves the switch and gives 0, as for items
            // without an end.
            if (auto season = UserData::lGMEventDatas->GetTarrowPassGMEventData()) return season->nEndDate;
    }
    return 0;
}

bool CheckOnSale(const DataItem_shop::Row& product) {
    bool isShut = product.Type == static_cast<int>(_tagSHOPTYPE::REALTIMEARENASHOP) &&
                  !UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_REALTIME_ARENA);
    if (!isShut && IsInSaleWindow(product)) return true;
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(SharedText::NOT_ON_SALE));
    return false;
}

bool CheckMayBuy(const DataItem_shop::Row& product, int times) {
    if (!CheckOnSale(product)) return false;
    int needed = product.buy_condition_arena_rank_index;
    // Called for the rank row it returns. Having no rank counts as too low whenever the product
    // asks for one.
    auto rank = needed > 0 ? UtilFunction::DrawArenaRankImageSmall(0, 0, {}, {}, {}) : nullptr;
    if (needed > 0 && (!rank || rank->excelData.rank_index < needed)) {
        UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(SharedText::RANK_TOO_LOW));
        return false;
    }
    // The check answers true when the goods do not fit, hence the negation; it is given the pieces
    // of all purchases together, so 3 times a pack of 10 asks for 30.
    return !UtilFunction::CheckMaxInventoryForGift(product.ItemIndex, product.Count * times);
}

/// How often the player, or the guild, has bought it in this period.
static int Bought(const DataItem_shop::Row& product) {
    // What is paid in guild conquest points is counted in the guild's record rather than the
    // player's.
    bool isOfGuild = product.money_type == _tagITEMID::GUILD_CONQUEST_POINT;
    ShopBuyDatas& counts = isOfGuild ? *UserData::sGuildData->dShopBuyDatas : *UserData::dShopBuyDatas;
    auto bought = counts.GetData(product.ID);
    return bought ? bought->nBuyAmount : 0;
}

std::optional<int> PurchasesLeft(const DataItem_shop::Row& product) {
    // Empty means unlimited, while 0 means used up; callers must keep the two apart. With a limit
    // of 3 and 5 bought, the result is 0, not -2.
    if (product.limit_once < 1) return {};
    return std::max(0, product.periodlimit_piece - Bought(product));
}

bool IsSoldOut(const DataItem_shop::Row& product) {
    return product.periodlimit_piece > 0 && Bought(product) >= product.periodlimit_piece;
}

bool IsSoldOutForGood(const DataItem_shop::Row& product) {
    // A periodlimit_day of 0 marks a limit that no new period lifts.
    return product.periodlimit_day == 0 && IsSoldOut(product);
}

bool IsSoldInNumbers(const DataItem_shop::Row& product) {
    using enum _tagSHOPTYPE;
    constexpr _tagSHOPTYPE ONE_BY_ONE[] = {COSTUME, GEM, GUILDMASTERSHOP, LIMITEDSALE, PACKAGE, SILVER};
    constexpr std::string_view STACKING[] = {"", "none", "Cash_resource", "Cash_random_get", "Cash_craft"};
    auto row = FindRowOf<DataItem_Item>(product.ItemIndex);
    if (!row || product.item_scroll_use_off > 0 ||
        std::ranges::count(ONE_BY_ONE, static_cast<_tagSHOPTYPE>(product.Type)))
        return false;
    auto& item = row->excelData;
    // Of the items that give a hero, only those within the range of fairies are sold in numbers.
    if (item.system_efx == "Cash_hero")
        return item.system_efx_param1 >= _tagDEFAULT::FIRST_FAIRY &&
               item.system_efx_param1 <= _tagDEFAULT::LAST_FAIRY;
    return item.type != static_cast<int>(_tagITEMTYPE::RUNE) && std::ranges::count(STACKING, item.system_efx);
}

/// How many it takes to make up for what is missing.
static int HelpingsFor(int missing, int helping) {
    // Rounds up: 25 missing in helpings of 10 take (25 + 9) / 10 = 3. The test for a positive
    // helping also keeps the division from a zero.
    return missing > 0 && helping > 0 ? (missing + helping - 1) / helping : 0;
}

int MostToBuy(const DataItem_shop::Row& product, int balance) {
    int64_t price = Price(product.money_type, product.price).amount;
    // A price of 0 skips the division and leaves 0, which the last line lifts to 1.
    int affordable = price > 0 ? static_cast<int>(balance / price) : 0;
    int left = PurchasesLeft(product).value_or(0);
    // With a balance of 500 and a price of 120, 4 are affordable; 3 purchases left make it 3.
    // Without a number left, the tuned maximum takes its place.
    int most = std::min(affordable, left > 0 ? left : Tuning("c_item_scroll_buy_max_count"));
    if (product.ItemIndex == _tagITEMID::AP) most = std::min(most, HelpingsOfEnergy(product.Count));
    if (product.ItemIndex == _tagITEMID::TARROWPASS_EXP)
        most = std::min(most, HelpingsFor(SeasonPassRules::ExpToLastLevel(), product.Count));
    // Never below 1, even when the balance pays for none, so the result does not prove that a
    // purchase is possible.
    return std::max(most, 1);
}

// Energy at or above the limit leaves nothing missing and gives 0. With a limit of 200, 150 in
// hand and helpings of 20, the 50 missing take 3.
int HelpingsOfEnergy(int helping) {
    return HelpingsFor(Tuning("c_buy_ap_max_limit") - UserData::sTicketData->AP, helping);
}
