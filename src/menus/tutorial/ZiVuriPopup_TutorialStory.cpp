/*
 * Shows one named template inside a popup, and tells whoever opened it when it closes. OnSet takes
 * the name and the handler, DrawTutorialStory puts the template under `tutorialBase`, and its
 * "CloseButton", like the back key, leads to OnCloseButton. The opening differs: the back key is
 * ignored, and a component on the template itself waits for the animator and then calls the
 * popup's OnCloseButton. That component also changes the music and hides the menu, and undoes both
 * when it is disabled.
 */
#include "data/ResManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/AppState.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"
#include "framework/motions/SSuGUIScaleAnimation.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/Region.h"
#include "framework/values/Callback.h"
#include "menus/tutorial/engine/LessonDirectorScript.h"

using namespace UtilFunction;

/// Shows a presentation of content/templates/tutorial/: the opening, a new area, something that has been
/// unlocked. Opened with the template's name, and perhaps a `CallbackValue<>` for when the player closes it.
class ZiVuriPopup_TutorialStory : public SSController {
public:
    void OnSet(const Value& data) override;
    void OnKeyBack() override;
    void OnCloseButton();

protected:
    Ref<Object> tutorialBase;
    Ref<SSuGUIScaleAnimation> animation;

private:
    bool IsOpening() const { return prefabName == LessonDirectorScript::OPENING; }
    void DrawTutorialStory();
    void Warn(int fault) {
        LogWarning(Format("*** Warning{0}::DrawTutorialStory() #{1}", GetObject().Name(), fault));
    }

    std::string prefabName;
    Ptr<CallbackValue<>> m_ClickHandler;
};

COMPONENT(ZiVuriPopup_TutorialStory, SSController)
FIELDS(tutorialBase, animation) NEEDS(tutorialBase, animation);

// Data that is not a list leaves the name and the handler as they were, and the template is drawn
// anew all the same.
void ZiVuriPopup_TutorialStory::OnSet(const Value& data) {
    SSController::OnSet(data);
    if (data.Is<List>()) {
        prefabName = Param(data, 0, prefabName);
        m_ClickHandler = Param<Ptr<CallbackValue<>>>(data, 1);
    }
    // The opening comes up without the scale animation, so its resting offset and full scale have
    // to be set by hand.
    animation->SetEnabled(!IsOpening());
    if (IsOpening()) {
        animation->SetOffset({0, 0});
        animation->GetObject().SetScale(glm::vec3(1));
    }
    DrawTutorialStory();
}

void ZiVuriPopup_TutorialStory::DrawTutorialStory() {
    // The number in the log tells the faults apart: 1 for an empty name, 2 for a name without a
    // template, 4 for a template without a "CloseButton".
    enum { NO_NAME = 1, NO_TEMPLATE, NO_BUTTON = 4 };
    // The former template goes first, so a second OnSet does not put two on top of each other.
    DestroyChild(tutorialBase, true);
    Ref<Object> prefab = ResManager::GetResPrefab(prefabName);
    if (!prefab) {
        Warn(prefabName.empty() ? NO_NAME : NO_TEMPLATE);
        // With nothing to show the popup closes itself, and the handler is called as after any
        // other close.
        return OnCloseButton();
    }
    Ref<Button> close = FindChildByNameComponent<Button>(AddChild(tutorialBase, prefab, true), "CloseButton");
    if (!close) return Warn(NO_BUTTON);
    close->click.Add(this, &ZiVuriPopup_TutorialStory::OnCloseButton);
}

void ZiVuriPopup_TutorialStory::OnKeyBack() {
    if (!IsOpening()) OnCloseButton();
}

void ZiVuriPopup_TutorialStory::OnCloseButton() {
    // Taking the handler out of the field means that a second close cannot call it again. It also
    // keeps it in a local, so nothing of this object is needed once the scene has been closed.
    auto handler = std::exchange(m_ClickHandler, nullptr);
    SSSceneManager::CheckSceneClose(GetObject().Name(), false);
    if (handler) handler->call();
}

/// On the template of the opening: plays it with its music, and closes the popup at its end.
class ZiVuriPopup_TutorialStory_OpeningAnim : public Component {
public:
    void OnStart() override;
    void OnDisable() override;

protected:
    std::string m_bgm = "bgm_intro_ss02_kr", m_globalBgm = "bgm_intro_ss02_jp_vox";

private:
    Routine WaitEffectOpening(Ref<Animator> animator, Ref<ZiVuriPopup_TutorialStory> popup);
};

COMPONENT(ZiVuriPopup_TutorialStory_OpeningAnim, Component) FIELDS(m_bgm, m_globalBgm);

void ZiVuriPopup_TutorialStory_OpeningAnim::OnStart() {
    SSSceneManager::Audio_PlayMusic(Region_Server() == "kr" ? m_bgm : m_globalBgm, false);
    auto animator = GetObject().Get<Animator>();
    auto popup = GetObject().FindAbove<ZiVuriPopup_TutorialStory>();
    // Without an animator or a popup above it the music still plays, but no routine runs to close
    // the popup.
    if (animator && popup) StartRoutine(WaitEffectOpening(animator, popup));
}

Routine ZiVuriPopup_TutorialStory_OpeningAnim::WaitEffectOpening(Ref<Animator> animator,
                                                                 Ref<ZiVuriPopup_TutorialStory> popup) {
    constexpr float LONGEST = 180;
    SSSceneManager::HideMenu();
    animator->SetTrigger("Start");
    // Waits for the "Finish" state, but for 180 seconds at most, so an animator that never gets
    // there cannot hold the player. In that case "Skip" is triggered, and the popup closes either
    // way.
    for (float played = 0; animator->StateTag() != "Finish" && played < LONGEST; played += Clock::Delta())
        co_await NextFrame();
    if (animator->StateTag() != "Finish") animator->SetTrigger("Skip");
    popup->OnCloseButton();
}

// Runs as well when the popup goes before the animation has ended, so the menu that the routine
// has hidden comes back in that case too.
void ZiVuriPopup_TutorialStory_OpeningAnim::OnDisable() {
    if (isShuttingDown()) return;
    SSSceneManager::Audio_BeforeMusic();
    SSSceneManager::ShowMenu();
}
