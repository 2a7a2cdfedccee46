#pragma once
#include "engine/objects/Component.h"

class Label;

/// Counts a text to a new number in a few steps. When the game runs faster, so does the count.
class NumberText : public Component {
public:
    void Init() { UpdateValue(0, true); }
    void UpdateValue(int newValue, bool immediate = false);

    void OnUpdate() override;

protected:
    Ref<Label> m_text;  // by default that of its own object

private:
    void Write(int value);

    int m_nDisplayValue = 0, m_nValue = 0;
    int m_nAdd = 0;
    int m_steps = 0;    // still to come
    double m_next = 0;  // when the next one is due
};
