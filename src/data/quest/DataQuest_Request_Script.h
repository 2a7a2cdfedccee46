#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataQuest_Request_Script : stResDataClone {
    int index = 0;
    int type = 0;           // 1: anything, 2: a party could go, 3: one is back, 4: something is urgent
    std::string script_id;  // key of the text and of its voice
};

}  // namespace StructResource

/// What the guide at the board of requests says.
class DataQuest_Request_Script : public ItemData__BaseRes<StructResource::stDataQuest_Request_Script,
                                                          DataQuest_Request_Script, int, int> {
public:
    Ptr<const groupData> GetRandomResource(int nMode);  // none when there is no line of that type
};
