#pragma once
// Only for the .cpp files of this folder.
#include <vector>

#include "engine/draw/UiVertex.h"
#include "engine/objects/Object.h"
#include "engine/screen/Image.h"

/// Adds the sprite in its own size as often as it takes to cover the area, from the bottom left.
void AddTiles(std::vector<UiVertex>& quads, const Sprite& sprite, const Rect& area);

/// Leaves of the quads what a gauge shows that is filled so far.
void CutToFill(std::vector<UiVertex>& quads, const Rect& area, FillMethod method, FillOrigin origin,
               float amount, bool clockwise);
