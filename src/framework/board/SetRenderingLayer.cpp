/*
 * Hands its order over once, at the start; a later change of sortingOrder does not reach the part
 * or canvas by itself.
 */
#include "framework/board/SetRenderingLayer.h"

#include "engine/board/BoardPart.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Object.h"
#include "engine/screen/Canvas.h"

COMPONENT(SetRenderingLayer, Component) FIELDS(sortingOrder);

void SetRenderingLayer::OnStart() {
    if (Ref<BoardPart> part = GetObject().Get<BoardPart>()) part->SetOrder(sortingOrder);
    if (Ref<Canvas> canvas = GetObject().Get<Canvas>()) canvas->SetOrder(sortingOrder);
}
