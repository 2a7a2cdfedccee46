#include "data/main/DataMain_Forbiddenmsg.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Utf.h"

namespace StructResource {
DESCRIBE(stResData_Forbiddenmsg, Forbiddenid)
}

TABLE(DataMain_Forbiddenmsg).Key("Forbiddenid");

std::string DataMain_Forbiddenmsg::GetForbiddenid(std::string_view sID) {
    auto& table = Instance();
    std::string text = Lower(sID);
    if (table)
        for (auto& row : table->GetResEnumerator())
            if (text.find(row.excelData.Forbiddenid) != text.npos) return row.excelData.Forbiddenid;
    return {};
}
