/*
 * Registers the tuning numbers by name and picks the column that fits the region the texts are
 * read for.
 */
#include "data/main/DataMain_Config.h"

#include "data/ResManagerDataText.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stResData_Config, IndexKey, config_kr, config_jp, config_tw, config_gl)
}

TABLE(DataMain_Config).Key("IndexKey");

double DataMain_Config::GetConfigValue(std::string_view sKey) {
    auto& table = Instance();
    // Without a loaded table the answer is 0, with no line in the log.
    if (!table) return 0;
    auto found = table->FindResource(sKey);
    if (!found) {
        // Names beginning with c_fontline_ may be missing without a warning.
        if (!sKey.starts_with("c_fontline_"))
            UtilFunction::LogWarning(
                Format("*** Error DataMain_Config GetConfigValue [{0}] Count[{1}]", sKey, table->GetCount()));
        return 0;
    }
    const Row& row = found->excelData;
    std::string_view region = ResManagerDataText::GetReadRegion();
    // Any region other than jp, tw or gl falls back to config_kr.
    return region == "jp"   ? row.config_jp
           : region == "tw" ? row.config_tw
           : region == "gl" ? row.config_gl
                            : row.config_kr;
}
