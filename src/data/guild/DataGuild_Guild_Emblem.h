#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuild_Guild_Emblem : stResDataClone {
    int emblem_index = 0;
    int emblem_open_lv = 0;  // level of the guild from which it can be chosen
    std::string emblem_img, emblem_img_small;
};

}  // namespace StructResource

/// The emblems of guilds.
class DataGuild_Guild_Emblem
    : public ItemData__BaseRes<StructResource::stDataGuild_Guild_Emblem, DataGuild_Guild_Emblem, int> {};
