#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Forbiddenmsg : stResDataClone {
    std::string Forbiddenid;  // in small letters
};

}  // namespace StructResource

/// Words that players may not use in texts.
class DataMain_Forbiddenmsg : public ItemData__BaseRes<StructResource::stResData_Forbiddenmsg,
                                                       DataMain_Forbiddenmsg, std::string_view> {
public:
    /// The first one that occurs in the text, also within another word; empty when none does.
    static std::string GetForbiddenid(std::string_view sID);
};
