/*
 * Registers the attendance rewards by attendance_index. The braces in a column pattern stand for a
 * range: guild_reward_item_{1-2} covers guild_reward_item_1 and guild_reward_item_2.
 */
#include "data/guild/DataGuild_Guild_Attendance.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGuild_Guild_Attendance, attendance_index, attendance_user_min, attendance_user_max,
         private_reward_item_1, private_reward_count_1, guild_reward_item_1, guild_reward_count_1,
         guild_reward_item_2, guild_reward_count_2)
}

TABLE(DataGuild_Guild_Attendance)
    .Key("attendance_index")
    .Refers("private_reward_item_1, guild_reward_item_{1-2}", "DataItem_Item");
