/*
 * Destroys the children of its object; `FindStageTrack` amounts to the same clearing.
 */
#include "battle/terrain/InGameStageTrack.h"

#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(InGameStageTrack, Component);

void InGameStageTrack::ClearMapTrack() {
    UtilFunction::DestroyChild(&GetObject(), true);
}
