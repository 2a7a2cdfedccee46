#pragma once
#include "engine/screen/layout/LayoutPart.h"

/// Gives its own object the size that its contents want.
class SizeFitter : public LayoutPart {
public:
    enum class Fit { OFF, MIN, PREFERRED };

protected:
    void FitItself(int axis) override;

    Fit m_width = Fit::OFF, m_height = Fit::OFF;
};
