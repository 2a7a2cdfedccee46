#pragma once
#include "engine/screen/input/HitFilter.h"

class Image;

/// Lets an element, and all that stands on it, be touched only where its picture is opaque. For the picture
/// alone there is `UIAlphaButton`.
class UIAlphaRaycastMask : public HitFilter {
public:
    bool TakesTouch(glm::vec2 pixels) override;

protected:
    Ref<Image> _image;         // by default that of its own object
    float alphaThreshold = 1;  // from which on a pixel counts
    bool isDebugLog = false;   // a line for each touch
};
