#pragma once
#include <vector>

#include "engine/objects/Component.h"

class Toggle;

/// Tabs, with a page for each or with none. Whenever it is shown it begins with the first one, or where it
/// was left with `keepsTab`; a look into another screen changes nothing. It tells the tutorial of each page
/// that comes up.
///
///     <UITabControl keepsTab="true" change="Redraw"/>
///     <use kit="Tab" name="Gifts" field="_tabList"/> …  <object name="GiftPage" field="_screenList"/> …
class UITabControl : public Component {
public:
    /// Another tab is chosen, by a tap or by code.
    Event<int> change;

    int Selected() const { return _curTabIndex; }
    void OnSelectTab(int index);  // one that it does not have: the first

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

protected:
    void OnXButton();  // closes the scene

    std::vector<Ref<Toggle>> _tabList;
    std::vector<Ref<Object>> _screenList;
    bool m_keepsTab = false;

private:
    int _curTabIndex = 0;
    bool isTabCheckTutorial = false;
};
