/*
 * Plays the normal, hard and element towers from the lobby, on accounts whose progress is set
 * beforehand, and checks floors, rewards, attempts and what a new day or month changes. Enter
 * opens a tower, Climb wins the selected floor and returns to the list, and LetDaysPass moves the
 * clock and fetches the news. Some tests move the clock with PassTime alone, to see what an open
 * screen does by itself. A few change UserData directly, where only the display or the tables
 * matter.
 */
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/TimeSpans.h"
#include "engine/objects/Routine.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/OpeningDays.h"
#include "menus/shared/Prices.h"
#include "menus/tower/TowerMode.h"
#include "net/requests/account/DailyData.h"
#include "net/requests/quest/QuestRewards.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/Now.h"
#include "state/account/AccountStore.h"
#include "state/account/TicketData.h"
#include "state/hero/CurrentHero.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "tests/menus/dungeons/DelveTest.h"
#include "util/hero/SkillLevels.h"

using namespace UtilFunction;

namespace {

class Towers : public DelveTest {
protected:
    // prepare edits the account on its way into the lobby, so the tower already opens with the
    // wanted progress.
    void Enter(std::string_view tower, const OnAccount& prepare = {}) {
        GoTo("Tower", prepare);
        Choose(tower);
    }

    // Fights the floor that is selected. It expects the result popup, so it serves floors that are
    // won for the first time.
    void Climb() {
        Fight([] { return IsOnTop("ZiVuriPopup_BattleResult"); });
        GoOnUntil([] { return IsOnTop("ZiVuriScreen_TowerStageList"); });
        Seconds(1);
    }

    /// Without a login, but with the new day's news.
    void LetDaysPass(int days) {
        // The days are widened to 64 bits before the multiplication, so a long span cannot
        // overflow an int.
        PassTime(int64_t{days} * A_DAY);
        NetworkManager::SendPacket_DailyDataUpdate();
        AwaitReply();
        // Closing one popup may let the next appear, so it looks again after a second until none
        // is left.
        for (Seconds(1); SSSceneManager::GetPopUpCount() > 0; Seconds(1)) SSSceneManager::CloseAllPopUp();
    }
};

TEST_F(Towers, EveryFloorOfEveryMonthHasAStageOfItsOwnAndAReward) {
    LogIn();
    for (int number : {0, 1, 2, 50011, 50012, 50013, 50014, 50015})
        for (int month = 0; month < 12; month++) {
            // The month is set in the player's data before the floors are asked for, which lets
            // one login cover all twelve.
            UserData::sTowerStageData->nTowerCurrentMonth = month;
            TowerMode mode{number};
            std::set<int> stages;
            for (auto& floor : FloorsOf(mode)) {
                ASSERT_EQ(floor.number, floor.nSeqno + 1);
                ASSERT_EQ(RowOf<DataStage_StageBase>(floor.stage)->excelData.area,
                          mode.Area()->excelData.area_index);
                ASSERT_TRUE(floor.reward && floor.reward.amount > 0) << number << ", " << floor.number;
                stages.insert(floor.stage);
            }
            // The set drops repeated stages, so its size equals the number of floors only if no
            // two floors share one.
            ASSERT_EQ(std::ssize(stages), mode.Floors());
        }
    // Months run from 0 to 11, so 12 has no stage and gives 0. An unknown tower such as 7 yields
    // an empty list instead of failing.
    UserData::sTowerStageData->nTowerCurrentMonth = 12;
    EXPECT_EQ(TowerFloor({TowerMode::NORMAL}, 4).stage, 0);
    EXPECT_TRUE(FloorsOf({7}).empty());
}

TEST_F(Towers, AFloorOfTheNormalTowerGivesItsRewardAndOpensTheNext) {
    // nTowerNormalFloor is the last cleared floor: with 34, floor 35 can be fought and 36 is still
    // closed.
    Enter("NormalTower", [](Account& player) { Tower(player).nTowerNormalFloor = 34; });
    EXPECT_TRUE(IsShown("Floor_035/Item"));
    Choose("Floor_036/SelectButton");
    EXPECT_FALSE(CanEnter());
    Choose("Floor_035/SelectButton");
    int crystals = AmountOwned(_tagITEMID::GEM);
    Climb();
    EXPECT_EQ(Text("FloorName"), "Floor 36");
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals + 45);
    EXPECT_FALSE(IsShown("Floor_035/Item"));
    ExpectFreshLoginAgrees();
}

TEST_F(Towers, AClearedFloorIsFoughtAgainForNothing) {
    Enter("NormalTower");
    for (const char* button : {"BackButton", "Tower", "NormalTower"}) Choose(button);  // for a second look
    Choose("Floor_036/SelectButton");
    int energy = UserData::sTicketData->AP;
    // Waits for the battle screen to be on top, not for the result popup that Climb expects after
    // a first clear.
    Fight([] { return IsOnTop("ZiVuriPlay02"); });
    GoOnUntil([] { return IsOnTop("ZiVuriScreen_TowerStageList"); });
    Seconds(1);
    EXPECT_EQ(Text("FloorName"), "Floor 36");
    EXPECT_EQ(UserData::sTicketData->AP, energy);
    // The progress stays at 37: winning floor 36 again must neither lower nor raise it.
    EXPECT_EQ(UserData::sTowerStageData->nTowerNormalFloor, 37);
}

TEST_F(Towers, ARunClimbsSeveralFloorsByItself) {
    Enter("NormalTower", [](Account& player) {
        // With floor 2 cleared and 5 as the best so far, the run takes floors 3, 4 and 5 and ends
        // there by itself.
        Tower(player).nTowerNormalFloor = 2;
        Tower(player).nTowerNormalBestFloor = 5;
    });
    ChooseTeam();
    Choose("RepeatWarButton");
    Choose("MaxButton");
    TapWhenReady("ZiVuriPopup_AutoWarSetting/StartButton");
    GoOnUntil([] { return IsOnTop("ZiVuriPopup_RepeatWarRewardList"); });
    EXPECT_EQ(UserData::sTowerStageData->nTowerNormalFloor, 5);
    ExpectFreshLoginAgrees();
}

TEST_F(Towers, TheMonthEndsAndTheTowerBeginsAnew) {
    Enter("NormalTower", [](Account& player) { Tower(player).nTowerNormalBestFloor = 20; });
    // The division drops the part of a day: with 3.5 days left, 3 pass here. The remaining time is
    // then asked for again, to stop one minute before the month ends.
    LetDaysPass(GetRemainTime(GetMonthlyInitTime()) / A_DAY);
    PassTime(GetRemainTime(GetMonthlyInitTime()) - 60);
    Choose("EnterButton");
    EXPECT_TRUE(IsTold(20958));
    LetDaysPass(1);
    // The open screen still belongs to the old month. Choosing the tower anew brings the first
    // floor.
    EXPECT_FALSE(CanEnter());

    Choose("ModeButton");
    Choose("NormalTower");
    EXPECT_EQ(Text("FloorName"), "Floor 1");
    EXPECT_TRUE(CanEnter());
    EXPECT_EQ(UserData::sTowerStageData->nTowerCurrentMonth, 1);
    // The 37 floors of the month that ended take the place of the earlier best of 20.
    EXPECT_EQ(UserData::sTowerStageData->nTowerNormalBestFloor, 37);
}

TEST_F(Towers, TheHardTowerCountsItsAttemptsAndPaysAFirstClearOnce) {
    Enter("HardTower", [](Account& player) {
        // Both are set to 19, so all earlier rewards count as taken and neither a button nor a
        // notice is left over before the climb.
        Tower(player).nTowerHardFloor = Tower(player).nTowerHardRewardBestFloor = 19;
    });
    EXPECT_FALSE(IsShown("Floor_020/RewardButton") || IsShown("RewardsButton/Notice"));
    Tap("Floor_021/SelectButton");
    EXPECT_EQ(Text("FloorName"), "Floor 20") << "The next is sealed.";
    Climb();
    ASSERT_EQ(Text("FloorName"), "Floor 21");
    EXPECT_EQ(Text("EnterButton"), "To battle (9/10)");
    EXPECT_TRUE(IsShown("RewardsButton/Notice"));

    int scrolls = AmountOwned(900010);
    Choose("Floor_020/RewardButton");
    GoOnUntil([] { return IsOnTop("ZiVuriScreen_TowerStageList"); });
    EXPECT_EQ(AmountOwned(900010), scrolls + 2);
    EXPECT_FALSE(IsShown("Floor_020/Item") || IsShown("RewardsButton/Notice"));
    // The last digits are the floor: 20 has just been paid and 25 is not reached yet. Sent without
    // the screen, both must be refused by the server.
    for (int takenOrTooHigh : {739020, 739025}) {
        NetworkManager::SendPacket_QuestReward(takenOrTooHigh);
        EXPECT_FALSE(AwaitReply());
        SSSceneManager::CloseAllPopUp();
    }
    ExpectFreshLoginAgrees();
}

TEST_F(Towers, WhoIsRefusedTheHardTowerStaysInHis) {
    Enter("NormalTower");
    std::string floor = Text("FloorName");
    // Answers every request for the hard tower with a refusal, so that the screen has to cope with
    // one.
    Answer refusal(PacketProtocol::ECLIENTINTER::CI_TowerMode_Hard_Info, Answer::RESULT,
                   [](Account&, InPacket&, OutPacket&) { Refuse(Refusal::NOT_NOW); });
    Choose("ModeButton");
    // Tried twice, because a first refusal must not leave the hard tower marked as chosen and let
    // the second try through.
    for (int tries = 0; tries < 2; ++tries) {
        Choose("HardTower");
        EXPECT_TRUE(IsTold(Refusal::NOT_NOW)) << tries;
        Choose("OkButton");
    }
    Back();
    Seconds(1);
    EXPECT_EQ(Text("FloorName"), floor);
    EXPECT_TRUE(TowerMode::Chosen().IsNormal());
}

TEST_F(Towers, TheHardTowerWaitsForTheNormalOne) {
    Enter("HardTower",
          [](Account& player) { Tower(player).nTowerNormalFloor = Tower(player).nTowerNormalBestFloor = 9; });
    Choose("EnterButton");
    EXPECT_TRUE(IsTold(23555));
}

TEST_F(Towers, ASeasonOfTheHardTowerIsToldAndPaidOnce) {
    LogIn();
    PassTime(20 * A_DAY);
    // The first login after the season tells the floor reached, 21. The second tells 0, so the
    // news comes only once.
    for (int floor : {21, 0}) {
        LogInAgain();
        EXPECT_EQ(UserData::nPrevTowerHardFloor, floor);
    }
    OnServer([](Account& player) {
        EXPECT_EQ(Tower(player).nTowerHardFloor, 0);
        auto isForRank = [](auto& mail) { return mail->Context.find("Tower of Dread") != std::string::npos; };
        // Two logins have happened by now, yet there must be exactly one mail for the season.
        EXPECT_EQ(std::ranges::count_if(Mails(player), isForRank), 1);
    });
}

TEST_F(Towers, ATowerOfAnElementIsClimbedAndItsSumClaimed) {
    Enter("FireTower");
    EXPECT_EQ(Text("FloorName"), "Floor 18");
    Climb();
    EXPECT_EQ(Text("FloorName"), "Floor 19");
    EXPECT_EQ(Text("EnterButton"), "To battle (9/10)");

    Choose("RewardsButton");
    int scrolls = AmountOwned(900010);
    Choose("Total_004/RewardButton");
    GoOnUntil([] { return IsOnTop("ZiVuriPopup_TowerElementReward"); });
    EXPECT_EQ(AmountOwned(900010), scrolls + 5);
    // Claiming the fourth sum leaves the fifth ready as well, while the sixth is still out of
    // reach.
    EXPECT_TRUE(IsShown("Total_004/Complete") && IsShown("Total_005/RewardButton"));
    EXPECT_FALSE(IsShown("Total_006/RewardButton"));
    ExpectFreshLoginAgrees();
}

TEST_F(Towers, OpeningDaysAreReadOnTheClockOfTheDevice) {
    // Day 0 is Sunday and 1 is Monday, and the order given is kept. At -8 hours, Monday's midnight
    // is Sunday 16:00 on the device and Sunday's is Saturday 16:00, so both names move back a day.
    // Ahead of the server, the names stay and only the hour is added.
    for (auto [hoursAhead, text] : {std::pair(0.f, "Mon, Sun"),
                                    {-8.f, "Sun, Sat from 16:00"},
                                    {3.5f, "Mon, Sun from 3:30"},
                                    {-0.5f, "Sun, Sat from 23:30"}})
        EXPECT_EQ(OpeningDaysText({1, 0}, static_cast<int>(hoursAhead * AN_HOUR)), text);
}

TEST_F(Towers, ATowerOfAnElementOpensAtMidnight) {
    GoTo("Tower");
    EXPECT_TRUE(IsShown("DarkTower/Lock") && !IsShown("WaterTower/Lock"));
    PassTime(GetRemainTime(GetDailyInitTime()));
    // A few frames must be enough: the locks change on the open screen, without a login or a
    // request.
    Frames(3);
    EXPECT_TRUE(!IsShown("DarkTower/Lock") && IsShown("WaterTower/Lock"));
}

TEST_F(Towers, AScreenThatIsOpenAtMidnightKnowsOfTheNewDay) {
    Enter("WaterTower");
    EXPECT_TRUE(CanEnter());
    PassTime(GetRemainTime(GetDailyInitTime()));
    Frames(3);
    EXPECT_FALSE(CanEnter());
    EXPECT_EQ(Text("Status"), "Opens again in");
    Choose("ModeButton");
    Choose("NormalTower");
    // No daily news was fetched after midnight, unlike in LetDaysPass, so even the normal tower
    // answers with a message instead of a battle.
    Choose("EnterButton");
    EXPECT_TRUE(IsTold(21526));
}

TEST_F(Towers, MembersOfTheGuildStandAtTheirFloorsOfThisMonth) {
    GoTo("Tower");
    for (int place = 0; auto& [csn, tower] : UserData::dFriendTowerStageDatas->Datas) {
        tower->nTowerNormalFloor = 75 + place;
        // The first member gets floor 75 and keeps his month, as place is still 0. The next gets
        // 76 and a later month, and so do all after him, so just one may be shown.
        tower->nTowerCurrentMonth += place++ > 0;
    }
    Choose("NormalTower");
    ASSERT_EQ(Find("Scale/Members")->ChildCount(), 1);
    // Members stand along a scale of a hundred floors: floor 75 lies at 0.75 of its height.
    EXPECT_FLOAT_EQ(Find("TowerFriendItemRow_75")->GetAnchors().min.y, 0.75f);
    Choose("ModeButton");
    Choose("HardTower");
    EXPECT_EQ(Find("Scale/Members")->ChildCount(), 0);
}

TEST_F(Towers, MembersOnOneFloorStepAside) {
    GoTo("Tower");
    for (auto& [csn, tower] : UserData::dFriendTowerStageDatas->Datas) tower->nTowerNormalFloor = 99;
    Choose("NormalTower");
    std::vector<float> places;
    for (Object* member : Find("Scale/Members")->Children()) places.push_back(member->Position().y);
    // With a single member the loop below would compare nothing and pass.
    ASSERT_GT(places.size(), 1u);
    float face = Find("Scale/Members")->Children().front()->Size().y;
    // Neighbours must be a whole face apart, with one unit left for rounding.
    for (size_t above = 1; above < places.size(); ++above)
        EXPECT_GE(places[above] - places[above - 1], face - 1);
}

TEST_F(Towers, TheBestHeroesWinTheTopFloorOfAnElement) {
    for (auto [name, area] : {std::pair{"WaterTower", 50011}, {"FireTower", 50012}}) {
        Enter(name, [=](Account& player) {
            auto& tower = RowOf<DataStage_AreaBase>(area)->excelData;
            // Clears all floors but the last: with 300 floors, 299 are done and the stage of floor
            // n is start_stage + n - 1. The screen then opens at floor 300.
            for (int floor = 1; floor < tower.start_stage_vol; floor++)
                ClearStage(player, tower.start_stage + floor - 1);
            for (auto& [serial, hero] : Heroes(player)) {
                hero->StarGrade = HeroData::MAX_STARS;
                hero->Awaken = 1;
                // Stars and awakening come first, since the highest level is worked out from the
                // hero as he then is.
                SetLevel(*hero, HighestLevel(*hero));
                // A skill's levels have consecutive IDs, so adding the levels that are left gives
                // the ID of the highest: three left means three more.
                for (int& skill : hero->SkillID) skill += SkillLevelsLeft(*hero, skill);
                for (auto& rune : RollRunesToWear(Dice(player), HeroData::MAX_STARS, HIGHEST_RUNE_LEVEL)) {
                    // Each rune needs a serial of its own from the account before it is put on the
                    // hero.
                    rune->ISN = NewSerial(player);
                    hero->dRuneDatas->SetData(rune);
                }
            }
        });
        EXPECT_EQ(Text("FloorName"), "Floor 300");
        Fight([] { return IsOnTop("ZiVuriPopup_BattleResult"); });
        EXPECT_EQ(TowerMode{area}.ClearedFloors(), 300) << name;
    }
}

}  // namespace
