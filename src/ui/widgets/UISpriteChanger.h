#pragma once
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

/// Gives the image of its object another picture each time that it is shown.
class UISpriteChanger : public Component {
public:
    void bgImageSetup();

    void OnEnable() override { bgImageSetup(); }

protected:
    std::vector<Ptr<Sprite>> bgSprite;  // with fewer than two the image keeps its own
};
