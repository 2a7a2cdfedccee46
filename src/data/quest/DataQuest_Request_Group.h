#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataQuest_Request_Group : stResDataClone {
    int index = 0, random_group = 0, request_id = 0, rate = 0;
};

}  // namespace StructResource

/// Which requests a group holds; the server draws from it.
class DataQuest_Request_Group
    : public ItemData__BaseRes<StructResource::stDataQuest_Request_Group, DataQuest_Request_Group, int, int> {
};
