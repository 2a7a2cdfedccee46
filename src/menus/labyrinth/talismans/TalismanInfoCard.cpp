/*
 * Fills a card with a talisman's picture, name, grade and effect, and lets a caller mark it as
 * selected or veil it with a reason. SetCard clears both marks first, so a caller has to set them
 * after it, not before.
 */
#include "menus/labyrinth/talismans/TalismanInfoCard.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/labyrinth/talismans/SlotTalismanCard.h"
#include "menus/labyrinth/talismans/Talismans.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(TalismanInfoCard, Component)
FIELDS(m_slotCard, m_title, m_desc, m_upgradeDesc, m_disableDesc, m_gradeText, m_selectImg, m_disableImg)
NEEDS(m_slotCard);

void TalismanInfoCard::SetCard(const TalismanRow& talisman, bool isReward) {
    constexpr int A_CURSE = 29006;
    ActiveSelectImage(false);
    ActiveDisableImage(0);
    // The marks are already cleared at this point, so a card without a talisman keeps its old
    // texts but no selection or veil.
    if (!talisman) return;
    auto& row = talisman->excelData;
    bool hasLevels = row.max_item_lv > 1;
    std::string grade = IsCurse(talisman) ? GetMsg(A_CURSE) : Talismans::GradeName(row.grade);
    // Both options keep their default of false: the small card has no tooltip button and is not
    // dimmed when the talisman is not held.
    m_slotCard->SetCardData({talisman});
    SetUI_Text(m_title, row.item_name);
    SetUI_Text(m_gradeText, hasLevels ? GetMsg("Talisman_GradeAndLevel", {grade, row.item_lv}) : grade);
    SetUI_Text(m_desc, row.item_desc);
    // An offer at level 2 of 3 shows the upgrade text, one at 3 of 3 shows none.
    SetUI_Text(m_upgradeDesc, isReward && row.item_lv < row.max_item_lv ? row.item_upgrade_desc : "");
}

void TalismanInfoCard::ActiveSelectImage(bool isActive) {
    SetUI_ActiveSelf(m_selectImg, isActive);
}

void TalismanInfoCard::ActiveDisableImage(int disableDescKey) {
    SetUI_ActiveSelf(m_disableImg, disableDescKey > 0);
    // The upgrade text and the veil exclude each other, so a veiled card shows only the reason.
    SetUI_ActiveSelf(m_upgradeDesc, disableDescKey < 1);
    if (disableDescKey > 0) SetUI_Text(m_disableDesc, GetMsg(disableDescKey));
}
