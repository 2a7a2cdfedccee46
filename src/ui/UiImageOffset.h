#pragma once
#include <glm/vec2.hpp>

#include "engine/objects/Component.h"

class Image;

/// Shows a part of an image's picture in place of all of it.
class UiImageOffset : public Component {
public:
    void OnStart() override;

protected:
    Ref<Image> spriteImage;
    // Shares of the picture, from its bottom left.
    glm::vec2 spriteScale{0.25f}, spriteOffset{0};
};
