#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Ptr.h"
#include "engine/draw/UiVertex.h"

class Material;
class Texture;
struct Color;

/// A rectangle of the canvas that elements are cut to. Inwards from its edges they fade in over `softness`.
struct Clip {
    glm::vec2 min{0, 0};
    glm::vec2 max{0, 0};
    glm::vec2 softness{0, 0};
    bool operator==(const Clip&) const = default;
};

/// What a canvas shows: it keeps the quads of every element, and groups them into few draw calls.
/// Elements hand over only what changed; the rest costs nothing in the next frame.
class DrawList {
public:
    /// An element's place in the list, from `Add` to `Remove`.
    using Slot = int32_t;
    static constexpr Slot NONE = -1;

    DrawList();
    ~DrawList();
    DrawList(const DrawList&) = delete;
    DrawList& operator=(const DrawList&) = delete;

    Slot Add();
    void Remove(Slot slot);

    /// From back to front. What is not named is not drawn.
    void SetOrder(std::span<const Slot> slots);

    /// Four vertices for each quad, around it; a triangle repeats its last one. None: nothing is drawn.
    void SetQuads(Slot slot, std::span<const UiVertex> vertices);
    /// No texture: plain colour. No material: texture times colour.
    void SetLook(Slot slot, Ptr<Texture> texture, Ptr<Material> material = {});
    void SetClip(Slot slot, const std::optional<Clip>& clip);
    /// Multiplies every colour of the element: groups that fade, buttons held down. Clear ones cost nothing.
    void SetTint(Slot slot, const Color& tint);

    /// The part of the canvas that can be seen; at first a screen of 1138 × 640.
    void SetArea(glm::vec2 min, glm::vec2 max);

    /// For the renderer: brings everything up to date, without a call to the drawing context.
    struct Contents;
    Contents& Prepare();

private:
    struct Element;
    Element& At(Slot slot);
    void Touch(Element& element);
    bool Fits(Element& element) const;
    void Measure(Element& element) const;
    void Write(const Element& element);
    void Regroup();

    std::vector<Element> m_elements;
    std::vector<Slot> m_free;
    std::vector<Slot> m_order;
    std::vector<Slot> m_changed;
    bool m_isRegroupDue = false;
    glm::vec2 m_min{0, 0};
    glm::vec2 m_max{1138, 640};
    std::unique_ptr<Contents> m_contents;
};
