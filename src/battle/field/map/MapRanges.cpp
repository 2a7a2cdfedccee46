/*
 * Works out where a unit can go and then what it can strike from there. The movable hexes are
 * collected in the map's `m_lMoveAbleHexs` and handed to the overlay; the reach is then measured
 * from the starting hex and from the hexes marked movable, so the moves have to be drawn first.
 * Two simpler forms leave moves aside and count the targets from one fixed hex.
 */
#include "battle/field/map/MapRanges.h"

#include "battle/field/GameManager.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/field/map/MapPaths.h"

namespace {

// The hex where the unit stands and the one where its turn began count as free, or the unit would
// block itself. With parts, column 0 and row 0 are ruled out too, and `CheckAllDummyHexTile` can
// refuse even the unit's own hexes.
bool HasRoomFor(const Ref<PlayerBase>& unit, const Ref<Hex>& hex, bool withParts) {
    if (!hex->IsWalkable()) return false;
    bool isOwn = hex == unit->m_sBeforeMoveHex || hex == unit->m_sCurHex;
    if (!withParts) return isOwn || !MapManager::CheckHexUnitObject(hex, true, true, true);
    return hex->Column() > 0 && hex->Row() > 0 &&
           (isOwn || !MapManager::NoCheckHexDummyUnitObject(hex, true, true, true)) &&
           !MapManager::CheckAllDummyHexTile(unit, hex);
}

// The plain distance is tested before the path: with a range of 3, a hex 4 steps away is dropped
// without a search.
void FindMovableHexes(const Ref<PlayerBase>& unit, int moveRange, bool withParts) {
    MapManager& map = *MapManager::GetInstance();
    map.ResetHexState();
    map.m_lMoveAbleHexs.clear();
    const Ref<Hex>& origin = unit->m_sBeforeMoveHex;
    for (auto& hex : map.AllHexes()) {
        if (MapManager::GetDistance(origin, hex) > moveRange || !HasRoomFor(unit, hex, withParts)) continue;
        // `isReachable` wants at least one step, so the origin would fail it although staying put
        // is allowed.
        if (hex == origin || hex == unit->m_sCurHex || MapPaths::isReachable(origin, hex, moveRange))
            map.m_lMoveAbleHexs.push_back(hex);
    }
}

// `checkUseSkillTeam` names the side aimed at in the same terms as `m_bPlayerTeam`, so the
// comparison holds for units of either side.
bool AimsAtOwnSide(const PlayerBase& unit) {
    return unit.checkUseSkillTeam() == unit.m_bPlayerTeam;
}

/// `now`: units count where they stand, not where their turn began.
void ShowReach(const PlayerBase& unit, const Ref<Hex>& start, int attackRange, int moveRange, bool now) {
    const bool aim = unit.checkUseSkillTeam();
    // Rules out hexes that hold a unit of the side not aimed at.
    auto mayBeStruck = [&](const Ref<Hex>& hex) {
        if (!unit.IsBig()) return hex->IsWalkable() && !MapManager::CheckHexUnitObject(hex, now, false, !aim);
        return (now || hex->IsWalkable()) && !MapManager::NoCheckHexDummyUnitObject(hex, now, false, !aim);
    };
    Hexes stands{start}, targets;
    for (auto& hex : MapManager::GetInstance()->AllHexes()) {
        int distance = MapManager::GetDistance(start, hex);
        if (distance > attackRange + moveRange || !mayBeStruck(hex)) continue;
        // A movable hex is a place to strike from, not a target. Of the others, those closer than
        // the range count only with a unit of the aimed side on them: at range 3, an empty hex 2
        // steps away is left out.
        if (hex->m_bMovable)
            stands.push_back(hex);
        else if (distance >= attackRange || MapManager::CheckHexUnitObject(hex, now, false, aim))
            targets.push_back(hex);
    }

    const bool nearerToo = MapRanges::ReachesNearer(unit);
    // A target stays if at least one stand has it in range. With range 2, a hex 4 steps from the
    // start stays when a movable hex lies 2 steps from it; a stand 1 step away helps only a skill
    // that also reaches nearer.
    std::erase_if(targets, [&](const Ref<Hex>& target) {
        return std::ranges::none_of(stands, [&](const Ref<Hex>& stand) {
            int distance = MapManager::GetDistance(stand, target);
            return nearerToo ? distance <= attackRange : distance == attackRange;
        });
    });
    // Added after the filter, as the unit's own hex needs no stand at the right distance.
    if (AimsAtOwnSide(unit)) targets.push_back(unit.m_sCurHex);
    OverlayManager::ShowAttackIndicator(targets, unit.m_eSelectSkillType);
}

// Needs a unit whose turn it is. For a skill aimed at its own side the result counts the unit's
// own hex, so it is at least 1 then.
int ShowTargets(const Ref<Hex>& start, int attackRange, bool nearerToo) {
    const PlayerBase& unit = *PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    const bool aim = unit.checkUseSkillTeam();
    auto holds =
        nearerToo && unit.IsBig() ? MapManager::NoCheckHexDummyUnitObject : MapManager::CheckHexUnitObject;
    Hexes targets;
    if (AimsAtOwnSide(unit)) targets.push_back(unit.m_sCurHex);
    for (auto& hex : MapManager::GetInstance()->AllHexes()) {
        int distance = MapManager::GetDistance(start, hex);
        bool isInRange = nearerToo ? distance <= attackRange && hex->IsWalkable() : distance == attackRange;
        if (distance != 0 && isInRange && holds(hex, true, false, aim)) targets.push_back(hex);
    }
    OverlayManager::ShowAttackIndicator(targets, unit.m_eSelectSkillType);
    return static_cast<int>(targets.size());
}

}  // namespace

namespace MapRanges {

DistanceType DistanceTypeOf(const DataHero_SkillBase::groupData& skill) {
    return static_cast<DistanceType>(skill.excelData.distance_type);
}

// Without a selected skill the answer is false, and the reach is measured at exactly the range.
bool ReachesNearer(const PlayerBase& unit) {
    auto skill = unit.SelectedSkill();
    return skill && DistanceTypeOf(*skill) == DistanceType::Below_Range_Target;
}

// The comparisons rely on the numbered enumerators following one another; a value placed between
// them would count as rangeless too.
bool IsRangeless(const DataHero_SkillBase::groupData& skill) {
    using enum DataHero_SkillBase::SkillDistance_Type;
    DistanceType type = DistanceTypeOf(skill);
    return (type >= NoRange_SelectTarget_1 && type <= NoRange_SelectTarget_3) ||
           (type >= RandomMove_NoRange_SelectTarget_1 && type <= RandomMove_NoRange_SelectTarget_3) ||
           type == Range_AttacketCenterTarget;
}

void PreMoveHexbyMoveRange(const Ref<PlayerBase>& sPlayerBase, int nMoveRange) {
    FindMovableHexes(sPlayerBase, nMoveRange, false);
}

void DrawMoveHexbyMoveRange(const Ref<PlayerBase>& sPlayerBase, int nMoveRange, bool bReDrawAttack) {
    FindMovableHexes(sPlayerBase, nMoveRange, sPlayerBase->IsBig());
    // Must come before the attack range: `ShowReach` reads `m_bMovable` from the hexes, not this
    // list.
    OverlayManager::ShowMoveableIndicator(MapManager::GetInstance()->m_lMoveAbleHexs);

    const Ref<Hex>& start = sPlayerBase->m_sBeforeMoveHex;
    const int attackRange = sPlayerBase->m_nAttackRange;
    Ref<GameManager> game = GameManager::GetInstance();
    // During the arrangement the given unit is drawn, not the one whose turn it is.
    if (game && game->GetGameReadyStatus() == GameReadyStatus::Arrange)
        DrawAttackHexbyAttackRange(sPlayerBase, start, attackRange, nMoveRange);
    else if (bReDrawAttack)
        RedrawAttackHexbyAttackRange(sPlayerBase, start, attackRange, nMoveRange);
    else
        DrawAttackHexbyAttackRange(start, attackRange, nMoveRange);
}

void DrawAttackHexbyAttackRange(const Ref<PlayerBase>& sCurrentPlayer, const Ref<Hex>& start,
                                int nAttackRange, int nMoveRange) {
    if (sCurrentPlayer) ShowReach(*sCurrentPlayer, start, nAttackRange, nMoveRange, true);
}

void DrawAttackHexbyAttackRange(const Ref<Hex>& start, int nAttackRange, int nMoveRange) {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    DrawAttackHexbyAttackRange(unit, start, nAttackRange, nMoveRange);
}

void RedrawAttackHexbyAttackRange(const Ref<PlayerBase>& sCurrentPlayer, const Ref<Hex>& start,
                                  int nAttackRange, int nMoveRange) {
    // Only the attack marks are dropped here; the movable ones are still needed as stands.
    MapManager::GetInstance()->ResetHexAttackState();
    ShowReach(*sCurrentPlayer, start, nAttackRange, nMoveRange, false);
}

int DrawAttackHexbyAttackRange(const Ref<Hex>& start, int nAttackRange) {
    return ShowTargets(start, nAttackRange, true);
}

int DrawEqualDistanceAttackHexbyAttackRange(const Ref<Hex>& start, int nAttackRange) {
    return ShowTargets(start, nAttackRange, false);
}

}  // namespace MapRanges
