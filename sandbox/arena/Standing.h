#pragma once
#include "state/arena/ArenaData.h"
#include "util/arena/ArenaGrades.h"

class Account;

// How the player stands in the arena, and how weeks and seasons end.

inline constexpr int ARENA_FIRST_POINTS = 1000;

ArenaData& ArenaStanding(Account& player);
ArenaGrade OwnArenaGrade(const Account& player);
/// Refuses while a week or a season is being counted.
void NeedOpenArena();

/// What a fight brings the attacker; the defender loses as much.
int PointsOfAttack(int attackerPoints, int defenderPoints, bool isWin);
/// Also ranks the player anew, who has then earned the week's reward.
void AddArenaPoints(Account& player, int points);
int MastersOfArena(int ownPoints);
int MasterRatioOfOther(int points);
