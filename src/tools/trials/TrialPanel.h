#pragma once
#include <functional>

#include "framework/scenes/SSController.h"

class Label;

/// A column of controls that code puts together: the kit's `TrialPanel`.
class TrialPanel : public Component {
public:
    using Action = std::function<void()>;

    void Clear();
    Ref<Label> AddText(std::string_view text);
    Ref<Object> AddButton(std::string_view caption, Action pressed);
    // Both write to the value, which must last as long as the row.
    void AddSlider(std::string_view caption, float& value, float min, float max, Action changed = {});
    void AddSwitch(std::string_view caption, bool& value, Action changed = {});

protected:
    Ref<Object> m_Rows, m_TextRow, m_ButtonRow, m_SliderRow, m_SwitchRow;

private:
    Ref<Object> AddRow(const Ref<Object>& row, std::string_view caption, Action action);
};

/// Base of the trials, which have such a column at each side: the kit's `TrialPage`.
class Trial : public SSController {
protected:
    Ref<TrialPanel> m_Left, m_Right;
};
