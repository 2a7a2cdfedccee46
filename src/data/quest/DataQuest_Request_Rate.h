#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataQuest_Request_Rate : stResDataClone {
    int index = 0, random_group = 0, request_group = 0, rate = 0;
};

}  // namespace StructResource

/// Which groups of requests come up; the server draws from them.
class DataQuest_Request_Rate
    : public ItemData__BaseRes<StructResource::stDataQuest_Request_Rate, DataQuest_Request_Rate, int, int> {};
