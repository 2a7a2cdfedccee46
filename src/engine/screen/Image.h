#pragma once
#include "engine/draw/Sprite.h"
#include "engine/screen/Graphic.h"

enum class ImageKind { SIMPLE, SLICED, TILED, FILLED };
enum class FillMethod { HORIZONTAL, VERTICAL, RADIAL90, RADIAL180, RADIAL360 };
/// Where the fill begins. Horizontal: LEFT or RIGHT; vertical: BOTTOM or TOP; radial 90: a corner;
/// radial 180: the side on which its centre lies; radial 360: the side at which it starts.
enum class FillOrigin { BOTTOM, RIGHT, TOP, LEFT, BOTTOM_LEFT, TOP_LEFT, TOP_RIGHT, BOTTOM_RIGHT };

/// Shows a sprite on its rectangle, or a plain colour when it has none. An object that comes without a size
/// takes that of the sprite.
class Image : public Graphic {
public:
    Ptr<Sprite> GetSprite() const { return m_sprite; }
    void SetSprite(Ptr<Sprite> sprite);
    /// By name; an unknown one changes nothing and answers false.
    bool SetSprite(std::string_view name);
    /// Shown in place of the sprite until it is taken back with an empty one: buttons held down, cards
    /// turned.
    void SetOverride(Ptr<Sprite> sprite);
    Ptr<Sprite> ShownSprite() const { return m_override ? m_override : m_sprite; }

    /// Sliced and simple are the same: a sprite with a border is sliced.
    ImageKind GetKind() const { return m_kind; }
    void SetKind(ImageKind kind);
    bool KeepsAspect() const { return m_keepAspect; }
    void SetKeepsAspect(bool keeps);

    // Of FILLED.
    float Amount() const { return m_amount; }
    void SetAmount(float amount);  // clamped to 0 … 1
    void SetFill(FillMethod method, FillOrigin origin, bool clockwise = true);
    FillMethod Method() const { return m_method; }

    /// Touches count only where the sprite's alpha is at least this; 0: on the whole rectangle. Throws when
    /// its pixels cannot be read.
    float MinimumAlpha() const { return m_minimumAlpha; }
    void SetMinimumAlpha(float alpha);

    /// The sprite's alpha under a point of the rectangle, counted from the pivot; 1 without a sprite. Throws
    /// when its pixels cannot be read.
    float AlphaAt(glm::vec2 point) const;

    glm::vec2 NativeSize() override;
    std::optional<float> PreferredSize(int axis) override;
    bool IsHit(glm::vec2 point) override;
    void OnCreate() override;

protected:
    void Draw(Look& look) override;
    Rect Area() const;  // what the sprite covers

    Ptr<Sprite> m_sprite;
    Ptr<Sprite> m_override;
    ImageKind m_kind = ImageKind::SIMPLE;
    FillMethod m_method = FillMethod::HORIZONTAL;
    FillOrigin m_origin = FillOrigin::LEFT;
    float m_amount = 1;
    bool m_IsClockwise = true;
    bool m_keepAspect = false;
    float m_minimumAlpha = 0;
};
