/*
 * Fights complete battles and compares what they report: result, turns used, damage, silver and
 * energy. Most of the tests let the team play by itself, bend a few values right after entering,
 * and play to the end. The central one repeats a battle under several frame rates, speeds and
 * cameras and demands equal digests, which works only if chance and player are reset before every
 * pass.
 */
#include "battle/end/BattleEnd.h"
#include "battle/field/BattleChance.h"
#include "battle/field/HudCues.h"
#include "battle/field/TurnManager.h"
#include "battle/field/map/Hex.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/draw/Picture.h"
#include "framework/settings/UserPrefs.h"
#include "state/account/AccountStore.h"
#include "state/account/TicketData.h"
#include "state/account/UserInfo.h"
#include "state/hero/DeckData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/StageStore.h"
#include "tests/battle/flow/BattleTest.h"
#include "util/hero/InstantHero.h"

namespace {

using enum _tagGAME_RESULT_TYPE;
using WholeBattle = BattleTest;

// The crossroads stage is fought in two rounds, on which the test about wounds relies.
constexpr int MEADOW = 100101, CROSSROADS = 100104, LAST_OF_AREA = 100110;
constexpr int RECRUITS = 16;  // the sample's heroes from this place on are weak

TEST_F(WholeBattle, ThreeAgainstThreeIsFoughtReportedAndPaid) {
    LogIn();
    int energy = UserData::sTicketData->AP, silver = UserData::myUserInfo->MyPoint_Silver;
    Enter(MEADOW);
    EXPECT_EQ(UserData::sTicketData->AP, energy - 3);
    EXPECT_EQ(All().GetReaminHeroCount(true), 3);
    EXPECT_EQ(All().GetReaminHeroCount(false), 3);

    PlayToEnd();
    EXPECT_EQ(result->eResult, WIN);
    // What is reported is the number of turns left out of 60, not the number played.
    EXPECT_EQ(result->nTurn, 60 - result->nMyUseTurnCount);
    // A blow that takes more than the rest of the health is counted only up to that rest, or the
    // damage would exceed the total.
    EXPECT_EQ(result->nMonsterTotalDamaged, result->nMonsterTotalHP);
    EXPECT_GT(result->aMyHeroData->aUnitDatas[2]->nEndHP, 0);
    EXPECT_GE(UserData::myUserInfo->MyPoint_Silver, silver + result->nGetMonsterRewardSilver);
    EXPECT_EQ(UserData::sLastBattleData->StageIndex, 0);
    ExpectFreshLoginAgrees();
}

TEST_F(WholeBattle, IsTheSameAtEveryFrameRateSpeedAndCameraDrawnOrNot) {
    struct Way {
        const char *speed, *camera;
        FrameSeconds frame;
    };
    // This way also draws the picture between frames, which must not influence the battle either.
    auto drawn = [this] {
        EXPECT_GT(Capture().width, 0) << "nothing is drawn";
        return 1 / 3.0;
    };
    // The first way sets the measure for the others. The random frame lengths come from another
    // source of chance than the seeded one of the battle, so drawing them must not shift its
    // rolls.
    const Way ways[] = {{"SPEED_3", "Only_CutScene", [] { return 1 / 60.0; }},
                        {"SPEED_3", "None", [] { return 1 / 144.0; }},
                        {"SPEED_1", "All_Moving", [] { return 1 / 3.0; }},
                        {"SPEED_3", "Only_CutScene", [] { return 1 / 3.0; }},
                        {"SPEED_2", "All_Moving", [] { return double{Random::Range(0.004f, 0.3f)}; }},
                        {"SPEED_3", "All_Moving", drawn}};
    for (int stage : {CROSSROADS, LAST_OF_AREA}) {
        std::vector<std::string> first;
        for (const Way& way : ways) {
            // A new login for each pass, since rewards and experience of the last one would change
            // the heroes.
            LogInAtLevel(12);
            UserPrefs::PreSetString("Ingame_Speed", way.speed);
            UserPrefs::PreSetString("Ingame_CameraMoving", way.camera);
            BattleChance::Seed(static_cast<uint32_t>(stage));
            Enter(stage, Deck(stage, 4, RECRUITS));
            PlayToEnd(way.frame);
            Leave();

            if (first.empty()) first = digests;
            // A battle that broke off at once would agree with itself and prove nothing.
            ASSERT_GT(first.size(), 10u);
            // Turns are compared before their number is, so that a failure names the first turn
            // that differs. The shorter list sets the limit, which keeps the index within both.
            for (size_t turn = 0; turn < std::min(first.size(), digests.size()); turn++)
                ASSERT_EQ(digests[turn], first[turn])
                    << stage << ", way " << &way - ways << ", turn " << turn;
            ASSERT_EQ(digests.size(), first.size());
        }
    }
}

TEST_F(WholeBattle, SurvivorsTakeTheirWoundsIntoTheNextRound) {
    LogIn();
    Enter(CROSSROADS);
    EXPECT_EQ(All().GetReaminHeroCount(false), 2);
    // This flag is raised at the end of a round too. That the end time is still 0 shows that the
    // battle goes on.
    PlayUntil([] { return Game().m_bGameOver; });
    EXPECT_EQ(result->nRecordEndTime, 0);
    Ref<PlayerBase> hero = All().GetHeroBySlot(true, 0);
    hero->m_sInstantHero->m_nCurHP = 77;

    // The first round had two monsters, so three alive means that the second team has arrived.
    PlayUntil([] { return All().GetReaminHeroCount(false) == 3; });
    EXPECT_EQ(hero->m_sInstantHero->GetHP(false), 77);
    EXPECT_EQ(hero->m_nTurnValue, 0);
    EXPECT_TRUE(hero->m_sCurHex->m_bUserPlayerRespown);
    PlayUntil([] { return !Game().m_bGameOver; });
    EXPECT_EQ(Text("Round"), "Round 2/2");
    PlayToEnd();
    EXPECT_EQ(result->eResult, WIN);
    EXPECT_EQ(result->nRound, 2);
}

TEST_F(WholeBattle, IsLostWhenTheTurnsRunOut) {
    LogIn();
    Enter(MEADOW);
    std::vector<std::string> tips;
    g_Hud->DrawIngameTip.Add([&](std::string tip, Color) { tips.push_back(tip); });
    // Nobody can fall, which leaves the limit of turns as the only way to an end.
    for (const Ref<PlayerBase>& unit : All().m_lPlayers) unit->m_sInstantHero->m_nState_invincible = 1;
    TurnManager::GetInstance()->SetRemainTurn(11);
    PlayUntil([] { return TurnManager::GetInstance()->GetRemainTurn() == 9; });
    EXPECT_EQ(Text("RemainTurn"), "9");
    // The warning was given at 10 turns left and is still on show at 9.
    EXPECT_EQ(Text("TipText"), ResManagerMessage::GetMsg(21028, {10}));

    PlayToEnd();
    EXPECT_EQ(result->eResult, LOSE);
    EXPECT_EQ(result->nTurn, 0);
    // The warning about the turns is not in this list, so it does not come through this cue.
    EXPECT_EQ(tips, std::vector<std::string>{"Touch an enemy on a red field, then touch it again."});
    ExpectFreshLoginAgrees();
}

TEST_F(WholeBattle, IsLostAlsoWhenNobodyOfTheTeamHasSpeed) {
    LogIn();
    Enter(MEADOW);
    for (const Ref<PlayerBase>& unit : All().m_lPlayers) {
        InstantHero& hero = *unit->m_sInstantHero;
        hero.m_nState_invincible = 1;
        // All are invincible, but only the player's units are slowed. Their gauges cannot fill,
        // yet the turns have to run out all the same.
        if (!unit->m_bPlayerTeam) continue;
        hero.m_nTurnSpeed = -1000;
        // Speed from the account and the costume is kept separately and would otherwise still add
        // to the unit's own.
        hero.mHeroAccountStat.nAccountSpeed = hero.mHeroCostumeStat.nCostumeSpeed = 0;
    }
    TurnManager::GetInstance()->SetRemainTurn(5);
    PlayToEnd();
    EXPECT_EQ(result->eResult, LOSE);
}

TEST_F(WholeBattle, AStunnedUnitLosesItsTurnAndPoisonCanEndTheBattle) {
    LogIn();
    Enter(MEADOW, Deck(MEADOW, 1));
    InstantHero& hero = *All().GetHeroBySlot(true, 0)->m_sInstantHero;
    for (const Ref<PlayerBase>& unit : All().m_lPlayers)
        unit->m_sInstantHero->m_SystemEffects.AddBuff(*unit->m_sInstantHero, "State_stun", 1, 0, 0, 50);
    // Since everybody is stunned and nobody strikes, this loss of health per turn is what decides
    // the battle. That is also why the damage done to the monsters stays 0.
    hero.m_nState_dot_dmg = 40;

    PlayToEnd();
    EXPECT_EQ(result->eResult, LOSE);
    EXPECT_EQ(result->nMonsterTotalDamaged, 0);
    EXPECT_EQ(result->nMyUseTurnCount, 3);
    EXPECT_EQ(result->nTurn, 58);
}

TEST_F(WholeBattle, LeavingIsReportedOnce) {
    LogIn();
    UserPrefs::PreSetString("Ingame_Speed", "SPEED_3");
    Enter(MEADOW);
    Frames(2);
    EXPECT_EQ(Clock::TimeScale(), 2);
    BattleEnd::EndGame(LOSE, true);
    // The first call settles the battle; a second one with another result must neither change nor
    // report it.
    BattleEnd::EndGame(WIN, false);
    EXPECT_TRUE(AwaitReply());
    Seconds(5);
    EXPECT_EQ(result->eResult, LOSE);
    // The one entry is that of the end.
    EXPECT_EQ(digests.size(), 1u) << "a turn has begun after the end";
    EXPECT_EQ(Clock::TimeScale(), 1);
}

}  // namespace
