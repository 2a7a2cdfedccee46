/*
 * Registers the words barred from names and leaves the search to FirstForbidden, which the table
 * of forbidden message words uses too.
 */
#include "data/main/DataMain_Forbiddenid.h"

#include "data/TableClass.h"
#include "data/main/ForbiddenWords.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Forbiddenid, Forbiddenid)
}

TABLE(DataMain_Forbiddenid).Key("Forbiddenid");

std::string DataMain_Forbiddenid::GetForbiddenid(std::string_view sID) {
    return FirstForbidden<DataMain_Forbiddenid>(sID);
}
