#pragma once
#include "data/quest/DataQuest_Achievement.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "util/stage/TowerSeasons.h"

class Countdown;
class Label;

/// One of the eight towers: the normal one, the hard one in either half of the month, or that of an element,
/// whose number is its area.
struct TowerMode {
    static constexpr int NORMAL = 0, HARD_FIRST_HALF = 1, HARD_SECOND_HALF = 2, WATER = 50011, DARK = 50015;

    static TowerMode Chosen();  // a hard one is always that of today's half
    static TowerMode HardNow();
    void Choose() const;
    int FloorToFocus() const;  // from 1; 0 for the open one
    void SetFloorToFocus(int floor) const;

    bool IsNormal() const { return number == NORMAL; }
    bool IsHard() const { return number == HARD_FIRST_HALF || number == HARD_SECOND_HALF; }
    bool IsElement() const { return number >= WATER && number <= DARK; }
    int Element() const { return IsElement() ? number % 10 : 0; }

    Ptr<const DataStage_AreaBase::groupData> Area() const;  // empty for a number that is no mode
    int Floors() const;
    int ClearedFloors() const;  // also the place of the open one, from 0
    int Weekdays() const;       // on which the tower of an element is open, as `TowerSeasons` reads them
    /// The midnight from which it is: today's, or one to come.
    int Opening() const;
    bool IsOpenToday() const;
    /// Mist hides the floors above the next tenth one or so.
    bool IsSealed(int nSeqno) const;

    bool operator==(const TowerMode&) const = default;

    int number = -1;
};

/// What waits on a floor this month.
struct TowerFloor {
    struct Prize {
        int item = 0, amount = 0;
        explicit operator bool() const { return item > 0; }
    };

    TowerFloor() = default;
    TowerFloor(TowerMode mode, int nSeqno);

    bool IsFirstRewardTaken() const;
    bool CanTakeFirstReward() const;

    int nSeqno = -1;  // from 0
    int number = 0;
    int stage = 0;  // 0: it cannot be played
    int powerGroup = 0;
    Prize reward;
    int quest = 0;  // in the hard tower: it gives the first reward, once for all seasons
    Prize firstReward;
};

std::vector<TowerFloor> FloorsOf(TowerMode mode);
int ClearedElementFloors();  // of all five towers
/// What is given for that sum; none while that is switched off.
std::vector<Ptr<const DataQuest_Achievement::groupData>> ElementTotalQuests();

bool IsHardTowerLocked();  // in this region
TowerSeasons::HardSeason HardSeasonNow();
/// True, and a message, while the month's results are counted.
bool TellIfTowerIsCounted();

/// Counts down to the season's start or to its end, says which, and calls `turned` then.
void ShowHardSeasonTime(const Ref<Label>& status, Countdown& time, const TowerSeasons::HardSeason& season,
                        std::function<void()> turned);
