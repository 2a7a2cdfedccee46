#pragma once
#include "state/UserData.h"

/// What the screens of the arena leave for each other.
namespace ArenaMemory {

// The lobby opens these again when the player comes back from a fight or a replay that began there.
extern UserValue<bool> s_isOpenRevengePopup, s_isOpenBattleLogScene;
bool Take(UserValue<bool>& wish);  // and forgets it

// Stored for the character.
inline constexpr char NEW_RESULTS[] =
    "UserPrefs_ArenaLobby_ResultNotice";  // defences that were not looked at
inline constexpr char PROFILE_WEEK[] = "UserPrefs_ArenaLobby_ResultProfile";  // in which it was last shown
inline constexpr char TOLD_GRADE[] = "UserPrefs_ArenaLobby_ExploreStage";  // the highest that was announced

}  // namespace ArenaMemory
