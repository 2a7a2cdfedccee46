#pragma once
#include "ui/canvas/CanvasAdapter.h"

/// Shows the whole width of the design on narrow screens, and its whole height on wide ones. There
/// `uiCanvasSize`, which fills the canvas, is only so wide, and stands in the middle.
class UICanvasWidth : public CanvasAdapter {
protected:
    void Fit(CanvasScaler& scaler, float screenRatio) override;

    Ref<Object> uiCanvasSize;
    int maxCanvasWidth = 1140;  // units; 0: as wide as the screen
};
