#pragma once
#include <functional>
#include <span>
#include <string>
#include <vector>

#include "data/quest/DataQuest_Achievement.h"
#include "menus/events/SlotQuestEventCard.h"
#include "util/event/EventBlocks.h"

class RewardTrack;

/// What the pages of quests share.
///
///     EventQuests::Show(m_DailyQuestCard, EventQuests::Of(EventBlocks::SPENT_TODAY));
namespace EventQuests {

using Quest = DataQuest_Achievement::Quest;
using Quests = std::vector<Quest>;

using Block = QuestBlock;
Quests Of(Block block);  // those that have a row
Quests OfEvent(int gmEventType);

/// Milestones that come in sets of four: the first set that is not all claimed, or the last.
struct Set {
    Quests quests;
    int completed = 0;  // sets
    int from = 0;       // what the set before it requires
};
Set CurrentSet(Block milestones);

/// The player's count and status, as cells want them.
Ptr<QuestData> StateOf(const Quest& quest);
Ptr<QuestData> StateOf(const Quest& quest, int progress);
Ptr<QuestData> StateOfGift(const Quest& quest, bool isGiven);  // it comes by mail, and is never claimed
bool IsClaimed(const Quest& quest);
std::string OutOf(int count, int require);  // "1,200/5,000"
std::string DayText(int day);               // "Day 3"

/// A copy of `cell` for each quest, beside it and named "Quest_000". `dress` sets what differs from the
/// cell's own way.
using Dress = std::function<void(SlotQuestEventCard& cell, const Quest& quest, SlotQuestEventCard::Texts&)>;
void Show(const Ref<SlotQuestEventCard>& cell, const Quests& quests, const Dress& dress = {});
/// A `Dress`: the count goes on beyond what the quest requires.
void WithWholeCount(SlotQuestEventCard& cell, const Quest& quest, SlotQuestEventCard::Texts& texts);

/// Quests with one counter and rising targets: one cell for each chain, with the step at which it stands.
void ShowChains(const Ref<SlotQuestEventCard>& cell, std::span<const Block> chains, bool clampsCount);

/// The same along a gauge that begins at the count `from`. Answers how far it is filled, and its length.
struct Stretch {
    int value = 0, length = 0;
};
Stretch ShowMilestones(RewardTrack& track, const Quests& milestones, int from = 0);

/// A button that claims: "Claim", which can be pressed when it is time, or "Completed".
void ShowOnButton(const Ref<Button>& button, _tagQUESTSTATUS status);

}  // namespace EventQuests
