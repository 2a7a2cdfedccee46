/*
 * Fills a rune sheet with the rune's present options and with what one more level would bring.
 * `ShowGrowth` first has the base description show the rune, then reads the rest from the rune its
 * card holds. From that it fills the next-level part, the sub option's row and the option rows,
 * and compares options with an earlier state to decide which rows flash.
 */
#include "menus/runes/level/RuneGrowthSheet.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/runes/DataItem_Item_Upgrade_Op.h"
#include "engine/base/Format.h"
#include "engine/motion/tweens/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/runes/RuneWearer.h"
#include "state/hero/HeroData.h"
#include "util/hero/EffectRules.h"
#include "util/item/RuneGems.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(RuneGrowthRow, Component) FIELDS(itemOp_0, itemOp_1, UIFX_Rune_option);
COMPONENT(RuneGrowthSheet, RuneDescription)
FIELDS(uiNextPanel, uiUpgradePanel, uiNextDesc, uiUpgradeText, m_LevelGauge, m_PrefixRow, m_OptionRows)
NEEDS(m_LevelGauge, m_PrefixRow);

void FlashRuneRow(const Ref<Tween>& flash) {
    flash->GetObject().SetActive(true);
    flash->ResetToBeginning();
    flash->PlayForward();
}

// Cuts the text at its last space, or at its last '+' when it has no space; the separator stays
// with the value. "Max HP +120" gives "Max HP" and " +120", "HP+120" gives "HP" and "+120". With
// neither sign the whole text is the name, and an empty text hides the row.
void RuneGrowthRow::ItemDescValue(const std::string& text) {
    GetObject().SetActive(!text.empty());
    size_t cut = text.rfind(text.find(' ') != text.npos ? ' ' : '+');
    SetUI_Text(itemOp_0, text.substr(0, cut));
    SetUI_Text(itemOp_1, cut != text.npos ? text.substr(cut) : "");
}

void RuneGrowthRow::Flash() {
    AudioController::PlayEffect("RUNE_option");
    FlashRuneRow(UIFX_Rune_option);
}

// An option that was not there before counts as grown, and so does one whose `Param` differs in
// either direction.
static bool HasGrownSince(const RuneData& before, const RuneOptionData& option) {
    auto old = FirstWith(before.dRuneOptionDatas->Datas, &RuneOptionData::OptionID, option.OptionID);
    return !old || old->Param != option.Param;
}

bool RuneGrowthSheet::ShowGrowth(const Ptr<RuneData>& rune, const Ptr<HeroData>& wearer,
                                 const Ptr<RuneData>& before) {
    Show(rune);
    ShowRuneWearer(*slotItemCard, wearer);
    const RuneData& shown = *slotItemCard->itemShowData->sRuneData;  // with its texts made anew
    ShowNextLevel(shown);
    m_PrefixRow->ItemDescValue(shown.sRuneSubOptionData->EffectText);

    bool hasFlashed = false;
    // Places count from 1. A row with no option at its place gets an empty text, which hides it.
    for (int place = 1; auto& row : m_OptionRows) {
        Ptr<RuneOptionData> option = RuneGems::OptionAt(shown, place++);
        row->ItemDescValue(option ? option->EffectText : "");
        if (!option || !before || !HasGrownSince(*before, *option)) continue;
        row->Flash();
        hasFlashed = true;
    }
    return hasFlashed;
}

void RuneGrowthSheet::ShowNextLevel(const RuneData& rune) {
    constexpr int GAINS_AN_OPTION = 20194, AN_OPTION_GROWS = 20195, LAST_LEVEL_IS_NEXT = 20188,
                  AT_LAST_LEVEL = 20207;
    constexpr int LEVELS_OF_A_GRADE = 3;
    int next = rune.RuneLevel + 1;
    m_LevelGauge->SetValue(static_cast<float>(rune.RuneLevel));
    m_LevelGauge->GetObject().FindIn<Label>()->SetText(
        Format("+{0} / +{1}", rune.RuneLevel, RuneData::MAX_LEVEL));

    auto values = RowOf<DataItem_Item_Upgrade_Op>(rune.RuneMainOptionID);
    std::string value;
    // `listLevel` is indexed by level, so past its end, or without a row, the value stays empty
    // and the panel is hidden.
    if (values && next > 0 && next < std::ssize(values->listLevel))
        value = GameSystemEffectText(rune.runeSystemEffect, values->listLevel[static_cast<size_t>(next)]);
    SetUI_ActiveSelf(uiNextPanel, !value.empty());
    SetUI_Text(uiNextDesc, next == RuneData::MAX_LEVEL ? "<color=red>" + value + "</color>" : value);

    int notice = next > RuneData::MAX_LEVEL    ? AT_LAST_LEVEL
                 : next == RuneData::MAX_LEVEL ? LAST_LEVEL_IS_NEXT
                                               : 0;
    bool isGradeNext = !notice && next % LEVELS_OF_A_GRADE == 0;
    // From level 5 the next is 6, and 6 / 3 = 2: while that is below the last level, a rune of
    // grade 2 or more reads that an option grows, one of grade 1 that it gains one.
    if (isGradeNext) notice = rune.runeGrade >= next / LEVELS_OF_A_GRADE ? AN_OPTION_GROWS : GAINS_AN_OPTION;
    SetUI_ActiveSelf(uiUpgradePanel, isGradeNext);
    SetUI_Text(uiUpgradeText, notice ? GetMsg(notice) : "");
}
