/*
 * Answers which heroes fit a quest, an effect, a collection or an element, as ids read from the
 * data tables. ForQuest takes effect names and values from the quest's row and hands them to
 * WithEffects, which runs a skill test such as Brings or Casts over the skills of each book hero.
 * Both of those tests read a skill's acts through GuideActsOf. OfElement shares the filter in
 * BookHeroesWith, while OfCollection walks its own table without it. Nothing is cached, so each
 * call goes through the tables again.
 */
#include "menus/heroes/list/HeroGuide.h"

#include <ranges>

#include "data/RowOf.h"
#include "data/main/DataMain_SystemEffect.h"
#include "data/main/heroes/DataMain_Collection.h"
#include "data/quest/DataQuest_Achievement.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "util/hero/HeroChecks.h"

namespace {

struct GuideAct {
    std::string effect;
    int target, value;
};

// Gathers the numbered columns into one array that can be looped over. The acts are copies, so
// Brings may change them without touching the table.
std::array<GuideAct, 5> GuideActsOf(const DataHero_SkillBase::Row& row) {
    return {{{row.sub_act1_system_efx, row.sub_act1_target, row.sub_act1_system_efx_param1},
             {row.sub_act2_system_efx, row.sub_act2_target, row.sub_act2_system_efx_param1},
             {row.sub_act3_system_efx, row.sub_act3_target, row.sub_act3_system_efx_param1},
             {row.sub_act4_system_efx, row.sub_act4_target, row.sub_act4_system_efx_param1},
             {row.sub_act5_system_efx, row.sub_act5_target, row.sub_act5_system_efx_param1}}};
}

/// A good effect counts only on friends, a bad one only on foes. Target 0 is whoever the skill is aimed at.
bool ReachesTheRightSide(int guideType, int target, DataHero_SkillBase::SkillType skillType) {
    using enum DataHero_SkillBase::SkillType;
    // These are the values of guideType, not of target. Target 11 passes for type 2 and fails for
    // type 1, target 0 is settled by the skill's type, and a target in neither set, such as 7,
    // passes only for type 0.
    constexpr int ANYBODY = 0, FRIENDS = 1, FOES = 2;
    auto within = [target](int first, int last) { return target >= first && target <= last; };
    if (guideType == FRIENDS)
        return target == 0 ? skillType == Buff || skillType == Heal
                           : within(1, 6) || within(12, 15) || within(101, 102) || within(200, 205) ||
                                 within(211, 215);
    if (guideType == FOES)
        return target == 0 ? skillType == Attack || skillType == Debuff
                           : target == 11 || target == 16 || within(21, 23) || target == 103;
    // Type 0 accepts any target, and a type other than these three accepts none.
    return guideType == ANYBODY;
}

// A wanted 0 takes any value. A negative one matches nothing, not even itself: -5 against -5 is
// false.
bool IsWantedValue(int wanted, int value) {
    return wanted == 0 || (wanted > 0 && wanted == value);
}

// Empty parts between separators are kept, so that names and values still pair up by position:
// "a;;b" gives three parts.
std::vector<std::string> SplitGuideList(const std::string& text) {
    std::vector<std::string> parts;
    for (auto part : std::views::split(text, ';')) parts.emplace_back(part.begin(), part.end());
    return parts;
}

template <class Test>
std::vector<int> BookHeroesWith(Test test) {
    // Heroes with a higher id, or with book set to 0, are left out before the test is run.
    constexpr int LAST_PLAYER_HERO = 9999;
    std::vector<int> ids;
    for (auto& row : DataHero_HeroBase::Instance()->GetResEnumerator())
        if (row.excelData.id <= LAST_PLAYER_HERO && row.excelData.book != 0 && test(row))
            ids.push_back(row.excelData.id);
    return ids;
}

}  // namespace

namespace HeroGuide {

bool Brings(const DataHero_SkillBase::groupData& skill, const std::string& effect, int value) {
    if (skill.excelData.leaderskill >= 1) return false;
    auto& effects = *DataMain_SystemEffect::Instance();
    for (GuideAct act : GuideActsOf(skill.excelData)) {
        if (act.effect.size() > 3 &&
            act.effect.starts_with("Cnd")) {  // casts the effect that its value names
            // The value is used up as the row id and replaced by 0. If it names a row whose effect
            // is "Stun", a search for "Stun" with value 0 can match, but one with value 30 cannot.
            // An id without a row leaves the effect empty, and the act is skipped.
            auto cast = effects.GetResource(std::exchange(act.value, 0));
            act.effect = cast ? cast->excelData.system_effect : "";
        }
        if (act.effect.empty() || act.effect != effect || !IsWantedValue(value, act.value)) continue;
        // The side comes from the table row of the effect sought, so an effect without a row never
        // matches.
        auto row = effects.FindResource(effect);
        if (row && ReachesTheRightSide(row->excelData.hero_guide_type, act.target, skill.eSkillType))
            return true;
    }
    return false;
}

bool Casts(const DataHero_SkillBase::groupData& skill, const std::string& effect, int value) {
    if (skill.excelData.leaderskill >= 1 || skill.excelData.is_passive >= 1) return false;
    // Names are compared as they stand, without following "Cnd" effects or checking the target.
    // The first act with the name decides: with values 10 and 20 on two such acts, a wanted 20
    // gives false.
    for (auto acts = GuideActsOf(skill.excelData); auto& act : std::span(acts).first(3))
        if (!effect.empty() && act.effect == effect) return IsWantedValue(value, act.value);
    return false;
}

std::vector<int> ForQuest(int questIndex, SkillTest test) {
    auto quest = FindRowOf<DataQuest_Achievement>(questIndex);
    if (!quest) return {};
    return WithEffects(quest->excelData.hero_guide_system_efx, quest->excelData.hero_guide_system_efx_param1,
                       test);
}

std::vector<int> WithEffects(const std::string& effects, const std::string& values, SkillTest test) {
    auto names = SplitGuideList(effects);
    // Without values each name gets an empty one, which counts as 0 and so accepts any amount.
    auto numbers = values.empty() ? std::vector<std::string>(names.size()) : SplitGuideList(values);
    // Names and values are read by the same index below, so lists of unequal length cannot be
    // used: "a;b" with "10" is logged and gives no heroes.
    if (names.size() != numbers.size()) {
        Log::Warning(
            Format("[DrawContent] Invalid efx length. aSystemEfx length : {0},  aSystemEfxParam length : {1}",
                   static_cast<int>(names.size()), static_cast<int>(numbers.size())));
        return {};
    }
    return BookHeroesWith([&](const DataHero_HeroBase::groupData& hero) {
        for (int id : hero.listSkill)
            if (auto skill = FindRowOf<DataHero_SkillBase>(id))
                for (size_t i = 0; i < names.size(); ++i)
                    if (test(*skill, names[i], ParseInt(numbers[i]).value_or(0))) return true;
        return false;
    });
}

// Follows the order of the collection table and drops ids that have no hero row.
std::vector<int> OfCollection(int group) {
    std::vector<int> ids;
    for (auto& row : DataMain_Collection::Instance()->GetResEnumerator())
        if (row.excelData.CollectionGroupName == group &&
            FindRowOf<DataHero_HeroBase>(row.excelData.CollectionHeroID))
            ids.push_back(row.excelData.CollectionHeroID);
    return ids;
}

std::vector<int> OfElement(int element) {
    constexpr int MOST_STARS = 4;
    return BookHeroesWith([=](const DataHero_HeroBase::groupData& hero) {
        return hero.excelData.elenemt == element && hero.excelData.stargrade <= MOST_STARS &&
               !UtilFunction::IsExceptionHero(&hero);
    });
}

}  // namespace HeroGuide
