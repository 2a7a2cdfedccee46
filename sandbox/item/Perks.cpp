/*
 * Works out what boosters, events, cards and deliveries add for a player. `Boosted` raises
 * experience and silver, while daily shares go out by mail from two places: `SpendPackageDay` for
 * deliveries counted in days, and the new-day handler for cards and monthly products that end at a
 * time.
 */
#include "sandbox/item/Perks.h"

#include "framework/time/ServerTime.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/shop/Shop.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/shop/ShopData.h"
#include "util/item/Boxes.h"
#include "util/item/HeldItems.h"

namespace {

constexpr int PRODUCTS_OF_MONTH[] = {1150, 1151, 1152};

int Boosted(const Account& player, int amount, std::span<const int> boosters, _tagGMEVENT_TYPE eventType) {
    // Bonuses add up and do not multiply: boosters of 150 and 120 make 170 percent, so 1000
    // becomes 1700. The product is reckoned in 64 bits, rounded down and capped at the largest
    // int.
    int64_t percent = 100;
    for (int id : boosters)
        if (AmountOf(player, id) > 0) percent += NeedRow<DataItem_Item>(id).system_efx_param1 - 100;
    if (auto event = RunningEvent(player, eventType)) percent += event->nValue1 - 100;
    return static_cast<int>(std::min<int64_t>(amount * percent / 100, INT32_MAX));
}

/// It is the package whose type is the item's own index.
void SendDailyShare(Account& player, int itemID) {
    for (auto& share : ContentsOfPackage(itemID))
        SendMail(player, Words(player, "Your daily delivery", "오늘의 정기 배송"), share.itemID,
                 share.amount);
}

}  // namespace

int BoostedExp(const Account& player, int exp) {
    return Boosted(player, exp, EXP_BOOSTER_ITEMS, _tagGMEVENT_TYPE::HERO_EXP);
}

int BoostedSilver(const Account& player, int silver) {
    return Boosted(player, silver, std::array{SILVER_BOOSTER_ITEM}, _tagGMEVENT_TYPE::SILVER_REWARD);
}

void SpendPackageDay(Account& player) {
    for (int item : DAILY_PACKAGE_ITEMS)
        if (auto stack = DataAt(Stacks(player), SerialOfStack(item)); stack && stack->Amount > 0) {
            // The stack stays in the map at 0, and the check above then passes it over.
            --stack->Amount;
            SendDailyShare(player, item);
        }
}

/// Whoever comes on the last day gets its share, also at an hour at which the card is over.
ON(NEW_DAY, Cards) {
    constexpr int CARDS[] = {900500, 900501, 900502};
    // The day's start is compared, not `Now`, and the stack is read directly, because `AmountOf`
    // would count a card that ended this morning as 0.
    int today = UtilFunction::GetDailyInitTime() - A_DAY;
    for (int card : CARDS)
        if (auto stack = DataAt(Stacks(player), SerialOfStack(card)); stack && today <= stack->ExpireTime)
            SendDailyShare(player, card);
    for (int product : PRODUCTS_OF_MONTH)
        if (today <= Purchases(player).PaidUntil(product))
            SendDailyShare(player, NeedRow<DataItem_shop>(product).ItemIndex);
}
