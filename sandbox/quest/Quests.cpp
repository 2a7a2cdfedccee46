/*
 * Keeps an account's quest book: finished quests and counters in a list for once, one for the day
 * and one for the week. Deeds come in through Count and its kin, which open a QuestsOf view on the
 * book and leave the matching to QuestRules. When a day or week begins, the old list is put away
 * under its end, emptied, and the new period's list is taken back; a new day also sees to the
 * tower's month and the login counters. Login passes all the lists to the client.
 */
#include "sandbox/quest/Quests.h"

#include "data/quest/DataQuest_Achievement.h"
#include "data/quest/QuestValueKey.h"
#include "engine/base/Describe.h"
#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/player/Moments.h"
#include "sandbox/player/Rounds.h"
#include "sandbox/server/Answer.h"
#include "sandbox/shop/Shop.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/event/EventValueData.h"
#include "state/shop/ShopData.h"
#include "util/event/Packs.h"

namespace {

struct QuestsOfPeriod : Record {
    QuestDatas finished;
    QuestValueDatas counters;
};
DESCRIBE(QuestsOfPeriod, finished, counters)

struct QuestBook : Record {
    QuestsOfPeriod once, daily, weekly;
    OrderedMap<int, int> daysInARow;  // by the end of the day, for the last few
};
DESCRIBE(QuestBook, once, daily, weekly, daysInARow)

QuestPlayer AsQuestPlayer(const Account& player, const GMEventDatas& events, QuestBook& book) {
    // The stores refer to the book's own lists, so what QuestRules counts through this view ends
    // up in the account.
    return {
        .now = Now(),
        .character = Character(player),
        .clearedStages = ClearedStages(player),
        .events = events,
        .eventValues = player.Part<EventValueDatas>(),
        .once = {book.once.finished, book.once.counters},
        .daily = {book.daily.finished, book.daily.counters},
        .weekly = {book.weekly.finished, book.weekly.counters},
    };
}

/// As many as there were yesterday, and today. A day that only a wrong clock has shown breaks no row.
int DaysInARow(QuestBook& book, int lastDay, int lastCount) {
    constexpr int REMEMBERED = 3;
    auto& days = book.daysInARow;
    // The count of the last day is noted under that day's end; 0 means that there was no day
    // before.
    if (lastDay > 0) days.Set(lastDay, lastCount);
    int count = 1;
    for (auto& [end, inARow] : days) {
        bool isToday = Now() < end && Now() >= end - A_DAY,
             wasYesterday = Now() >= end && Now() < end + A_DAY;
        // A day that has just ended with a count of 4 gives 5, while one that is still running
        // gives 4 again. If the latest end is more than a day ago, the count stays at 1.
        if (isToday || wasYesterday) count = std::max(count, inARow + wasYesterday);
    }
    while (days.Count() > REMEMBERED)
        days.Remove(std::ranges::min_element(days, {}, [](auto& day) { return day.first; })->first);
    return count;
}

/// What the buyer of the month's tower pack has reached, and not taken.
void MailRestOfTowerPack(Account& player, QuestDatas& finished, const QuestValueData& points) {
    // The purchase must cover the month that these points belong to, which is named by its end.
    if (Purchases(player).PaidUntil(Packs::TOWER_PRODUCT) < points.ResetDate) return;
    std::map<int, int> rest;  // a letter for each item
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator()) {
        auto& row = quest.excelData;
        if (row.category != Packs::TOWER_PAID_TRACK || points.Count < row.require) continue;
        auto claim = DataAt(finished.Datas, row.index);
        // Claims stay on record from month to month, so the date tells them apart: one from an
        // earlier month does not count as taken in this one.
        if (claim && claim->ResetDate >= points.ResetDate) continue;
        finished.SetIndex(row.index);
        // Dated with the end of the points' month, so that the test above finds it taken should
        // the same month come up again.
        finished.Datas[row.index]->ResetDate = points.ResetDate;
        // Amounts of the same item add up: rows of 100, 100 and 50 make one letter of 250.
        rest[row.rewarditem] += row.count;
        rest[row.sub_reward1] += row.sub_reward1_count;
    }
    for (auto [item, amount] : rest)
        SendMail(player,
                 Words(player, "What your Tower Pack still had for you", "탑 패키지에 남아 있던 보상"), item,
                 amount);
}

/// They count until the month ends.
void BeginMonthOfTower(Account& player, QuestsOfPeriod& once) {
    Ptr<QuestValueData> points =
        DataAt(once.counters.Datas, QuestValueKey(_tagQUESTCATEGORY::TOWER_CLEAR_POINT));
    int monthEnd = UtilFunction::GetMonthlyInitTime();
    // Nothing to do without a counter, or while its month is still running. A date a day or more
    // past this month's end can only be left from a clock that was ahead, and starts the month
    // anew as well.
    if (!points || (Now() < points->ResetDate && points->ResetDate < monthEnd + A_DAY)) return;
    // Must come before the reset below, since it works from the old count and date. It is skipped
    // when the old month has not ended by the present clock.
    if (Now() >= points->ResetDate) MailRestOfTowerPack(player, once.finished, *points);
    PutRoundAway(player, "tower points", points->ResetDate, {&*points});
    // Emptied before the round is taken back, or the reset would wipe what had been kept for this
    // month.
    points->Count = points->Flow = 0;
    points->ResetDate = monthEnd;
    TakeRoundBack(player, "tower points", monthEnd, {&*points});
}

/// What the client works out from the runes that its heroes wear.
bool IsCountedByClient(std::string_view key) {
    using enum _tagQUESTCATEGORY;
    // The bar after the number keeps a category from matching a longer one: 31 fits a key that
    // begins with 31|, but not one that begins with 310|.
    return std::ranges::any_of(
        std::array{RUNE_EQUIP_STARGRADE3, RUNE_EQUIP_STARGRADE4, RUNE_EQUIP_STARGRADE5, RUNE_EQUIP_STARGRADE6,
                   RUNE_SET_EQUIP, RUNE_SET_EQUIP_SETID},
        [&](auto category) { return key.starts_with(std::to_string(static_cast<int>(category)) + "|"); });
}

}  // namespace

QuestsOf::QuestsOf(Account& player)
    : m_events(Events(player)), m_player(AsQuestPlayer(player, *m_events, player.Part<QuestBook>())) {}

void Count(Account& player, const std::vector<QuestDeed>& deeds, int count) {
    if (deeds.empty()) return;
    // One view serves all the deeds, and none is built for an empty list.
    QuestsOf quests(player);
    for (const QuestDeed& deed : deeds) QuestRules::Add(quests, deed, count);
}
void Count(Account& player, const QuestDeed& deed, int count) {
    QuestRules::Add(QuestsOf(player), deed, count);
}
void Count(Account& player, _tagQUESTCATEGORY category, int count) {
    Count(player, QuestDeed{category}, count);
}
void CountAtLeast(Account& player, const QuestDeed& deed, int count) {
    QuestRules::Raise(QuestsOf(player), deed, count);
}
void CountExactly(Account& player, const QuestDeed& deed, int count) {
    QuestRules::Set(QuestsOf(player), deed, count);
}

QuestValueData& OnceCounter(Account& player, _tagQUESTCATEGORY category) {
    // The reference leads into the book, so callers change the stored counter through it.
    return player.Part<QuestBook>().once.counters.Counter(QuestValueKey(category));
}

void BeginQuestDay(Account& player, int lastDay, int today) {
    QuestBook& book = player.Part<QuestBook>();
    // The order matters: the old list is put away under its own end before it is emptied, and the
    // list for today is taken back only after that.
    PutRoundAway(player, "daily quests", lastDay, {&book.daily});
    book.daily = {};
    TakeRoundBack(player, "daily quests", today, {&book.daily});
    BeginMonthOfTower(player, book.once);
    ++OnceCounter(player, _tagQUESTCATEGORY::TOTAL_LOGIN).Count;
    int& inARow = OnceCounter(player, _tagQUESTCATEGORY::CONSECUTIVE_LOGIN).Count;
    // The old count goes in by value, to be noted under the last day, before the result overwrites
    // it.
    inARow = DaysInARow(book, lastDay, inARow);
}

void BeginQuestWeek(Account& player, int lastWeek, int thisWeek) {
    auto& quests = player.Part<QuestBook>().weekly;
    // The same order as for the day: put away, empty, take back.
    PutRoundAway(player, "weekly quests", lastWeek, {&quests});
    quests = {};
    TakeRoundBack(player, "weekly quests", thisWeek, {&quests});
}

ANSWER(CI_SendQuestData, RESULT) {
    auto counted = Read<QuestValueDatas>(request);
    QuestValueDatas stored;
    for (auto& [key, counter] : counted->Datas) {
        // Refuses keys other than those of the runes, so the client cannot set counters that are
        // kept here, and refuses negative counts.
        Need(IsCountedByClient(key) && counter->Count >= 0);
        QuestValueData& kept = player.Part<QuestBook>().once.counters.Counter(key);
        // A report can only raise a counter: with 5 kept and 3 reported, it stays at 5, and the
        // reply says 5.
        kept.Count = std::max(kept.Count, counter->Count);
        stored.SetData(&kept);
    }
    reply << stored;
}

ON(CLOCK_SET_BACK, Quests) {
    int month = UtilFunction::GetMonthlyInitTime();
    // A claim dated beyond the present month would still pass as taken in MailRestOfTowerPack when
    // later months end, so its date is brought back to this month's end.
    for (auto& [index, claim] : player.Part<QuestBook>().once.finished.Datas)
        NoLater(claim->ResetDate, month);
}

AT_LOGIN(Quests) {
    auto& book = player.Part<QuestBook>();
    login.dOnceQuestDatas = book.once.finished;
    login.dDailyQuestDatas = book.daily.finished;
    login.dWeeklyQuestDatas = book.weekly.finished;
    // The counters must be in the login data before the calls below, which ask for one counter in
    // each of these lists.
    login.dOnceQuestValueDatas = book.once.counters;
    login.dDailyQuestValueDatas = book.daily.counters;
    login.dWeeklyQuestValueDatas = book.weekly.counters;
    // Without the counter of a list's claims, the client would take its first step for claimed.
    login.dOnceQuestValueDatas->Counter(QuestValueKey(_tagQUESTCATEGORY::QUEST_CLEAR_ONCE));
    login.dDailyQuestValueDatas->Counter(QuestValueKey(_tagQUESTCATEGORY::QUEST_CLEAR_DAILY));
    login.dWeeklyQuestValueDatas->Counter(QuestValueKey(_tagQUESTCATEGORY::QUEST_CLEAR_GUILD));
}
