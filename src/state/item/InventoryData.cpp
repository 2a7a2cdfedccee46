/*
 * Answers questions about stacks of items and gathers rewards into lists. Most answers rest on the
 * item's table row, which FindBaseData attaches to a stack; a stack without one has no type and no
 * effect. The counts of summons and hero pieces are really yes or no, given as 1 or 0.
 */
#include "state/item/InventoryData.h"

#include <algorithm>

#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/main/heroes/DataMain_DrawStructure.h"
#include "engine/base/Describe.h"
#include "state/item/ItemStore.h"
#include "util/hero/OpenSummons.h"
#include "util/item/StorageLimits.h"

DESCRIBE(InventoryData, ISN, ItemID, Amount, ExpireTime, sRuneData, LOCAL, itemBaseData, isNewItem,
         nGetTitleMessage, nSortValue, nRewardType)
DESCRIBE(InventoryDatas, Datas, LOCAL, m_bUpdateMyPoint)
DESCRIBE(ListInventoryDatas, Datas)
DESCRIBE(RepeatWarListInventoryDatas, LOCAL, Datas)

void InventoryData::FindBaseData() {
    itemBaseData = RowOf<DataItem_Item>(ItemID);
    // The rune carries the row as well, because code that is handed just the rune reads its star
    // there.
    if (sRuneData) sRuneData->itemBaseData = itemBaseData;
}

bool InventoryData::Is(_tagITEMTYPE type) const {
    return itemBaseData && itemBaseData->excelData.type == static_cast<int>(type);
}

bool InventoryData::HasEffect(std::string_view system_efx) const {
    return itemBaseData && itemBaseData->excelData.system_efx == system_efx;
}

int InventoryDatas::GetAmountByItemID(int nItemID) {
    // Takes the first stack of the item, so amounts in further stacks of the same id are not
    // added.
    auto stack = UserData::dInventoryDatas->GetDataByItemID(nItemID);
    return stack ? stack->Amount : 0;
}

void InventoryDatas::GetRuneInventoryCount(int& RuneCount, int& RuneAmplifyCount,
                                           int& RuneConvertCount) const {
    RuneCount = RuneAmplifyCount = RuneConvertCount = 0;
    for (auto& [isn, stack] : Datas) {
        // Runes count by stack, the other two kinds by amount: two runes and a stack of 30
        // amplifiers give 2 and 30.
        if (stack->Is(_tagITEMTYPE::RUNE))
            ++RuneCount;
        else if (!UtilFunction::IsSkipRuneAmplifyFilterData(*stack))
            (stack->HasEffect("Cash_rune_amplify") ? RuneAmplifyCount : RuneConvertCount) += stack->Amount;
    }
}

int InventoryDatas::GetPossibleGachaCount() const {
    for (auto& summon : DataMain_DrawStructure::Instance()->GetResEnumerator()) {
        int item = summon.excelData.resource1;
        // Summons paid with these currencies are passed over, so that the hint appears for
        // summoning items or a free summon.
        if (item == _tagITEMID::GEM || item == _tagITEMID::SILVER || item == _tagITEMID::FRIENDPOINT ||
            IsSummonLocked(summon.excelData))
            continue;
        if (auto stack = GetDataByItemID(item); stack && stack->Amount >= summon.excelData.count) return 1;
    }
    return HasFreeHeroSummon();
}

int InventoryDatas::GetPossibleHeroPieceCount() const {
    return std::ranges::any_of(Datas, [](auto& entry) {
        const InventoryData& stack = *entry.second;
        // Is must come first: it proves that the row exists before the needed number of pieces is
        // read from it.
        return stack.Is(_tagITEMTYPE::HERO_PIECE) && stack.HasEffect("Cash_craft") &&
               stack.Amount >= stack.itemBaseData->excelData.system_efx_param2;
    });
}

void ListInventoryDatas::DictionaryToList(const InventoryDatas& dDatas) {
    Datas.clear();
    for (auto& [isn, stack] : dDatas.Datas) Datas.push_back(stack);
}

void RepeatWarListInventoryDatas::AddData(const Ptr<InventoryData>& sData) {
    if (!sData->itemBaseData) sData->FindBaseData();
    // An item without a row does not add up and gets an entry of its own.
    bool addsUp = sData->itemBaseData && sData->itemBaseData->excelData.Cumulative > 0;
    // The sum is written into the stack that was handed in first, since the list keeps that very
    // record.
    if (auto earlier = addsUp ? FirstWith(Datas, &InventoryData::ItemID, sData->ItemID) : nullptr)
        earlier->Amount += sData->Amount;
    else
        Datas.push_back(sData);
}
