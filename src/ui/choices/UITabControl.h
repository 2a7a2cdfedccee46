#pragma once
#include <vector>

#include "engine/objects/Component.h"

class Toggle;

/// Tabs with a page for each, for scenes that need no more than to show the one that is chosen. Whenever it
/// is shown it begins with the first one, or where it was left with `keepsTab`.
class UITabControl : public Component {
public:
    void OnSelectTab(int index);

    void OnCreate() override;
    void OnEnable() override { OnSelectTab(m_keepsTab ? _curTabIndex : 0); }

protected:
    void OnXButton();  // closes the scene

    std::vector<Ref<Toggle>> _tabList;
    std::vector<Ref<Object>> _screenList;
    bool m_keepsTab = false;

private:
    int _curTabIndex = 0;
};
