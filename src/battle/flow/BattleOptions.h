#pragma once
#include "data/quest/DataQuest_TutorialBE_New.h"

/// The speed and the camera that the player has chosen, and what a battle has to tell a beginner.
namespace BattleOptions {

// As they are stored for the character, into the `GameManager`.
void LoadGameSpeed();
void LoadCameraMoving();

/// Sets the time scale by the `GameManager`'s speed, or by what the mode or the player's progress allows.
void UpdateGameSpeed();
void UpdateIngameCameraMoving();

/// The lesson that is due in this round, or none.
Ptr<const DataQuest_TutorialBE_New::groupData> GetIngameTutorial();
/// The stage's tip for this round.
void runDrawIngameTip();

/// Lays the light of the map's theme over the units.
void ChangeEnvTheme();

}  // namespace BattleOptions
