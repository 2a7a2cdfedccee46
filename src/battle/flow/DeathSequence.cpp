/*
 * Plays out deaths that other battle code announces through g_Flow. OnEnable() subscribes to two
 * cues, and each handler starts a routine: an ordinary death only waits and then sets the unit to
 * DEAD, while the deciding one slows time, moves the camera, hides the HUD, removes the unit, lets
 * the winners cheer and at last asks g_Flow to check for the end of the game.
 */
#include "battle/flow/DeathSequence.h"

#include "battle/camera/BattleView.h"
#include "battle/field/FlowCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/ShowCues.h"
#include "battle/flow/FinaleCues.h"
#include "battle/flow/ScreenCues.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(DeathSequence, Component);

Static<FinaleCues> g_Finale;

void DeathSequence::OnEnable() {
    Listen(g_Flow->DeadRoutine, &DeathSequence::OnDeath);
    Listen(g_Flow->FinalKill, &DeathSequence::OnFinalKill);
}

void DeathSequence::OnDeath(Ref<PlayerBase> unit, float seconds) {
    StartRoutine(DeadRoutine(unit, seconds));
}

void DeathSequence::OnFinalKill(Ref<PlayerBase> unit) {
    StartRoutine(FinalKill(unit));
}

Routine DeathSequence::DeadRoutine(Ref<PlayerBase> unit, float seconds) {
    co_await Seconds(seconds);
    if (unit) unit->SetPlayerAction(ACT::DEAD);
}

Routine DeathSequence::FinalKill(Ref<PlayerBase> unit) {
    BattleView::StopFollowing();
    Clock::SetTimeScale(0.1f);
    co_await EndOfFrame();

    BattleView::RushToDeath(*unit);
    g_Screen->SetObjectActive(false);
    g_Screen->ShowUnitOverlay(false);
    UtilFunction::SetActiveObject(OverlayManager::GetInstance(), false);
    co_await Seconds(0.22f);

    BattleView::ZoomOnDeath();
    g_Finale->DisibleResourceAmount();
    co_await Seconds(0.1f);
    Clock::SetTimeScale(0.4f);
    co_await Seconds(0.1f);
    Clock::SetTimeScale(0.7f);
    g_Screen->HideTextOverlay();
    co_await Seconds(0.1f);
    Clock::SetTimeScale(1.2f);
    co_await Seconds(1);

    // The waits may outlast the unit, so it is tested again. Without it the cheer is left out, but
    // the fade and the end check still follow.
    if (unit) {
        PlayerManager::GetInstance()->RemoveBossRaidPreTarget(unit);
        std::erase(PlayerManager::GetInstance()->m_lPlayers, unit);
        LetWinnersCheer(*unit);
    }
    co_await Seconds(1.5f);
    // The fade takes 0.4 seconds and the wait after it 0.3, so the end check comes shortly before
    // the fade is complete.
    g_Finale->FadeToFinish(0.4f, 0.7f);
    co_await Seconds(0.3f);
    g_Flow->CheckEndGame();
}

void DeathSequence::LetWinnersCheer(const PlayerBase& dead) {
    for (auto& unit : PlayerManager::GetAllUnit())
        if (unit->m_bPlayerTeam != dead.m_bPlayerTeam && !unit->m_bTowerHero && !unit->bDead)
            g_Show->UnitAnimation(unit, UnitAniType::VICTORY, true);
}
