#pragma once
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

/// Brings the pictures of light for the board that it stands on, or that its scene has.
class LightmapsSwap : public Component {
public:
    void OnStart() override { SwapLightmaps(); }

    void SwapLightmaps();  // in place of those that the board has now

protected:
    std::vector<Ptr<Sprite>> lightmapTexture;
};
