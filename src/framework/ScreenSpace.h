#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/objects/Object.h"

class ScrollView;

/// Places on screens. Angles are in degrees.
namespace UtilFunction {

/// Where an element stands (its middle, when `isPivotCenter`), in units of its canvas from the window's
/// bottom left; and the other way: the world position that such a place has.
glm::vec2 CalcPointWorldToScreen(const Ref<Object>& target, bool isPivotCenter = false);
glm::vec3 CalcPointScreenToWorld(const Ref<Object>& target, glm::vec2 screenPosition);

/// Scrolls so that `targetItem` stands where `maskPos` does, in the middle without that. Without a target the
/// middle of the content is seen.
void CenterOnScrollRect(const Ref<ScrollView>& scrollRect, const Ref<Object>& targetItem = {},
                        const Ref<Object>& maskPos = {});

float FindDegree(float x, float y);             // from straight up, with the clock; 0 to 360
float AngleToXZ(glm::vec3 from, glm::vec3 to);  // from the first axis to the second; 0 to 360
float AngleToXY(glm::vec3 from, glm::vec3 to);
float DistanceToXY(glm::vec2 a, glm::vec2 b);

}  // namespace UtilFunction
