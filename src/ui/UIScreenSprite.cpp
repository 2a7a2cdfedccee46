/*
 * Looks sprites up by name; a name without a sprite gives no texture either.
 */
#include "ui/UIScreenSprite.h"

#include "engine/draw/Sprites.h"

Ptr<Sprite> UIScreenSprite::GetResSprite(std::string_view name) {
    return Sprites::Find(name);
}

Ptr<Texture> UIScreenSprite::GetResTexture(std::string_view name) {
    Ptr<Sprite> sprite = Sprites::Find(name);
    return sprite ? sprite->texture : nullptr;
}
