#pragma once
#include <string>

#include "engine/objects/Component.h"

class Label;

/// The bubble beside a hero's portrait, as large as its text: the kit's `HeroSpeech`.
class HeroSpeech : public Component {
public:
    void Update_StoryText(const std::string& heroStorySpeech, float showTime);  // 0 seconds: it stays
    void Stop_StoryText();  // of one that would go by itself

    void OnDisable() override { Stop_StoryText(); }

protected:
    Ref<Object> ui_StoryPanel;
    Ref<Label> ui_StorySpeech;
    glm::vec2 vecMinSize{50, 20}, vecMaxSize{250, 200};  // of the text
    std::vector<Ref<Object>> listResizeRect;

private:
    bool m_isTimed = false;
};
