#pragma once
#include <vector>

#include "engine/base/Record.h"
#include "ui/canvas/CanvasAdapter.h"

/// Makes a canvas as high as the design on every screen. What then has too little room, or too much, is
/// scaled by how wide a rectangle has become.
class UICanvasSize : public CanvasAdapter {
public:
    struct stChangeScreen : Record {
        bool isChangeScale = false;        // whether this rule counts
        float maxScale = 0, minScale = 0;  // 0: no limit
        float sourceWidth = 1138;          // of `rectSource` in the design
        Ref<Object> rectSource;
        std::vector<Ref<Object>> listTarget;

        float Scale() const;
    };

protected:
    void Fit(CanvasScaler& scaler, float screenRatio) override;

    std::vector<stChangeScreen> listChangeScreen;
};
