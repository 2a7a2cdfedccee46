/*
 * Gives the canvas the design's height, then scales the targets of each active rule by the present
 * width of its rectangle against the designed one.
 */
#include "ui/canvas/UICanvasSize.h"

#include "engine/base/Describe.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasScaler.h"
#include "ui/canvas/UISettingLogic.h"

using stChangeScreen = UICanvasSize::stChangeScreen;
DESCRIBE(stChangeScreen, isChangeScale, maxScale, minScale, sourceWidth, rectSource, listTarget)
COMPONENT(UICanvasSize, CanvasAdapter) FIELDS(listChangeScreen);

float stChangeScreen::Scale() const {
    float scale = rectSource->Size().x / sourceWidth;
    // 1150 units against 1138 give 1.01, which becomes 1. The limits come afterwards and can still
    // move it.
    if (scale > 0.98f && scale < 1.02f) scale = 1;  // not worth blurred edges
    if (maxScale > 0) scale = std::min(scale, maxScale);
    // Applied last, so the lower limit wins if the two contradict each other.
    if (minScale > 0) scale = std::max(scale, minScale);
    return scale;
}

void UICanvasSize::Fit(CanvasScaler& scaler, float screenRatio) {
    auto height = static_cast<float>(UISettingLogic::GetScreenHeight());
    if (scaler.Reference().y != height) scaler.SetReference({screenRatio * height, height});
    for (const stChangeScreen& rule : listChangeScreen) {
        // Also keeps `Scale` from an absent rectangle and from dividing by 0.
        if (!rule.isChangeScale || !rule.rectSource || rule.sourceWidth <= 0) continue;
        for (auto& target : rule.listTarget)
            if (target) target->SetScale(glm::vec3(rule.Scale()));
    }
}
