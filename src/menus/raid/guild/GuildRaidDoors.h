#pragma once

/// What stands between the player and a fight in the guild's raid.
namespace GuildRaidDoors {

// Each tells the player when it is not so; a new day and a raid that is over lead home.
bool IsRaidOpen();
bool MayFight();
bool IsStanding(int stage);  // its boss

void OpenTeam(int stage);

}  // namespace GuildRaidDoors
