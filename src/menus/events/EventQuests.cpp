/*
 * Gathers quests from the table, joins them with the player's progress and shows them as cells,
 * chains or milestones. Of, OfEvent and CurrentSet choose the rows; StateOf turns a row into the
 * QuestData that cards take. Nothing here stores progress or claims a reward, so a page calls
 * these functions again to show a change.
 */
#include "menus/events/EventQuests.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Cells.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/RewardTrack.h"
#include "menus/shared/cells/SlotQuestGaugeCard.h"

namespace EventQuests {

Quests Of(Block block) {
    Quests quests;
    // Both ends belong to the block, and numbers without a row are skipped, so the result can be
    // shorter than the block or empty.
    for (int index = block.first; index <= block.last; ++index)
        if (auto quest = FindRowOf<DataQuest_Achievement>(index)) quests.push_back(quest);
    return quests;
}

Quests OfEvent(int gmEventType) {
    Quests quests;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (quest.excelData.event_check == gmEventType) quests.push_back(&quest);
    return quests;
}

Set CurrentSet(Block milestones) {
    constexpr int SIZE = 4;
    Set set;
    for (int first = milestones.first; first < milestones.last; first += SIZE) {
        // Take milestones 101 to 112 with only the first four claimed: the first round counts one
        // completed set, the second sets from to what 104 requires, keeps 105 to 108 and stops.
        // With all claimed, 109 to 112 remain and completed is 3. A group that lacks a row is
        // passed over and not counted.
        Quests quests = Of({first, first + SIZE - 1});
        if (quests.size() < SIZE) continue;
        if (!set.quests.empty()) set.from = set.quests.back()->excelData.require;
        set.quests = quests;
        if (!std::ranges::all_of(quests, IsClaimed)) break;
        ++set.completed;
    }
    return set;
}

Ptr<QuestData> StateOf(const Quest& quest) {
    return StateOf(quest, ProgressOf(*quest));
}

Ptr<QuestData> StateOf(const Quest& quest, int progress) {
    auto state = New<QuestData>();
    state->QuestIndex = quest->excelData.index;
    state->QuestType = quest->excelData.type;
    state->Category = quest->excelData.category;
    state->Flow = quest->excelData.flow;
    state->Count = progress;
    state->eStatus = StatusOf(*quest, progress);
    return state;
}

Ptr<QuestData> StateOfGift(const Quest& quest, bool isGiven) {
    auto state = StateOf(quest);
    // CLEAR is never given, so the card has no moment at which the gift could be claimed.
    state->eStatus = isGiven ? _tagQUESTSTATUS::FINISH : _tagQUESTSTATUS::PROGRESS;
    return state;
}

bool IsClaimed(const Quest& quest) {
    return StatusOf(*quest) == _tagQUESTSTATUS::FINISH;
}

std::string OutOf(int count, int require) {
    return Format("{0:#,0}/{1:#,0}", count, require);
}

std::string DayText(int day) {
    constexpr int DAY_NUMBER = 21234;
    return ResManagerMessage::GetMsg(DAY_NUMBER, {day});
}

void WithWholeCount(SlotQuestEventCard&, const Quest& quest, SlotQuestEventCard::Texts& texts) {
    texts.value = OutOf(ProgressOf(*quest), quest->excelData.require);
}

void Show(const Ref<SlotQuestEventCard>& cell, const Quests& quests, const Dress& dress) {
    ShowCells(cell->GetObject().Parent(), cell, quests, [&](SlotQuestEventCard& card, const Quest& quest) {
        SlotQuestEventCard::Texts texts;
        if (dress) dress(card, quest, texts);
        card.SetCardData(StateOf(quest), texts);
    });
}

void ShowChains(const Ref<SlotQuestEventCard>& cell, std::span<const Block> chains, bool clampsCount) {
    std::vector<Quests> filled;
    // Empty chains are dropped, because the code below takes the last step of each.
    for (Block block : chains)
        if (Quests chain = Of(block); !chain.empty()) filled.push_back(std::move(chain));

    ShowCells(cell->GetObject().Parent(), cell, filled, [=](SlotQuestEventCard& card, const Quests& chain) {
        auto open = std::ranges::find_if_not(chain, IsClaimed);
        // With targets 10, 30 and 60, the first two claimed and a count of 45, the step is the
        // third and before is 30. The card shows 15/30, and 2/3 as the steps done. When all are
        // claimed, open is the end, so the last step is shown with 3/3.
        auto step = std::min(open, chain.end() - 1);
        int before = step == chain.begin() ? 0 : step[-1]->excelData.require;
        Ptr<QuestData> state = StateOf(*step);
        int count = state->Count - before, length = (*step)->excelData.require - before;
        card.SetGaugeStart(before);
        card.SetCardData(
            state, {.title = (*step)->GetChallengeMissionName(length),
                    .value = OutOf(clampsCount ? std::min(count, length) : count, length),
                    .sub = OutOf(static_cast<int>(open - chain.begin()), static_cast<int>(chain.size()))});
    });
}

Stretch ShowMilestones(RewardTrack& track, const Quests& milestones, int from) {
    std::vector<RewardTrack::Step> steps;
    for (const Quest& quest : milestones)
        steps.push_back({quest->excelData.index, quest->excelData.require, StatusOf(*quest)});
    int progress = steps.empty() ? 0 : ProgressOf(*milestones.back());
    int end = steps.empty() ? from : steps.back().require;
    auto fill = [=](SlotQuestGaugeCard& card, const RewardTrack::Step& step) {
        card.SetCardData(step.id, step.status, step.require < end, Format("{0:#,0}", step.require - from));
    };
    track.Show<SlotQuestGaugeCard>(steps, progress, fill, from);
    // From 100, with a last target of 300 and a progress of 180, this gives 80 of 200. Progress
    // below from gives 0, and progress past the end fills the whole length. Without milestones
    // both are 0, so a caller must not divide by the length unchecked.
    return {std::max(0, std::min(progress, end) - from), end - from};
}

void ShowOnButton(const Ref<Button>& button, _tagQUESTSTATUS status) {
    constexpr int RECEIVE = 20122, COMPLETED = 20396;
    // Only CLEAR can be pressed. A quest in progress has the same text as a claimable one, but its
    // button is disabled.
    UtilFunction::SetUI_ButtonInteractable(button, status == _tagQUESTSTATUS::CLEAR);
    UtilFunction::SetUI_ButtonText(
        button, ResManagerMessage::GetMsg(status == _tagQUESTSTATUS::FINISH ? COMPLETED : RECEIVE));
}

}  // namespace EventQuests
