#pragma once
#include "menus/tutorial/engine/LessonFrames.h"

class Graphic;

/// How the pieces of a frame appear. When the frame is left or the player skips them, they show their end.
namespace LDEffects {

/// To where it stands now, from `warpValue` times as far out. A speed is the share of the rest that is done
/// in a second.
Routine effect_fly_in(Ref<Object> target, flyInDirection flyDirection, float flySpeed, float warpValue);
Routine effect_fade_in(Ref<Graphic> target, float fadeSpeed);

}  // namespace LDEffects

/// The arrow of a frame, whose picture points to the right with its tip at the pivot.
namespace LDArrow {

/// Turns it, and puts it where the target is just now. Called every frame.
void PointArrow(Object& arrowUI, const Object& target, const frameClass& frame);

}  // namespace LDArrow
