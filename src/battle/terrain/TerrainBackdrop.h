#pragma once
#include "engine/board/BoardPart.h"

/// The theme's painting. It fills whatever a camera sees above the end of the plain, and moves less than the
/// land.
class TerrainBackdrop : public BoardPart {
public:
    Ptr<MeshData> Mesh() override { return nullptr; }
    void Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) override;
};
