#pragma once
#include <string>
#include <vector>

#include "data/raid/DataRaid_RaidBoss_Grade.h"
#include "state/Defaults.h"

struct HeroData;

/// The boss raid has an area for each element, and grades for the scores against its boss.
namespace BossRaids {

inline constexpr int ROOT_AREA = _tagDEFAULT::BOSS_RAID_ROOT_INDEX;  // a boss's area is this and its element
inline constexpr int ELEMENTS = 5;

using Grade = Ptr<const DataRaid_RaidBoss_Grade::groupData>;

std::vector<Grade> GradesOf(int element);    // the highest first
Grade GradeOfScore(int element, int score);  // empty below the lowest

// Of the player, today.
bool HasFought(const HeroData& hero);  // its kind has, and may not again
int FightsLeft();                      // for which there are heroes, whatever the tickets

std::string GetGradeImageName(int gradeIndex);  // for a grade that names no picture of its own
std::string PictureOf(const Grade& grade);      // without a grade, that of no score at all

}  // namespace BossRaids
