/*
 * Registers the push rewards by ID, parses the kind of each reward while loading, and hands out
 * rows by position for callers that draw one by number.
 */
#include "data/legacy/ItemData_PushReward.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "engine/objects/FieldText.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stResData_PushReward, ID, PushTime_Start, PushTime_End, RewardItem_Type, RewardItem_Value, Push_Used,
         Json_File, Title_Text, Content_Text)
}

TABLE(ItemData_PushReward).Key("ID");

using eRewardItemType = ItemData_PushReward::eRewardItemType;
// Has to list the same names as the enum in the header.
ENUM_NAMES(eRewardItemType, None, Ruby, Gold, Heart);

void ItemData_PushReward::groupData::Init_Editor_LoadRow() {
    SetFieldFromText(*FieldTypeOf<eRewardItemType>(), &rewardItemType, excelData.RewardItem_Type);
    // None means that no usable kind came out of the text; the row is reported but not removed
    // here.
    if (rewardItemType == None)
        UtilFunction::LogError(
            Format("*** Error Init_Editor_LoadRow ItemData_PushReward IndexKey={0} RewardItem_Type={1}",
                   excelData.ID, excelData.RewardItem_Type));
}

Ptr<const ItemData_PushReward::groupData> ItemData_PushReward::GetValue(int nRand) {
    auto rewards = GetResEnumerator();
    // Places count from 0: with three rows 0 to 2 are valid, while -1 and 3 end in the warning. An
    // empty table has no valid place.
    if (nRand >= 0 && nRand < rewards.Count()) return &rewards[nRand];
    UtilFunction::LogWarning(
        Format("*** Error ItemData_PushReward GetValue [{0}] Count[{1}]", nRand, rewards.Count()));
    return {};
}
