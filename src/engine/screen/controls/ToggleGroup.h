#pragma once
#include "engine/objects/Component.h"

class Toggle;

/// Lets at most one of its toggles be on. When another one comes on, the old one goes off before.
class ToggleGroup : public Component {
public:
    /// Whether the one that is on may go off again.
    bool AllowsOff() const { return m_allowOff; }
    void SetAllowsOff(bool allows) { m_allowOff = allows; }

    Ref<Toggle> Chosen() const;  // the one that is on, or empty
    bool AnyOn() const { return static_cast<bool>(Chosen()); }
    void SetAllOff();  // whatever AllowsOff says
    /// Those that are active, in the order in which they became so.
    const std::vector<Ref<Toggle>>& Toggles() const { return m_toggles; }

protected:
    friend class Toggle;
    void Join(Toggle& toggle);
    void Leave(Toggle& toggle);
    void SetOthersOff(Toggle& on);

    bool m_allowOff = false;

private:
    std::vector<Ref<Toggle>> m_toggles;
};
