/*
 * Keeps an on/off state and shows one of two objects for it. Clicks and code go through `SetOn`,
 * which heeds the group while the toggle is active; the group itself uses `Set`, which stores,
 * shows and raises `change`. It joins its group when enabled and leaves it when disabled.
 */
#include "engine/screen/controls/Toggle.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/ToggleGroup.h"

COMPONENT(Toggle, Selectable) FIELDS(change, m_IsOn, m_group, m_whenOn, m_whenOff);

void Toggle::OnCreate() {
    Ref<Object> parent = GetObject().Parent();
    if (!m_group && parent) m_group = parent->Get<ToggleGroup>();
}

void Toggle::OnEnable() {
    Selectable::OnEnable();
    Show();
    if (m_group) m_group->Join(*this);
}

void Toggle::OnDisable() {
    if (m_group) m_group->Leave(*this);
    Selectable::OnDisable();
}

void Toggle::SetGroup(Ref<ToggleGroup> group) {
    if (m_group && IsActive()) m_group->Leave(*this);
    m_group = group;
    if (m_group && IsActive()) m_group->Join(*this);
}

void Toggle::SetOn(bool on) {
    if (m_IsOn == on) return;
    if (m_group && IsActive()) {
        if (!on && !m_group->AllowsOff()) return;
        // The others go off first; while their `change` runs, this one is still off.
        if (on) m_group->SetOthersOff(*this);
    }
    Set(on);
}

void Toggle::Set(bool on) {
    // Checked again, for handlers of the others' `change` may have set this one already.
    if (m_IsOn == on) return;
    m_IsOn = on;
    Show();
    change.Raise(on);
}

void Toggle::Show() {
    if (m_whenOn) m_whenOn->SetActive(m_IsOn);
    if (m_whenOff) m_whenOff->SetActive(!m_IsOn);
}

void Toggle::OnClick(const Pointer&) {
    if (CanBeUsed()) SetOn(!m_IsOn);
}

int FirstThatIsOn(const std::vector<Ref<Toggle>>& toggles) {
    auto on = std::ranges::find_if(toggles, [](auto& toggle) { return toggle->IsOn(); });
    return on == toggles.end() ? -1 : static_cast<int>(on - toggles.begin());
}
