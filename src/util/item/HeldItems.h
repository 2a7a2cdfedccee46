#pragma once

struct InventoryData;

/// Their amount is the days that they have left.
inline constexpr int DAILY_PACKAGE_ITEMS[] = {900550, 900551, 900552, 900553, 900554, 900555, 900556, 900510,
                                              900511, 900520, 900521, 900530, 900531, 900540, 900541};

/// What items do while the player merely has them.
namespace NetworkManager {

bool isMonthlyItem();               // a subscription runs
float GetExpBoosterRatio();         // of the experience from battles: 1 without boosters and events
int GetPlayerMaxAP(int origMaxAP);  // of a level, with what an item adds
bool CheckItemWarehouosePackage();  // a package waits to be opened
void CheckSplitItemCount();         // a new day: packages that give something daily have one day less

/// False for a gain that goes to the warehouse, of which the player is told.
bool IsSkipFilterData(const InventoryData& item);

}  // namespace NetworkManager
