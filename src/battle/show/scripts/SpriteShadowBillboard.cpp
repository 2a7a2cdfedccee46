/*
 * At the start, turns the object to the camera if _billboard is set, and passes _caseShadows to
 * its FigureOnBoard, if there is one.
 */
#include "battle/show/scripts/SpriteShadowBillboard.h"

#include "engine/board/BoardCamera.h"
#include "engine/board/FigureOnBoard.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(SpriteShadowBillboard, Component) FIELDS(_caseShadows, _billboard);

void SpriteShadowBillboard::Init_Sprite() {
    if (_billboard) FaceCamera(GetObject());
    if (auto figure = GetObject().Get<FigureOnBoard>()) figure->ShowShadow(_caseShadows);
}
