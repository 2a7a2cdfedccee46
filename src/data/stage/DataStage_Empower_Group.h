#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Empower_Group : stResDataClone {
    int index = 0, group_index = 0, empower_index = 0;
};

}  // namespace StructResource

/// The powers that belong together.
class DataStage_Empower_Group
    : public ItemData__BaseRes<StructResource::stResData_Empower_Group, DataStage_Empower_Group, int, int> {
public:
    Ptr<const groupData> GetResource(int index);
    auto GetMultiKeyEnumerator(int originKey) { return GetResEnumerator(originKey); }  // of one group
};
