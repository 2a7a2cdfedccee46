/*
 * Keeps one toggle on and the page of the same index shown. Taps arrive through the toggles'
 * `change`, and OnEnable chooses a tab whenever the control is shown; both end in OnSelectTab.
 * Another tab raises `change` and arms a tutorial check, which OnUpdate carries out once the
 * scene's animation has ended.
 */
#include "ui/choices/UITabControl.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/Hierarchy.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"

COMPONENT(UITabControl, Component)
FIELDS(change, _tabList, _screenList, m_keepsTab)
HANDLERS(OnSelectTab, OnXButton)
NEEDS(_tabList);

void UITabControl::OnCreate() {
    for (int i = 0; i < static_cast<int>(_tabList.size()); ++i) {
        auto choose = [this, i](bool isOn) {
            if (isOn) OnSelectTab(i);
        };
        _tabList[static_cast<size_t>(i)]->change.Add(Safe(choose));
    }
}

void UITabControl::OnEnable() {
    Ref<SSController> scene = GetObject().FindAbove<SSController>();
    bool wasCovered = scene && scene->IsOpenShow && !scene->IsAnimEnded;
    // Choosing the current index again sets toggles and pages but raises nothing.
    OnSelectTab(m_keepsTab || wasCovered ? _curTabIndex : 0);
}

void UITabControl::OnSelectTab(int index) {
    if (index < 0 || index >= std::ssize(_tabList)) index = 0;
    // Stored before the toggles are set, so a nested call from `SetOn` finds the same index and
    // does not raise `change` a second time.
    bool isOther = std::exchange(_curTabIndex, index) != index;
    for (size_t i = 0; i < _tabList.size(); ++i)  // a ToggleGroup sees only to tabs that are shown
        if (i != static_cast<size_t>(index)) _tabList[i]->SetOn(false);
    _tabList.at(static_cast<size_t>(index))->SetOn(true);
    for (size_t i = 0; i < _screenList.size(); ++i)
        UtilFunction::SetActiveObject(_screenList[i], i == static_cast<size_t>(index));
    if (!isOther) return;
    // With three tabs and two pages, index 2 arms nothing; OnUpdate relies on this when it indexes
    // `_screenList`.
    isTabCheckTutorial = index < std::ssize(_screenList);
    change.Raise(index);
}

void UITabControl::OnUpdate() {
    if (!isTabCheckTutorial) return;
    Ref<SSController> scene = GetObject().FindAbove<SSController>();
    if (scene && !scene->IsAnimEnded) return;
    isTabCheckTutorial = false;
    const Ref<Object>& page = _screenList[static_cast<size_t>(_curTabIndex)];
    if (scene && page) TutorialGate::CheckTutorial(scene->GetObject().Name() + "/" + page->Name(), *scene);
}

void UITabControl::OnXButton() {
    SSSceneManager::Close();
}
