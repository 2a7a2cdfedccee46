/*
 * Holds what the placing layouts share: which children take part, how alignment splits spare room,
 * and how a place and size become anchors. It also fits its own object to its contents, unless an
 * active layout above sets that size.
 */
#include "engine/screen/layout/LayoutGroup.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/layout/LayoutElement.h"

ENUM_NAMES(ChildAlign, TOP_LEFT, TOP, TOP_RIGHT, LEFT, CENTER, RIGHT, BOTTOM_LEFT, BOTTOM, BOTTOM_RIGHT);
COMPONENT(LayoutGroup, LayoutPart)
FIELDS(m_padding, m_align, m_fitWidth, m_fitHeight);

void LayoutGroup::OnCreate() {
    const Anchors& anchors = GetObject().GetAnchors();
    // No size between joined anchors means no length at all, so the contents decide. A flag that
    // is already set stays set.
    m_fitWidth |= anchors.size.x == 0 && anchors.min.x == anchors.max.x;
    m_fitHeight |= anchors.size.y == 0 && anchors.min.y == anchors.max.y;
}

void LayoutGroup::FitItself(int axis) {
    if (axis == 0 ? !m_fitWidth : !m_fitHeight) return;
    // What stands around it may decide; the two would undo each other's work in every frame.
    Ref<Object> parent = GetObject().Parent();
    Ref<LayoutGroup> around = parent ? parent->Get<LayoutGroup>() : nullptr;
    // A child that is left out gets no size from above, so it still fits itself.
    if (around && around->IsActive() && around->Controls(axis) && TakesPart(GetObject())) return;
    glm::vec2 size = GetObject().Size();
    size[axis] = Measure(GetObject(), axis).preferred;
    GetObject().SetSize(size);
}

bool LayoutGroup::TakesPart(const Object& child) {
    if (!child.ActiveSelf() || !child.HasRect()) return false;
    Ref<LayoutElement> element = child.Get<LayoutElement>();
    return !element || !element->IsEnabled() || !element->IsIgnored();
}

std::vector<Object*> LayoutGroup::Members() const {
    std::vector<Object*> members;
    for (Object* child : GetObject().Children())
        if (TakesPart(*child)) members.push_back(child);
    return members;
}

float LayoutGroup::AlignAlong(int axis) const {
    int align = static_cast<int>(m_align);
    return static_cast<float>(axis == 0 ? align % 3 : align / 3) / 2;
}

void LayoutGroup::PlaceChild(Object& child, int axis, float from, float size) {
    Anchors anchors = child.GetAnchors();
    float pivot = anchors.pivot[axis];
    // Joined anchors make the size absolute. Upright offsets run downwards as negatives: from 10,
    // size 40 and pivot 0.25 give 20 across and -40 upright.
    anchors.min[axis] = anchors.max[axis] = axis == 0 ? 0 : 1;
    anchors.size[axis] = size;
    anchors.offset[axis] = axis == 0 ? from + pivot * size : -from - (1 - pivot) * size;
    child.SetAnchors(anchors);
}
