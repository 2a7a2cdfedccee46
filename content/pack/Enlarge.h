#pragma once
#include "content/pack/Image.h"

namespace Packing {

/// Pixel art at 2 to 6 times its size, with smooth outlines in place of steps or blur. It starts `xbrzscale`,
/// so give it many small pictures as one sheet. Without that program, the picture is scaled like any other.
Image Enlarge(const Image& image, int factor);

}  // namespace Packing
