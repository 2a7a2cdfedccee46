/*
 * Decides whether a touch counts: the screen point is taken into the image's own space, and the
 * alpha there is compared with the threshold. Without an image the touch counts.
 */
#include "ui/widgets/UIAlphaRaycastMask.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/Logging.h"

COMPONENT(UIAlphaRaycastMask, HitFilter) FIELDS(_image, alphaThreshold, isDebugLog);

bool UIAlphaRaycastMask::TakesTouch(glm::vec2 pixels) {
    Ref<Image> image = _image ? _image : GetObject().Get<Image>();
    if (!image) return true;
    glm::vec2 point(glm::inverse(image->GetObject().ToWorld()) * glm::vec4(pixels, 0, 1));
    try {
        float alpha = image->AlphaAt(point);
        if (isDebugLog)
            UtilFunction::LogFormat("test UIAlphaRaycastMask => name{0}, localPosition=({1}, {2}), alpha={3}",
                                    {GetObject().Name(), point.x, point.y, alpha});
        // With the default threshold of 1 even an alpha of 0.99 is refused.
        return alpha >= alphaThreshold;
    } catch (const std::exception& error) {
        UtilFunction::LogError("Mask texture not readable, name=" + GetObject().Name() + ", " + error.what());
        SetEnabled(false);  // from now on all of it can be touched
        // The touch that met the error is still refused; switching off helps only those after it.
        return false;
    }
}
