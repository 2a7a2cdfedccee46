/*
 * Judges heroes for a request: whether a party meets its condition, and how likely a great success
 * is. IsSatisfied asks the heroes one after another and counts those who fit, with a shared set
 * that lets a later hero be compared with earlier ones. ChanceOf builds each hero's chance from
 * level terms and bonuses, scales it by element, slot and emergency factors, and the party's
 * chance is the capped sum. Most of the numbers come from configuration, and neither request nor
 * heroes are changed.
 */
#include "util/quest/RequestRules.h"

#include <set>

#include "data/RowOf.h"
#include "data/main/DataMain_Config.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "framework/Logging.h"
#include "net/Tuning.h"
#include "state/hero/HeroData.h"
#include "state/quest/RequestMissionData.h"
#include "util/hero/ElementRelation.h"

namespace RequestRules {

namespace {

using RequestRow = DataQuest_Request_List::Row;
using Bonus = _tagRequestMissionBonusType;

/// The codes of `minimum_condition`. Those for stars are six in a row, from one star on.
enum _tagRequestMissionHeroConditionType {
    HERO_LV_Above = 40101,
    HERO_LV_Below = 40102,
    HERO_LV1_equal = 40103,
    HERO_STARS_Above = 40111,
    HERO_STARS_Below = 40121,
    HERO_OTHER_Class = 40131,
    HERO_OTHER_Element = 40132,
    HERO_EQUAL_Element = 40141,
};

/// `seen` has the classes or elements of those who were asked before.
bool checkMinimumCondition(const RequestRow& row, int level, const HeroData& hero, std::set<int>& seen) {
    auto kind = FindRowOf<DataHero_HeroBase>(hero.HeroID);
    if (!kind) return false;
    int code = row.minimum_condition;
    // The code itself holds the number of stars: 40113 - 40111 + 1 = 3, so at least three. Codes
    // of other kinds fall outside the range and go on to the next test; 40121 would give 11 here.
    if (int stars = code - HERO_STARS_Above + 1; stars >= 1 && stars <= HeroData::MAX_STARS)
        return hero.StarGrade >= stars;
    if (int stars = code - HERO_STARS_Below + 1; stars >= 1 && stars <= HeroData::MAX_STARS)
        return hero.StarGrade <= stars;
    switch (code) {
        case HERO_LV_Above:
            return hero.Level >= level;
        case HERO_LV_Below:
            return hero.Level <= level;
        case HERO_LV1_equal:
            return hero.Level == 1;
        case HERO_OTHER_Class:
            // Insertion succeeds only for a class not seen yet, so classes 1, 1 and 2 make two
            // fitting heroes. The set must therefore be fresh for each party and shared by all its
            // heroes.
            return seen.insert(kind->excelData.classtype).second;
        case HERO_OTHER_Element:
            return seen.insert(kind->excelData.elenemt).second;
        case HERO_EQUAL_Element:
            return kind->excelData.elenemt == row.elemental;
    }
    UtilFunction::LogWarning(
        Format("*** Error checkMinimumCondition(), request_id = {0}, minimum_condition = {1}", row.request_id,
               code));
    // An unknown code fits nobody, so a request that needs at least one fitting hero cannot be
    // met.
    return false;
}

float Term(const char* key) {
    return static_cast<float>(DataMain_Config::GetConfigValue(key));
}

/// The tuning keys of what a hero's level and awakening are worth.
struct LevelTerms {
    const char *basic, *same, *above, *below, *mostBelow, *awakened;
    float sign;  // -1: the lower, the better
};
constexpr LevelTerms FOR_WORK{"c_request_fomula_basic",
                              "c_request_fomula_lv_same",
                              "c_request_fomula_lv_high",
                              "c_request_fomula_lv_low",
                              "c_request_fomula_lv_minimum",
                              "c_request_fomula_awaken",
                              1};
constexpr LevelTerms FOR_LEARNING{"c_request_fomulaEXP_basic",
                                  "c_request_fomulaEXP_lv_same",
                                  "c_request_fomulaEXP_lv_high",
                                  "c_request_fomulaEXP_lv_low",
                                  "c_request_fomulaEXP_lv_minimum",
                                  "c_request_fomulaEXP_awaken",
                                  -1};

// The level counts by its distance from the request's, times a configured worth per level. The
// part below is capped, the part above is not. With a worth of 2 and a cap of 5, a hero 3 levels
// short loses 6 for work and one 10 levels short loses 10; for learning the sign turns both into
// gains.
float ChanceByLevel(const LevelTerms& terms, int requestLevel, const HeroData& hero) {
    float chance = Term(terms.basic);
    int lead = hero.Level - requestLevel;
    if (lead == 0) chance += Term(terms.same);
    if (lead > 0) chance += terms.sign * static_cast<float>(lead) * Term(terms.above);
    if (lead < 0)
        chance -=
            terms.sign * static_cast<float>(std::min(-lead, Tuning(terms.mostBelow))) * Term(terms.below);
    return hero.Awaken > 0 ? chance + Term(terms.awakened) : chance;
}

float ElementFactor(int heroElement, int requestElement, bool isBonusHero) {
    using enum UtilFunction::ElementRelationType;
    using Element = DataHero_HeroBase::eHeroElement;
    auto relation = UtilFunction::GetCommonElementRelationType(static_cast<Element>(heroElement),
                                                               static_cast<Element>(requestElement));
    // A wanted hero gets the good factor first, so a poor element never counts against them.
    if (isBonusHero || relation == ADVANTAGEOUS) return Term("c_request_fomula_element_good");
    return Term(relation == PENALTY ? "c_request_fomula_element_bad" : "c_request_fomula_element_equal");
}

}  // namespace

State StateOf(const RequestMissionData& request, int now) {
    if (request.nCompleteTime < 1) return State::IDLE;
    // At the very second of completion the request is already finished.
    return request.nCompleteTime > now ? State::RUNNING : State::FINISHED;
}

int ConditionLevel(const RequestMissionData& request) {
    constexpr int LEAST_FOR_BEGINNERS = 20;
    auto row = FindRowOf<DataQuest_Request_List>(request.nRequestIndex);
    int level = request.nRequestLv, most = Tuning("c_request_minimum_lv_max");
    // For an upper limit on levels, a low request is lifted: level 5 asks for heroes of at most
    // 20.
    if (row && row->excelData.minimum_condition == HERO_LV_Below)
        level = std::max(level, LEAST_FOR_BEGINNERS);
    // The cap comes last and so also holds for the lifted level: with a maximum of 15, that 20
    // becomes 15. Below 1 there is no cap.
    return most >= 1 ? std::min(level, most) : level;
}

bool IsSatisfied(const RequestMissionData& request, const Party& party) {
    auto row = FindRowOf<DataQuest_Request_List>(request.nRequestIndex);
    // An empty party has to be refused here, since 0 fitting heroes would satisfy a
    // minimum_slotcount of 0.
    if (!row || party.empty()) return false;
    std::set<int> seen;
    int fitting = 0;
    for (auto& hero : party)
        fitting += checkMinimumCondition(row->excelData, ConditionLevel(request), *hero, seen);
    return fitting >= row->excelData.minimum_slotcount;
}

int ChanceOf(const RequestMissionData& request, const HeroData& hero) {
    auto found = FindRowOf<DataQuest_Request_List>(request.nRequestIndex);
    auto kind = FindRowOf<DataHero_HeroBase>(hero.HeroID);
    if (!found || !kind) return 0;
    const RequestRow& row = found->excelData;
    auto bonus = static_cast<Bonus>(row.bonus_type);
    // Leaves before the clamp at the end, which would turn this 0 into 1.
    if (bonus == Bonus::HERO_EXP && hero.isMaxLevel()) return 0;

    // The same list holds hero numbers or classes, depending on the bonus type; the test for `id >
    // 0` keeps an empty entry from matching.
    auto isWanted = [&](int id) { return id > 0 && std::ranges::count(request.aBonusDeckID, id); };
    bool isBonusHero = (bonus == Bonus::HEROBOOK || bonus == Bonus::HERO) && isWanted(hero.HeroID);
    float chance =
        ChanceByLevel(bonus == Bonus::HERO_EXP ? FOR_LEARNING : FOR_WORK, request.nRequestLv, hero);
    if (bonus == Bonus::CLASS && isWanted(kind->excelData.classtype))
        chance += Term("c_request_fomula_bonus_class");
    if (isBonusHero) chance += Term("c_request_fomula_bonus_hero");
    // Factors follow the additions, so they scale the bonuses as well: a chance of 30 with a bonus
    // of 10, an element factor of 1.5 and a slot factor of 0.5 gives 30.
    chance *= ElementFactor(kind->excelData.elenemt, row.elemental, isBonusHero);
    chance *= row.slot_correction;
    if (row.emergency_time > 0) chance *= Term("c_request_emergency_chance_decrease");
    return std::clamp(ToInt(chance), 1, 100);
}

int ChanceOf(const RequestMissionData& request, const Party& party) {
    int total = 0;
    for (auto& hero : party) total += ChanceOf(request, *hero);
    // Each hero is already clamped, but two of 60 and 55 would make 115.
    return std::min(total, 100);
}

}  // namespace RequestRules
