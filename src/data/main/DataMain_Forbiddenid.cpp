#include "data/main/DataMain_Forbiddenid.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Utf.h"

namespace StructResource {
DESCRIBE(stResData_Forbiddenid, Forbiddenid)
}

TABLE(DataMain_Forbiddenid).Key("Forbiddenid");

std::string DataMain_Forbiddenid::GetForbiddenid(std::string_view sID) {
    auto& table = Instance();
    std::string text = Lower(sID);
    if (table)
        for (auto& row : table->GetResEnumerator())
            if (text.find(row.excelData.Forbiddenid) != text.npos) return row.excelData.Forbiddenid;
    return {};
}
