#pragma once
#include <functional>
#include <string>

#include "engine/base/Ptr.h"
#include "framework/scenes/SSCallBackDelegate.h"

struct HeroData;
struct HeroDatas;
struct InventoryData;
struct ListInventoryDatas;
struct RewardShowData;

/// The popups that show what the player has got.
namespace UtilFunction {

void DrawGetItemPopup(const RewardShowData& sPoupShowData);  // the details of one

/// One after the other, each when the last was closed; the list ends empty.
void DrawGetItems(const Ptr<ListInventoryDatas>& lInventoryDatas);
/// The same from entry `nFlow` on. The list stays as it is, and goes to the handler in the end.
void DrawGetItems(const Ptr<ListInventoryDatas>& lInventoryDatas,
                  std::function<void(const Ptr<ListInventoryDatas>&)> m_CallbackHandler, int nFlow = 0);

/// After so many seconds the item's card flies to the inventory, if it is one that is used from there.
/// Answered in `menus/`.
void ShowItemWarehuseEffect(int nItemID, float delay);

int GetCashHeroItembyHeroID(int HeroID);  // the item that stands for the hero; 0 when none does

}  // namespace UtilFunction

/// Texts that stand over gains.
inline constexpr int YOU_HAVE_RECEIVED = 20489, ITEMS_DRAWN = 20671, ITEMS_RECEIVED = 21239;

/// One, under the text with that number. `hero`: the one that it stands for, or empty.
void ShowReward(const Ptr<InventoryData>& item, const Ptr<HeroData>& hero, int message,
                SSCallBackDelegate onClosed = {});
Ptr<RewardShowData> RewardToShow(const Ptr<InventoryData>& item, const Ptr<HeroData>& hero, int message);
/// All of them at once.
void ShowRewardList(const Ptr<ListInventoryDatas>& rewards, int message, SSCallBackDelegate onClosed = {});
void SortByItem(ListInventoryDatas& rewards);
void TellOfWarehouse();  // that the gain waits there

/// A hero as an entry of a list of rewards, its HSN in place of the ISN. Empty when no item stands for it.
Ptr<InventoryData> HeroEntry(const HeroData& hero, int amount);
void AppendHeroEntries(ListInventoryDatas& rewards, const HeroDatas& heroes, int amount = 1);
