#pragma once
#include <glm/vec3.hpp>

namespace Device {

/// Where the device is pulled to, along the axes of its picture: on a desk always straight down. Tests may
/// write to it.
glm::vec3& Acceleration();

}  // namespace Device
