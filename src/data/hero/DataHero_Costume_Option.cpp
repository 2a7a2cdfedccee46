/*
 * Registers the costume options by option_index and ties each to the system effect it names.
 */
#include "data/hero/DataHero_Costume_Option.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Costume_Option, option_index, costume_option_system_efx, costume_option_lv0,
         costume_option_lv1, costume_option_lv2, costume_option_lv3, costume_option_lv4, costume_option_lv5,
         costume_option_lv6, costume_option_lv7, costume_option_lv8, costume_option_lv9, costume_option_lv10,
         costume_option_lv11, costume_option_lv12, costume_option_lv13, costume_option_lv14,
         costume_option_lv15, costume_option_lv16, costume_option_lv17, costume_option_lv18,
         costume_option_lv19, costume_option_lv20)
}

// The pattern starts at 0, so a column's number is also its position in the list:
// costume_option_lv0 is entry 0 and costume_option_lv20 entry 20. A new level column needs the
// struct, the description and this range changed together.
TABLE(DataHero_Costume_Option)
    .Key("option_index")
    .KeysFromOne()
    .List(&groupData::lLevelupOptionValue, "costume_option_lv{0-20}")
    .Refers("costume_option_system_efx", "DataMain_SystemEffect");
