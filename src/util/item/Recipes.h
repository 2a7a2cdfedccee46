#pragma once
#include "data/item/DataItem_Item.h"
#include "data/main/production/DataMain_Production_List.h"

struct InventoryData;

/// What a recipe of the workshop is made of, besides its fixed items.
enum class _tagProduction_MaterialType { NONE = -1, FIX_ONLY, RUNE, RUNE_AMPLIFY, RUNE_CONVERT, HERO };

/// The rules of recipes, for the screens and the server. `set` and `slot` are the player's choice, or 0.
namespace Recipes {

using Recipe = DataMain_Production_List::Row;

int ProductOf(const Recipe& recipe, int set, int slot);
/// The item that stands for the least that a place takes, by the `MaterialIndex` of that place.
int MaterialOf(const Recipe& recipe, int materialIndex, int set);

/// What that item asks of a rune or a gem.
struct Requirement {
    int rarity = 0, stars = 0;
    int set = 0;          // 0: any
    std::string gemKind;  // its `system_efx`; empty for runes

    static Requirement Of(int itemID);
    bool Admits(const InventoryData& item) const;  // never a locked rune
};

/// From 0 on. Gems have theirs in their level.
int RarityOf(const DataItem_Item::Row& item);

}  // namespace Recipes
