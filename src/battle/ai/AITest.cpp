/*
 * Chooses what a unit does when it awaits orders: where to move, or whom to strike. AIProc reads
 * the action state and the selected skill and hands over to ChooseMove or ChooseAttack, which pick
 * a routine by the skill's distance type. The routines gather candidates, rank them or take the
 * first, and end in an order, or in PASS when there is none to give. AdviseHex uses the same
 * choice of target but gives no order.
 */
#include "battle/ai/AITest.h"

#include "battle/ai/BestOf.h"
#include "battle/ai/MapQueries.h"
#include "battle/ai/TargetPriority.h"
#include "battle/field/FlowCues.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/Rolls.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/MapManager.h"
#include "battle/field/map/MapPaths.h"
#include "battle/field/map/MapRanges.h"
#include "battle/field/map/MapTargets.h"
#include "battle/rules/attack/Attack.h"
#include "util/hero/InstantHero.h"

namespace AITest {
namespace {

using Unit = Ref<PlayerBase>;
using MapRanges::DistanceType;

constexpr float LEAST_SCORE = -99999;  // who scores less is never chosen

bool IsPanicked(const PlayerBase& unit) {
    // A negative state means none; m_nState_provoke works the same way and otherwise holds the
    // provoker's slot.
    return unit.m_sInstantHero->m_nState_Panic >= 0;
}

// Whom to aim at.

Units Candidates(const PlayerBase& unit) {
    Units units;
    MapTargets::updateAttackAllOtherTemaTargetUnits(unit.checkUseSkillTeam(), units);
    return units;
}

/// Those that do not hide, and pass the test.
Units Visible(const PlayerBase& unit, const std::function<bool(const PlayerBase&)>& test) {
    Units units = Candidates(unit);
    std::erase_if(units, [&](const Unit& other) {
        // The hex is checked first, because the tests passed in read m_sCurHex without checking.
        return !other->m_sCurHex || other->CheckHideSkillState(unit.m_eSelectSkillType) || !test(*other);
    });
    return units;
}

Units InReachAfterMove(const PlayerBase& unit) {
    return Visible(unit, [](const PlayerBase& other) { return other.m_sCurHex->m_bAttackable; });
}

Units NotNearerThan(const PlayerBase& unit, int distance) {
    return Visible(unit, [&](const PlayerBase& other) {
        // Measured from where the unit stood before moving; WithinRange and AtExactRange measure
        // from where it stands now, for the strike.
        return MapManager::GetDistance(unit.m_sBeforeMoveHex, other.m_sCurHex) >= distance;
    });
}

Units WithinRange(const PlayerBase& unit) {
    return Visible(unit, [&](const PlayerBase& other) {
        return MapManager::GetDistance(unit.m_sCurHex, other.m_sCurHex) <= unit.m_nAttackRange;
    });
}

/// A provoked unit sees only its provoker, one in panic nobody.
Units AtExactRange(const PlayerBase& unit) {
    if (IsPanicked(unit)) return {};
    const int provoker = unit.m_sInstantHero->m_nState_provoke;
    return Visible(unit, [&](const PlayerBase& other) {
        if (provoker >= 0 && other.m_nInitSlot != provoker) return false;
        // The unit itself passes at distance 0, so that a skill can be aimed at its user; when
        // provoked, the slot test above still comes first.
        return &other == &unit ||
               MapManager::GetDistance(unit.m_sCurHex, other.m_sCurHex) == unit.m_nAttackRange;
    });
}

/// `countStruck`: a hero with a setting of the player's also prefers a target with many around it.
Unit MostWanted(const PlayerBase& unit, const Units& units, bool countStruck = false) {
    auto skill = unit.SelectedSkill();
    countStruck = countStruck && skill && TargetPriority::SettingOf(unit) != TargetPriority::Setting::NONE;
    BestOf<Unit, float> wanted{LEAST_SCORE};
    for (auto& other : units) {
        float score = TargetPriority::GetAttackPriorityPointTypeValue(unit, *other);
        if (countStruck) score += MapQueries::GetPriorityPointbyTargetCount(unit, *other, *skill);
        wanted.Offer(other, score);
    }
    return wanted.best;
}

Unit Nearest(const PlayerBase& unit, const Units& units) {
    BestOf<Unit> nearest{-100};
    // Distances are negated so that the closest scores highest: 3 hexes give -3 and beat 5 hexes
    // with -5.
    for (auto& other : units)
        nearest.Offer(other, -MapManager::GetDistance(unit.m_sBeforeMoveHex, other->m_sCurHex));
    return nearest.best;
}

Unit First(const Units& units) {
    return units.empty() ? nullptr : units.front();
}

Unit TargetToWalkTo(const PlayerBase& unit, int distance) {
    // Three steps: whoever can be struck after this move, then those at least distance away with
    // an open way, then the same without one. The number struck counts in the first step alone.
    if (Unit target = MostWanted(unit, InReachAfterMove(unit), true)) return target;
    const Units far = NotNearerThan(unit, distance);
    Units withOpenWay = far;
    std::erase_if(withOpenWay,
                  [&](auto& other) { return FindTargetPlayerPath(unit, other, {}, true).empty(); });
    Unit target = MostWanted(unit, withOpenWay);
    return target ? target : MostWanted(unit, far);
}

// Where to go.

bool HasSomewhereToGo() {
    return MapManager::GetInstance()->m_lMoveAbleHexs.size() > 1;
}

/// `keepBigOnesBack`: from the two rows in front, where they would hide the battle.
Hexes RandomWalk(PlayerBase& unit, bool keepBigOnesBack) {
    Hexes goals = MapManager::GetInstance()->m_lMoveAbleHexs;
    std::erase_if(goals, [&](const Ref<Hex>& hex) {
        return hex == unit.m_sCurHex || (keepBigOnesBack && unit.IsBig() && hex->Row() <= 1);
    });
    // Must come before the draw, since a modulo by an empty list's size would divide by zero.
    if (goals.empty()) return {};
    auto goal = goals[Rolls::GetRandomSeed(unit, _tagRT::Judge_AI) % goals.size()];
    return MapPaths::GetPath(unit.m_sCurHex, goal, &unit, true, false);
}

/// Towards a target that is out of reach in this turn: past friends, else around them; a flyer that finds
/// nowhere to land takes the way on foot.
Hexes Approach(PlayerBase& unit, const Unit& target) {
    // If this is empty, FindTargetPlayerPath heads for the target's own hex.
    const Ref<Hex> stand = MapQueries::FindTargetAttackAbleHex(unit, *target);
    auto endOfWalk = [&](bool aroundAll) {
        Hexes walk = FindTargetPlayerPath(unit, target, stand, aroundAll);
        return walk.empty() ? nullptr : walk.back();
    };
    Ref<Hex> goal = endOfWalk(false);
    if (!goal) goal = endOfWalk(true);

    InstantHero& hero = *unit.m_sInstantHero;
    const bool onFoot = !goal && hero.GetFly() == MapManager::FLY;
    if (onFoot) {
        // The flag has to hold for both path searches below and is set back after the second; a
        // return in between would leave it set.
        hero.m_nForcibly_Walk = 1;
        goal = endOfWalk(false);
    }
    Hexes path = MapPaths::GetPath(unit.m_sCurHex, goal ? goal : unit.m_sBeforeMoveHex, {}, !onFoot, false);
    if (onFoot) hero.m_nForcibly_Walk = 0;
    return path;
}

Hexes WalkToExactRange(PlayerBase& unit, const Unit& target) {
    // The unit as its own target skips the approach and, unless checkHighTargetPatchSkill holds
    // for the skill, gets an empty path: it stays where it is.
    if (target != &unit && !target->m_sCurHex->m_bAttackable) return Approach(unit, target);
    auto skill = unit.SelectedSkill();
    if (skill && MapQueries::checkHighTargetPatchSkill(*skill))
        return MapQueries::FindHighTargetPlayerPath(unit, *target, *skill);
    return target == &unit ? Hexes() : MapQueries::FindTargetPlayerEqualAttackDistanceablePath(unit, *target);
}

// Orders.

void Walk(PlayerBase& unit, Hexes path) {
    unit.m_lMoveHexs = std::move(path);
    // Set even for an empty path, so that a unit that stays put still leaves the state of waiting
    // for a move; just the animation and the move entry are left out.
    unit.SetPlayerAction(ACT::MOVEING);
    if (unit.m_lMoveHexs.empty()) return;
    g_Show->UnitAnimation(&unit, UnitAniType::MOVE, true);
    g_Flow->AddActionData_Move(&unit);
}

void WalkIntoRange(PlayerBase& unit, const Unit& target) {
    if (!target) return unit.SetPlayerAction(ACT::PASS);
    if (target == &unit) return Walk(unit, {});
    Walk(unit, target->m_sCurHex->m_bAttackable ? MapQueries::FindTargetPlayerAttackablePath(unit, *target)
                                                : FindTargetPlayerPath(unit, target, {}, false));
}

void WanderOrPass(PlayerBase& unit) {
    if (!HasSomewhereToGo()) return unit.SetPlayerAction(ACT::PASS);
    Walk(unit, RandomWalk(unit, false));
}

void Strike(PlayerBase& unit, const Unit& target) {
    if (!target) return unit.SetPlayerAction(ACT::PASS);
    MapTargets::drawAttackTargetHex(&unit, target);
    Attack::AttackPlayer(&unit, target);
}

void StrikeAnnounced(PlayerBase& unit) {
    MapTargets::drawNoRangeSelectTargetHex(&unit);
    Attack::AttackAllOtherTeamPlayer(&unit, First(unit.m_lPreTargetUnits));
    // Cleared after the strike, because its first entry is still the target above; the next use
    // needs fresh targets.
    unit.m_lPreTargetUnits.clear();
}

void ChooseMove(PlayerBase& unit, const DataHero_SkillBase::groupData& skill) {
    using enum DataHero_SkillBase::SkillDistance_Type;
    const DistanceType type = MapRanges::DistanceTypeOf(skill);
    if (type == Below_Range_Target) return MoveToHighPriorityPointUserPlayer(unit);
    // This range test relies on the three values following one another in the enumeration. It
    // comes before IsRangeless, so these skills move even if that holds for them, too.
    if (type >= RandomMove_NoRange_SelectTarget_1 && type <= RandomMove_NoRange_SelectTarget_3)
        return MoveToRandomHexTile(unit);
    if (type == All_OtherTeam_Target || MapRanges::IsRangeless(skill)) {
        // Such skills need no better place: the move is skipped and the unit goes straight to
        // choosing its attack.
        unit.m_lMoveHexs.clear();
        return unit.SetPlayerAction(ACT::ATTACKHILIGHT);
    }
    // A provoked unit does not take this way but falls through to the last call, where the
    // provoker becomes its target.
    if (type == HexTarget_Move_First && unit.m_sInstantHero->m_nState_provoke < 0)
        return MoveToHexTileTarget(unit);
    EqualAttackDistanceMoveToHighPriorityPointUserPlayer(unit, skill.excelData.distance,
                                                         skill.excelData.distance_type);
}

void ChooseAttack(PlayerBase& unit, const DataHero_SkillBase::groupData& skill) {
    const DistanceType type = MapRanges::DistanceTypeOf(skill);
    if (type == DistanceType::Below_Range_Target) return AttackToHighPriorityPointUserPlayer(unit);
    if (type == DistanceType::All_OtherTeam_Target) return OtherTeamAllAttack(unit);
    if (type == DistanceType::Range_AttacketCenterTarget) return OtherTeamNoPassAttackerTarget(unit);
    if (MapRanges::IsRangeless(skill)) return OtherTeamNoRangeSelectTarget(unit);
    EqualAttackDistanceToAttackHighPriorityPointUserPlayer(unit);
}

}  // namespace

void AIProc(PlayerBase& unit) {
    if (!unit.IsAwaitingOrders()) return;
    auto skill = unit.SelectedSkill();
    if (!skill) return unit.SetPlayerAction(ACT::PASS);  // else its turn would never end
    if (unit.m_sAct == ACT::MOVEHILIGHT)
        ChooseMove(unit, *skill);
    else
        ChooseAttack(unit, *skill);
}

Ref<Hex> AdviseHex(PlayerBase& unit) {
    Unit target = TargetToWalkTo(unit, unit.m_nAttackRange);
    // A target in reach is answered with its own hex, not with a place to stand; otherwise the end
    // of the way counts if it is marked movable. m_lMoveHexs stays untouched.
    if (target && target->m_sCurHex->m_bAttackable) return target->m_sCurHex;
    Hexes way = target ? Approach(unit, target) : RandomWalk(unit, false);
    return !way.empty() && way.back()->m_bMovable ? way.back() : nullptr;
}

Hexes FindTargetPlayerPath(const PlayerBase& sSelectPlayer, const Ref<PlayerBase>& sTargetPlayer,
                           const Ref<Hex>& TargetHex, bool bAllcheckUnit) {
    // A given hex wins over the target's own. The path starts from the hex before the move and is
    // then cut to the move range, so its end may lie short of the goal.
    Ref<Hex> goal = TargetHex || !sTargetPlayer ? TargetHex : sTargetPlayer->m_sCurHex;
    Hexes way = MapPaths::GetPath(sSelectPlayer.m_sBeforeMoveHex, goal, {}, false, bAllcheckUnit);
    way = MapQueries::CutToMove(std::move(way), sSelectPlayer.m_sInstantHero->GetMoveRange());
    // A big unit's parts pass friends, too, but must not come to stand on them.
    const Units parts = PlayerManager::GetInstance()->PartsOf(sSelectPlayer);
    auto lacksRoom = [&](const Unit& part) { return part->CheckDummyHex(sSelectPlayer, *way.back()); };
    // The way is shortened from its end until every part has room; the test for empty must come
    // first, as lacksRoom reads the last hex. An empty result tells callers that there is no
    // usable way.
    while (!way.empty() && std::ranges::any_of(parts, lacksRoom))
        way = MapQueries::CutToMove(way, static_cast<int>(way.size()) - 1);
    return way;
}

void MoveToHighPriorityPointUserPlayer(PlayerBase& sAIPlayer) {
    WalkIntoRange(sAIPlayer, MostWanted(sAIPlayer, Candidates(sAIPlayer)));
}

void EqualAttackDistanceMoveToHighPriorityPointUserPlayer(PlayerBase& sAIPlayer, int nAttackDistance,
                                                          int distance_type) {
    const bool roams =
        distance_type == static_cast<int>(DistanceType::RandomMove_SelectTarget) || IsPanicked(sAIPlayer);
    // A roaming unit with nowhere to go ignores its provoker and looks for a target like others,
    // passing if it finds none.
    if (roams && HasSomewhereToGo()) return Walk(sAIPlayer, RandomWalk(sAIPlayer, true));

    Unit target;
    // The slot is looked up on the other team. If nobody is found there, the usual search decides.
    if (int provoker = sAIPlayer.m_sInstantHero->m_nState_provoke; provoker >= 0 && !roams)
        target = PlayerManager::GetInstance()->GetHeroBySlot(!sAIPlayer.m_bPlayerTeam, provoker);
    if (!target) target = TargetToWalkTo(sAIPlayer, nAttackDistance);
    if (!target) return WanderOrPass(sAIPlayer);
    Walk(sAIPlayer, WalkToExactRange(sAIPlayer, target));
}

void MoveToHexTileTarget(PlayerBase& sAIPlayer) {
    Walk(sAIPlayer, FindTargetPlayerPath(sAIPlayer, {}, MapQueries::GetMoveFirstHexTarget(sAIPlayer), false));
}

void MoveToRandomHexTile(PlayerBase& sAIPlayer) {
    Walk(sAIPlayer, RandomWalk(sAIPlayer, true));
}

void AttackToHighPriorityPointUserPlayer(PlayerBase& sAIPlayer) {
    Strike(sAIPlayer, MostWanted(sAIPlayer, WithinRange(sAIPlayer)));
}

void EqualAttackDistanceToAttackHighPriorityPointUserPlayer(PlayerBase& sAIPlayer) {
    Strike(sAIPlayer, MostWanted(sAIPlayer, AtExactRange(sAIPlayer), true));
}

void OtherTeamAllAttack(PlayerBase& sAIPlayer) {
    Unit target = First(Candidates(sAIPlayer));
    if (!target) return sAIPlayer.SetPlayerAction(ACT::PASS);
    MapTargets::drawAllOtherTeamTargetHex(&sAIPlayer, target);
    Attack::AttackAllOtherTeamPlayer(&sAIPlayer, target);
}

void OtherTeamNoRangeSelectTarget(PlayerBase& sAIPlayer) {
    // Has to come before the test for empty, or a list of departed units would count as targets.
    std::erase(sAIPlayer.m_lPreTargetUnits, nullptr);  // who has left since
    if (!sAIPlayer.m_lPreTargetUnits.empty()) return StrikeAnnounced(sAIPlayer);
    // With no announced target left, the unit passes and its selected skill is reset;
    // OtherTeamNoPassAttackerTarget keeps the selection and marks the skill as used instead.
    sAIPlayer.SetPlayerAction(ACT::PASS);
    sAIPlayer.m_nSelectSkillID = 0;
}

void OtherTeamNoPassAttackerTarget(PlayerBase& sAIPlayer) {
    if (!sAIPlayer.m_lPreTargetUnits.empty()) return StrikeAnnounced(sAIPlayer);
    sAIPlayer.m_bUsedSkill = true;
    sAIPlayer.SetPlayerAction(ACT::PASS);
}

void MoveToNearUserPlayer(PlayerBase& sAIPlayer) {
    WalkIntoRange(sAIPlayer, Nearest(sAIPlayer, Candidates(sAIPlayer)));
}

void EqualAttackDistanceMoveToNearUserPlayer(PlayerBase& sAIPlayer, int nAttackDistance) {
    Unit target = Nearest(sAIPlayer, InReachAfterMove(sAIPlayer));
    // Units in reach come first; the fallback takes those at least nAttackDistance away, so one
    // that is too close and out of reach is skipped.
    if (!target) target = Nearest(sAIPlayer, NotNearerThan(sAIPlayer, nAttackDistance));
    if (!target) return WanderOrPass(sAIPlayer);
    Walk(sAIPlayer, MapQueries::FindTargetPlayerEqualAttackDistanceablePath(sAIPlayer, *target));
}

void AttackToNearUserPlayer(PlayerBase& sAIPlayer) {
    Strike(sAIPlayer, First(WithinRange(sAIPlayer)));
}

void EqualAttackDistanceToAttackNearUserPlayer(PlayerBase& sAIPlayer) {
    // Those listed stand at the same distance, apart from the unit itself, so the first one will
    // do.
    Strike(sAIPlayer, First(AtExactRange(sAIPlayer)));
}

}  // namespace AITest
