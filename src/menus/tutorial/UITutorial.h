#pragma once
#include <map>

#include "framework/overlays/Overlay.h"
#include "menus/tutorial/TutorialProgress.h"
#include "menus/tutorial/engine/LessonFrames.h"

class Card;
class Image;
class LessonDirectorEventsSystem;
class LessonDirectorScript;
class SSController;

/// The gate of the tutorials: whenever a scene or a page has come up, it begins the step that is due there.
/// Screens reach it through TutorialGate.h. The login makes it; before that there are no tutorials.
///
/// A step never holds the player: it is shown only on the topmost scene, and only while its target can be
/// pressed. Else it is stopped, and begins anew when its scene is on top again.
class UITutorial : public Overlay {
public:
    static Ref<UITutorial> Instance() { return Existing<UITutorial>("UITutorial"); }

    void CheckTutorial(const std::string& sceneName, SSController& objScene);
    bool IsChecking() const { return !strWaitSceneName.empty(); }
    bool IsTutorialComplete(int ld_index) const { return m_progress.IsComplete(ld_index); }
    void HideTutorial() { _screen->SetActive(false); }

    void OnEnable() override;
    void OnLateUpdate() override;

protected:
    Ref<LessonDirectorScript> ldObject;
    Ref<LessonDirectorEventsSystem> ldEvents;
    Ref<Object> _screen;   // takes all touches while a step is about to begin
    Ref<Image> m_between;  // the dark between two steps; takes none
    Ref<Object> prefab_canvasTutorial, prefab_darkBackgroundUI, prefab_emptyBackgroundUI, prefab_arrowUI,
        prefab_iconUI, prefab_storyUI, prefab_posRect;

private:
    using Step = Ptr<const TutorialProgress::Step>;
    struct Check;

    std::vector<Step> StepsDueIn(const std::string& sceneName) const;
    Routine updateTutorial(std::string sceneName, Ref<SSController> objScene);
    Routine WaitForScene(Ptr<Check> check);
    Routine WaitForFlag(Ptr<Check> check, bool SSController::* flag, std::string flagName);
    Routine TryConditions(Ptr<Check> check, Step step);
    Routine WaitForHeroCell(Ptr<Check> check);
    void StartStep(Check& check, const Step& step);
    void KeepDark();
    bool MayStepFollow() const;
    void RedrawLiftedCards();
    void CheckAgain(const std::string& sceneRootName);

    void OnTutorialSuccess(int tutorialIndex, bool isErrorSkip);
    void HandleEventManagerCheckResponseTutorial(int nResult, const List& listParams);

    TutorialProgress m_progress;
    std::string strWaitSceneName;                      // whose check is under way
    std::map<std::string, std::string> m_lastChecked;  // by scene: itself or its page, where steps were due
    std::string m_topScene;
    std::vector<Ref<Card>> m_liftedCards;
    float m_darkSeconds = 0;  // that the dark may last without a step
    bool m_hasAsked = false;  // a request since the last step
};
