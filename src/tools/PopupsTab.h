#pragma once
#include "tools/WidgetsTab.h"

class Button;

/// What comes over a screen: a button for each of the `PopupSamples`, and for toasts.
class PopupsTab : public WidgetsTab {
public:
    void OnCreate() override;

protected:
    void OnToast(const std::string& text);
    void OnPowerSaving();
    void OnFade();

    Ref<Button> m_PopupButton;
    Ref<Object> m_OtherPopups;  // where those stand that have no panel of their own
};
