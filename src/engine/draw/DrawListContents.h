#pragma once
// Only for the .cpp files of this folder: what a `DrawList` hands to the renderer.
#include <vector>

#include "engine/draw/Boxes.h"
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
    ChangedBoxes changed;  // where it looks different since the renderer cleared this; in the canvas's units

    // By the renderer, for all lists: which drawing this is, and whether what moves so slowly that nobody
    // would see it may wait for a later one.
    static inline int drawing = 0;
    static inline bool mayWait = false;

    // Only for the list itself.
    int prepared = -1;       // the last drawing that it is ready for
    std::vector<Slot> late;  // elements that have changed, but not so that it shows
    void NoteChange(Element& element);
    bool LooksTheSame(const Element& element) const;
};
