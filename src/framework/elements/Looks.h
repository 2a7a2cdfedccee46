#pragma once
#include "framework/elements/Element.h"

class Material;
class Sprite;
class Texture;

namespace UtilFunction {

/// Materials name their shaders, so none is ever lost; this only warns of a name that no shader has.
void RestoreShader(const Ptr<Material>& sharedMaterial);
void RestoreShader(const Element& object);  // of all that is drawn in it

/// A texture of just the sprite's pixels; its whole texture where that cannot be read.
Ptr<Texture> ConvertSpriteToTexture(const Ptr<Sprite>& sprite);

}  // namespace UtilFunction
