#pragma once
#include "engine/sound/Sound.h"
#include "menus/tutorial/engine/LessonFrames.h"

class Outline;
class SSController;

/// Shows the frames of a tutorial over a screen: the dark, the target above it, arrow, icon and bubble.
/// Whoever drives it names the scene and a canvas, calls `GenerateMissingComponents`, fills `myTutorials`,
/// and goes on with LessonDirector.h.
class LessonDirectorScript : public Component {
public:
    static constexpr char OPENING[] = "TutorialStory_Opening_Animation2";

    void GenerateMissingComponents();
    /// Keeps the overlay on its target, late in every frame. False when that is gone, or cannot be pressed.
    bool ChangePostion();

    void CreateTutorial();
    void DeleteTutorial(int tutorialId);
    void AddFrame(int tutorialId);
    void RemoveFrame(int tutorialId, int frameId);

    // For the controls.
    void UpdateData();
    void SetUpFrame(bool ordersItems);
    void PassEmptyFrame();
    void TearDownFrame();
    void ClearTutorials();  // and hides the overlay

    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

    int tutorial_Index = 0;
    std::string sceneName, sceneRootName;  // "Scene/Page" and "Scene"
    Ref<SSController> sceneObject;
    Ref<Object> uiCanvasTutorial;  // holds the pieces
    TutorialItemPrefabs ldPrefabs;
    bool isValid = false, skipEffects = false, enable_logs = false, save_progress = false;

    std::vector<Ptr<tutorialClass>> myTutorials;
    Ptr<tutorialClass> tutorial_data;  // these two: what is played, or empty
    Ptr<frameClass> frame_data;

private:
    void ConfigureItemsOrder();
    void ConfigureBackground();
    void ConfigureTarget();
    void RemoveLDListener();
    void ConfigureIcon();
    void OutlineTarget();
    void ConfigureArrow();
    void ConfigureText();
    void PlaceText();
    void ConfigureAudio();
    Routine ConfigureTimer();

    Routine OpenPopup();
    bool FindTargetAgain();
    void GoStoryNext();
    void OnTouchedAnywhere();
    void OnToggled(bool isOn);

    Ref<Object> darkBackgroundUI, emptyBackgroundUI, arrowUI, iconUI;
    Ref<UIStoryText> storyTextUI;
    Ref<Outline> m_outline;
    Ptr<Sound> m_sound;
    glm::vec4 m_placedBy{0};  // where the target was, and how large the canvas, when the bubble was placed
};
