#pragma once

class PlayerBase;

/// A unit's speed gauge, its cooldowns, and the other numbers that effects move once and for good.
namespace Gauges {

constexpr int ALL_SLOTS = 99;
constexpr int ONE_MORE_TURN = 400;  // so much gauge is shown as a further turn

void AddTurnSpeedGauge(PlayerBase& unit, int nAddGauge);
void AddTurnSpeedGauge_Lost_HP(PlayerBase& unit, int nAddGauge);
void AddInstantTurnSpeedValue(PlayerBase& unit, int nAddValue, int nAddGague);
/// Enemies whose count feeds on a gain of gauge count this one.
void CheckAllUnitAddCommonCount(const PlayerBase& gainer, int nAddGauge);

/// Breaks so much off its greatest health, up to a limit. True when that shrank.
bool AddInstantnMaxhpDecreaseValue(PlayerBase& unit, int nAddValue, const PlayerBase& sAttacker);

/// Whether a debuff has taken its last step; says so.
bool checkCannotMove(const PlayerBase& unit);

/// Slots count from 1. `bKeepCoolTime` holds the change back until the unit's turn ends, so that it reaches
/// the skill that is being used, too. True when a cooldown has changed, or will.
bool AddSkillCoolTime(PlayerBase& unit, int nSlot, int nAddCoolTime, bool bKeepCoolTime);
/// At the end of its turn, once: all cooldowns go down, and that of the used skill begins.
void UpdateUsedMagicRemainTurn(PlayerBase& unit);
int SkillRemainCoolTimeCount(const PlayerBase& unit);  // the turns of all its skills together

}  // namespace Gauges
