/*
 * Draws a picture's data on a card and passes taps to the data's handler. Data and card point at
 * each other: the card holds the data to draw it, and the data finds its card through `slotCard`
 * to have a change drawn. `SetCardData` keeps both ends in step.
 */
#include "ui/cards/SlotImageCard.h"

#include "data/ResManager.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"

using namespace UtilFunction;

COMPONENT(SlotImageCard, Component)
FIELDS(cardPanel, LockPanel, cardButton, cardIcon, cardSelect, cardCheck, LockText)
NEEDS(cardPanel, cardButton);

void SlotImageShowData::Set(bool& field, bool value) {
    // Only a real change draws anew. Data without a card just keeps the value for when it gets
    // one.
    if (std::exchange(field, value) != value && slotCard) slotCard->SlotUpdate();
}

void SlotImageCard::OnCreate() {
    // A handler that is bound already stays the only one.
    if (!cardButton->click.HasBound()) cardButton->click.Add(this, &SlotImageCard::OnClickSlotCard);
}

void SlotImageCard::SetCardData(Ptr<ImageShowData> data) {
    // The one that it showed until now may be on another card already.
    if (itemShowData && itemShowData->slotCard == this) itemShowData->slotCard = nullptr;
    itemShowData = std::move(data);
    if (itemShowData) itemShowData->slotCard = this;
    SlotUpdate();
}

void SlotImageCard::SlotUpdate() {
    SetUI_ActiveSelf(cardPanel, static_cast<bool>(itemShowData));
    if (!itemShowData) return;
    ImageShowData& data = *itemShowData;
    // Asked before the highlight is drawn. It writes the field directly, because `SetSelect` would
    // call back into this method on a change.
    if (data.slotCheckHandler) data.m_isSelect = data.slotCheckHandler(data);
    SetUI_ActiveSelf(cardSelect, data.isSelect());
    SetUI_ActiveSelf(cardCheck, data.isCheck());
    SetUI_ActiveSelf(LockPanel, data.isDisable());
    SetUI_Text(LockText, data.strLockLevel);
    SetUI_ImageEnabled(cardIcon, ResManager::GetResSprite(data.strIconName));
}

void SlotImageCard::OnClickSlotCard() {
    Ptr<ImageShowData> data = itemShowData;  // the handler may take it from the card
    if (data && !data->isDisable() && data->slotClickHandler) data->slotClickHandler(*data);
}
