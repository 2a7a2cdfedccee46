/*
 * Decides what a gem may do to a rune, what it costs and which text explains a refusal. `WorkOf`
 * sorts the gem first, and the other functions choose their table or rule by its answer. The three
 * `Why` functions do not call each other, so a full check has to ask each of them.
 */
#include "util/item/RuneGems.h"

#include <algorithm>

#include "data/RowOf.h"
#include "data/item/runes/DataItem_Item_Amplify_Cost.h"
#include "data/item/runes/DataItem_Item_Amplify_SubOp.h"
#include "data/item/runes/DataItem_Item_Convert_Cost.h"
#include "data/item/runes/DataItem_Item_Convert_SubOp.h"
#include "data/item/runes/DataItem_Item_Upgrade_SubOp_Ban.h"

namespace RuneGems {

using enum eRuneWorkType;

static constexpr int OPTIONS_OF_A_FAMILY = 10;  // the id of a main option ends in its stars

// Besides the effect's name a gem needs a set and an option id; without them it counts as None,
// and so has no option and costs 0.
eRuneWorkType WorkOf(const Gem& item) {
    if (item.type != 0 || item.setIndex < 1 || item.system_efx_param1 < 1) return None;
    if (item.system_efx == "Cash_rune_amplify") return Amplify;
    return item.system_efx == "Cash_rune_convert" ? Convert : None;
}

Ptr<const GemTables::Option> OptionOf(const Gem& gem) {
    if (WorkOf(gem) == Amplify) return FindRowOf<DataItem_Item_Amplify_SubOp>(gem.system_efx_param1);
    return WorkOf(gem) == Convert ? FindRowOf<DataItem_Item_Convert_SubOp>(gem.system_efx_param1) : nullptr;
}

std::string RangeOf(const Gem& gem) {
    auto option = OptionOf(gem);
    return option ? option->Range(gem.system_efx_param2) : "";
}

int Cost(const RuneData& rune, const Gem& gem) {
    // A main option 10106 gives 10106 % 10 = 6 stars.
    int stars = rune.RuneMainOptionID % OPTIONS_OF_A_FAMILY, grade = gem.system_efx_param2;
    if (WorkOf(gem) == Amplify) return DataItem_Item_Amplify_Cost::Instance()->GetSubOpCost(stars, grade);
    return WorkOf(gem) == Convert ? DataItem_Item_Convert_Cost::Instance()->GetSubOpCost(stars, grade) : 0;
}

Ptr<RuneOptionData> OptionAt(const RuneData& rune, int place) {
    // Counts `place` down while walking: 1 stops at the first option, 2 at the second. With 0 or
    // less the countdown never meets 0, so the result is empty, as it is past the last option.
    for (auto& [slot, option] : rune.dRuneOptionDatas->Datas)
        if (--place == 0) return option;
    return {};
}

int WhyPlaceIsShut(const RuneData& rune, int place, eRuneWorkType work) {
    constexpr int ANOTHER_WAS_CONVERTED = 21692;
    // Once a place has been converted, further conversions must go to that same place. Amplifying
    // is not bound by this.
    bool isShut = work == Convert && rune.RuneConvertSlot > 0 && place != rune.RuneConvertSlot;
    return isShut ? ANOTHER_WAS_CONVERTED : 0;
}

static bool HasElsewhere(const RuneData& rune, const Ptr<RuneOptionData>& replaced, int optionID) {
    // The stars are cut off before comparing: 10106 / 10 * 10 = 10100, so the main option blocks
    // its family whatever its stars.
    if (optionID == rune.RuneMainOptionID / OPTIONS_OF_A_FAMILY * OPTIONS_OF_A_FAMILY) return true;
    if (optionID == rune.sRuneSubOptionData->OptionID) return true;
    return std::ranges::any_of(rune.dRuneOptionDatas->Datas, [&](auto& entry) {
        // The option to be replaced is left out by identity, so a gem may roll the same option
        // anew in its own place.
        return entry.second != replaced && entry.second->OptionID == optionID;
    });
}

// The first reason found is the one shown. The set and the kind of gem come before the place, so
// an unusable gem is refused even while no option is chosen.
int WhyItDoesNotFit(const RuneData& rune, int place, const Gem& gem) {
    constexpr int CHOOSE_WHAT_TO_AMPLIFY = 21687, FOR_ANOTHER_OPTION = 21688, CHOOSE_WHAT_TO_CONVERT = 21689,
                  NOT_IN_THIS_SLOT = 21690, HAS_IT_ALREADY = 21691, OF_NO_USE = 21695, OF_ANOTHER_SET = 21698;
    auto item = FindRowOf<DataItem_Item>(rune.ItemID);
    if (!item || gem.setIndex != item->excelData.setIndex) return OF_ANOTHER_SET;
    if (WorkOf(gem) == None) return OF_NO_USE;

    Ptr<RuneOptionData> option = OptionAt(rune, place);
    if (!option) return WorkOf(gem) == Amplify ? CHOOSE_WHAT_TO_AMPLIFY : CHOOSE_WHAT_TO_CONVERT;
    // Amplifying needs the very option that the gem is for. The bans and duplicates below concern
    // conversion alone, since only that brings in a new option.
    if (WorkOf(gem) == Amplify) return option->OptionID == gem.system_efx_param1 ? 0 : FOR_ANOTHER_OPTION;
    auto bans = FindRowOf<DataItem_Item_Upgrade_SubOp_Ban>(item->excelData.equipSlot);
    if (bans && std::ranges::count(bans->listBanOption, gem.system_efx_param1)) return NOT_IN_THIS_SLOT;
    return HasElsewhere(rune, option, gem.system_efx_param1) ? HAS_IT_ALREADY : 0;
}

int WhyItGainsNothing(const RuneOptionData& option, const Gem& gem) {
    constexpr int AMPLIFIED_AS_FAR = 21693, AS_HIGH_ALREADY = 21694;
    auto range = OptionOf(gem);
    // The highest value that this gem can reach; 0 when its option has no row.
    int most = range ? range->Highest(gem.system_efx_param2) : 0;
    if (WorkOf(gem) == Amplify)
        return option.AmplifyValue > 0 && option.AmplifyValue >= most ? AMPLIFIED_AS_FAR : 0;
    bool isSame = option.OptionID == gem.system_efx_param1 && option.Param > 0;
    // What amplifying added is taken off first: a `Param` of 9 with 2 amplified counts as 7, so a
    // gem that reaches at most 7 gains nothing.
    return isSame && option.Param - option.AmplifyValue >= most ? AS_HIGH_ALREADY : 0;
}

}  // namespace RuneGems
