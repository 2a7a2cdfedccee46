/*
 * Weighs hexes and targets by trying them out: for a hex where the unit could stand, it measures
 * the distance to the target or lays the skill's pattern as if the unit were already there, and
 * `BestOf` keeps the winner. The winning hex then becomes a walk through `MapPaths`. `IsWorthIt`
 * is the one test of a target's worth, shared by the count of struck units and by the check that
 * makes a skill usable, so both refuse the same targets.
 */
#include "battle/ai/MapQueries.h"

#include "battle/ai/BestOf.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/field/map/MapPaths.h"
#include "battle/field/map/MapRanges.h"
#include "battle/field/map/MapTargets.h"
#include "battle/rules/Gauges.h"
#include "state/stage/PreLocalStatus.h"
#include "util/hero/InstantHero.h"

namespace MapQueries {
namespace {

constexpr int FAR = 100;                                        // steps: beyond every map
constexpr int FIRST_RING_CODE = 10191, LAST_RING_CODE = 10193;  // all within one to three hexes
constexpr float ENEMY_HEALS_BELOW = 0.75f;                      // of the greatest health

bool IsVacant(const Ref<Hex>& hex) {
    return hex->IsWalkable() && !PlayerManager::GetInstance()->FindPlayerByHexPos(hex, false);
}

// Equality, not a limit: with a range of 3, a hex two steps from the target is refused just as one
// at four.
bool IsAtRange(const Ref<Hex>& hex, const PlayerBase& unit, const PlayerBase& target) {
    return MapManager::GetDistance(hex, target.m_sCurHex) == unit.m_nAttackRange;
}

// Works on a copy, so the erasing leaves the map's own list whole. A unit that aims at itself
// takes its target along, so for it no hex drops out by distance.
Hexes StandsFor(const PlayerBase& unit, const PlayerBase& target) {
    Hexes stands = MapManager::GetInstance()->m_lMoveAbleHexs;
    if (&unit != &target) std::erase_if(stands, [&](auto& hex) { return !IsAtRange(hex, unit, target); });
    return stands;
}

Hexes WalkTo(PlayerBase& unit, const Ref<Hex>& hex) {
    return MapPaths::GetPath(unit.m_sCurHex, hex, &unit, true, false);
}

bool IsSummon(const Skill& skill) {
    return skill.eSkillType == DataHero_SkillBase::SkillType::Summon;
}

bool SummonsWithoutLimit(const Skill& skill) {
    return IsSummon(skill) && skill.excelData.pre_act1_system_efx == "State_summon_unlimit";
}

bool HasSummonedEnough(const Skill& skill) {
    return IsSummon(skill) && skill.excelData.pre_act1_system_efx_param1 <
                                  PlayerManager::GetInstance()->GetLiveSummonHeroCount();
}

// As a ratio: a setting of 60 gives 0.6. A setting below 1 gives 0, and since no health ratio is
// below that, the player's units then find nobody to heal.
float HealsBelow(const PlayerBase& healer) {
    if (!healer.m_bPlayerTeam) return ENEMY_HEALS_BELOW;
    int percent = PreLocalStatus::g_SelectStageInfo->GetIngameSetting_UseSkillHPPecent();
    return percent >= 1 ? static_cast<float>(percent) / 100 : 0;
}

bool IsWorthIt(const PlayerBase& unit, const PlayerBase& target, const Skill& skill) {
    using enum DataHero_SkillBase::AICheckSkillType;
    switch (static_cast<DataHero_SkillBase::AICheckSkillType>(skill.excelData.ai_skill_type)) {
        case Heal:
            // Strictly below: an enemy healer leaves a target at exactly 0.75 alone. Towers are
            // never worth a heal.
            return target.GetHPRatio(false) < HealsBelow(unit) && !target.m_bTowerHero;
        case Buff:
        case Debuff:
            return CountWantedEffects(target, skill) > 0;
        case Skill_CoolTime:
            return Gauges::SkillRemainCoolTimeCount(target) > 0;
        // The caster itself needs a debuff besides its wound, while for another unit the wound is
        // enough. At full health neither qualifies.
        case MyTeamHPAndAttackerDebuff:
            return target.GetHPPecent() < 100 && !target.m_bTowerHero &&
                   (&target != &unit || target.m_sInstantHero->m_SystemEffects.BuffCount(
                                            StructSystemEffect::BuffType::DEBUFF) > 0);
        default:
            return true;
    }
}

}  // namespace

int CountWantedEffects(const PlayerBase& target, const Skill& skill) {
    using StructSystemEffect::BuffType;
    const auto& effects = target.m_sInstantHero->m_SystemEffects;
    // A group in the skill's row takes precedence: only its effects count then, and the split into
    // buffs and debuffs below is not reached.
    if (int group = skill.excelData.ai_skill_type_param) return effects.FindBuffByBaseIndex(group);
    bool wantsBuffs =
        skill.excelData.ai_skill_type == static_cast<int>(DataHero_SkillBase::AICheckSkillType::Buff);
    return effects.BuffCount(wantsBuffs ? BuffType::BUFF : BuffType::DEBUFF);
}

// Cuts first and looks for free ground afterwards, since the cut decides where the walk ends. Of
// six hexes with a move range of 4, four stay; if the fourth is taken and the third is free, three
// stay. Taken hexes further up the path do not matter. A negative range counts as 0, as it would
// otherwise turn into a huge size.
Hexes CutToMove(Hexes path, int moveRange) {
    if (std::ssize(path) > moveRange) path.resize(static_cast<size_t>(std::max(moveRange, 0)));
    while (!path.empty() && !IsVacant(path.back())) path.pop_back();
    return path;
}

// Tries the cheap way first: the part of the direct way to the target that fits into this turn.
// Only when that yields no walk does it search the whole map for a movable hex within range.
Hexes FindTargetPlayerAttackablePath(PlayerBase& sSelectPlayer, const PlayerBase& sTargetPlayer) {
    const int range = sSelectPlayer.m_nAttackRange;
    auto distanceOf = [&](const Ref<Hex>& hex) {
        return MapManager::GetDistance(hex, sTargetPlayer.m_sCurHex);
    };
    auto canStrikeFrom = [&](const Ref<Hex>& hex) { return hex->m_bMovable && distanceOf(hex) <= range; };
    auto walkToFarthest = [&](const Hexes& hexes) {
        // A hex has to beat 0, so the target's own hex, at distance 0, can't win. Without a winner
        // `best` stays empty.
        BestOf<Ref<Hex>> farthest{0};
        for (auto& hex : hexes)
            if (canStrikeFrom(hex)) farthest.Offer(hex, distanceOf(hex));
        return MapPaths::GetPath(sSelectPlayer.m_sCurHex, farthest.best, {}, true, false);
    };
    if (distanceOf(sSelectPlayer.m_sCurHex) <= range) return {};

    int moveRange = sSelectPlayer.m_sInstantHero->GetMoveRange(sSelectPlayer);
    Hexes walk = walkToFarthest(CutToMove(WalkTo(sSelectPlayer, sTargetPlayer.m_sCurHex), moveRange));
    if (walk.empty()) return walkToFarthest(MapManager::GetInstance()->AllHexes());
    // Ends the walk at its first free hex that is already within range. With a range of 3 and
    // hexes at 5, 4, 3 and 3 from the target, the last one is cut off.
    auto enough = std::ranges::find_if(walk, [&](auto& hex) { return canStrikeFrom(hex) && IsVacant(hex); });
    if (enough != walk.end()) walk.erase(enough + 1, walk.end());
    return walk;
}

Hexes FindTargetPlayerEqualAttackDistanceablePath(PlayerBase& sSelectPlayer,
                                                  const PlayerBase& sTargetPlayer) {
    if (IsAtRange(sSelectPlayer.m_sCurHex, sSelectPlayer, sTargetPlayer)) return {};
    // `BestOf` looks for the highest score, so distances go in negated: of hexes 2 and 5 steps
    // away, -2 beats -5.
    BestOf<Ref<Hex>> nearest{-FAR};
    for (auto& hex : MapManager::GetInstance()->m_lMoveAbleHexs)
        if (IsAtRange(hex, sSelectPlayer, sTargetPlayer))
            nearest.Offer(hex, -MapManager::GetDistance(hex, sSelectPlayer.m_sCurHex));
    return WalkTo(sSelectPlayer, nearest.best);
}

Hexes FindHighTargetPlayerPath(PlayerBase& sSelectPlayer, const PlayerBase& sTargetPlayer,
                               const Skill& sSkillBase) {
    // Pairs compare by their first number and then by the second: {3, -4} beats {2, -1} for
    // striking more, and {3, -5} for being nearer. Starting at -1 lets even a hex win from which
    // nobody is struck.
    BestOf<Ref<Hex>, std::pair<int, int>> mostThenNearest{{-1, 0}};
    for (auto& hex : StandsFor(sSelectPlayer, sTargetPlayer)) {
        int struck = GetPreMoveTileAttackTargetCount(sSelectPlayer, sTargetPlayer, hex, sSkillBase, false);
        mostThenNearest.Offer(hex, {struck, -MapManager::GetDistance(hex, sSelectPlayer.m_sCurHex)});
    }
    return WalkTo(sSelectPlayer, mostThenNearest.best);
}

bool checkHighTargetPatchSkill(const Skill& sSkillBase) {
    const auto& row = sSkillBase.excelData;
    bool isTurned = sSkillBase.eSkillRangeType == DataHero_SkillBase::SkillRangeType::Offset_Target;
    // A ring looks the same from every side, so the stand changes what it covers only at distance
    // 0, where it moves along with the unit.
    if (!isTurned && row.range_code >= FIRST_RING_CODE && row.range_code <= LAST_RING_CODE)
        return row.distance == 0;
    return IsSummon(sSkillBase) || (isTurned && row.range_code > 0);
}

// The best hex counts, not the sum: hexes that strike 1, 3 and 2 units give 300. Without a hex at
// the right range the result is 0.
float GetPriorityPointbyTargetCount(const PlayerBase& sSelectPlayer, const PlayerBase& sTargetPlayer,
                                    const Skill& sSkillBase) {
    int most = 0;
    for (auto& hex : StandsFor(sSelectPlayer, sTargetPlayer))
        most = std::max(most,
                        GetPreMoveTileAttackTargetCount(sSelectPlayer, sTargetPlayer, hex, sSkillBase, true));
    return static_cast<float>(most * 100);
}

int GetPreMoveTileAttackTargetCount(const PlayerBase& sAttacker, const PlayerBase& sTarget,
                                    const Ref<Hex>& PreMoveHex, const Skill& sSkillBase,
                                    bool bCheckCondtionAIType) {
    const bool isOnItself = &sAttacker == &sTarget, aim = sAttacker.checkUseSkillTeam();
    Hexes area;
    // For a unit that aims at itself, the centre of the pattern moves to the hex being tried;
    // otherwise it stays on the target.
    if (!MapTargets::LayPattern(sSkillBase, PreMoveHex, isOnItself ? PreMoveHex : sTarget.m_sCurHex, area))
        return 0;
    const int itself = isOnItself && aim == sAttacker.m_bPlayerTeam;  // though it does not stand there yet
    if (bCheckCondtionAIType &&
        !CheckPreMoveTileAttackTargetCountbyConditionAlType(sAttacker, sTarget, sSkillBase))
        return itself;
    Units struck;
    MapTargets::updateAttackTargetUnits(aim, area, struck);
    // The unit is still found on its old hex, which it would have left. Without this it would
    // count twice when it aims at itself: with two allies in the area the result is 3, not 4.
    std::erase(struck, &sAttacker);
    return itself + static_cast<int>(struck.size());
}

// The order matters: a summon without limit passes before the number of living summons is looked
// at, and summons skip the comparison of teams, which holds for skills aimed at a unit.
bool CheckPreMoveTileAttackTargetCountbyConditionAlType(const PlayerBase& sAttacker,
                                                        const PlayerBase& sTarget, const Skill& sSkillBase) {
    if (SummonsWithoutLimit(sSkillBase)) return true;
    if (HasSummonedEnough(sSkillBase)) return false;
    if (!IsSummon(sSkillBase) && sTarget.m_bPlayerTeam != sAttacker.checkUseSkillTeam()) return false;
    return IsWorthIt(sAttacker, sTarget, sSkillBase);
}

bool CheckFindTargetPlayerEqualAttackDistanceablePath(int nSkillID, const PlayerBase& sSelectPlayer) {
    auto skill = DataHero_SkillBase::Instance()->GetResource(nSkillID);
    if (!skill) return false;
    if (SummonsWithoutLimit(*skill)) return true;
    if (HasSummonedEnough(*skill)) return false;
    // A skill without range needs no hex to strike from, so neither distance nor worth is asked.
    if (!IsSummon(*skill) && MapRanges::IsRangeless(*skill)) return true;

    // True stands for the player's team. An enemy with a hostile skill compares false with false
    // and so aims at the player's units; with a friendly skill it aims at its own.
    const bool aim = OverlayManager::IsFriendly(skill->eSkillType) == sSelectPlayer.m_bPlayerTeam;
    return std::ranges::any_of(PlayerManager::GetAllUnit(), [&](const Ref<PlayerBase>& target) {
        if (target->m_bPlayerTeam != aim || target->CheckHideSkillState(skill->eSkillType)) return false;
        auto reaches = [&](const Ref<Hex>& from) {
            // Takes the distance from the skill's row and not the unit's attack range, because
            // callers ask about skills that are not selected yet.
            return MapManager::GetDistance(from, target->m_sCurHex) == skill->excelData.distance;
        };
        // The present hex is tested on its own, so a unit that cannot walk still finds the targets
        // around it.
        return (reaches(sSelectPlayer.m_sCurHex) ||
                std::ranges::any_of(MapManager::GetInstance()->m_lMoveAbleHexs, reaches)) &&
               IsWorthIt(sSelectPlayer, *target, *skill);
    });
}

Ref<Hex> FindTargetAttackAbleHex(const PlayerBase& sSelectPlayer, const PlayerBase& sTargetPlayer) {
    BestOf<Ref<Hex>> nearest{-999};
    for (auto& hex : MapManager::GetInstance()->AllHexes()) {
        if (!IsAtRange(hex, sSelectPlayer, sTargetPlayer) || !hex->IsWalkable() ||
            MapManager::CheckHexUnitObject(hex, false, true, true))
            continue;
        // Measures real ways from where the unit stood before its move, so a hex behind an
        // obstacle may lose to one that is farther in a straight line. An empty way means that the
        // hex can't be reached.
        Hexes way = MapPaths::GetAbleAttackHexPath(sSelectPlayer.m_sBeforeMoveHex, hex, {});
        if (!way.empty()) nearest.Offer(hex, -static_cast<int>(way.size()));
    }
    return nearest.best;
}

// Only rows are compared: from row 4, a free hex in row 5 wins over one in row 2, however far off
// the column is. The result is empty when no hex of the column is free.
Ref<Hex> GetMoveFirstHexTarget(const PlayerBase& sAIPlayer) {
    BestOf<Ref<Hex>> nearest{-FAR};
    for (auto& hex : MapManager::GetInstance()->AllHexes())
        if (hex->Column() == 0 && IsVacant(hex))
            nearest.Offer(hex, -std::abs(hex->Row() - sAIPlayer.m_sCurHex->Row()));
    return nearest.best;
}

}  // namespace MapQueries
