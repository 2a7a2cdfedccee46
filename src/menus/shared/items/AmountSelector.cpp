/*
 * Keeps an amount between 1 and a most, with every change going through Set, which updates text
 * and buttons and then raises change.
 */
#include "menus/shared/items/AmountSelector.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"

COMPONENT(AmountSelector, Component)
FIELDS(change, m_ItemAmount, m_LessButtons, m_MoreButtons)
HANDLERS(OnButtonPrevMin, OnButtonPrev, OnButtonNext, OnButtonMax) NEEDS(m_ItemAmount);

void AmountSelector::Offer(int most, bool isOffered) {
    GetObject().SetActive(isOffered);
    // A most of 0 or less becomes 1, since std::clamp needs bounds in order.
    m_most = isOffered ? std::max(most, 1) : 1;
    Set(1);
}

void AmountSelector::Set(int amount) {
    // Steps may overshoot: 7 less 10 gives 1. The event is raised even if the amount stays.
    m_amount = std::clamp(amount, 1, m_most);
    m_ItemAmount->SetText(std::to_string(m_amount));
    for (auto& button : m_LessButtons) UtilFunction::SetUI_ButtonInteractable(button, m_amount > 1);
    for (auto& button : m_MoreButtons) UtilFunction::SetUI_ButtonInteractable(button, !IsAtMost());
    change.Raise();
}
