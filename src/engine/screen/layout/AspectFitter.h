#pragma once
#include "engine/screen/layout/LayoutPart.h"

/// Keeps the shape of its own object, whatever its parent does.
class AspectFitter : public LayoutPart {
public:
    enum class Mode {
        WIDTH,     // the height follows the width
        HEIGHT,    // the width follows the height
        INSIDE,    // as large as fits into the parent
        ENVELOPE,  // as small as covers the parent
    };
    float Ratio() const { return m_ratio; }  // width by height
    void SetMode(Mode mode);

protected:
    void FitItself(int axis) override;

    float m_ratio = 1;
    Mode m_mode = Mode::WIDTH;
};
