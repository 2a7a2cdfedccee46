/*
 * Checks where a quest's required count comes from: a mission stored for the player replaces the
 * table's number for type 50 but not for type 0, and a null quest needs 0.
 */
#include "util/quest/QuestRequire.h"

#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"
#include "tests/data/TablesTest.h"

namespace {

TEST_F(TablesTest, AChallengeMissionHasACountOfThePlayersOwn) {
    auto& quests = Table<DataQuest_Achievement>(
        R"([{"index": 1, "type": 50, "require": 3}, {"index": 2, "type": 50, "require": 4},
            {"index": 3, "type": 0, "require": 5}])");
    // Quest 3 gets an entry too but keeps the table's 5 because of its type; quest 2 has the right
    // type but no entry, so it keeps 4.
    for (int quest : {1, 3}) {
        auto mission = New<ChallengeMissionData>();
        mission->nQuestIndex = quest;
        mission->nRequire = 9;
        UserData::dChallengeMissionDatas->Datas[quest] = mission;
    }
    for (auto [quest, require] : {std::pair(1, 9), {2, 4}, {3, 5}})
        EXPECT_EQ(UtilFunction::GetQuestRequire(quests.GetResource(quest)), require) << quest;
    EXPECT_EQ(UtilFunction::GetQuestRequire(nullptr), 0);
}

}  // namespace
