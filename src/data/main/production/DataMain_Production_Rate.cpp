/*
 * Declares the reward rates, keyed by group and then number: group 12, number 3 gives "000012_03".
 */
#include "data/main/production/DataMain_Production_Rate.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Production_Rate, production_rate_num, production_rate_group, reward_star, reward_rarity,
         reward_rate)
}

TABLE(DataMain_Production_Rate).Key("production_rate_group, production_rate_num", "{0:D6}_{1:D2}");
