#pragma once
#include "engine/base/Color.h"
#include "engine/objects/Component.h"

class Graphic;
class Label;
class Toggle;

/// Colours the text and the icon of a tab by whether it is on.
class UiToggleTextColor : public Component {
public:
    void ChangeColor();

    void OnEnable() override;

protected:
    void OnToggleValueChanged(bool isOn);

    Ref<Toggle> m_Toggle;  // by default that of its own object
    Ref<Label> m_Label;    // by default "Label" under "Button" under the toggle
    Ref<Graphic> m_TabIcon;
    Ref<Object> m_TabDeco;  // shown only while it is on
    Color m_TabTextNormalColor;
    Color m_TabTextDiableColor{140 / 255.f, 160 / 255.f, 190 / 255.f, 1};
    Color m_TabIconNormalColor;
    Color m_TabIconDiableColor{212 / 255.f, 232 / 255.f, 1, 1};
    // Whether the text's effects are seen while it is on, and while it is off.
    bool m_isTabTextNormalShadow = true, m_isTabTextNormalOutline = true;
    bool m_isTabTextDisableShadow = true, m_isTabTextDisableOutline = true;
};
