/*
 * Registers named texts and fetches them by an enum value, which is first turned into the name of
 * a row.
 */
#include "data/legacy/ItemData_StrConfig.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stResData_StrConfig, ConfigName, ConfigValue)
}

TABLE(ItemData_StrConfig).Key("ConfigName");

// Indexed by eConfigType, so the order must match the enum: Upgrade_DQ is 7 there and its name
// stands at place 7 here.
static constexpr const char* NAMES[] = {
    "None",        "Setting_Key",  "Setting_Lv",      "Upgrade_DEV",   "WebAccount_DEV",
    "WebData_DEV", "WebLog_DEV",   "Upgrade_DQ",      "WebAccount_DQ", "WebData_DQ",
    "WebLog_DQ",   "Upgrade_Live", "WebAccount_Live", "WebData_Live",  "WebLog_Live"};

std::string ItemData_StrConfig::GetConfigValue(eConfigType kind) {
    // None is searched for like the others, under the name "None".
    if (auto row = FindResource(NAMES[kind])) return row->excelData.ConfigValue;
    UtilFunction::LogWarning(
        Format("*** Error ItemData_StrConfig GetConfigValue [{0}] Count[{1}]", NAMES[kind], GetCount()));
    return {};
}
