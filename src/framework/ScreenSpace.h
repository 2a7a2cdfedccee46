#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/objects/Object.h"

class Canvas;
class ScreenCamera;

/// From objects to places on the screen and back. Angles in degrees.
namespace UtilFunction {

glm::vec2 CalcPointWorldToScreen(const Ref<Object>& target, bool isPivotCenter = false);
glm::vec3 CalcPointScreenToWorld(const Ref<Object>& target, glm::vec2 screenPosition);

float FindDegree(float x, float y);             // from straight up, with the clock; 0 to 360
float AngleToXZ(glm::vec3 from, glm::vec3 to);  // from the first axis, against the clock
float AngleToXY(glm::vec3 from, glm::vec3 to);
float DistanceToXY(glm::vec2 a, glm::vec2 b);

}  // namespace UtilFunction
