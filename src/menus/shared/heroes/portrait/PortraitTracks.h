#pragma once
#include "engine/motion/Portrait.h"

/// Templates switch a motion off with this name, or with none.
inline bool IsMotionGiven(std::string_view name) {
    return !name.empty() && name != "<None>";
}

inline void SetPortraitTrack(const Ref<Portrait>& portrait, int track, std::string_view name,
                             bool loop = true) {
    if (portrait && IsMotionGiven(name)) portrait->Set(track, name, loop);
}
