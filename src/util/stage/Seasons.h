#pragma once
#include <string>

/// The modes that run in seasons, counted from an origin in the tuning table. Client and server must come to
/// the same numbers, so these take the time as an argument. Times are GMT seconds.
namespace Seasons {

struct Season {
    int number = 0;  // 0 until the origin
    int end = 0;     // its last second
};

Season Arena(int now);
Season ArenaWeek(int now);  // ends with the weekly reward
Season Labyrinth(int now);
Season ThrowEvent(int now);

int ArenaBuffWeek(int now);              // row of the heroes who fight better
int GuildRaidReward(int nCSN, int now);  // group of the added rewards
int Weekday(int now);                    // in the player's region; 0 is Sunday
int GuildDungeonArea(int now);           // 0 at the weekend

}  // namespace Seasons

/// The same, now. Around the end of a season the server settles its rewards: `check…RewardCalulate` are the
/// seconds for which the mode stays shut before that (0: it is open), `check…Calculate` whether the end is
/// near, on either side.
namespace UtilFunction {

void GetArenaWeekRewardCalcurateTime(int& nRewardTime);
void GetArenaEndSeasonTime(int& nSeasonNum, int& nEndSeasonTime);
int checkArenaRewardCalulate();
bool checkArenaCalculate();
int GetArenaWeekHeroBuffCurrentWeek();

void GetLabyrinthEndSeasonTime(int& nSeasonNum, int& nEndSeasonTime);
int checkLabyrinthRewardCalulate();
bool checkLabyrinthcalculate();
bool checkLabyrinthReset();  // the player's run is of another season

int GetThrowEventSeason();
int GetThrowEventSeasonFromEventStartTime();  // in which the running event began; 0 when none runs
void GetThrowEventEndSeasonTime(int& nSeasonNum, int& nEndSeasonTime);
void GetThrowEventWeekRewardCalcurateTime(int& nRewardTime);
int checkThrowEventRewardCalulate();
bool checkThrowEventCalculate();

// The server says when the tower begins anew.
bool checkTowerStageCalculate(int nResetTime);
bool checkEndTowerStage(int nResetTime);

int GetGuildDungeonArea(int nOffsetDay);
bool CheckEndGuildDungeon(int nStageIndex);  // a stage of the guild dungeon of another day
int GetGuildRaidWeekReward(int nCSN);

int GetSpecialDungeonDay();  // 0 is Sunday
std::string GetSpectialDungeonMidnightRemainTime();
int GetWeekNumber(int year, int month, int day);  // in its year, from 1; weeks begin on Sunday

}  // namespace UtilFunction
