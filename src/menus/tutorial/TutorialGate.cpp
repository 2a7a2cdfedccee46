#include "framework/scenes/TutorialGate.h"

#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"

// No tutorial is played yet, so none holds anybody up.
namespace TutorialGate {

bool IsShowTutorial() {
    return false;
}
bool IsAtBackButton() {
    return false;
}
bool IsWaitTutorial() {
    return SSSceneManager::IsWaitSceneCoroutine();
}
bool IsTutorialComplete(int /*ld_index*/) {
    return true;
}
int CurrentTutorialIndex() {
    return 0;
}
bool Skip_CheckTutorial(const Element& /*element*/) {
    return false;
}
std::string TargetOfStep() {
    return {};
}
std::string DescribeStep() {
    return {};
}
void CheckTutorial(const std::string& /*sceneName*/, SSController& objScene) {
    objScene.IsCheckTutorial = true;
}
void StopTutorial() {}

}  // namespace TutorialGate
