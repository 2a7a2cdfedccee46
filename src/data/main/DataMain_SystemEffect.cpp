#include "data/main/DataMain_SystemEffect.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_SystemEffect, system_effect, index, buff_efx_desc, buff_efx_desc_ingame, buff_efx_image)
}

TABLE(DataMain_SystemEffect)
    .Key("system_effect")
    .Texts("buff_efx_desc, buff_efx_desc_ingame")
    .FollowsLanguage()
    .Pictures("buff_efx_image");

Ptr<const DataMain_SystemEffect::groupData> DataMain_SystemEffect::GetResource(int nIndex) {
    for (auto& row : GetResEnumerator())
        if (row.excelData.index == nIndex) return &row;
    return nullptr;
}
