/*
 * Lays out one row for each workshop tab, found by a single number that the list of products also
 * refers to.
 */
#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Production : stResDataClone {
    std::string readRegion;
    int production_category = 0;
    std::string category_name, category_icon;
    int default_list = 0;
};

}  // namespace StructResource

/// The tabs of the workshop.
class DataMain_Production
    : public ItemData__BaseRes<StructResource::stResData_Production, DataMain_Production, int> {};
