#pragma once
#include <glm/vec2.hpp>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;

/// Shows a part of an image's picture in place of all of it.
class UiImageOffset : public Component {
public:
    /// Once more when the image has got another picture.
    void ChangeSprite();

    void OnStart() override { ChangeSprite(); }

    // Shares of the picture, from its bottom left.
    glm::vec2 spriteScale{0.25f}, spriteOffset{0};

protected:
    Ref<Image> spriteImage;

private:
    Ptr<Sprite> m_whole, m_part;
};
