/*
 * Turns one grade of the item summon into the outcomes a player reads, each with its percentage.
 * ItemRatesOf walks the drops of the grade's group, merges those that FamilyOf puts in one family,
 * and divides the grade's percentage by weight.
 */
#include "menus/summon/rates/ItemRates.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemTypes.h"
#include "util/item/Boxes.h"

using ResManagerMessage::GetMsg;

namespace {

/// What items that are read as one have in common, and the text that names them; no text: their own name.
struct ItemFamily {
    std::string kind;
    int grade = 0, text = 0;
    bool operator==(const ItemFamily&) const = default;
};

std::optional<ItemFamily> FamilyOf(const DataItem_Item::Row& item) {
    constexpr int RUNES = 25160, AMPLIFYING_GEMS = 25161, CONVERTING_GEMS = 25164;
    constexpr int LOWEST_LEVEL = 3, HIGHEST_LEVEL = 5;  // the gems have a text for each
    if (item.type == static_cast<int>(_tagITEMTYPE::RUNE)) return ItemFamily{"rune", item.rarity, RUNES};
    int texts = item.system_efx == "Cash_rune_amplify"   ? AMPLIFYING_GEMS
                : item.system_efx == "Cash_rune_convert" ? CONVERTING_GEMS
                                                         : 0;
    // Neither a rune nor a gem: the item has no family and keeps a line of its own.
    if (!texts) return {};
    int level = item.system_efx_param2;
    // The texts of a kind follow each other by level: a converting gem of level 4 gets 25164 + 4 -
    // 3 = 25165. A level outside 3 to 5 gets text 0, and with it the item's own name.
    return ItemFamily{item.system_efx, level,
                      level >= LOWEST_LEVEL && level <= HIGHEST_LEVEL ? texts + level - LOWEST_LEVEL : 0};
}

/// Only one set comes, so the first stands for all.
int WeightOfFamily(const ItemFamily& family) {
    int weight = 0;
    // Weights of 20 and 30 for two runes of one rarity in set 1 give 50, whatever the other sets
    // hold.
    for (auto& drop : ContentsOfDrop(SummonRules::RUNE_REWARD_GROUP))
        if (auto& item = RowOf<DataItem_Item>(drop.itemID)->excelData;
            item.setIndex == 1 && FamilyOf(item) == family)
            weight += drop.weight;
    return weight;
}

}  // namespace

std::vector<ItemRate> ItemRatesOf(const SummonRules::GradeLine& line) {
    using namespace SummonRules;
    int group = line.rate.reward_group, total = 0;
    if (group != RUNE_REWARD_GROUP && group != NORMAL_REWARD_GROUP && group != RARE_REWARD_GROUP) return {};
    auto drops = ContentsOfDrop(group);
    for (auto& drop : drops) total += drop.weight;
    // An empty group ends here too, before its total of 0 could become a divisor.
    if (total < 1) return {};

    std::vector<ItemRate> rates;
    std::vector<ItemFamily> listed;
    for (auto& drop : drops) {
        auto& item = RowOf<DataItem_Item>(drop.itemID)->excelData;
        auto family = FamilyOf(item);
        // The first item of a family makes the line and lends it its icon and amount.
        if (family && std::ranges::count(listed, *family)) continue;
        if (family) listed.push_back(*family);
        // A weight of 50 in a total of 1000 is a share of 0.05, so a grade of 20 percent gives 1
        // percent. Without the cast, whole-number division would give 0.
        float share = static_cast<float>(family ? WeightOfFamily(*family) : drop.weight) / total;
        rates.push_back({family && family->text ? GetMsg(family->text) : item.name, item.icon, drop.amount,
                         line.percent * share});
    }
    return rates;
}
