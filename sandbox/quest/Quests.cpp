#include "sandbox/quest/Quests.h"

#include "data/quest/QuestValueKey.h"
#include "engine/base/Describe.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/event/EventValueData.h"

namespace {

struct QuestsOfPeriod : Record {
    QuestDatas finished;
    QuestValueDatas counters;
};
DESCRIBE(QuestsOfPeriod, finished, counters)

struct QuestBook : Record {
    QuestsOfPeriod once, daily, weekly;
};
DESCRIBE(QuestBook, once, daily, weekly)

QuestPlayer AsQuestPlayer(const Account& player, const GMEventDatas& events, QuestBook& book) {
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

/// What the client works out from the runes that its heroes wear.
bool IsCountedByClient(std::string_view key) {
    using enum _tagQUESTCATEGORY;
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
    return player.Part<QuestBook>().once.counters.Counter(QuestValueKey(category));
}

void BeginQuestDay(Account& player, bool followsTheLast) {
    player.Part<QuestBook>().daily = {};
    ++OnceCounter(player, _tagQUESTCATEGORY::TOTAL_LOGIN).Count;
    int& inARow = OnceCounter(player, _tagQUESTCATEGORY::CONSECUTIVE_LOGIN).Count;
    inARow = followsTheLast ? inARow + 1 : 1;
}

void BeginQuestWeek(Account& player) {
    player.Part<QuestBook>().weekly = {};
}

ANSWER(CI_SendQuestData, RESULT) {
    auto counted = Read<QuestValueDatas>(request);
    QuestValueDatas stored;
    for (auto& [key, counter] : counted->Datas) {
        Need(IsCountedByClient(key) && counter->Count >= 0);
        QuestValueData& kept = player.Part<QuestBook>().once.counters.Counter(key);
        kept.Count = std::max(kept.Count, counter->Count);
        stored.SetData(&kept);
    }
    reply << stored;
}

ON(CLOCK_SET_BACK, Quests) {
    int month = UtilFunction::GetMonthlyInitTime();
    auto& once = player.Part<QuestBook>().once;
    for (auto& [index, claim] : once.finished.Datas) NoLater(claim->ResetDate, month);
    for (auto& [key, counter] : once.counters.Datas) NoLater(counter->ResetDate, month);
}

AT_LOGIN(Quests) {
    auto& book = player.Part<QuestBook>();
    login.dOnceQuestDatas = book.once.finished;
    login.dDailyQuestDatas = book.daily.finished;
    login.dWeeklyQuestDatas = book.weekly.finished;
    login.dOnceQuestValueDatas = book.once.counters;
    login.dDailyQuestValueDatas = book.daily.counters;
    login.dWeeklyQuestValueDatas = book.weekly.counters;
    // Without the counter of a list's claims, the client would take its first step for claimed.
    login.dOnceQuestValueDatas->Counter(QuestValueKey(_tagQUESTCATEGORY::QUEST_CLEAR_ONCE));
    login.dDailyQuestValueDatas->Counter(QuestValueKey(_tagQUESTCATEGORY::QUEST_CLEAR_DAILY));
    login.dWeeklyQuestValueDatas->Counter(QuestValueKey(_tagQUESTCATEGORY::QUEST_CLEAR_GUILD));
}
