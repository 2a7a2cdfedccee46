#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuildbossraid_Guildbossraid_Config : stResDataClone {
    std::string IndexKey;
    double config_1 = 0;
};

}  // namespace StructResource

/// Numbers that tune the guild raid, by name.
class DataGuildbossraid_Guildbossraid_Config
    : public ItemData__BaseRes<StructResource::stDataGuildbossraid_Guildbossraid_Config,
                               DataGuildbossraid_Guildbossraid_Config, std::string_view> {
public:
    double GetResource(std::string_view nKeyNo);  // 0, and a line in the log, when there is none
};
