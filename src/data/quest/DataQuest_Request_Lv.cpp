/*
 * Registers the table of what requests give, with p_request_lv alone as the key of a row.
 */
#include "data/quest/DataQuest_Request_Lv.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataQuest_Request_Lv, p_request_lv, request_group_grade, silver_reward_vol, exp_reward_vol,
         rune_reward, rune_reward_emergency)
}

TABLE(DataQuest_Request_Lv).Key("p_request_lv");
