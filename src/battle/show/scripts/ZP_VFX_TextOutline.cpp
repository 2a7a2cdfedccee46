/*
 * Sets the outline's width and colour on each showing; AutoDead sets only the width to 0.
 */
#include "battle/show/scripts/ZP_VFX_TextOutline.h"

#include "engine/board/TextOnBoard.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ZP_VFX_TextOutline, Component) FIELDS(pixelSize, outlineColor) HANDLERS(AutoDead);

void ZP_VFX_TextOutline::DrawText() {
    Ref<TextOnBoard> text = GetObject().Get<TextOnBoard>();
    // A pixelSize of 2 gives 0.0625 of the font's height.
    text->outline = pixelSize / 32;
    text->outlineColor = outlineColor;
}

void ZP_VFX_TextOutline::AutoDead() {
    GetObject().Get<TextOnBoard>()->outline = 0;
}
