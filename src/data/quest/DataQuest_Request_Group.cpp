/*
 * Declares the members of each request group, keyed by group first: group 7, index 2 gives
 * "000007_02".
 */
#include "data/quest/DataQuest_Request_Group.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataQuest_Request_Group, index, random_group, request_id, rate)
}

TABLE(DataQuest_Request_Group)
    .Key("random_group, index", "{0:D6}_{1:D2}")
    .Refers("request_id", "DataQuest_Request_List");
