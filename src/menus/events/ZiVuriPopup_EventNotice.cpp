/*
 * Shows the page of a single event and can hand over to the next greeting when it closes. `OnSet`
 * loads the page, `Draw` shows it, and the replies to a purchase or a quest reward draw it again.
 */
#include "engine/objects/ComponentClass.h"
#include "menus/events/EventPage.h"
#include "menus/events/NextEvent.h"
#include "menus/shared/MenuScene.h"
#include "net/wire/PacketProtocol.h"

using enum PacketProtocol::EINTERCLIENT;

/// The page of one event, without the hub. Opened with List{the number of its `_tagEVENT_TYPE`, whether the
/// next greeting follows it}.
class ZiVuriPopup_EventNotice : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        OnReply(this, {IC_ItemBuy, IC_QuestReward}, &MenuScene::Redraw);
    }

    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_isNextPopup = Param(data, 1, false);
        m_page = EventPage::Load(m_Content, static_cast<_tagEVENT_TYPE>(Param(data, 0, 0)));
        // Told before `Draw` shows it, so the page can prepare what it does only as a notice.
        if (m_page) m_page->OnNotice();
    }

    void OnDisable() override {
        MenuScene::OnDisable();
        // Taking the flag and clearing it in one step keeps a second disable from asking for
        // another greeting.
        if (std::exchange(m_isNextPopup, false)) NextEvent();
    }

protected:
    void Draw() override {
        if (m_page) m_page->Show();
    }

    Ref<Object> m_Content;

private:
    Ref<EventPage> m_page;
    bool m_isNextPopup = false;
};

COMPONENT(ZiVuriPopup_EventNotice, MenuScene) FIELDS(m_Content) NEEDS(m_Content);
