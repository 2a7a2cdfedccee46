#pragma once
#include <vector>

#include "state/arena/ArenaResultData.h"

/// What the screens of the arena work out.
namespace ArenaRules {

inline constexpr int SLOTS = 4;      // heroes in a team
inline constexpr int HERALD = 9440;  // the hero who comments on fights
inline constexpr int TOWER = 9900;   // the guard tower, as a hero

/// Where the lobby's bar of ten stars begins.
int StarStepBase(int stars);

/// Which three of the star rewards a strip shows, and from how many stars on it runs.
struct StarStrip {
    int first = 0, base = 0;
    bool operator==(const StarStrip&) const = default;
};
StarStrip StarStripOf(const std::vector<int>& required, int stars);

/// The attacks that the player may still avenge, oldest first: of each attacker only the first few.
std::vector<Ptr<ArenaResultData>> RevengeTargets();

struct SeasonWeek {
    int year = 0, season = 0;  // counted within the year in which it began; 0: none has begun
    int week = 0;              // 1 or 2
    bool operator==(const SeasonWeek&) const = default;
};
SeasonWeek SeasonWeekAt(int origin, int now);

/// Rounded up to a tenth, and at least that.
float TopPercent(float percent);

/// The number of the text with which the herald comments on a fight.
int CommentOn(_tagGAME_RESULT_TYPE result, float healthLeft);

}  // namespace ArenaRules
