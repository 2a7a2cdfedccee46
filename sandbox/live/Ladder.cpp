/*
 * Keeps the player's record in the live arena and places it among the other players. The season
 * comes from the event calendar, and OwnRecord starts the record anew when the season's number has
 * changed, so callers should get the record there. PointsOf puts the others on the scale of the
 * player's points, on which OwnRank, RivalFor and Ranking all rely. Ranking expects the entry that
 * OwnRank has made. The hall of honour is not stored, but worked out from the numbers of past
 * seasons.
 */
#include "sandbox/live/Ladder.h"

#include "sandbox/account/Character.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"

namespace Ladder {
namespace {

constexpr int SEASON_WEEKS = 4;

/// Its number is its first value.
GMEventData& RunSeason(EventCalendar& calendar, _tagGMEVENT_TYPE type) {
    constexpr int SEASONS_BEFORE_THE_FIRST = 680;
    GMEventData& season = calendar.Run(type, SEASON_WEEKS);
    // A start at 1700000000 lies in the 702nd span of four weeks, which makes it season 22. Starts
    // too early for a positive number count as season 1.
    season.nValue1 = std::max(1, season.nStartDate / (SEASON_WEEKS * A_WEEK) - SEASONS_BEFORE_THE_FIRST);
    return season;
}

Ptr<GMEventData> PresentSeason() {
    EventCalendar calendar;
    return &RunSeason(calendar, _tagGMEVENT_TYPE::EVENTPAGE_REALTIME_ARENA);
}

int DuelsOf(const RealTimePVPData& record) {
    return record.nWinCount + record.nLoseCount + record.nDrawCount;
}

// Places follow the order of the list, so this comes after all sorting, inserting and cutting.
void NumberPlaces(RankingDatas& ranking) {
    for (int place = 1; auto& rank : ranking.Datas) rank->nNum = rank->nRanking = place++;
}

}  // namespace

RealTimePVPData& OwnRecord(Account& player) {
    RealTimePVPData& record = player.Part<RealTimePVPData>();
    auto season = PresentSeason();
    if (record.nSeason == season->nValue1) return record;
    // This looks at the old season's number and so must come before the next line. A record that
    // has never had a season is new, and no change is reported for it.
    record.nUpdateType = record.nSeason > 0 ? RealTimePVPData::SEASON_HAS_BEGUN : 0;
    record.nSeason = season->nValue1;
    record.nSeasonStartTime = season->nStartDate;
    record.nSeasonEndTime = season->nEndDate;
    record.nArenaPoint = FIRST_POINTS;
    record.nBestPoint = std::max(record.nBestPoint, FIRST_POINTS);
    record.nWinCount = record.nLoseCount = record.nDrawCount = 0;
    return record;
}

int PointsOf(const OtherPlayer& other) {
    // 1500 points become 1290. The order of the others is not changed by this.
    return other.arenaPoints * 2 / 3 + 290;  // the last are a little below a beginner
}

const OtherPlayer& RivalFor(const RealTimePVPData& record) {
    constexpr int NEIGHBOURS = 5;
    auto others = OtherPlayers();
    int better = std::max(1, OwnRank(record).nNum) - 1;
    // The window of five begins two places above the player and is pushed back inside the list at
    // its ends, so at least five others are needed. With 30 better ones it covers the indexes 28
    // to 32, and after seven duels the rival is 28 + 7 % 5 = 30.
    int first = std::clamp(better - NEIGHBOURS / 2, 0, static_cast<int>(others.size()) - NEIGHBOURS);
    return others[static_cast<size_t>(first + DuelsOf(record) % NEIGHBOURS)];
}

RankingData OwnRank(const RealTimePVPData& record) {
    // At equal points the other player stands ahead.
    auto isBetter = [&](const OtherPlayer& other) { return PointsOf(other) >= record.nArenaPoint; };
    RankingData rank;
    rank.nNum = 1 + static_cast<int>(std::ranges::count_if(OtherPlayers(), isBetter));
    // Before the first duel the ranking is 0, which keeps the player out of the list in Ranking,
    // while nNum still serves RivalFor.
    rank.nRanking = DuelsOf(record) > 0 ? rank.nNum : 0;
    rank.nCSN = record.nCSN;
    rank.sName = record.sName;
    rank.nPlayerExp = record.nPlayerExp;
    rank.nHeroIndex = record.nDefenderHeroID;
    rank.nScore = record.nArenaPoint;
    return rank;
}

RankingDatas Ranking(const RankingData& own) {
    constexpr size_t LISTED = 50;
    RankingDatas ranking;
    for (const OtherPlayer& other : OtherPlayers()) ranking.Datas.push_back(other.AsRank(PointsOf(other)));
    if (own.nRanking > 0)
        ranking.Datas.insert(ranking.Datas.begin() + own.nRanking - 1, New<RankingData>(own));
    // An own place beyond 50 is cut off again here. The list has to be at least this long, since
    // resize would add empty pointers, which NumberPlaces follows.
    ranking.Datas.resize(LISTED);
    NumberPlaces(ranking);
    return ranking;
}

RealTimeArenaHallOfHonorData HallOfHonor() {
    constexpr int REMEMBERED = 6, PLACES = 3, CONTENDERS = 12;
    RealTimeArenaHallOfHonorData hall;
    auto present = PresentSeason();
    // Seasons begin with 1, so in season 4 only 3, 2 and 1 are shown.
    for (int back = 1; back <= REMEMBERED && back < present->nValue1; ++back) {
        int season = present->nValue1 - back;
        Chance dice(season);
        auto best = hall.Datas[season] = New<RankingDatas>();
        for (int place = 0, who = 0, points = dice.Between(1850, 2000); place < PLACES; ++place) {
            // Each step is 1 to 4, so three places stay within twelve and never name the same
            // player twice in a season.
            who += dice.Between(1, CONTENDERS / PLACES);
            const OtherPlayer& other = OtherPlayers()[static_cast<size_t>(who + season) % CONTENDERS];
            RankingData& rank = *best->Datas.emplace_back(other.AsRank(points -= dice.Between(5, 60)));
            rank.nSeason = season;
            rank.nSeasonStartTime = present->nStartDate - back * SEASON_WEEKS * A_WEEK;
            rank.nSeasonEndTime = present->nEndDate - back * SEASON_WEEKS * A_WEEK;
        }
        NumberPlaces(*best);
    }
    return hall;
}

IN_CALENDAR(LiveArena) {
    RunSeason(calendar, _tagGMEVENT_TYPE::EVENTPAGE_REALTIME_ARENA);
    RunSeason(calendar, _tagGMEVENT_TYPE::EVENTPAGE_REALTIME_ARENA_RANKING);
}

ON(ADVANCED_SAMPLE, LiveArena) {
    // Going through OwnRecord first gives the record the present season; otherwise its next use
    // would wipe the numbers set here.
    RealTimePVPData& record = OwnRecord(player);
    record.nWinCount = 41;
    record.nLoseCount = 26;
    record.nDrawCount = 1;
    record.nArenaPoint = 1560;
    record.nBestPoint = 1640;
    record.nBestRanking = 9;
    record.nMatchingCount = DuelsOf(record);
    record.nMatchingWaitTime = 4 * record.nMatchingCount;
}

}  // namespace Ladder
