#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Forbiddenid : stResDataClone {
    std::string Forbiddenid;  // in small letters
};

}  // namespace StructResource

/// Words that players may not use in names.
class DataMain_Forbiddenid : public ItemData__BaseRes<StructResource::stResData_Forbiddenid,
                                                      DataMain_Forbiddenid, std::string_view> {
public:
    /// The first one that occurs in the name, also within another word; empty when none does.
    static std::string GetForbiddenid(std::string_view sID);
};
