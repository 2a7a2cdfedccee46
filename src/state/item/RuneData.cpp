/*
 * Turns the numbers that a rune carries into table rows and texts for display. An option finds its
 * own row and effect text. A rune works out its grade, compares its main option with the table and
 * builds its coloured name and grade text. Its prefix reads the row that the sub option has found,
 * so that option has to be resolved first.
 */
#include "state/item/RuneData.h"

#include <algorithm>

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/runes/DataItem_Item_Upgrade_Op.h"
#include "data/main/DataMain_SystemEffect.h"
#include "engine/base/Describe.h"
#include "framework/Logging.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"

DESCRIBE(RuneOptionData, OptionSlot, OptionID, Param, Param2, AmplifyValue, LOCAL, itemSubOpData, EffectStrID,
         EffectText)
DESCRIBE(RuneOptionDatas, Datas)
DESCRIBE(RuneData, ISN, ItemID, RuneSlot, RuneLevel, RuneRarity, RuneMainEffectID, RuneMainOptionID,
         RuneMainOptionParam, RuneMainOptionParam2, RuneLock, RuneConvertSlot, sRuneSubOptionData,
         dRuneOptionDatas, LOCAL, itemBaseData, runeGrade, runeSystemEffect, runeMainEffectText,
         runePrefixEffectText, runeGradeText, runeNameText)
DESCRIBE(RuneDatas, Datas)

namespace {

using ResManagerMessage::GetMsg;

// Grade 2, for example, takes its name from text 20167 and its colour from text 20199.
constexpr int FIRST_GRADE_NAME = 20165, FIRST_GRADE_COLOUR = 20197;  // texts: one for each grade
constexpr int LEVELS_PER_GRADE = 3, HIGHEST_RUNE_GRADE = 4;

/// Tells the log when server and table disagree.
void CheckMainOption(const RuneData& rune) {
    auto option = RowOf<DataItem_Item_Upgrade_Op>(rune.RuneMainOptionID);
    // As size_t a negative level becomes huge, so the bounds check below turns it away too.
    auto level = static_cast<size_t>(rune.RuneLevel);
    int expected = option && level < option->listLevel.size() ? option->listLevel[level] : 0;
    // A missing option row is logged even when the parameter equals the 0 expected then.
    if (option && expected == rune.RuneMainOptionParam) return;
    UtilFunction::LogWarning(Format(
        "*** Error RuneData::FindBaseData() ItemID={0}, RuneMainOptionID={1}, RuneMainOptionParam={2}, "
        "optionValue={3}",
        rune.ItemID, rune.RuneMainOptionID, rune.RuneMainOptionParam, expected));
}

// Without a table row both texts stay empty, as FindBaseData has cleared them beforehand.
void FindMainEffect(RuneData& rune) {
    auto effect = RowOf<DataMain_SystemEffect>(rune.RuneMainEffectID);
    if (!effect) {
        UtilFunction::LogWarning(Format("*** Error RuneData::FindBaseData() ItemID={0}, RuneMainEffectID={1}",
                                        rune.ItemID, rune.RuneMainEffectID));
        return;
    }
    rune.runeSystemEffect = effect->excelData.system_effect;
    rune.runeMainEffectText = GetMsg(rune.runeSystemEffect, {rune.RuneMainOptionParam});
}

std::string PrefixOf(const RuneData& rune) {
    // Level 5 gives "+5 "; level 0 gives nothing, not even the space.
    std::string prefix = rune.RuneLevel > 0 ? Format("{0:+#;-#;#} ", rune.RuneLevel) : "";
    if (auto& option = rune.sRuneSubOptionData->itemSubOpData) {
        prefix += GetMsg(option->excelData.prefix_name_index);
        if (UserData::sOptionData->Language != SystemLanguage::Japanese) prefix += ' ';
    }
    return prefix;
}

}  // namespace

void RuneOptionData::FindBaseData() {
    itemSubOpData = RowOf<DataItem_Item_Upgrade_SubOp>(OptionID);
    // An unknown OptionID leaves key and text empty, and no message is looked up.
    EffectStrID = itemSubOpData ? itemSubOpData->excelData.sub_option_system_efx : "";
    EffectText = EffectStrID.empty() ? "" : GetMsg(EffectStrID, {Param, Param2});
}

void RuneData::FindBaseData() {
    itemBaseData = RowOf<DataItem_Item>(ItemID);
    // Level 7 gives 7 / 3 = 2; level 15 gives 5, which is held at 4.
    runeGrade = std::clamp(RuneLevel / LEVELS_PER_GRADE, 0, HIGHEST_RUNE_GRADE);
    // This comes before the early return, so that a record filled again keeps no text of its
    // former rune.
    for (auto* text :
         {&runeSystemEffect, &runeMainEffectText, &runePrefixEffectText, &runeGradeText, &runeNameText})
        text->clear();
    if (ItemID < 1) return;  // every item that is no rune carries such a one

    runePrefixEffectText = PrefixOf(*this);
    runeNameText = runePrefixEffectText;
    if (itemBaseData) {
        // The grade has to be final before the texts below pick their name and colour by it.
        runeGrade = std::max(runeGrade, itemBaseData->excelData.rarity);
        runeNameText += itemBaseData->excelData.name;
        CheckMainOption(*this);
        FindMainEffect(*this);
    }
    runeGradeText = GetMsg(FIRST_GRADE_NAME + runeGrade);
    for (auto* text : {&runeGradeText, &runeNameText})
        if (!text->empty()) *text = GetMsg(FIRST_GRADE_COLOUR + runeGrade, {*text});
}
