#pragma once
#include <string>
#include <vector>

#include "content/pack/Image.h"

namespace Packing {

struct PixelArt {
    Image* image;
    int factor;  // 2 to 6
};

/// Gives each picture `factor` times its size, with smooth outlines in place of steps or blur; without
/// `xbrzscale`, as any other picture is scaled. What one becomes does not depend on the others.
void Enlarge(const std::string& step, const std::vector<PixelArt>& pictures);

}  // namespace Packing
