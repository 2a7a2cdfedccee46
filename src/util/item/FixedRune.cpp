/*
 * Builds a rune from its item row and its fixed specification, with no chance involved. The main
 * option comes first, as its value depends on the level set before it; then the five sub options
 * are copied, the first into a field of its own and the rest into the option list.
 */
#include "util/item/FixedRune.h"

#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/runes/DataItem_Item_Choice_MainOp.h"
#include "data/item/runes/DataItem_Item_Upgrade_Op.h"
#include "data/item/runes/DataItem_Rune_spec.h"
#include "data/main/DataMain_SystemEffect.h"
#include "state/item/RuneData.h"

Ptr<RuneData> FixedRune(int itemID) {
    constexpr int HUNDREDTHS = 100;
    auto item = FindRowOf<DataItem_Item>(itemID);
    auto fixed =
        item && item->excelData.system_efx == "Cash_rune_spec" ? RowOf<DataItem_Rune_spec>(itemID) : nullptr;
    if (!fixed) return {};
    auto& spec = fixed->excelData;
    auto rune = New<RuneData>();
    rune->ItemID = itemID;
    rune->RuneSlot = item->excelData.equipSlot;
    rune->RuneLevel = spec.upgrade_level;
    rune->RuneRarity = item->excelData.rarity;
    // The option's row depends on the stars: a base of 100 with 6 stars gives 106. The effect
    // below is looked up by the base alone.
    rune->RuneMainOptionID = spec.opt_main + item->excelData.star;
    rune->RuneMainEffectID = DataMain_SystemEffect::Instance()->GetResourceIndex(
        DataItem_Item_Choice_MainOp::Instance()->GetMainOptionByUpgradeOpID(spec.opt_main));
    // The level is the index into the row's values; at() throws if the row has no value for it.
    if (auto main = RowOf<DataItem_Item_Upgrade_Op>(rune->RuneMainOptionID))
        rune->RuneMainOptionParam = main->listLevel.at(static_cast<size_t>(rune->RuneLevel));

    const std::pair<int, int> options[] = {{spec.opt_sub0, spec.opt_sub_value0},
                                           {spec.opt_sub1, spec.opt_sub_value1},
                                           {spec.opt_sub2, spec.opt_sub_value2},
                                           {spec.opt_sub3, spec.opt_sub_value3},
                                           {spec.opt_sub4, spec.opt_sub_value4}};
    // The first option is set even when its ID is 0, while later ones need an ID above 0.
    // OptionSlot keeps the original place, so skipping the third leaves slots 1, 3 and 4 in the
    // list.
    for (int place = 0; place < std::ssize(options); ++place) {
        auto option = New<RuneOptionData>();
        option->OptionSlot = place;
        option->OptionID = options[place].first;
        option->Param = options[place].second / HUNDREDTHS;
        if (place == 0)
            rune->sRuneSubOptionData = option;
        else if (option->OptionID > 0)
            rune->dRuneOptionDatas->SetData(option);
    }
    return rune;
}
