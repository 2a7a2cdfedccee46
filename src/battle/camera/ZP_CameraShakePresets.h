/*
 * A table of constants that callers pass on as they are. The values go by position, so their order
 * must match ShakeInstance, and swapping two numbers would still compile.
 */
#pragma once
#include "engine/motion/tweens/Shaker.h"

/// The shakes of the battle, for `InGameCamera::Shake`.
namespace ZP_CameraShakePresets {

// Blows.
constexpr ShakeInstance Normal{0.6f, 10, 0, 0.4f, {1.2f, 1.2f, 0}};
constexpr ShakeInstance Smash{1.2f, 15, 0, 0.65f, {4.5f, 4.5f, 0}};
constexpr ShakeInstance Critical{1.6f, 20, 0, 0.8f, {6.5f, 6.5f, 0}};
constexpr ShakeInstance SlashSide_Small{1.5f, 12, 0, 0.5f, {1, 0, 0}};

// What clips ask for.
constexpr ShakeInstance Shaker_Grade01{1, 5, 0, 0.3f, {0, 0.7f, 0}};
constexpr ShakeInstance Shaker_Grade02{1, 10, 0, 0.4f, {0.5f, 0.5f, 0}};
constexpr ShakeInstance Shaker_Grade03{0.7f, 5, 0, 0.3f, {0, 0.5f, 0}};
constexpr ShakeInstance Shaker_Grade04{0.7f, 10, 0.2f, 1, {0.5f, 0.5f, 0}};
constexpr ShakeInstance Shaker_Grade05{0.5f, 10, 0, 0.4f, {0.5f, 0.5f, 0}};

// This one and the next give a sixth value as well; the presets above leave it to its default.
constexpr ShakeInstance Explosion{5, 10, 0, 1.5f, {0.25f, 0.25f, 0.25f}, {4, 1, 1}};
constexpr ShakeInstance Earthquake{0.6f, 3.5f, 2, 10, {0.25f, 0.25f, 0.25f}, {1, 1, 4}};

}  // namespace ZP_CameraShakePresets
