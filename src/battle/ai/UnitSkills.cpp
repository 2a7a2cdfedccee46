/*
 * Narrows a unit's skills down in steps: states that force the first skill, then readiness and
 * reach, then the highest use level, and at last a roll. A skill without range gets its targets at
 * the moment of choice; they stay in the unit's `m_lPreTargetUnits`. A raid boss goes through this
 * ahead of its turn to show them, and the later choice leaves a drawn list alone, so that it
 * strikes whom it announced.
 */
#include "battle/ai/UnitSkills.h"

#include "battle/ai/BestOf.h"
#include "battle/ai/MapQueries.h"
#include "battle/field/HudCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/Rolls.h"
#include "battle/field/map/MapRanges.h"
#include "battle/field/map/MapTargets.h"
#include "data/main/DataMain_Config.h"
#include "engine/base/Numbers.h"
#include "state/hero/HeroData.h"
#include "util/hero/InstantHero.h"

namespace UnitSkills {
namespace {

struct Choice {
    int slot = 0;
    Ptr<const DataHero_SkillBase::groupData> skill;
};

// The first state is a count, on from 1. The other two are on from 0, so a negative number means
// that they are off.
bool MustUseFirstSkill(const PlayerBase& unit) {
    const InstantHero& hero = *unit.m_sInstantHero;
    return hero.m_nState_no_skilluse >= 1 || hero.m_nState_provoke >= 0 || hero.m_nState_Panic >= 0;
}

// A slot past the end gives slot 0 without a skill, and an unknown id also leaves the skill empty,
// so callers have to test it.
Choice ChoiceOf(const PlayerBase& unit, int slot) {
    if (slot >= std::ssize(unit.m_lSkillData)) return {};
    return {slot, DataHero_SkillBase::Instance()->FindResource(unit.m_lSkillData[slot].nSkillID)};
}

/// The highest slot first.
std::vector<Choice> UsableSkills(const PlayerBase& unit) {
    std::vector<Choice> usable;
    for (int slot = static_cast<int>(unit.m_lSkillData.size()) - 1; slot >= 0; --slot) {
        const UnitSkillData& data = unit.m_lSkillData[slot];
        if (data.nRemainTurn >= 1 || data.m_bLock) continue;
        Choice choice = ChoiceOf(unit, slot);
        // Reach is asked last, as it goes through units and hexes, and it relies on the movable
        // hexes already being those of this unit.
        if (choice.skill && choice.skill->excelData.is_passive <= 0 &&
            MapQueries::CheckFindTargetPlayerEqualAttackDistanceablePath(data.nSkillID, unit))
            usable.push_back(choice);
    }
    return usable;
}

/// Without a skill when none has a level: then the roll decides.
Choice MostUrgent(const std::vector<Choice>& usable) {
    // A level has to beat 0, so skills of level 0 never win here. Among equal levels the first
    // offered wins, which is the highest slot.
    BestOf<Choice> urgent{0};
    for (auto& choice : usable) urgent.Offer(choice, choice.skill->excelData.ai_skill_use_level);
    return urgent.best;
}

Choice Rolled(const PlayerBase& unit, const std::vector<Choice>& usable) {
    // With nothing usable the unit falls back on its first skill, even if that is not ready or
    // reaches nobody.
    if (usable.empty()) return ChoiceOf(unit, 0);
    const auto& hero = unit.m_sHeroData->heroBaseData;
    bool isPlayersHero = hero && hero->heroType == DataHero_HeroBase::eHeroType::Player;
    // With this setting on, a hero of the player takes the highest usable slot and no roll is
    // asked for.
    if (isPlayersHero && ToInt(DataMain_Config::GetConfigValue("c_AI_skill_select_uniform")) > 0)
        return usable.front();
    return usable[PickByRoll(Rolls::GetRandomSeed(unit, _tagRT::Judge_AI), static_cast<int>(usable.size()))];
}

void DrawTargets(PlayerBase& unit, const DataHero_SkillBase::groupData& skill) {
    unit.m_nSelectSkillID = skill.excelData.id;
    unit.m_eSelectSkillType = skill.eSkillType;  // which decides who can hide from it
    // A skill centred on its user needs no search: the unit is its own single target.
    if (MapRanges::DistanceTypeOf(skill) == MapRanges::DistanceType::Range_AttacketCenterTarget)
        unit.m_lPreTargetUnits = {&unit};
    else  // the last digit says how many
        MapTargets::updateNoRangeSelectTargetUnits(&unit, !unit.m_bPlayerTeam, unit.m_lPreTargetUnits,
                                                   skill.excelData.distance_type % 10);
}

void AnnounceTargets(PlayerBase& boss) {
    Hexes area;
    for (auto& target : boss.m_lPreTargetUnits) MapTargets::PreFindTargetRange(&boss, target, area);
    OverlayManager::ClearPreAttackIndicator();
    OverlayManager::ShowPreAttackIndicator(area, boss.m_lPreTargetUnits);
}

}  // namespace

int PickByRoll(int roll, int candidates) {
    int place = 0;
    // A roll up to 80 takes the current place. From 81 to 100 it is stretched to 5 to 100 and
    // tried on the next: 97 becomes 85, then 25, which takes the third place if there are that
    // many. A roll above 100 is not stretched and runs on to the last place. Without candidates
    // the result is 0.
    for (; roll > 80 && place < candidates - 1; ++place)
        if (roll <= 100) roll = 5 * roll - 400;
    return place;
}

int getAutoPlayerSkillSlot(PlayerBase& unit) {
    if (MustUseFirstSkill(unit)) return 0;
    // Has to come before the skills are filtered, since their reach is tested against the hexes
    // found here.
    MapRanges::PreMoveHexbyMoveRange(&unit, unit.m_sInstantHero->GetMoveRange(unit));
    std::vector<Choice> usable = UsableSkills(unit);
    Choice choice = MostUrgent(usable);
    if (!choice.skill) choice = Rolled(unit, usable);

    // Targets that a boss has already shown are kept; drawing again could strike others than those
    // marked on the map.
    bool hasAnnounced = unit.m_sInstantHero->m_bossRaid && !unit.m_lPreTargetUnits.empty();
    if (choice.skill && MapRanges::IsRangeless(*choice.skill) && !hasAnnounced)
        DrawTargets(unit, *choice.skill);
    return choice.slot;
}

void DrawPreRaidBossAutoPlayerSkillSlot(PlayerBase& unit) {
    if (!unit.m_sInstantHero->m_bossRaid) return;
    // No roll here: when no skill has a use level, the empty choice still carries slot 0, and the
    // first skill is announced.
    Choice choice = ChoiceOf(unit, MustUseFirstSkill(unit) ? 0 : MostUrgent(UsableSkills(unit)).slot);
    if (!choice.skill) return;
    // Stored even for a skill with range, because the slot shown at the end is worked out from the
    // selected skill.
    unit.m_nSelectSkillID = choice.skill->excelData.id;
    if (MapRanges::IsRangeless(*choice.skill)) {
        DrawTargets(unit, *choice.skill);
        AnnounceTargets(unit);
    }
    g_Hud->SetHeadUpSkillSlot(&unit, GetHeadsUpSkillSlot(unit));
}

int GetHeadsUpSkillSlot(const PlayerBase& unit) {
    if (!unit.m_sInstantHero->m_bossRaid) return -1;
    auto skill = unit.SelectedSkill();
    bool isAnnounced =
        skill && (MapRanges::IsRangeless(*skill) ||
                  MapRanges::DistanceTypeOf(*skill) == MapRanges::DistanceType::Equal_Range_Target);
    return isAnnounced ? unit.getSkillSlot(unit.m_nSelectSkillID) : -1;
}

// Passes the same filter as the choice itself, so an attack that is locked, cooling down or out of
// reach does not count, and neither does a ready heal or buff.
bool PreCheckPossbleAttackTarket(const PlayerBase& unit) {
    return std::ranges::any_of(UsableSkills(unit), [](const Choice& choice) {
        return choice.skill->eSkillType == DataHero_SkillBase::SkillType::Attack;
    });
}

}  // namespace UnitSkills
