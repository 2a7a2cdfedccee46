/*
 * Warns of materials whose shader cannot be found, and cuts a sprite out of its texture as a
 * texture of its own. The check of a whole object goes through the check of a single material, and
 * it changes nothing.
 */
#include "framework/elements/Looks.h"

#include "engine/base/Color.h"
#include "engine/board/BoardPart.h"
#include "engine/draw/Material.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/draw/shaders/Shader.h"
#include "engine/screen/Graphic.h"
#include "framework/Logging.h"

namespace UtilFunction {

void RestoreShader(const Ptr<Material>& sharedMaterial) {
    if (sharedMaterial && !FindShader(sharedMaterial->Shader()))
        LogWarning("*** Warning UtilFunction::RestoreShader() #6 shader: " + sharedMaterial->Shader());
}

void RestoreShader(const Element& object) {
    if (!object) return;
    for (auto& part : object->FindAllIn<BoardPart>()) RestoreShader(part->GetMaterial());
    for (auto& graphic : object->FindAllIn<Graphic>()) RestoreShader(graphic->GetMaterial());
}

Ptr<Texture> ConvertSpriteToTexture(const Ptr<Sprite>& sprite) {
    if (!sprite || !sprite->texture) return {};
    const Texture& whole = *sprite->texture;
    glm::ivec2 corner = sprite->corner, size = sprite->pixels;
    // This hands out the texture itself, not a copy, so a change to it would show wherever else it
    // is used.
    if (size.x == whole.Width() || !whole.IsReadable()) return sprite->texture;
    Picture part(size.x, size.y);
    auto byte = part.pixels.begin();
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x) {
            Color color = whole.At(corner.x + x, corner.y + y);
            // Colours are multiplied by their alpha before they become bytes, and the 0.5 rounds
            // to the nearest: red 1 at alpha 0.5 gives 127.5 + 0.5, so 128.
            for (float share : {color.r * color.a, color.g * color.a, color.b * color.a, color.a})
                *byte++ = static_cast<uint8_t>(share * 255 + 0.5f);
        }
    return Texture::From(std::move(part), true);
}

}  // namespace UtilFunction
