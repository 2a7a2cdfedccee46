/*
 * Runs the event hub, where one tab is chosen at a time and its page is loaded below. `OnSet`
 * makes the tabs once, then chooses one through `SetTabMenu`, which leads by `OnTabValueChanged`
 * to a redraw, and `Draw` loads or refreshes the page. Server replies redraw the page, update the
 * red dots, or also check again which tabs may show. `selectMenu` is the state they share: the
 * page follows it, and it changes in `OnTabValueChanged` alone.
 */
#include "data/RowOf.h"
#include "data/item/shop/DataItem_shop.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/Hierarchy.h"
#include "menus/events/EventPage.h"
#include "menus/events/NextEvent.h"
#include "menus/events/SlotEventTab.h"
#include "menus/shared/MenuScene.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/IndicatorType.h"
#include "state/account/ScreenChoices.h"
#include "util/event/EventCalendar.h"
#include "util/event/EventDots.h"

using enum PacketProtocol::EINTERCLIENT;
using enum _tagEVENT_TYPE;

/// The event hub: a tab for each event that runs, and the page of the chosen one. It opens on
/// `ScreenChoices::m_SelectEventTabMenu`; opened with true, the next greeting follows it.
class ZiVuriPopup_Event : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnDisable() override;

protected:
    void Draw() override;

    Ref<ScrollView> m_TabScrollRect;
    Ref<SlotEventTab> m_Tab;  // the template
    Ref<Object> m_Content;

private:
    void MakeTabs();
    void UpdateTab();
    void SetTabMenu(_tagEVENT_TYPE type);
    void OnTabValueChanged(SlotEventTab& tab, bool isOn);
    Routine BringTabIntoView();
    void MakeList();

    void OnPageChanged();
    void OnNewSchedule();
    void OnBought(int product);
    void UpdateDots() { UtilEventManager::hitCheckIndicator(eIndicatorType::None); }
    void HandleEventManagerCheckGameEventUpdate(int type, const List&) {
        SetTabMenu(static_cast<_tagEVENT_TYPE>(type));
    }

    std::vector<Ref<SlotEventTab>> listTabMenu;
    Ref<SlotEventTab> selectMenu;
    Ref<EventPage> m_page;
    bool isCheckNextPopup = false;
};

COMPONENT(ZiVuriPopup_Event, MenuScene)
FIELDS(m_TabScrollRect, m_Tab, m_Content) NEEDS(m_TabScrollRect, m_Tab, m_Content);

static _tagEVENT_TYPE DefaultEventTab() {
    // An event can be the default only if the tab table has a row for it.
    auto hasTab = [](_tagEVENT_TYPE type) { return FindRowOf<DataGameUI_EventTab>(static_cast<int>(type)); };
    if (hasTab(EVENT_HAPPYTIME) && NetworkManager::CheckEvent_HappyTime()) return EVENT_HAPPYTIME;
    // The whole `&&` is the condition of the choice, so the login tab is taken if either half
    // fails.
    return hasTab(EVENT_ITEMDRAW) && NetworkManager::CheckEvent_GoodLock() ? EVENT_ITEMDRAW : EVENT_LOGIN;
}

void ZiVuriPopup_Event::OnCreate() {
    MenuScene::OnCreate();
    OnReply(this,
            {IC_ItemUse, IC_ItemCompose, IC_ItemDeCompose, IC_QuestReward, IC_CapsuleMachine, IC_EventGacha,
             IC_EventGachaNext, IC_EventSelectHero, IC_EventBingo},
            &ZiVuriPopup_Event::OnPageChanged);
    OnReply(this, IC_UpdateValue, &ZiVuriPopup_Event::OnNewSchedule);
    OnReply(this, IC_ItemBuy, &ZiVuriPopup_Event::OnBought);
    // These games stage their replies themselves.
    OnReply(this,
            {IC_EventMarble, IC_EventSnow, IC_EventTreasureHunt_1st, IC_EventTreasureHunt_2nd, IC_ItemDraw,
             IC_HappyTime},
            &ZiVuriPopup_Event::UpdateDots);
}

void ZiVuriPopup_Event::OnEnable() {
    MenuScene::OnEnable();
    Listen(UtilEventManager::checkGameEventUpdate,
           &ZiVuriPopup_Event::HandleEventManagerCheckGameEventUpdate);
}

void ZiVuriPopup_Event::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    isCheckNextPopup = Param(data, 0, false);
    if (listTabMenu.empty()) MakeTabs();
    // The wish is read and then reset, so it holds for one opening. A negative number means that
    // no tab was asked for.
    int wanted = ScreenChoices::m_SelectEventTabMenu;
    ScreenChoices::m_SelectEventTabMenu = ScreenChoices::NO_TAB;
    SetTabMenu(wanted < 0 ? DefaultEventTab() : static_cast<_tagEVENT_TYPE>(wanted));
    // Comes after the choice, because it puts the login tab in place of one that could not be
    // chosen.
    UpdateTab();
}

void ZiVuriPopup_Event::OnDisable() {
    MenuScene::OnDisable();
    // The flag is cleared before the next greeting is asked for, so one opening leads to at most
    // one greeting.
    if (std::exchange(isCheckNextPopup, false)) NextEvent();
}

void ZiVuriPopup_Event::MakeTabs() {
    auto rows = std::vector<const DataGameUI_EventTab::Row*>();
    for (auto& row : DataGameUI_EventTab::Instance()->GetResEnumerator()) rows.push_back(&row.excelData);
    // Rows of equal `order` keep their order from the table.
    std::ranges::stable_sort(rows, {}, &DataGameUI_EventTab::Row::order);
    for (auto* row : rows) {
        Ref<SlotEventTab> tab = UtilFunction::AddChild(m_TabScrollRect->Content(), m_Tab, true);
        tab->SetTab(*row);
        // The lambda holds its own copy of `tab`, since the loop's variable is gone when the
        // toggle changes.
        tab->tabButton->change.Add(Safe([this, tab](bool isOn) { OnTabValueChanged(*tab, isOn); }));
        listTabMenu.push_back(tab);
    }
}

void ZiVuriPopup_Event::UpdateTab() {
    for (auto& tab : listTabMenu) tab->GetObject().SetActive(NetworkManager::isEventCondition(tab->Type()));
    // Falls back to login when nothing is chosen or when the chosen event has just been hidden.
    if (!selectMenu || !selectMenu->GetObject().ActiveSelf()) SetTabMenu(EVENT_LOGIN);
}

void ZiVuriPopup_Event::SetTabMenu(_tagEVENT_TYPE type) {
    for (auto& tab : listTabMenu) {
        // If the type has no tab or its event does not run, no tab passes here and the old choice
        // stays.
        if (tab->Type() != type || !NetworkManager::isEventCondition(type)) continue;
        tab->GetObject().SetActive(true);
        tab->tabButton->SetOn(true);
        // Called directly, so the choice does not depend on the toggle reporting a change. If it
        // did report one, the second call finds the tab already chosen and returns.
        OnTabValueChanged(*tab, true);
        StartRoutine(BringTabIntoView());
    }
}

void ZiVuriPopup_Event::OnTabValueChanged(SlotEventTab& tab, bool isOn) {
    // Toggles going off are ignored, so switching off the former tab below does not touch the
    // choice.
    if (!isOn || &tab == selectMenu.Get()) return;
    // The group does not see to a tab that has been hidden.
    if (Ref<SlotEventTab> before = std::exchange(selectMenu, &tab)) before->tabButton->SetOn(false);
    Redraw();
}

Routine ZiVuriPopup_Event::BringTabIntoView() {
    // Measures at the end of the frame, after this frame's changes to the tabs.
    co_await EndOfFrame();
    // In the column's own units: the popup may be still growing.
    Object& column = *m_TabScrollRect->Content();
    float view = m_TabScrollRect->ViewSize().y, hidden = column.Size().y - view;
    float depth = column.LocalRect().max.y - selectMenu->GetObject().Position().y;
    // Centres the tab where it can; 1 is the top. With a column of 1000, a view of 400 and a tab
    // 500 deep, (500 - 200) / 600 gives 0.5. A tab 100 deep gives a negative number, clamped to 0,
    // so the list stays at the top. A column that fits is not scrolled, which also avoids dividing
    // by zero.
    if (hidden > 0) m_TabScrollRect->SetPosition(1, 1 - std::clamp((depth - view / 2) / hidden, 0.f, 1.f));
}

void ZiVuriPopup_Event::Draw() {
    if (selectMenu) MakeList();
}

void ZiVuriPopup_Event::MakeList() {
    // The page is kept while the type stays the same, so a redraw after a reply refreshes it in
    // place. If loading gives nothing, the next draw tries again.
    if (!m_page || m_page->Type() != selectMenu->Type())
        m_page = EventPage::Load(m_Content, selectMenu->Type());
    if (m_page) m_page->Show();
}

void ZiVuriPopup_Event::OnPageChanged() {
    UpdateDots();
    Redraw();
}

void ZiVuriPopup_Event::OnBought(int product) {
    // Products without a row in this shop table change nothing here.
    if (FindRowOf<DataItem_shop>(product)) OnNewSchedule();
}

/// Events may have begun or ended.
void ZiVuriPopup_Event::OnNewSchedule() {
    OnPageChanged();
    UpdateTab();
}
