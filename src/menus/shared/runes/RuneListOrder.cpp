// The orders of a list of runes. Each entry gets its keys once; sorting then only compares numbers.
#include "engine/base/TolerantSort.h"
#include "menus/shared/runes/InvenRuneList.h"

namespace {

using RuneKeys = std::array<int, 7>;  // the greatest first, unless the player has turned the order round

struct SortedRune {
    Ptr<ItemShowData> entry;
    bool lacksOption = false;  // the one of the order: then it comes last, in either direction
    RuneKeys keys{};
};

/// What the rune has of the ability by which that order goes.
std::optional<int> ValueToSortBy(const RuneData& rune, int order, int kind) {
    if (order == RuneOrder::MAIN_OPTION)
        return RuneAbility::OfOption(rune.RuneMainOptionID) == kind ? std::optional(rune.RuneMainOptionParam)
                                                                    : std::nullopt;
    auto counts = [&](const RuneOptionData& option) {
        return RuneAbility::OfOption(option.OptionID) == kind && option.Param >= 0;
    };
    if (counts(*rune.sRuneSubOptionData)) return rune.sRuneSubOptionData->Param;
    for (auto& [place, option] : rune.dRuneOptionDatas->Datas)
        if (counts(*option)) return option->Param;
    return {};
}

SortedRune AsRune(const Ptr<ItemShowData>& entry, const RuneListFilter& filter) {
    auto& row = entry->itemBaseData->excelData;
    const RuneData& rune = *entry->sRuneData;
    int stars = row.star, grade = rune.runeGrade, level = rune.RuneLevel, rarity = row.rarity;
    int slot = -row.equipSlot, set = -row.setIndex, order = filter.sortIndex;
    if (order == RuneOrder::GRADE)
        return {entry, false, {stars, grade, level, rarity, slot, set, entry->ISN}};
    if (order == RuneOrder::NEWEST) return {entry, false, {entry->ISN}};
    if (order == RuneOrder::SLOT) return {entry, false, {stars, slot, set, rarity, level, entry->ISN}};
    auto value = ValueToSortBy(rune, order, filter.AbilityOfOrder(order));
    return {entry, !value, {value.value_or(0), stars, grade, level, rarity, slot, set}};
}

SortedRune AsHeroPiece(const Ptr<ItemShowData>& entry) {
    auto& row = entry->itemBaseData->excelData;
    return {entry, false, {entry->Amount >= row.system_efx_param2, row.star, entry->Amount}};
}

}  // namespace

void InvenRuneList::Sort() {
    if (itemListType != eInvenList::RUNE && itemListType != eInvenList::HERO_PIECE) return;
    const stFilter& filter = SelectFilter();
    std::vector<SortedRune> sorted;
    for (const Entry& entry : listHeroShow)
        sorted.push_back(itemListType == eInvenList::RUNE ? AsRune(entry, filter) : AsHeroPiece(entry));
    TolerantSort(sorted, [&](const SortedRune& x, const SortedRune& y) -> bool {
        if (int said = customItemSortHandler ? customItemSortHandler(x.entry, y.entry) : 0) return said < 0;
        if (x.lacksOption != y.lacksOption) return y.lacksOption;
        return filter.orderSort == 1 ? x.keys < y.keys : x.keys > y.keys;
    });
    std::ranges::transform(sorted, listHeroShow.begin(), &SortedRune::entry);
}
