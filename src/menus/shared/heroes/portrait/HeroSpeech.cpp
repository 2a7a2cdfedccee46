/*
 * Shows a text in a bubble fitted to it, for a time or until further notice. Each new text first
 * ends the timer of the one before, which would otherwise hide the new bubble too early.
 */
#include "menus/shared/heroes/portrait/HeroSpeech.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"

COMPONENT(HeroSpeech, Component)
FIELDS(ui_StoryPanel, ui_StorySpeech, vecMinSize, vecMaxSize, listResizeRect)
NEEDS(ui_StoryPanel, ui_StorySpeech);

static constexpr char END_OF_SPEECH[] = "EndOfSpeech";

void HeroSpeech::Update_StoryText(const std::string& heroStorySpeech, float showTime) {
    Stop_StoryText();
    ui_StoryPanel->SetActive(false);  // so that it pops in again
    ui_StorySpeech->SetText(heroStorySpeech);
    // Rounded up with 1 to spare, so that the text does not wrap for a fraction: 120.3 gives 122.
    // The height is then asked for at this final width.
    float width = std::clamp(std::ceil(ui_StorySpeech->PreferredWidth()) + 1, vecMinSize.x, vecMaxSize.x);
    float height = std::clamp(std::ceil(ui_StorySpeech->PreferredHeight(width)), vecMinSize.y, vecMaxSize.y);
    for (auto& rect : listResizeRect) rect->SetSize({width, height});
    ui_StoryPanel->SetActive(true);
    if (showTime > 0) CallLater(END_OF_SPEECH, showTime, [this] { ui_StoryPanel->SetActive(false); });
    m_isTimed = showTime > 0;
}

void HeroSpeech::Stop_StoryText() {
    CancelCall(END_OF_SPEECH);
    if (std::exchange(m_isTimed, false) && ui_StoryPanel) ui_StoryPanel->SetActive(false);
}
