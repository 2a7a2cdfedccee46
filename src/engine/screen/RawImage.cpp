/*
 * Draws a texture, or the part of it that is set, as one quad over the object's rectangle; a
 * setter asks for a redraw only when its value differs.
 */
#include "engine/screen/RawImage.h"

#include "engine/draw/Texture.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(RawImage, Graphic) FIELDS(m_texture, m_part);

void RawImage::SetTexture(Ptr<Texture> texture) {
    if (m_texture == texture) return;
    m_texture = std::move(texture);
    Redraw();
}

void RawImage::SetPart(const Rect& part) {
    if (m_part == part) return;
    m_part = part;
    Redraw();
}

glm::vec2 RawImage::NativeSize() {
    // A part half as wide as a 200 by 100 texture gives 100 by 100.
    return m_texture ? glm::vec2(m_texture->Width(), m_texture->Height()) * m_part.Size() : glm::vec2(0);
}

void RawImage::Draw(Look& look) {
    Rect area = GetObject().LocalRect();
    look.texture = m_texture;
    // Corners go round from the bottom left, each with its texture point.
    look.quads = {{area.min, m_part.min},
                  {{area.max.x, area.min.y}, {m_part.max.x, m_part.min.y}},
                  {area.max, m_part.max},
                  {{area.min.x, area.max.y}, {m_part.min.x, m_part.max.y}}};
}
