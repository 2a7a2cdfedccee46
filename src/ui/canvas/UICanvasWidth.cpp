/*
 * Matches the canvas to the height on wide screens and to the width on others, then insets the
 * content.
 */
#include "ui/canvas/UICanvasWidth.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasScaler.h"

COMPONENT(UICanvasWidth, CanvasAdapter) FIELDS(uiCanvasSize, maxCanvasWidth);

void UICanvasWidth::Fit(CanvasScaler& scaler, float screenRatio) {
    constexpr float WIDE = 1.78f;
    bool isWide = screenRatio >= WIDE;
    scaler.SetMatch(isWide);
    if (!uiCanvasSize) return;
    float width = scaler.GetObject().Size().x, most = static_cast<float>(maxCanvasWidth);
    // A canvas of 1400 with a limit of 1140 leaves 130 on either side. On narrow screens 0 takes
    // back an earlier inset.
    float edge = isWide && most > 0 ? std::max(0.f, (width - most) / 2) : 0;
    uiCanvasSize->SetOffsets({edge, 0}, {-edge, 0});
}
