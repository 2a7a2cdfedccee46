#include "engine/draw/Sprite.h"

Ptr<Sprite> Sprite::From(Ptr<Texture> texture, std::string name) {
    auto sprite = New<Sprite>();
    sprite->name = std::move(name);
    sprite->pixels = sprite->size = {texture->Width(), texture->Height()};
    sprite->texture = std::move(texture);
    return sprite;
}

glm::vec2 Sprite::UvMin() const {
    return corner / glm::vec2(texture->Width(), texture->Height());
}

glm::vec2 Sprite::UvMax() const {
    return (corner + pixels) / glm::vec2(texture->Width(), texture->Height());
}
