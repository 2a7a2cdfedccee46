#pragma once
#include "menus/shared/MenuScene.h"
#include "state/Stored.h"
#include "ui/choices/TabPageBase.h"

class Toggle;
class UITabControl;

/// A page of settings. It draws when it comes up, and after `Redraw`.
class OptionPage : public TabPageBase {
public:
    void Redraw() { isItemUpdate = true; }

    void OnEnable() override;
    void OnLateUpdate() override;

protected:
    virtual void DrawItem() {}
};

/// A scene of such pages. The blind hides the change from one to another.
class OptionTabs : public MenuScene {
public:
    void OnEnable() override;

protected:
    /// Shows the tab that the opener has named there, and takes his wish away.
    void OpenOn(StoredValue<int>& wanted);
    void FadeIn();

    Ref<UITabControl> m_tabs;
    Ref<Object> m_blind;
};

/// One out of a few toggles, or one that is on (1) or off (0). `choose` tells only of what the player does.
class Choice : public Component {
public:
    Event<int> choose;

    /// One that it does not have changes nothing.
    void Show(int index);
    int Chosen() const;
    const std::vector<Ref<Toggle>>& Toggles() const { return m_toggles; }

    void OnCreate() override;

protected:
    std::vector<Ref<Toggle>> m_toggles;

private:
    bool m_isDrawing = false;
};
