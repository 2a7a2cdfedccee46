#pragma once
#include "engine/objects/Component.h"

class MapCells;

/// A hex of water, with a bank towards each neighbour that is none. Its template may leave banks out.
class UnitMapHole : public Component {
public:
    int posX = -1, posY = -1;
    // Left and right; then left and right in the row behind, and in the row before.
    Ref<Object> sideC0, sideC1, sideU0, sideU1, sideD0, sideD1;

    void SetMapHoleSide(const MapCells& cells, int n1, int n2);
};
