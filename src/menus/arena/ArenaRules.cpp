/*
 * Works out what the arena's screens show: stretches of the star bars, attacks to avenge, the week
 * of a season, a rounded percentage and the comment on a fight. RevengeTargets reads stored
 * results, counts and a tuned limit; the others work from their arguments. Nothing here changes
 * stored data.
 */
#include "menus/arena/ArenaRules.h"

#include <cmath>
#include <map>

#include "engine/base/Calendar.h"
#include "engine/base/TimeSpans.h"
#include "net/Tuning.h"
#include "state/arena/ArenaStore.h"
#include "state/social/OtherUserData.h"

namespace ArenaRules {

int StarStepBase(int stars) {
    // 37 stars give 30. 100 give 90, so the last bar is shown full.
    return std::clamp(stars / 10 * 10, 0, 90);
}

StarStrip StarStripOf(const std::vector<int>& required, int stars) {
    constexpr int SHOWN = 3;
    auto reached =
        static_cast<int>(std::ranges::count_if(required, [=](int count) { return count <= stars; }));
    // With {5, 10, 15, 20, 25} and 16 stars, 3 are reached; the strip is pulled back to start at
    // 2, so that it stays full, and its base is 10.
    int first = std::max(std::min(reached / SHOWN * SHOWN, static_cast<int>(required.size()) - SHOWN), 0);
    return {first, first > 0 ? required[static_cast<size_t>(first - 1)] : 0};
}

std::vector<Ptr<ArenaResultData>> RevengeTargets() {
    std::vector<Ptr<ArenaResultData>> open, targets;
    for (auto& [serial, attack] : UserData::sArenaResultDatas->Datas)
        if (attack->eRevengeStatus == _tagARENA_REVENGE_STATUS::NONE) open.push_back(attack);
    std::ranges::sort(open, {}, [](auto& attack) { return attack->nRSN; });
    int limit = Tuning("c_arena_revenge_daily_limit_count");
    std::map<int, int> seen;
    // With a limit of 2, three open attacks by one attacker give his two oldest, if his stored
    // count is still below 2.
    for (auto& attack : open)
        if (int csn = attack->nAttackerCSN;
            ++seen[csn] <= limit && UserData::dArenaRevengeCountDatas->GetData(csn) < limit)
            targets.push_back(attack);
    return targets;
}

SeasonWeek SeasonWeekAt(int origin, int now) {
    constexpr int MOST_SEASONS = 200;
    SeasonWeek found;
    int64_t start = origin;
    // A season lasts two weeks. Eight days after the origin the result is season 1, week 2; at the
    // origin itself it is still all zeros.
    for (int step = 0; start < now && step < MOST_SEASONS; ++step, start += 2 * A_WEEK) {
        int year = DateTime::FromSeconds(start).year;
        found = {year, year == found.year ? found.season + 1 : 1, start + A_WEEK <= now ? 2 : 1};
    }
    return found;
}

float TopPercent(float percent) {
    return std::ceil(std::max(percent, 0.1f) * 10) / 10;
}

int CommentOn(_tagGAME_RESULT_TYPE result, float healthLeft) {
    constexpr int FLAWLESS = 22391, DEFEAT = 22396, DRAW = 22398;
    if (result == _tagGAME_RESULT_TYPE::LOSE) return DEFEAT;
    if (result == _tagGAME_RESULT_TYPE::DRAW) return DRAW;
    int comment = FLAWLESS;  // those on closer and closer wins follow it
    // Each bound that is missed moves one text on: 0.5 misses three and gives 22394.
    for (float least : {0.97f, 0.85f, 0.65f, 0.4f, 0.f}) comment += healthLeft < least;
    return comment;
}

}  // namespace ArenaRules
