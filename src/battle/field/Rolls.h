#pragma once

class PlayerBase;

/// What a roll is for. Each kind has its column in the table of numbers; the kinds after `Skill_Resistance3`
/// go round the three columns of resistance again.
enum class _tagRT {
    Critical,
    Glancing,
    Smashing,
    Damage,
    Skill_sub_act1,
    Skill_sub_act2,
    Skill_sub_act3,
    Judge_AI,
    Extra_1,
    Skill_Resistance1,
    Skill_Resistance2,
    Skill_Resistance3,
    Skill_Resistance15 = 23,
};

/// The kind so many places further on: each effect of a skill has a roll of its own.
constexpr _tagRT operator+(_tagRT first, int places) {
    return static_cast<_tagRT>(static_cast<int>(first) + places);
}

/// All luck of a battle. A roll is a number from 1 to 100, read from a fixed table by the unit's first slot
/// and the battle's seed, which moves on with each turn. Reading uses nothing up: within a turn, the same
/// question has the same answer. A chance succeeds when it is at least the roll.
namespace Rolls {

constexpr int ROWS = 200;

int GetRandomSeed(const PlayerBase& unit, _tagRT sType);
int GetRandomSeedValueByHeroSlot(int nSlot, _tagRT sType);

/// The seed of the turn after.
constexpr int NextSeed(int seed) {
    return (seed + 7) % ROWS;
}

}  // namespace Rolls
