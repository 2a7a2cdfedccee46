#pragma once
#include <glm/vec2.hpp>
#include <optional>
#include <vector>

#include "engine/base/Color.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/draw/UiVertex.h"
#include "engine/objects/Object.h"
#include "engine/screen/ScreenPart.h"

class Canvas;
class CanvasElements;

/// Base of everything that a canvas draws. It is drawn anew only after `Redraw`, and then only once a frame.
class Graphic : public ScreenPart {
public:
    Graphic();
    ~Graphic() override;

    const Color& GetColor() const { return m_color; }
    void SetColor(const Color& color);
    float Alpha() const { return m_color.a; }
    void SetAlpha(float alpha) { SetColor(m_color.WithAlpha(alpha)); }

    /// Whether its rectangle takes touches; what lies behind then gets none.
    bool IsTouchable() const { return m_IsTouchable; }
    void SetTouchable(bool touchable) { m_IsTouchable = touchable; }

    /// Empty: texture times colour. It is shared with everybody who has it.
    Ptr<Material> GetMaterial() const { return m_material; }
    void SetMaterial(Ptr<Material> material);
    /// A copy that only this graphic has, to write to. Made once.
    Material& OwnMaterial();

    /// The size that it has unstretched; 0, 0 when it has none.
    virtual glm::vec2 NativeSize() { return {0, 0}; }
    void SetNativeSize();
    /// What it would like to have along one axis (0: across, 1: upright) in a layout; nothing when it has no
    /// wish. Heights may follow from the present width.
    virtual std::optional<float> PreferredSize(int /*axis*/) { return {}; }

    /// Whether it takes a touch at this point of its rectangle, counted from its pivot.
    virtual bool IsHit(glm::vec2 /*point*/) { return true; }

    /// The canvas that shows it; empty while none does.
    Ref<Canvas> GetCanvas() const;

    /// Draws it anew with this frame: for what changes its looks from outside, like `Shadow`.
    void Redraw();

    Kind PartKind() const override { return GRAPHIC; }
    void OnPlaced() override { Redraw(); }

protected:
    /// What it looks like, in units counted from its pivot.
    struct Look {
        std::vector<UiVertex>& quads;  // four vertices each
        Ptr<Texture> texture;          // none: plain colour
        std::optional<glm::vec2>
            onPixel;  // a point to move onto a whole pixel, unless it is turned or scaled
    };
    virtual void Draw(Look& look) = 0;
    /// Texts put colour and effects into their letters themselves.
    virtual bool PaintsItself() const { return false; }

    Color m_color;
    bool m_IsTouchable = true;
    Ptr<Material> m_material;

private:
    friend class CanvasElements;
    Ptr<CanvasElements> m_canvas;  // where it is drawn, once the canvas has found it
    int m_element = -1;            // its place there
    DrawList::Slot m_slot = DrawList::NONE;
    bool m_isDue = true;  // has changed since it was drawn
    bool m_hasOwnMaterial = false;
};
