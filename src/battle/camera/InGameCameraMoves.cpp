// The moves that the battle stages: overviews, the last death, cut scenes.
#include "battle/camera/InGameCameraControl.h"
#include "battle/camera/ZP_Test_FlotFallow.h"
#include "battle/camera/ZP_VFX_SkillCamera.h"
#include "battle/field/GameManager.h"
#include "battle/field/HudCues.h"
#include "battle/field/MapCues.h"
#include "battle/field/ShowCues.h"
#include "battle/flow/BattleParts.h"
#include "battle/terrain/InGameMapBlock.h"
#include "battle/terrain/InGameMapStage.h"
#include "data/stage/DataStage_Mapcamera.h"
#include "engine/base/Clock.h"
#include "engine/board/BoardCamera.h"
#include "engine/board/BoardLight.h"
#include "engine/motion/Animator.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "state/stage/BattleResultData.h"

// Lets the moves also run where there is no `GameManager`.
static void SetPlayStatusOfGame(GamePlayStutas status) {
    if (auto game = GameManager::GetInstance()) game->SetGamePlayStatus(status);
}

// Overviews.

std::optional<glm::vec3> InGameCameraControl::Overview(int mapId) const {
    // Takes no default row, unlike `UpdateCameraSetting`. The overview is the map's starting pan
    // at the lowest allowed zoom, the farthest back.
    auto setting = DataStage_Mapcamera::Instance()->FindResource(mapId);
    if (!setting) return {};
    return glm::vec3(setting->excelData.start_x, setting->excelData.start_y, MinScroll.z);
}

Routine InGameCameraControl::MoveViewPoint(glm::vec3 to, float unitsPerSecond) {
    const glm::vec3 from = GetMoveAndZoomCamera();
    // Clamped before the duration is computed. Otherwise the move would reach a limit early and
    // then stand still for the rest of its time.
    to = glm::clamp(to, MinScroll, MaxScroll);
    // The speed covers pan and zoom together: 30 units take 0.3 s at 100 and 1.5 s at 20. `from`
    // was read when the move was requested, so a pan made meanwhile is overwritten.
    return UtilFunction::Animate(0, glm::distance(from, to) / unitsPerSecond,
                                 [=, this](float share) { SetMoveAndZoomCamera(glm::mix(from, to, share)); });
}

Routine InGameCameraControl::LerpToPoint(glm::vec3 viewPoint) {
    return MoveViewPoint(viewPoint, 100);
}

Routine InGameCameraControl::BossRaidLerpToPoint(glm::vec3 viewPoint) {
    return MoveViewPoint(viewPoint, 20);
}

void InGameCameraControl::InGameHeroArrangeStart(int mapId) {
    auto overview = Overview(mapId);
    if (!overview) return;
    // Saved before the move starts. A second start without an end in between would save the
    // overview, or a point on the way to it, as the view to return to.
    prevInGameCameraPos = GetMoveAndZoomCamera();
    StartRoutine(LerpToPoint(*overview));
}

void InGameCameraControl::InGameHeroArrangeEnd(int mapId) {
    if (Overview(mapId)) StartRoutine(LerpToPoint(prevInGameCameraPos));
}

void InGameCameraControl::InGameUnitInfoStatus(bool isShown, int mapId) {
    if (isShown)
        InGameHeroArrangeStart(mapId);
    else
        StartRoutine(LerpToPoint(prevInGameCameraPos));
}

void InGameCameraControl::UpdateCameraMinOrMaxZoom(int mapId, bool isMax) {
    // Zooms are below 0, so `MaxScroll.z` is the nearest and `MinScroll.z` the farthest.
    if (auto overview = Overview(mapId))
        StartRoutine(LerpToPoint({glm::vec2(*overview), isMax ? MaxScroll.z : MinScroll.z}));
}

void InGameCameraControl::BossRaidTurnCamera(bool isStart, int mapId) {
    auto overview = Overview(mapId);
    if (!overview) return;
    if (isStart) prevInGameCameraPos = GetMoveAndZoomCamera();
    // On the way back just the zoom is restored; the pan stays where it is by then, unlike after
    // `InGameHeroArrangeEnd`.
    const glm::vec3 zoomedBack(glm::vec2(GetMoveAndZoomCamera()), prevInGameCameraPos.z);
    StartRoutine(BossRaidLerpToPoint(isStart ? *overview : zoomedBack));
}

Routine InGameCameraControl::DelayBossRaidTurnCamera(float delay, bool isStart, int mapId) {
    co_await Seconds(delay);
    // Runs after the wait, so the pan it keeps is the one at that moment.
    BossRaidTurnCamera(isStart, mapId);
}

Routine InGameCameraControl::TestMoveLerpToPoint(glm::vec3 target, bool changesX, bool changesY) {
    const glm::vec3 from = GetMoveAndZoomCamera();
    // The target's height above the ground counts as y and its depth with 0.7: y 2 and z 10 give
    // 9. An axis that does not change keeps its present value, as does the zoom.
    const glm::vec3 wanted(changesX ? target.x : from.x, changesY ? target.y + 0.7f * target.z : from.y,
                           from.z);
    const glm::vec3 to = glm::clamp(wanted, MinScroll, MaxScroll);
    auto show = [=, this](float share) { SetMoveAndZoomCamera(glm::mix(from, to, share)); };
    // The duration passed on grows with the time scale: 0.1 at 1, and 0.2 at 2.
    co_await UtilFunction::Animate(0, 0.1f * Clock::TimeScale(), show);
    // Play is resumed after the move has ended; stopping this routine earlier would leave the
    // status as it was.
    SetPlayStatusOfGame(GamePlayStutas::Play);
}

// The last death.

Routine InGameCameraControl::FinishMoveLerpToPoint(glm::vec3 place) {
    return RushTo(GetObject().WorldPosition(), place, 13,
                  [this](glm::vec3 at) { GetObject().SetWorldPosition(at); });
}

void InGameCameraControl::RushToDeath(glm::vec3 place) {
    // A glide still running would go on pulling the rig to `camTarget` in `OnUpdate`, against the
    // rush.
    m_glide.Stop();
    // Less the player's pan, or the close-up would look at the grass beside it.
    const glm::vec3 pan = Movecamera->Position() * glm::vec3(1, 0, 1);
    // A death at x 10 with a pan of 3 sends the rig to 7, so that both together arrive at 10. The
    // height of the pan is left out.
    StartRoutine(FinishMoveLerpToPoint(place - pan));
    Ref<GameManager> game = GameManager::GetInstance();
    if (!game) return;
    game->SetGamePlayStatus(GamePlayStutas::NoTouch);
    // The end time is taken as the rush begins, so the rush does not count as part of the battle.
    game->m_sBattleResultData->nRecordEndTime = PlayTicks();
}

void InGameCameraControl::SetDeadTargetCamera(glm::vec3 place) {
    // Each of the three death moves has a flag of its own, so it blocks its own repetition but not
    // the other two.
    if (std::exchange(bDeadAnimation, true)) return;
    // The rig keeps its height, or it would rise or sink to that of the unit.
    RushToDeath({place.x, GetObject().WorldPosition().y, place.z});
    sZP_Test_FlotFallow->DeadZoom();
    // A camera without an animator goes through the rush and the zoom, but skips the finish.
    if (Ref<Animator> finish = camera->GetObject().FindIn<Animator>()) {
        finish->SetEnabled(true);
        finish->SetTrigger("Finish");
    }
}

void InGameCameraControl::SetDeadMoveTargetCamera(glm::vec3 place) {
    if (!std::exchange(bDeadMoveAnimation, true))
        RushToDeath({place.x, GetObject().WorldPosition().y, place.z});
}

void InGameCameraControl::DeadCameraMove(glm::vec3 place) {
    if (std::exchange(m_bShowDeadCamera, true)) return;
    // Passes the place on as it is, so here the rig also takes over its height.
    RushToDeath(place);
    SetFrontBGEnable(false);
}

// Cut scenes.

void InGameCameraControl::PlayCutScene(const Ref<PlayerBase>& unit, const std::string& animationKey,
                                       bool play, bool darkensLand, float timeScale) {
    // An easing left from an earlier scene would keep writing the time scale, against the new
    // scene's pace or the speed that `EndCutScene` restores. Starting without a unit does no more
    // than this; ending works without one.
    if (m_timeEase) m_timeEase->Stop();
    if (!play)
        EndCutScene(unit);
    else if (unit)
        StartCutScene(unit, animationKey, darkensLand, timeScale);
}

void InGameCameraControl::StartCutScene(const Ref<PlayerBase>& unit, const std::string& animationKey,
                                        bool darkensLand, float timeScale) {
    // Only what comes after the scene shows it: from black, the board would look broken for a moment.
    constexpr Color DUSK{0.7f, 0.7f, 0.7f, 1};
    g_Map->ShowCutSceneSkillInfo(unit->m_nSelectSkillID);
    g_Show->SetCurrentTurnOutLineEffect(unit, false);
    SetPlayStatusOfGame(GamePlayStutas::NoTouch);
    Ref<InGameMapBlock> land = InGameMapStage::Land();
    if (land && land->gameEnvAnimator) {
        land->gameEnvAnimator->SetBool("ThunderOn", false);
        land->gameEnvAnimator->SetEnabled(false);
    }
    // The previous scene's light may still be returning, over 0.6 s. It would brighten the land
    // again while this scene plays.
    if (m_lightReturn) m_lightReturn->Stop();
    // Dims from the land's own colour, not the present one, so scenes in quick succession do not
    // darken it further: 1 becomes 0.7 each time.
    if (land && land->gameEnvLight && darkensLand) land->gameEnvLight->color = land->envColor * DUSK;
    SetSkillCamera(unit, animationKey);

    // A scale of 0.1 or less, the default 0 among them, means easing instead of a fixed pace.
    if (timeScale > 0.1f) {
        Clock::SetTimeScale(timeScale);
    } else {
        Ref<GameManager> game = GameManager::GetInstance();
        // A battle that runs faster than its default keeps some of that: from 2 with a default of
        // 1, time eases to 1.2, otherwise to 1.
        const float now = Clock::TimeScale(), usual = game && now > game->m_nDefaultTimeScale ? 1.2f : 1;
        m_timeEase = StartRoutine(UtilFunction::TimeScaleRoutine(0, 0.15f, now, usual));
    }
    g_Hud->DisableUnitMessage();
    SetFrontBGEnable(false);
}

void InGameCameraControl::EndCutScene(const Ref<PlayerBase>& unit) {
    SetPlayStatusOfGame(GamePlayStutas::Play);
    EndSkillCamera();
    // Gives the battle its speed back after the pace of the scene. `PlayCutScene` has already
    // stopped the easing, so nothing changes it afterwards.
    g_Map->UpdateGameSpeed();
    if (Ref<InGameMapBlock> land = InGameMapStage::Land())
        m_lightReturn = StartRoutine(UtilFunction::LightColorRoutine(
            0, 0.6f, land->envColor, land->gameEnvLight, land->gameEnvAnimator));
    if (unit) g_Show->InitMyAttackSkillEffect(unit);
    SetFrontBGEnable(true);
}

void InGameCameraControl::SetSkillCamera(const Ref<PlayerBase>& unit, const std::string& animationKey) {
    // The battle's camera goes off just when the second one reports that it took over; otherwise
    // it stays on and keeps showing the board.
    camera->SetEnabled(!m_sCameraCutscene->SetSkillCamera(unit, animationKey));
}

void InGameCameraControl::EndSkillCamera() {
    // Switched on before the second camera ends, so there is no moment without a picture.
    camera->SetEnabled(true);
    m_sCameraCutscene->EndSkillCamera();
}

void InGameCameraControl::SetFrontBGEnable(bool isShown) {
    UtilFunction::SetActiveObject(sFrontIngameBG, isShown);
}
