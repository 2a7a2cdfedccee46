#pragma once
#include "engine/screen/layout/LineLayout.h"

/// Children in a column, from top to bottom.
class VerticalLayout : public LineLayout {
protected:
    int Along() const override { return 1; }
};
