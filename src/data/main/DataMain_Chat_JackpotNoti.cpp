/*
 * Registers one jackpot count per item; jackpot_item_id is both the key and the reference to the
 * item.
 */
#include "data/main/DataMain_Chat_JackpotNoti.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Chat_JackpotNoti, jackpot_item_id, jackpot_item_count)
}

TABLE(DataMain_Chat_JackpotNoti).Key("jackpot_item_id").Refers("jackpot_item_id", "DataItem_Item");
