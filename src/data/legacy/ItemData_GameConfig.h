#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_GameConfig : stResDataClone {
    std::string Name;
    float Global = 0;
};

}  // namespace StructResource

/// Numbers by name. Of an earlier game: no scene brings this table.
class ItemData_GameConfig
    : public ItemData__BaseRes<StructResource::stResData_GameConfig, ItemData_GameConfig, std::string_view> {
public:
    /// 0, and a line in the log, when there is none. Names that begin with "_" are remarks.
    float GetConfigValue(std::string_view sKey);
};
