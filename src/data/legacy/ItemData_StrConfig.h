#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_StrConfig : stResDataClone {
    std::string ConfigName, ConfigValue;
};

}  // namespace StructResource

/// Texts that tune the client, by name. Of an earlier game: no scene brings this table.
class ItemData_StrConfig
    : public ItemData__BaseRes<StructResource::stResData_StrConfig, ItemData_StrConfig, std::string_view> {
public:
    enum eConfigType {
        None,
        Setting_Key,
        Setting_Lv,
        Upgrade_DEV,
        WebAccount_DEV,
        WebData_DEV,
        WebLog_DEV,
        Upgrade_DQ,
        WebAccount_DQ,
        WebData_DQ,
        WebLog_DQ,
        Upgrade_Live,
        WebAccount_Live,
        WebData_Live,
        WebLog_Live
    };

    std::string GetConfigValue(eConfigType kind);  // empty, with a line in the log, when there is none
};
