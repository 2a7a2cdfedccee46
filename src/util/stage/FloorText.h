#pragma once
#include <string>

#include "engine/base/Format.h"

/// A floor of a tower, as players read it: by its number, or "-" for none.
std::string FloorText(const FormatValue& floor);

/// A place with the area that it is in; named once when the area has no other.
std::string PlaceText(const std::string& area, const std::string& place);
