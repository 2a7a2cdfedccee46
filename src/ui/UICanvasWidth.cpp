/*
 * Picks by the screen's ratio how the canvas is scaled, then trims the content equally on both
 * sides.
 */
#include "ui/UICanvasWidth.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/CanvasScaler.h"
#include "framework/UtilEventManager.h"
#include "ui/UISettingLogic.h"

COMPONENT(UICanvasWidth, Component) FIELDS(uiCanvasSize, maxCanvasWidth);

void UICanvasWidth::UpdateLayout() {
    constexpr float WIDE = 1.78f;  // from this ratio on a screen shows the whole height of the design
    bool isWide = UISettingLogic::GetScreenRatio() >= WIDE;
    GetObject().GetOrAdd<CanvasScaler>()->SetMatch(isWide);

    // Measured after the match is set, since that can change the canvas's width.
    float width = GetObject().Size().x, most = static_cast<float>(maxCanvasWidth);
    // A width of 1400 with at most 1140 gives an edge of 130 on each side. A narrower canvas gives
    // 0, not a negative edge.
    float edge = isWide && most > 0 ? std::max(0.f, (width - most) / 2) : 0;
    if (uiCanvasSize) uiCanvasSize->SetOffsets({edge, 0}, {-edge, 0});
    UtilEventManager::hitCheckCanvasLayout(GetObject().Get<Canvas>());
}
