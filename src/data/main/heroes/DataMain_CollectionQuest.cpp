/*
 * Describes the quests for growing the heroes of the book and gathers their numbered columns into
 * lists, so that heroes and steps can be walked by index instead of by column name. It also names
 * the tables that the hero and item numbers point to.
 */
#include "data/main/heroes/DataMain_CollectionQuest.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
// The columns run step by step, five for each number from 00 to 05, whereas the lists below run by
// kind.
DESCRIBE(stResData_CollectionQuest, readRegion, CollectionID, CollectionGroupID, CollectionGroupName,
         CollectionHeroID_00, CollectionHeroID_01, CollectionHeroID_02, ConditionalValue_00,
         SkillSystemEfxItemID_00, SkillSystemValue_00, RewardItemID_00, RewardItemValue_00,
         ConditionalValue_01, SkillSystemEfxItemID_01, SkillSystemValue_01, RewardItemID_01,
         RewardItemValue_01, ConditionalValue_02, SkillSystemEfxItemID_02, SkillSystemValue_02,
         RewardItemID_02, RewardItemValue_02, ConditionalValue_03, SkillSystemEfxItemID_03,
         SkillSystemValue_03, RewardItemID_03, RewardItemValue_03, ConditionalValue_04,
         SkillSystemEfxItemID_04, SkillSystemValue_04, RewardItemID_04, RewardItemValue_04,
         ConditionalValue_05, SkillSystemEfxItemID_05, SkillSystemValue_05, RewardItemID_05,
         RewardItemValue_05)
}

// A pattern such as {00-05} covers six columns, and the place in the list is the number in the
// name: listRewardItemID[2] and listRewardItemValue[2] both belong to step 02.
TABLE(DataMain_CollectionQuest)
    .Key("CollectionID")
    .Texts("CollectionGroupName")
    .List(&groupData::listHeroID, "CollectionHeroID_{00-02}")
    .List(&groupData::listConditionalValue, "ConditionalValue_{00-05}")
    .List(&groupData::listSkillSystemEfxItemID, "SkillSystemEfxItemID_{00-05}")
    .List(&groupData::listSkillSystemValue, "SkillSystemValue_{00-05}")
    .List(&groupData::listRewardItemID, "RewardItemID_{00-05}")
    .List(&groupData::listRewardItemValue, "RewardItemValue_{00-05}")
    .Refers("CollectionHeroID_{00-02}", "DataHero_HeroBase")
    .Refers("SkillSystemEfxItemID_{00-05}, RewardItemID_{00-05}", "DataItem_Item");
