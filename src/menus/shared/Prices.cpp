/*
 * Shows what something costs and whether the player can pay it. A PriceButton hands its price on
 * to its PriceTag, and each keeps a copy. Both measure it again with HasEnoughFor when points or
 * inventory change, so a screen needs to call Show only for a new price.
 */
#include "menus/shared/Prices.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"

using namespace UtilFunction;

COMPONENT(PriceTag, Component) FIELDS(m_icon, m_amount) NEEDS(m_icon, m_amount);
COMPONENT(PriceButton, Button) FIELDS(m_tag);

PriceButton::PriceButton() {
    m_IsCareful = true;
}

void ShowItemIcon(const Ref<Image>& icon, int itemID) {
    auto item = RowOf<DataItem_Item>(itemID);
    SetUI_ImageEnabled(icon, item ? ResManager::GetResSprite(item->excelData.icon) : nullptr);
}

void PriceTag::OnEnable() {
    Listen(UtilEventManager::checkPointUpdate, &PriceTag::Mark);
    Listen(UtilEventManager::checkInvenUpdate, &PriceTag::Mark);
    Mark();
}

void PriceTag::Show(const Price& price) {
    m_price = price;
    ShowItemIcon(m_icon, price.itemID);
    // Say switches the picture's object off, so a price that follows has to switch it on again.
    m_icon->GetObject().SetActive(true);
    m_amount->SetText(Format("{0:#,0}", price.amount));
    Mark();
}

void PriceTag::Say(const std::string& text) {
    // Without this, Mark would go on colouring the words by the price shown before.
    m_price = {};
    m_icon->GetObject().SetActive(false);
    m_amount->SetText(text);
    Mark();
}

void PriceTag::Mark(int, const List&) {
    constexpr Color RED_ON_DARK{1, 0.54f, 0.48f, 1}, RED_ON_GOLD{0.55f, 0.06f, 0.14f, 1};
    // The label's own colour is taken once, before the first SetColor; read later, it could be one
    // of the two reds.
    if (!m_ink) m_ink = m_amount->GetColor();
    bool isOnGold = m_ink->g < 0.5f;  // dark letters
    m_amount->SetColor(HasEnoughFor(m_price) ? *m_ink : isOnGold ? RED_ON_GOLD : RED_ON_DARK);
}

void PriceButton::Show(const Price& price) {
    m_price = price;
    m_tag->Show(price);
    ShowState();
}

void PriceButton::OnEnable() {
    Button::OnEnable();
    Listen(UtilEventManager::checkPointUpdate, &PriceButton::OnBalanceChanged);
    Listen(UtilEventManager::checkInvenUpdate, &PriceButton::OnBalanceChanged);
}

void PriceButton::OnClick(const Pointer& pointer) {
    // A button that can't be used goes to the base class too. Only a usable one with too little to
    // pay takes the way below, and it never reaches the base's click.
    if (!CanBeUsed() || HasEnoughFor(m_price)) return Button::OnClick(pointer);
    if (IsMeant() && !SSSceneManager::CheckSceneWaitKey()) CanPay(m_price);
}

void PriceButton::ShowState() {
    Button::ShowState();
    // Runs after the base has set its look, to lay the disabled picture over it. The button itself
    // stays interactable, so the tap still arrives in OnClick.
    if (IsInteractable() && !HasEnoughFor(m_price) && Target()) Target()->SetOverride(m_disabledSprite);
}
