/*
 * Holds the active toggles and, when one that is on joins or another comes on, switches the rest
 * off through `Toggle::Set`, which does not ask `AllowsOff`.
 */
#include "engine/screen/controls/ToggleGroup.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Toggle.h"

COMPONENT(ToggleGroup, Component) FIELDS(m_allowOff);

Ref<Toggle> ToggleGroup::Chosen() const {
    for (auto& toggle : m_toggles)
        if (toggle && toggle->IsOn()) return toggle;
    return {};
}

void ToggleGroup::SetAllOff() {
    // A copy, since `Set` raises `change` and a handler may make toggles join or leave during the
    // loop.
    auto toggles = m_toggles;
    for (auto& toggle : toggles)
        if (toggle) toggle->Set(false);
}

void ToggleGroup::SetOthersOff(Toggle& on) {
    auto toggles = m_toggles;
    for (auto& toggle : toggles)
        if (toggle && toggle != &on) toggle->Set(false);
}

void ToggleGroup::Join(Toggle& toggle) {
    if (toggle.IsOn()) SetOthersOff(toggle);
    m_toggles.push_back(&toggle);
}

void ToggleGroup::Leave(Toggle& toggle) {
    std::erase(m_toggles, &toggle);
}
