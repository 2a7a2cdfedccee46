/*
 * Each frame `OnUpdate` first takes out the dead, then hands the current unit to `Step`, which
 * picks one action from its state. A walk goes field by field through `Walk` and `Stride`, or in
 * one glide, shortening `m_lMoveHexs` until `Arrive` puts the unit on its last field. A unit led
 * by a player then gets a new state there; one played by the computer stays in `MOVEING` with an
 * empty path, so that the next frame's `Step` calls `EndWalk`. Passing ends in `AskForTurnOver`,
 * which hands over to `TurnFlow`.
 */
#include "battle/flow/UnitActions.h"

#include "battle/ai/AITest.h"
#include "battle/camera/BattleView.h"
#include "battle/field/FlowCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/MapRanges.h"
#include "battle/field/map/MapTargets.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/SimpleUnits.h"
#include "battle/flow/TurnFlow.h"
#include "battle/rules/UnitOrders.h"
#include "battle/show/UnitFigure.h"
#include "data/main/DataMain_Config.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/TimedRoutines.h"
#include "net/pvp/NetworkPVPManager.h"
#include "util/hero/InstantHero.h"

COMPONENT(UnitActions, Component);

namespace {

using Distance = DataHero_SkillBase::SkillDistance_Type;

// Without a row for the selected skill it counts as `Equal_Range_Target`, so such a unit never
// strikes from anywhere.
Distance DistanceOfSkill(const PlayerBase& unit) {
    auto skill = DataHero_SkillBase::Instance()->FindResource(unit.m_nSelectSkillID);
    return skill ? static_cast<Distance>(skill->excelData.distance_type) : Distance::Equal_Range_Target;
}

/// Its targets were drawn before it walked, and it strikes them from anywhere.
bool StrikesFromAnywhere(const PlayerBase& unit) {
    Distance distance = DistanceOfSkill(unit);
    return distance >= Distance::RandomMove_NoRange_SelectTarget_1 &&
           distance <= Distance::RandomMove_NoRange_SelectTarget_3;
}

// `Step` comes here in each frame in which the unit's state is `PASS`. The flag lets only the
// first call through; otherwise every frame would record another pass and start another delayed
// end of the turn.
void AskForTurnOver(PlayerBase& unit) {
    if (std::exchange(unit.m_bFlagClickPassTurn, true)) return;
    g_Flow->AddActionData_Pass(&unit);
    auto delay = static_cast<float>(DataMain_Config::GetConfigValue("c_ingame_turn_end_delay"));
    TurnFlow::GetInstance()->DelayTurnOver(delay, false);
}

/// Whom it was to attack after its walk; empty when it had no such order.
Ref<PlayerBase> ReadyTarget(const PlayerBase& unit) {
    return unit.m_sReadyAttackData.bReadyAttack ? unit.m_sReadyAttackData.sTargetPlayer : nullptr;
}

// The highlight is set with or without a target. Only an attack ordered along with the walk also
// marks its target and turns the figure towards it.
void TakeAim(PlayerBase& unit) {
    unit.SetPlayerAction(ACT::ATTACKHILIGHT);
    Ref<PlayerBase> target = ReadyTarget(unit);
    if (!target) return;
    MapTargets::drawAttackTargetHex(&unit, target);
    UnitFigure::Of(unit).updateAttackRotation(*target);
}

void StandStill(PlayerBase& unit) {
    if (unit.IsBig()) PlayerManager::GetInstance()->UpdateBossRaidDummyHex(unit);
    if (unit.m_bPlayerTeam) g_Show->DrawBossRaidTargetRange();
    g_Show->UnitAnimation(&unit, UnitAniType::END_MOVE, true);
}

// Does nothing unless a live session runs.
void ReportStep() {
    if (auto live = LiveSession()) live->SendPacket_RealTimeActionComplete();
}

/// On the last field of its way. Who is led by a player waits for him; the others go on with `EndWalk`.
void Arrive(PlayerBase& unit, const Ref<Hex>& hex) {
    // Set before anything else, because ranges are measured from `m_sCurHex`, in `EndWalk` too.
    unit.m_sCurHex = hex;
    if (StrikesFromAnywhere(unit)) {
        unit.SetPlayerAction(ACT::ATTACKHILIGHT);
    } else {
        UnitOrders::RedrawAttackRange(unit);
        if (!unit.IsPlayedByComputer())
            ReadyTarget(unit) ? TakeAim(unit) : unit.SetPlayerAction(ACT::MOVEHILIGHT);
    }
    StandStill(unit);
    UnitFigure::Of(unit).CorrectionPlayerRotation(true);
    // `Walk` accepts a field as reached from a small distance, so the unit is put exactly on its
    // place here.
    unit.SetPos(hex->WorldPosition());
}

/// With no way left to go it attacks if it can, and else passes.
void EndWalk(PlayerBase& unit) {
    int targets =
        DistanceOfSkill(unit) == Distance::Below_Range_Target
            ? MapRanges::DrawAttackHexbyAttackRange(unit.m_sCurHex, unit.m_nAttackRange)
            : MapRanges::DrawEqualDistanceAttackHexbyAttackRange(unit.m_sCurHex, unit.m_nAttackRange);
    // Both outcomes below leave the condition in `Step` that led here: a new state ends `MOVEING`,
    // and `AskForTurnOver` sets `m_bFlagClickPassTurn`. So this runs once for a walk.
    StandStill(unit);
    ReportStep();
    if (StrikesFromAnywhere(unit))
        unit.SetPlayerAction(ACT::ATTACKHILIGHT);
    else if (targets > 0)
        TakeAim(unit);
    else
        AskForTurnOver(unit);
}

}  // namespace

void UnitActions::OnEnable() {
    Listen(g_Show->ActionChanged, &UnitActions::OnActionChanged);
    Listen(g_Show->DrawBossRaidTargetRange, &UnitActions::DrawBossRaidTargetRange);
}

// A paused replay stops everything here, but once the game is over the dead are still taken away.
// The state is asked for again after the removals, before the current unit acts. Units of the
// types `EnemyPlayer` and `UserPlayer` are not stepped from here.
void UnitActions::OnUpdate() {
    Ref<GameManager> game = GameManager::GetInstance();
    if (!game) return;
    PlayerManager& units = *PlayerManager::GetInstance();
    auto isRunning = [&] {
        return !game->m_bGameOver && game->checkGameInplayStatus() && !game->m_bReplayPaused;
    };

    // All whose time has come leave in one frame, before anybody acts.
    if (isRunning() || game->m_bGameOver)
        for (Units all = units.UnitsAndTowers(); const Ref<PlayerBase>& unit : all)
            if (unit->m_sAct == ACT::DEAD) units.RemovePlayer(unit);

    Ref<PlayerBase> unit = units.m_sCurrentPlayer;
    if (isRunning() && unit && !unit.As<EnemyPlayer>() && !unit.As<UserPlayer>()) Step(*unit);
}

// The order counts: `Walk` needs a path that is not empty, and only when none is left does the
// last branch end the walk. A unit that was told to walk with an empty path goes there directly.
void UnitActions::Step(PlayerBase& unit) {
    if (unit.IsAwaitingOrders() && unit.IsPlayedByComputer())
        AITest::AIProc(unit);
    else if (unit.m_sAct == ACT::PASS)
        AskForTurnOver(unit);
    else if (unit.m_sAct == ACT::MOVEING && !unit.m_lMoveHexs.empty())
        Walk(unit);
    else if (unit.m_sAct == ACT::MOVEING && !unit.m_bFlagClickPassTurn)
        EndWalk(unit);
}

// Dust starts with a walk and stops when the unit leaves `MOVEING`. The landing flag is cleared
// here, since it is shared by all walks and would make the next flyer land as soon as it heads for
// its last field.
void UnitActions::OnActionChanged(Ref<PlayerBase> unit, ACT before) {
    bool walks = unit->m_sAct == ACT::MOVEING;
    if (walks || before == ACT::MOVEING) g_Show->showDustEffect(unit, walks);
    if (!walks) return;
    m_bFlyMoveControl = false;
    BattleView::EndWalk();
    if (unit->m_lMoveHexs.empty()) return;
    glm::vec3 end = unit->m_lMoveHexs.back()->WorldPosition();
    UnitFigure::Of(*unit).LookAlong(end - unit->GetObject().WorldPosition());
    BattleView::FollowWalk(end, unit->m_nCurrentMovePathCount);
}

// The old marking is cleared before the checks, so that it also goes when there is no boss or the
// mode is another one.
void UnitActions::DrawBossRaidTargetRange() {
    OverlayManager::ClearPreAttackIndicator();
    Ref<PlayerBase> boss = PlayerManager::GetInstance()->GetBossRaid();
    if (GameManager::Mode() != AreaModeType::BossRaidDungeon || !boss) return;
    Hexes area;
    for (const Ref<PlayerBase>& target : boss->m_lPreTargetUnits)
        if (target) MapTargets::PreFindTargetRange(boss, target, area);
    OverlayManager::ShowPreAttackIndicator(area, boss->m_lPreTargetUnits);
}

// Takes the first field of the path as its goal and drops it once it is near enough. A gliding
// unit skips all fields but the last: of a path of four, three are erased at once and it reports a
// single step.
void UnitActions::Walk(PlayerBase& unit) {
    Hexes& path = unit.m_lMoveHexs;
    bool glides = unit.m_sInstantHero->m_nState_move_direct > 0;
    if (glides) path.erase(path.begin(), path.end() - 1);
    // While the glide runs nothing is measured. In the frame after it the distance is within the
    // tolerance, and the field is dropped below.
    if (m_glide && m_glide->IsRunning()) return;

    Ref<Hex> next = path.front();
    glm::vec3 from = unit.GetObject().WorldPosition();
    glm::vec3 way = next->WorldPosition() - from - glm::vec3(0, 0, unit.m_nCorrectionPlayerPosZ);
    // Height is left out of the way and of the distance; for flyers `Stride` sets it through
    // `Hover`.
    way.y = 0;
    if (glm::length(way) > (unit.IsBig() ? 0.01f : 0.2f)) {
        if (!glides) return Stride(unit, way);
        m_glide = StartRoutine(MoveWithinDuration(&unit, from + way, UnitFigure::Of(unit).GlideSeconds()));
        return;
    }
    path.erase(path.begin());
    if (path.empty()) Arrive(unit, next);
    ReportStep();
}

// Moves by the time of one frame, and never past the goal: with 0.5 left and a reach of 0.2 it
// adds 0.4 of `way`, with a reach of 0.8 all of it. `way` must not be zero, because the step is
// divided by its length; `Walk` calls this only above its tolerance.
void UnitActions::Stride(PlayerBase& unit, glm::vec3 way) {
    constexpr float FLYING_HEIGHT = 1, LANDING_DISTANCE = 1, TURNING_RATE = 3;
    float distance = glm::length(way);
    float reach = unit.m_nMoveSpeed * unit.m_nMove_speed_Table_Value * Clock::Delta();
    float step = std::min(reach, distance);
    UnitFigure& figure = UnitFigure::Of(unit);
    figure.TurnTowards(way, reach * TURNING_RATE);

    if (unit.m_sInstantHero->GetFly() > 0) {
        bool isLastField = unit.m_lMoveHexs.size() == 1;
        // Landing begins within a distance of 1 of the last field and, once begun, lasts for the
        // rest of the walk. Between entering the last stretch and that point `Hover` is not
        // called.
        m_bFlyMoveControl |= isLastField && distance < LANDING_DISTANCE;
        if (!isLastField || m_bFlyMoveControl) figure.Hover(isLastField ? 0 : FLYING_HEIGHT, step);
    }
    unit.GetObject().SetWorldPosition(unit.GetObject().WorldPosition() + way * (step / distance));
}

// A duration of zero or less puts the unit at `end` at once. Otherwise `share` leads it in a
// straight line from where it stands when the routine starts.
Routine UnitActions::MoveWithinDuration(Ref<PlayerBase> unit, glm::vec3 end, float duration) {
    glm::vec3 start = unit->GetObject().WorldPosition();
    auto move = [=](float share) { unit->GetObject().SetWorldPosition(glm::mix(start, end, share)); };
    if (duration <= 0) co_return move(1);
    co_await UtilFunction::Animate(0, duration, unit, move);
}
