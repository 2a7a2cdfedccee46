/*
 * Holds a quest of the hero book in two forms: as the flat columns of the table, and as lists in
 * groupData that are easier to walk. The lists of the steps share one index, whereas the list of
 * heroes is cut down to those that are present.
 */
#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_CollectionQuest : stResDataClone {
    std::string readRegion;
    int CollectionID = 0, CollectionGroupID = 0;
    std::string CollectionGroupName;
    // Three heroes come first, then six steps of five values each, from the condition to the
    // reward. The names must stay equal to those in DESCRIBE.
    int CollectionHeroID_00 = 0, CollectionHeroID_01 = 0, CollectionHeroID_02 = 0, ConditionalValue_00 = 0,
        SkillSystemEfxItemID_00 = 0, SkillSystemValue_00 = 0, RewardItemID_00 = 0, RewardItemValue_00 = 0,
        ConditionalValue_01 = 0, SkillSystemEfxItemID_01 = 0, SkillSystemValue_01 = 0, RewardItemID_01 = 0,
        RewardItemValue_01 = 0, ConditionalValue_02 = 0, SkillSystemEfxItemID_02 = 0, SkillSystemValue_02 = 0,
        RewardItemID_02 = 0, RewardItemValue_02 = 0, ConditionalValue_03 = 0, SkillSystemEfxItemID_03 = 0,
        SkillSystemValue_03 = 0, RewardItemID_03 = 0, RewardItemValue_03 = 0, ConditionalValue_04 = 0,
        SkillSystemEfxItemID_04 = 0, SkillSystemValue_04 = 0, RewardItemID_04 = 0, RewardItemValue_04 = 0,
        ConditionalValue_05 = 0, SkillSystemEfxItemID_05 = 0, SkillSystemValue_05 = 0, RewardItemID_05 = 0,
        RewardItemValue_05 = 0;
};

}  // namespace StructResource

/// What players get for growing the heroes of the hero book: up to three heroes together, in six steps.
class DataMain_CollectionQuest
    : public ItemData__BaseRes<StructResource::stResData_CollectionQuest, DataMain_CollectionQuest, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> listHeroID;  // without zeros
        // These keep their zeros, because place n must mean the same step in all five.
        std::vector<int> listConditionalValue, listSkillSystemEfxItemID, listSkillSystemValue,
            listRewardItemID, listRewardItemValue;

        void Init_Editor_LoadRow() override {
            // Needs the list to be filled beforehand. Columns of 101, 0 and 103 leave 101 and 103,
            // so a place here does not tell the column number.
            std::erase_if(listHeroID, [](int id) { return id < 1; });
        }
    };
};
