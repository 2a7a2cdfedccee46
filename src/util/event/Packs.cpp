/*
 * Decides whether a pack's quest can be claimed, and which level-up pack belongs to a quest.
 */
#include "util/event/Packs.h"

#include "state/quest/QuestData.h"
#include "state/stage/StageClearGrade.h"
#include "util/quest/QuestRules.h"

bool Packs::CanClaim(const QuestPlayer& player, const DataQuest_Achievement::groupData& quest) {
    auto& row = quest.excelData;
    if (player.HasFinished(quest)) return false;
    if (quest.Category() == _tagQUESTCATEGORY::EXPLORE_CLEAR_STAGE_CHECK)
        return player.clearedStages.Datas.Has(row.value0);
    if (quest.Category() != _tagQUESTCATEGORY::QUEST_CLEAR_STAGECLEARPACK) return false;
    auto& pack = row.event_check == static_cast<int>(SECOND_STAGE_CLEAR.event) ? SECOND_STAGE_CLEAR
                                                                               : FIRST_STAGE_CLEAR;
    int claimed = 0;
    // The quests of the areas must directly follow this one by index. With a requirement of 3,
    // three finished among them are enough, whichever they are.
    for (int area = 1; area <= pack.areas; ++area)
        claimed += player.once.finished.Datas.Has(row.index + area);
    return claimed >= row.require;
}

int Packs::LevelUpPackOf(const DataQuest_Achievement::groupData& quest) {
    constexpr int PLAYER_LEVEL_ITEM1 = 4016, LEVELUP_PACKS[] = {904016, 904017, 904026, 904027};
    // The category picks the pack by its distance from the first: 4018 gives 904026, while 4015
    // and 4020 give 0.
    int pack = quest.excelData.category - PLAYER_LEVEL_ITEM1;
    return pack >= 0 && pack < std::ssize(LEVELUP_PACKS) ? LEVELUP_PACKS[pack] : 0;
}
