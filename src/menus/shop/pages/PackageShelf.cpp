/*
 * Keeps a row of event tabs and the page of the selected one in step. Open and taps on a tab set
 * selectMenu and mark the card as due. Draw then has UpdateTab hide the tabs whose event does not
 * run and correct the selection, and only after that loads the page for it.
 */
#include "menus/shop/pages/PackageShelf.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/Region.h"
#include "menus/events/EventPage.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/ScreenChoices.h"
#include "util/event/EventCalendar.h"

using namespace UtilFunction;

COMPONENT(PackageTab, Component) FIELDS(nEventType, isNew, isHot, m_New, m_Hot, m_Best);
COMPONENT(PackageShelf, Card) FIELDS(listTabMenu, m_Content) NEEDS(listTabMenu, m_Content);

static _tagEVENT_TYPE EventOfTab(const PackageTab& tab) {
    return static_cast<_tagEVENT_TYPE>(tab.nEventType);
}

void PackageShelf::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    OnReply(this, {IC_ItemBuy, IC_QuestReward, IC_UpdateValue}, &Card::MarkDue);
    // The comparison with selectMenu ends the circle: when UpdateTab lights the toggle of the
    // selected tab, nothing is marked as due again.
    for (auto& tab : listTabMenu)
        tab->GetObject().Get<Toggle>()->change.Add(Safe([this, type = EventOfTab(*tab)](bool isOn) {
            if (isOn && type != selectMenu) SetTabMenu(type);
        }));
}

void PackageShelf::Open() {
    int wanted = ScreenChoices::m_SelectPackageTabMenu;
    // The wish is used up here, so a later opening does not return to the same tab.
    ScreenChoices::m_SelectPackageTabMenu = ScreenChoices::NO_TAB;
    SetTabMenu(static_cast<_tagEVENT_TYPE>(wanted));
    DrawIfDue();
}

void PackageShelf::SetTabMenu(_tagEVENT_TYPE nTabMenu) {
    selectMenu = nTabMenu;
    MarkDue();
}

void PackageShelf::UpdateTab() {
    bool isOnOffer = false, isGlobal = Region_Server() == "gl";
    for (auto& tab : listTabMenu) {
        bool runs = NetworkManager::isEventCondition(EventOfTab(*tab));
        isOnOffer |= runs && EventOfTab(*tab) == selectMenu;
        SetUI_ActiveSelf(tab, runs);
        SetUI_ActiveSelf(tab->m_New, tab->isNew);
        // One mark, isHot, has two faces: m_Best where the server's region is "gl", m_Hot
        // elsewhere.
        SetUI_ActiveSelf(tab->m_Hot, tab->isHot && !isGlobal);
        SetUI_ActiveSelf(tab->m_Best, tab->isHot && isGlobal);
    }
    // Catches a selection whose event has ended as well as a value that matches no tab. It must
    // come before the toggles are set, so that they show the corrected choice.
    if (!isOnOffer) selectMenu = _tagEVENT_TYPE::EVENT_LEVEL;
    for (auto& tab : listTabMenu) tab->GetObject().Get<Toggle>()->SetOn(EventOfTab(*tab) == selectMenu);
}

void PackageShelf::Draw() {
    UpdateTab();
    // The page is loaded anew only when the type has changed. A redraw after a purchase shows the
    // existing one again.
    if (!m_page || m_page->Type() != selectMenu) m_page = EventPage::Load(m_Content, selectMenu);
    if (m_page) m_page->Show();
}

/// The packages without the shop around them.
class ZiVuriPopup_Package : public MenuScene {
protected:
    void Draw() override { m_Packages->Open(); }

    Ref<PackageShelf> m_Packages;
};

COMPONENT(ZiVuriPopup_Package, MenuScene) FIELDS(m_Packages) NEEDS(m_Packages);
