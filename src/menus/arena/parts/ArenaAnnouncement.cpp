/*
 * Holds back the touch that closes a popup until TouchDelayTime seconds have passed, starting
 * afresh with each OnSet.
 */
#include "menus/arena/parts/ArenaAnnouncement.h"

#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"

COMPONENT(ArenaAnnouncement, MenuScene)
FIELDS(TouchDelayTime, m_backWaits, TouchMessageText) HANDLERS(OnTouch);

void ArenaAnnouncement::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // A delay still running from an earlier OnSet would otherwise enable touches too early.
    UtilFunction::SetUI_StopCoroutine(m_delay);
    m_delay = StartLasting(TouchDealyResult());
}

Routine ArenaAnnouncement::TouchDealyResult() {
    isValidTryTouch = false;
    UtilFunction::SetUI_ActiveSelf(TouchMessageText, false);
    co_await Seconds(TouchDelayTime);
    isValidTryTouch = true;
    UtilFunction::SetUI_ActiveSelf(TouchMessageText, true);
}

void ArenaAnnouncement::OnTouch() {
    // Clearing the flag first lets only one touch reach Leave().
    if (std::exchange(isValidTryTouch, false)) Leave();
}

void ArenaAnnouncement::OnKeyBack() {
    if (!m_backWaits) return MenuScene::OnKeyBack();
    if (!CheckSceneWaitKey()) OnTouch();
}
