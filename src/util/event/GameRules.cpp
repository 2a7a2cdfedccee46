/*
 * Works out the state of the event games from the data tables and the player's records: what can
 * be won, what is left and what is due. Nearly all of it only reads; Batch::Throw alone changes
 * something, the counts of its own batch. Wheel, capsules and luck machine leave out a prize whose
 * item has no row in the item table, so it is neither shown nor counted.
 */
#include "util/event/GameRules.h"

#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/main/DataMain_Event_Throw_RT.h"
#include "data/quest/DataQuest_Achievement.h"
#include "engine/base/Format.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/event/EventStates.h"
#include "state/event/GMEventData.h"
#include "state/event/HappyTimeData.h"
#include "state/quest/QuestData.h"
#include "util/stage/Seasons.h"

std::vector<const DataItem_Itemdraw::Row*> WheelRules::PrizesOf(int wheel) {
    std::vector<const DataItem_Itemdraw::Row*> prizes;
    for (auto& row : DataItem_Itemdraw::Instance()->GetResEnumerator())
        if (row.excelData.Type == wheel && RowOf<DataItem_Item>(row.excelData.ItemIndex))
            prizes.push_back(&row.excelData);
    return prizes;
}

namespace HappyTimeRules {

int CurrentSlot() {
    return UtilFunction::GetNowGmTimeAddHour(0, UtilFunction::GetResionOffSetTime()).hour /
           HappyTimeData::HOURS;
}

bool IsTaken(const HappyTimeDatas& gifts, int slot) {
    auto gift = gifts.GetData(slot);
    return gift && gift->Value > 0;
}

int CountTaken(const HappyTimeDatas& gifts) {
    int taken = 0;
    for (int slot = 0; slot < SLOTS; ++slot) taken += IsTaken(gifts, slot);
    return taken;
}

// The bonus lies in the same list under a key of its own. Three gifts out of four are enough, and
// once it is taken it is no longer due.
bool IsBonusDue(const HappyTimeDatas& gifts) {
    return CountTaken(gifts) >= GIFTS_FOR_THE_BONUS && !IsTaken(gifts, HappyTimeData::BONUS);
}

}  // namespace HappyTimeRules

namespace CapsuleRules {

// Any number other than 1 or 2 gives the third list, so the range must be checked first, as
// PrizesLeft does.
ValueDatas& WonOf(const CapsuleMachineData& record, int machine) {
    return *(machine == 1 ? record.dItemList1 : machine == 2 ? record.dItemList2 : record.dItemList3);
}

std::vector<const DataItem_Itemdrop::Row*> PrizesLeft(const GMEventData& event,
                                                      const CapsuleMachineData& record, int machine) {
    constexpr int PRIZES = 5;
    std::vector<const DataItem_Itemdrop::Row*> left;
    if (machine < 1 || machine > MACHINES) return left;
    int group = machine == 1 ? event.nValue2 : machine == 2 ? event.nValue3 : event.nValue4;
    for (int number = 1; number <= PRIZES; ++number) {
        auto prize = DataItem_Itemdrop::Instance()->FindResource(group, number);
        // A prize counts as gone as soon as its number is in the won list, so each can be won once
        // per machine.
        if (prize && !WonOf(record, machine).GetData(number) &&
            RowOf<DataItem_Item>(prize->excelData.reward_itemidx))
            left.push_back(&prize->excelData);
    }
    return left;
}

bool HasDraw(const CapsuleMachineData& record, int points) {
    int each = Tuning("c_event_crystal_gacha_each");
    // Whole division gives the draws earned: at 300 crystals each, 1000 points earn 3, so a draw
    // is left after 2 uses but not after 3. The test of `each` comes first to keep the division
    // from zero.
    return each > 0 && points / each > record.nTotalUseCount &&
           record.nDailyUseCount < Tuning("c_event_crystal_gacha_turn");
}

}  // namespace CapsuleRules

LuckPool LuckPool::Of(const EventGachaData& record) {
    // A flow of 0, a story not yet begun, reads as turn 1, and a flow past the end as the last
    // turn. The outer max keeps 1 even if the table has no turns.
    int turn =
        std::max(1, std::min({record.nFlow, DataItem_event_gacha::Instance()->GetLastTurnIndex(), TURNS}));
    return Of(turn, record.WonIn(turn).Get());
}

LuckPool LuckPool::Of(int turn, const ValueDatas* drawn) {
    LuckPool pool{.turn = turn};
    for (int slot = 1; slot <= SLOTS; ++slot) {
        auto prize = DataItem_event_gacha::Instance()->FindResource(turn, slot);
        if (!prize || !RowOf<DataItem_Item>(prize->excelData.reward_itemidx)) continue;
        auto times = drawn ? drawn->GetData(slot) : nullptr;
        // Without a drawn list the turn is full. An amount of 10 drawn 3 times leaves 7, and more
        // draws than the amount still leave 0.
        int left = std::max(0, prize->excelData.reward_amount - (times ? times->nValueNum : 0));
        pool.slots.push_back({&prize->excelData, left});
        pool.left += left;
        pool.total += prize->excelData.reward_amount;
    }
    return pool;
}

bool LuckPool::AllowsNextTurn(int flow) const {
    constexpr int BEST = 2;
    auto isBestAndGone = [](const Slot& slot) { return slot.prize->item_slot <= BEST && slot.left == 0; };
    // If one of the two best slots was left out of the pool, the count cannot reach 2 and only an
    // emptied pool allows the next turn. The test of `total` keeps a turn without prizes from
    // passing as emptied.
    return (total > 0 && left == 0) || (flow < TURNS && std::ranges::count_if(slots, isBestAndGone) == BEST);
}

namespace BingoRules {

// Columns are found by name, as in `Bingo_num_7`; one that does not exist reads as 0.
static int Column(const Board& board, std::string_view name, int number) {
    auto* value = FieldOf<int>(board, Format("{0}_{1}", name, number));
    return value ? *value : 0;
}

const Board* BoardAt(int now) {
    auto board = RowOf<DataItem_event_Bingo>(Seasons::Weekday(now) + 1);
    return board ? &board->excelData : nullptr;
}

int HeroOf(const Board& board, int cell) {
    return Column(board, "Bingo_num", cell);
}

Reward RewardOf(const Board& board, int line) {
    return {Column(board, "rewarditem", line), Column(board, "reward_count", line)};
}

int SubRewardAfter(const Board& board, int stamped) {
    return Column(board, "sub_rewarditem", stamped);
}

bool IsLineStamped(const ValueDatas& stamped, int line) {
    for (int i = 0; i < SIDE; ++i) {
        int row = line < SIDE ? line : i;
        int column = line < SIDE ? i : line < 2 * SIDE ? line - SIDE : line == 2 * SIDE ? i : SIDE - 1 - i;
        if (!stamped.GetData(row * SIDE + column)) return false;
    }
    return true;
}

// Every piece is measured by the counter of the first quest, so the requirements must rise with
// the quest number. With requirements 10 and 30, 18 points give 1 earned and 8 of 20 towards the
// next. When all are earned, value and length stay 0.
Pieces PiecesOf(QuestValueDatas& dailyCounters) {
    auto first = FindRowOf<DataQuest_Achievement>(FIRST_QUEST);
    int points = first ? dailyCounters.GetCount(first->sValueKey) : 0;
    int earned = 0, reached = 0;
    for (int piece = 0; piece < std::min(Tuning("c_event_bingo_max_piece"), CELLS); ++piece) {
        auto quest = FindRowOf<DataQuest_Achievement>(FIRST_QUEST + piece);
        if (!quest) continue;
        int require = quest->excelData.require;
        if (points < require) return {earned, points - reached, require - reached};
        ++earned;
        reached = require;
    }
    return {earned};
}

}  // namespace BingoRules

namespace SnowRules {

int CostOf(bool isPower) {
    return isPower ? 5 : 1;
}

std::vector<const DataItem_Event_Throw::Row*> LadderOf(int element) {
    std::vector<const DataItem_Event_Throw::Row*> steps;
    for (auto& step : DataItem_Event_Throw::Instance()->GetResEnumerator())
        if (step.excelData.Set_Index - 1 == element) steps.push_back(&step.excelData);
    return steps;
}

Batch::Hit Batch::Throw() {
    // The row moves on with each counted throw and wraps: seed 199 reads row 200, then row 1. A
    // missing row counts nothing, so the next call asks for the same row again.
    auto row = RowOf<DataMain_Event_Throw_RT>((seed + Throws()) % TABLE_ROWS + 1);
    if (!row) return {};
    Hit hit{isPower ? row->excelData.power_damage : row->excelData.normal_damage,
            row->excelData.critical_judgement >= 1};
    // A setting of 250 therefore doubles the damage.
    if (hit.isCritical)
        hit.damage *= Tuning("c_shot_critical_damage") / 100;  // whole times only, as the servers have it
    ++(hit.isCritical ? criticalCount : count);
    (hit.isCritical ? criticalDamage : damage) += hit.damage;
    return hit;
}

int TopTenthsOfPercent(int rank, int ranked) {
    // Rank 15 of 200 gives 75, which is 7.5 percent, and rank 1 of 3000 gives 1, not 0. The 64
    // bits keep rank times 1000 from overflowing.
    return ranked > 0 ? static_cast<int>((int64_t{rank} * 1000 + ranked - 1) / ranked) : 0;
}

}  // namespace SnowRules
