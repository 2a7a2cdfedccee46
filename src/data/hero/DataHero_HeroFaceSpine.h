#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_HeroFaceSpine : stResDataClone {
    std::string SpineName;
    int heroID = 0;
};

}  // namespace StructResource

/// The portraits that can change their expression, by name.
class DataHero_HeroFaceSpine : public ItemData__BaseRes<StructResource::stResData_HeroFaceSpine,
                                                        DataHero_HeroFaceSpine, std::string_view> {};
