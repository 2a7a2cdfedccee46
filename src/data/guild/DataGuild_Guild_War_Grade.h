#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuild_Guild_War_Grade : stResDataClone {
    /// Its hundreds choose the frame: 1 bronze, 2 silver, 3 gold, 4 crystal, 5 master.
    int guildwar_grade_index = 0;
    std::string guildwar_grade_name, guildwar_grade_image;
    int guildwar_grade_min = 0, guildwar_grade_max = 0;  // power, both included
    int guildwar_grade_reward_ratio = 0;                 // percent
};

}  // namespace StructResource

/// The grades of guild wars, by power.
class DataGuild_Guild_War_Grade
    : public ItemData__BaseRes<StructResource::stDataGuild_Guild_War_Grade, DataGuild_Guild_War_Grade, int> {
public:
    Ptr<const groupData> GetResourceByGuildPower(int nPower);  // empty when no grade holds it
};
