#pragma once
#include <string>

#include "data/stage/DataStage_StageBase.h"

/// What the screens of the adventure ask about the player's way through it.
namespace Adventure {

inline constexpr int AREAS = 13, DIFFICULTIES = 3, STARS = 3;  // of a stage

/// The index of the area at that place of the world map.
constexpr int AreaIndex(int difficulty, int place) {
    return difficulty * 100 + place;
}

bool IsPassed(int stage);                // it was cleared, or there is none to clear
bool HasStar(int stage, int condition);  // in its last clear
int StarsOf(int stage);
bool HasAllStars(int area);  // also when there is no such area

std::vector<Ptr<const DataStage_StageBase::groupData>> StagesOf(int area);

std::string AreaNumberText(int place);  // "Area 3"
std::string TitleOfStoryStage(const DataStage_StageBase::Row& stage);
std::string TextOfCondition(const DataStage_StageBase::StageStarRank& star);
/// Tells that this stage opens the place of that name; empty when the tables do not know the stage.
std::string LockText(int stage, const std::string& place);
/// A toast that names the area whose stars open this one.
void TellOfStarsNeeded(int area);

/// When a new day has begun: true, and a message that leads to the home screen.
bool MustGoHome();

}  // namespace Adventure
