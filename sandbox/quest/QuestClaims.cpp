// Claims of the rewards of quests.
#include "data/quest/DataQuest_Achievement.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/Now.h"
#include "state/quest/QuestRewardData.h"
#include "util/event/Packs.h"

namespace {

bool IsEarned(Account& player, const DataQuest_Achievement::groupData& quest) {
    auto& row = quest.excelData;
    QuestsOf quests(player);
    if (quest.Type() == _tagQUESTTYPE::STAGE_QUEST) return StarsInArea(player, row.value0) >= row.require;
    for (auto& pack : {Packs::FIRST_STAGE_CLEAR, Packs::SECOND_STAGE_CLEAR})
        if (row.event_check == static_cast<int>(pack.event))
            return AmountOf(player, pack.item) > 0 && Packs::CanClaim(quests, quest);
    return QuestRules::MeetsPreConditions(quests, quest) &&
           quests->StoresOf(quest.Type()).counters.GetCount(quest.sValueKey) >= row.require;
}

/// Files the quest as finished; its rewards are still to be given.
Ptr<QuestRewardData> FileClaim(Account& player, const DataQuest_Achievement::groupData& quest) {
    QuestsOf quests(player);
    auto claim = New<QuestRewardData>();
    claim->questData->QuestIndex = quest.excelData.index;
    claim->questData->CompleteDate = Now();
    auto counter = DataAt(quests->StoresOf(quest.Type()).counters.Datas, quest.sValueKey);
    claim->questValueData = counter ? CopyDeep(counter) : New<QuestValueData>(quest.sValueKey);
    QuestRules::File(quests, quest, CopyDeep(claim->questData), CopyDeep(claim->questValueData));
    return claim;
}

}  // namespace

ANSWER(CI_QuestReward, RESULT) {
    std::vector<int> indexes = ReadNumbers(request);
    uint8_t isMulti = request.Decode1();
    QuestRewardDatas claims;
    for (int index : indexes) {
        auto quest = Need(DataQuest_Achievement::Instance()->FindResource(index));
        Need(!QuestsOf(player)->HasFinished(*quest), Refusal::ALREADY_DONE);
        Need(IsEarned(player, *quest), Refusal::NOT_NOW);

        auto& row = quest->excelData;
        Gains gains = Grant(player, row.rewarditem, row.count);
        Gains more = Grant(
            player, {{row.sub_reward1, row.sub_reward1_count}, {row.sub_reward2, row.sub_reward2_count}});
        Ptr<QuestRewardData> claim = FileClaim(player, *quest);
        claim->nAddItemID = row.rewarditem;
        claim->sAddInventoryData = gains.Item();
        claim->dAddHeroDatas->Datas = gains.heroes.Datas;
        claim->dSubRewardData->Datas = more.Items().Datas;
        claims.Datas.Set(index, claim);
    }
    reply << claims << isMulti << indexes << InventoryDatas();  // a claim costs nothing
}

/// It has taken what its stars have won, but in one area.
ON(ADVANCED_SAMPLE, StarRewards) {
    constexpr int LEFT_TO_CLAIM = 206;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (quest.Type() == _tagQUESTTYPE::STAGE_QUEST && quest.excelData.value0 != LEFT_TO_CLAIM &&
            IsEarned(player, quest))
            FileClaim(player, quest);
}
