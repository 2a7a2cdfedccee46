#pragma once
#include "battle/field/map/Hex.h"
#include "data/hero/DataHero_SkillBase.h"

class PlayerBase;

/// Where a unit can go and what its selected skill can reach. Drawing marks the hexes as movable and
/// attackable, which taps and the automatic play then read.
namespace MapRanges {

using DistanceType = DataHero_SkillBase::SkillDistance_Type;
DistanceType DistanceTypeOf(const DataHero_SkillBase::groupData& skill);
/// Whether its selected skill strikes at any distance up to its range; most strike at exactly that.
bool ReachesNearer(const PlayerBase& unit);
/// Whether its targets are chosen in advance, wherever they stand.
bool IsRangeless(const DataHero_SkillBase::groupData& skill);

/// Fills the map's `m_lMoveAbleHexs`, and shows nothing.
void PreMoveHexbyMoveRange(const Ref<PlayerBase>& sPlayerBase, int nMoveRange);
/// Fills and shows it, with all that can be struck from there. `bReDrawAttack`: after a change of skill.
void DrawMoveHexbyMoveRange(const Ref<PlayerBase>& sPlayerBase, int nMoveRange, bool bReDrawAttack);

// What can be struck after some move; without a unit, by the one whose turn it is.
void DrawAttackHexbyAttackRange(const Ref<PlayerBase>& sCurrentPlayer, const Ref<Hex>& start,
                                int nAttackRange, int nMoveRange);
void DrawAttackHexbyAttackRange(const Ref<Hex>& start, int nAttackRange, int nMoveRange);
/// Anew after a change of skill; units count where they stood when their turn began.
void RedrawAttackHexbyAttackRange(const Ref<PlayerBase>& sCurrentPlayer, const Ref<Hex>& start,
                                  int nAttackRange, int nMoveRange);

// The targets that the unit whose turn it is has from `start`, within the range or at exactly it: how many.
int DrawAttackHexbyAttackRange(const Ref<Hex>& start, int nAttackRange);
int DrawEqualDistanceAttackHexbyAttackRange(const Ref<Hex>& start, int nAttackRange);

/// Once in a turn, after its moves were drawn: warns a last archer who can neither move nor shoot, and in
/// the end offers to give up. It asks the automatic play, and is defined beside it.
void CheckStuckRangedHero(PlayerBase& unit);

}  // namespace MapRanges
