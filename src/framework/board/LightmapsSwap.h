#pragma once
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

/// Gives a board its lightmaps, pictures of the light that falls on it: the board that it stands on, or else
/// that of its scene.
class LightmapsSwap : public Component {
public:
    void OnStart() override { SwapLightmaps(); }

    void SwapLightmaps();  // in place of those that the board has now

protected:
    std::vector<Ptr<Sprite>> lightmapTexture;
};
