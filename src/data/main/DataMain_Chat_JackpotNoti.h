#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Chat_JackpotNoti : stResDataClone {
    int jackpot_item_id = 0, jackpot_item_count = 0;
};

}  // namespace StructResource

/// Items so rare that the chat hears of it when somebody gets that many.
class DataMain_Chat_JackpotNoti
    : public ItemData__BaseRes<StructResource::stResData_Chat_JackpotNoti, DataMain_Chat_JackpotNoti, int> {};
