/*
 * Reveals a line over time: Say resets the state, OnUpdate moves a byte position forward, and
 * Finish ends the typing and raises typed. Show always sets the whole text, with the remainder
 * made transparent.
 */
#include "menus/shared/Typewriter.h"

#include "engine/base/Clock.h"
#include "engine/base/Utf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"

COMPONENT(Typewriter, Component) FIELDS(typed, m_letterSeconds);

void Typewriter::Say(std::string_view line) {
    m_line = line;
    m_shownBytes = 0;
    m_waited = 0;
    m_isTyping = true;
    Show();
}

bool Typewriter::Finish() {
    // The exchange lets typed be raised once per line, whether time or a caller ends it.
    if (!std::exchange(m_isTyping, false)) return false;
    Show();
    typed.Raise();
    return true;
}

void Typewriter::OnUpdate() {
    if (!m_isTyping) return;
    size_t before = m_shownBytes;
    // At 0.015 seconds a letter, a frame of 0.05 shows three letters and carries 0.005 over.
    // Markup is skipped whole and costs no time, so a tag is not cut in two.
    for (m_waited += Clock::RealDelta(); m_waited >= m_letterSeconds && m_shownBytes < m_line.size();) {
        size_t markEnd = m_line[m_shownBytes] == '<' ? m_line.find('>', m_shownBytes) : m_line.npos;
        if (markEnd != m_line.npos) {
            m_shownBytes = markEnd + 1;
            continue;
        }
        NextCharacter(m_line, m_shownBytes);
        m_waited -= m_letterSeconds;
    }
    if (m_shownBytes >= m_line.size())
        Finish();
    else if (m_shownBytes != before)
        Show();
}

void Typewriter::Show() {
    std::string text = m_line;
    if (m_isTyping) text.insert(m_shownBytes, "<color=#00000000>").append("</color>");
    GetObject().FindIn<Label>()->SetText(text);
}
