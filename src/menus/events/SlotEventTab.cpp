/*
 * Fills an event's tab from its table row and keeps its red dot up to date. SetTab stores the type
 * and the indicator, from which Draw later chooses the source of the dot.
 */
#include "menus/events/SlotEventTab.h"

#include "data/ResManager.h"
#include "engine/base/Log.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Indicators.h"
#include "state/account/IndicatorType.h"
#include "util/event/EventDots.h"

COMPONENT(SlotEventTab, Card)
FIELDS(tabButton, m_Title, m_Icon, m_New, m_Hot, m_RedDot)
NEEDS(tabButton, m_Title, m_New, m_Hot, m_RedDot);

void SlotEventTab::SetTab(const DataGameUI_EventTab::Row& tab) {
    m_type = static_cast<_tagEVENT_TYPE>(tab.nEventType);
    m_indicator = Indicators::KindOf(tab.indicator);
    // An unknown kind is only logged; the tab then takes its dot from the event's page, like one
    // that names no kind.
    if (m_indicator == eIndicatorType::None && !tab.indicator.empty())
        Log::Warning("There is no red dot of the kind " + tab.indicator);
    GetObject().SetName(tab.name);
    m_Title->SetText(tab.title);
    UtilFunction::SetUI_ImageEnabled(m_Icon, ResManager::GetResSprite(tab.icon));
    m_New->SetActive(tab.isNew > 0);
    m_Hot->SetActive(tab.isHot > 0);
    MarkDue();
}

void SlotEventTab::OnEnable() {
    MarkDue();
    Listen(UtilEventManager::checkIndicator, &SlotEventTab::OnIndicator);
}

void SlotEventTab::Draw() {
    bool hasOwnKind = m_indicator != eIndicatorType::None;
    // An indicator that has no answer yet shows no dot.
    m_RedDot->SetActive(hasOwnKind ? Indicators::IsOn(m_indicator).value_or(false)
                                   : NetworkManager::CheckEvent_Page(m_type));
}
