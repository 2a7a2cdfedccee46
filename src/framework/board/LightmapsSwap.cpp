/*
 * Looks for a board above its object first, then anywhere under the root, and hands it the
 * lightmaps.
 */
#include "framework/board/LightmapsSwap.h"

#include "engine/board/Board.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Object.h"

COMPONENT(LightmapsSwap, Component) FIELDS(lightmapTexture) HANDLERS(SwapLightmaps);

void LightmapsSwap::SwapLightmaps() {
    Ref<Board> board = GetObject().FindAbove<Board>();
    if (!board) board = GetObject().Root().FindIn<Board>();
    // An empty list leaves the board's present lightmaps alone.
    if (board && !lightmapTexture.empty()) board->SetLightmaps(lightmapTexture);
}
