#pragma once
#include "content/pack/Image.h"

namespace Packing {

constexpr int PavedSide = 432;  // pixels: eight columns and six rows of hexes

/// Lays the art's hexes of terrain, 72 × 72 with corners to the left and right, to a picture that repeats
/// without a seam. Several are mixed.
Image Pave(const std::vector<Image>& hexes);

}  // namespace Packing
