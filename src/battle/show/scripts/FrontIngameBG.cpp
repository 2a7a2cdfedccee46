/*
 * Remembers the world position at the start and writes it back every frame, undoing what a moving
 * parent did.
 */
#include "battle/show/scripts/FrontIngameBG.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(FrontIngameBG, Component);

void FrontIngameBG::OnStart() {
    fixedPos = GetObject().WorldPosition();
}

void FrontIngameBG::OnUpdate() {
    GetObject().SetWorldPosition(fixedPos);
}
