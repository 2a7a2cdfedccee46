#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Config : stResDataClone {
    std::string IndexKey;
    double config_kr = 0, config_jp = 0, config_tw = 0, config_gl = 0;
};

}  // namespace StructResource

/// The tuning numbers of the game, each with a column for every region.
class DataMain_Config
    : public ItemData__BaseRes<StructResource::stResData_Config, DataMain_Config, std::string_view> {
public:
    struct groupData : TableRowOf<Row> {
        bool IsKept() const override { return !excelData.IndexKey.starts_with('_'); }  // "_" puts a row aside
    };

    /// The number for the player's region; 0 when there is none.
    static double GetConfigValue(std::string_view sKey);
};
