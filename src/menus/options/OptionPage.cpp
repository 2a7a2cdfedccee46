/*
 * Turns redraw requests into at most one DrawItem per late update, opens a tabbed scene on a tab
 * asked for elsewhere, and makes a group of toggles act as one number.
 */
#include "menus/options/OptionPage.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Toggle.h"
#include "state/account/ScreenChoices.h"
#include "ui/choices/UITabControl.h"

COMPONENT(OptionPage, TabPageBase);

void OptionPage::OnEnable() {
    TabPageBase::OnEnable();
    Redraw();
}

void OptionPage::OnLateUpdate() {
    // The flag falls before the draw, so a Redraw asked for during DrawItem holds for the next
    // late update.
    if (std::exchange(isItemUpdate, false)) DrawItem();
}

COMPONENT(OptionTabs, MenuScene) FIELDS(m_tabs, m_blind) HANDLERS(FadeIn) NEEDS(m_tabs, m_blind);

void OptionTabs::OnEnable() {
    MenuScene::OnEnable();
    m_blind->SetActive(false);
}

void OptionTabs::OpenOn(StoredValue<int>& wanted) {
    if (wanted == ScreenChoices::NO_TAB) return;
    m_tabs->OnSelectTab(wanted);
    wanted = ScreenChoices::NO_TAB;
    m_blind->SetActive(false);
}

/// Its tween plays whenever it is shown.
void OptionTabs::FadeIn() {
    m_blind->SetActive(false);
    m_blind->SetActive(true);
}

COMPONENT(Choice, Component) FIELDS(m_toggles, choose);

void Choice::OnCreate() {
    for (auto& toggle : m_toggles)
        toggle->change.Add(Safe([this](bool isOn) {
            // Moving from one toggle to another changes two of them, and the one going off is
            // ignored. A lone toggle reports both ways.
            if (!m_isDrawing && (isOn || m_toggles.size() == 1)) choose.Raise(Chosen());
        }));
}

void Choice::Show(int index) {
    m_isDrawing = true;
    if (m_toggles.size() == 1)
        m_toggles[0]->SetOn(index == 1);
    else if (index >= 0 && index < std::ssize(m_toggles))
        m_toggles[index]->SetOn(true);
    m_isDrawing = false;
}

int Choice::Chosen() const {
    if (m_toggles.size() == 1) return m_toggles[0]->IsOn();
    // With none on this gives 0, so the result can serve as an index.
    return std::max(0, FirstThatIsOn(m_toggles));
}
