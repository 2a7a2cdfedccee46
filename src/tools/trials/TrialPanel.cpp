#include "tools/trials/TrialPanel.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"

class TrialRow : public Component {
public:
    void OnUpdate() override {
        if (show) show();
    }
    void OnUsed() {
        if (auto call = action) call();  // which may clear the panel
    }

    TrialPanel::Action action;
    TrialPanel::Action show;  // of a value that others may change, too
};

COMPONENT(TrialRow, Component) HANDLERS(OnUsed);
COMPONENT(TrialPanel, Component)
FIELDS(m_Rows, m_TextRow, m_ButtonRow, m_SliderRow, m_SwitchRow) NEEDS(m_Rows);
COMPONENT(Trial, SSController) FIELDS(m_Left, m_Right) NEEDS(m_Left, m_Right);

void TrialPanel::Clear() {
    UtilFunction::DestroyChild(m_Rows);
}

Ref<Object> TrialPanel::AddRow(const Ref<Object>& row, std::string_view caption, Action action) {
    Ref<Object> copy = UtilFunction::AddChild(m_Rows, row);
    std::string name(caption);
    std::ranges::replace(name, ' ', '-');
    copy->SetName(name);
    copy->FindIn<Label>()->SetText(caption);
    if (action) copy->Get<TrialRow>()->action = std::move(action);
    return copy;
}

Ref<Label> TrialPanel::AddText(std::string_view text) {
    return AddRow(m_TextRow, text, {})->Get<Label>();
}

Ref<Object> TrialPanel::AddButton(std::string_view caption, Action pressed) {
    return AddRow(m_ButtonRow, caption, std::move(pressed));
}

void TrialPanel::AddSlider(std::string_view caption, float& value, float min, float max, Action changed) {
    Ref<Object> row = AddRow(m_SliderRow, caption, {});
    Ref<Slider> slider = row->FindIn<Slider>();
    Ref<Label> number = row->Find("Value")->Get<Label>();
    UtilFunction::SetUI_SliderMaxMin(slider, max, min, value);
    row->Get<TrialRow>()->show = [=, &value] {
        slider->SetValue(value);
        number->SetText(Format("{0:0.00}", value));
    };
    row->Get<TrialRow>()->action = [=, &value] {
        value = slider->GetValue();
        if (changed) changed();
    };
}

void TrialPanel::AddSwitch(std::string_view caption, bool& value, Action changed) {
    Ref<Object> row = AddRow(m_SwitchRow, caption, {});
    Ref<Toggle> toggle = row->Get<Toggle>();
    row->Get<TrialRow>()->show = [=, &value] { toggle->SetOn(value); };
    row->Get<TrialRow>()->action = [=, &value] {
        value = toggle->IsOn();
        if (changed) changed();
    };
}
