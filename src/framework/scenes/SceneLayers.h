#pragma once

class Object;

/// The order in which scenes are drawn. A layer is 100 steps: base screens stand on 0, screens added on them
/// from 0.3, the menu on 0.8, popups on 1, 2 …
namespace SceneLayers {

inline constexpr int DEPTH_DISTANCE = 100;

/// Puts the scene's canvases and cameras on that layer, in the order that they have among themselves. What
/// has an order below 0 stays behind everything.
void SetLayer(Object& root, float layer);

}  // namespace SceneLayers
