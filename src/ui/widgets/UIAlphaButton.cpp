/*
 * Hands the alpha threshold to the image. The start and a new image only raise a flag, and the
 * next update acts on it once.
 */
#include "ui/widgets/UIAlphaButton.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/Logging.h"

COMPONENT(UIAlphaButton, Component) FIELDS(alphaImage, alphaThreshold);

void UIAlphaButton::OnStart() {
    if (!alphaImage) alphaImage = GetObject().Get<Image>();
    _isItemUpdate = true;
}

void UIAlphaButton::OnUpdate() {
    if (_isItemUpdate) UpdateImage();
}

void UIAlphaButton::SetAlphaImage(Ref<Image> _target) {
    alphaImage = _target;
    _isItemUpdate = true;
}

void UIAlphaButton::UpdateImage() {
    // Cleared before the tests, so a missing image or sprite is not tried again with each frame;
    // once it has come, UpdateImage has to be called.
    _isItemUpdate = false;
    if (!alphaImage || !alphaImage->GetSprite()) return;
    try {
        alphaImage->SetMinimumAlpha(alphaThreshold);
    } catch (const std::exception& error) {
        UtilFunction::LogWarning("*** Error , name=" + alphaImage->GetObject().Name() + ", " + error.what());
    }
}
