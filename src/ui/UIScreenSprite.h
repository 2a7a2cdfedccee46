#pragma once
#include <string_view>

#include "engine/draw/Sprite.h"

/// Pictures of the interface by name, in whichever bundle they lie. Upper and lower case are the same.
namespace UIScreenSprite {

Ptr<Sprite> GetResSprite(std::string_view name);  // empty when nobody has this name
/// The whole picture on which that sprite lies: for boards and effects.
Ptr<Texture> GetResTexture(std::string_view name);

}  // namespace UIScreenSprite
