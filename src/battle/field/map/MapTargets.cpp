/*
 * Turns a selected skill into the hexes it strikes and the units on them. A pattern is looked up
 * by code and direction, laid around a centre and cut off at the map's edge; the units found there
 * are then sorted by side, unless the skill applies to both. The drawing functions keep the result
 * in the map's lists, where the overlay and the cues pick it up, so the lists are filled before
 * anything is shown. Knockback and placing use the same row geometry to find a free hex.
 */
#include "battle/field/map/MapTargets.h"

#include "battle/field/GameManager.h"
#include "battle/field/MapCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/Rolls.h"
#include "battle/field/map/MapManager.h"
#include "data/hero/DataHero_TargetRange.h"
#include "framework/Logging.h"

namespace MapTargets {
namespace {

using Skill = DataHero_SkillBase::groupData;
using SkillType = DataHero_SkillBase::SkillType;

/// Which of a code's patterns is meant for a strike from one hex at another.
MapManager::Step PatternKey(const Hex& from, const Hex& to) {
    // Odd rows lie half a column to the right, so the same direction gives different column
    // differences from odd and even rows. The shift evens this out: from column 3, row 3 to column
    // 4, row 4 the key is 0, 1, the same as from column 3, row 2 to column 3, row 3.
    int shift = from.Row() % 2 == 1 && to.Row() % 2 == 0;
    return {to.Column() - shift - from.Column(), to.Row() - from.Row()};
}

/// Patterns are written for a centre in an even row.
bool LayAround(const Hex& centre, int code, MapManager::Step key, std::string_view caller, Hexes& area) {
    auto pattern = DataHero_TargetRange::Instance()->FindResource(code, key.X, key.Y);
    if (!pattern) {
        UtilFunction::LogError(
            Format("NotFoundItemData_TargetRange [{0}] Key:{1}{2}{3}", caller, code, key.X, key.Y));
        return false;
    }
    const MapManager& map = *MapManager::GetInstance();
    for (auto offset : pattern->listTargetOffset) {
        int row = centre.Row() + offset.drawOffsetY;
        // Undoes the shift of `PatternKey`: around column 3, row 3 the offset 0, 1 lands on column
        // 4, row 4. Offsets that lead off the map are skipped, so an area near the edge is
        // smaller.
        int shift = centre.Row() % 2 == 1 && row % 2 == 0;
        if (Ref<Hex> hex = map.GetHex(centre.Column() + offset.drawOffsetX + shift, row)) area.push_back(hex);
    }
    return true;
}

bool LayCode(const Skill& skill, int code, const Hex& origin, const Hex& centre, Hexes& area) {
    // Only an `Offset_Target` pattern depends on where the attacker stands; the others are stored
    // under the key 0, 0.
    bool isTurned = skill.eSkillRangeType == DataHero_SkillBase::SkillRangeType::Offset_Target;
    auto key = isTurned ? PatternKey(origin, centre) : MapManager::Step{0, 0};
    return LayAround(centre, code, key, "FindTargetRange", area);
}

Ptr<const Skill> SkillOrError(const PlayerBase& attacker, std::string_view error) {
    Ptr<const Skill> skill = attacker.SelectedSkill();
    if (!skill) UtilFunction::LogError(Format("{0}{1}", error, attacker.m_nSelectSkillID));
    return skill;
}

bool KeepsRangeShown() {
    Ref<GameManager> game = GameManager::GetInstance();
    return game && game->m_bDrawAttackRangeTile;
}

// The icons are drawn for the units in the map's list, which must therefore be up to date before
// this call.
void ShowArea(const Ref<PlayerBase>& attacker, const Hexes& area) {
    OverlayManager::ShowAttackTargetIndicator(area, attacker->m_eSelectSkillType);
    auto skill = attacker->SelectedSkill();
    if (!skill) return;
    bool isFriendly = OverlayManager::IsFriendly(skill->eSkillType);
    g_Map->ShowElementRelationIcon(attacker, MapManager::GetInstance()->m_lAttackTargetUnits, isFriendly);
}

// An empty area leaves the attack range on screen, so the player does not lose it for nothing.
void ShowAreaInPlaceOfRange(const Ref<PlayerBase>& attacker) {
    const Hexes& area = MapManager::GetInstance()->m_lAttackTargetHexs;
    if (!area.empty() && !KeepsRangeShown()) OverlayManager::ClearAttackIndicator();
    ShowArea(attacker, area);
}

void FindUnitsIn(const Hexes& area, Units& units, const Ref<PlayerBase>& attacker, const Skill& skill,
                 bool side) {
    if (skill.excelData.apply_all > 0)
        updateNoCheckTeamAttackTargetUnits(area, units, attacker, skill);
    else
        updateAttackTargetUnits(side, area, units);
}

// Asks for the second pattern only if the skill has one: with 3 monsters to place and 2 free hexes
// in the first, it is true.
bool LacksRoomToSummon(const Skill& skill, const Hexes& area) {
    return skill.eSkillType == SkillType::Summon && skill.excelData.range_code_second > 0 &&
           std::ranges::count_if(area, MapManager::IsFree) <
               PlayerManager::GetInstance()->GetPreCreateSummonMonsterCount(skill);
}

Units UnitsOn(const Hexes& area) {
    Units units;
    for (auto& hex : area)
        if (auto unit = PlayerManager::GetInstance()->FindPlayerByHexPos(hex, true)) units.push_back(unit);
    return units;
}

}  // namespace

void drawAttackTargetHex(const Ref<PlayerBase>& sAttackUnit, const Ref<PlayerBase>& sTargetUnit) {
    if (!sAttackUnit || !sTargetUnit) return;
    MapManager& map = *MapManager::GetInstance();
    auto skill = sAttackUnit->SelectedSkill();
    // The second search replaces the result of the first, so the two patterns are not joined.
    FindTargetRange(sAttackUnit, sTargetUnit, map.m_lAttackTargetHexs, map.m_lAttackTargetUnits, false);
    if (skill && LacksRoomToSummon(*skill, map.m_lAttackTargetHexs))
        FindTargetRange(sAttackUnit, sTargetUnit, map.m_lAttackTargetHexs, map.m_lAttackTargetUnits, true);

    if (sAttackUnit->m_bPlayerTeam && (sTargetUnit->IsBig() || sTargetUnit->IsDummy()))
        g_Map->AllShowPartTile(true);
    ShowAreaInPlaceOfRange(sAttackUnit);
    // Without a skill the area is still shown, but the cues below have nothing to go by.
    if (!skill) return;
    g_Map->TargetChosen(sAttackUnit);
    if (skill->eSkillType == SkillType::Attack) g_Map->ShowPincerAttackEffect(sAttackUnit, sTargetUnit);
}

void drawAllOtherTeamTargetHex(const Ref<PlayerBase>& sAttackUnit, const Ref<PlayerBase>& sTargetUnit) {
    if (!sAttackUnit || !sTargetUnit) return;
    // Replaces the units only; the hexes shown are those that the map's list already holds.
    updateAttackAllOtherTemaTargetUnits(!sAttackUnit->m_bPlayerTeam,
                                        MapManager::GetInstance()->m_lAttackTargetUnits);
    ShowAreaInPlaceOfRange(sAttackUnit);
}

void drawNoRangeSelectTargetHex(const Ref<PlayerBase>& sAttackUnit) {
    if (!sAttackUnit || sAttackUnit->m_lPreTargetUnits.empty()) return;
    // The areas of the chosen targets are joined in this local list; only the units go into the
    // map's.
    Hexes area;
    for (auto& target : sAttackUnit->m_lPreTargetUnits) PreFindTargetRange(sAttackUnit, target, area);
    if (!area.empty() && !KeepsRangeShown() && sAttackUnit->IsBig())
        OverlayManager::ClearPreAttackIndicator();

    Units& units = MapManager::GetInstance()->m_lAttackTargetUnits;
    // Cleared here because without a skill nothing else would empty it.
    units.clear();
    if (auto skill = sAttackUnit->SelectedSkill())
        FindUnitsIn(area, units, sAttackUnit, *skill, !sAttackUnit->m_bPlayerTeam);
    ShowArea(sAttackUnit, area);
}

void RevengeDrawAttackTargetHex(const Ref<PlayerBase>& sAttackUnit, const Ref<PlayerBase>& sTargetUnit) {
    if (!sAttackUnit || !sTargetUnit) return;
    MapManager& map = *MapManager::GetInstance();
    // Separate lists keep the counter-attack from overwriting the strike that it answers.
    FindTargetRange(sAttackUnit, sTargetUnit, map.m_lRevengeAttackTargetHexs, map.m_lRevengeAttackTargetUnits,
                    false);
}

// If the skill or its pattern is missing, the hexes end up empty and the units stay as they were.
// The side is the one the skill aims at, so a skill for allies finds allies.
void FindTargetRange(const Ref<PlayerBase>& sAttacker, const Ref<PlayerBase>& sTarget,
                     Hexes& lAttackTargetHexs, Units& lAttackTargetUnits, bool bSecondRangecode) {
    lAttackTargetHexs.clear();
    auto skill = SkillOrError(*sAttacker, "NotFoundSkill [FindTargetRange] ID");
    if (!skill) return;
    int code = bSecondRangecode ? skill->excelData.range_code_second : skill->excelData.range_code;
    if (LayCode(*skill, code, *sAttacker->m_sCurHex, *sTarget->m_sCurHex, lAttackTargetHexs))
        FindUnitsIn(lAttackTargetHexs, lAttackTargetUnits, sAttacker, *skill, sAttacker->checkUseSkillTeam());
}

void PreFindTargetRange(const Ref<PlayerBase>& sAttacker, const Ref<PlayerBase>& sTarget,
                        Hexes& lAttackTargetHexs) {
    if (!sTarget)
        return UtilFunction::LogError(
            Format("NotFoundSkill [PreFindTargetRange] sTargetNULL ID: {0}", sAttacker->m_nSelectSkillID));
    Hexes area;
    if (auto skill = SkillOrError(*sAttacker, "NotFoundSkill [FindTargetRange] ID"))
        LayPattern(*skill, sAttacker->m_sCurHex, sTarget->m_sCurHex, area);
    // Testing against the growing list keeps each added hex single: two areas of 7 hexes that
    // share 2 give 12.
    for (auto& hex : area)
        if (std::ranges::count(lAttackTargetHexs, hex) == 0) lAttackTargetHexs.push_back(hex);
}

void SummonSecond_FindTargetRange(const Ref<PlayerBase>& sAttacker, const Ref<PlayerBase>& sTarget,
                                  Hexes& lAttackTargetHexs) {
    lAttackTargetHexs.clear();
    if (auto skill = SkillOrError(*sAttacker, "SummonSecond_FindTargetRange] ID"))
        LayCode(*skill, skill->excelData.range_code_second, *sAttacker->m_sCurHex, *sTarget->m_sCurHex,
                lAttackTargetHexs);
}

// Takes hexes instead of units, so a cast can be tried from a place where the attacker does not
// stand.
bool LayPattern(const Skill& skill, const Ref<Hex>& origin, const Ref<Hex>& centre, Hexes& area) {
    return LayCode(skill, skill.excelData.range_code, *origin, *centre, area);
}

void updateAttackTargetUnits(bool bUnitTeam, const Hexes& lAttackTargetHexs, Units& lAttackTargetUnits) {
    lAttackTargetUnits = UnitsOn(lAttackTargetHexs);
    std::erase_if(lAttackTargetUnits, [&](auto& unit) { return unit->m_bPlayerTeam != bUnitTeam; });
}

void updateNoCheckTeamAttackTargetUnits(const Hexes& lAttackTargetHexs, Units& lAttackTargetUnits,
                                        const Ref<PlayerBase>& sAttacker, const Skill& sSkillBase) {
    lAttackTargetUnits = UnitsOn(lAttackTargetHexs);
    // Other types of skill may work on their own caster, so he stays in the list.
    if (sSkillBase.eSkillType == SkillType::Attack) std::erase(lAttackTargetUnits, sAttacker);
}

// Dummies and the dead are not sorted out here; the choice by roll below does that itself.
void updateAttackAllOtherTemaTargetUnits(bool bUnitTeam, Units& lAttackTargetUnits) {
    lAttackTargetUnits = PlayerManager::GetAllUnit();
    std::erase_if(lAttackTargetUnits, [&](auto& unit) { return unit->m_bPlayerTeam != bUnitTeam; });
}

void updateNoRangeSelectTargetUnits(const Ref<PlayerBase>& sAttacker, bool bUnitTeam,
                                    Units& lAttackTargetUnits, int nTargetCount) {
    Units left;
    updateAttackAllOtherTemaTargetUnits(bUnitTeam, left);
    std::erase_if(left, [&](auto& unit) {
        return unit->IsDummy() || unit->bDead || unit->CheckHideSkillState(sAttacker->m_eSelectSkillType);
    });
    // One roll serves for all picks, taken modulo the number of units left. With A to E, a roll of
    // 7 and 3 targets: 7 % 5 is 2 and gives C, 7 % 4 is 3 and gives E, 7 % 3 is 1 and gives B. The
    // order of the units thus matters as much as the roll.
    const int roll = Rolls::GetRandomSeed(*sAttacker, _tagRT::Skill_Resistance2);
    lAttackTargetUnits.clear();
    while (!left.empty() && std::ssize(lAttackTargetUnits) < nTargetCount) {
        auto picked = left.begin() + roll % std::ssize(left);
        lAttackTargetUnits.push_back(*picked);
        // Removing the picked unit keeps the targets different and ends the loop early when there
        // are fewer units than wanted.
        left.erase(picked);
    }
}

Hexes FindAttackbyNeighbor(const Ref<Hex>& sTargetPos, int nRange) {
    Hexes around;
    for (auto& hex : MapManager::GetInstance()->AllHexes())
        if (hex != sTargetPos && MapManager::GetDistance(sTargetPos, hex) <= nRange) around.push_back(hex);
    return around;
}

AttackDirection GetAttackDirection(const Ref<Hex>& sAttackerPos, const Ref<Hex>& sTargetPos) {
    using enum AttackDirection;
    // Counts in half columns, so that odd rows get their offset: column 2 is 4 in row 2 and 5 in
    // row 3. A target there lies 1 to the right and 1 up, which is `TopRight`. One straight above
    // or below has no sideways difference and counts as left.
    auto halfColumns = [](const Hex& hex) { return hex.Column() * 2 + hex.Row() % 2; };
    int right = halfColumns(*sTargetPos) - halfColumns(*sAttackerPos);
    int up = sTargetPos->Row() - sAttackerPos->Row();
    if (up > 0) return right > 0 ? TopRight : TopLeft;
    if (up < 0) return right > 0 ? BottomRight : BottomLeft;
    return right > 0 ? CenterRight : right < 0 ? CenterLeft : Center;
}

Ref<Hex> GetKnockbackPos(const Ref<Hex>& sAttackerCurHex, const Ref<Hex>& sTargetCurHex, int nRange) {
    using enum AttackDirection;
    const AttackDirection way = GetAttackDirection(sAttackerCurHex, sTargetCurHex);
    const int right = way == TopRight || way == CenterRight || way == BottomRight ? 1 : -1;
    const int up = way == TopLeft || way == TopRight ? 1 : way == BottomLeft || way == BottomRight ? -1 : 0;
    // Along a row a blocked push gets shorter. Across rows it always goes all the rows, as it does for peers.
    int columns = (right > 0) == (sTargetCurHex->Row() % 2 == 1);
    for (int reach = nRange; reach >= 1; --reach) {
        // Two rows make one column. Pushed 2 to the top right from column 3, row 3, this gives (1
        // + 2) / 2 = 1, so the unit lands in column 4, row 5. Later passes try other columns in
        // that same row.
        columns = (columns + reach) / 2;
        MapManager::Step step{right * (up ? columns : reach), up * nRange};
        // Attacker and target share a hex, so there is no direction; one fixed step is tried
        // whatever the range.
        if (way == Center) step = {-1, -1};
        Ref<Hex> hex = MapManager::GetInstance()->GetHex(sTargetCurHex->Column() + step.X,
                                                         sTargetCurHex->Row() + step.Y);
        // The farthest landing place comes first, and only the landing hex is tested, not those on
        // the way.
        if (MapManager::IsFree(hex)) return hex;
    }
    return {};
}

Ref<Hex> GetRangeCodePos(const Ref<Hex>& sAttackerCurHex, const Ref<Hex>& sTargetCurHex, int nRangeCode) {
    Hexes area;
    LayAround(*sAttackerCurHex, nRangeCode, PatternKey(*sAttackerCurHex, *sTargetCurHex), "GetRangeCodePos",
              area);
    // The order of the offsets in the pattern decides which free hex is taken. A missing pattern
    // leaves the area empty and so gives no hex.
    auto free = std::ranges::find_if(area, MapManager::IsFree);
    return free != area.end() ? *free : nullptr;
}

}  // namespace MapTargets
