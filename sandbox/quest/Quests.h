#pragma once
#include "state/event/GMEventData.h"
#include "state/quest/QuestData.h"
#include "util/quest/QuestRules.h"

class Account;

/// Counts a deed for the quests that it matches, by the client's own rule. An answer counts what the handler
/// of its reply counts; `Pay` and `Grant` count for themselves.
///
///     Count(player, PVP_ENTER_TOTAL);
///     Count(player, QuestDeed{STAGE_CLEAR, stage});
void Count(Account& player, const QuestDeed& deed, int count = 1);
void Count(Account& player, _tagQUESTCATEGORY category, int count = 1);
void Count(Account& player, const std::vector<QuestDeed>& deeds, int count = 1);
void CountAtLeast(Account& player, const QuestDeed& deed, int count);
void CountExactly(Account& player, const QuestDeed& deed, int count);

/// A counter that is kept whether or not a quest asks for it.
QuestValueData& OnceCounter(Account& player, _tagQUESTCATEGORY category);

/// What the rules of quests ask, with the player's finished quests and counters. Made for the occasion.
class QuestsOf {
public:
    explicit QuestsOf(Account& player);
    QuestsOf(const QuestsOf&) = delete;
    const QuestPlayer* operator->() const { return &m_player; }
    operator const QuestPlayer&() const { return m_player; }

private:
    const Ptr<GMEventDatas> m_events;
    const QuestPlayer m_player;
};

// Days and weeks are named by their ends; 0: there was none before.
void BeginQuestDay(Account& player, int lastDay, int today);
void BeginQuestWeek(Account& player, int lastWeek, int thisWeek);
