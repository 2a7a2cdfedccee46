// Claims of the rewards of quests.
#include "sandbox/quest/QuestClaims.h"

#include "framework/time/ServerTime.h"
#include "sandbox/account/Character.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Challenges.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/quest/QuestRewardData.h"
#include "util/event/Packs.h"

namespace {

using ClaimedQuest = DataQuest_Achievement::groupData;

std::vector<QuestClaims::Rule*>& ClaimRules() {
    // Rules register while the static objects of their files are being set up, in an order between
    // files that the language leaves open. A static inside the function is built at the first
    // call, so the list is there for whichever comes first.
    static std::vector<QuestClaims::Rule*> rules;
    return rules;
}

// The first rule that gives a value decides, whether true or false, and no later rule is asked.
// Only when all stay silent do the event and IsReached count. Two rules that answer for the same
// quest would depend on the order of registration.
bool IsEarned(Account& player, const ClaimedQuest& quest, InventoryDatas& costs) {
    for (auto rule : ClaimRules())
        if (auto says = rule(player, quest, costs)) return *says;
    auto& row = quest.excelData;
    if (row.event_check > 0 && !RunningEvent(player, row.event_check)) return false;
    return QuestClaims::IsReached(player, quest);
}

/// The counter of a list's claims says up to which of its steps all are taken.
void AdvanceSteps(const QuestPlayer& player, const ClaimedQuest& claimed, QuestValueData& counter) {
    auto& row = claimed.excelData;
    // Flow is the last step up to which all are taken. With Flow at 2, claiming step 3 while step
    // 4 is already finished and step 5 is not brings it to 4. Claiming step 5 while step 3 is open
    // leaves it at 2.
    while (auto next = DataQuest_Achievement::Instance()->GetResourceByCategory(row.type, row.category,
                                                                                counter.Flow + 1)) {
        // The quest being claimed is not on record yet, so it has to be let through by its index.
        if (next->excelData.index != row.index && !player.HasFinished(*next)) return;
        ++counter.Flow;
    }
}

/// Files the quest as finished; its rewards are still to be given.
Ptr<QuestRewardData> FileClaim(Account& player, const ClaimedQuest& quest) {
    QuestsOf quests(player);
    auto claim = New<QuestRewardData>();
    claim->questData->QuestIndex = quest.excelData.index;
    claim->questData->CompleteDate = Now();
    if (quest.Type() == _tagQUESTTYPE::MONTHLY_QUEST)
        claim->questData->ResetDate = UtilFunction::GetMonthlyInitTime(Now());
    auto counter = DataAt(quests->StoresOf(quest.Type()).counters.Datas, quest.sValueKey);
    // A quest that goes by something other than a counter may have none, and then gets a fresh one
    // under its key. An existing one is copied, so AdvanceSteps does not touch the stored counter
    // before it is filed.
    claim->questValueData = counter ? CopyDeep(counter) : New<QuestValueData>(quest.sValueKey);
    if (quest.Category() == ClaimCategoryOf(quest.Type()))
        AdvanceSteps(quests, quest, *claim->questValueData);
    // The records get copies of their own, apart from the claim that goes into the reply.
    QuestRules::File(quests, quest, CopyDeep(claim->questData), CopyDeep(claim->questValueData));
    return claim;
}

Ptr<QuestRewardData> ClaimQuest(Account& player, const ClaimedQuest& quest, InventoryDatas& costs) {
    auto& row = quest.excelData;
    bool isMission = quest.Type() == _tagQUESTTYPE::CHALLENGE_MISSION;
    Prize prize = isMission ? CloseMission(player, quest) : Prize{row.rewarditem, row.count};
    // A drawn prize replaces the one in the row, which is why the claim below reports prize.itemID
    // and not row.rewarditem.
    if (row.reward_group > 0) prize = Draw(player, row.reward_group);
    Need(!QuestsOf(player)->HasFinished(quest), Refusal::ALREADY_DONE);
    // Missions do not go through IsEarned, so neither the claim rules nor the counters are asked
    // about them.
    Need(isMission || IsEarned(player, quest, costs), Refusal::NOT_NOW);

    Gains gains = Grant(player, prize);
    Gains more =
        Grant(player, {{row.sub_reward1, row.sub_reward1_count}, {row.sub_reward2, row.sub_reward2_count}});
    // Filed after both grants, so that the copied counter includes anything that Grant has counted
    // for this quest.
    Ptr<QuestRewardData> claim = FileClaim(player, quest);
    // Kinds that leave no record, such as the days of the calendar, are paid by their own features.
    Need(isMission || QuestsOf(player)->HasFinished(quest));
    claim->nAddItemID = prize.itemID;
    claim->sAddInventoryData = gains.Item();
    claim->dAddHeroDatas->Datas = gains.heroes.Datas;
    claim->dSubRewardData->Datas = more.Items().Datas;
    return claim;
}

}  // namespace

bool QuestClaims::AddRule(Rule* rule) {
    // The result is there only so that CLAIM_RULE can make this call as the initial value of a
    // static variable.
    ClaimRules().push_back(rule);
    return true;
}

bool QuestClaims::IsReached(Account& player, const ClaimedQuest& quest) {
    // Being in a guild is a condition of its own, whatever the counter says. Callers test for
    // themselves whether the quest is already finished and whether its event is running.
    if (quest.Type() == _tagQUESTTYPE::GUILD_QUEST && Character(player).GuildSN < 1) return false;
    QuestsOf quests(player);
    return LevelOf(player) >= quest.excelData.lv_limit && QuestRules::MeetsPreConditions(quests, quest) &&
           QuestRules::IsOfCurrentStep(Character(player), quest) &&
           quests->StoresOf(quest.Type()).counters.GetCount(quest.sValueKey) >= quest.excelData.require;
}

void QuestClaims::Finish(Account& player, const ClaimedQuest& quest) {
    FileClaim(player, quest);
}

ANSWER(CI_QuestReward, RESULT) {
    std::vector<int> indexes = ReadNumbers(request);
    uint8_t isMulti = request.Decode1();
    QuestRewardDatas claims;
    InventoryDatas costs;
    // Each claim is filed before the next is tested, so successive steps of a list can come in one
    // request. All claims share `costs`, which adds up what the whole request has taken.
    for (int index : indexes)
        claims.Datas.Set(
            index, ClaimQuest(player, *Need(DataQuest_Achievement::Instance()->FindResource(index)), costs));
    reply << claims << isMulti << indexes << costs;
}

CLAIM_RULE(Stars) {
    if (quest.Type() != _tagQUESTTYPE::STAGE_QUEST) return {};
    // Stars are counted from the area in value0, not from a quest counter. This answer is final,
    // so IsReached is not asked.
    return StarsInArea(player, quest.excelData.value0) >= quest.excelData.require;
}

CLAIM_RULE(StageClearPacks) {
    for (auto& pack : {Packs::FIRST_STAGE_CLEAR, Packs::SECOND_STAGE_CLEAR})
        if (quest.excelData.event_check == static_cast<int>(pack.event))
            return AmountOf(player, pack.item) > 0 && Packs::CanClaim(QuestsOf(player), quest);
    return {};
}

CLAIM_RULE(PlayerLevels) {
    if (quest.Type() != _tagQUESTTYPE::PLAYER_LEVEL) return {};
    // A pack of 0 means that the level alone is enough; otherwise the player must also hold that
    // pack.
    int pack = Packs::LevelUpPackOf(quest);
    return LevelOf(player) >= quest.excelData.require && (pack == 0 || AmountOf(player, pack) > 0);
}

/// It has taken what its stars have won, but in one area.
ON(ADVANCED_SAMPLE, StarRewards) {
    constexpr int LEFT_TO_CLAIM = 206;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator()) {
        auto& row = quest.excelData;
        // The same test of stars as in the Stars rule, because FileClaim itself checks nothing.
        if (quest.Type() == _tagQUESTTYPE::STAGE_QUEST && row.value0 != LEFT_TO_CLAIM &&
            StarsInArea(player, row.value0) >= row.require)
            FileClaim(player, quest);
    }
}
