/*
 * Places a handle within its parent by anchors, from a value and a size that both run from 0 to 1.
 * SetValue and SetSize show what changed, but only a new value raises `change`. OnPress stores
 * where the handle was gripped, which OnDrag needs to turn the pointer's place into a value.
 */
#include "engine/screen/controls/ScrollBar.h"

#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ScrollBar, Selectable) FIELDS(change, m_value, m_size, m_direction, m_handle);

void ScrollBar::OnCreate() {
    Show();
}

void ScrollBar::SetValue(float value) {
    value = Clamp01(value);
    if (m_value == value) return;
    m_value = value;
    Show();
    change.Raise(value);
}

void ScrollBar::SetSize(float size) {
    size = Clamp01(size);
    if (m_size == size) return;
    m_size = size;
    Show();
}

void ScrollBar::Show() {
    if (!m_handle) return;
    constexpr float SMALLEST = 0.08f;  // it still has to be seen
    float size = std::max(m_size, SMALLEST);
    // Size 0.2 and value 0.5 reach from 0.4 to 0.6. Turned directions count from the other end.
    float from = (1 - size) * (IsTurned(m_direction) ? 1 - m_value : m_value);
    Anchors anchors = m_handle->GetAnchors();
    anchors.min[AxisOf(m_direction)] = from;
    anchors.max[AxisOf(m_direction)] = from + size;
    m_handle->SetAnchors(anchors);
    m_handle->SetActive(m_size < 1);
    Object& bar = GetObject();  // where nothing scrolls, its track goes with the handle
    for (int i = 0; i < bar.ChildCount(); ++i) bar.Child(i)->SetActive(m_size < 1);
}

void ScrollBar::OnPress(const Pointer& pointer) {
    Selectable::OnPress(pointer);
    if (!m_handle || !m_handle->Parent()) return;
    int axis = AxisOf(m_direction);
    const Anchors& anchors = m_handle->GetAnchors();
    float at = ShareAt(*m_handle->Parent(), axis, pointer.position);
    bool isOnHandle = at >= anchors.min[axis] && at <= anchors.max[axis];
    // A press beside the handle grips its middle, so the handle jumps there as far as the track
    // lets it.
    m_grip = isOnHandle ? at - anchors.min[axis] : (anchors.max[axis] - anchors.min[axis]) / 2;
    OnDrag(pointer);
}

void ScrollBar::OnDrag(const Pointer& pointer) {
    if (!CanBeUsed() || !m_handle || !m_handle->Parent() || m_size >= 1) return;
    int axis = AxisOf(m_direction);
    const Anchors& anchors = m_handle->GetAnchors();
    float room = 1 - (anchors.max[axis] - anchors.min[axis]);
    if (room <= 0) return;
    // Reverses Show, with the length really shown, so that even the smallest handle reaches both
    // ends.
    float value = (ShareAt(*m_handle->Parent(), axis, pointer.position) - m_grip) / room;
    SetValue(IsTurned(m_direction) ? 1 - value : value);
}
