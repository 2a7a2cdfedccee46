/*
 * Decides for each touch whether the image is opaque enough at that point.
 */
#include "ui/UIAlphaRaycastMask.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/Logging.h"

COMPONENT(UIAlphaRaycastMask, HitFilter) FIELDS(_image, alphaThreshold);

bool UIAlphaRaycastMask::TakesTouch(glm::vec2 pixels) {
    Ref<Image> image = _image ? _image : GetObject().Get<Image>();
    // With no image there is nothing to filter by, so the touch is taken.
    if (!image) return true;
    // Brings the touch into the object's own coordinates, undoing its place, turn and scale,
    // before the image is asked.
    glm::vec2 point(glm::inverse(GetObject().ToWorld()) * glm::vec4(pixels, 0, 1));
    try {
        return image->AlphaAt(point) >= alphaThreshold;
    } catch (const std::exception& error) {
        UtilFunction::LogError("*** Error UIAlphaRaycastMask " + GetObject().Name() + ": " + error.what());
        SetEnabled(false);  // from now on all of it can be touched
        return false;
    }
}
