#pragma once
#include "engine/base/Format.h"
#include "engine/objects/Object.h"

// Places as the trials write them into the log.

inline std::string TextOfPlace(glm::vec3 v) {
    return Format("({0:0.0}, {1:0.0}, {2:0.0})", v.x, v.y, v.z);
}
inline std::string TextOfPlace(glm::vec2 v) {
    return Format("({0:0.0}, {1:0.0})", v.x, v.y);
}
inline std::string TextOfPlace(const Rect& r) {
    return Format("(x:{0:0.00}, y:{1:0.00}, width:{2:0.00}, height:{3:0.00})", r.min.x, r.min.y, r.Size().x,
                  r.Size().y);
}
