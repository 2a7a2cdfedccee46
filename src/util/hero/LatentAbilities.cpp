/*
 * Works out from a hero's state and the table rows whether a latent ability may be opened, what it
 * costs and which skill it gives. CheckOpenCondition is the base: the obstacle check and the quest
 * progress both ask it first and stop when the ability is open or must wait. Nothing here changes
 * the hero.
 */
#include "util/hero/LatentAbilities.h"

#include "state/hero/HeroData.h"

std::vector<Ptr<const DataHero_LatentAbility::groupData>> LatentAbilitiesOf(int heroID) {
    auto& table = DataHero_LatentAbility::Instance();
    std::vector<Ptr<const DataHero_LatentAbility::groupData>> abilities;
    for (auto& row : table->GetResEnumerator())
        if (row.excelData.hero_id == heroID)
            abilities.push_back(table->FindResource(heroID, row.excelData.latent_ability_group_index));
    return abilities;
}

// IS_OPEN is not zero, so a caller that tests the result as a condition stops at an opened ability
// too. A clear_ability_index below 1 means that no earlier ability is needed.
int CheckOpenCondition(const HeroData& hero, const LatentAbility& ability) {
    auto& opened = hero.dLatentAbilityDatas->Datas;
    if (opened.Has(ability.latent_ability_group_index)) return LatentObstacle::IS_OPEN;
    bool isItsTurn = ability.clear_ability_index < 1 || opened.Has(ability.clear_ability_index);
    return isItsTurn ? LatentObstacle::NONE : LatentObstacle::EARLIER_ONE_CLOSED;
}

// The first obstacle found is the one reported: turn, quest, stars, awakening. Items and the hero
// to give are not looked at here.
int LatentObstacleOf(const HeroData& hero, const LatentAbility& ability, int questProgress) {
    if (int obstacle = CheckOpenCondition(hero, ability)) return obstacle;
    if (ability.open_condition_quest_id > 0 && questProgress < ability.open_condition_quest_value)
        return LatentObstacle::QUEST_UNDONE;
    if (hero.StarGrade < HeroData::MAX_STARS) return LatentObstacle::TOO_FEW_STARS;
    return hero.Awaken == 0 ? LatentObstacle::ASLEEP : LatentObstacle::NONE;
}

int LatentQuestProgress(const HeroData& hero, const LatentAbility& ability, int counter) {
    // std::clamp needs an upper bound that is not below the lower one, so a negative goal becomes
    // 0.
    int goal = std::max(ability.open_condition_quest_value, 0);
    if (int condition = CheckOpenCondition(hero, ability))
        return condition == LatentObstacle::IS_OPEN ? goal : 0;
    // The counter runs on over all time, so its value at the start is subtracted: with a goal of
    // 10 and an offset of 25, a counter of 32 gives 7 and one of 40 gives 10.
    int atStart = ability.latent_ability_group_id == 1 ? hero.nLatentAbilityQuestOffSetValue1
                                                       : hero.nLatentAbilityQuestOffSetValue2;
    return std::clamp(counter - atStart, 0, goal);
}

std::vector<std::pair<int, int>> LatentItemsOf(const LatentAbility& ability) {
    if (ability.open_condition_quest_id > 0) return {};
    std::vector<std::pair<int, int>> items = {
        {ability.open_condition_item1_id, ability.open_condition_item1_value},
        {ability.open_condition_item2_id, ability.open_condition_item2_value},
        {ability.open_condition_item3_id, ability.open_condition_item3_value}};
    // Unused item slots have an ID below 1.
    std::erase_if(items, [](auto& item) { return item.first < 1; });
    return items;
}

bool CostsHero(const LatentAbility& ability) {
    return ability.open_condition_hero_id > 0 || ability.open_condition_hero_grade > 0;
}

bool StillCostsHero(const HeroData& hero, const LatentAbility& ability) {
    return CostsHero(ability) &&
           !hero.dCompleteLatentAbilityDatas->Datas.Has(ability.latent_ability_group_index);
}

bool FitsAsLatentMaterial(const HeroData& material, const LatentAbility& ability) {
    return (ability.open_condition_hero_grade < 1 ||
            material.StarGrade == ability.open_condition_hero_grade) &&
           (ability.open_condition_hero_id < 1 || material.HeroID == ability.open_condition_hero_id);
}

// The last digit of a skill ID carries the level: a reward_skill of 5010 in place of skill 3024
// gives 5014. A negative ID in the slot counts as 0 and adds nothing.
int LatentSkillOf(const HeroData& hero, const LatentAbility& ability) {
    return ability.reward_skill + std::max(hero.SkillID.at(ability.reward_skill_slot), 0) % 10;
}
