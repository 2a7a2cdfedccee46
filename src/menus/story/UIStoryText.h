#pragma once
#include <string>

#include "engine/objects/Component.h"

class Image;
class Label;
class Typewriter;

/// On which side of its target a bubble stands; without a target, at which edge of the screen.
enum class arrow_pointing_direction {
    Center,
    Left,
    Right,
    Top,
    Bottom,
    TopLeft,
    TopRight,
    BottomLeft,
    BottomRight
};
arrow_pointing_direction PointingDirectionOf(std::string_view name);  // Center for any other
glm::vec2 WayTo(arrow_pointing_direction side);                       // -1, 0 or 1 along each axis

/// The bubble in which somebody explains something: the kit's `StoryText`, in a parent that fills the screen.
/// Call the four in their order.
class UIStoryText : public Component {
public:
    void SetStoryText(const std::string& strText);
    /// The first touch shows the rest of a line that is still being typed: true then, and it does no more.
    bool FinishTyping();
    void SetStoryImage(const std::string& strImage, const std::string& strName, bool isArrow);
    void SetStoryPanelSize();
    /// `isSameArrow`: `offsetArrow` away from the target's middle, however large that is.
    void SetStoryPosition(const Ref<Object>& target, arrow_pointing_direction pointDirection,
                          bool isSameArrow);

protected:
    Ref<Typewriter> m_typing;
    Ref<Label> ui_StoryText, ui_StoryName;
    Ref<Image> ui_StoryImage;
    Ref<Object> m_speaker, ui_StoryArrow;
    glm::vec2 panelMinSize{270, 100}, panelMaxSize{270, 100};
    glm::vec2 offsetArrow{30, 30};
    glm::vec2 offsetScreen{0, 0};  // kept free at the screen's edges

private:
    std::string story_text_Description;
};

/// A text that is as large as it needs to be, up to a limit.
class StorySpeechCard : public Component {
public:
    void SetStorySpeech(const std::string& storyText);

protected:
    Ref<Label> ui_StorySpeech;
    glm::vec2 ui_MaxSize{350, 250};
};
