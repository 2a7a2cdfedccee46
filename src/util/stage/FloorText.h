#pragma once
#include <string>

#include "engine/base/Format.h"

/// A floor of a tower, as players read it: by its number, or "-" for none.
std::string FloorText(const FormatValue& floor);
