#pragma once
#include <string>
#include <vector>

#include "content/pack/Faults.h"

namespace Packing {

/// A hex of a battle map, as the map's file has it.
struct MapHex {
    int posx = 0, posy = 0, tiletype = 0;
    std::string objecttype, objecttype_param;
};

/// Reads the drawing of a map; docs/adding-a-map.md explains it. The hexes come column by column.
std::vector<MapHex> ReadMap(const std::string& text, const std::string& file, Faults& faults);

}  // namespace Packing
