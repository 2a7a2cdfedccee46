#pragma once
#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Object.h"
#include "menus/story/UIStoryText.h"

class Button;
class LayoutGroup;
class ScrollView;
class Toggle;

enum class flyInDirection { Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight };

/// Something that a frame lifts out of its screen, above the dark.
struct TutorialItemOrder {
    TutorialItemOrder(const Ref<Object>& target, const Ref<Object>& lifted)
        : target_name(target->Name()),
          target_trans(target),
          before_trans(lifted),
          before_sibling(lifted->SiblingPlace()) {}

    std::string target_name;
    Ref<Object> target_trans;  // is pointed at and pressed
    Ref<Object> before_trans;  // is lifted: the target, or what holds it
    int before_sibling;
    bool isLifted = false;
    Ref<Object> before_posRect;  // keeps its place meanwhile
};

/// One step of a tutorial: what is shown, and what ends it.
struct frameClass : Counted {
    std::string frameName;
    bool useTimer = false;  // it ends by itself
    float timerAmount = 1.5f;
    bool allowEffectSkip = true;  // a touch ends fades and flights

    bool useBackground = true, fadeInBackground = false;  // without the dark nothing is lifted
    float background_fade_speed = 3.5f;
    Color backColor{0, 0, 0, 150 / 255.f};
    std::vector<TutorialItemOrder> exceptionsList;  // stay bright beside the target

    bool doHighlight = true;
    std::optional<TutorialItemOrder> targetItem;
    Ref<Button> detectUIButtonClicks;  // with neither of these two, a touch anywhere ends the frame
    Ref<Toggle> detectUIToggleClicks;
    Ref<ScrollView> detectUIScrollRect;  // these two stand still while the frame lasts
    Ref<LayoutGroup> detectUIScrollLayout;
    bool target_outline = false;
    Color outlineColor;
    float outlineThickness = 1;

    bool useArrow = false, arrow_renderTopMost = false;  // else the icon lies over it
    arrow_pointing_direction arrow_pointDirection = arrow_pointing_direction::Center;
    glm::vec2 arrowOffset{0};
    bool arrow_UIFX = false;  // it stays on the target's middle, and only turns
    bool arrow_useFloatingEffect = false, arrow_useFadeIn = false;
    float arrowFloating_Range = 40, arrowFloating_Speed = 3.5f, arrow_fade_speed = 3.5f;

    bool useIcon = false, icon_flyIn = false, icon_fadeIn = false;
    Ptr<Sprite> iconSprite;
    flyInDirection icon_flyInDirection = flyInDirection::Left;
    float icon_fade_speed = 3.5f, icon_warpValue = 1000, icon_fly_speed = 2.5f;

    bool useText = true, text_IsArrow = false, text_flyIn = false, text_fadeIn = false;
    std::string text_Description, text_Image, text_NameID;
    arrow_pointing_direction text_pointDirection = arrow_pointing_direction::Center;
    flyInDirection text_flyInDirection = flyInDirection::Left;
    float text_fade_speed = 3.5f, text_warpValue = 1000, text_fly_speed = 2.5f;

    bool useAudio = false, moreAudioSettings = false, audio_enable_loop = false;
    std::string audioClip;
    float audio_volume = 1;

    // A frame without a target opens the first of these that it names, and ends when that closes.
    int story_Index = 0, reward_Item = 0;
    std::string popup_Story;  // "empty": none

    bool HasTarget() const { return useBackground && targetItem; }
    bool OpensPopup() const;
    Ref<Object> Target() const { return targetItem ? targetItem->target_trans : nullptr; }
    /// Takes the first toggle in the target, or else its first button, as what ends the frame.
    void DetectClicks();
    void LetListMove(bool moves);
    /// A frame that looks and sounds like this one, and has no target, timer, icon or popup yet.
    Ptr<frameClass> Successor() const;
};

struct tutorialClass : Counted {
    std::string tutorialName;
    int tutorialIndex = 0;  // the game's number for it
    std::vector<Ptr<frameClass>> myFrames;
    bool isReady = false;

    // Kept only while progress is saved.
    bool isComplete = false, inProgress = false;
    int lastFrameId = 0;
};

/// What the pieces of the overlay are copied from. In place of a missing one a plain object is made.
struct TutorialItemPrefabs {
    Ref<Object> prefab_canvasTutorial, prefab_darkBackgroundUI, prefab_emptyBackgroundUI, prefab_arrowUI,
        prefab_iconUI, prefab_storyUI, prefab_posRect;
};
