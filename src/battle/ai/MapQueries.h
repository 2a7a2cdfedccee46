#pragma once
#include "battle/field/map/Hex.h"
#include "data/hero/DataHero_SkillBase.h"

class PlayerBase;

/// What the automatic play, and a tap on a far target, ask of the map: where to stand for a strike, and
/// whether a skill is of any use. Most read the movable hexes, which `MapRanges` has to find first.
namespace MapQueries {

using Skill = DataHero_SkillBase::groupData;

// Walks of this turn; none when the unit stands right already, or cannot.
/// To where the target is within range, and as far from it as may be.
Hexes FindTargetPlayerAttackablePath(PlayerBase& sSelectPlayer, const PlayerBase& sTargetPlayer);
/// To the nearest hex at exactly the range.
Hexes FindTargetPlayerEqualAttackDistanceablePath(PlayerBase& sSelectPlayer, const PlayerBase& sTargetPlayer);
/// To the hex from which the skill strikes most units.
Hexes FindHighTargetPlayerPath(PlayerBase& sSelectPlayer, const PlayerBase& sTargetPlayer,
                               const Skill& sSkillBase);
/// Whether it matters for that number where the unit stands.
bool checkHighTargetPatchSkill(const Skill& sSkillBase);
/// What a unit can walk of a path in one turn, so that it ends on free ground.
Hexes CutToMove(Hexes path, int moveRange);

/// 100 for each unit that the skill would strike from the best hex, if the target is worth it.
float GetPriorityPointbyTargetCount(const PlayerBase& sSelectPlayer, const PlayerBase& sTargetPlayer,
                                    const Skill& sSkillBase);
int GetPreMoveTileAttackTargetCount(const PlayerBase& sAttacker, const PlayerBase& sTarget,
                                    const Ref<Hex>& PreMoveHex, const Skill& sSkillBase,
                                    bool bCheckCondtionAIType);
/// Whether the target is worth the skill: wounded for a heal, cursed for a cleansing …
bool CheckPreMoveTileAttackTargetCountbyConditionAlType(const PlayerBase& sAttacker,
                                                        const PlayerBase& sTarget, const Skill& sSkillBase);
/// The buffs or debuffs on the target that a skill which cleanses or strips is meant for.
int CountWantedEffects(const PlayerBase& target, const Skill& skill);
/// Whether it can reach such a target in this turn.
bool CheckFindTargetPlayerEqualAttackDistanceablePath(int nSkillID, const PlayerBase& sSelectPlayer);

/// Of the free hexes at exactly its range from the target, the one with the shortest way there.
Ref<Hex> FindTargetAttackAbleHex(const PlayerBase& sSelectPlayer, const PlayerBase& sTargetPlayer);
/// The free hex of the first column that is nearest to its row.
Ref<Hex> GetMoveFirstHexTarget(const PlayerBase& sAIPlayer);

}  // namespace MapQueries
