/*
 * Casts the passives tied to a turn's start, its end and a unit's death, and times the texts that
 * they show. Each entry point hands its own list to CastAll, which casts through SkillBuffs and
 * counts texts. That count delays the later names and, at the turn's end, gives the seconds that
 * the caller gets back.
 */
#include "battle/rules/effects/EventSkills.h"

#include "battle/field/ShowCues.h"
#include "battle/rules/BossParts.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/Say.h"
#include "battle/rules/effects/SkillBuffs.h"
#include "battle/rules/effects/UnitBuffs.h"
#include "util/hero/Fired.h"

namespace EventSkills {
namespace {

using namespace RuleTerms;

float SecondsFor(int texts) {
    return PlayerManager::GetInstance()->nSuccessBuffDelay * ToFloat(texts);
}

int CastAll(PlayerBase& unit, const InstantHero::ConditionList& passives, bool turnEnds) {
    constexpr float NAME_DELAY = 0.3f;
    int texts = 0;
    if (UnitBuffs::GetPassBuffState(unit)) return texts;
    for (int place = 0; place < std::ssize(passives); ++place) {
        const Passive& passive = passives[static_cast<size_t>(place)];
        auto cast = SkillBuffs::CastOf(passive);
        // At the turn's end the name waits only for the texts of earlier passives, otherwise for
        // this one's too. With 2 texts before and 3 after, it waits for 2 or for 3, plus
        // NAME_DELAY.
        int before = texts;
        if (!cast || !SkillBuffs::TurnSkillAddBuff(unit, *cast, texts, turnEnds, place)) continue;
        Fired::Passive(HeroOf(unit), passive);
        if (passive.m_bIsItemPassive || (turnEnds && unit.IsDummy())) continue;
        Say::PassiveName(unit, passive.m_nID, SecondsFor(turnEnds ? before : texts) + NAME_DELAY);
    }
    return texts;
}

void GoOnGuard(PlayerBase& unit, int& texts) {
    stCheckSystemEffect guard;
    // Pass holds for any unit, so only the chance could stop the guard.
    guard.sub_act_condition_id = SystemEffectConditionType::Pass;
    guard.sub_act_prob = 100;
    guard.sub_act_duration = 1;
    stSystemEffect& effect = *guard.sSystemEffect;
    effect.SystemEffectID = "State_guard";
    effect.eSystemEffectTarget = SystemEffectTargetType::Attacker;
    effect.SystemEffectValue1 = Tuning("c_State_guard_atk");
    effect.SystemEffectValue2 = Tuning("c_State_guard_def");
    SkillBuffs::TurnSkillAddBuff(unit, guard, texts, true);
    g_Show->UnitAnimation(&unit, UnitAniType::GUARD, true);
}

}  // namespace

int RunTurnStartCndSkill(PlayerBase& sUnit) {
    return CastAll(sUnit, HeroOf(sUnit).m_lCnd_turn_start_evt_cast, false);
}

int RunDeadCndSkill(PlayerBase& sUnit) {
    return CastAll(sUnit, HeroOf(sUnit).m_lCnd_Dead_evt_cast, false);
}

float TurnEndSkill(PlayerBase& sUnit) {
    // The passives cast first, so the guard's texts are counted after theirs.
    int texts = CastAll(sUnit, HeroOf(sUnit).m_lCnd_turn_end_evt_cast, true);
    if (sUnit.m_bPlayerTeam && !sUnit.m_bUsedSkill && !UnitBuffs::GetPassBuffState(sUnit) &&
        GameManager::Mode() != AreaModeType::RealTime_PVPDungeon)
        GoOnGuard(sUnit, texts);
    return SecondsFor(texts) + SkillBuffs::TURN_TEXT_DELAY;
}

bool UpdateBossRaidDummyTurnEndSkill(float nDelay) {
    Units parts = PlayerManager::GetAllUnit();
    std::erase_if(parts, [](auto& unit) { return !unit || !unit->IsDummy(); });
    // All parts are counted before any of them casts, so a condition on turns at zero already
    // includes this one.
    for (auto& part : parts)
        if (HeroOf(*part).GetPartHP() < 1) ++HeroOf(*part).m_ZeroPartHPAfterTurnCount;
    bool hasChanged = false;
    for (auto& part : parts) {
        TurnEndSkill(*part);
        // Every part must be updated, even after one has changed, hence no short circuit.
        hasChanged |= BossParts::UpdateShowTouchPartTileMeterial(*part, nDelay);
    }
    return hasChanged;
}

}  // namespace EventSkills
