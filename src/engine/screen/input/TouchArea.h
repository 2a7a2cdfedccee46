#pragma once
#include "engine/screen/Graphic.h"

/// Takes touches on its rectangle and shows nothing.
class TouchArea : public Graphic {
protected:
    void Draw(Look&) override {}
};
