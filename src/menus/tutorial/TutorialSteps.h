#pragma once
#include "data/quest/DataQuest_Tutorial.h"
#include "menus/tutorial/engine/LessonFrames.h"

/// What the columns of a row of `DataQuest_Tutorial` mean.
namespace TutorialSteps {

using Method = DataQuest_Tutorial::stMethodData;

/// Below 0 when the condition does not hold. Else the number of a hero's cell, or seconds to wait, or 0.
int CheckBeforeMethod(const Method& methodData, Object& scene);

/// Whether its target stands in the top bar, and not in its scene.
bool IsOfMenu(const DataQuest_Tutorial::Row& row);
/// Empty, with an error in the log, when its target is not there. `heroCell` stands in for "HeroItem_000".
Ptr<frameClass> BuildFrame(const DataQuest_Tutorial::Row& row, Object& scene, int heroCell);

/// The screen that follows a step; false when none has opened.
bool OpenShortcut(const Method& shortcutData);

}  // namespace TutorialSteps
