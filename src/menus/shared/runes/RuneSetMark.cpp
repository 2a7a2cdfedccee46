/*
 * Shows a rune set as picture, name, bonus and tooltip, and builds the bonus texts that other
 * views can use as well. A `RuneSet` may be null: the mark then hides itself, and the texts are
 * empty.
 */
#include "menus/shared/runes/RuneSetMark.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "ui/tooltips/bl_ToolTipItem.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(RuneSetMark, Component)
FIELDS(imgSlotRuneSet, textSlotRuneSet, m_Bonus, m_Tooltip, objUifxRuneSet2);
COMPONENT(RuneInfoSetData, RuneSetMark) FIELDS(set_index);

std::vector<RuneSet> AllRuneSets() {
    std::vector<RuneSet> sets;
    // The loop variable must stay a reference, since the address of a copy would dangle after its
    // turn.
    for (auto& set : DataItem_Item_SetData::Instance()->GetResEnumerator()) sets.push_back(&set);
    return sets;
}

std::string RuneSetBonusText(const RuneSet& set) {
    constexpr int PIECES_AND_BONUS = 20181;
    return set ? GetMsg(PIECES_AND_BONUS, {set->excelData.set_piece_required, set->strRuneSetDesc}) : "";
}

std::string RuneSetFullText(const RuneSet& set) {
    constexpr int NAME_PIECES_AND_BONUS = 20322;
    if (!set) return {};
    return GetMsg(NAME_PIECES_AND_BONUS,
                  {set->strRuneSetName, set->excelData.set_piece_required, set->strRuneSetDesc});
}

void RuneSetMark::Show(const RuneSet& set) {
    GetObject().SetActive(static_cast<bool>(set));
    if (!set) return;
    SetUI_ImageEnabled(imgSlotRuneSet,
                       ResManager::GetResSprite(Format("i_rune_text_{0}_1", set->excelData.set_index)));
    SetUI_Text(textSlotRuneSet, set->strRuneSetName);
    SetUI_Text(m_Bonus, RuneSetBonusText(set));
    if (m_Tooltip) m_Tooltip->Set_Text(RuneSetFullText(set));
}

void RuneSetMark::ShowAll(const std::vector<Ref<RuneSetMark>>& marks, const std::vector<RuneSet>& sets) {
    // Runs over the marks, not the sets, so that surplus marks are hidden: with 2 sets and 3
    // marks, the third gets null. Sets beyond the last mark are left out.
    for (size_t i = 0; i < marks.size(); ++i) marks[i]->Show(i < sets.size() ? sets[i] : nullptr);
}

void RuneInfoSetData::OnCreate() {
    // `set_index` must be filled before this runs, as the row is looked up just once, at creation.
    // A null row hides the mark.
    Show(FindRowOf<DataItem_Item_SetData>(set_index));
}
