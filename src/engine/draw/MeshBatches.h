#pragma once
// Only for the .cpp files of this folder.
#include <vector>

#include "engine/draw/Renderer.h"

/// The meshes of a pass, moved to their places in the world and joined where they share a material: boards
/// are made of many small ones, and a draw call costs more than moving a few corners.
struct MeshBatches {
    struct Batch {
        Ptr<Material> material;
        bool isTransparent;
        int firstIndex;
        int indices;
    };
    std::vector<Batch> batches;
    std::vector<MeshVertex> vertices;
    std::vector<uint32_t> indices;

    void Fill(const Pass& pass);
};
