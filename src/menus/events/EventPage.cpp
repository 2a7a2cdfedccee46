/*
 * Puts an event's page into a holder and draws its common parts before its own list. Load must
 * come before Show, because the default EndTime asks by the m_type that Load sets.
 */
#include "menus/events/EventPage.h"

#include "data/ResManager.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/hero/HeroShowData.h"
#include "util/event/EventCalendar.h"

COMPONENT(EventPage, Component) FIELDS(m_RemainText, m_HeroPortrait, m_nHeroID);

Ref<EventPage> EventPage::Load(const Ref<Object>& holder, _tagEVENT_TYPE type) {
    Cells::Clear(holder);
    Ref<Object> original = ResManager::GetResPrefab(NetworkManager::GetEventPrefabName(type));
    // The holder has been cleared by now, so an event without a template leaves it empty.
    if (!original) return {};
    Ref<Object> copy = UtilFunction::AddChild(holder, original);
    copy->SetActive(true);
    Ref<EventPage> page = copy->FindIn<EventPage>();
    if (page) page->m_type = type;
    return page;
}

void EventPage::Show() {
    if (m_RemainText) m_RemainText->Until(EndTime());
    if (m_HeroPortrait && m_nHeroID > 0) m_HeroPortrait->Show(HeroShowData::OfKind(m_nHeroID));
    MakeList();
}

int EventPage::EndTime() const {
    return NetworkManager::GetEventExpireTime(m_type);
}
