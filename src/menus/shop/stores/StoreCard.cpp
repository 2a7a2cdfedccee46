/*
 * Draws one place of a store and passes its taps on. SetCardData stores the slot, the selection
 * and the click handler and marks the card as due; Draw then builds the look from these stored
 * values.
 */
#include "menus/shop/stores/StoreCard.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"

using namespace UtilFunction;

COMPONENT(StoreCard, Card)
FIELDS(sSlotItemCard, NameText, m_Price, TagText, m_Panel, EmptyPanel, CompletePanel, LockPanel, SelectImage,
       Tag)
HANDLERS(OnButton) NEEDS(sSlotItemCard, m_Price);

void StoreCard::SetCardData(const StoreSlot& slot, bool isSelected, std::function<void()> clicked) {
    m_slot = slot;
    m_isSelected = isSelected;
    m_ClickHandler = std::move(clicked);
    MarkDue();
}

void StoreCard::Draw() {
    auto item = RowOf<DataItem_Item>(m_slot.itemID);
    SetUI_ActiveSelf(m_Panel, item != nullptr);
    SetUI_ActiveSelf(EmptyPanel, !item);
    // A place whose item has no row shows the empty panel and nothing below is updated.
    if (!item) return;
    auto shown =
        m_slot.rune ? New<ItemShowData>(m_slot.rune) : New<ItemShowData>(m_slot.itemID, m_slot.amount);
    shown->slotClickHandler = Safe([this](const Ptr<ItemShowData>&) { OnButton(); });
    sSlotItemCard->SetCardData(shown);
    SetUI_Text(NameText, item->excelData.name);
    // A price without an item is hidden, as is that of sold goods. A locked place that is not next
    // in line therefore shows its lock without a price.
    SetUI_ActiveSelf(m_Price, m_slot.price.itemID > 0 && !m_slot.isSold);
    m_Price->Show(m_slot.price);
    SetUI_ActiveSelf(CompletePanel, m_slot.isSold);
    SetUI_ActiveSelf(LockPanel, m_slot.isLocked);
    SetUI_ActiveSelf(SelectImage, m_isSelected);
    SetUI_ActiveSelf(Tag, m_slot.tag && !m_slot.isSold);
    if (m_slot.tag) SetUI_Text(TagText, ResManagerMessage::GetMsg(m_slot.tag));
}

void StoreCard::OnButton() {
    // Works on a copy, because the click can redraw the store and so replace m_ClickHandler while
    // it is still running.
    if (auto clicked = m_ClickHandler) clicked();
}
