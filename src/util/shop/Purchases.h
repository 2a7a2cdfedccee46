#pragma once
#include <optional>

#include "data/item/shop/DataItem_Time_Limit_Shop.h"
#include "data/item/shop/DataItem_shop.h"

// Rules of buying a product of the shops.

inline constexpr int AP_FOR_CRYSTALS = 1, AP_FOR_FRIENDSHIP = 3001, SKILL_FAIRY_PRODUCT = 203;
inline constexpr int FESTIVAL_TOKEN = 909000;  // an item; what it buys is called an exchange

/// The tuning key that says with how much energy, or how many tickets, no more can be bought; null for other
/// items.
const char* LimitOfBuying(int itemID);

/// Within its dates and its months. Both sides ask it.
bool IsInSaleWindow(const DataItem_shop::Row& product);
/// Whether it is sold now; and whether it is sold to this player, whose rank in the arena it may ask for, and
/// who needs room for so many of it. If not, the player is told.
bool CheckOnSale(const DataItem_shop::Row& product);
bool CheckMayBuy(const DataItem_shop::Row& product, int times = 1);

/// The season of the honour shop that is open this month, or empty; of several the last.
Ptr<const DataItem_Time_Limit_Shop::groupData> OpenShopSeason();
int EndOfSeason(const DataItem_Time_Limit_Shop::groupData& season);

/// When it ends, whenever it was bought: with the season, the month or the day. 0 for what does not.
int EndOfUse(const DataItem_shop::Row& product);

/// How often the player, or the guild, may still buy it in this period; none when there is no limit.
std::optional<int> PurchasesLeft(const DataItem_shop::Row& product);
/// Whether it can't be bought any more in this period; and never again, which takes it off the shelf.
bool IsSoldOut(const DataItem_shop::Row& product);
bool IsSoldOutForGood(const DataItem_shop::Row& product);

/// Whether several can be bought at once, and how many the player can: at least 1.
bool IsSoldInNumbers(const DataItem_shop::Row& product);
int MostToBuy(const DataItem_shop::Row& product, int balance);

/// How many helpings of so much energy the player takes before no more can be added.
int HelpingsOfEnergy(int helping);
