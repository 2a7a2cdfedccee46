#pragma once
#include <vector>

#include "engine/objects/Component.h"

class Toggle;

/// Tabs with a page for each, for scenes that need no more than to show the one that is chosen. The first one
/// is chosen whenever it is shown.
class UITabControl : public Component {
public:
    void OnSelectTab(int index);

    void OnCreate() override;
    void OnEnable() override { OnSelectTab(0); }

protected:
    void OnXButton();  // closes the scene

    std::vector<Ref<Toggle>> _tabList;
    std::vector<Ref<Object>> _screenList;
};
