/*
 * Decides from the data tables alone whether a kind of hero fits the search. `leader` and `stat`
 * are positions in the two arrays of choices, and the captions are made from the same arrays in
 * the same order, so a position in a drop-down list can be used as it is. `Finds` sets the
 * leader's skill apart from the others and then requires everything that was asked for.
 */
#include "menus/heroes/book/HeroSearch.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/hero/DataHero_SkillBase.h"
#include "data/main/DataMain_SystemEffect.h"
#include "util/hero/HeroChecks.h"

namespace {

constexpr int NO_MATTER = 22516, ANY_MODE = -1, EVERY_MODE = 99;

// The order is that of the captions. Positions 2 and 3 ask for the same mode, but 3 also wants a
// target limited to one element.
constexpr struct LeaderChoice {
    int caption, mode;
    bool isForOneElement = false;
} LEADER_CHOICES[] = {{NO_MATTER, ANY_MODE},     {21298, ANY_MODE}, {22512, EVERY_MODE},
                      {22513, EVERY_MODE, true}, {22514, 2},        {22515, 1}};

constexpr struct StatChoice {
    int caption;
    std::string_view effect;
} STAT_CHOICES[] = {{NO_MATTER, ""},           {20057, "H_atk_up_mul"}, {20058, "H_def_up_mul"},
                    {20055, "H_maxhp_up_mul"}, {20056, "H_spd_up_mul"}, {20059, "H_cri_up_add"},
                    {20061, "H_acc_up_add"},   {20062, "H_res_up_add"}};

template <class Choices>
std::vector<int> CaptionsOf(const Choices& choices) {
    std::vector<int> captions;
    for (auto& choice : choices) captions.push_back(choice.caption);
    return captions;
}

// All three tests must hold, and a choice that does not matter passes its own. Position 4 with
// stat 1 asks for mode 2 and the effect "H_atk_up_mul"; only the skill's first sub-action is
// looked at.
bool LeadsSo(const DataHero_SkillBase::Row& skill, const LeaderChoice& leader, const StatChoice& stat) {
    auto target = static_cast<SystemEffectTargetType>(skill.sub_act1_target);
    return (leader.mode == ANY_MODE || skill.leaderskill_mode == leader.mode) &&
           (!leader.isForOneElement || DataHero_SkillBase::CheckCommonAttakerTeamElement(target)) &&
           (stat.effect.empty() || skill.sub_act1_system_efx == stat.effect);
}

bool SkillHasEffect(const DataHero_SkillBase::groupData& skill, int effectIndex) {
    constexpr int HEALING = 404;
    auto& row = skill.excelData;
    // A skill that is of the healing type counts as healing even if none of its listed effects has
    // this index.
    if (effectIndex == HEALING &&
        row.ai_skill_type == static_cast<int>(DataHero_SkillBase::AICheckSkillType::Heal))
        return true;
    auto& table = DataMain_SystemEffect::Instance();
    return std::ranges::any_of(skill.listSystemEffect, [&](auto& entry) {
        // For a passive skill the entry's first value is tried as the ID of the effect that it
        // brings. If that leads to no row, and for all other skills, the entry's own effect
        // counts.
        auto effect =
            row.is_passive > 0 ? table->GetResource(entry->sSystemEffect->SystemEffectValue1) : nullptr;
        if (!effect) effect = table->GetResource(entry->sSystemEffect->SystemEffectID);
        return effect && effect->nEffectIndex == effectIndex;
    });
}

}  // namespace

std::vector<int> HeroSearch::LeaderCaptions() {
    return CaptionsOf(LEADER_CHOICES);
}

std::vector<int> HeroSearch::StatCaptions() {
    return CaptionsOf(STAT_CHOICES);
}

bool HeroSearch::Finds(int heroID) const {
    auto kind = RowOf<DataHero_HeroBase>(heroID);
    bool asksForLeader = leader > 0 || stat > 0;
    if (!kind || kind->excelData.book == 0 || UtilFunction::IsExceptionHero(kind)) return false;
    // Without this an empty search would find everybody, since `all_of` holds for an empty list.
    if (!asksForLeader && effects.empty()) return false;

    Ptr<const DataHero_SkillBase::groupData> leaderSkill;
    std::vector<Ptr<const DataHero_SkillBase::groupData>> skills;
    for (int id : kind->listSkill) {
        auto skill = FindRowOf<DataHero_SkillBase>(id);
        // The leader's skill is set apart only when it is asked for; its effects then do not count
        // for `effects`. Otherwise it is searched like the rest. Of several leader's skills the
        // last is taken.
        if (skill && asksForLeader && skill->excelData.leaderskill == 1)
            leaderSkill = skill;
        else if (skill)
            skills.push_back(skill);
    }
    // Position 1 of `leader` accepts any mode, as 0 does, but the hero must still have a leader's
    // skill. Both positions are used unchecked, so they must lie within their arrays.
    if (asksForLeader &&
        !(leaderSkill && LeadsSo(leaderSkill->excelData, LEADER_CHOICES[leader], STAT_CHOICES[stat])))
        return false;
    // Each effect may come from a different skill: one with the first effect and another with the
    // second are enough.
    return std::ranges::all_of(effects, [&](int effect) {
        return std::ranges::any_of(skills, [&](auto& skill) { return SkillHasEffect(*skill, effect); });
    });
}
