#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataRaid_RaidBoss_Config : stResDataClone {
    std::string raidboss_indexkey;
    double raidboss_config_1 = 0, raidboss_config_2 = 0, raidboss_config_3 = 0, raidboss_config_4 = 0,
           raidboss_config_5 = 0;
};

}  // namespace StructResource

/// Numbers that tune the boss raid, by name. Most have one for each stage of the week.
class DataRaid_RaidBoss_Config : public ItemData__BaseRes<StructResource::stDataRaid_RaidBoss_Config,
                                                          DataRaid_RaidBoss_Config, std::string_view> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<double> listConfig;
    };

    /// The number for the stage, which counts from 0; 0 when there is none.
    double GetResource(std::string_view nKeyNo, int nStageNum);
};
