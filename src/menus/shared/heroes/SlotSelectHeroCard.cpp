/*
 * Draws one choice out of several: an item card with an optional percentage, a selection mark and
 * a disabled mark. The owner fills it with SetCardData and sets the marks separately; a press
 * reports SelectID, not ItemID, to the click handler.
 */
#include "menus/shared/heroes/SlotSelectHeroCard.h"

#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/cells/SlotItemCard.h"

using namespace UtilFunction;

COMPONENT(SlotSelectHeroCard, Component)
FIELDS(sSlotItemCard, m_Panel, SelectImage, PercentBG, DisableImg, PercentText)
HANDLERS(OnButton) NEEDS(sSlotItemCard, m_Panel);

void SlotSelectHeroCard::SetCardData(int ItemID, float Percent, int SelectID, bool bShowPercent) {
    m_ItemID = ItemID;
    m_SelectID = SelectID;
    // An item id without a row hides the whole panel, and the remaining parts are then left
    // untouched.
    m_Panel->SetActive(static_cast<bool>(FindRowOf<DataItem_Item>(ItemID)));
    if (!m_Panel->ActiveSelf()) return;
    sSlotItemCard->SetItem(ItemID);
    SetUI_ActiveSelf(PercentBG, bShowPercent);
    // Rounds to one decimal with ties to even, then pads to five characters: 12.25 becomes 122.5,
    // 122 and finally " 12.2%".
    SetUI_Text(PercentText, Format("{0,5:##0.#}%", RoundHalfEven(Percent * 10) / 10));
}

void SlotSelectHeroCard::SetPercentColor(std::string_view sHexString) {
    if (PercentText) PercentText->SetColor(HexToColor(sHexString));
}

void SlotSelectHeroCard::SetSelect(bool isSelect) {
    SetUI_ActiveSelf(SelectImage, isSelect);
}

void SlotSelectHeroCard::SetSDisable(bool isDisable) {
    SetUI_ActiveSelf(DisableImg, isDisable);
}

void SlotSelectHeroCard::OnButton() {
    // Calls a copy, so a handler that replaces m_ClickHandler does not destroy itself while it
    // runs.
    if (auto tell = m_ClickHandler) tell(m_SelectID);
}
