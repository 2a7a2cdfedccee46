#pragma once
#include <string>

#include "engine/objects/Object.h"

class Label;

/// Makes a text, or the frame around it, as large as what it says, but no larger than it was designed.
class UITextSizeAuto : public Component {
public:
    std::string GetText();
    void SetTextSize(const std::string& strText);

    void OnCreate() override { FindObjects(); }
    void OnUpdate() override;

protected:
    void FindObjects();
    void CalcTextSize();

    Ref<Label> m_TargetText;      // by default that of its own object
    Ref<Object> m_ResizeRect;     // the frame; by default the text itself
    bool isTextAutoSize = false;  // also follows texts that others set
    bool isCalcWidth = true, isCalcHeight = true;

private:
    bool isFindObjects = false;
    glm::vec2 targetMaxSize{0};  // of the text
    glm::vec2 vecOffsetSize{0};  // what the frame has on top of it
    std::string strBeforeText;   // measured last
};
