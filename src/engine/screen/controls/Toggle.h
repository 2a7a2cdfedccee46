#pragma once
#include "engine/objects/Event.h"
#include "engine/screen/controls/Selectable.h"

class ToggleGroup;

/// Is on or off; a press changes it. Tabs and choices stand in a `ToggleGroup`.
class Toggle : public Selectable, public ClickHandler {
public:
    /// Every real change, also one made by code, inside the call that makes it.
    Event<bool> change;

    bool IsOn() const { return m_IsOn; }
    /// In a group that wants one to be on, the last one stays on.
    void SetOn(bool on);

    Ref<ToggleGroup> Group() const { return m_group; }
    void SetGroup(Ref<ToggleGroup> group);

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnClick(const Pointer& pointer) override;

protected:
    friend class ToggleGroup;
    void Set(bool on);  // whatever its group says
    void Show();

    bool m_IsOn = false;
    Ref<ToggleGroup> m_group;  // by default the one on the parent
    Ref<Object> m_whenOn;      // shown only while it is on
    Ref<Object> m_whenOff;     // shown only while it is off
};

/// The place of the first one that is on; -1 when all are off.
int FirstThatIsOn(const std::vector<Ref<Toggle>>& toggles);
