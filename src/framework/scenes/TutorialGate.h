#pragma once
#include <string>

class Element;
class SSController;

/// What screens ask of the tutorial, which stands in a later room and answers there.
namespace TutorialGate {

bool IsShowTutorial();  // a step is being played: only what it points at may be pressed
bool IsAtBackButton();  // and that is the back button
bool IsWaitTutorial();  // a step is being played or is about to begin, or a scene must not be left
bool IsTutorialComplete(int ld_index);
int CurrentTutorialIndex();  // 0 when none is played
/// Whether a step is being played that points at something else: a press on this element is then ignored.
bool Skip_CheckTutorial(const Element& element);
std::string TargetOfStep();  // the name or path of what the step points at; empty when nothing
/// For the log: "tutorial_Index=1, sceneName=Scene, targetName=Object, parentName=Object"; empty when no step
/// that points at something is being played.
std::string DescribeStep();

/// Begins the step that is due in this scene, if any, and then sets the scene's `IsCheckTutorial`. Every
/// `SSController` does it when it has opened, and a `UITabControl` for "Scene/Page" when its tab changes.
void CheckTutorial(const std::string& sceneName, SSController& objScene);
void StopTutorial();  // the step that is being played, if any, without finishing it

}  // namespace TutorialGate
