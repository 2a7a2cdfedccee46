/*
 * Declares the workshop's products and how each leads to its tab, its materials and its reward
 * rates through numbers in its row.
 */
#include "data/main/production/DataMain_Production_List.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Production_List, readRegion, production_index, production_category, production_name,
         production_sub_name, production_info, production_first_icon, periodlimit_day, periodlimit_piece,
         reward_base_index, reward_set_index, reward_slot_index, reward_op_choice, reward_rate_index,
         reward_count, material_set_type)
}

// production_index is both the key and the reference to the materials. DataMain_Production_Rate
// has a two-part key, so reward_rate_index alone does not name one row there.
TABLE(DataMain_Production_List)
    .Key("production_index")
    .Texts("production_name, production_sub_name, production_info")
    .Refers("production_index", "DataMain_Production_Material")
    .Refers("production_category", "DataMain_Production")
    .Refers("reward_rate_index", "DataMain_Production_Rate")
    .Pictures("production_first_icon");
