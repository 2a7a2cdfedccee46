#pragma once
#include "engine/board/PictureOnBoard.h"

/// One ghost: a frame of a figure that is left behind, fades, and ends its object.
class ZP_VFX_UnitGhostTrail : public PictureOnBoard {
public:
    float unitLife = 0.5f;  // seconds; with 0 it stays

    void OnUpdate() override;
};
