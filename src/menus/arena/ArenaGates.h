#pragma once

class Component;

/// What several screens of the arena ask and do. The questions tell the player what stands in the way.
namespace ArenaGates {

bool IsSeasonOpen();  // not while a season is counted: the player is then led to the world map
bool IsOpen();        // nor shortly before a week ends
bool MayAttack();     // nor without a ticket

/// Other opponents: for crystals, or for nothing when their time has come.
void RefreshOpponents(Component* owner, bool asksWhenFree = false);
void AskToRefresh(Component* owner);  // after all were beaten

void ShowHelp();
void ShowAllClearReward();  // what the player's grade may give

}  // namespace ArenaGates
