#include "ui/choices/UITabControl.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Toggle.h"
#include "framework/elements/Hierarchy.h"
#include "framework/scenes/SSSceneManager.h"

COMPONENT(UITabControl, Component)
FIELDS(_tabList, _screenList, m_keepsTab)
HANDLERS(OnSelectTab, OnXButton)
NEEDS(_tabList, _screenList);

void UITabControl::OnCreate() {
    for (int i = 0; i < static_cast<int>(_tabList.size()); ++i) {
        auto choose = [this, i](bool isOn) {
            if (isOn) OnSelectTab(i);
        };
        _tabList[static_cast<size_t>(i)]->change.Add(Safe(choose));
    }
}

void UITabControl::OnSelectTab(int index) {
    _curTabIndex = index;
    for (size_t i = 0; i < _tabList.size(); ++i)  // a ToggleGroup sees only to tabs that are shown
        if (i != static_cast<size_t>(index)) _tabList[i]->SetOn(false);
    _tabList.at(static_cast<size_t>(index))->SetOn(true);
    for (size_t i = 0; i < _screenList.size(); ++i)
        UtilFunction::SetActiveObject(_screenList[i], i == static_cast<size_t>(index));
}

void UITabControl::OnXButton() {
    SSSceneManager::Close();
}
