#pragma once
#include "engine/objects/Object.h"

/// Sizes of rectangles around their pivot, whatever their anchors.
namespace RectTransformExtensions {

inline glm::vec2 GetSize(const Object& trans) {
    return trans.Size();
}
inline float GetWidth(const Object& trans) {
    return trans.Size().x;
}
inline float GetHeight(const Object& trans) {
    return trans.Size().y;
}
inline void SetSize(Object& trans, glm::vec2 newSize) {
    trans.SetSize(newSize);
}
inline void SetWidth(Object& trans, float newSize) {
    trans.SetSize({newSize, trans.Size().y});
}
inline void SetHeight(Object& trans, float newSize) {
    trans.SetSize({trans.Size().x, newSize});
}

/// The scale that it has in the world, whatever its parents'.
void SetGlobalScale(Object& trans, glm::vec3 globalScale);

}  // namespace RectTransformExtensions
