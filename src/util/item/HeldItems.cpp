/*
 * Works out what items do for the player merely by lying in the inventory. Everything reads the
 * shared `UserData::dInventoryDatas`, and `CheckSplitItemCount` also writes to it. Effects with a
 * time limit go through `RunningItem`, so a stack that has run out counts as if it were not there.
 */
#include "util/item/HeldItems.h"

#include <algorithm>

#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/main/DataMain_PlayerLv.h"
#include "framework/time/ServerTime.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"

namespace {

constexpr int SUBSCRIPTION_ITEMS[] = {900500, 900501};
constexpr int MORE_AP_ITEM = 900413;

/// The item's row, if the player has it and its time is not over.
Ptr<const DataItem_Item::groupData> RunningItem(int nItemID) {
    // The end is exclusive: in the second of `ExpireTime` itself the item no longer counts.
    auto stack = UserData::dInventoryDatas->GetDataByItemID(nItemID);
    return stack && UtilFunction::GetNowGmTimeSecond() < stack->ExpireTime ? stack->itemBaseData : nullptr;
}

}  // namespace

namespace NetworkManager {

bool isMonthlyItem() {
    return std::ranges::any_of(SUBSCRIPTION_ITEMS, [](int id) { return RunningItem(id) != nullptr; });
}

// Boosters and the event add up and do not multiply: a booster of 150 and an event of 120 give 100
// + 50 + 20 = 170, so 1.7.
float GetExpBoosterRatio() {
    int percent = 100;
    for (int id : EXP_BOOSTER_ITEMS)
        if (auto booster = RunningItem(id)) percent += booster->excelData.system_efx_param1 - 100;
    if (auto event = UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::HERO_EXP))
        percent += event->nValue1 - 100;
    return static_cast<float>(percent) / 100;
}

// A maximum of 0 or less comes back unchanged, without the bonus.
int GetPlayerMaxAP(int origMaxAP) {
    auto item = origMaxAP > 0 ? RunningItem(MORE_AP_ITEM) : nullptr;
    return origMaxAP + (item ? item->excelData.system_efx_param1 : 0);
}

int MaxApAtLevel(int playerLevel) {
    auto level = FindRowOf<DataMain_PlayerLv>(playerLevel);
    return level ? GetPlayerMaxAP(level->excelData.MaxAP) : 0;
}

bool CheckItemWarehouosePackage() {
    return std::ranges::any_of(UserData::dInventoryDatas->Datas, [](auto& entry) {
        const InventoryData& stack = *entry.second;
        return stack.ISN > 0 && stack.itemBaseData &&
               stack.itemBaseData->excelData.item_type_warehouse ==
                   static_cast<int>(_tagInventoryItemType::PACKAGE);
    });
}

// Each call takes one day off, so it must run once per day. Stacks at 0 are left alone, which
// keeps the amount from going negative.
void CheckSplitItemCount() {
    for (int id : DAILY_PACKAGE_ITEMS)
        if (auto stack = UserData::dInventoryDatas->GetDataByItemID(id);
            stack && stack->ISN > 0 && stack->Amount > 0)
            --stack->Amount;
}

bool IsSkipFilterData(const InventoryData& item) {
    return item.Amount < 1 || !item.itemBaseData || item.ItemID <= _tagITEMID::SILVER ||
           item.itemBaseData->excelData.Inven != static_cast<int>(_tagINVENLISTTYPE::NORMAL);
}

}  // namespace NetworkManager
