#pragma once
#include "engine/device/Device.h"
#include "engine/objects/Component.h"

class Canvas;
class CanvasScaler;

/// Base of what fits a canvas to the shape of the player's screen: whenever it is enabled, and whenever the
/// shape changes. Then it tells the event bus (`checkCanvasLayout`), for those who follow this canvas.
class CanvasAdapter : public Component {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnResize() override { UpdateLayout(); }

protected:
    void UpdateLayout();
    /// `scaler` is that of the canvas, `screenRatio` the screen's width by its height.
    virtual void Fit(CanvasScaler& scaler, float screenRatio) = 0;

    Ref<Canvas> uiCanvas;  // by default the first one on or below its object

private:
    struct Shape {
        float canvasWidth = 0, screenRatio = 0;
        Device::Orientation orientation = {};
        bool operator==(const Shape&) const = default;
    };
    Shape m_fitted;  // what it was last fitted to
};
