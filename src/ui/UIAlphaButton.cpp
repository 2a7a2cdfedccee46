/*
 * Hands the alpha threshold to the given image, or else to the one on its own object.
 */
#include "ui/UIAlphaButton.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/Logging.h"

COMPONENT(UIAlphaButton, Component) FIELDS(alphaImage, alphaThreshold);

void UIAlphaButton::SetAlphaImage(Ref<Image> _target) {
    alphaImage = _target;
    UpdateImage();
}

void UIAlphaButton::UpdateImage() {
    Ref<Image> image = alphaImage ? alphaImage : GetObject().Get<Image>();
    // Without a sprite there is nothing to measure yet; UpdateImage has to be called again once
    // one is set.
    if (!image || !image->GetSprite()) return;
    try {
        image->SetMinimumAlpha(alphaThreshold);
    } catch (const std::exception& error) {
        // A failure is only logged, so the button goes on without the threshold.
        UtilFunction::LogWarning("*** Error UIAlphaButton " + GetObject().Name() + ": " + error.what());
    }
}
