/*
 * Carries out a death once for each unit. Dead marks the unit, books an enemy's rewards, and then
 * either ends the battle through FinalKill or lets the body sink and passes it to DeadRoutine.
 * DieIfSpent leads here from lost health, and AllEnemyDead calls Dead again for the enemies still
 * standing.
 */
#include "battle/rules/Death.h"

#include "battle/field/FlowCues.h"
#include "battle/field/HudCues.h"
#include "battle/field/ShowCues.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/effects/EventSkills.h"
#include "state/stage/BattleResultData.h"

namespace Death {
namespace {

using namespace RuleTerms;

constexpr float SECONDS_PER_TEXT = 0.4f, MOST_SECONDS_FOR_TEXTS = 0.8f;

bool BossesHaveFallen() {
    return GameManager::GetInstance()->m_eStageMode == GameManager::StageClearType::BOSS_WAR &&
           PlayerManager::GetInstance()->GetBossHeroCount() < 1;
}

bool DecidesTheBattle(const PlayerBase& dead) {
    auto units = PlayerManager::GetInstance();
    if (units->m_bDirectCallCheckEndGame) return false;
    if (dead.m_bBoss && BossesHaveFallen()) return true;
    // An emptied player team decides the battle in any round, an emptied enemy team only in the
    // last.
    return units->GetReaminHeroCount(dead.m_bPlayerTeam) == 0 &&
           (dead.m_bPlayerTeam || GameManager::GetInstance()->checkLastRound());
}

void Fall(PlayerBase& unit, bool sinks) {
    auto units = PlayerManager::GetInstance();
    units->m_bCurrentTurnDeadUnit = true;
    ++(unit.m_bPlayerTeam ? units->m_nMytemaDeadCount : units->m_nOtherTeamDeadCount);
    g_Show->BuffEffectAllDisable(&unit);
    g_Show->UnitAnimation(&unit, UnitAniType::DIE, sinks);
}

}  // namespace

void Dead(PlayerBase& unit) {
    if (std::exchange(unit.bDead, true)) return;
    auto game = GameManager::GetInstance();
    auto units = PlayerManager::GetInstance();
    if (!unit.m_bPlayerTeam) {
        game->m_sBattleResultData->nGetMonsterRewardExp += unit.m_nMonsterRewardExp;
        game->m_sBattleResultData->nGetMonsterRewardSilver += unit.m_nMonsterRewardSilver;
    }

    if (DecidesTheBattle(unit)) {
        // Set before AllEnemyDead: its nested calls to Dead would otherwise find the battle
        // decided again and send FinalKill more than once.
        units->m_bDirectCallCheckEndGame = true;
        Fall(unit, false);
        if (BossesHaveFallen()) AllEnemyDead();
        g_Flow->FinalKill(&unit);
        return;
    }
    Fall(unit, true);
    units->RemoveBossRaidPreTarget(&unit);
    // One text adds 0.4 seconds to the wait; three would add 1.2 and are held to 0.8.
    float forTexts = ToFloat(EventSkills::RunDeadCndSkill(unit)) * SECONDS_PER_TEXT;
    g_Flow->DeadRoutine(&unit, game->m_fDeadMotionDealy + std::min(forTexts, MOST_SECONDS_FOR_TEXTS));
}

bool DieIfSpent(PlayerBase& unit, const Ref<PlayerBase>& killer) {
    if (HeroOf(unit).m_nCurHP >= 1) return false;
    // Logged before Dead sets bDead. A unit already dead gets no second entry, though the answer
    // is still true.
    if (killer && !unit.bDead) g_Hud->AddKillLog(killer, &unit);
    Dead(unit);
    return true;
}

void AllEnemyDead() {
    for (auto& unit : Units(PlayerManager::GetAllUnit()))
        if (!unit->m_bPlayerTeam) Dead(*unit);
}

}  // namespace Death
