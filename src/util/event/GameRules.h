#pragma once
#include <vector>

#include "data/item/DataItem_Itemdraw.h"
#include "data/item/DataItem_Itemdrop.h"
#include "data/item/events/DataItem_Event_Throw.h"
#include "data/item/events/DataItem_event_Bingo.h"
#include "data/item/events/DataItem_event_gacha.h"

// The rules of the events' games that pages, red dots and the stand-in server go by alike.

struct CapsuleMachineData;
struct EventGachaData;
struct GMEventData;
struct HappyTimeDatas;
struct QuestValueDatas;
struct ValueDatas;

namespace WheelRules {
/// Clockwise from the top.
std::vector<const DataItem_Itemdraw::Row*> PrizesOf(int wheel);
}  // namespace WheelRules

namespace HappyTimeRules {
inline constexpr int SLOTS = 4, GIFTS_FOR_THE_BONUS = 3;
int CurrentSlot();
bool IsTaken(const HappyTimeDatas& gifts, int slot);
int CountTaken(const HappyTimeDatas& gifts);  // without the bonus
bool IsBonusDue(const HappyTimeDatas& gifts);
}  // namespace HappyTimeRules

namespace CapsuleRules {
inline constexpr int MACHINES = 3, DAILY_QUEST = 79530;  // machines count from 1
ValueDatas& WonOf(const CapsuleMachineData& record, int machine);
std::vector<const DataItem_Itemdrop::Row*> PrizesLeft(const GMEventData& event,
                                                      const CapsuleMachineData& record, int machine);
/// `points`: crystals spent while the event ran.
bool HasDraw(const CapsuleMachineData& record, int points);
}  // namespace CapsuleRules

/// The prizes of one turn of the luck machine.
struct LuckPool {
    static constexpr int TURNS = 5, SLOTS = 6, MOST_AT_ONCE = 10;
    struct Slot {
        const DataItem_event_gacha::Row* prize;
        int left;
    };

    static LuckPool Of(const EventGachaData& record);  // the turn that is being drawn
    static LuckPool Of(int turn, const ValueDatas* drawn = nullptr);

    /// When the two best prizes are gone; from the last turn on, when all are.
    bool AllowsNextTurn(int flow) const;

    int turn = 0;
    std::vector<Slot> slots;
    int left = 0, total = 0;
};

namespace BingoRules {
inline constexpr int SIDE = 5, CELLS = SIDE * SIDE, LINES = 2 * SIDE + 2, FIRST_QUEST = 79800;
using Board = DataItem_event_Bingo::Row;

const Board* BoardAt(int now);  // of the day in the player's region; null when it has none
int HeroOf(const Board& board, int cell);
struct Reward {
    int itemID = 0, amount = 0;
};
Reward RewardOf(const Board& board, int line);  // rows, columns, then the falling and the rising diagonal
int SubRewardAfter(const Board& board, int stamped);
bool IsLineStamped(const ValueDatas& stamped, int line);

struct Pieces {
    int earned = 0;
    int value = 0, length = 0;  // of the way to the next one
};
Pieces PiecesOf(QuestValueDatas& dailyCounters);
}  // namespace BingoRules

namespace DiceRules {
inline constexpr int FINISH = 50, FACES = 6;
}

namespace SnowRules {
inline constexpr int TABLE_ROWS = 200;

int CostOf(bool isPower);  // in tickets
std::vector<const DataItem_Event_Throw::Row*> LadderOf(int element);

/// Throws that travel in one request. What they do is read from a table, from the row after `seed` on.
struct Batch {
    struct Hit {
        int damage = 0;  // 0: the table has no such row, and nothing was thrown
        bool isCritical = false;
    };
    Hit Throw();
    int Throws() const { return count + criticalCount; }
    int Damage() const { return damage + criticalDamage; }
    Batch Next() const { return {.seed = (seed + Throws()) % TABLE_ROWS, .isPower = isPower}; }

    int seed = 0;
    bool isPower = false;
    int count = 0, damage = 0, criticalCount = 0, criticalDamage = 0;
};

int TopTenthsOfPercent(int rank, int ranked);  // rounded up
}  // namespace SnowRules
