/*
 * Turns steps of a battle's flow into requests to the camera control that is shown. The control is
 * looked up anew and tested, so without one a request does nothing and its wait is 0.
 * `BringIntoSight` and `PushIn` say whether they asked for a move, and `LookAt` and `AimAttack`
 * derive their waits from that. Some calls belong in pairs: `Arrange(true)` saves the view that
 * `Arrange(false)` returns to, and `BeginTurn` saves a zoom for a raid boss that `LeaveRaidBoss`
 * brings back.
 */
#include "battle/camera/BattleView.h"

#include "battle/camera/InGameCamera.h"
#include "battle/camera/InGameCameraControl.h"
#include "battle/camera/ZP_CameraShakePresets.h"
#include "battle/camera/ZP_Test_FlotFallow.h"
#include "battle/field/GameManager.h"
#include "battle/flow/InGameManager.h"
#include "engine/base/Random.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scenes.h"
#include "state/account/SessionChoices.h"
#include "util/hero/InstantHero.h"

namespace BattleView {
namespace {

Ref<InGameCameraControl> Control() {
    return InGameCameraControl::GetInstance();
}

int MapID() {
    return InGameManager::Instance()->MapID();
}

StageGameCameraMovingType Moving() {
    return GameManager::GetInstance()->m_eCameraMoving;
}

/// False when the place is in sight already.
bool BringIntoSight(glm::vec3 place, float amount) {
    if (!Control() || !Control()->CheckOutScreen(place)) return false;
    Control()->SetTargetCamera(place, amount, true);
    return true;
}

/// False when the player wants a camera that stands still.
bool PushIn(bool atOnce) {
    if (!Control() || Moving() == StageGameCameraMovingType::None) return false;
    Control()->sZP_Test_FlotFallow->SetZoomPostion(false, atOnce);
    return true;
}

}  // namespace

void SetUp(bool isReplay) {
    if (!Control()) return;
    // The setting has to come first: the zoom below goes to the `MinScroll.z` that it loads. A
    // replay thus takes its limits from its own row, but its starting pan from the map's.
    Control()->UpdateCameraSetting(isReplay ? InGameCameraControl::REPLAY_SETTING : MapID());
    if (isReplay) Control()->UpdateCameraMinOrMaxZoom(MapID(), false);
}

void JumpToTarget() {
    if (Control()) Control()->InitTargetMoveCamera();
}

void Arrange(bool isBegun) {
    if (Control())
        isBegun ? Control()->InGameHeroArrangeStart(MapID()) : Control()->InGameHeroArrangeEnd(MapID());
}

float BeginTurn(const PlayerBase& unit) {
    if (!Control()) return 0;
    // Read before the next call asks for the opposite zoom, so the wait of 0.3 applies to a zoom
    // left over from earlier.
    bool wasPushedIn = Control()->sZP_Test_FlotFallow->bRunningZoom;
    Control()->sZP_Test_FlotFallow->SetZoomPostion(true, false);
    if (unit.m_sInstantHero->m_bossRaid) Control()->BossRaidTurnCamera(true, MapID());
    return wasPushedIn ? 0.3f : 0;
}

float LookAt(const PlayerBase& unit) {
    glm::vec3 place = unit.GetObject().WorldPosition();
    // A glide to a place off the screen stops 4 units short of it. A place in sight gets a nudge
    // of 0.5, which needs `All_Moving` here and automatic play in `SetTargetCamera`.
    if (BringIntoSight(place, 4)) return 0.6f;
    if (!Control() || Moving() != StageGameCameraMovingType::All_Moving) return 0;
    Control()->SetTargetCamera(place, 0.5f, false);
    return 0.3f;
}

void FollowWalk(glm::vec3 end, int fields) {
    // The length of the walk is also the distance at which the glide stops before its end. The
    // flag is set just when a glide was needed; a walk that ends in sight does not count as
    // followed.
    if (BringIntoSight(end, static_cast<float>(fields))) Control()->bUnitMoveCameraAnimation = true;
}

void EndWalk() {
    if (Control()) Control()->bUnitMoveCameraAnimation = false;
}

bool IsFollowingWalk() {
    return Control() && Control()->bUnitMoveCameraAnimation;
}

void LeaveRaidBoss(float delay) {
    // The map is read now, but the view to return from is read after the delay.
    if (Control()) Control()->StartRoutine(Control()->DelayBossRaidTurnCamera(delay, false, MapID()));
}

void BeginCutScene(PlayerBase& unit, const std::string& key, const Ref<PlayerBase>& target) {
    if (!Control()) return;
    if (target) BringIntoSight(target->GetObject().WorldPosition(), 2);
    Control()->PlayCutScene(&unit, key, true, true);
}

void EndCutScene(PlayerBase& unit) {
    if (Control()) Control()->PlayCutScene(&unit, "", false, true);
    PushIn(true);
}

float AimAttack(const PlayerBase& attacker, const Ref<PlayerBase>& target, int zoomChance) {
    bool isFar = target && BringIntoSight(target->GetObject().WorldPosition(), 2);
    bool isBossSkill = attacker.m_bBoss && attacker.getSkillSlot(attacker.m_nSelectSkillID) > 0;
    // Without the test for more than 0, a roll of 0 would let a chance of 0 pass. With a chance of
    // 30, rolls up to 30 succeed.
    bool isLucky = !isFar && attacker.m_bPlayerTeam && zoomChance > 0 && zoomChance >= Random::Range(0, 100);
    // A boss's skill pushes in even when the target was far; the lucky roll needs a target that is
    // in sight or missing. Where `PushIn` refuses, there is nothing to wait for.
    bool pushesIn = (isBossSkill || isLucky) && PushIn(false);
    return isFar || pushesIn ? 0.5f : 0;
}

void StopFollowing() {
    if (Control()) Control()->StopTargetCamera();
}

void RushToDeath(const PlayerBase& unit) {
    if (Control()) Control()->SetDeadTargetCamera(unit.GetObject().WorldPosition());
}

void ZoomOnDeath() {
    if (Control()) Control()->sZP_Test_FlotFallow->SetZoomPostion(true, false);
}

void Shake(const ShakeInstance& preset) {
    // The battle's rig rescales the preset before it shakes; a plain `Shaker` gets it as it is.
    if (auto camera = InGameCamera::GetInstance())
        camera->Shake(preset);
    else if (auto plain = Scenes::FindComponent<Shaker>())  // of a scene that is no battle
        plain->Shake(preset);
}

void ShakeByGrade(int grade) {
    using namespace ZP_CameraShakePresets;
    constexpr ShakeInstance GRADES[] = {Shaker_Grade01, Shaker_Grade02, Shaker_Grade03, Shaker_Grade04,
                                        Shaker_Grade05};
    // Grade 3 reads index 2. Grades outside the table, such as 0 or 6, shake nothing.
    if (grade >= 1 && grade <= std::ssize(GRADES)) Shake(GRADES[grade - 1]);
}

}  // namespace BattleView
