#pragma once
#include "battle/field/InGameAttackTargetState.h"
#include "battle/field/PlayerBase.h"

/// What one attack counts for reports and quests. It decides nothing.
class AttackTally {
public:
    explicit AttackTally(const PlayerBase& attacker) : m_attacker(attacker) {}

    void CountWideAttack(const Units& targets) const;
    void BeforeBlow(PlayerBase& struck);
    void AfterBlow(PlayerBase& struck, const InGameAttackTargetState& blow);
    void Finish() const;

private:
    void CountBossBlow(const PlayerBase& hero) const;

    const PlayerBase& m_attacker;
    std::vector<int> m_groupsBefore;  // of the effects that the unit had when the blow came
    int m_kills = 0, m_bossDamage = 0;
};
