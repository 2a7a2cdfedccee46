#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataHero_LatentAbility : stResDataClone {
    int hero_id = 0, latent_ability_group_id = 0, latent_ability_group_index = 0;
    std::string latent_ability_name;
    int clear_ability_index = 0;  // the ability that must be unlocked first
    int latent_ability_stargrade = 0, latent_ability_meterial = 0;
    int open_condition_item1_id = 0, open_condition_item1_value = 0, open_condition_item2_id = 0,
        open_condition_item2_value = 0, open_condition_item3_id = 0, open_condition_item3_value = 0;
    int open_condition_hero_id = 0, open_condition_hero_grade = 0;
    int open_condition_quest_id = 0, open_condition_quest_accrue = 0, open_condition_quest_value = 0;
    std::string reward1_type;
    int reward1_value = 0;
    std::string reward1_icon, reward2_type;
    int reward2_value = 0;
    std::string reward2_icon, reward3_type;
    int reward3_value = 0;
    std::string reward3_icon, reward4_type;
    int reward4_value = 0;
    std::string reward4_icon;
    int reward_skill = 0, reward_skill_slot = 0;  // the skill that takes one of the hero's four places
    std::string reward_skill_addaccount;
};

}  // namespace StructResource

/// Powers that a hero unlocks one by one, by hero and number.
class DataHero_LatentAbility
    : public ItemData__BaseRes<StructResource::stDataHero_LatentAbility, DataHero_LatentAbility, int, int> {
public:
    struct groupData : TableRowOf<Row> {
        void Init_Editor_LoadRow() override;
    };

    bool IsLatentAbilityQuest(int nQuestIndex);  // whether the quest unlocks one
    bool IsLatentAbilityHero(int nHeroID);       // whether the hero has any
};
