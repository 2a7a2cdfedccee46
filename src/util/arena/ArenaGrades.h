#pragma once
#include "data/stage/arena/DataStage_Arena_Rank_Reward.h"

using ArenaGrade = Ptr<const DataStage_Arena_Rank_Reward::groupData>;

// The grades of the arena. Both sides reckon with these.

ArenaGrade ArenaGradeOf(int points, int masterGradeRatio);
bool IsMasterGrade(const ArenaGrade& grade);  // it also asks for a place among the masters
bool IsMasterScore(int points);
/// A master's place among so many, in thousandths: 0 is the top. 1000 for who is none.
int MasterGradeRatio(int points, int ranking, int masters);
