#pragma once
#include "battle/field/PlayerBase.h"

/// The teams of stages, dungeons, towers, the labyrinth and the guild raid: the player's deck against the
/// monsters of the tables.
namespace StageTeams {

void FirstRoundCreateHero();
/// For a later round, on its map: the survivors start anew, against its monsters.
void NextRoundCreateHero();

/// The stage's deck on its starting places, with the friend who helps.
void PlaceOwnTeam();
/// The monsters of `Monsters::CreateMonsterHero`, with their drops.
void PlaceMonsters(bool isFirstRound);

}  // namespace StageTeams
