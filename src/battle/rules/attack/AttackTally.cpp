/*
 * Reports an attack to the quest and arena counters without changing the fight. `CountWideAttack`
 * runs before the blows when there are several targets; then `BeforeBlow` and `AfterBlow` enclose
 * the damage of each target, and `Finish` sends the sums once. Kills and boss damage add up over
 * the targets, so one tally belongs to one attack.
 */
#include "battle/rules/attack/AttackTally.h"

#include "battle/field/Reports.h"
#include "battle/rules/RuleTerms.h"
#include "data/quest/QuestCategory.h"

void AttackTally::CountWideAttack(const Units& targets) const {
    Reports::AddReportData(_tagArenaReportType::MutilHit, m_attacker.m_bPlayerTeam, 1);
    int bosses = 0, others = 0;
    // Targets of the player's team are left out: one boss, two other enemies and a friend give 1
    // and 2, and a total of 3.
    for (auto& target : targets)
        if (!target->m_bPlayerTeam) ++(RuleTerms::IsAnyBoss(*target) ? bosses : others);
    if (bosses > 0 && others > 0)
        Reports::CountInModeAndArea(_tagQUESTCATEGORY::BOSSRAID_WIDEATTACK_BOSS_AND_TONTO);
    Reports::CountInModeAndArea(_tagQUESTCATEGORY::ARENA_WIDEATTACK_COUNT, 0, bosses + others);
}

// Remembers the groups of effects on the whole unit while they are still there, since the blow may
// remove some. The list is emptied each time, so it holds only the current target's groups.
void AttackTally::BeforeBlow(PlayerBase& struck) {
    m_groupsBefore.clear();
    for (auto& effect : RuleTerms::EffectsOf(*struck.Whole()).GetSystemEffectList())
        if (effect.m_nEffectBaseIndex > 0) m_groupsBefore.push_back(effect.m_nEffectBaseIndex);
}

void AttackTally::AfterBlow(PlayerBase& struck, const InGameAttackTargetState& blow) {
    using namespace RuleTerms;
    using enum _tagQUESTCATEGORY;
    const PlayerBase& unit = *struck.Whole();
    // Death and slot are read from the part that was struck, the boss damage and effects from the
    // whole unit.
    if (blow.bDead && !struck.m_bPlayerTeam) ++m_kills;
    if (blow.bDead && struck.m_nInitSlot >= PlayerBase::FIRST_SUMMON_SLOT)
        Reports::CountInModeAndArea(BOSSRAID_KILL_SUMMON_ENEMY);
    if (!unit.m_bPlayerTeam && IsAnyBoss(unit)) m_bossDamage += blow.nDamage;

    if (!m_attacker.m_bPlayerTeam) {
        // Counts only heroes who withstand a boss's blow.
        if (m_attacker.m_bBoss && unit.m_bPlayerTeam && !blow.bDead) CountBossBlow(unit);
        return;
    }
    // A friend's blow is kept out of the highest damage but still counts in the reports below.
    if (!m_attacker.m_bFriend)
        Reports::AddReportData(_tagArenaReportType::maxDamage, true, blow.nDamage, m_attacker.HeroID(),
                               m_attacker.m_nSelectSkillID);
    if (unit.m_bPlayerTeam) return;
    Reports::GetBattleQuestData(HERO_ATTACK_ELEMENT, static_cast<int>(HeroOf(m_attacker).GetHeroElement()),
                                static_cast<int>(HeroOf(unit).GetHeroElement()), 0);
    for (auto& effect : EffectsOf(unit).GetSystemEffectList())
        Reports::CountInModeAndArea(ARENA_ENEMY_DISPEL_ATTACK, effect.m_nEffectIndex);
}

void AttackTally::CountBossBlow(const PlayerBase& hero) const {
    using enum _tagQUESTCATEGORY;
    for (auto& effect : RuleTerms::EffectsOf(hero).GetSystemEffectList()) {
        Reports::GetBattleQuestData(EFFECT_HERO_BOSS_ATTACK, effect.m_nEffectIndex, 0, 0);
        Reports::CountInModeAndArea(BOSSRAID_EFFECT_HERO_BOSS_ATTACK, effect.m_nEffectIndex);
    }
    // These are the groups from before the blow; the other two loops read the effects that are
    // left after it.
    for (int group : m_groupsBefore) Reports::CountInModeAndArea(BOSSRAID_EFFECT_HERO_BOSS_ATTACK2, group);
    for (auto& effect : RuleTerms::EffectsOf(m_attacker).GetSystemEffectList())
        Reports::CountInModeAndArea(BOSSRAID_DISPEL_ENDURE_ATTACK, effect.m_nEffectIndex);
}

void AttackTally::Finish() const {
    if (m_kills > 0) Reports::CountInModeAndArea(_tagQUESTCATEGORY::ARENA_WIDEATTCK_KILL_COUNT, 0, m_kills);
    // Sent even when the damage is 0, while kills are reported only if there were some.
    Reports::CountInModeAndArea(_tagQUESTCATEGORY::BOSSRAID_ONEATTACK_DAMEGE, 1, m_bossDamage);
}
