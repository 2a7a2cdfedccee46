#pragma once
#include <string>

#include "engine/objects/Component.h"

/// On a label, or above one, as in the kit's `Balloon`: lets a line appear letter by letter. What is still to
/// come has its place already, so nothing jumps.
class Typewriter : public Component {
public:
    Event<> typed;  // all of the line is there

    void Say(std::string_view line);
    bool Finish();  // the rest at once; false when nothing was still to come
    bool IsTyping() const { return m_isTyping; }

    void OnUpdate() override;

protected:
    float m_letterSeconds = 0.015f;

private:
    void Show();

    std::string m_line;
    size_t m_shownBytes = 0;
    float m_waited = 0;
    bool m_isTyping = false;
};
