/*
 * Switches a card between three looks: nothing asked for, waiting for a certain kind of item, and
 * holding one. The requirement set from the back item decides what the front accepts, and the
 * presence of front item data is what counts as filled. A tap on the front item empties the card
 * and then tells the page.
 */
#include "menus/production/workshop/SlotProductCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/runes/RarityColor.h"

using namespace UtilFunction;

COMPONENT(SlotProductCard, Component)
FIELDS(BackSlotItem, FrontSlotItem, BeforeImage, SlotEffect, m_Wanted, RarityPanel, RarityArrow, RarityText)
NEEDS(BackSlotItem, FrontSlotItem, RarityText);

void SlotProductCard::SetFirst() {
    m_requirement = {};
    SetFrontSlotDisable();
    SetSlotEffect(false);
    // These two lines undo what SetFrontSlotDisable has just switched, so they have to follow it.
    SetUI_ActiveSelf(m_Wanted, false);
    SetUI_ActiveSelf(BeforeImage, true);
}

void SlotProductCard::SetBackSlot(int itemID) {
    constexpr int COMMON_RUNE = 20165, COMMON_GEM = 22462, RAREST = 4;
    m_requirement = Recipes::Requirement::Of(itemID);
    BackSlotItem->SetItem(itemID);
    SetFrontSlotDisable();
    int rarity = m_requirement.rarity;
    SetUI_ActiveSelf(RarityPanel, rarity >= 0 && rarity <= RAREST);
    // The panel's state carries the range test: outside 0 to 4 there is no sprite or text to
    // choose.
    if (!GetUI_ActiveSelf(RarityPanel)) return;
    SetUI_ImageEnabled(RarityArrow, ResManager::GetResSprite(Format("making_allow_rune_{0}", rarity + 1)));
    // Texts lie in a row by rarity: a rune of rarity 2 takes 20165 + 2 = 20167, a gem 22462 + 2 =
    // 22464.
    RarityText->SetText(
        ResManagerMessage::GetMsg((m_requirement.gemKind.empty() ? COMMON_RUNE : COMMON_GEM) + rarity));
    RarityText->SetColor(RarityColor(rarity));
}

bool SlotProductCard::SetFrontSlot(const Ptr<ItemShowData>& entry) {
    if (!m_requirement.Admits(*entry)) return false;
    // The amount, marks and handler are changed on a copy, so the entry in the list keeps its own.
    auto copy = New<ItemShowData>(entry);
    copy->Amount = 1;
    copy->nOriginAmount = 0;
    copy->isNewItem = false;
    copy->SetMinus(true);
    copy->slotClickHandler = Safe([this](const Ptr<ItemShowData>&) {
        SetFrontSlotDisable();
        if (slotClickHandler) slotClickHandler();
    });
    FrontSlotItem->SetCardData(copy);
    SetUI_ActiveSelf(FrontSlotItem, true);
    SetUI_ActiveSelf(m_Wanted, false);
    return true;
}

void SlotProductCard::SetFrontSlotDisable() {
    FrontSlotItem->SetCardData(nullptr);
    SetUI_ActiveSelf(FrontSlotItem, false);
    SetUI_ActiveSelf(BeforeImage, false);
    SetUI_ActiveSelf(m_Wanted, true);
}

void SlotProductCard::SetSlotEffect(bool isOn) {
    SetUI_ActiveSelf(SlotEffect, isOn);
}
