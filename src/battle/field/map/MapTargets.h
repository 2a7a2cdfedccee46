#pragma once
#include "battle/field/map/Hex.h"
#include "data/hero/DataHero_SkillBase.h"

class PlayerBase;

/// The hexes that a skill strikes, the units on them, and where a pushed unit lands.
namespace MapTargets {

using Units = std::vector<Ref<PlayerBase>>;

/// Where the target lies, seen from the attacker. Top is farther from the camera.
enum class AttackDirection { TopLeft, TopRight, CenterLeft, Center, CenterRight, BottomLeft, BottomRight };

// These fill the map's `m_lAttackTargetHexs` and `m_lAttackTargetUnits` for the selected skill, and show
// them.
void drawAttackTargetHex(const Ref<PlayerBase>& sAttackUnit, const Ref<PlayerBase>& sTargetUnit);
void drawAllOtherTeamTargetHex(const Ref<PlayerBase>& sAttackUnit, const Ref<PlayerBase>& sTargetUnit);
void drawNoRangeSelectTargetHex(const Ref<PlayerBase>& sAttackUnit);  // around its `m_lPreTargetUnits`
/// Fills the map's lists for a counter-attack, and shows nothing.
void RevengeDrawAttackTargetHex(const Ref<PlayerBase>& sAttackUnit, const Ref<PlayerBase>& sTargetUnit);

/// Lays the pattern of the attacker's selected skill around the target.
void FindTargetRange(const Ref<PlayerBase>& sAttacker, const Ref<PlayerBase>& sTarget,
                     Hexes& lAttackTargetHexs, Units& lAttackTargetUnits, bool bSecondRangecode);
/// Adds the hexes that the list does not hold yet: for several targets.
void PreFindTargetRange(const Ref<PlayerBase>& sAttacker, const Ref<PlayerBase>& sTarget,
                        Hexes& lAttackTargetHexs);
/// The second pattern, for a summon that finds no room in the first.
void SummonSecond_FindTargetRange(const Ref<PlayerBase>& sAttacker, const Ref<PlayerBase>& sTarget,
                                  Hexes& lAttackTargetHexs);
/// Adds the first pattern of `skill`, cast from `origin` at `centre`. False when there is no such pattern.
bool LayPattern(const DataHero_SkillBase::groupData& skill, const Ref<Hex>& origin, const Ref<Hex>& centre,
                Hexes& area);

// Each replaces the list of units.
void updateAttackTargetUnits(bool bUnitTeam, const Hexes& lAttackTargetHexs, Units& lAttackTargetUnits);
/// Of both sides; an attack spares the attacker.
void updateNoCheckTeamAttackTargetUnits(const Hexes& lAttackTargetHexs, Units& lAttackTargetUnits,
                                        const Ref<PlayerBase>& sAttacker,
                                        const DataHero_SkillBase::groupData& sSkillBase);
void updateAttackAllOtherTemaTargetUnits(bool bUnitTeam, Units& lAttackTargetUnits);
/// So many different units of that side, by the attacker's roll.
void updateNoRangeSelectTargetUnits(const Ref<PlayerBase>& sAttacker, bool bUnitTeam,
                                    Units& lAttackTargetUnits, int nTargetCount);

/// All hexes 1 to `nRange` steps from the target.
Hexes FindAttackbyNeighbor(const Ref<Hex>& sTargetPos, int nRange);
AttackDirection GetAttackDirection(const Ref<Hex>& sAttackerPos, const Ref<Hex>& sTargetPos);
/// Where a unit lands that is pushed away from the attacker; empty when there is no room.
Ref<Hex> GetKnockbackPos(const Ref<Hex>& sAttackerCurHex, const Ref<Hex>& sTargetCurHex, int nRange);
/// The first free hex of a pattern that is laid around the first hex, turned towards the second.
Ref<Hex> GetRangeCodePos(const Ref<Hex>& sAttackerCurHex, const Ref<Hex>& sTargetCurHex, int nRangeCode);

}  // namespace MapTargets
