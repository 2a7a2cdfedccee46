#pragma once
#include "engine/screen/layout/LineLayout.h"

/// Children in a row, from left to right.
class HorizontalLayout : public LineLayout {
protected:
    int Along() const override { return 0; }
};
