/*
 * Turns groups of drops into a sorted grid of item cards. ItemsOf walks the drops, merges runes
 * and gems into one card for each sort, and orders the result by PlaceOfReward. MakeInvenList pads
 * that list with empty places and gives it to the card list, which fills a SlotRewardItemCard for
 * each place.
 */
#include "menus/raid/boss/RewardItemList.h"

#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/DataItem_Itemdrop.h"
#include "engine/base/TolerantSort.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/CardList.h"
#include "menus/shared/cells/ItemShowData.h"
#include "menus/shared/cells/SlotItemCard.h"

using namespace UtilFunction;

namespace {

using RewardRow = DataItem_Item::Row;
constexpr int TYPE_OF_RUNES = 2;

bool IsAmplifyGem(const RewardRow& item) {
    return item.system_efx == "Cash_rune_amplify";
}
bool IsAnyGem(const RewardRow& item) {
    return IsAmplifyGem(item) || item.system_efx == "Cash_rune_convert";
}

/// Runes, the two kinds of gems, then the other types from 4 down to 0, and what is left.
std::array<int, 3> PlaceOfReward(const RewardRow& item) {
    constexpr int TYPES[] = {4, 3, 1, 0};
    // Arrays compare from left to right, so runes are ordered by star and then by set. Places that
    // are not given are 0, which makes all gems of one kind equal.
    if (item.type == TYPE_OF_RUNES) return {0, item.star, item.setIndex};
    if (IsAnyGem(item)) return {IsAmplifyGem(item) ? 1 : 2};
    // Type 4 gets place 3 and type 1, third in the table, gets 5. A type that is not listed is
    // found at the end, at 4, and so comes last with 7. Only type 4 is ordered further, by star.
    return {3 + static_cast<int>(std::ranges::find(TYPES, item.type) - TYPES),
            item.type == TYPES[0] ? item.star : 0};
}

}  // namespace

/// An item's card, with a light behind runes and gems.
class SlotRewardItemCard : public Component {
public:
    void SetCardData(const Ptr<ItemShowData>& item) {
        // The padding of the grid arrives here as an empty item, so the row may be null.
        const RewardRow* row = item ? &item->itemBaseData->excelData : nullptr;
        itemCard->SetCardData(item);
        SetUI_ActiveSelf(lightEffect, row && (row->type == TYPE_OF_RUNES || IsAnyGem(*row)));
        // Set after the item's card has been filled, so that this choice about cardRarity is the
        // last one.
        SetUI_ActiveSelf(itemCard->cardRarity, row && IsAnyGem(*row));
    }

protected:
    Ref<SlotItemCard> itemCard;
    Ref<Object> lightEffect;
};

COMPONENT(SlotRewardItemCard, Component) FIELDS(itemCard, lightEffect) NEEDS(itemCard);
COMPONENT(RewardItemList, Component) FIELDS(tabScroll, emptySlotCount) NEEDS(tabScroll);

std::vector<Ptr<ItemShowData>> RewardItemList::ItemsOf(const std::vector<int>& rewardGroups) {
    constexpr int FIRST_RUNE = 500000, NEXT_STAR = 10000, NEXT_SET = 10, NEXT_GEM_LEVEL = 10000,
                  OPTIONS_OF_GEM = 100;
    std::vector<Ptr<ItemShowData>> items;
    OrderedMap<int, std::pair<int, int>>
        levelsOfGems;  // the lowest and the highest, by the index without a level
    for (int group : rewardGroups)
        for (auto& drop : DataItem_Itemdrop::Instance()->GetResources(group)) {
            auto item = FindRowOf<DataItem_Item>(drop->excelData.reward_itemidx);
            if (!item) continue;
            const RewardRow& row = item->excelData;
            if (IsAnyGem(row)) {
                // The division drops the last two digits, the option, and the key below drops the
                // level too. Indexes 1010205 of level 1 and 1030207 of level 3 both give the key
                // 1000200.
                int ofAnyOption = row.index / OPTIONS_OF_GEM * OPTIONS_OF_GEM, level = row.system_efx_param2;
                // A gem is counted only if its index without the option has a row. The card made
                // later uses just such an index.
                if (!FindRowOf<DataItem_Item>(ofAnyOption)) continue;
                auto& [lowest, highest] = levelsOfGems[ofAnyOption - level * NEXT_GEM_LEVEL];
                // A lowest level of 0 means that none has been seen yet; without this case the
                // minimum would stay 0.
                lowest = lowest == 0 ? level : std::min(lowest, level);
                highest = std::max(highest, level);
                continue;
            }
            // Any rune is replaced by the one that stands for its star and set: star 5 and set 12
            // give 500000 + 50000 + 120 = 550120. If that one has no row, the drop is left out.
            if (row.type == TYPE_OF_RUNES)
                item = FindRowOf<DataItem_Item>(FIRST_RUNE + row.star * NEXT_STAR + row.setIndex * NEXT_SET);
            // Compared after the replacement, so runes that differ only in other ways leave a
            // single card.
            if (item && !std::ranges::count(items, item->excelData.index, &ItemShowData::ItemID))
                items.push_back(New<ItemShowData>(item));
        }
    for (auto& [kind, levels] : levelsOfGems) {
        // The card shows the gem of the highest level seen. Key 1000200 with levels 1 to 3 gives
        // item 1030200, and the card carries the range 1 to 3.
        ItemShowData& gem = *items.emplace_back(
            New<ItemShowData>(RowOf<DataItem_Item>(kind + levels.second * NEXT_GEM_LEVEL)));
        std::tie(gem.nMinRariry, gem.nMaxRarity) = levels;
    }
    TolerantSort(items, [](auto& a, auto& b) {
        return PlaceOfReward(a->itemBaseData->excelData) < PlaceOfReward(b->itemBaseData->excelData);
    });
    return items;
}

void RewardItemList::MakeInvenList(const std::vector<int>& rewardGroups) {
    auto items = ItemsOf(rewardGroups);
    // With 7 items and an emptySlotCount of 20, 13 empty items are added. A longer list is never
    // cut.
    if (std::ssize(items) < emptySlotCount) items.resize(static_cast<size_t>(emptySlotCount));
    tabScroll->Show<SlotRewardItemCard>(items, &SlotRewardItemCard::SetCardData);
}
