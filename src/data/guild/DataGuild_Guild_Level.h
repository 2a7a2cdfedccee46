#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuild_Guild_Level : stResDataClone {
    int guild_level = 0;
    int guild_exp = 0;  // in all, when the level begins
};

}  // namespace StructResource

/// The levels of guilds: 1, 2, 3 and so on, each with a higher experience; level 1 begins at 0.
class DataGuild_Guild_Level
    : public ItemData__BaseRes<StructResource::stDataGuild_Guild_Level, DataGuild_Guild_Level, int> {
public:
    /// The level in which a guild stands; the last one also beyond its end. Empty below 0.
    Ptr<const groupData> GetResourceByGuildExp(int nPlayerExp);
    int GetGuildExpLevel(int nPlayerExp);  // its number; 1 when there is none
    int GetGuildMaxLevel() { return GetCount(); }
    int GetGuildExpByLevel(int nLevel);  // 0 for a level that does not exist
};
