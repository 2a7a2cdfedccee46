#pragma once
#include <string>

class SSController;

/// What screens ask of the tutorial, which stands in a later room and answers there.
namespace TutorialGate {

bool IsShowTutorial();  // a step is being played: only what it points at may be pressed
bool IsAtBackButton();  // and that is the back button
/// For the log: "tutorial_Index=1, sceneName=Scene, targetName=Object, parentName=Object"; empty when no step
/// that points at something is being played.
std::string DescribeStep();

/// Begins the step that is due in this scene, if any, and then sets the scene's `IsCheckTutorial`.
void CheckTutorial(const std::string& sceneName, SSController& objScene);

}  // namespace TutorialGate
