#pragma once
#include <vector>

#include "engine/base/Ptr.h"
#include "engine/draw/UiVertex.h"

class Texture;

/// The quads of a text, ready to be drawn in one go. It keeps the page of glyphs that it shows, so it stays
/// right for as long as it is kept.
struct TextMesh {
    Ptr<Texture> texture;            // empty when there is nothing to draw
    std::vector<UiVertex> vertices;  // four for each quad, in turn around it
};
