/*
 * One switch, ReviveDeadAnimation, both lays a unit down and raises it, and m_bRevive tells which
 * half it is in. The falling half stores the kind of revive and the health to come on the unit,
 * and the rising half spends what was stored. TurnEndRevive hands that stored kind back for each
 * unit that lies, so a passive revive is still known as one when it ends.
 */
#include "battle/rules/Revival.h"

#include "battle/field/ShowCues.h"
#include "battle/field/map/Hex.h"
#include "battle/rules/Gauges.h"
#include "battle/rules/Health.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/Say.h"
#include "battle/rules/effects/UnitBuffs.h"

namespace Revival {
namespace {

using namespace RuleTerms;

constexpr float SECONDS_TO_RISE = 1.5f;

void LoseDebuffs(PlayerBase& unit) {
    EffectsOf(unit).DispelBuff(HeroOf(unit), BuffType::DEBUFF, UnitBuffs::ALL);
    UnitBuffs::UpdateBuffIcon(unit);
}

void RiseWithAHeadStart(PlayerBase& unit) {
    // Only the first passive in the list counts, and a value below 1 gives neither gauge nor text.
    auto& passives = HeroOf(unit).m_lCnd_State_revive;
    int gauge = passives.empty() ? 0 : passives[0].m_nStatUpParam2;
    if (gauge < 1) return;
    Gauges::AddTurnSpeedGauge(unit, gauge);
    Say::Text(Say::AtHex(unit), gauge < Gauges::ONE_MORE_TURN ? Say::GAUGE_UP : Say::ONE_MORE_TURN,
              TextType::BUFF, 0.5f);
}

}  // namespace

void ReviveDeadAnimation(PlayerBase& unit, bool bEnable, _tagREVIVE_MAGIC_TYPE eReviveState,
                         bool bAddSpeedGauge) {
    // The swap comes before any other step, so a second call with the same value cannot heal or
    // count twice.
    if (std::exchange(unit.m_bRevive, bEnable) == bEnable) return;
    bool canLie = !unit.m_bTowerHero && !HeroOf(unit).m_bossRaidDummy;
    if (bEnable) {
        unit.m_eReviveState = eReviveState;
        unit.m_nReviveHealth = Health::GetReviveHealDamage(HeroOf(unit));  // its effect may end before it
        if (canLie) LoseDebuffs(unit);
    } else {
        bool byPassive = eReviveState == _tagREVIVE_MAGIC_TYPE::PASSIVE;
        ReviveHealDamage(unit, byPassive);
        if (byPassive) ++unit.m_nPassiveReviveCount;
        if (byPassive && bAddSpeedGauge) RiseWithAHeadStart(unit);
        g_Show->SummonSKillEffect(0, "Ef_buff_revimpact", unit.m_sCurHex);
        LoseDebuffs(unit);
    }
    if (canLie) g_Show->ReviveDeadAnimation(&unit, bEnable);
}

void FallIfSpared(PlayerBase& unit, _tagREVIVE_MAGIC_TYPE by) {
    if (by != _tagREVIVE_MAGIC_TYPE::NONE) ReviveDeadAnimation(unit, true, by, false);
}

float TurnEndRevive() {
    float seconds = 0;
    for (auto& unit : PlayerManager::GetAllUnit()) {
        if (!unit->m_bRevive || unit->bDead || unit->IsDummy()) continue;
        ReviveDeadAnimation(*unit, false, unit->m_eReviveState, true);
        // Set rather than added, because all rise together: three units take 1.5 seconds, not 4.5.
        seconds = SECONDS_TO_RISE;
    }
    return seconds;
}

bool ReviveHealDamage(PlayerBase& unit, bool bMaxRevive) {
    InstantHero& hero = HeroOf(unit);
    // A full revive fills only what is lacking: with 5000 at most and 1 left, it heals 4999.
    int amount = bMaxRevive ? hero.GetMaxHP(true, false) - hero.m_nCurHP : unit.m_nReviveHealth;
    if (amount < 1) return false;
    // SetDamage heals on a negative number, hence the sign.
    Health::SetDamage(unit, -amount);
    Say::Number(Say::AtHex(unit), amount, TextType::BUFF_HEAL);
    Say::Text(Say::AtHex(unit), Say::REVIVED, TextType::BUFF_HEAL_TEXT);
    EffectsOf(unit).DispelTargetBuff(hero, "State_revive");
    UnitBuffs::UpdateBuffIcon(unit);
    return true;
}

}  // namespace Revival
