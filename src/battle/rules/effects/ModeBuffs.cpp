/*
 * Strengthens units in the two arena modes by adding table rows to their final attack, maximum
 * health and defence. One path goes by the turns left and treats both teams alike; the other looks
 * up a team's share of its total health and treats that team alone. Both end in Adjust, which adds
 * on top of what is there, so a step applied twice counts twice. For rage, the row that
 * PlayerManager keeps for a team tells a new step from an old one.
 */
#include "battle/rules/effects/ModeBuffs.h"

#include "battle/field/HudCues.h"
#include "battle/field/ShowCues.h"
#include "battle/rules/RuleTerms.h"
#include "data/stage/arena/DataStage_Arena_Rage_Mode.h"
#include "data/stage/arena/DataStage_Arena_Stat_Adjust.h"

namespace ModeBuffs {
namespace {

using namespace RuleTerms;

enum ArenaType { ARENA = 1, REAL_TIME_ARENA = 2 };

/// For one team, or without one for both.
template <class Row>
void Adjust(const Row& row, std::optional<bool> team) {
    g_Hud->DrawIngameTip(row.arena_stat_message, Color{1, 1, 1, 1});
    for (auto& unit : PlayerManager::GetAllUnit()) {
        if (unit->bDead || (team && unit->m_bPlayerTeam != *team)) continue;
        InstantHero& hero = HeroOf(*unit);
        hero.m_nH_Final_Atk_up_mul += ToFloat(row.arena_stat_adjust_01);
        hero.m_nH_Final_maxhp_up_mul += ToFloat(row.arena_stat_adjust_02);
        hero.m_nH_Final_Def_up_mul += ToFloat(row.arena_stat_adjust_03);
        // The maximum may have dropped below the current health, which is then cut down to it; a
        // raised maximum heals nobody.
        if (row.arena_stat_adjust_02 != 0)
            hero.m_nCurHP = std::min(hero.m_nCurHP, hero.GetMaxHP(false, false));
    }
}

auto& RageOf(bool team) {
    auto units = PlayerManager::GetInstance();
    return team ? units->sMyTeamRageMode : units->sEnemyTeamRageMode;
}

void UpdateRage(bool team) {
    auto units = PlayerManager::GetInstance();
    int most = units->GetTeamTotalMaxHP(team);
    if (most < 1) return;
    // 300 health left of 1200 looks up the row for 25 percent.
    float percent = ToFloat(units->GetTeamTotalCurHP(team)) / ToFloat(most) * 100;
    auto rage = DataStage_Arena_Rage_Mode::Instance()->FindStatAdjustByHPRate(REAL_TIME_ARENA, percent);
    // The row that is in force was added when it was stored; without this check it would stack on
    // each update.
    if (!rage || RageOf(team) == rage) return;
    RageOf(team) = rage;
    Adjust(rage->excelData, team);
    for (auto& unit : PlayerManager::GetAllUnit())
        if (unit->m_bPlayerTeam == team) g_Show->AddRageEffect(unit);
}

}  // namespace

void UpdateModeTurnBuff(int nRemainTurn) {
    AreaModeType mode = GameManager::Mode();
    if (mode != AreaModeType::PVPDungeon && mode != AreaModeType::RealTime_PVPDungeon) return;
    int type = mode == AreaModeType::PVPDungeon ? ARENA : REAL_TIME_ARENA;
    if (auto row = DataStage_Arena_Stat_Adjust::Instance()->FindResource(type, nRemainTurn))
        Adjust(row->excelData, std::nullopt);
}

void UpdateRageMode() {
    if (GameManager::Mode() != AreaModeType::RealTime_PVPDungeon) return;
    UpdateRage(true);
    UpdateRage(false);
}

bool IsActiveRageMode(bool isMyTeam) {
    return RageOf(isMyTeam) != nullptr;
}

}  // namespace ModeBuffs
