/*
 * Works out the seasons, weeks and days of the game's modes from the time and the tuning table.
 * SeasonAt does the arithmetic, and the functions in Seasons give it their origin, length and cap.
 * Those in UtilFunction pass in the current time. SecondsShut, IsNearAnEnd and Tell take a season
 * function as an argument, so the modes share one set of rules.
 */
#include "util/stage/Seasons.h"

#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "data/stage/arena/DataStage_Arena_Week_Buff.h"
#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"

namespace Seasons {

namespace {

constexpr int FORTNIGHT = 2 * A_WEEK;
// The servers count no further.
constexpr int MOST_SEASONS = 400, MOST_EVENT_SEASONS = 500;

// Rounds up, so a season includes its end but not its origin. With origin 1000 and length 100, the
// times 1001 and 1100 both give number 1 and end 1100, while 1101 gives number 2. Up to the origin
// the number is 0 and the end is the origin itself. Once the cap is reached the end no longer
// moves and falls into the past.
Season SeasonAt(int64_t now, std::string_view originKey, int length, int most) {
    int64_t origin = Tuning(originKey);
    int64_t number = 0;
    // The length may come from the tuning table, and one below 1 must not reach the division; it
    // gives the cap instead.
    if (now > origin)
        number = length < 1 ? most : std::min<int64_t>((now - origin + length - 1) / length, most);
    return {static_cast<int>(number), static_cast<int>(origin + number * length)};
}

int SecondsShut(Season (*seasonAt)(int), std::string_view shutKey) {
    int now = UtilFunction::GetNowGmTimeSecond();
    int left = seasonAt(now).end - now;
    // With 600 seconds in the tuning and an end at 5000, the time 4500 gives 500 and 4300 gives 0.
    // At 5000 itself the result is 0 too.
    return left > 0 && left <= Tuning(shutKey) ? left : 0;
}

bool IsNearAnEnd(Season (*seasonAt)(int), int length, std::string_view nearKey) {
    int now = UtilFunction::GetNowGmTimeSecond();
    // Taking the length off gives the distance to the previous end: 10 seconds after a change,
    // left - length is -10. The difference is taken in 64 bits so that it can't overflow.
    int64_t left = int64_t{seasonAt(now).end} - now;
    return std::min(std::abs(left), std::abs(left - length)) <= Tuning(nearKey);
}

void Tell(Season (*seasonAt)(int), int& number, int& end) {
    Season season = seasonAt(UtilFunction::GetNowGmTimeSecond());
    number = season.number;
    end = season.end;
}

}  // namespace

Season Arena(int now) {
    return SeasonAt(now, "c_arena_origin_time", FORTNIGHT, MOST_SEASONS);
}
// Shares the arena's origin, so every second week ends together with an arena season, until the
// cap on weeks is reached.
Season ArenaWeek(int now) {
    return SeasonAt(now, "c_arena_origin_time", A_WEEK, MOST_SEASONS);
}
Season Labyrinth(int now) {
    return SeasonAt(now, "c_labyrinth_origin_time", FORTNIGHT, MOST_SEASONS);
}
Season ThrowEvent(int now) {
    return SeasonAt(now, "c_event_throw_start_time", Tuning("c_event_throw_season_term"), MOST_EVENT_SEASONS);
}

int ArenaBuffWeek(int now) {
    int weeks = (now - Tuning("c_arena_week_buff_origin_time")) / A_WEEK;
    int rows = DataStage_Arena_Week_Buff::Instance()->GetReourceCount();
    // The rows are gone through in turn: with 4 rows, 3 full weeks give row 4 and 4 weeks give row
    // 1 again. The remainder is left out for 0 or less, so a time several weeks before the origin
    // gives a result below 1.
    return (weeks > 0 && rows > 0 ? weeks % rows : weeks) + 1;
}

int GuildRaidReward(int nCSN, int now) {
    constexpr int GROUPS = 24;
    // The group moves on by one each week until the cap: nCSN 30 in week 5 gives 35 % 24 = 11.
    return (nCSN + SeasonAt(now, "c_arena_origin_time", A_WEEK, MOST_EVENT_SEASONS).number) % GROUPS;
}

int Weekday(int now) {
    // The region's hours are added before the day is taken, so the day changes by the region's
    // clock and not at midnight GMT.
    return DateTime::FromSeconds(int64_t{now} + UtilFunction::GetResionSeasonInitOffSetTime() * AN_HOUR)
        .DayOfWeek();
}

int GuildDungeonArea(int now) {
    constexpr int ROOT_AREA = 80000, MONDAY = 1, FRIDAY = 5;
    int day = Weekday(now);
    // Wednesday, day 3, gives area 80003.
    return day >= MONDAY && day <= FRIDAY ? ROOT_AREA + day : 0;
}

}  // namespace Seasons

namespace UtilFunction {

void GetArenaWeekRewardCalcurateTime(int& nRewardTime) {
    nRewardTime = Seasons::ArenaWeek(GetNowGmTimeSecond()).end;
}
void GetArenaEndSeasonTime(int& nSeasonNum, int& nEndSeasonTime) {
    Seasons::Tell(Seasons::Arena, nSeasonNum, nEndSeasonTime);
}
int checkArenaRewardCalulate() {
    return Seasons::SecondsShut(Seasons::ArenaWeek, "c_arena_shutdown_time");
}
bool checkArenaCalculate() {
    return Seasons::IsNearAnEnd(Seasons::Arena, Seasons::FORTNIGHT, "c_arena_calculate_time");
}
int GetArenaWeekHeroBuffCurrentWeek() {
    return Seasons::ArenaBuffWeek(GetNowGmTimeSecond());
}

void GetLabyrinthEndSeasonTime(int& nSeasonNum, int& nEndSeasonTime) {
    Seasons::Tell(Seasons::Labyrinth, nSeasonNum, nEndSeasonTime);
}
int checkLabyrinthRewardCalulate() {
    return Seasons::SecondsShut(Seasons::Labyrinth, "c_labyrinth_shutdown_time");
}
bool checkLabyrinthcalculate() {
    return Seasons::IsNearAnEnd(Seasons::Labyrinth, Seasons::FORTNIGHT, "c_labyrinth_calculate_time");
}
bool checkLabyrinthReset() {
    return UserData::sLabyrinthData->nSeason != Seasons::Labyrinth(GetNowGmTimeSecond()).number;
}

int GetThrowEventSeason() {
    return Seasons::ThrowEvent(GetNowGmTimeSecond()).number;
}
int GetThrowEventSeasonFromEventStartTime() {
    auto event = UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_SNOW);
    return event ? Seasons::ThrowEvent(event->nStartDate).number : 0;
}
void GetThrowEventEndSeasonTime(int& nSeasonNum, int& nEndSeasonTime) {
    Seasons::Tell(Seasons::ThrowEvent, nSeasonNum, nEndSeasonTime);
}
void GetThrowEventWeekRewardCalcurateTime(int& nRewardTime) {
    nRewardTime = Seasons::ThrowEvent(GetNowGmTimeSecond()).end;
}
// Goes by the arena's shutdown key, so a change to that value moves both modes.
int checkThrowEventRewardCalulate() {
    return Seasons::SecondsShut(Seasons::ThrowEvent, "c_arena_shutdown_time");
}
bool checkThrowEventCalculate() {
    return Seasons::IsNearAnEnd(Seasons::ThrowEvent, A_WEEK, "c_arena_calculate_time");
}

// Uses the arena's tuning value as well, but a distance of exactly that value no longer counts as
// near.
bool checkTowerStageCalculate(int nResetTime) {
    return std::abs(int64_t{nResetTime} - GetNowGmTimeSecond()) < Tuning("c_arena_calculate_time");
}
bool checkEndTowerStage(int nResetTime) {
    return nResetTime < GetNowGmTimeSecond();
}

int GetGuildDungeonArea(int nOffsetDay) {
    return Seasons::GuildDungeonArea(GetNowGmTimeSecond() + nOffsetDay * A_DAY);
}

bool CheckEndGuildDungeon(int nStageIndex) {
    auto stage = DataStage_StageBase::Instance()->GetResource(nStageIndex);
    auto area = AreaOfStage(stage);
    // A stage without an area, or of another mode, has no day to compare and so never counts as
    // ended.
    if (!area || area->eAreaModeType != AreaModeType::GuildDungeon) return false;
    return area->excelData.prev_stage != Seasons::Weekday(GetNowGmTimeSecond());  // that column holds its day
}

int GetGuildRaidWeekReward(int nCSN) {
    return Seasons::GuildRaidReward(nCSN, GetNowGmTimeSecond());
}

int GetSpecialDungeonDay() {
    return GetNowGmTimeAddHour(0, GetResionOffSetTime()).DayOfWeek();
}
std::string GetSpectialDungeonMidnightRemainTime() {
    return GetMidnightRemainTime();
}

int GetWeekNumber(int year, int month, int day) {
    DateTime newYear{year};
    int64_t days = (DateTime{year, month, day}.Seconds() - newYear.Seconds()) / A_DAY;
    // Adding the weekday of New Year makes the weeks break on Sundays. If 1 January is a Wednesday
    // (3), Saturday the 4th gives (3 + 3) / 7 + 1 = 1 and Sunday the 5th gives (4 + 3) / 7 + 1 =
    // 2.
    return static_cast<int>(days + newYear.DayOfWeek()) / 7 + 1;
}

}  // namespace UtilFunction
