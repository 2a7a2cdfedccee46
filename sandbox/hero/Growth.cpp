// Levels, skills, stars and the awakening.
#include "sandbox/hero/Growth.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_SkillBase.h"
#include "data/main/heroes/DataMain_Awaken.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroPromotion.h"
#include "sandbox/account/Character.h"
#include "sandbox/event/LoginGifts.h"
#include "sandbox/hero/Awakening.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/EventCalendar.h"
#include "state/Defaults.h"
#include "state/hero/Fairy.h"
#include "state/quest/PromotionMissionData.h"
#include "util/hero/Feeding.h"
#include "util/hero/SkillLevels.h"

namespace {

constexpr int EXP_FAIRY = 8001, STAR_FAIRY = 8010, SKILL_FAIRY = 8020, SMALL_SKILL_FAIRY = 8021;

/// Takes the heroes that are given for the sake of another.
std::vector<Ptr<HeroData>> PayHeroesFor(Account& player, const HeroData& hero,
                                        const std::vector<int>& serials) {
    Need(!serials.empty() && std::ranges::count(serials, hero.HSN) == 0);
    std::vector<Ptr<HeroData>> given;
    for (int serial : serials) given.push_back(PayHero(player, serial));
    return given;
}

bool Teaches(const HeroData& teacher, const HeroData& pupil, bool isChosenSkill) {
    // The choosing fairy and a chosen skill go together; either one without the other teaches
    // nothing.
    if (isChosenSkill != (teacher.HeroID == _tagDEFAULT::CHOOSING_FAIRY)) return false;
    if (FairyOf(teacher.HeroID) != Fairy::SKILL) return teacher.HeroID == pupil.HeroID;
    // The first skill of a skill fairy holds the highest star grade it can teach. It is compared
    // with the stars of the pupil's kind, not those gained by promotion: at 4, a hero of a 4-star
    // kind still learns after rising to 5.
    int mostStars = NeedRow<DataHero_SkillBase>(teacher.SkillID[0]).sub_act1_system_efx_param2;
    return mostStars >= NeedRow<DataHero_HeroBase>(pupil.HeroID).stargrade;
}

/// A level for each teacher: of the chosen skill, or without one of any that can still rise.
void RaiseSkills(Account& player, InPacket& request, OutPacket& reply, bool isChosenSkill) {
    using enum _tagQUESTCATEGORY;
    HeroData& hero = OwnHero(player, request.Decode4());
    std::vector<int> serials = ReadNumbers(request), before, after;
    int chosen = isChosenSkill ? Need(request.Decode4()) : 0;
    for (auto& teacher : PayHeroesFor(player, hero, serials)) {
        Need(Teaches(*teacher, hero, isChosenSkill));
        // Gathered anew for each teacher, since the one before may have brought a skill to its
        // last level.
        std::vector<int*> open;
        for (int& skill : hero.SkillID)
            if (SkillLevelsLeft(hero, skill) > 0 && (!isChosenSkill || skill == chosen))
                open.push_back(&skill);
        Need(!open.empty(), Refusal::LIMIT_REACHED);
        // A reference into `SkillID`, so the assignment below changes the hero. Entry i of
        // `before` and `after` belongs to teacher i; one skill may rise twice in a request.
        int& skill = *Dice(player).OneOf(open);
        before.push_back(skill);
        after.push_back(skill = NeedRow<DataHero_SkillBase>(skill).nextskill);
    }
    auto cost = Pay(player, _tagITEMID::SILVER, SilverOfSkillLevel(hero.HeroID) * std::ssize(serials));
    Count(player, HERO_SKILLLEVEL, static_cast<int>(serials.size()));
    // Empty slots hold no id above 0 and pass as mastered; a skill at its last level names itself
    // as the next.
    auto isMastered = [](int id) { return id < 1 || NeedRow<DataHero_SkillBase>(id).nextskill == id; };
    if (std::ranges::all_of(hero.SkillID, isMastered)) Count(player, HERO_SKILLLEVEL_ALL_MAX);
    reply << hero << cost << serials << before << after;
}

void CountLevels(Account& player, const HeroData& hero) {
    using enum _tagQUESTCATEGORY;
    if (hero.Level == HighestLevel(hero)) Count(player, QuestDeed{HERO_MAXLEVEL, hero.StarGrade});
    CountAtLeast(player, QuestDeed{HERO_LEVELUP}, hero.Level);
    if (IsEventHero(player, hero.HSN))
        CountAtLeast(player, QuestDeed{SELECTHERO_LEVELUP}, LevelForEvent(hero));
}

}  // namespace

bool IsEventHero(Account& player, int hsn) {
    return hsn == Character(player).EventHeroSN && RunningEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_NEWYEAR);
}

ANSWER(CI_LevelUpHero, RESULT) {
    using enum _tagQUESTCATEGORY;
    constexpr int GREAT_SUCCESS_PERCENT = 10;
    HeroData& hero = OwnHero(player, request.Decode4());
    std::vector<int> serials = ReadNumbers(request);
    bool byTutorial = request.Decode1();
    Need(std::ssize(serials) <= Tuning("c_hero_levelup_feed_once_max"));
    Need(hero.Level < HighestLevel(hero), Refusal::LIMIT_REACHED);
    int exp = 0, silver = 0, oldLevel = hero.Level, fed = static_cast<int>(serials.size());
    for (auto& material : PayHeroesFor(player, hero, serials)) {
        Fairy fairy = FairyOf(material->HeroID);
        Need(fairy == Fairy::NONE || fairy == Fairy::EXP);
        if (fairy == Fairy::EXP) Count(player, HERO_LEVELUP_BY_EXPFAIRY);
        exp += ExpOfFeeding(*material);
        silver += SilverOfFeeding(*material);
    }
    AddExp(hero, exp);
    // Taken after the regular gain, so the difference in the reply is the bonus that really
    // fitted. With 1000 fed the bonus is 500, but if 200 are missing to the highest level, the
    // reply says 200.
    int expected = hero.Exp;
    if (!byTutorial && Dice(player).Percent(GREAT_SUCCESS_PERCENT)) AddExp(hero, exp / 2);

    Count(player, HERO_LEVELUP_COUNT, fed);
    // The number of materials is counted, not the feeding: a 3-star hero fed five adds 5 to both
    // the 2-star and the 3-star category.
    CountByStars(
        player, hero.StarGrade, 2,
        {HERO_LEVELUP_STARGRADE2, HERO_LEVELUP_STARGRADE3, HERO_LEVELUP_STARGRADE4, HERO_LEVELUP_STARGRADE5},
        fed);
    // Without this check, a feeding that gains no level would report the same level again.
    if (hero.Level > oldLevel) CountLevels(player, hero);
    reply << hero << Pay(player, _tagITEMID::SILVER, silver) << serials << hero.Exp - expected;
}

ANSWER(CI_HeroSkillLevelUp, RESULT) {
    RaiseSkills(player, request, reply, false);
}

ANSWER(CI_HeroSelectSkillLevelUp, RESULT) {
    RaiseSkills(player, request, reply, true);
}

ANSWER(CI_GradeUpHeroes, RESULT) {
    // The materials form one flat list, used up in the order of the targets. A hero takes as many
    // as it has stars: a 3-star and a 4-star target need 3 + 4 = 7.
    std::vector<int> targets = ReadNumbers(request), materials = ReadNumbers(request);
    Need(!targets.empty() && std::ssize(targets) <= NetworkManager::MOST_PROMOTED_AT_ONCE);
    HeroDatas promoted;
    int silver = 0;
    // Remembered before `Promote` opens more missions, so that the new ones can be told from the
    // old.
    auto known = std::ssize(PromotionMissions(player).Datas);
    auto next = materials.begin();
    for (int serial : targets) {
        HeroData& hero = OwnHero(player, serial);
        // `Promote` puts a hero back to level 1, so a target named twice stands below its highest
        // level at its second turn.
        Need(hero.Level >= HighestLevel(hero), Refusal::NOT_NOW);
        for (int left = hero.StarGrade; left > 0; --left) {
            Need(next != materials.end() && std::ranges::count(targets, *next) == 0);
            auto material = PayHero(player, *next++);
            Fairy fairy = FairyOf(material->HeroID);
            Need(material->StarGrade == hero.StarGrade && (fairy == Fairy::NONE || fairy == Fairy::EVOLVE));
        }
        // Has to come before `Promote`, which raises `StarGrade`; the price is that of the old
        // stars.
        silver += SilverOfPromotion(hero.StarGrade);
        Promote(player, hero, hero.StarGrade + 1);
        promoted.Datas.Set(serial, &hero);
    }
    // Leftover materials refuse the request, so the list must match the sum of the targets' stars.
    Need(next == materials.end());
    // Drops the first `known` entries from a copy, so the reply carries the new missions; this
    // relies on their standing behind the old ones.
    PromotionMissionDatas opened = PromotionMissions(player);
    opened.Datas.erase(opened.Datas.begin(), opened.Datas.begin() + known);
    reply << Pay(player, _tagITEMID::SILVER, silver) << promoted << materials << opened;
}

ANSWER(CI_AwakenHero, RESULT) {
    HeroData& hero = OwnHero(player, request.Decode4());
    [[maybe_unused]] int isDefender = request.Decode4();
    auto& kind = NeedRow<DataHero_HeroBase>(hero.HeroID);
    // A kind without `awaken` yields a null pointer, and `Need` refuses it before the hero is
    // touched.
    auto awakening = Need(kind.awaken > 0 ? RowOf<DataMain_Awaken>(kind.awaken_id) : nullptr);
    Awaken(player, hero);
    InventoryDatas costs;
    auto pay = [&](int itemID, int amount) {
        auto cost = Pay(player, itemID, amount);
        costs.Datas.Set(cost->ISN, cost);
    };
    for (auto [itemID, amount] : awakening->listMat) pay(itemID, amount);
    pay(_tagITEMID::SILVER, awakening->excelData.awaken_silver);
    reply << hero.HSN << costs;
}

ON(ADVANCED_SAMPLE, Fairies) {
    // Three of each of these, then one small skill fairy and two choosing ones: twelve heroes.
    for (int fairy : {EXP_FAIRY, STAR_FAIRY, SKILL_FAIRY})
        for (int count = 0; count < 3; ++count) GrantHero(player, fairy);
    for (int fairy : {SMALL_SKILL_FAIRY, _tagDEFAULT::CHOOSING_FAIRY, _tagDEFAULT::CHOOSING_FAIRY})
        GrantHero(player, fairy);
}
