/*
 * Shows the frames that the engine plays. GenerateMissingComponents makes the pieces under a
 * canvas, and SetUpFrame fills them from `frame_data`, lifts the items over the dark ground and
 * listens for the player. A press, a toggle, a timer or a closed popup calls frame::Next, which
 * returns here through TearDownFrame, UpdateData and SetUpFrame. In between, ChangePostion keeps
 * arrow and text on a target that moves. After ClearTutorials `frame_data` is null, so whatever
 * may run later has to check it.
 */
#include "menus/tutorial/engine/LessonDirectorScript.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Toggle.h"
#include "engine/screen/effects/Outline.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/layout/LayoutGroup.h"
#include "engine/sound/Sounds.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/tutorial/engine/LDEffects.h"
#include "menus/tutorial/engine/LessonDirector.h"
#include "menus/tutorial/engine/Lifting.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/item/RewardShowData.h"

using namespace Quillmark::LessonDirector;
using namespace UtilFunction;

COMPONENT(LessonDirectorScript, Component) FIELDS(enable_logs, save_progress);

void LessonDirectorScript::OnCreate() {
    tutorial::Init();
    if (data::Now().saveProgress) data::AssignData();
}

void LessonDirectorScript::OnUpdate() {
    data::Now().enableLogs = enable_logs;
    data::Now().saveProgress = save_progress;
    // Acts once a frame, since `skipEffects` stays set until the next frame begins.
    if (!frame_data || !frame_data->allowEffectSkip || !Input::IsPressed() || skipEffects) return;
    LDDebugLog("Skipping all appearance effects...");
    tutorial::SkipAppearanceEffects();
}

void LessonDirectorScript::OnDestroy() {
    // A current frame means that this script was showing a tutorial. It then counts as no longer
    // playing, without an end event and without saving.
    if (frame_data) tutorial::Now().isPlaying = false;
}

// The list

void LessonDirectorScript::CreateTutorial() {
    myTutorials.push_back(New<tutorialClass>());
    myTutorials.back()->tutorialName = "Tutorial " + std::to_string(myTutorials.size());
}

void LessonDirectorScript::DeleteTutorial(int tutorialId) {
    // The copy of the pointer is needed: std::erase moves elements while it compares, and a
    // reference into the list could change its value on the way. The ids of all later tutorials go
    // down by one.
    std::erase(myTutorials, Ptr(myTutorials.at(tutorialId)));
}

void LessonDirectorScript::AddFrame(int tutorialId) {
    auto& frames = myTutorials.at(tutorialId)->myFrames;
    frames.push_back(frames.empty() ? New<frameClass>() : frames.back()->Successor());
    frames.back()->frameName = "Frame " + std::to_string(frames.size());
}

void LessonDirectorScript::RemoveFrame(int tutorialId, int frameId) {
    auto& frames = myTutorials.at(tutorialId)->myFrames;
    std::erase(frames, Ptr(frames.at(frameId)));
}

// Must run whenever the engine's id or frame has changed, as the rest of this class reads only
// these two pointers. An id out of range throws.
void LessonDirectorScript::UpdateData() {
    tutorial_data = myTutorials.at(tutorial::Now().id);
    frame_data = tutorial_data->myFrames.at(tutorial::Now().frameId);
}

void LessonDirectorScript::ClearTutorials() {
    myTutorials.clear();
    tutorial_data = nullptr;
    frame_data = nullptr;
    // With `isValid` off, tutorial::Start refuses until it has been set again.
    skipEffects = isValid = false;
    if (m_sound) m_sound->Stop();
    SetUI_ActiveSelf(uiCanvasTutorial, false);
}

// The pieces

void LessonDirectorScript::GenerateMissingComponents() {
    // Looks for a piece of that name first, then uses the prefab, then the plain form, so a second
    // call makes no doubles. Each piece starts hidden and is shown by the frame that uses it.
    auto piece = [this](std::string_view name, const Ref<Object>& prefab, const auto& makePlain) {
        Ref<Object> found = uiCanvasTutorial->Find(name);
        if (!found) found = prefab ? AddChild(uiCanvasTutorial, prefab) : Element(makePlain());
        if (found) found->SetName(name), found->SetActive(false);
        return found;
    };
    auto ground = [this] {
        Ref<Image> image = AddUIImage(uiCanvasTutorial, "");
        image->GetObject().SetAnchors({.min{0, 0}, .max{1, 1}});
        image->SetColor({0, 0, 0, 0});
        return image;
    };
    auto picture = [this] {
        Ref<Image> image = AddUIImage(uiCanvasTutorial, "");
        // The pivot is at the middle of the right edge, where the tip of an arrow that points to
        // the right lies.
        image->GetObject().SetAnchors({.pivot{1, 0.5f}, .size{60, 45}});
        // Touches have to go through the picture to the target beneath it.
        image->SetTouchable(false);
        return image;
    };
    darkBackgroundUI = piece("DarkBackgroundUI", ldPrefabs.prefab_darkBackgroundUI, ground);
    emptyBackgroundUI = piece("EmptyBackgroundUI", ldPrefabs.prefab_emptyBackgroundUI, ground);
    iconUI = piece("Icon UI", ldPrefabs.prefab_iconUI, picture);
    arrowUI = piece("Arrow UI", ldPrefabs.prefab_arrowUI, picture);
    // Text has no plain form to fall back on, which is why the users of `storyTextUI` check it for
    // null.
    storyTextUI = FindChildByComponent<UIStoryText>(
        piece("Text UI", ldPrefabs.prefab_storyUI, [] { return Element(); }));

    Event<>& anywhere = emptyBackgroundUI->GetOrAdd<Button>()->click;
    // The ground may be one from an earlier call. Without this, one touch would be handled twice
    // and could pass two frames.
    anywhere.RemoveAll();
    anywhere.Add(this, &LessonDirectorScript::OnTouchedAnywhere);
}

// A frame begins

void LessonDirectorScript::SetUpFrame(bool ordersItems) {
    ConfigureBackground();  // first: what is lifted into something hidden would be disabled
    if (ordersItems) ConfigureItemsOrder();
    ConfigureTarget();
    ConfigureIcon();
    OutlineTarget();
    ConfigureArrow();
    // After the arrow: both put a piece last among its siblings, and so the text is drawn on top.
    ConfigureText();
    ConfigureAudio();
    if (frame_data->useTimer) StartRoutine(ConfigureTimer());
}

void LessonDirectorScript::PassEmptyFrame() {
    const frameClass& shown = *frame_data;
    // A target, a popup, a text or a lifted item keeps the frame. An icon, a sound or a timer
    // alone does not.
    if (shown.HasTarget() || shown.OpensPopup() || !shown.popup_Story.empty() || shown.useText ||
        !shown.exceptionsList.empty())
        return;
    LogError(
        Format("*** Error Tutoriale, name=LessonDirector.ConfigureItemsOrder(), Empty Target, "
               "tutorial_Index={0}, sceneName={1}",
               tutorial_Index, sceneName));
    frame::Next();
}

void LessonDirectorScript::ConfigureBackground() {
    darkBackgroundUI->SetActive(frame_data->useBackground);
    Ref<Image> dark = darkBackgroundUI->Get<Image>();
    // Must come before the fade, which takes the alpha it finds as its end.
    dark->SetColor(frame_data->backColor);
    if (frame_data->useBackground && frame_data->fadeInBackground)
        StartRoutine(LDEffects::effect_fade_in(dark, frame_data->background_fade_speed));
}

/// The way to the main quest is only shown; it would lead out of the tutorial.
static bool IsQuestShortcut(const TutorialItemOrder& item) {
    return item.target_name == "SlotMainQuestQuick";
}

void LessonDirectorScript::ConfigureItemsOrder() {
    frameClass& shown = *frame_data;
    // Comes before the test for the background, so a frame without one can open its popup too.
    if (shown.OpensPopup()) StartRoutine(OpenPopup());
    if (!shown.useBackground) return;
    // Items with the same `before_sibling` keep their order in the list. TearDownFrame later goes
    // through this same order backwards.
    std::ranges::stable_sort(shown.exceptionsList, {}, &TutorialItemOrder::before_sibling);
    for (auto& item : shown.exceptionsList)
        Lifting::ItemOrder_Start(item, *darkBackgroundUI, ldPrefabs.prefab_posRect);
    if (shown.targetItem && shown.doHighlight) {
        if (shown.detectUIScrollRect) shown.detectUIScrollRect->Stop();
        // The list is stopped and held before its cell is lifted out, so it does not scroll while
        // the player is being shown the cell. TearDownFrame lets it move again.
        shown.LetListMove(false);
        Lifting::ItemOrder_Start(*shown.targetItem, *darkBackgroundUI, ldPrefabs.prefab_posRect);
    }
    for (auto& item : shown.exceptionsList) {
        if (!IsQuestShortcut(item) || !item.before_trans) continue;
        // Only for this frame; TearDownFrame turns the button on again.
        SetUI_ButtonInteractable(FindChildByComponent<Button>(item.target_trans), false);
        item.before_trans->SetLast();
    }
}

void LessonDirectorScript::ConfigureTarget() {
    frameClass& shown = *frame_data;
    // A highlighted button or toggle has to be pressed itself. In other frames the empty ground
    // takes a touch anywhere, except when a popup opens, whose closing leads on.
    bool awaitsTarget = shown.doHighlight && (shown.detectUIButtonClicks || shown.detectUIToggleClicks);
    emptyBackgroundUI->SetActive(!awaitsTarget && !shown.OpensPopup());
    if (!awaitsTarget) return;
    if (shown.detectUIButtonClicks)
        shown.detectUIButtonClicks->click.Add(this, &LessonDirectorScript::GoStoryNext);
    if (shown.detectUIToggleClicks)
        shown.detectUIToggleClicks->change.Add(this, &LessonDirectorScript::OnToggled);
}

void LessonDirectorScript::ConfigureIcon() {
    const frameClass& shown = *frame_data;
    iconUI->SetActive(shown.useIcon);
    if (!shown.useIcon) return;
    Ref<Image> icon = iconUI->Get<Image>();
    icon->SetSprite(shown.iconSprite);
    if (shown.icon_fadeIn) StartRoutine(LDEffects::effect_fade_in(icon, shown.icon_fade_speed));
    if (shown.icon_flyIn)
        StartRoutine(LDEffects::effect_fly_in(iconUI, shown.icon_flyInDirection, shown.icon_fly_speed,
                                              shown.icon_warpValue));
}

void LessonDirectorScript::OutlineTarget() {
    const frameClass& shown = *frame_data;
    // Also called when the target has been found again; RemoveLDListener has taken the former
    // outline away by then.
    if (!shown.doHighlight || !shown.target_outline || !shown.Target()) return;
    m_outline = shown.Target()->Add<Outline>();
    m_outline->SetColor(shown.outlineColor);
    m_outline->SetWidth(shown.outlineThickness);
}

void LessonDirectorScript::ConfigureArrow() {
    const frameClass& shown = *frame_data;
    arrowUI->SetActive(shown.doHighlight && shown.useArrow && shown.Target());
    (shown.arrow_renderTopMost ? arrowUI : iconUI)->SetLast();
    if (!arrowUI->ActiveSelf()) return;
    // Placed at once, so the arrow is not seen where the last frame left it.
    LDArrow::PointArrow(*arrowUI, *shown.Target(), shown);
    if (shown.arrow_useFadeIn)
        for (auto& image : arrowUI->FindAllIn<Image>())
            StartRoutine(LDEffects::effect_fade_in(image, shown.arrow_fade_speed));
}

void LessonDirectorScript::ConfigureText() {
    if (!storyTextUI) return LDDebugLog("TextUI is null. Skipping...");
    const frameClass& shown = *frame_data;
    Object& bubble = storyTextUI->GetObject();
    bubble.SetActive(shown.useText);
    if (!shown.useText) return;
    bubble.SetLast();
    storyTextUI->SetStoryText(shown.text_Description);
    storyTextUI->SetStoryImage(shown.text_Image, shown.text_NameID, shown.text_IsArrow);
    storyTextUI->SetStoryPanelSize();
    // Forgets the last place, so PlaceText acts even if the new frame has the same target in the
    // same spot.
    m_placedBy = {};
    // Must come before the fly-in, which takes the present place as its end.
    PlaceText();
    if (shown.text_fadeIn)
        for (auto& label : bubble.FindAllIn<Label>())
            StartRoutine(LDEffects::effect_fade_in(label, shown.text_fade_speed));
    if (shown.text_flyIn)
        StartRoutine(LDEffects::effect_fly_in(&bubble, shown.text_flyInDirection, shown.text_fly_speed,
                                              shown.text_warpValue));
}

void LessonDirectorScript::PlaceText() {
    const frameClass& shown = *frame_data;
    Ref<Object> target = shown.Target();
    // Where the target is, or the canvas if there is none, together with the canvas's size. Only a
    // change in one of these places the bubble again, so a target that stands still does not
    // disturb a fly-in that is under way.
    glm::vec4 now(glm::vec2((target ? target : uiCanvasTutorial)->WorldPosition()), uiCanvasTutorial->Size());
    if (storyTextUI && shown.useText && std::exchange(m_placedBy, now) != now)
        storyTextUI->SetStoryPosition(target, shown.text_pointDirection,
                                      shown.arrow_pointDirection == shown.text_pointDirection);
}

void LessonDirectorScript::ConfigureAudio() {
    const frameClass& shown = *frame_data;
    // Done for every frame, so a looping sound ends even when the next frame has none.
    if (m_sound) m_sound->Stop();
    Sounds::How how;
    if (shown.moreAudioSettings) how = {.volume = shown.audio_volume, .loop = shown.audio_enable_loop};
    m_sound = shown.useAudio ? Sounds::Play(shown.audioClip, how) : nullptr;
}

Routine LessonDirectorScript::ConfigureTimer() {
    Ptr<frameClass> timed = frame_data;
    co_await Seconds(timed->timerAmount);
    // If the player has gone on in the meantime, `frame_data` is another frame or null, and the
    // late timer must not pass that one.
    if (frame_data == timed) frame::Next();
}

// Frames that open a popup

static Ptr<RewardShowData> GiftOfLesson(int itemID) {
    constexpr int YOURS_TO_KEEP = 20489;
    auto gift = New<RewardShowData>();
    // One piece of the item is shown, unless the player owns it already; then the player's own
    // record takes its place.
    gift->sInventoryData->ItemID = itemID;
    gift->sInventoryData->Amount = 1;
    if (auto owned = UserData::dInventoryDatas->GetDataByItemID(itemID)) gift->sInventoryData = owned;
    gift->sGetMessage = ResManagerMessage::GetMsg(YOURS_TO_KEEP);
    // An item with this effect stands for a hero, whose id is in its first parameter, so the
    // hero's data goes along with it.
    if (auto item = RowOf<DataItem_Item>(itemID); item && item->excelData.system_efx == "Cash_hero") {
        gift->sHeroData = UserData::dHeroDatas->GetDataByHeroID(item->excelData.system_efx_param1);
        gift->bSkipHeroReward = false;
    }
    return gift;
}

Routine LessonDirectorScript::OpenPopup() {
    constexpr float FADE_SECONDS = 2;
    Ptr<frameClass> opener = frame_data;
    auto goOn = Safe([this, opener](SSController&) {
        // The popup may close after its frame has been left; only the frame that opened it is
        // passed.
        if (frame_data == opener) GoStoryNext();
    });
    // The first that is set wins: with a story of 3 and a reward of 20, only the story opens.
    if (opener->story_Index >= 1) {
        SSSceneManager::PopUp("ZiVuriPopup_Story", List{opener->story_Index, false, Value(), 0}, {}, goOn);
    } else if (opener->reward_Item >= 1) {
        SSSceneManager::PopUp("ZiVuriPopup_GetRune", List{GiftOfLesson(opener->reward_Item), true, Value()},
                              {}, goOn);
    } else {
        Ptr<RunningRoutine> fade;
        if (opener->popup_Story == OPENING)
            fade = SSSceneManager::StartMotionFadeOut(sceneName, FADE_SECONDS);
        while (fade && fade->IsRunning()) co_await NextFrame();
        SSSceneManager::PopUp("ZiVuriPopup_TutorialStory", List{opener->popup_Story, Value()}, {}, goOn);
    }
}

// While a frame lasts

bool LessonDirectorScript::ChangePostion() {
    frameClass& shown = *frame_data;
    if (!uiCanvasTutorial) return false;
    // The result is ignored here, as only the target decides whether the step can go on.
    for (auto& item : shown.exceptionsList) Lifting::SubItemPosition(item);
    if (shown.targetItem) {
        auto isTheSame = [&](Ref<Object> target) {
            // The name is compared too, since a list may use the same cell for another entry and
            // rename it.
            return target && target->ActiveInScene() && target->Name() == shown.targetItem->target_name;
        };
        if (!Lifting::SubItemPosition(*shown.targetItem)) return false;
        if (!isTheSame(shown.Target()) && !FindTargetAgain()) return false;
        if (shown.detectUIButtonClicks && !shown.detectUIButtonClicks->CanBeUsed()) return false;
        if (shown.detectUIToggleClicks && !shown.detectUIToggleClicks->CanBeUsed()) return false;
        if (arrowUI->ActiveSelf()) LDArrow::PointArrow(*arrowUI, *shown.Target(), shown);
    }
    PlaceText();
    return true;
}

/// A list that is drawn anew gives the name to another of its cells.
bool LessonDirectorScript::FindTargetAgain() {
    TutorialItemOrder& item = *frame_data->targetItem;
    // Searches under `before_trans`, the parent that the item had before it was lifted.
    Ref<Object> found = FindChildByName(item.before_trans, item.target_name, true, true);
    if (!found) {
        LogWarning(
            Format("*** Warning, name={0}, ChangePostion() #1 null == target_trans, sceneRootName={1}, "
                   "target_name={2}",
                   GetObject().Name(), sceneRootName, item.target_name));
        return false;
    }
    // Must come before the target changes, while the frame still holds the old button and toggle.
    // DetectClicks then finds the new ones, and ConfigureTarget listens to them.
    RemoveLDListener();
    item.target_trans = found;
    frame_data->DetectClicks();
    ConfigureTarget();
    OutlineTarget();
    return true;
}

// A frame ends

void LessonDirectorScript::GoStoryNext() {
    frame::Next();
}

void LessonDirectorScript::OnTouchedAnywhere() {
    // While the text is still being typed, the first touch only completes it, and the next one
    // goes on.
    bool wasTyping = frame_data->useText && storyTextUI && storyTextUI->FinishTyping();
    if (!wasTyping) GoStoryNext();
}

void LessonDirectorScript::OnToggled(bool isOn) {
    // Switching off does not count as following the step.
    if (isOn) frame::Next();
}

void LessonDirectorScript::RemoveLDListener() {
    frameClass& shown = *frame_data;
    // The controls belong to the game's own screens and stay there after the frame. A listener
    // left behind would let a later press pass some other frame.
    if (shown.detectUIButtonClicks)
        shown.detectUIButtonClicks->click.Remove(this, &LessonDirectorScript::GoStoryNext);
    if (shown.detectUIToggleClicks)
        shown.detectUIToggleClicks->change.Remove(this, &LessonDirectorScript::OnToggled);
    if (m_outline) m_outline->GetObject().Remove(m_outline);
}

void LessonDirectorScript::TearDownFrame() {
    frameClass& shown = *frame_data;
    RemoveLDListener();
    // The reverse of the lifting: the target was lifted last and goes back first, then the others
    // from last to first.
    if (shown.targetItem) Lifting::ItemOrder_Stop(*shown.targetItem);
    for (auto item = shown.exceptionsList.rbegin(); item != shown.exceptionsList.rend(); ++item) {
        if (IsQuestShortcut(*item))
            SetUI_ButtonInteractable(FindChildByComponent<Button>(item->target_trans), true);
        Lifting::ItemOrder_Stop(*item);
    }
    // Only now may the list scroll again, when its cell is back.
    shown.LetListMove(true);
}
