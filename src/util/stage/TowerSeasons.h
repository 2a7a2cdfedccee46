#pragma once

/// When the towers are open. Client and server must agree, so these take the time as an argument. Times are
/// GMT seconds; days and hours are those of the player's region.
namespace TowerSeasons {

/// The hard tower has a season in each half of the month: from the 1st to the 13th, and from the 15th to the
/// 27th.
struct HardSeason {
    int start = 0;  // after its end: that of the next one
    int end = 0;
    int rankTime = 0;  // when its ranks are settled

    bool IsOpenAt(int now) const { return start <= now; }
    bool IsSettledAt(int now) const { return now < end ? now < start : now >= rankTime; }
};

int HalfOfMonth(int now);  // 1 or 2
int HardSeasonNumber(int now);
/// No season starts before `beginTime`, which is a time of the region.
HardSeason HardSeasonAt(int now, int beginTime = 0);

/// `weekdays` has a decimal digit for each day, Sunday first; one above 0 opens a tower of the elements.
bool OpensOn(int weekdays, int dayOfWeek);
/// Midnight before the first day, from today on, on which it is open; eight days ahead when there is none.
int NextOpening(int weekdays, int now);

/// Among the best so many percent, with one decimal; -1 without a rank, 0 when nobody is counted.
float TopPercent(int rank, int ranked);

}  // namespace TowerSeasons
