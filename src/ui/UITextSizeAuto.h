#pragma once
#include <string>
#include <vector>

#include "engine/objects/Object.h"

class Label;
class LayoutGroup;

/// Makes a text, or the frame around it, as large as what it says, but no larger than it was designed.
class UITextSizeAuto : public Component {
public:
    std::string GetText() const;
    void SetTextSize(const std::string& strText);

    void OnCreate() override;
    void OnUpdate() override;

protected:
    void CalcTextSize();

    Ref<Label> m_TargetText;      // by default that of its own object
    Ref<Object> m_ResizeRect;     // the frame; by default the text itself
    bool isTextAutoSize = false;  // also follows texts that others set
    bool isCalcWidth = true, isCalcHeight = true;

private:
    glm::vec2 m_largest{0};  // of the text
    glm::vec2 m_frame{0};    // what the frame has on top of it
    std::string m_measured;
};
