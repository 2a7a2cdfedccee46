/*
 * Registers a table keyed by group, then index: group 12 with index 3 becomes "000012_03".
 */
#include "data/quest/DataQuest_Request_Rate.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataQuest_Request_Rate, index, random_group, request_group, rate)
}

TABLE(DataQuest_Request_Rate).Key("random_group, index", "{0:D6}_{1:D2}");
