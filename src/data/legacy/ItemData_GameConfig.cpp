/*
 * Registers named numbers and looks them up.
 */
#include "data/legacy/ItemData_GameConfig.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stResData_GameConfig, Name, Global)
}

TABLE(ItemData_GameConfig).Key("Name");

float ItemData_GameConfig::GetConfigValue(std::string_view sKey) {
    // A name with a leading underscore skips the search, so it ends in the warning and 0 like an
    // unknown name.
    if (auto row = sKey.starts_with('_') ? nullptr : FindResource(sKey)) return row->excelData.Global;
    UtilFunction::LogWarning(
        Format("*** Error ItemData_GameConfig GetConfigValue [{0}] Count[{1}]", sKey, GetCount()));
    return 0;
}
