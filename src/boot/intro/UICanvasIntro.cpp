#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasScaler.h"
#include "ui/canvas/CanvasAdapter.h"

/// For a picture that is to fill the screen: wide ones cut its top and bottom, narrow ones its sides.
class UICanvasIntro : public CanvasAdapter {
protected:
    void Fit(CanvasScaler& scaler, float screenRatio) override {
        constexpr float WIDE = 1.78f, MOSTLY_BY_HEIGHT = 0.8f, BY_WIDTH = 0;
        scaler.SetMatch(screenRatio < WIDE ? MOSTLY_BY_HEIGHT : BY_WIDTH);
    }
};

COMPONENT(UICanvasIntro, CanvasAdapter);
