/*
 * Looks the name up before touching the track, so a missing animation is logged and answered with
 * false; otherwise the result is whatever `Set` returns. Without `showing` the log line says
 * "null".
 */
#include "framework/elements/AnimationState.h"

#include "engine/motion/Portrait.h"
#include "engine/objects/Object.h"
#include "framework/Logging.h"

bool AnimationState::SetAnimation(Portrait& portrait, int trackIndex, std::string_view animationName,
                                  bool loop, const Ref<Object>& showing) {
    if (portrait.Has(animationName)) return portrait.Set(trackIndex, animationName, loop);
    UtilFunction::LogError(
        Format("*** Error AnimationState::SetAnimation() Animation not found: {0}, "
               "skeletonData name={1}",
               animationName, showing ? showing->Name() : "null"));
    return false;
}
