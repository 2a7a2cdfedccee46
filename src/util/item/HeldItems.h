#pragma once

struct InventoryData;

/// Their amount is the days that they have left.
inline constexpr int DAILY_PACKAGE_ITEMS[] = {900550, 900551, 900552, 900553, 900554, 900555, 900556, 900510,
                                              900511, 900520, 900521, 900530, 900531, 900540, 900541};

/// The packages that they come in.
inline constexpr int DELIVERY_PACKAGES[] = {906000, 906001, 906010, 906011, 906020, 906021, 906030, 906031,
                                            906040, 906041, 906050, 906051, 906060, 906061, 906070};
/// The cards of the month, which open without a popup. The reply to one also tells of the tickets.
inline constexpr int PACKAGE_WITH_TICKETS = 900410,
                     PACKAGES_OF_MONTH[] = {900400, PACKAGE_WITH_TICKETS, 900420};

/// While one lasts, stages give so many percent as its first parameter says.
inline constexpr int EXP_BOOSTER_ITEMS[] = {900600, 900604, 900605, 900606}, SILVER_BOOSTER_ITEM = 900620;

// What items do while the player merely has them.
namespace NetworkManager {

bool isMonthlyItem();               // a subscription runs
float GetExpBoosterRatio();         // of the experience from battles: 1 without boosters and events
int GetPlayerMaxAP(int origMaxAP);  // of a level, with what an item adds
int MaxApAtLevel(int playerLevel);  // the same; 0 for a level that does not exist
bool CheckItemWarehouosePackage();  // a package waits to be opened
void CheckSplitItemCount();         // a new day: packages that give something daily have one day less

/// False for a gain that goes to the warehouse, of which the player is told.
bool IsSkipFilterData(const InventoryData& item);

}  // namespace NetworkManager
