#pragma once
#include "engine/objects/Component.h"

/// Stands on a canvas and keeps its content from becoming too wide: on a wide screen `uiCanvasSize`, which
/// fills the canvas, is only so wide, and stands in the middle.
class UICanvasWidth : public Component {
public:
    void OnEnable() override { UpdateLayout(); }
    void OnResize() override { UpdateLayout(); }

protected:
    void UpdateLayout();

    Ref<Object> uiCanvasSize;
    int maxCanvasWidth = 1140;  // units; 0: as wide as the screen
};
