/*
 * Binds the table that sorts powers into groups, where each row points to one power by
 * empower_index.
 */
#include "data/stage/DataStage_Empower_Group.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Empower_Group, index, group_index, empower_index)
}

TABLE(DataStage_Empower_Group).TwoKeys("group_index, index").Refers("empower_index", "DataStage_Empower");

// The index is only the second key, so this walks the rows of all groups and returns the first
// match, or null.
Ptr<const DataStage_Empower_Group::groupData> DataStage_Empower_Group::GetResource(int index) {
    for (auto& row : GetResEnumerator())
        if (row.excelData.index == index) return &row;
    return nullptr;
}
