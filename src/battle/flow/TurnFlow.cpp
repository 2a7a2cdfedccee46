/*
 * Runs the turns of a battle as a cycle of routines. StartGame() begins it; TurnOverProcess()
 * shows the unit in turn, applies what is due at the start, and either opens the turn for orders
 * or ends it at once. EndTurn() winds the unit up and CalculateTurnAndChangeTurn() picks the next
 * one, whose turn starts with the pause handed on. The routines share the PlayerManager's
 * m_sCurrentPlayer, and since units can die or the game can end during a wait, they test both
 * again afterwards.
 */
#include "battle/flow/TurnFlow.h"

#include "battle/ai/UnitSkills.h"
#include "battle/camera/BattleView.h"
#include "battle/field/FlowCues.h"
#include "battle/field/HudCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/Reports.h"
#include "battle/field/ShowCues.h"
#include "battle/field/TurnManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/field/map/MapRanges.h"
#include "battle/flow/BattleOptions.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/ScreenCues.h"
#include "battle/rules/Gauges.h"
#include "battle/rules/Heals.h"
#include "battle/rules/Revival.h"
#include "battle/rules/TurnOrder.h"
#include "battle/rules/UnitSetUp.h"
#include "battle/rules/effects/EventSkills.h"
#include "battle/rules/effects/ModeBuffs.h"
#include "battle/rules/effects/UnitBuffs.h"
#include "battle/show/UnitFigure.h"
#include "battle/teams/Teams.h"
#include "data/ResManagerMessage.h"
#include "data/hero/DataHero_Phase.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "framework/Logging.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/pvp/NetworkPVPManager.h"
#include "state/stage/BattleResultData.h"
#include "util/hero/InstantHero.h"

COMPONENT(TurnFlow, Component);

namespace {

/// The round has ended, or its last death is being shown.
bool IsRoundDecided() {
    return GameManager::GetInstance()->m_bGameOver || PlayerManager::GetInstance()->m_bDirectCallCheckEndGame;
}

/// Without speed no unit ever has a turn.
bool HasTurnsToCome(bool team) {
    return std::ranges::any_of(PlayerManager::GetAllUnit(), [team](const Ref<PlayerBase>& unit) {
        return unit->m_bPlayerTeam == team && !unit->bDead && unit->m_sInstantHero->GetTurnSpeed(*unit) > 0;
    });
}

/// Counts a turn that begins, of that team. The limit ends the battle only before the turn after its last.
void CountTurn(bool bMyteam) {
    // The check comes before the count: with one turn remaining it passes, the count falls to 0
    // and that turn is still played.
    g_Flow->CheckEndGame();
    if (GameManager::GetInstance()->m_bGameOver) return;
    TurnManager& turns = *TurnManager::GetInstance();
    turns.m_nGlobalTurn++;
    AreaModeType mode = GameManager::Mode();
    bool counts = bMyteam || mode == AreaModeType::RealTime_PVPDungeon ||
                  !HasTurnsToCome(true);  // or a last hero whom nobody can hurt would stand there for ever
    if (mode == AreaModeType::TrainnigStage || !counts) return;

    turns.m_nRemainTurn--;
    turns.m_nUsedRoundTurn++;
    // The buffs get the number from before this turn was taken off: when 10 becomes 9, they are
    // given 10.
    ModeBuffs::UpdateModeTurnBuff(turns.m_nRemainTurn + 1);
    ModeBuffs::UpdateRageMode();
    g_Screen->TurnCounted();
}

void DrawMoveRange(PlayerBase& unit) {
    MapRanges::DrawMoveHexbyMoveRange(&unit, unit.m_sInstantHero->GetMoveRange(unit), false);
}

void DrawRoundsTip() {
    // The exchange reads the flag and sets it in one step, so the tip is drawn once until
    // something clears the flag.
    if (!std::exchange(PlayerManager::GetInstance()->m_bDrawIngameTip, true))
        BattleOptions::runDrawIngameTip();
}

/// Counts the turn that has opened, and tells what the player must know of it.
void Announce(PlayerBase& unit) {
    CountTurn(unit.m_bPlayerTeam);
    DrawRoundsTip();
    MapRanges::CheckStuckRangedHero(unit);
}

void ShowWhoseTurnItIs(PlayerBase& unit) {
    unit.m_nInitTurnValue = unit.m_nTurnValue;
    if (Ref<PlayerBase> boss = PlayerManager::GetInstance()->GetBossRaid())
        g_Show->AllShowTouchPartTile(boss != &unit);
}

/// Whether the unit goes into another phase after this turn: by the skill that it has used, or by how far it
/// has come. The arena's server knows only the first of a phase's two ways on.
bool ChangesPhase(PlayerBase& unit, bool isFromServer) {
    InstantHero& hero = *unit.m_sInstantHero;
    auto row = DataHero_Phase::Instance()->FindResource(hero.m_nPhase_index);
    if (!row) return false;
    const auto& phase = row->excelData;
    // A condition of 0 means no skill and never matches, even if the unit has selected none.
    auto used = [&](int skill) { return skill > 0 && skill == unit.m_nSelectSkillID; };
    // Progress runs towards lower columns: with a limit of 3, columns 3 and 2 count as reached and
    // column 4 does not.
    auto reached = [&](int column) { return unit.m_sCurHex->Column() <= column; };

    // For the server, position matters only when the phase names no skill.
    if (isFromServer)
        return phase.condition_useskillid > 0 ? used(phase.condition_useskillid)
                                              : reached(phase.condition_posend);
    // If both ways on are open, the first one wins.
    if (used(phase.condition_useskillid) || reached(phase.condition_posend))
        hero.m_nChangePhase_index = phase.change_phase_index;
    else if (used(phase.condition_useskillid2) || reached(phase.condition_posend2))
        hero.m_nChangePhase_index = phase.change_phase_index2;
    else
        return false;
    return true;
}

void RestUnit(PlayerBase& unit) {
    unit.SetPlayerAction(ACT::IDLE);
    TurnOrder::SpendGauge(unit);
    unit.m_nRunActionTurnCount++;
    unit.m_sReadyAttackData = {};
    unit.SetCurHex(unit.m_sCurHex, true);
    Gauges::UpdateUsedMagicRemainTurn(unit);
    unit.m_sInstantHero->m_SystemEffects.SpendAllBuff(*unit.m_sInstantHero);

    g_Show->InitMyAttackSkillEffect(&unit);
    UnitFigure::Of(unit).CorrectionPlayerRotation(false);
    g_Show->SetCurrentTurnOutLineEffect(&unit, false);
}

/// What the end of a unit's turn has brought.
struct WoundUp {
    // How long the next turn has to wait for what is still being shown.
    float seconds = 0;
    bool partsHaveActed = false;
    // Null when the unit keeps its phase.
    Ref<PlayerBase> changing;
};

WoundUp WindUpTurn(PlayerBase& unit, bool isFromServer) {
    WoundUp end;
    // The phase is judged on the skill and hex as the turn left them, before RestUnit() puts the
    // unit to rest.
    if (ChangesPhase(unit, isFromServer)) end.changing = &unit;
    end.seconds = EventSkills::TurnEndSkill(unit);
    bool isRaidBoss = unit.m_sInstantHero->m_bossRaid;
    // An end skill counts as shown only if it takes more than half a second; this also sets how
    // long the boss's parts are delayed.
    bool hasActed = end.seconds > 0.5f;
    if (isRaidBoss) end.partsHaveActed = EventSkills::UpdateBossRaidDummyTurnEndSkill(hasActed ? 2 : 0.7f);
    RestUnit(unit);
    if (!isRaidBoss) return end;

    // A boss about to change phase gets its next skill drawn after the change, in
    // CalculateTurnAndChangeTurn() or by the listener that handles it.
    if (!end.changing) UnitSkills::DrawPreRaidBossAutoPlayerSkillSlot(unit);
    constexpr float CAMERA_STAYS[] = {0, 2, 3.5f}, CAMERA_RETURNS = 1.5f;
    // The two flags add up to the index: 0 if nothing was shown, 1 if either the boss or its parts
    // acted, 2 if both did. With both, the camera stays 3.5 seconds and the pause is at least 5.
    float stay = CAMERA_STAYS[hasActed + end.partsHaveActed];
    BattleView::LeaveRaidBoss(stay);
    end.seconds = std::max(end.seconds, stay + CAMERA_RETURNS);
    return end;
}

/// Takes away what the last turn showed; true when the light needs time to come back.
bool ClearTurn() {
    // Stays locked until OpenTurn() releases it for the next unit.
    g_Screen->ReplayTurnOverLock(true);
    MapManager::GetInstance()->ResetHexState();
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit())
        if (unit->m_bPincerState) UnitFigure::Of(*unit).CorrectionPlayerRotation(false);
    g_Hud->UpdatePassTurnAndInfoBtn(false);
    g_Show->HighlightUnit(false);
    return GameManager::GetInstance()->m_bAuto;
}

}  // namespace

Ref<TurnFlow> TurnFlow::GetInstance() {
    return BesideUnits<TurnFlow>();
}

// Finishes at once when nobody is dying. Callers wait for it before they decide who is alive or
// whether the round goes on.
Routine TurnFlow::DeathsComplete() {
    while (PlayerManager::GetInstance()->IsSomebodyDying()) co_await NextFrame();
}

void TurnFlow::StartGame() {
    GameManager& game = *GameManager::GetInstance();
    Teams::InitAmbientLight();
    TurnOrder::UpdateCurrentTurnIndex();
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->m_sCurrentPlayer;
    // Without a first unit no routine is started, so no turn ever begins.
    if (!unit)
        return UtilFunction::LogError("*** Error StartGame Null PlayerBase StageIndex:" +
                                      std::to_string(game.StageIndex()));
    ShowWhoseTurnItIs(*unit);
    g_Show->SetCurrentTurnOutLineEffect(unit, true);
    StartRoutine(TurnOverProcess({}, true));
    game.m_sBattleResultData->nRecordStartTime = PlayTicks();
}

Routine TurnFlow::DrawAttention(Ref<PlayerBase> unit, Pause pause, bool bStartGame) {
    // The pause left over from the last turn is added to the camera's own time, and the unit may
    // be gone when it ends.
    co_await Seconds(BattleView::BeginTurn(*unit) + pause.seconds);
    if (!unit) co_return;
    OverlayManager::ShowSelectUnitIndicator(unit);
    co_await Seconds(BattleView::LookAt(*unit));

    const GameManager& game = *GameManager::GetInstance();
    // Reads and clears the flag together, so a death lengthens only the next turn's pause.
    bool afterDeath = std::exchange(PlayerManager::GetInstance()->m_bCurrentTurnDeadUnit, false);
    float least = 0.2f + (afterDeath ? game.m_fDeadMotionDealy : 0);
    float usual = game.m_nTurnDelayTime + (pause.isLightFading ? 0.1f : 0);
    BattleView::EndWalk();
    // The longer wait wins. With a turn delay of 0.5 and fading light the usual wait is 0.6, above
    // the least of 0.2; after a death with a motion delay of 1 the least becomes 1.2 and decides.
    co_await Seconds(bStartGame ? 0.3f : std::max(least, usual));
}

Routine TurnFlow::SufferDamageOverTime(Ref<PlayerBase> unit) {
    // Cleared for each new turn; EndTurn() reads it when the game is over.
    unit->m_bUsedSkillCoolTimeUpdate = false;
    if (!Heals::DotDamage(*unit)) co_return;
    // A unit that falls or is about to revive shows that instead of the hit.
    if (!unit->bDead && !unit->m_bRevive) g_Show->UnitAnimation(unit, UnitAniType::DAMAGE, true);
    co_await Seconds(1);
    co_await DeathsComplete();
    if (!unit || unit->bDead || !unit->m_bRevive) co_return;
    Revival::ReviveDeadAnimation(*unit, false, unit->m_eReviveState, false);
    co_await Seconds(1.5f);
}

Routine TurnFlow::TurnOverProcess(Pause pause, bool bStartGame) {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->m_sCurrentPlayer;
    if (!unit) {
        // The session still gets its report, though there is no unit to act.
        if (auto live = LiveSession()) live->SendPacket_RealTimeActionComplete();
        co_return;
    }
    // Kept apart from the unit, which may no longer exist when its turn is counted below.
    bool team = unit->m_bPlayerTeam;
    auto goesOn = [&unit] { return !IsRoundDecided() && unit && !unit->bDead; };
    unit->m_bUsedSkill = false;
    co_await DrawAttention(unit, pause, bStartGame);
    co_await DeathsComplete();

    if (goesOn()) {
        if (UnitFigure::Of(*unit).IsGuarding()) g_Show->UnitAnimation(unit, UnitAniType::END_GUARD, true);
        GameManager::GetInstance()->TutorialTooltip_Show_Count = 0;
        Reports::AddReportData(_tagArenaReportType::USE_TURN, team, 1);
        int texts = EventSkills::RunTurnStartCndSkill(*unit);
        // Two texts, for instance, take 1.5 seconds.
        if (texts > 0) co_await Seconds(0.4f * static_cast<float>(texts) + 0.7f);
        co_await DeathsComplete();
    }
    if (goesOn()) co_await SufferDamageOverTime(unit);
    // A decided round stops the cycle here: no turn is counted and no other begins.
    if (IsRoundDecided()) co_return;
    if (!goesOn()) {
        // A unit that died at the start of its turn has still used it. TurnOver(true) then skips
        // the winding up, which needs a living unit.
        CountTurn(team);
        co_return TurnOver(true);
    }

    if (Heals::DotHealDamage(*unit)) co_await Seconds(0.5f);
    UnitFigure::Of(*unit).StopCorrectionPlayerRotation();
    // The state has cost the unit its turn, which is counted and ended in the usual way, with the
    // winding up.
    if (UnitBuffs::stateBuff(*unit)) {
        co_await Seconds(UnitBuffs::STATE_TEXT_SECONDS);
        CountTurn(team);
        co_return TurnOver(false);
    }
    bool isPanicked = UnitBuffs::UpdatePanicBuff(*unit);
    if (isPanicked) co_await Seconds(1);
    if (UnitBuffs::UpdateProvokeBuff(*unit, !isPanicked)) co_await Seconds(1);
    if (Gauges::checkCannotMove(*unit)) co_await Seconds(1);
    // The waits above may have changed everything, so the turn opens only if the unit can still
    // use it.
    if (goesOn()) OpenTurn(*unit, bStartGame);
}

void TurnFlow::OpenTurn(PlayerBase& unit, bool bStartGame) {
    PlayerManager& units = *PlayerManager::GetInstance();
    g_Show->SetCurrentTurnOutLineEffect(&unit, true);
    if (!LiveSession() &&
        SSSceneManager::IsSceneActive("ZiVuriPopup_IngamePause"))  // a duel waits for nobody
        GameManager::GetInstance()->SetGamePlayStatus(GamePlayStutas::NoTouch);
    unit.InitState();
    g_Screen->ReplayTurnOverLock(false);

    // The first turn follows no other, so there is no finished action to report to the session.
    if (bStartGame) {
        if (Ref<PlayerBase> boss = units.GetBossRaid()) UnitSkills::DrawPreRaidBossAutoPlayerSkillSlot(*boss);
    } else if (auto live = LiveSession()) {
        live->bTurnOver = true;
        live->sUnit = &unit;
        live->SendPacket_RealTimeActionComplete();
        live->TurnOver();
    }

    // Units played by hand start with slot 0; the computer's choose their skill now.
    unit.setSkillSlot(unit.IsPlayedByComputer() ? UnitSkills::getAutoPlayerSkillSlot(unit) : 0);
    g_Screen->HideTutorialToolTip();
    g_Screen->OnUnitSelected(&unit);
    g_Hud->UpdatePassTurnAndInfoBtn(unit.m_bPlayerTeam && !unit.m_bAuto);
    DrawMoveRange(unit);

    // It speaks of what the player can do now.
    auto lesson = unit.m_bPlayerTeam ? BattleOptions::GetIngameTutorial() : nullptr;
    if (lesson && SSSceneManager::Instance()) {
        // Announce() is left to AfterTutorialDrawMoveHex(), so the turn is counted once, and only
        // after the popup closes.
        TeachLesson(unit, lesson->excelData.BE_tuto_index);
    } else {
        for (int kind : {1, 2}) g_Screen->CheckTutorialStatus(&unit, kind);
        Announce(unit);
        HelpOutOfReach(&unit);
    }
    units.m_AttackDistanceOutTip = true;
}

/// Tells a beginner what to do with a hero who can strike nobody, and tells it again while that lasts.
void TurnFlow::HelpOutOfReach(Ref<PlayerBase> unit) {
    constexpr float SECONDS_TO_THINK = 9;
    bool isBeginner = !GameManager::GetInstance()->m_mIngameTutorialTipNoCheck;
    bool canWalk = MapManager::GetInstance()->m_lMoveAbleHexs.size() > 1;
    if (!isBeginner || !canWalk || !unit || !unit->m_bPlayerTeam || unit->GetAutoState() ||
        OverlayManager::GetTargetInRangeEnable())
        return;
    g_Hud->DrawIngameTip(ResManagerMessage::GetMsg("Battle_NobodyInReach"), Color());
    // The delay is scaled with the clock, 10.8 at a scale of 1.2, so that a faster battle leaves
    // as much time to think. The call repeats until a check above fails or EndTurn() cancels it.
    CallLater("Help", SECONDS_TO_THINK * Clock::TimeScale(), Safe([this, unit] { HelpOutOfReach(unit); }));
}

void TurnFlow::TeachLesson(PlayerBase& unit, int lesson) {
    static constexpr char POPUP[] = "ZiVuriPopup_IngameTutorial_New";
    GameManager& game = *GameManager::GetInstance();
    game.m_mIngameTutorialCompleteIndex.insert(lesson);
    game.SetGamePlayStatus(GamePlayStutas::NoTouch);
    auto opened = [](SSController&) { SSSceneManager::ShieldColor(POPUP, {0, 0, 0, 0}); };
    // Holds a Ref, not the reference, because the popup may stay open longer than the unit lives.
    // The time scale is remembered now and put back on closing.
    auto closed = [this, pupil = Ref(&unit), scale = Clock::TimeScale()](SSController&) {
        Clock::SetTimeScale(scale);
        StartRoutine(AfterTutorialDrawMoveHex(pupil));
    };
    SSSceneManager::PopUp(POPUP, List{lesson}, opened, Safe(closed));
}

Routine TurnFlow::AfterTutorialDrawMoveHex(Ref<PlayerBase> unit) {
    Teams::InitAmbientLight();
    co_await Seconds(0.3f);
    GameManager& game = *GameManager::GetInstance();
    game.m_bGameStart = true;
    // Takes back the NoTouch that TeachLesson() set, before the turn is announced.
    game.SetGamePlayStatus(GamePlayStutas::Play);
    DrawMoveRange(*unit);
    Announce(*unit);
}

void TurnFlow::TurnOver(bool bAttackerDead) {
    StartRoutine(EndTurn(0, bAttackerDead, false));
}

void TurnFlow::DelayTurnOver(float nDelay, bool bAttackerDead) {
    StartRoutine(EndTurn(nDelay, bAttackerDead, false));
}

void TurnFlow::RealTimeTurnOver(bool bAttackerDead) {
    // The report goes out at once and does not wait for the turn's end to be played.
    if (auto live = LiveSession()) live->SendPacket_RealTimeActionComplete();
    StartRoutine(EndTurn(0, bAttackerDead, true));
}

Routine TurnFlow::EndTurn(float delay, bool bAttackerDead, bool isFromServer) {
    PlayerManager& units = *PlayerManager::GetInstance();
    const GameManager& game = *GameManager::GetInstance();
    // Has to be asked before the call is cancelled, or the tip would stay on screen.
    if (IsCallWaiting("Help")) g_Screen->DisibleIngameTip();  // the next one may stand beside an enemy
    CancelCall("Help");
    if (auto live = LiveSession()) live->SetTurnOverLock(true);
    if (delay > 0) co_await Seconds(delay);
    co_await DeathsComplete();

    bool isLightFading = ClearTurn();
    Ref<PlayerBase> unit = units.m_sCurrentPlayer;
    // From here on a dead unit is treated like none, so nothing winds it up.
    if (unit && unit->bDead) unit = nullptr;
    if (game.m_bGameOver) {
        if (!unit) co_return;
        // No turn follows, but a surviving unit still gets its last turn counted, unless that was
        // already done, and its skill waiting times updated.
        if (!unit->m_bUsedSkillCoolTimeUpdate) unit->m_nRunActionTurnCount++;
        co_return Gauges::UpdateUsedMagicRemainTurn(*unit);
    }

    WoundUp end;
    if (unit && !bAttackerDead) {
        if (isFromServer) unit->SetFlagClickPassTurn(false);
        end = WindUpTurn(*unit, isFromServer);
    }
    units.m_AttackDistanceOutTip = false;
    co_await DeathsComplete();
    // Besides a decided round, a team without heroes also stops the cycle.
    if (IsRoundDecided() || units.GetReaminHeroCount(true) < 1 || units.GetReaminHeroCount(false) < 1) {
        g_Screen->DisableSkillButtons();
        if (!IsRoundDecided()) g_Flow->CheckEndGame();  // a team that had nobody from the start
        co_return;
    }

    Pause pause{end.seconds + Revival::TurnEndRevive(), isLightFading};
    // When the boss's parts have acted, the whole pause is spent here, 2 seconds at least, and set
    // to 0 so that the next turn does not wait for it again.
    if (end.partsHaveActed) co_await Seconds(std::max(std::exchange(pause.seconds, 0.f), 2.f));
    CalculateTurnAndChangeTurn(end.changing, pause);
}

void TurnFlow::CalculateTurnAndChangeTurn(Ref<PlayerBase> changing, Pause pause) {
    PlayerManager& units = *PlayerManager::GetInstance();
    TurnOrder::UpdateCurrentTurnIndex();
    // Relies on UpdateCurrentTurnIndex() having just chosen the unit.
    ShowWhoseTurnItIs(*units.m_sCurrentPlayer);
    for (const Ref<PlayerBase>& unit : units.m_lPlayers) {
        UnitBuffs::UpdateBuffIcon(*unit);
        // Pincer states belong to the turn that has ended, so they are cleared for all units
        // before the next begins.
        unit->SetPincerState(false, nullptr);
    }
    MapManager::GetInstance()->m_lAttackTargetHexs.clear();
    OverlayManager::ClearAttackTargetIndicator();
    g_Screen->DisableSkillButtons();
    g_Screen->HideTutorialToolTip();
    if (GameManager::GetInstance()->m_bGameOver) return;

    if (!changing) return BeginTurn(pause);
    // The listener takes over both the change and the start of the next turn, so returning here
    // keeps that turn from beginning twice.
    if (!g_Screen->TuronOverChangeUnit.IsEmpty())
        return g_Screen->TuronOverChangeUnit(changing, pause.isLightFading, pause.seconds);
    // With nobody to show it, the change is made directly. The boss's skill is drawn only
    // afterwards, so that it comes from the new phase.
    UnitSetUp::PhaseUnitSkill(*changing, changing->m_sInstantHero->m_nChangePhase_index);
    UnitSkills::DrawPreRaidBossAutoPlayerSkillSlot(*changing);
    BeginTurn(pause);
}
