#include "engine/base/Format.h"
#include "engine/base/Utf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/InputField.h"

/// Stands on an input with a limit, and counts what was typed: the kit's `CountedInput`.
class CountedInput : public Component {
public:
    void OnEnable() override {
        Listen(Field().change, &CountedInput::ShowLength);
        ShowLength(Field().GetText());
    }

    Ref<Label> m_Length;

private:
    InputField& Field() const { return *GetObject().Get<InputField>(); }
    void ShowLength(std::string text) {
        m_Length->SetText(Format("{0}/{1}", Utf16Length(text), Field().Limit()));
    }
};

COMPONENT(CountedInput, Component) FIELDS(m_Length) NEEDS(m_Length);
