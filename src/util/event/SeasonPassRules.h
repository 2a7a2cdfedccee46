#pragma once

/// The season pass has a reward on two tracks for each level; the second is for those who hold its ticket.
namespace SeasonPassRules {

enum class Track { NORMAL, SPECIAL };

int ExpOf(int level);  // at which it is reached; 0 for one that does not exist

// Of the player.
bool HoldsTicket();
bool IsAtLastLevel();  // then its quests are of no more use
int ExpToLastLevel();  // that is still missing
bool HasRewardToClaim();
int NextReward(Track track);  // the level that the track pays next, reached or not

}  // namespace SeasonPassRules
