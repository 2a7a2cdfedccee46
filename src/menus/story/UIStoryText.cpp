/*
 * Fits bubbles to their words and places them next to a target or at an edge of the screen. The
 * whole text is kept when it is set, because the size is measured from it while the typewriter may
 * still be showing the first letters. The position is then worked out from that size and held
 * within the screen. The speech card uses the same measuring without typing or placing.
 */
#include "menus/story/UIStoryText.h"

#include "data/ResManager.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/ScreenSpace.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Typewriter.h"

using namespace UtilFunction;

namespace {

struct BubbleSide {
    std::string_view name;
    glm::vec2 way;
};
// The order must be that of arrow_pointing_direction, since the index is cast to the enum and
// back: "Top" is at 3, as is Top.
const BubbleSide BUBBLE_SIDES[] = {{"Center", {0, 0}},   {"Left", {-1, 0}},        {"Right", {1, 0}},
                                   {"Top", {0, 1}},      {"Bottom", {0, -1}},      {"TopLeft", {-1, 1}},
                                   {"TopRight", {1, 1}}, {"BottomLeft", {-1, -1}}, {"BottomRight", {1, -1}}};

glm::vec2 RoomOfText(const Label& label, const std::string& text, glm::vec2 most) {
    TextStyle style = label.Style();
    // Measured without best fit, so the text counts at the size its style gives. A width of 120.3
    // is rounded up to 121, gets 1 to spare and is then capped at the limit.
    style.bestFit = false;
    return glm::min(glm::ceil(TextLayout(text, style, {most.x, -1}, 1).Size()) + 1.f, most);
}

}  // namespace

arrow_pointing_direction PointingDirectionOf(std::string_view name) {
    auto side = std::ranges::find(BUBBLE_SIDES, name, &BubbleSide::name);
    return static_cast<arrow_pointing_direction>(side == std::end(BUBBLE_SIDES) ? 0 : side - BUBBLE_SIDES);
}

glm::vec2 WayTo(arrow_pointing_direction side) {
    return BUBBLE_SIDES[static_cast<int>(side)].way;
}

COMPONENT(UIStoryText, Component)
FIELDS(m_typing, ui_StoryText, ui_StoryName, ui_StoryImage, m_speaker, ui_StoryArrow, panelMinSize,
       panelMaxSize, offsetArrow, offsetScreen)
NEEDS(m_typing, ui_StoryText);

void UIStoryText::SetStoryText(const std::string& strText) {
    m_typing->Say(story_text_Description = strText);
}

bool UIStoryText::FinishTyping() {
    return m_typing->Finish();
}

void UIStoryText::SetStoryImage(const std::string& strImage, const std::string& strName, bool isArrow) {
    Ptr<Sprite> speaker = strImage.empty() ? nullptr : ResManager::GetResSprite(strImage);
    // Without a picture the speaker's whole part is hidden.
    SetUI_ActiveSelf(m_speaker, static_cast<bool>(speaker));
    SetUI_ImageEnabled(ui_StoryImage, speaker);
    SetUI_Text(ui_StoryName, strName);
    SetUI_ActiveSelf(ui_StoryArrow, isArrow);
}

void UIStoryText::SetStoryPanelSize() {
    glm::vec2 margins = GetObject().Size() - ui_StoryText->GetObject().Size();
    // The margins around the label are taken off the limit before measuring and added again after
    // it. The minimum is applied last; with the default fields, minimum and maximum are equal, so
    // the bubble is always 270 by 100.
    glm::vec2 text = RoomOfText(*ui_StoryText, story_text_Description, panelMaxSize - margins);
    GetObject().SetSize(glm::max(text + margins, panelMinSize));
}

void UIStoryText::SetStoryPosition(const Ref<Object>& target, arrow_pointing_direction pointDirection,
                                   bool isSameArrow) {
    constexpr float GAP = 5;
    glm::vec2 way = WayTo(pointDirection);
    glm::vec2 screen = GetObject().Parent()->Size(), half = GetObject().Size() / 2.f;
    // Maps -1, 0 and 1 to the near edge, the middle and the far edge: on a width of 1280 these are
    // 0, 640 and 1280. The limits below then pull the bubble inside.
    glm::vec2 middle = screen / 2.f * (way + 1.f);
    if (target && pointDirection != arrow_pointing_direction::Center)
        middle = CalcPointWorldToScreen(target, true) +
                 way * ((isSameArrow ? offsetArrow : target->Size() / 2.f + GAP) + half);
    // The lower limit is applied last, so it wins when the bubble is too large for the screen.
    middle = glm::max(glm::min(middle, screen - offsetScreen - half), offsetScreen + half);
    GetObject().SetWorldPosition(CalcPointScreenToWorld(&GetObject(), middle));
}

COMPONENT(StorySpeechCard, Component) FIELDS(ui_StorySpeech, ui_MaxSize) NEEDS(ui_StorySpeech);

void StorySpeechCard::SetStorySpeech(const std::string& storyText) {
    ui_StorySpeech->SetText(storyText);
    GetObject().SetSize(RoomOfText(*ui_StorySpeech, storyText, ui_MaxSize));
}
