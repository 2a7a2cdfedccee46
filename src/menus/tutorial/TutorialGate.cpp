/*
 * Answers questions about the tutorial step that is playing, and passes on requests to check a
 * scene or to stop. It keeps no state: the answers come from tutorial::Now() and from the
 * UITutorial instance. Questions about the target go through Target(), which is null while nothing
 * plays, so they then yield false or an empty string.
 */
#include "framework/scenes/TutorialGate.h"

#include "engine/base/Format.h"
#include "framework/elements/Element.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/tutorial/UITutorial.h"
#include "menus/tutorial/engine/LessonDirector.h"
#include "menus/tutorial/engine/LessonDirectorScript.h"

using namespace Quillmark::LessonDirector;

namespace TutorialGate {

static Ref<Object> Target() {
    return IsShowTutorial() ? tutorial::Now().ldObject->frame_data->Target() : nullptr;
}

bool IsShowTutorial() {
    return tutorial::Now().isPlaying;
}

bool IsAtBackButton() {
    return TargetOfStep() == "BackButton";
}

// Also true before a step shows, while its check runs or a scene is still changing.
bool IsWaitTutorial() {
    Ref<UITutorial> gate = UITutorial::Instance();
    return IsShowTutorial() || (gate && gate->IsChecking()) || SSSceneManager::IsWaitSceneCoroutine();
}

bool IsTutorialComplete(int ld_index) {
    Ref<UITutorial> gate = UITutorial::Instance();
    // With no UITutorial there is nothing to wait for, so each index counts as complete.
    return !gate || gate->IsTutorialComplete(ld_index);
}

int CurrentTutorialIndex() {
    return IsShowTutorial() ? tutorial::Now().ldObject->tutorial_Index : 0;
}

// True just for an element other than the target of the step; without a target, or for an empty
// element, it is false.
bool Skip_CheckTutorial(const Element& element) {
    return element && Target() && element.Get() != Target().Get();
}

std::string TargetOfStep() {
    return Target() ? Target()->Name() : "";
}

std::string DescribeStep() {
    if (!Target()) return {};
    return Format("tutorial_Index={0}, sceneName={1}, targetName={2}, parentName={3}", CurrentTutorialIndex(),
                  tutorial::Now().ldObject->sceneName, Target()->Name(), Target()->Parent()->Name());
}

void CheckTutorial(const std::string& sceneName, SSController& objScene) {
    if (Ref<UITutorial> gate = UITutorial::Instance()) return gate->CheckTutorial(sceneName, objScene);
    // No check will run without the gate, so the flag that a check raises at its end is raised
    // here at once.
    objScene.IsCheckTutorial = true;
}

void StopTutorial() {
    tutorial::Stop(false);
}

}  // namespace TutorialGate
