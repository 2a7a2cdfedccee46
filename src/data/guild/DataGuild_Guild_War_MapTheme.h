#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuild_Guild_War_MapTheme : stResDataClone {
    int guildwar_maptheme_slot = 0;  // from 1
    int guildwar_maptheme_index = 0;
};

}  // namespace StructResource

/// On which kind of map the place of a guild war is fought for.
class DataGuild_Guild_War_MapTheme : public ItemData__BaseRes<StructResource::stDataGuild_Guild_War_MapTheme,
                                                              DataGuild_Guild_War_MapTheme, int> {};
