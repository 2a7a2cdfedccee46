#pragma once
#include <array>

#include "engine/screen/LayoutPart.h"

/// Where children stand in the room that they do not fill.
enum class ChildAlign { TOP_LEFT, TOP, TOP_RIGHT, LEFT, CENTER, RIGHT, BOTTOM_LEFT, BOTTOM, BOTTOM_RIGHT };

/// Base of the layouts that place the active children of their object in their order.
class LayoutGroup : public LayoutPart {
public:
    struct Padding {
        int left = 0, bottom = 0, right = 0, top = 0;
        bool operator==(const Padding&) const = default;
    };
    Padding GetPadding() const { return {m_padding[0], m_padding[1], m_padding[2], m_padding[3]}; }
    void SetPadding(const Padding& padding);
    ChildAlign Align() const { return m_align; }
    void SetAlign(ChildAlign align) { Set(m_align, align); }

protected:
    template <class T>
    void Set(T& field, const T& value) {
        if (field == value) return;
        field = value;
        Mark(GetObject());
    }
    /// Those that take part: active, with a rectangle, not ignored.
    std::vector<Object*> Members() const;
    float PaddingAlong(int axis) const;
    float AlignAlong(int axis) const;  // 0: left or top, 1: right or bottom
    /// Places a child along one axis; `from` counts from the left or top edge.
    void Place(Object& child, int axis, float from, std::optional<float> size);

    std::vector<int> m_padding{0, 0, 0, 0};  // left, bottom, right, top
    ChildAlign m_align = ChildAlign::TOP_LEFT;
};
