#pragma once
#include <vector>

#include "engine/base/Record.h"
#include "engine/objects/Object.h"

/// Stands on a canvas whose height is always that of the design: what lies on it is scaled by how much wider
/// or narrower the screen is.
class UICanvasSize : public Component {
public:
    struct stChangeScreen : Record {
        float maxScale = 0, minScale = 0;  // 0: no limit
        float sourceWidth = 1138;          // that `rectSource` was designed for
        Ref<Object> rectSource;
        Ref<Object> target;

        float Scale() const;
    };

    void OnEnable() override { UpdateLayout(); }
    void OnResize() override { UpdateLayout(); }

protected:
    void UpdateLayout();

    std::vector<stChangeScreen> listChangeScreen;
};
