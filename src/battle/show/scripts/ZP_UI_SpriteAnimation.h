#pragma once
#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

/// A flip book on the image of its object, from its first page whenever that is shown.
class ZP_UI_SpriteAnimation : public Component {
public:
    void OnEnable() override;

protected:
    std::vector<Ptr<Sprite>> spImg;
    float aniPlayTime = 1;  // seconds for all of them
    bool loop = true;

private:
    Routine Flip();
};
