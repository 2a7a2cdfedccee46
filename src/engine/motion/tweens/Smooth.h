#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

/// Follows `target` like a damped spring that never swings over: call it each frame with the same `velocity`.
/// `seconds` is about the time it takes to arrive.
float SmoothDamp(float current, float target, float& velocity, float seconds, float delta);
glm::vec2 SmoothDamp(glm::vec2 current, glm::vec2 target, glm::vec2& velocity, float seconds, float delta);
glm::vec3 SmoothDamp(glm::vec3 current, glm::vec3 target, glm::vec3& velocity, float seconds, float delta);

/// From one direction to the other on an arc, with the length in between; a share outside of 0 to 1 counts as
/// the nearer end.
glm::vec3 Slerp(glm::vec3 from, glm::vec3 to, float share);

/// A random point in the ball of radius 1.
glm::vec3 RandomInSphere();
