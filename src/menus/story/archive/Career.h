#pragma once
#include <string>

/// The player's long-term records, from what the client holds.
struct Career {
    static Career Now();
    static std::string Percent(int part, int whole);  // "12.50%"; of nothing, none

    int consecutiveLogins = 1, totalLogins = 1;
    int heroKinds = 0, allHeroKinds = 0, heroesOfLevel60 = 0, gradeUps = 0, skillLevels = 0;
    int runesOfLevel15 = 0, runesOfSixStars = 0;
    int stagesCleared = 0, allStages = 0;  // of the adventure
    int stars = 0;                         // of all modes
};
