/*
 * Registers the numbers that tune the guild raid and hands them out by name, without the row
 * around them.
 */
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Config.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGuildbossraid_Guildbossraid_Config, IndexKey, config_1)
}

TABLE(DataGuildbossraid_Guildbossraid_Config).Key("IndexKey");

double DataGuildbossraid_Guildbossraid_Config::GetResource(std::string_view nKeyNo) {
    // The base class has to be named here, because this method hides the one it inherits.
    auto row = ItemData__BaseRes::GetResource(nKeyNo);
    return row ? row->excelData.config_1 : 0;
}
