#pragma once
#include <string>

#include "engine/objects/Component.h"
#include "state/stage/GameResult.h"

/// The ways out of a battle, and what stands in them. For the control bar and the pause popup.
namespace BattleExits {

// The stage whose first victory opens the settings.
constexpr int OPENS_SETTINGS = 100103;

// Texts that name the stage that must be won first.
constexpr int AUTO_IS_LOCKED = 20579, MENU_IS_LOCKED = 20590;

bool IsLiveArenaStage();
bool IsRunning();  // begun, and its round is not over
bool IsArranging();
bool CanBeLeft();  // either, or a round is being announced

void ToastLocked(int text, int stage);
std::string GiveUpQuestion();  // it says what becomes of this battle

/// The light of the map, as it was before anything dimmed it.
void RestoreLight();
/// For a popup that never waits for game time: nothing moves, so nothing is drawn anew beneath it.
void Hold();
void Resume();  // after it
void GiveUp(_tagGAME_RESULT_TYPE result);
void LeaveTraining();  // the server knows nothing of it
void ToggleChat();

}  // namespace BattleExits
