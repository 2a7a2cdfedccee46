#pragma once
#include "engine/objects/Object.h"
#include "engine/screen/Graphic.h"

/// Shows a texture, or a part of it: pictures from the web, boards and figures inside a screen, patterns that
/// move.
class RawImage : public Graphic {
public:
    Ptr<Texture> GetTexture() const { return m_texture; }
    void SetTexture(Ptr<Texture> texture);
    /// The part that is shown, as shares of the texture; may reach beyond it when the texture repeats.
    const Rect& Part() const { return m_part; }
    void SetPart(const Rect& part);

    glm::vec2 NativeSize() override;

protected:
    void Draw(Look& look) override;

    Ptr<Texture> m_texture;
    Rect m_part{{0, 0}, {1, 1}};
};
