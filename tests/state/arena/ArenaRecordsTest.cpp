/*
 * Checks how arena fights are stored: the actions of a replay, the outcomes in the log, and a
 * whole recorded match. The last test goes the full way, from the player's deck and a rival
 * through InitRecord into bytes, then back by DecodeData to a defender who can be fought again.
 * Tables, heroes and costumes have to be in place before the recording, which reads them.
 */
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaResultData.h"
#include "state/arena/RealTimePVPActionData.h"
#include "state/arena/ReplayData.h"
#include "state/arena/ReplayInGameData.h"
#include "state/hero/HeroStore.h"
#include "tests/state/PlayerTest.h"

namespace {

using ArenaRecords = PlayerTest;

TEST_F(ArenaRecords, AnActionCarriesOnlyWhatItsKindNeeds) {
    // Three actions of different length: kind 7 carries a move, kind 8 a skill slot and a target,
    // kind 9 nothing more. The 12 behind them is read as the season only if each action took
    // exactly its own numbers.
    auto moves = Decoded<ReplayInGameData>(Fields(9, 77, 3, Fields(7, 1201, 2, 3, 4, 5, 4),
                                                  Fields(8, 1201, 3, 2, -1, 6), Fields(9, 1201, 1), 12));
    auto& actions = moves->lReplayActionDatas;
    EXPECT_EQ(actions[0]->sMoveData->to, MapPoint(5, 4, 0));
    EXPECT_EQ(std::tuple(actions[1]->sSkillData->nSkillSlot, actions[1]->sSkillData->target.X),
              std::tuple(2, -1));
    EXPECT_EQ(std::tuple(actions[1]->TurnOver(), actions[2]->TurnOver(), moves->nSeasonID),
              std::tuple(false, true, 12));
    // A live action, by contrast, has this size even when nothing in it is set.
    EXPECT_EQ(Fields(RealTimePVPActionData()).size(), 61u);
}

TEST_F(ArenaRecords, OutcomesInTheLogTakeAByte) {
    // The two outcomes are given as uint8_t and so fill one byte each. Were either read as four,
    // the fields after it would shift, which the fourth hero ID at the end would show.
    auto fight = Decoded<ArenaResultData>(
        Fields(1, 2, uint8_t{3}, 4, "Ann", 0, 7, 8, 0, 10, 11, "Bo", 13, 14, 15, uint8_t{2}, 17, 1, 2, 3, 4));
    EXPECT_EQ(fight->eResult, _tagGAME_RESULT_TYPE::DRAW);
    EXPECT_EQ(fight->eRevengeStatus, _tagARENA_REVENGE_STATUS::LOSE);
    EXPECT_EQ(std::tuple(fight->_attackerPlayerLevel, fight->nAttackerHeroID[3]), std::tuple(1, 4));
}

TEST_F(ArenaRecords, AReplayGivesBackTheDefenderThatWasRecorded) {
    Table("DataStage_AreaBase", R"([{"area_index": 60000, "mode": 10}])");
    Table("DataStage_StageBase", R"([{"Index": 600100, "area": 60000, "deck_slotcount": 4}])");
    Table("DataHero_Costume", R"([{"id": 20, "basehero": 1002}, {"id": 30, "basehero": 1001},
                                  {"id": 900021, "basehero": 1002, "costume_period_limit": 7},
                                  {"id": 900031, "basehero": 1001, "costume_period_limit": 7}])");
    UserData::CSN = 5;
    auto own = UserData::dHeroDatas->Datas[11] = New<HeroData>();
    own->HSN = 11;
    own->HeroID = 1001;
    constexpr int LONG_AGO = 1;
    // An expiry of 0 means that the costume has no end. The one that ran out at second 1 must not
    // get into the recording, so only 30 is kept for the attacker, and likewise only 20 for the
    // defender.
    for (auto [id, expires] : {std::pair{30, 0}, {900031, LONG_AGO}})
        UserData::dMyHeroCostumeListDatas->SetData(Decoded<HeroCostumeData>(Fields(id, 1001, 0, expires)));
    UserData::sCharacterData->mStageDeckData->GetData(60000)->aSlotHero[2].nSlotHSN = 11;

    ArenaMatchUserData rival;
    rival.nDefenderCSN = 8;
    rival.sUserName = "Bo";
    rival.nMasterGradeRatio = 250;
    rival.sHeroAccountStat->nAccountSpeed = 3;
    (rival.mHeroDatas->Datas[21] = New<HeroData>())->HSN = 21;
    for (auto [id, expires] : {std::pair{20, 0}, {900021, LONG_AGO}})
        rival.sHeroCostumeListDatas->SetData(Decoded<HeroCostumeData>(Fields(id, 1002, 0, expires)));

    ReplayData recorded;
    recorded.InitRecord(rival);
    // Recording a second time must replace the first: the costume lists checked below still have
    // one entry each.
    recorded.InitRecord(rival);
    recorded.sBattleReportData->AddBattleReportData(20'000'021, _tagBattleReportType::Buff, 1);
    recorded.nArenaResult = _tagARENA_RESULT_TYPE::ATTACK_WIN;
    Bytes bytes = Fields(recorded), tail = Fields(1, 20'000'021, 1, 30, 1, 11, 0, 0, 1000, 250);
    EXPECT_EQ(Bytes(bytes.end() - std::ssize(tail), bytes.end()), tail);
    EXPECT_EQ(recorded.sAttackerHeroData->lHeroCostumeID, std::vector{30});
    EXPECT_EQ(recorded.sDefenderHeroData->lHeroCostumeID, std::vector{20});

    InPacket packet(bytes);
    ReplayData replay;
    replay.DecodeData(packet);
    // Added after decoding, to show that a costume without a row in the table is left out when the
    // defender is rebuilt, instead of failing.
    replay.sDefenderHeroData->lHeroCostumeID.push_back(21);  // no such row
    EXPECT_EQ(replay.sAttackerHeroData->GetFirstHeroData()->HSN, 11);
    // Hero 21 was never given an owner above; the 8 comes from nDefenderCSN.
    auto defender = replay.GetDefenderArenaMatchUserData();
    EXPECT_EQ(
        std::tuple(defender->sUserName, defender->nMasterGradeRatio,
                   defender->sHeroAccountStat->nAccountSpeed, defender->mHeroDatas->GetData(21)->UserCSN),
        std::tuple("Bo", 250, 3, 8));
    EXPECT_TRUE(defender->sHeroCostumeListDatas->GetDatabyCostumeID(1002, 20));
    EXPECT_FALSE(defender->sHeroCostumeListDatas->GetDatabyCostumeID(1002, 21));
}

}  // namespace
