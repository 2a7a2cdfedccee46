/*
 * Keeps the scroll position of the world map, the arrow and the title in the menu bar in step with
 * bLastWorldMapUp. Draw restores the remembered place once per component and then settles which
 * half is shown. The arrow starts a timed scroll, while a drag by the player reaches SetHalf
 * through the scroll listener. During the timed scroll m_isMoving shuts out both Draw's later
 * steps and the listener.
 */
#include "menus/adventure/map/WorldArrow.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/lobby/ZiVuriLobbyMenu.h"
#include "state/stage/PreLocalStatus.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

COMPONENT(WorldArrow, Component)
FIELDS(sScollRect, button_WorldArrow, m_arrowMark, fSpeed_scrollContent)
HANDLERS(OnButton_WorldArrow) NEEDS(sScollRect, button_WorldArrow, m_arrowMark);

static Static<float> s_lastPlace;  // where the player has left the map
// The same name must be added and removed, or the scene would go on waiting after the move.
static constexpr char MOVE_WAIT_NAME[] = "ZiVuriScreen_Area.WaitMoveWorldArrow";

void WorldArrow::OnEnable() {
    Listen(sScollRect->change, &WorldArrow::ListenerMethod_ScrolRect);
}

// Leaving in the middle of a move must still release the wait. The place is saved only after Draw
// has set it, otherwise an untouched scroll view would overwrite the remembered one.
void WorldArrow::OnDisable() {
    if (m_isMoving) EndMove();
    if (m_isPlaced) *s_lastPlace = sScollRect->Position(1);
}

void WorldArrow::Draw() {
    bool isOpen = IsStageCleared(c_season1LastStage);
    button_WorldArrow->SetActive(isOpen && !m_isMoving);
    sScollRect->SetDirections(false, isOpen);
    if (m_isMoving) return;
    bool isUp = isOpen && g_SelectStageInfo->bLastWorldMapUp;
    // Done on the first Draw alone, so later redraws do not pull the map away from where the
    // player has scrolled. It has to precede the comparison below, which reads the position.
    if (!std::exchange(m_isPlaced, true)) sScollRect->SetPosition(1, isOpen ? *s_lastPlace : 0);
    // When place and remembered half disagree, the half wins: a saved 0.7 with bLastWorldMapUp
    // false jumps to 0.
    isUp == IsInUpperHalf() ? SetHalf(isUp) : Move_WorldArrow(isUp, false);
}

bool WorldArrow::IsInUpperHalf() const {
    return sScollRect->Position(1) > 0.5f;
}

void WorldArrow::SetHalf(bool isUp) {
    constexpr int FIRST_SEASON = 90951, SECOND_SEASON = 90952;
    g_SelectStageInfo->bLastWorldMapUp = isUp;
    m_arrowMark->SetScale({1, isUp ? -1 : 1, 1});
    if (auto bar = ZiVuriLobbyMenu::Instance()) bar->SetMenuName(GetMsg(isUp ? SECOND_SEASON : FIRST_SEASON));
}

// The half is switched before the scroll begins, so title and arrow show the target at once.
void WorldArrow::Move_WorldArrow(bool isWorldUp, bool isMovveScroll) {
    SetHalf(isWorldUp);
    if (isMovveScroll)
        StartRoutine(WaitMoveWorldArrow(isWorldUp ? 1 : 0));
    else
        sScollRect->SetPosition(1, isWorldUp ? 1 : 0);
}

void WorldArrow::OnButton_WorldArrow() {
    Move_WorldArrow(!g_SelectStageInfo->bLastWorldMapUp, true);
}

Routine WorldArrow::WaitMoveWorldArrow(float target) {
    m_isMoving = true;
    button_WorldArrow->SetActive(false);
    SSSceneManager::AddWaitSceneCoroutine(MOVE_WAIT_NAME);
    for (float place = sScollRect->Position(1); place != target;) {
        co_await NextFrame();
        float step = Clock::Delta() / std::max(fSpeed_scrollContent, 0.01f);
        // Steps toward the target and lands on it exactly, which is what lets the loop end on an
        // equality test. With 0.5 seconds for the way, a frame of 0.1 seconds moves 0.2; from 0.9
        // the clamp stops at 1.
        place = std::clamp(target, place - step, place + step);
        sScollRect->SetPosition(1, place);
    }
    EndMove();
}

void WorldArrow::EndMove() {
    m_isMoving = false;
    button_WorldArrow->SetActive(true);
    SSSceneManager::RemoveWaitSceneCoroutine(MOVE_WAIT_NAME);
}

void WorldArrow::ListenerMethod_ScrolRect() {
    // During a timed scroll the position is still in the old half, and reacting to it would turn
    // the choice back.
    if (m_isMoving || !sScollRect->IsVertical() || SSSceneManager::CheckSceneWaitKey()) return;
    if (IsInUpperHalf() != g_SelectStageInfo->bLastWorldMapUp) SetHalf(IsInUpperHalf());
}
