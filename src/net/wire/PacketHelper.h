#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"

/// Whole numbers that travel in a text field: "5~6~", "1|2~3|4~". What is no number is passed over.
namespace PacketHelper {

std::string ConvertToString(const OrderedMap<int, int>& dictionary);
std::vector<int> ConvertToList(std::string_view str);
OrderedMap<int, int> ConvertToDictionary(std::string_view str);  // the first of two equal keys counts

}  // namespace PacketHelper
