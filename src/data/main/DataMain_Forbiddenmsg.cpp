/*
 * Registers a second word list, built like the one for names but kept apart, and searches it
 * through the same FirstForbidden.
 */
#include "data/main/DataMain_Forbiddenmsg.h"

#include "data/TableClass.h"
#include "data/main/ForbiddenWords.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Forbiddenmsg, Forbiddenid)
}

TABLE(DataMain_Forbiddenmsg).Key("Forbiddenid");

std::string DataMain_Forbiddenmsg::GetForbiddenid(std::string_view sID) {
    return FirstForbidden<DataMain_Forbiddenmsg>(sID);
}
