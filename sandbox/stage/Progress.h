#pragma once
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageClearGrade.h"

class Account;

/// The stars of the stages that the player has won.
const StageClearGrades& ClearedStages(const Account& player);
bool IsCleared(const Account& player, int stage);
int StarsInArea(const Account& player, int area);

/// Keeps the grade, and moves the player on along the stage's line; in the adventure also its furthest stage
/// and area.
void NoteClear(Account& player, const Ptr<StageClearGrade>& grade);
/// With all three stars: for samples and tests.
void ClearStage(Account& player, int stage);
