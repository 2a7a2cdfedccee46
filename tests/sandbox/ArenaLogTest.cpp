#include "sandbox/arena/ArenaLog.h"

#include "sandbox/account/Character.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/world/Now.h"
#include "state/Defaults.h"
#include "tests/GameTest.h"

namespace {

using ArenaLog = GameTest;

/// With the log emptied before, so that it tells of one day alone.
std::vector<Ptr<ArenaResultData>> AttacksOfADay(Account& player) {
    auto& attacks = player.Part<ArenaAttacks>();
    attacks.log->Datas.Clear();
    attacks.lastTime = Now() - A_DAY;
    LetOthersAttack(player);
    std::vector<Ptr<ArenaResultData>> log;
    for (auto& [serial, attack] : attacks.log->Datas) log.push_back(attack);
    std::ranges::sort(log, {}, &ArenaResultData::tBattleTime);
    return log;
}

TEST_F(ArenaLog, TheStrongerTeamWinsAndThePointsAddUp) {
    LogIn();
    OnServer([](Account& player) {
        for (bool isDefenceStrong : {true, false}) {
            SCOPED_TRACE(isDefenceStrong);
            auto& deck =
                *DataAt(Character(player).mStageDeckData->Datas, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX);
            for (auto& slot : deck.aSlotHero)
                if (auto hero = DataAt(Heroes(player), slot.nSlotHSN); hero && !isDefenceStrong)
                    SetLevel(*hero, 1);
            auto log = AttacksOfADay(player);
            ASSERT_EQ(log.size(), 6);
            for (size_t i = 0; i < log.size(); ++i) {
                EXPECT_EQ(log[i]->eResult,
                          isDefenceStrong ? _tagGAME_RESULT_TYPE::LOSE : _tagGAME_RESULT_TYPE::WIN);
                EXPECT_EQ(log[i]->nDefenderGetPoint > 0, isDefenceStrong);
                if (i == 0) continue;
                EXPECT_EQ(log[i]->nDefenderArenaPoint,
                          log[i - 1]->nDefenderArenaPoint + log[i - 1]->nDefenderGetPoint);
            }
        }
    });
}

}  // namespace
