/*
 * Turns a sprite, or a plain rectangle without one, into quads. The override goes first for
 * drawing, aspect and alpha, while native and preferred size stay with the sprite itself, so an
 * override does not disturb the layout. Draw and AlphaAt both start from Area, so that touches are
 * tested on the picture where it is shown.
 */
#include "engine/screen/Image.h"

#include "engine/draw/SpriteQuads.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/FillQuads.h"
#include "engine/screen/layout/LayoutPart.h"

ENUM_NAMES(ImageKind, SIMPLE, SLICED, TILED, FILLED);
ENUM_NAMES(FillMethod, HORIZONTAL, VERTICAL, RADIAL90, RADIAL180, RADIAL360);
ENUM_NAMES(FillOrigin, BOTTOM, RIGHT, TOP, LEFT, BOTTOM_LEFT, TOP_LEFT, TOP_RIGHT, BOTTOM_RIGHT);
COMPONENT(Image, Graphic)
FIELDS(m_sprite, m_kind, m_method, m_origin, m_amount, m_IsClockwise, m_keepAspect, m_minimumAlpha);

void Image::OnCreate() {
    // A size in the anchors counts as well: an object that has either is left as it is.
    if (GetObject().Size() == glm::vec2(0) && GetObject().GetAnchors().size == glm::vec2(0)) SetNativeSize();
}

void Image::SetSprite(Ptr<Sprite> sprite) {
    if (m_sprite == sprite) return;
    m_sprite = std::move(sprite);
    Redraw();
    LayoutPart::Mark(GetObject());
}

bool Image::SetSprite(std::string_view name) {
    Ptr<Sprite> sprite = Sprites::Find(name);
    if (sprite) SetSprite(sprite);
    return static_cast<bool>(sprite);
}

void Image::SetOverride(Ptr<Sprite> sprite) {
    if (m_override == sprite) return;
    m_override = std::move(sprite);
    Redraw();
}

void Image::SetKind(ImageKind kind) {
    if (std::exchange(m_kind, kind) != kind) Redraw();
}

void Image::SetKeepsAspect(bool keeps) {
    if (std::exchange(m_keepAspect, keeps) != keeps) Redraw();
}

void Image::SetAmount(float amount) {
    // Clamped before the comparison: 1.2 followed by 1.5 is 1 both times and draws nothing anew.
    amount = std::clamp(amount, 0.f, 1.f);
    if (std::exchange(m_amount, amount) != amount) Redraw();
}

void Image::SetFill(FillMethod method, FillOrigin origin, bool clockwise) {
    m_kind = ImageKind::FILLED;
    m_method = method;
    m_origin = origin;
    m_IsClockwise = clockwise;
    Redraw();
}

void Image::SetMinimumAlpha(float alpha) {
    Ptr<Sprite> sprite = ShownSprite();
    // Checked before the value is stored, so that a refused one leaves the old threshold. Zero
    // needs no pixels and passes with every sprite.
    if (alpha > 0 && sprite && !sprite->texture->IsReadable())
        throw std::runtime_error("the pixels of " + sprite->name + " cannot be read");
    m_minimumAlpha = alpha;
}

Rect Image::Area() const {
    Rect area = GetObject().LocalRect();
    Ptr<Sprite> sprite = ShownSprite();
    if (!m_keepAspect || !sprite || sprite->size.x <= 0 || sprite->size.y <= 0) return area;
    // The smaller factor keeps the whole picture inside. A sprite of 100 × 50 on 200 × 200 gives 2
    // and 4, so it is drawn as 200 × 100; with the pivot in the middle, 50 units stay free below
    // and above.
    glm::vec2 fits = area.Size() / sprite->size;
    glm::vec2 size = sprite->size * std::min(fits.x, fits.y);
    // The pivot keeps its share of the smaller picture, too.
    glm::vec2 min = area.min + (area.Size() - size) * GetObject().GetAnchors().pivot;
    return {min, min + size};
}

float Image::AlphaAt(glm::vec2 point) const {
    Ptr<Sprite> sprite = ShownSprite();
    if (!sprite) return 1;
    Rect area = Area();
    glm::vec2 size = area.Size(), place = point - area.min;
    for (int axis : {0, 1}) {
        if (place[axis] < 0 || place[axis] > size[axis]) return 0;
        float low = sprite->border[axis], high = sprite->border[axis + 2], whole = sprite->size[axis];
        // Leads back from the stretched picture to the sprite: borders keep their size, only the
        // middle is scaled. With a sprite of 40, borders of 10 and a rectangle of 100, 5 stays 5,
        // 50 becomes 10 + 40 / 80 * 20 = 20, and 95 becomes 35.
        if (!sprite->IsSliced())
            place[axis] *= whole / std::max(size[axis], 0.001f);
        else if (place[axis] > size[axis] - high)
            place[axis] += whole - size[axis];
        else if (place[axis] >= low)
            place[axis] = low + (place[axis] - low) / (size[axis] - low - high) * (whole - low - high);
        place[axis] = std::min(place[axis], whole - 0.5f / sprite->scale);  // the far edge is the last pixel
    }
    return sprite->AlphaAt(place);
}

glm::vec2 Image::NativeSize() {
    return m_sprite ? m_sprite->size : glm::vec2(0);
}

std::optional<float> Image::PreferredSize(int axis) {
    // A picture made for stretching has no size of its own.
    if (!m_sprite || m_sprite->IsSliced()) return {};
    return m_sprite->size[axis];
}

bool Image::IsHit(glm::vec2 point) {
    // Without a threshold AlphaAt is not called, so sprites with unreadable pixels can still be
    // touched.
    return m_minimumAlpha <= 0 || AlphaAt(point) >= m_minimumAlpha;
}

void Image::Draw(Look& look) {
    Ptr<Sprite> sprite = ShownSprite();
    Rect area = Area();
    uint32_t white = Color().Bytes();
    if (!sprite) {
        look.quads = {{area.min, {0, 0}, white},
                      {{area.max.x, area.min.y}, {0, 0}, white},
                      {area.max, {0, 0}, white},
                      {{area.min.x, area.max.y}, {0, 0}, white}};
    } else if (m_kind == ImageKind::TILED) {
        AddTiles(look.quads, *sprite, area);
    } else {
        AddSpriteQuads(look.quads, *sprite, area.min, area.max, white);
    }
    if (sprite) look.texture = sprite->texture;
    // Last, because it cuts finished quads, whether plain or from a sprite. From the LEFT, an
    // amount of 0.25 leaves the first 50 units of 200.
    if (m_kind == ImageKind::FILLED) CutToFill(look.quads, area, m_method, m_origin, m_amount, m_IsClockwise);
}
