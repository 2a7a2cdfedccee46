#pragma once
// Only for the .cpp files of this folder: what a `DrawList` hands to the renderer.
#include <vector>

#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"

/// Quads next to each other in the buffer that one call draws.
struct DrawBatch {
    Ptr<Texture> texture;
    Ptr<Material> material;
    std::optional<Clip> clip;
    int firstVertex = 0;
    int vertices = 0;

    bool Takes(const DrawBatch& other) const {
        return texture == other.texture && material == other.material && clip == other.clip;
    }
};

struct DrawList::Contents {
    std::vector<DrawBatch> batches;  // in drawing order
    std::vector<UiVertex> vertices;
};
