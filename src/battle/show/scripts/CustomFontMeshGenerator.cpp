/*
 * Copies the label's text and size into the TextOnBoard, once at the start; FindObjects must be
 * called again after the label changes.
 */
#include "battle/show/scripts/CustomFontMeshGenerator.h"

#include "engine/board/TextOnBoard.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"

COMPONENT(CustomFontMeshGenerator, Component) FIELDS(FontText, fontSize);

void CustomFontMeshGenerator::FindObjects() {
    if (!FontText) return;
    Ref<TextOnBoard> shown = GetObject().GetOrAdd<TextOnBoard>();
    shown->text = FontText->GetText();
    // A fontSize of 0 takes the label's size.
    shown->size = fontSize < 1 ? FontText->Style().size : static_cast<float>(fontSize);
}
