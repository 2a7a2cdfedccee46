/*
 * Makes a tab's label, its effects, its icon and its decoration follow the state of a toggle.
 * OnEnable looks up what the layout left open, listens to the toggle and applies the present
 * state; later changes lead to ChangeColor again.
 */
#include "ui/choices/UiToggleTextColor.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Toggle.h"
#include "engine/screen/effects/Outline.h"
#include "engine/screen/effects/Shadow.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"

using namespace UtilFunction;

COMPONENT(UiToggleTextColor, Component)
FIELDS(m_Toggle, m_Label, m_TabIcon, m_TabDeco, m_TabTextNormalColor, m_TabTextDiableColor,
       m_TabIconNormalColor, m_TabIconDiableColor, m_isTabTextNormalShadow, m_isTabTextNormalOutline,
       m_isTabTextDisableShadow, m_isTabTextDisableOutline);

void UiToggleTextColor::OnEnable() {
    if (!m_Toggle) m_Toggle = GetObject().Get<Toggle>();
    // Without a toggle nothing is listened to, and the colours stay as they are.
    if (!m_Toggle) return;
    if (!m_Label)
        m_Label = FindChildByNameComponent<Label>(FindChildByName(&m_Toggle->GetObject(), "Button"), "Label");
    Listen(m_Toggle->change, &UiToggleTextColor::OnToggleValueChanged);
    // The toggle may have been switched before this listener was there, so its state is applied at
    // once.
    ChangeColor();
}

// The value passed is not needed, as ChangeColor asks the toggle itself.
void UiToggleTextColor::OnToggleValueChanged(bool) {
    ChangeColor();
}

void UiToggleTextColor::ChangeColor() {
    if (!m_Toggle) return;
    bool isOn = m_Toggle->IsOn();
    if (m_Label) {
        m_Label->SetColor(isOn ? m_TabTextNormalColor : m_TabTextDiableColor);
        Object& text = m_Label->GetObject();
        SetUI_Enable(text.Get<Shadow>(), isOn ? m_isTabTextNormalShadow : m_isTabTextDisableShadow);
        SetUI_Enable(text.Get<Outline>(), isOn ? m_isTabTextNormalOutline : m_isTabTextDisableOutline);
    }
    if (m_TabIcon) m_TabIcon->SetColor(isOn ? m_TabIconNormalColor : m_TabIconDiableColor);
    SetUI_ActiveSelf(m_TabDeco, isOn);
}
