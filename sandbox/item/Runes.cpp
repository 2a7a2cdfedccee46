/*
 * Rolls new runes from the item tables and lets existing ones grow. RollRune and RollRuneToOrder
 * fill a RuneData step by step: item and slot, then the main option, then the one before the name,
 * then the further ones. The order matters, because the options open to each roll depend on the
 * slot and on what the rune already holds. RaiseRune and RerollRuneOptions change a rune in place
 * with the same helpers.
 */
#include "sandbox/item/Runes.h"

#include "data/item/DataItem_Item.h"
#include "data/item/runes/DataItem_Item_Choice_MainOp.h"
#include "data/item/runes/DataItem_Item_Upgrade_Op.h"
#include "data/item/runes/DataItem_Item_Upgrade_SubOp.h"
#include "data/item/runes/DataItem_Item_Upgrade_SubOp_Ban.h"
#include "data/main/DataMain_SystemEffect.h"
#include "engine/base/Format.h"
#include "sandbox/player/Chance.h"
#include "sandbox/server/Refuse.h"
#include "util/item/FixedRune.h"

namespace {

constexpr int RUNE_SLOTS = 6, MOST_OPTIONS = 4, LEVELS_FOR_AN_OPTION = 3;
constexpr int PREFIX_PERCENT = 25;
constexpr int HUNDREDTHS = 100;  // in which the tables count options

const StructResource::stDataItem_Item& ItemOfRune(int itemID) {
    return DataItem_Item::Instance()->GetResource(itemID)->excelData;
}

// The value is looked up by level, not added up, so this has to run again after each change of
// level or main option. Entry 0 of the list is for level 0.
void SetMainValue(RuneData& rune) {
    auto option = DataItem_Item_Upgrade_Op::Instance()->GetResource(rune.RuneMainOptionID);
    rune.RuneMainOptionParam = option->listLevel.at(static_cast<size_t>(rune.RuneLevel));
}

void SetMainOption(RuneData& rune, int option) {
    std::string effect = DataItem_Item_Choice_MainOp::Instance()->GetMainOptionByUpgradeOpID(option);
    rune.RuneMainEffectID = DataMain_SystemEffect::Instance()->GetResourceIndex(effect);
    // Kept as the base number plus the stars of the item, so ItemID must be set before: base 100
    // at 5 stars becomes 105.
    rune.RuneMainOptionID = option + ItemOfRune(rune.ItemID).star;
    SetMainValue(rune);
}

int RollOptionValue(Chance& dice, const RuneData& rune, int optionID) {
    auto option = DataItem_Item_Upgrade_SubOp::Instance()->GetResource(optionID);
    auto stars = static_cast<size_t>(ItemOfRune(rune.ItemID).star - 1);
    // The tables count in hundredths and the division drops the rest: 450 to 799 rolls between 4
    // and 7. A value below 100 would give 0, hence the floor of 1.
    return std::max(1, dice.Between(option->aStarMinValue.at(stars) / HUNDREDTHS,
                                    option->aStarMaxValue.at(stars) / HUNDREDTHS));
}

Ptr<RuneOptionData> NewRuneOption(int place, int optionID, int value) {
    auto option = New<RuneOptionData>();
    option->OptionSlot = place;
    option->OptionID = optionID;
    option->Param = value;
    return option;
}

/// The rarity of a rune is how many it has.
void AddRuneOption(RuneData& rune, const Ptr<RuneOptionData>& option) {
    rune.dRuneOptionDatas->SetData(option);
    rune.RuneRarity = rune.dRuneOptionDatas->Datas.Count();
}

/// Answers the place of the one that has grown.
int GrowRuneOption(Chance& dice, RuneData& rune) {
    // Needs at least one option, with places that run from 1 to the rarity without a gap.
    RuneOptionData& option = *rune.dRuneOptionDatas->GetData(dice.Between(1, rune.RuneRarity));
    option.Param += RollOptionValue(dice, rune, option.OptionID);
    return option.OptionSlot;
}

/// Those that it has not yet, and may have.
std::vector<int> OpenRuneOptions(const RuneData& rune) {
    std::vector<int> open;
    for (auto& row : DataItem_Item_Upgrade_SubOp::Instance()->GetResEnumerator())
        open.push_back(row.excelData.index);
    for (int banned : DataItem_Item_Upgrade_SubOp_Ban::Instance()->GetResource(rune.RuneSlot)->listBanOption)
        std::erase(open, banned);
    // The stars come off again, since the open options are listed by base number.
    std::erase(open, rune.RuneMainOptionID - ItemOfRune(rune.ItemID).star);
    std::erase(open, rune.sRuneSubOptionData->OptionID);
    for (auto& [slot, option] : rune.dRuneOptionDatas->Datas) std::erase(open, option->OptionID);
    return open;
}

void AddOptionsOfRarity(Chance& dice, RuneData& rune, int rarity) {
    for (int place = 1; place <= std::min(rarity, MOST_OPTIONS); ++place)
        AddRuneOption(rune, RollRuneOption(dice, rune, place));
}

}  // namespace

Ptr<RuneOptionData> RollRuneOption(Chance& dice, const RuneData& rune, int place) {
    std::vector<int> open = OpenRuneOptions(rune);
    int optionID = dice.OneOf(open);
    return NewRuneOption(place, optionID, RollOptionValue(dice, rune, optionID));
}

Ptr<RuneData> RollRune(Chance& dice, int itemID) {
    if (auto fixed = FixedRune(itemID)) return fixed;
    auto& item = ItemOfRune(itemID);
    auto rune = New<RuneData>();
    rune->RuneSlot = item.equipSlot ? item.equipSlot : dice.Between(1, RUNE_SLOTS);
    // An item for any slot turns into the one of the slot just drawn: 6 stars, slot 3, set 4 and
    // rarity 5 make 563045.
    rune->ItemID =
        item.equipSlot ? itemID : RuneItemID(item.star, rune->RuneSlot, item.setIndex, item.rarity);
    auto mainOptions = DataItem_Item_Choice_MainOp::Instance()->GetResources(rune->RuneSlot);
    auto& chosen = dice.OneOf(mainOptions, [](auto& row) { return row->excelData.probability; });
    SetMainOption(*rune, chosen->excelData.upgrade_op_id);
    // Rolled before the further options, so that they leave it out; it does not count towards the
    // rarity.
    if (dice.Percent(PREFIX_PERCENT)) rune->sRuneSubOptionData = RollRuneOption(dice, *rune, 0);
    AddOptionsOfRarity(dice, *rune, item.rarity);
    return rune;
}

Ptr<RuneData> RollRuneToOrder(Chance& dice, int itemID, int optionID) {
    auto& item = ItemOfRune(itemID);
    auto rune = New<RuneData>();
    rune->ItemID = itemID;
    rune->RuneSlot = Need(item.equipSlot);
    std::vector<int> mainOptions;
    for (auto& row : DataItem_Item_Choice_MainOp::Instance()->GetResources(rune->RuneSlot))
        mainOptions.push_back(row->excelData.upgrade_op_id);
    if (mainOptions.size() > 1) {
        Need(std::ranges::count(mainOptions, optionID));
        SetMainOption(*rune, optionID);
    } else {
        // The only main option goes on first, because the open options exclude it.
        SetMainOption(*rune, mainOptions.at(0));
        Need(std::ranges::count(OpenRuneOptions(*rune), optionID));
        rune->sRuneSubOptionData = NewRuneOption(0, optionID, RollOptionValue(dice, *rune, optionID));
    }
    AddOptionsOfRarity(dice, *rune, item.rarity);
    return rune;
}

void RaiseRune(Chance& dice, RuneData& rune) {
    Need(rune.RuneLevel < HIGHEST_RUNE_LEVEL, Refusal::LIMIT_REACHED);
    ++rune.RuneLevel;
    SetMainValue(rune);
    // A rune of rarity 2 grows an option at levels 3 and 6, as steps 1 and 2 do not exceed 2.
    // Steps 3 and 4, at levels 9 and 12, add a third and a fourth. Level 15 is step 5 and changes
    // the main value only.
    int step = rune.RuneLevel / LEVELS_FOR_AN_OPTION;
    if (rune.RuneLevel % LEVELS_FOR_AN_OPTION != 0 || step > MOST_OPTIONS) return;
    if (step > rune.RuneRarity) return AddRuneOption(rune, RollRuneOption(dice, rune, rune.RuneRarity + 1));
    GrowRuneOption(dice, rune);
}

std::array<int, 5> RerollRuneOptions(Chance& dice, RuneData& rune) {
    int options = rune.dRuneOptionDatas->Datas.Count();
    rune.dRuneOptionDatas = New<RuneOptionDatas>();
    rune.RuneConvertSlot = 0;
    for (int place = 1; place <= options; ++place) AddRuneOption(rune, RollRuneOption(dice, rune, place));
    std::array<int, 5> grown{};
    // A rune with four options whose item has rarity 2 gets four new ones and min(2, 4) = 2
    // growths, as many as levels 3 and 6 gave it.
    for (int steps = std::min(ItemOfRune(rune.ItemID).rarity, options); steps > 0; --steps)
        ++grown.at(static_cast<size_t>(GrowRuneOption(dice, rune)));
    return grown;
}
