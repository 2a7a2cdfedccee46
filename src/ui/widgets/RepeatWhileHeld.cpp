#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"

/// For the plus and minus of a number: its button clicks again and again for as long as it is held down.
class RepeatWhileHeld : public Component {
public:
    void OnCreate() override {
        m_button = GetObject().Get<Button>();
        m_button->hold.Add(Safe([this] { StartRoutine(Repeat()); }));
    }

private:
    Routine Repeat() {
        while (m_button->IsHeld()) {
            m_button->Click();
            co_await RealSeconds(0.1f);
        }
    }

    Ref<Button> m_button;
};
COMPONENT(RepeatWhileHeld, Component);
