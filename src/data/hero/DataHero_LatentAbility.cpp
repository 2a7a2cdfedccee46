/*
 * Loads the latent abilities with links to what opens them and what they give, and answers whether
 * a quest or a hero has to do with one. The row's hook brings the skill slot into range before the
 * row is used. The quest question walks through all rows, while the hero question needs only the
 * rows under that hero's key.
 */
#include "data/hero/DataHero_LatentAbility.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stDataHero_LatentAbility, hero_id, latent_ability_group_id, latent_ability_group_index,
         latent_ability_name, clear_ability_index, latent_ability_stargrade, latent_ability_meterial,
         open_condition_item1_id, open_condition_item1_value, open_condition_item2_id,
         open_condition_item2_value, open_condition_item3_id, open_condition_item3_value,
         open_condition_hero_id, open_condition_hero_grade, open_condition_quest_id,
         open_condition_quest_accrue, open_condition_quest_value, reward1_type, reward1_value, reward1_icon,
         reward2_type, reward2_value, reward2_icon, reward3_type, reward3_value, reward3_icon, reward4_type,
         reward4_value, reward4_icon, reward_skill, reward_skill_slot, reward_skill_addaccount)
}

// The hero comes first in the key, which lets IsLatentAbilityHero ask for a hero's rows without an
// ability number.
TABLE(DataHero_LatentAbility)
    .TwoKeys("hero_id, latent_ability_group_index")
    .KeysFromOne()
    .Texts("latent_ability_name")
    .Refers("hero_id, open_condition_hero_id", "DataHero_HeroBase")
    .Refers("open_condition_item{1-3}_id", "DataItem_Item")
    .Refers("open_condition_quest_id", "DataQuest_Achievement")
    .Refers("reward{1-4}_type", "DataMain_SystemEffect")
    .Refers("reward_skill", "DataHero_SkillBase")
    .RefersToTexts("reward_skill_addaccount")
    .Pictures("reward{1-4}_icon");

void DataHero_LatentAbility::groupData::Init_Editor_LoadRow() {
    // A reference, so the correction below lands in the row itself.
    int& slot = excelData.reward_skill_slot;
    if (slot < 4) return;
    // Logged before the change, so that the message shows the number from the table: 6 is reported
    // as 6 and then becomes 3, the last of the four slots.
    UtilFunction::LogError(Format(
        "*** Error DataHero_LatentAbility::groupData, IndexKey={0} SubIndexKey ={1}, reward_skill_slot={2}",
        excelData.hero_id, excelData.latent_ability_group_index, slot));
    slot = 3;
}

bool DataHero_LatentAbility::IsLatentAbilityQuest(int nQuestIndex) {
    // Abilities without a quest hold 0 in this column, so a search for 0 would match them.
    if (nQuestIndex == 0) return false;
    for (auto& ability : GetResEnumerator())
        if (ability.excelData.open_condition_quest_id == nQuestIndex) return true;
    return false;
}

bool DataHero_LatentAbility::IsLatentAbilityHero(int nHeroID) {
    return nHeroID > 0 && GetResEnumerator(nHeroID).Count() > 0;
}
