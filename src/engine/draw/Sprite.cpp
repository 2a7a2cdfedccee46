/*
 * Treats a sprite as a rectangle of pixels within a texture, and finds its texture coordinates and
 * the alpha at a place.
 */
#include "engine/draw/Sprite.h"

#include "engine/base/Color.h"
#include "engine/objects/Object.h"

Ptr<Sprite> Sprite::From(Ptr<Texture> texture, std::string name) {
    auto sprite = New<Sprite>();
    sprite->name = std::move(name);
    sprite->pixels = sprite->size = {texture->Width(), texture->Height()};
    // Moved last, as the size is read from it above.
    sprite->texture = std::move(texture);
    return sprite;
}

glm::vec2 Sprite::UvMin() const {
    return corner / glm::vec2(texture->Width(), texture->Height());
}

glm::vec2 Sprite::UvMax() const {
    return (corner + pixels) / glm::vec2(texture->Width(), texture->Height());
}

float Sprite::AlphaAt(glm::vec2 place) const {
    // With overdraw 1 and scale 2, place 3 lies 8 pixels from the corner.
    glm::vec2 pixel = corner + (place + glm::vec2(overdraw)) * scale;
    if (!Rect{corner, corner + pixels}.Contains(pixel)) return 0;
    return texture->At(static_cast<int>(pixel.x), static_cast<int>(pixel.y)).a;
}
