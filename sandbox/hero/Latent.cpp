/*
 * Opens latent abilities of a hero for items and sometimes another hero, and resets them for gems.
 * One set of marks on the hero, `dLatentAbilityDatas`, says which abilities are open; a second,
 * `dCompleteLatentAbilityDatas`, records for which a hero was given up. An ability can hang on a
 * quest, and opening the one before it stores where that quest's counter stands. Requests and the
 * sample both open through `OpenLatent`.
 */
#include "data/quest/DataQuest_Achievement.h"
#include "net/Tuning.h"
#include "sandbox/hero/Awakening.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "util/hero/LatentAbilities.h"

static int LatentQuestCounter(Account& player, const LatentAbility& ability) {
    if (ability.open_condition_quest_id < 1) return 0;
    int category = NeedRow<DataQuest_Achievement>(ability.open_condition_quest_id).category;
    return OnceCounter(player, static_cast<_tagQUESTCATEGORY>(category)).Count;
}

static void MarkLatent(HeroLatentAbilityDatas& marks, int index) {
    auto mark = New<HeroLatentAbilityData>();
    mark->nLatentAbilityID = index;
    marks.Datas.Set(index, mark);
}

/// The quest of the ability that follows counts from now on.
static void OpenLatent(Account& player, HeroData& hero, const LatentAbility& ability) {
    MarkLatent(*hero.dLatentAbilityDatas, ability.latent_ability_group_index);
    if (ability.reward_skill > 0) hero.SkillID.at(ability.reward_skill_slot) = LatentSkillOf(hero, ability);
    // With 30 deeds already counted, 30 is stored as the offset, so that old deeds can be left
    // out. The group id picks which of the two offsets is written.
    for (auto& row : LatentAbilitiesOf(hero.HeroID))
        if (auto& next = row->excelData; next.clear_ability_index == ability.latent_ability_group_index &&
                                         next.open_condition_quest_id > 0)
            (next.latent_ability_group_id == 1 ? hero.nLatentAbilityQuestOffSetValue1
                                               : hero.nLatentAbilityQuestOffSetValue2) =
                LatentQuestCounter(player, next);
}

ANSWER(CI_LatentAbilityHero, RESULT) {
    using enum _tagQUESTCATEGORY;
    HeroData& hero = OwnHero(player, request.Decode4());
    int index = request.Decode4(), material = request.Decode4();
    auto& ability = NeedRow<DataHero_LatentAbility>(hero.HeroID, index);
    int progress = LatentQuestProgress(hero, ability, LatentQuestCounter(player, ability));
    if (int obstacle = LatentObstacleOf(hero, ability, progress)) Refuse(obstacle);
    // A hero must be given exactly when one is due: one too many is refused like a missing one,
    // and so is the hero itself.
    Need(StillCostsHero(hero, ability) == (material != 0) && material != hero.HSN,
         LatentObstacle::LACKS_HERO);
    if (material != 0) {
        Need(FitsAsLatentMaterial(*PayHero(player, material), ability), LatentObstacle::LACKS_HERO);
        // This mark survives a reset unless the ability names a kind of hero.
        MarkLatent(*hero.dCompleteLatentAbilityDatas, index);
    }
    InventoryDatas costs;
    for (auto [itemID, amount] : LatentItemsOf(ability)) {
        auto cost = Pay(player, itemID, amount, LatentObstacle::LACKS_ITEMS);
        costs.Datas.Set(cost->ISN, cost);
    }
    OpenLatent(player, hero, ability);
    // Goes by the stars of the kind, not the hero's own: a 4-star kind counts the first two
    // categories.
    CountByStars(player, NeedRow<DataHero_HeroBase>(hero.HeroID).stargrade, 3,
                 {HERO_LATENT_STARGRADE3, HERO_LATENT_STARGRADE4, HERO_LATENT_STARGRADE5});
    reply << index << hero << costs << material;
}

/// Items come back, and heroes of a named kind. Where any hero would do, none has to be given a second time.
ANSWER(CI_LatentAbilityHeroReset, RESULT) {
    HeroData& hero = OwnHero(player, request.Decode4());
    // Refuses before gems are taken when nothing is open.
    Need(hero.dLatentAbilityDatas->Datas.Count() > 0);
    auto cost = Pay(player, _tagITEMID::GEM, Tuning("c_latentability_reset_value"));
    // Summed over the abilities, so two that took 10 and 20 of one item give it back as one grant
    // of 30.
    std::map<int, int> items;
    HeroDatas heroes;
    for (auto& row : LatentAbilitiesOf(hero.HeroID)) {
        auto& ability = row->excelData;
        int index = ability.latent_ability_group_index;
        if (!hero.dLatentAbilityDatas->Datas.Has(index)) continue;
        hero.dLatentAbilityDatas->Datas.Remove(index);
        for (auto [itemID, amount] : LatentItemsOf(ability)) items[itemID] += amount;
        // Puts back the kind's own skill but adds the last digit of the present one: 12340 and a
        // present 56783 give 12343.
        if (int& skill = hero.SkillID.at(ability.reward_skill_slot); ability.reward_skill > 0)
            skill = MakeHero(hero.HeroID)->SkillID.at(ability.reward_skill_slot) + skill % 10;
        if (ability.open_condition_hero_id < 1) continue;
        hero.dCompleteLatentAbilityDatas->Datas.Remove(index);
        // A new hero of the kind and stars asked for; the one given up does not return.
        auto given = GrantHero(player, ability.open_condition_hero_id, ability.open_condition_hero_grade);
        heroes.Datas.Set(given->HSN, given);
    }
    Gains gains;
    for (auto [itemID, amount] : items) gains += Grant(player, itemID, amount);
    reply << cost << gains.list << heroes << hero;
}

/// One hero has begun.
ON(ADVANCED_SAMPLE, LatentAbilities) {
    constexpr int KIND = 1202, LEVEL = 40, OPENED = 2;
    HeroData& hero = *GrantHero(player, KIND, HeroData::MAX_STARS);
    SetLevel(hero, LEVEL);
    Awaken(player, hero);
    auto abilities = LatentAbilitiesOf(KIND);
    // Opens the first two directly, without the checks and costs of a request.
    for (int i = 0; i < OPENED; ++i) OpenLatent(player, hero, abilities.at(i)->excelData);
}
