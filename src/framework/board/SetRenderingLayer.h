#pragma once
#include "engine/objects/Component.h"

/// Draws its object's part of a board, or its canvas, over those of a lower order.
class SetRenderingLayer : public Component {
public:
    void OnStart() override;

protected:
    int sortingOrder = 0;
};
