#pragma once
#include "framework/elements/Element.h"

class Material;
class Sprite;
class Texture;

namespace UtilFunction {

/// Screens do without this file: a `Material` names its shader. This only warns of a name that none has.
void RestoreShader(const Ptr<Material>& sharedMaterial);
void RestoreShader(const Element& object);  // of all that is drawn in it

/// A texture of just the sprite's pixels; its whole texture where that cannot be read.
Ptr<Texture> ConvertSpriteToTexture(const Ptr<Sprite>& sprite);

}  // namespace UtilFunction
