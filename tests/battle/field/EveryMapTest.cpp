#include "data/stage/DataStage_Roundgroup.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/battle/flow/BattleTest.h"

namespace {

using EveryMap = BattleTest;

// Where the automatic play cannot find its way, a battle runs into the limit of turns and is lost.
TEST_F(EveryMap, LetsTheTeamsFindEachOther) {
    constexpr int STAGE = 100101;
    LogIn();
    for (int map = 101; map <= 112; ++map) {
        Edit<DataStage_Roundgroup>(STAGE, 1).excelData.map_id = map;
        PreLocalStatus::g_SelectStageInfo->nStageIndex = 0;  // or it keeps the map that it has looked up
        Enter(STAGE);
        ASSERT_TRUE(IsShown("MapBlock_" + std::to_string(map) + "_1"));
        PlayToEnd();
        EXPECT_EQ(result->eResult, _tagGAME_RESULT_TYPE::WIN) << map;
        Leave();
    }
}

}  // namespace
