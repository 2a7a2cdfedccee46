/*
 * Declares the workshop tabs: production_category is the key, and the name and icon are columns of
 * the tab itself.
 */
#include "data/main/production/DataMain_Production.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Production, readRegion, production_category, category_name, category_icon, default_list)
}

TABLE(DataMain_Production).Key("production_category").Texts("category_name").Pictures("category_icon");
