/*
 * Turns the cues of the battle into what is seen of each unit. UnitFigures listens to the cues and
 * hands each one to the UnitFigure on the unit's object, which is added on first use.
 * UnitAnimation is the main entry: it sets triggers and flags on the figure's animator and on the
 * body's, and sends further cues for sounds, effects and flashes. Yaw is kept on the unit's
 * object, while the model beneath it may slide or hover on its own. A walk locks further moves, so
 * each MOVE needs its END_MOVE.
 */
#include "battle/show/UnitFigure.h"

#include "battle/field/HudCues.h"
#include "battle/field/MapCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/Hex.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/ScreenCues.h"
#include "battle/show/IngameRewardGroupData.h"
#include "battle/show/StrikeCues.h"
#include "battle/show/scripts/ZP_VFX_UnitMotionGhosting.h"
#include "engine/base/Clock.h"
#include "engine/board/FigureOnBoard.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"
#include "engine/sound/Sounds.h"
#include "framework/AudioController.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "net/pvp/NetworkPVPManager.h"
#include "util/hero/InstantHero.h"

COMPONENT(UnitFigure, Component) FIELDS(lChangeUnitPrefab, lRaidBossCutsceneAniEffect);
COMPONENT(UnitFigures, Component);

namespace {

using FigureNode = DataHero_SkillBase::SkillEffectNodeType;
constexpr char GUARD_EFFECT[] = "Ef_guard_shield", SLEEP_EFFECT[] = "Ef_Debuff_Sleep",
               STUN_EFFECT[] = "ZP_Debuff_Stun";
constexpr float TO_THE_RIGHT = 90, TO_THE_LEFT = 270;

// Holds only while ATTACK1 to ATTACK8 stand next to each other in the enum.
bool IsAttackMotion(UnitAniType kind) {
    return kind >= UnitAniType::ATTACK1 && kind <= UnitAniType::ATTACK8;
}

std::string AttackTrigger(int number) {
    return "triggerAttack" + std::to_string(number);
}

/// The sounds of a walk, and of its end.
std::pair<std::string, std::string> FootSounds(const PlayerBase& unit) {
    // Without a path both names stay empty, and PlayIfNamed then plays nothing.
    if (unit.m_nCurrentMovePathCount < 1) return {};
    // A single step is never flown: with a path count of 1, a flying unit falls through to the
    // walking sounds.
    if (unit.m_nCurrentMovePathCount > 1 && unit.m_sInstantHero->GetFly() > 0)
        return {"Footstep_fly", "Footstep_landing"};
    if (unit.m_sMoveSound.empty()) return {"Footstep", "Footstep_Stop"};
    return {unit.m_sMoveSound + "_move", unit.m_sMoveSound + "_stop"};
}

bool IsOfRaidBoss(const PlayerBase& unit) {
    return unit.m_sInstantHero->m_bossRaid || unit.m_sInstantHero->m_bossRaidDummy;
}

/// A figure without frames of its death has those of its defence.
bool HasOwnDeath(const Figure& figure) {
    // Only the first frame of the first track is compared, so both clips need at least one track
    // with a frame. If either clip is missing, the figure counts as having no death of its own.
    Ptr<AnimationClip> death = figure.Clip("death"), defence = figure.Clip("defend");
    return death && defence && death->tracks[0].frames[0].text != defence->tracks[0].frames[0].text;
}

/// While a unit walks, neither a replay nor the other player gives a further order.
void LockMoves(bool isLocked) {
    g_Screen->ReplayMoveLock(isLocked);
    if (auto live = LiveSession()) live->SetMoveLock(isLocked);
}

// 0 is along +z and 90 along +x. atan2 gives -180 to 180, so 360 is added before the remainder: a
// way of (-1, 0, 0) gives -90, then 270, which is to the left.
float YawOf(glm::vec3 way) {
    return std::fmod(glm::degrees(std::atan2(way.x, way.z)) + 360, 360.f);
}

}  // namespace

void PlayIfNamed(const std::string& sound) {
    if (!sound.empty()) AudioController::PlayEffect(sound);
}

UnitFigure& UnitFigure::Of(PlayerBase& unit) {
    return *unit.GetObject().GetOrAdd<UnitFigure>();
}

void UnitFigure::OnCreate() {
    m_unit = GetObject().Get<PlayerBase>();
    // Where there are models for phases, the first is shown and the rest are switched off;
    // otherwise the child named "Model" serves.
    if (!lChangeUnitPrefab.empty()) return ShowPhase(0);
    UseModel(GetObject().Find("Model"));
}

void UnitFigure::UseModel(const Ref<Object>& model) {
    // The old animator is let go before m_animator changes, or the states of a hidden phase would
    // still reach OnStateEntered.
    if (m_animator) m_animator->stateEntered.Remove(this, &UnitFigure::OnStateEntered);
    m_model = model;
    auto figure = UtilFunction::FindChildByComponent<Figure>(model);
    m_animator = figure ? figure->GetObject().Get<Animator>() : nullptr;
    m_body = UtilFunction::FindChildByNameComponent<Animator>(model, "Body");
    if (m_animator) m_animator->stateEntered.Add(this, &UnitFigure::OnStateEntered);
}

// The model, its figure and its animator must all be there; unlike Trigger and Set, this does not
// test for them.
void UnitFigure::SetFigure(std::string_view figure) {
    m_model->FindIn<Figure>()->SetName(figure);
    m_animator->Rebind();
}

void UnitFigure::ShowPhase(int model) {
    // An empty list refuses every index, so a unit with a single model keeps it.
    if (model < 0 || model >= std::ssize(lChangeUnitPrefab)) return;
    Ref<Object> shown = lChangeUnitPrefab[size_t(model)];
    for (const Ref<Object>& each : lChangeUnitPrefab) each->SetActive(each == shown);
    UseModel(shown);
    // The yaw stays the same; this is for the new model's figure, which has yet to be told which
    // side it looks to.
    SetYaw(Yaw());
}

void UnitFigure::OnStateEntered(std::string state) {
    // exchange returns the state before this one, so only a direct step from Damage to Idle starts
    // the slow turn back to rest.
    if (std::exchange(m_state, state) == "Damage" && state == "Idle") CorrectionPlayerRotation(false);
}

void UnitFigure::Trigger(std::string_view name) {
    if (m_animator) m_animator->SetTrigger(name);
}

void UnitFigure::Set(std::string_view name, bool value) {
    if (m_animator) m_animator->SetBool(name, value);
    if (!m_body) return;
    m_body->SetBool(name, value);
    if (name != "boolDie") return;
    // Without death frames of its own, the body has to show the fall: a boss slumps, others
    // topple. When boolDie is cleared, both flags are cleared with it.
    bool falls = value && !HasOwnDeath(*m_model->FindIn<Figure>());
    m_body->SetBool("boolTopples", falls && !m_unit->m_bBoss);
    m_body->SetBool("boolSlumps", falls && m_unit->m_bBoss);
}

void UnitFigure::MoveBody(std::string_view trigger) {
    if (m_body && !m_unit->CheckRoatationHold()) m_body->SetTrigger(trigger);
}

// The unit must already stand at its new place, since the way is measured from there. A model
// without the ghosting component does not slide at all.
void UnitFigure::SlideFrom(glm::vec3 place) {
    constexpr float SECONDS = 0.22f;
    glm::vec3 way = place - GetObject().WorldPosition();
    auto ghosts = UtilFunction::FindChildByComponent<ZP_VFX_UnitMotionGhosting>(m_model);
    if (!ghosts || way == glm::vec3(0)) return;
    m_model->SetWorldPosition(place);  // at once: the blow that pushed it is seen there
    StartRoutine(UtilFunction::Animate(0, SECONDS, [=, this](float t) {
        // The rest of the way shrinks with the square: all of it at t = 0, a quarter at 0.5, none
        // at 1. The unit's position is read anew at each step, so the model still ends on the unit
        // if that moves meanwhile.
        m_model->SetWorldPosition(GetObject().WorldPosition() + way * (1 - t) * (1 - t));
        if (t == 0 || t == 1) ghosts->ghostOnOff(t == 0);
    }));
}

void UnitFigure::ShowEffect(const std::string& name, bool isShown, FigureNode node) {
    // The effect is switched off first in either case, and then asked for anew only if it is to be
    // seen.
    g_Show->BuffEffectActive(m_unit, name, false);
    if (isShown) g_Show->ShowBuffEffect(m_unit, 0, name, node);
}

// Goes by the state that the animator is in, not by the flag boolGuard that leads to it.
bool UnitFigure::IsGuarding() const {
    return m_animator && m_animator->StateName() == "Guard";
}

void UnitFigure::UnitAnimation(UnitAniType eAnitype, bool bMoveDead) {
    using enum UnitAniType;
    // Attacks wind the body up and the other motions release it; either way the unit loses its
    // outline.
    auto act = [&](std::string_view trigger) {
        Trigger(trigger);
        MoveBody(IsAttackMotion(eAnitype) ? "triggerWindUp" : "triggerRelease");
        g_Show->SetCurrentTurnOutLineEffect(m_unit, false);
    };
    // Returns before the way points are cleared, so in a live session a walk leaves them standing,
    // while any other motion removes them.
    if (eAnitype == MOVE) return Walk();
    if (LiveSession()) OverlayManager::ClearWayPointIndicator();
    // The enum's own value becomes the number in the trigger's name, so renumbering UnitAniType
    // would pick other motions.
    if (IsAttackMotion(eAnitype)) return act(AttackTrigger(static_cast<int>(eAnitype)));
    if (eAnitype >= FORWARD && eAnitype <= DOWN_BACK) {  // the steps of a big unit are its later attacks
        // FORWARD gives triggerAttack3, the value after it triggerAttack4, and so on up to
        // DOWN_BACK. The order of these values must match that of the clips.
        Trigger(AttackTrigger(3 + static_cast<int>(eAnitype) - static_cast<int>(FORWARD)));
        if (!m_unit->m_sMoveSound.empty()) PlayIfNamed(m_unit->m_sMoveSound + "_move");
        return;
    }
    switch (eAnitype) {
        case SKILL1:
            return act("triggerSkill");
        case PHASE1:
            return act("triggerPhase1");
        case PHASE2:
            return act("triggerPhase2");
        case START_IDLE:
            return Trigger("triggerStart");
        case GUARD:
            // Guard and groggy exclude each other: this clears the one, and Stagger ends the
            // other.
            Set("boolGroggy", false);
            [[fallthrough]];
        case END_GUARD:
            Set("boolGuard", eAnitype == GUARD);
            return ShowEffect(GUARD_EFFECT, eAnitype == GUARD, FigureNode::CHILD_FOOT);
        case GROGGY:
            return Stagger();
        case VICTORY:
            // A winner drops its guard, and by falling through also its stagger with the effects
            // of stun and sleep.
            UnitAnimation(END_GUARD, true);
            Set("boolVictory", true);
            [[fallthrough]];
        case END_GROGGY:
            Set("boolGroggy", false);
            ShowEffect(STUN_EFFECT, false);
            return ShowEffect(SLEEP_EFFECT, false);
        case DAMAGE:
            // A guarding figure keeps its pose, but its body still recoils and the unit still
            // flashes.
            if (!IsGuarding()) Trigger("triggerDamage");
            MoveBody("triggerRecoil");
            return g_Show->SetDamageMaterialRange(m_unit, 1);
        case END_MOVE:
            return StopWalking();
        case DIE:
            return Die(bMoveDead);
        default:
            return;
    }
}

// The four short names take the same path as the enum, with its sounds and effects, and for them
// bIsReset has no say. "Die" lets the body sink. Any other name is played directly as a state.
void UnitFigure::UnitAnimation(std::string_view ActionName, bool bIsReset) {
    if (ActionName == "Go") return UnitAnimation(UnitAniType::MOVE, true);
    if (ActionName == "Damage") return UnitAnimation(UnitAniType::DAMAGE, true);
    if (ActionName == "Atk") return UnitAnimation(UnitAniType::ATTACK1, true);
    if (ActionName == "Die") return UnitAnimation(UnitAniType::DIE, true);
    if (!m_animator) return;
    if (bIsReset) m_animator->Rebind();
    m_animator->Play(ActionName);
}

void UnitFigure::Walk() {
    // Locked before the branch for raid bosses, because StopWalking unlocks for them too.
    LockMoves(true);
    if (IsOfRaidBoss(*m_unit)) return RaidMoveAnimation();
    PlayIfNamed(FootSounds(*m_unit).first);
    Set("boolGo", true);
}

void UnitFigure::RaidMoveAnimation() {
    if (m_unit->m_lMoveHexs.empty()) return;
    // Only the first step of the path picks the motion. A way with x = 1 and z = -2 gives
    // "triggerGoBackDown"; with x = 0 it is plain "triggerGo", whatever z is.
    glm::vec3 way = m_unit->m_lMoveHexs.front()->WorldPosition() - m_unit->m_sBeforeMoveHex->WorldPosition();
    std::string trigger = way.x > 0 ? "triggerGoBack" : "triggerGo";
    if (way.x != 0 && way.z != 0) trigger += way.z > 0 ? "Up" : "Down";
    Trigger(trigger);
    if (!m_unit->m_sMoveSound.empty()) PlayIfNamed(m_unit->m_sMoveSound + "_move");
}

void UnitFigure::StopWalking() {
    if (m_animator && m_animator->GetBool("boolGo")) {
        // The names are worked out again, so the path count must still be what it was in Walk for
        // the same sound to be stopped.
        auto [walking, stopping] = FootSounds(*m_unit);
        Sounds::Stop(walking);
        PlayIfNamed(stopping);
        Set("boolGo", false);
    }
    // Outside the condition, since a raid boss walks by triggers and never sets boolGo in Walk,
    // yet has locked the moves.
    LockMoves(false);
}

void UnitFigure::Stagger() {
    if (m_animator && m_animator->GetBool("boolDie")) return;
    const InstantHero& hero = *m_unit->m_sInstantHero;
    // Stun goes before sleep: a unit with both shows the stun. One effect is switched on below and
    // the other off, so the two are not seen together.
    bool sleeps = hero.m_nState_stun < 1 && hero.m_nState_sleep >= 1;
    UnitAnimation(UnitAniType::END_GUARD, true);
    Set("boolGroggy", true);
    ShowEffect(SLEEP_EFFECT, sleeps, FigureNode::CHILD_HEAD);
    ShowEffect(STUN_EFFECT, !sleeps, FigureNode::CHILD_HEAD);
}

void UnitFigure::Die(bool sinks) {
    // Ends the guard while the animator still reports it, so that the shield effect goes as well.
    if (IsGuarding()) UnitAnimation(UnitAniType::END_GUARD, true);
    PlayIfNamed(m_unit->m_sDeadSound);
    g_Show->SetCurrentTurnOutLineEffect(m_unit, false);
    g_Show->InitMyAttackSkillEffect(m_unit);
    g_Show->InitTargetSkillEffect(m_unit);
    g_Map->showAutoTargetEffect(m_unit, false);
    Set("boolDie", true);
    g_Show->SetDamageMaterialRange(m_unit, 2);
    RewardItemDrop(m_unit);
    // Only a sinking body moves down, changes its scale and loses its shadow, a second later. The
    // dust of its death is asked for after 0.9 seconds, just before that. Otherwise it stays where
    // it fell.
    if (sinks) {
        StartRoutine(UtilFunction::MoveRoutine(1, 0.5f, m_unit, 0, -1, 0, 0));
        StartRoutine(UtilFunction::PlayerScaleRoutine(1.15f, 0.2f, 0, m_unit));
        StartRoutine(ShowShadowLater(1, false));
        if (m_model) g_Strike->showDeadEffect(0.9f, "Ef_Dead", m_unit, "");
    }
    g_Hud->DeadUnit(m_unit);
}

// Changes the pose alone, without the sounds, rewards and cues of Die. Lying down first clears
// groggy and guard; getting up only clears boolDie.
void UnitFigure::ReviveDeadAnimation(bool liesDown) {
    if (m_unit->m_bTowerHero || m_unit->m_sInstantHero->m_bossRaidDummy) return;
    if (liesDown) {
        Set("boolGroggy", false);
        Set("boolGuard", false);
    }
    Set("boolDie", liesDown);
}

bool UnitFigure::PlayEntrance() {
    std::vector<std::string> parameters =
        m_animator ? m_animator->ParameterNames() : std::vector<std::string>();
    // An entrance is known by "triggerStart" being the animator's first parameter, so the order of
    // the parameters matters.
    if (parameters.empty() || parameters.front() != "triggerStart") return false;
    StartRoutine(ShowShadowLater(0, false));
    StartRoutine(ShowShadowLater(1.5f, true));
    UnitAnimation(UnitAniType::START_IDLE, true);
    return true;
}

Routine UnitFigure::ShowShadowLater(float seconds, bool isShown) {
    if (seconds > 0) co_await Seconds(seconds);
    // The figure is looked up after the wait, so the shadow changed is that of the model shown by
    // then.
    if (auto figure = UtilFunction::FindChildByComponent<FigureOnBoard>(m_model)) figure->ShowShadow(isShown);
}

void UnitFigure::DisableRaidBossCutsceneAniEffect() {
    for (const Ref<Object>& effect : lRaidBossCutsceneAniEffect) UtilFunction::SetActiveObject(effect, false);
}

Routine UnitFigure::Attack(Ref<UnitFigure> figure, UnitAniType kind) {
    constexpr double LONGEST_SWING =
        3;  // a clip that says nothing, or is cut short, must not stop the battle
    // Counted before the motion starts, so that a blow landing at once is not missed. LandBlow
    // raises the count, which ends the wait below.
    int blows = figure->m_blows;
    figure->UnitAnimation(IsAttackMotion(kind) ? kind : UnitAniType::ATTACK1, true);
    // With no animator or no attack clip nothing would ever call the blow, so the caller goes on
    // at once.
    if (!figure->m_animator || figure->m_animator->ClipLength("attack") <= 0) co_return;
    double until = Clock::GameTime() + LONGEST_SWING;
    while (figure && figure->m_blows == blows && Clock::GameTime() < until) co_await NextFrame();
}

float UnitFigure::Yaw() const {
    return YawOf(GetObject().Rotation() * glm::vec3(0, 0, 1));
}

void UnitFigure::SetYaw(float degrees) {
    glm::vec3 seenAt = m_model ? m_model->WorldPosition() : glm::vec3();  // it may be sliding
    GetObject().SetRotation(glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0)));
    // Turning the object would swing a model that is off its centre around it, so the model is put
    // back where it was seen.
    if (m_model) m_model->SetWorldPosition(seenAt);
    if (auto figure = UtilFunction::FindChildByComponent<Figure>(m_model))
        figure->SetLooksLeft(degrees > 180);
}

void UnitFigure::updateAttackRotation(bool bFilp) {
    // A slow turn still running would go on writing the rotation over this one. The hold is not
    // tested here, so callers must do it.
    UtilFunction::SetUI_StopCoroutine(m_sCorrectionRotationCoroutine);
    SetYaw(bFilp ? TO_THE_RIGHT : TO_THE_LEFT);
}

void UnitFigure::updateAttackRotation(const PlayerBase& sTarget) {
    if (sTarget.m_bPlayerTeam != m_unit->m_bPlayerTeam)
        LookAlong(sTarget.GetObject().WorldPosition() - GetObject().WorldPosition());
}

void UnitFigure::LookAlong(glm::vec3 way) {
    if (m_unit->CheckRoatationHold() || std::abs(way.x) < 0.01f) return;  // straight up, a figure has no side
    UtilFunction::SetUI_StopCoroutine(m_sCorrectionRotationCoroutine);
    // A way of (-3, 0, 3) gives 315 degrees, and SetYaw makes the figure look left because that is
    // above 180.
    SetYaw(YawOf(way));
}

void UnitFigure::TurnTowards(glm::vec3 way, float share) {
    if (m_unit->CheckRoatationHold()) return;
    glm::quat goal = glm::angleAxis(glm::radians(YawOf(way)), glm::vec3(0, 1, 0));
    // Turns the object only: the figure's side is left as it was, and the share is capped at 1 so
    // that it does not turn past the goal.
    GetObject().SetRotation(glm::slerp(GetObject().Rotation(), goal, std::min(share, 1.f)));
}

void UnitFigure::CorrectionPlayerRotation(bool bMove) {
    Ref<PlayerManager> units = PlayerManager::GetInstance();
    if (!m_animator || m_unit->CheckRoatationHold() || !units) return;
    // Half the circle belongs to each side, split as in SetYaw, so the correction never flips the
    // figure.
    bool toTheRight = Yaw() <= 180;
    if (bMove) return updateAttackRotation(toTheRight);

    constexpr float FURTHEST_OFF = 70;
    float rest = toTheRight ? TO_THE_RIGHT : TO_THE_LEFT;
    UtilFunction::SetUI_StopCoroutine(m_sCorrectionRotationCoroutine);
    // More than 70 degrees off, the unit stays as it is: at a yaw of 15 it is 75 from the right
    // and is left alone, at 30 it is 60 off and turns to 90.
    if (std::abs(Yaw() - rest) > FURTHEST_OFF) return;
    m_sCorrectionRotationCoroutine =
        StartRoutine(UtilFunction::PlayerRotationRoutine(0, units->m_nHeroRotationDelay, rest, m_unit));
}

void UnitFigure::StopCorrectionPlayerRotation() {
    CorrectionPlayerRotation(true);
}

void UnitFigure::Hover(float height, float share) {
    // Goes part of the way from the present height, so repeated calls ease towards it. The
    // sideways offset is set to 0 each time, which cuts short any slide.
    if (m_model) m_model->SetPosition({0, glm::mix(m_model->Position().y, height, std::min(share, 1.f)), 0});
}

float UnitFigure::GlideSeconds() const {
    // The longer of the two clips counts; the 0 keeps a negative length from getting out.
    return m_animator ? std::max({m_animator->ClipLength("go"), m_animator->ClipLength("run"), 0.f}) : 0;
}

void UnitFigures::OnEnable() {
    Listen(g_Show->UnitAnimation, &UnitFigures::OnAnimation);
    Listen(g_Show->updateAttackRotation, &UnitFigures::OnTurnTo);
    Listen(g_Show->ReviveDeadAnimation, &UnitFigures::OnRevive);
    Listen(g_Show->PhaseChanged, &UnitFigures::OnPhase);
    Listen(g_Show->UnitPlaced, &UnitFigures::OnUnitPlaced);
}

void UnitFigures::OnAnimation(Ref<PlayerBase> unit, UnitAniType kind, bool sinks) {
    if (unit) UnitFigure::Of(*unit).UnitAnimation(kind, sinks);
}

void UnitFigures::OnTurnTo(Ref<PlayerBase> unit, Ref<PlayerBase> target) {
    if (unit && target) UnitFigure::Of(*unit).updateAttackRotation(*target);
}

void UnitFigures::OnRevive(Ref<PlayerBase> unit, bool liesDown) {
    UnitFigure::Of(*unit).ReviveDeadAnimation(liesDown);
}

void UnitFigures::OnPhase(Ref<PlayerBase> unit, int model) {
    UnitFigure::Of(*unit).ShowPhase(model);
}

void UnitFigures::OnUnitPlaced(Ref<PlayerBase> unit) {
    // A share of 1 puts the model on the ground at once, whatever height it had before.
    UnitFigure::Of(*unit).Hover(0, 1);
}
