#include "util/item/Recipes.h"

#include "data/RowOf.h"
#include "data/item/ItemTypes.h"
#include "state/item/InventoryData.h"

namespace Recipes {

static bool IsRuneRow(const DataItem_Item::Row& item) {
    return item.type == static_cast<int>(_tagITEMTYPE::RUNE);
}

// With a base of 1000, 100 per set and 10 per slot, set 3 and slot 2 give 1000 + 300 + 20 = 1320.
int ProductOf(const Recipe& recipe, int set, int slot) {
    return recipe.reward_base_index + recipe.reward_set_index * set + recipe.reward_slot_index * slot;
}

int MaterialOf(const Recipe& recipe, int materialIndex, int set) {
    bool isOfChosenSet = recipe.reward_set_index > 0 && recipe.material_set_type > 0;
    return materialIndex + (isOfChosenSet ? recipe.reward_set_index * set : 0);
}

int RarityOf(const DataItem_Item::Row& item) {
    // A gem's level counts from 1, so level 1 is rarity 0 and both kinds compare on one scale.
    return IsRuneRow(item) ? item.rarity : item.system_efx_param2 - 1;
}

Requirement Requirement::Of(int itemID) {
    auto row = RowOf<DataItem_Item>(itemID);
    if (!row) return {};
    auto& item = row->excelData;
    if (IsRuneRow(item)) return {RarityOf(item), item.star, item.setIndex, ""};
    return {RarityOf(item), 0, item.setIndex, item.system_efx};
}

bool Requirement::Admits(const InventoryData& item) const {
    auto found = FindRowOf<DataItem_Item>(item.ItemID);
    if (!found) return false;
    auto& row = found->excelData;
    if (set > 0 && row.setIndex != set) return false;
    if (!gemKind.empty()) return row.system_efx == gemKind && RarityOf(row) >= rarity;
    // A rune's rarity is taken from the rune itself and not from its row, unlike that of a gem.
    // `sRuneData` must therefore be set for every item whose row is a rune.
    return IsRuneRow(row) && row.star >= stars && item.sRuneData->RuneRarity >= rarity &&
           item.sRuneData->RuneLock < 1;
}

}  // namespace Recipes
