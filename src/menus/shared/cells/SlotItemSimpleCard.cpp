/*
 * Shows an item through a SlotItemCard and writes the amount in a label of its own, at once and
 * not on a later update.
 */
#include "menus/shared/cells/SlotItemSimpleCard.h"

#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotItemCard.h"

using namespace UtilFunction;

COMPONENT(SlotItemSimpleCard, Component) FIELDS(m_Panel, slotItemCard, AmountText);

void SlotItemSimpleCard::SetCardData(int nItemID, int nAmount) {
    m_nItemID = nItemID;
    m_nAmount = nAmount;
    bool isKnown = static_cast<bool>(FindRowOf<DataItem_Item>(nItemID));
    SetUI_ActiveSelf(m_Panel, isKnown);
    if (!isKnown) return;
    // No amount is passed on, so the number does not appear twice. The label shows from 2 upwards.
    if (slotItemCard) slotItemCard->SetItem(nItemID);
    SetUI_TextNumber(AmountText, nAmount);
    SetUI_ActiveSelf(AmountText, nAmount > 1);
}
