/*
 * Moves the label left until the end of its text shows, waits, puts it back and starts over, all
 * in one routine. Init and OnEnable both come through PlaySlideShow, which stops the old routine
 * first, so that two never move the same label.
 */
#include "ui/widgets/UITextSlideShow.h"

#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Object.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"

COMPONENT(UITextSlideShow, Component) FIELDS(m_text, m_preDelay, m_postDelay, m_speed) NEEDS(m_text);

void UITextSlideShow::OnEnable() {
    PlaySlideShow();
}

void UITextSlideShow::Init(const std::string& text) {
    m_text->SetText(text);
    PlaySlideShow();
}

void UITextSlideShow::PlaySlideShow() {
    StopSlideShow();
    StartRoutine(PlaySlide());
}

Routine UITextSlideShow::PlaySlide() {
    // Measured once for each start, so a changed text or window needs PlaySlideShow again. At zero
    // or less the text fits, and the routine ends with the label at its start.
    float hidden = m_text->PreferredWidth() - GetObject().Size().x;
    SetMoved(0);
    while (hidden > 0) {
        co_await Seconds(m_preDelay);
        // Begins with the speed it would have gained during the wait: 18 * 2 = 36 units a second
        // by default, and about 54 after one second of moving.
        float speed = m_speed * m_preDelay;
        for (float moved = 0; moved < hidden; speed += m_speed * Clock::Delta()) {
            moved += speed * Clock::Delta();
            // The last step may go too far, so it is held to the end of the text.
            SetMoved(std::min(moved, hidden));
            co_await NextFrame();
        }
        co_await Seconds(m_postDelay);
        SetMoved(0);
    }
}

void UITextSlideShow::SetMoved(float moved) {
    Object& text = m_text->GetObject();
    Anchors anchors = text.GetAnchors();
    anchors.offset.x = -moved;
    text.SetAnchors(anchors);
}

void UITextSlideShow::ShowObjectInfo() {
    UtilFunction::Log("[ShowObjectInfo] --------------");
    const std::pair<const char*, float> values[] = {
        {"m_preDelay", m_preDelay},
        {"m_postDelay", m_postDelay},
        {"m_speed", m_speed},
        {"m_maskLength", GetObject().Size().x},
        {"m_textLength", m_text->PreferredWidth()},
        {"moved", -m_text->GetObject().GetAnchors().offset.x},
    };
    for (auto& [name, value] : values) UtilFunction::LogFormat("{0} : {1}", {name, value});
}
