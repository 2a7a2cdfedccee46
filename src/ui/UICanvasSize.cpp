/*
 * On enabling and on each resize, fits the canvas to the design's height and then scales the
 * listed targets by their rules.
 */
#include "ui/UICanvasSize.h"

#include "engine/base/Describe.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/CanvasScaler.h"
#include "framework/UtilEventManager.h"
#include "ui/UISettingLogic.h"

using stChangeScreen = UICanvasSize::stChangeScreen;
DESCRIBE(stChangeScreen, maxScale, minScale, sourceWidth, rectSource, target)
COMPONENT(UICanvasSize, Component) FIELDS(listChangeScreen);

float stChangeScreen::Scale() const {
    float scale = rectSource->Size().x / sourceWidth;
    // Comes before the limits, so these still hold: at a source width of 1000, a width of 1010
    // gives 1, while 1300 with a maxScale of 1.2 gives 1.2. If the limits cross, minScale wins.
    if (scale > 0.98f && scale < 1.02f) scale = 1;  // not worth blurred edges
    if (maxScale > 0) scale = std::min(scale, maxScale);
    if (minScale > 0) scale = std::max(scale, minScale);
    return scale;
}

void UICanvasSize::UpdateLayout() {
    auto height = static_cast<float>(UISettingLogic::GetScreenHeight());
    Ref<CanvasScaler> scaler = GetObject().Get<CanvasScaler>();
    // Set before the rules are applied, because the size of a rectSource can depend on the canvas.
    if (scaler && scaler->Reference().y != height)
        scaler->SetReference({UISettingLogic::GetScreenRatio() * height, height});
    // Rules that are incomplete are skipped, and so is a source width of 0, by which Scale would
    // divide.
    for (const stChangeScreen& rule : listChangeScreen)
        if (rule.rectSource && rule.target && rule.sourceWidth > 0)
            rule.target->SetScale(glm::vec3(rule.Scale()));
    UtilEventManager::hitCheckCanvasLayout(GetObject().Get<Canvas>());
}
