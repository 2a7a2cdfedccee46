#pragma once
#include "engine/screen/layout/LayoutPart.h"

/// Where children stand in the room that they do not fill.
enum class ChildAlign { TOP_LEFT, TOP, TOP_RIGHT, LEFT, CENTER, RIGHT, BOTTOM_LEFT, BOTTOM, BOTTOM_RIGHT };

/// Base of the layouts that place the active children of their object in their order. One whose object has no
/// size along an axis takes what its children need there.
class LayoutGroup : public LayoutPart {
public:
    void SetAlign(ChildAlign align) { Set(m_align, align); }

    void OnCreate() override;

protected:
    template <class T>
    void Set(T& field, const T& value) {
        if (field == value) return;
        field = value;
        OnChildren();
    }
    void FitItself(int axis) override;
    /// Whether it gives its children their size along that axis.
    virtual bool Controls(int /*axis*/) const { return false; }

    /// Those that take part: active, with a rectangle, not ignored.
    std::vector<Object*> Members() const;
    /// At the left or top edge, and together with that of the other one.
    float PaddingBefore(int axis) const { return axis == 0 ? m_padding.x : m_padding.w; }
    float PaddingAlong(int axis) const { return m_padding[axis] + m_padding[axis + 2]; }
    float AlignAlong(int axis) const;  // 0: left or top, 1: right or bottom
    /// Gives a child its size and place along one axis; `from` counts from the left or top edge.
    static void PlaceChild(Object& child, int axis, float from, float size);

    glm::vec4 m_padding{0};  // left, bottom, right, top; whole numbers
    ChildAlign m_align = ChildAlign::TOP_LEFT;
    bool m_fitWidth = false, m_fitHeight = false;

private:
    static bool TakesPart(const Object& child);
};
