#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_PushReward : stResDataClone {
    int ID = 0;
    std::string PushTime_Start, PushTime_End, RewardItem_Type;
    int RewardItem_Value = 0;
    int8_t Push_Used = 0;
    std::string Json_File, Title_Text, Content_Text;
};

}  // namespace StructResource

/// What comes with push messages. Of an earlier game: no scene brings this table.
class ItemData_PushReward
    : public ItemData__BaseRes<StructResource::stResData_PushReward, ItemData_PushReward, int> {
public:
    enum eRewardItemType { None, Ruby, Gold, Heart };
    struct groupData : TableRowOf<Row> {
        eRewardItemType rewardItemType = None;

        void Init_Editor_LoadRow() override;
    };

    Ptr<const groupData> GetValue(int nRand);  // by its place in the file; empty when there is none
};
