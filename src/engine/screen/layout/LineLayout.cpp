/*
 * Arranges members in one row or column. SizeOf reduces each child to a minimum, a preferred size
 * and a flexible share; Need adds these up along the line and takes the largest across it, and
 * PlaceChildren divides the actual room by the same figures. The row and the column differ only in
 * the axis that Along names.
 */
#include "engine/screen/layout/LineLayout.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/layout/HorizontalLayout.h"
#include "engine/screen/layout/VerticalLayout.h"

COMPONENT(LineLayout, LayoutGroup)
FIELDS(m_spacing, m_reverse, m_controlWidth, m_controlHeight, m_expandWidth, m_expandHeight);
COMPONENT(HorizontalLayout, LineLayout);
COMPONENT(VerticalLayout, LineLayout);

LayoutSize LineLayout::SizeOf(Object& child, int axis) const {
    float own = child.Size()[axis];
    // A child that is not controlled has its present size as both limits, so it is never squeezed.
    LayoutSize size = Controls(axis) ? Measure(child, axis) : LayoutSize{own, own};
    if (!Expands(axis)) return size;
    // Everyone gets a share of at least 1, while a larger share of its own remains.
    size.flexible = std::max(size.flexible, 1.f);
    if (Controls(axis) && !size.isWish) size.preferred = size.min;  // else it would keep what it was given
    return size;
}

std::optional<LayoutSize> LineLayout::Need(int axis) {
    LayoutSize need;
    // Zero before the first child, so the spacing falls only between children: 100 and 50 with
    // spacing 10 need 160.
    float between = 0;
    for (Object* child : Members()) {
        LayoutSize size = SizeOf(*child, axis);
        if (axis == Along()) {
            need.min += size.min + between;
            need.preferred += size.preferred + between;
            need.flexible += size.flexible;
            between = m_spacing;
        } else {
            need.min = std::max(need.min, size.min);
            need.preferred = std::max(need.preferred, size.preferred);
            need.flexible = std::max(need.flexible, size.flexible);
        }
    }
    need.min += PaddingAlong(axis);
    need.preferred += PaddingAlong(axis);
    return need;
}

void LineLayout::PlaceChildren(int axis) {
    std::vector<Object*> members = Members();
    if (members.empty()) return;
    float room = GetObject().Size()[axis] - PaddingAlong(axis);
    float start = PaddingBefore(axis), align = AlignAlong(axis);
    if (axis != Along()) {
        for (Object* child : members) {
            LayoutSize wanted = SizeOf(*child, axis);
            // A flexible child fills the room; others stop at what they prefer. With room 80,
            // minimum 20 and preferred 50, the child gets 50.
            float size = wanted.flexible > 0 ? std::max(room, wanted.min)
                                             : std::clamp(room, wanted.min, wanted.preferred);
            if (!Controls(axis)) size = child->Size()[axis];
            PlaceChild(*child, axis, start + (room - size) * align, size);
        }
        return;
    }

    // Turns only the order round; the line still runs from the left or top edge.
    if (m_reverse) std::reverse(members.begin(), members.end());
    std::vector<LayoutSize> wanted;
    LayoutSize all;
    for (Object* child : members) {
        wanted.push_back(SizeOf(*child, axis));
        all.min += wanted.back().min;
        all.preferred += wanted.back().preferred;
        all.flexible += wanted.back().flexible;
    }
    room -= m_spacing * static_cast<float>(members.size() - 1);
    // Negative when the preferred sizes do not fit. With room 120, minimums 50 and 50 and
    // preferred sizes 100 and 50, the share below is 20 / 50 = 0.4, and the cells become 70 and
    // 50.
    float left = room - all.preferred;
    // Between what they need and what they would like, all give way alike.
    float share =
        all.preferred > all.min ? std::clamp((room - all.min) / (all.preferred - all.min), 0.f, 1.f) : 1;
    // Spare room goes either to flexible children or into alignment, never to both. A line that is
    // too long begins at its near edge and runs over the far one.
    if (all.flexible <= 0 || left < 0) start += std::max(0.f, left) * align;
    for (size_t i = 0; i < members.size(); ++i) {
        float cell = glm::mix(wanted[i].min, wanted[i].preferred, share);
        // With 60 left and shares of 1 and 2, the cells grow by 20 and 40.
        if (left > 0 && all.flexible > 0) cell += left * wanted[i].flexible / all.flexible;
        float size = Controls(axis) ? cell : members[i]->Size()[axis];
        // A child that keeps its own size is aligned within its cell, and the next one starts
        // after the cell, not after the child.
        PlaceChild(*members[i], axis, start + (cell - size) * align, size);
        start += cell + m_spacing;
    }
}
