/*
 * Turns a group's padding and alignment into numbers for placing children, and can size the
 * group's own object to its contents. Members picks who takes part, AlignAlong gives the share of
 * free room to leave in front, and PlaceChild writes one child's anchors. All of it goes axis by
 * axis, 0 across and 1 upright.
 */
#include "engine/screen/LayoutGroup.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/LayoutElement.h"

ENUM_NAMES(ChildAlign, TOP_LEFT, TOP, TOP_RIGHT, LEFT, CENTER, RIGHT, BOTTOM_LEFT, BOTTOM, BOTTOM_RIGHT);
COMPONENT(LayoutGroup, LayoutPart)
FIELDS(m_padding, m_align, m_fitWidth, m_fitHeight);

LayoutGroup::Padding LayoutGroup::GetPadding() const {
    glm::ivec4 p(m_padding);
    return {p.x, p.y, p.z, p.w};
}

void LayoutGroup::SetPadding(const Padding& p) {
    Set(m_padding, glm::vec4(p.left, p.bottom, p.right, p.top));
}

void LayoutGroup::OnCreate() {
    const Anchors& anchors = GetObject().GetAnchors();
    // A point anchor with size zero leaves no room at all, so such an axis fits its contents. A
    // flag that is already set stays set.
    m_fitWidth |= anchors.size.x == 0 && anchors.min.x == anchors.max.x;
    m_fitHeight |= anchors.size.y == 0 && anchors.min.y == anchors.max.y;
}

void LayoutGroup::FitItself(int axis) {
    if (axis == 0 ? !m_fitWidth : !m_fitHeight) return;
    glm::vec2 size = GetObject().Size();
    size[axis] = Measure(GetObject(), axis).preferred;
    GetObject().SetSize(size);
}

std::vector<Object*> LayoutGroup::Members() const {
    std::vector<Object*> members;
    for (Object* child : GetObject().Children()) {
        if (!child->ActiveSelf() || !child->HasRect()) continue;
        Ref<LayoutElement> element = child->Get<LayoutElement>();
        if (!element || !element->IsEnabled() || !element->IsIgnored()) members.push_back(child);
    }
    return members;
}

float LayoutGroup::AlignAlong(int axis) const {
    int align = static_cast<int>(m_align);
    // The names run in rows of three: CENTER is 4, so 4 % 3 and 4 / 3 both give 1, halved to 0.5.
    return static_cast<float>(axis == 0 ? align % 3 : align / 3) / 2;
}

void LayoutGroup::PlaceChild(Object& child, int axis, float from, float size) {
    Anchors anchors = child.GetAnchors();
    float pivot = anchors.pivot[axis];
    anchors.min[axis] = anchors.max[axis] = axis == 0 ? 0 : 1;
    anchors.size[axis] = size;
    // Upright counts down from the top edge: from 10, size 40 and pivot 0.5 give -30.
    anchors.offset[axis] = axis == 0 ? from + pivot * size : -from - (1 - pivot) * size;
    child.SetAnchors(anchors);
}
