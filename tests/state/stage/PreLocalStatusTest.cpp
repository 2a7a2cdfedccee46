/*
 * Checks the choices made before a battle: the stage, the settings for each mode and the plan for
 * repeated battles. They live in one shared SelectStageInfo, where setting nStageIndex looks up
 * the map and selects the settings that apply. Saved values are checked by dropping what is in
 * memory and loading again. A repeated run is moved on by UpdateRepeatWarStatus, while
 * CheckAutoRepeatWarStatus tells whether it may continue.
 */
#include "framework/time/ServerTime.h"
#include "state/stage/PreLocalStatus.h"

#include "engine/device/Device.h"
#include "framework/Application.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "state/arena/ReplayData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "tests/state/PlayerTest.h"

namespace {

namespace Status = _tagREPEATWAR_STATUS_TYPE;

class Preparation : public PlayerTest {
protected:
    static constexpr int ADVENTURE = 200901, RUNES = 300101, ARENA = 600100, FLOOR_1 = 500001,
                         FLOOR_2 = 500002;

    // Each stage leads through its area to a mode, and the adventure stage also to a round group
    // with a map. The tests depend on these links, so a changed number must be changed in both
    // rows.
    Preparation() {
        Table("DataStage_StageBase", R"([{"Index": 200901, "area": 209, "difficulty": 2, "roundgroup_id": 91},
            {"Index": 300101, "area": 20001}, {"Index": 600100, "area": 60001},
            {"Index": 500001, "area": 50000}, {"Index": 500002, "area": 50000}])");
        Table("DataStage_AreaBase",
              R"([{"area_index": 209, "mode": 1, "ui_area_id": 9}, {"area_index": 20001, "mode": 2},
            {"area_index": 60001, "mode": 10}, {"area_index": 50000, "mode": 5, "start_stage": 100, "start_stage_vol": 2}])");
        Table("DataStage_Roundgroup",
              R"([{"roundgroup_Index": 91, "roundgroup_round": 1, "map_id": 7, "map_theme": 8}])");
    }
    static PreLocalStatus::SelectStageInfo& Info() { return *PreLocalStatus::g_SelectStageInfo; }
    // Stands in for a restart. The choices in memory must be forgotten first, so that LoadStored
    // shows what was really stored.
    static void StartAgain() {
        UtilFunction::ForgetScreenChoices();
        Info().LoadStored();
    }
};

TEST_F(Preparation, ChoosingAStageFindsItsMapAndEndsAReplay) {
    Info().nStageIndex = ADVENTURE;
    // The round key is the group in six digits and the round in two, so group 91 and round 1 give
    // 000091_01.
    EXPECT_EQ(std::tuple(Info().choice_MapItemId, Info().choice_MapTheme, Info().choice_RoundKey),
              std::tuple(7, 8, "000091_01"));
    EXPECT_EQ(std::pair(Info().nLastStageClearPack1Difficulty, Info().nLastStageClearPack2Difficulty),
              std::pair(0, 1));
    Info().sReplayData = New<ReplayData>();
    // The stage is the same as before, yet setting it again still ends the replay.
    Info().nStageIndex = ADVENTURE;
    EXPECT_FALSE(Info().bReplayMode());
    // A stage without a row clears the map and key of the stage before, so nothing stale is left
    // behind.
    Info().nStageIndex = 5;
    EXPECT_EQ(std::tuple(Info().tableStageBase == nullptr, Info().choice_MapItemId, Info().choice_RoundKey),
              std::tuple(true, 0, ""));
}

TEST_F(Preparation, EachModeRemembersHowItIsPlayed) {
    // No stage is chosen yet, so there is no mode to save the settings for.
    EXPECT_FALSE(Info().SaveIngameSetting(1, 1));
    // The key is 1 for the adventure stage, the area's own 20001 for the runes and 60000 for area
    // 60001 of the arena.
    for (auto [stage, key] : {std::pair(ADVENTURE, 1), {RUNES, 20001}, {ARENA, 60000}}) {
        Info().nStageIndex = stage;
        EXPECT_EQ(Info().GetIngameSettingKey(), key);
    }
    // The loop ended on the arena, so 3 and 40 are stored for it alone, and the runes still have
    // the defaults 0 and 75.
    Info().SaveIngameSetting(3, 40);
    StartAgain();
    Info().nStageIndex = RUNES;
    EXPECT_EQ(std::pair(Info().GetIngameSetting_Target(), Info().GetIngameSetting_UseSkillHPPecent()),
              std::pair(0, 75));
    Info().nStageIndex = ARENA;
    EXPECT_EQ(std::pair(Info().GetIngameSetting_Target(), Info().GetIngameSetting_UseSkillHPPecent()),
              std::pair(3, 40));
    EXPECT_EQ(Info().GetIngameSetting_Target(false), 0);
}

TEST_F(Preparation, MemoriesOutliveARestart) {
    EXPECT_TRUE(Info().SaveUseHeroMessageLike(5));
    EXPECT_FALSE(Info().SaveUseHeroMessageLike(5));
    Info().SaveBossIntroSkipStageIndex(RUNES);
    UtilFunction::SaveLocalInt(Setting::UserPrefs_LastWorldMapModeStageIndex(), ADVENTURE);
    // A stored time that is no number loads as 0 instead of failing.
    UtilFunction::SaveLocalValue(Setting::UserPrefs_ChatBlockTime(), "soon");
    StartAgain();
    EXPECT_EQ(Info().lLikeUseHeromessage, std::vector{5});
    EXPECT_TRUE(Info().bLastWorldMapUp);
    EXPECT_EQ(Info().nSendChatBlockCoolTime, 0);
    EXPECT_TRUE(Info().checkBossIntroSkipStageIndex(RUNES));
    EXPECT_FALSE(Info().checkBossPhaseSkipStageIndex(RUNES));

    // A time far ahead is brought back to the present on loading, or the chat would stay blocked
    // until then.
    UtilFunction::SaveLocalInt(Setting::UserPrefs_ChatBlockTime(), std::numeric_limits<int>::max());
    StartAgain();
    EXPECT_LE(Info().nSendChatBlockCoolTime, UtilFunction::GetNowGmTimeSecond()) << "the clock was ahead";

    // The limit is set just above this device's memory, which turns the skip on for a stage that
    // was not saved. Stage 0 stays excluded.
    Tune({{"c_option_memory_limit_raidboss", Device::Now().memory + 1}});
    EXPECT_TRUE(Info().checkBossPhaseSkipStageIndex(RUNES));
    EXPECT_FALSE(Info().checkBossPhaseSkipStageIndex(0));
}

TEST_F(Preparation, TheSettingsOfARunAreStoredWithinTheirLimits) {
    // The values are listed in the order of SaveAutoWarSetting's arguments, so the two lists below
    // can be compared place by place.
    auto loaded = [] {
        StartAgain();
        auto& run = *Info().sRepeatWarSettingData;
        return std::vector{
            run.nSaveAutoCount,     run.nMaxLevelStopType,       run.nLoseStopStatus,
            run.nRiftAlarm,         run.nOpenRiftStop,           run.nEndRepeatWarAlarm,
            run.nGetHeroPieceOn,    run.nGetHeroPieceCount,      run.nSaveTowerModeFloorAutoCount,
            run.nTowerModeDeckType, run.nTowerModeLoseStopStatus};
    };
    EXPECT_EQ(loaded()[0], 1) << "no limit is tuned";
    Tune({{"c_battle_repeat_max_count", 30}});
    EXPECT_EQ(loaded(), (std::vector{30, 1, 1, 1, 1, 1, 1, 100, 1, 0, 1}));
    // Two values are beyond their limits: 31 is cut to the tuned 30 and 250 to 100. The others
    // come back as given.
    Info().SaveAutoWarSetting(31, 2, 3, 4, 5, 6, 7, 8, 250, 10, 11);
    EXPECT_EQ(loaded(), (std::vector{30, 2, 3, 4, 5, 6, 7, 8, 100, 10, 11}));
}

TEST_F(Preparation, ARunGoesOnWhileBattlesAreLeftAndThenShowsWhatItBrought) {
    const std::string popup = "ZiVuriPopup_RepeatWarRewardList";
    // The popup needs a scene to open in before the run ends.
    Scene(popup);
    auto& run = *Info().sRepeatWarSettingData;
    run.nSaveAutoCount = 5;
    Info().UpdateRepeatWarStatus(Status::AUTO);
    EXPECT_EQ(Info().CheckAutoRepeatWarStatus(), Status::STOP) << "without a stage";
    Info().nStageIndex = RUNES;
    EXPECT_EQ(Info().CheckAutoRepeatWarStatus(), Status::AUTO);
    // With no battles left the run stops before the reward, not at once, so that the result can
    // still be shown.
    run.nRemainRepeatWarCount = 0;
    run.nRepeatWarWinCount = 4;
    Info().UpdateRepeatWarStatus(Status::UPDATE);
    EXPECT_EQ(Info().CheckAutoRepeatWarStatus(), Status::STOP_BEFORE_REWARD);

    Info().UpdateRepeatWarStatus(Status::STOP, true, _tagREPEATWAR_STOP_TYPE::COUNT_ZERO);
    // The popup opens some frames later. It has to be given the 5 battles and 4 wins before the
    // count of wins is cleared for the next run.
    Frames(10);
    List given = m_given[popup].As<List>();
    EXPECT_EQ(std::tuple(given[1].As<int>(), given[2].As<int>(), run.nRepeatWarWinCount),
              std::tuple(5, 4, 0));
    EXPECT_EQ(Info().CheckAutoRepeatWarStatus(), Status::STOP);
}

TEST_F(Preparation, ARunUpTheTowerEndsAtTheChosenFloor) {
    Table(
        "DataStage_Tower_Floor",
        R"([{"index": 101, "floor": 1, "month_01": 500001}, {"index": 102, "floor": 2, "month_01": 500002}])");
    Info().sRepeatWarSettingData->nSaveTowerModeFloorAutoCount = 2;
    Info().UpdateRepeatWarStatus(Status::AUTO);
    // The chosen floor is 2, so the run goes on from floor 1 and stops at floor 2. Month 99 has no
    // column in the table, so the stage has no floor there and the run stops as well.
    for (auto [stage, month, status] : {std::tuple(FLOOR_1, 0, Status::AUTO),
                                        {FLOOR_2, 0, Status::STOP_BEFORE_REWARD},
                                        {FLOOR_1, 99, Status::STOP_BEFORE_REWARD}}) {
        Info().nStageIndex = stage;
        UserData::sTowerStageData->nTowerCurrentMonth = month;
        EXPECT_EQ(Info().CheckAutoRepeatWarStatus(), status) << stage;
    }
}

}  // namespace
