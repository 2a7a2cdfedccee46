#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_SystemEffect : stResDataClone {
    std::string system_effect;
    int index = 0;
    std::string buff_efx_desc, buff_efx_desc_ingame;  // the second one is short
    std::string buff_efx_image;
};

}  // namespace StructResource

/// What skills and powers do to a unit: buffs, debuffs, states.
class DataMain_SystemEffect : public ItemData__BaseRes<StructResource::stResData_SystemEffect,
                                                       DataMain_SystemEffect, std::string_view> {
public:
    using ItemData__BaseRes::GetResource;
    Ptr<const groupData> GetResource(int nIndex);  // by its number; empty when there is none
};
