#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuild_Guild_Attendance : stResDataClone {
    int attendance_index = 0, attendance_user_min = 0, attendance_user_max = 0;
    int private_reward_item_1 = 0, private_reward_count_1 = 0;  // for each member
    int guild_reward_item_1 = 0, guild_reward_count_1 = 0, guild_reward_item_2 = 0, guild_reward_count_2 = 0;
};

}  // namespace StructResource

/// What a guild and its members get, by how many of them came the day before.
class DataGuild_Guild_Attendance : public ItemData__BaseRes<StructResource::stDataGuild_Guild_Attendance,
                                                            DataGuild_Guild_Attendance, int> {};
