#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuild_Guild_Tower : stResDataClone {
    int guildtower_index = 0;
    int guildtower_type = 0;    // 1: attack, 2: defence
    int guildtower_heroid = 0;  // the unit that stands for it in battle
    int guildtower_maxlevel = 0;
    std::string guildtower_illust, guildtower_desc_summary;
};

}  // namespace StructResource

/// The guard towers of guild wars.
class DataGuild_Guild_Tower
    : public ItemData__BaseRes<StructResource::stDataGuild_Guild_Tower, DataGuild_Guild_Tower, int> {};
