#pragma once
#include <string>

/// Puts "****" in the place of every forbidden word; the text becomes small letters then.
std::string MaskForbidden(std::string text);
