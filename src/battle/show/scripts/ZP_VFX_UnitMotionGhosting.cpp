/*
 * While the trail is on, each stretch of ghostRange the figure covers leaves a ghost that fades by
 * itself. Ghosts added by unitGhostAdd have no life span, so they are listed here until
 * unitGhostAllDestroy, which also runs when this component is destroyed.
 */
#include "battle/show/scripts/ZP_VFX_UnitMotionGhosting.h"

#include "battle/show/scripts/ZP_VFX_UnitGhostTrail.h"
#include "engine/board/Board.h"
#include "engine/board/FigureOnBoard.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ZP_VFX_UnitMotionGhosting, Component)
FIELDS(ghostTrailOn, ghostRange, ghostLife, color) HANDLERS(ghostOnOff, unitGhostAdd, unitGhostAllDestroy);

void ZP_VFX_UnitMotionGhosting::ghostOnOff(bool isOn) {
    ghostTrailOn = isOn;
    // Measures from here, so the way covered while the trail was off leaves no ghost.
    befPos = GetObject().WorldPosition();
}

void ZP_VFX_UnitMotionGhosting::OnLateUpdate() {
    // The floor of 0.1 keeps a range of 0 from leaving a ghost every frame, even at rest.
    if (!ghostTrailOn || glm::distance(befPos, GetObject().WorldPosition()) < std::max(ghostRange, 0.1f))
        return;
    befPos = GetObject().WorldPosition();
    if (ghostLife > 0) LeaveGhost(ghostLife);
}

void ZP_VFX_UnitMotionGhosting::unitGhostAdd() {
    // May add an empty reference, which the destroying loop skips.
    GhostingObj.push_back(LeaveGhost(0));
}

void ZP_VFX_UnitMotionGhosting::unitGhostAllDestroy() {
    for (const Ref<Object>& ghost : std::exchange(GhostingObj, {}))
        if (ghost) ghost->Destroy();
}

Ref<Object> ZP_VFX_UnitMotionGhosting::LeaveGhost(float seconds) {
    Ref<Figure> figure = GetObject().Get<Figure>();
    Ref<FigureOnBoard> shown = GetObject().Get<FigureOnBoard>();
    if (!figure || !shown || !shown->GetBoard()) return {};
    // Hung on the board and not on the figure, so that it stays behind.
    Ref<Object> object = Object::Make("VFX_UnitGhost", &shown->GetBoard()->GetObject());
    // The length of the world matrix's y axis, which is the figure's size with all its parents'
    // scales.
    float size = glm::length(GetObject().ToWorld()[1]);
    // A negative width mirrors the ghost.
    object->SetScale({figure->LooksLeft() ? -size : size, size, size});
    object->SetWorldPosition(GetObject().WorldPosition());
    object->SetLayer(GetObject().Layer());

    auto ghost = object->Add<ZP_VFX_UnitGhostTrail>();
    ghost->sprite = figure->CurrentSprite();
    ghost->pixelsPerUnit = shown->PixelsPerUnit();
    ghost->color = color;
    ghost->glows = ghost->shines = true;
    ghost->unitLife = seconds;
    return object;
}
