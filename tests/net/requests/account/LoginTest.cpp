/*
 * Plays whole logins between the client and a server in the sandbox, and looks at what the
 * client's records, settings and popups hold afterwards. LogIn starts from a named sample, while
 * LogInAgain comes back to the same character, so that changes made by OnServer in between reach
 * the client. Other tests disturb the course: they hold or cut the line, fill the device, shift
 * the clock or restart the client.
 */
#include "net/requests/account/Login.h"

#include "data/ResManager.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Clock.h"
#include "engine/base/Settings.h"
#include "framework/Application.h"
#include "framework/device/SignIns.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "framework/settings/UserPrefs.h"
#include "net/requests/Request.h"
#include "net/requests/account/LoginRecordTypes.h"
#include "net/requests/hero/HeroRequests.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/account/Character.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/world/Now.h"
#include "state/UserData.h"
#include "state/account/UserInfo.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/GameTest.h"
#include "tests/LoginDifferences.h"
#include "tests/TempFolder.h"

namespace {

using LoginTest = GameTest;

TEST_F(LoginTest, ANewPlayerGetsACharacterAndFindsItAgain) {
    LogIn("new");
    int csn = UserData::CSN;
    EXPECT_GT(csn, 0);
    EXPECT_EQ(UserData::sCharacterData->GetPlayerLevel(), 1);
    EXPECT_TRUE(UserData::dHeroDatas->GetData(UserData::sCharacterData->DefenderHero)->heroBaseData);
    EXPECT_EQ(UserData::myUserInfo->MyPoint_AP, 61);
    EXPECT_EQ(PlayerPrefManager::Setting_BeforeLoginCSN.Get(), csn);
    ExpectFreshLoginAgrees();
    EXPECT_EQ(UserData::CSN, csn);
}

TEST_F(LoginTest, ACharacterThatIsMadeAnewHasNoSettingsOfTheOld) {
    LogIn("new");
    UserPrefs::PreSetInt("Seen", 1);
    // The same character comes back here and keeps its setting; the later LogIn makes another one,
    // for which the setting reads 0.
    LogInAgain();
    EXPECT_EQ(UserPrefs::PreGetInt("Seen"), 1);
    LogIn("new");
    EXPECT_EQ(UserPrefs::PreGetInt("Seen"), 0);
}

TEST_F(LoginTest, TheAdvancedSampleHasPlayed) {
    LogIn("advanced");
    EXPECT_GE(UserData::dHeroDatas->Datas.Count(), 100);
    int runes = 0;
    // Runes are either on a hero or in a stack of the inventory, so both are added up. A stack
    // counts only if its rune has a serial above 0.
    for (auto& [serial, hero] : UserData::dHeroDatas->Datas) runes += hero->dRuneDatas->Datas.Count();
    for (auto& [serial, stack] : UserData::dInventoryDatas->Datas) runes += stack->sRuneData->ISN > 0;
    EXPECT_EQ(runes, 300);
    EXPECT_GE(UserData::sGuildData->dMemberDatas->Datas.Count(), 10);
    EXPECT_EQ(UserData::myUserInfo->MyPoint_Conquest, UserData::sGuildData->GuildConquestPoint);
    EXPECT_EQ(UserData::sIndicatorData->MailCount, 1);
    EXPECT_GT(UserData::dStageClearGrades->GetAreaStarGradeCount(101), 0);
    EXPECT_GE(UserData::sCharacterData->AreaClear, 101);
    ExpectFreshLoginAgrees();
}

TEST_F(LoginTest, WhatTheClientWasNotToldIsFound) {
    LogIn("new", [](Account& player) { Grant(player, _tagITEMID::GEM, 300); });
    // Copied before the server adds 5 to the 300 and unlocks the first hero behind the client's
    // back, so the comparison has to name exactly these two differences.
    HeldRecords held = CopyLoginRecords();
    OnServer([](Account& player) {
        Grant(player, _tagITEMID::GEM, 5);
        Heroes(player).begin()->second->Lock = 0;
    });
    LogInAgain();
    EXPECT_EQ(LoginDifferences(held, CopyLoginRecords()),
              (std::vector<std::string>{"dHeroDatas.Datas[1004].Lock: held 1, sent 0",
                                        "dInventoryDatas.Datas[100000006].Amount: held 300, sent 305"}));
}

TEST_F(LoginTest, TheClientTakesOverTheServersClock) {
    sandbox.secondsAhead = 5000;
    LogIn("new");
    EXPECT_NEAR(static_cast<double>(Clock::ServerDifference()), 5000, 1);
    // The client took the difference at login, so frames that run with the server's lead back at 0
    // must not change it.
    sandbox.secondsAhead = 0;
    Frames();
    EXPECT_NEAR(static_cast<double>(Clock::ServerDifference()), 5000, 1)
        << "the servers' turn leaves it alone";
}

TEST_F(LoginTest, AlarmsAreForgottenWithTheirDayAndWeek) {
    LogIn("new");
    auto announced = [] {
        auto& local = *PreLocalStatus::g_SelectStageInfo;
        return std::pair(local.lDailyQuestAlarmIndex.size(), local.lWeeklyQuestAlarmIndex.size());
    };
    UtilFunction::SaveJsonListInt(Setting::UserPrefs_DailyQuestAlarmIndex(), {1});
    UtilFunction::SaveJsonListInt(Setting::UserPrefs_WeeklyQuestAlarmIndex(), {2});
    LogInAgain();
    EXPECT_EQ(announced(), std::pair(1ul, 1ul));
    PassTime(A_DAY);  // from Friday to Saturday
    LogInAgain();
    EXPECT_EQ(announced(), std::pair(0ul, 1ul));
    // Saturday and two days make Monday: a new week has begun, and the weekly alarm goes as well.
    PassTime(2 * A_DAY);
    LogInAgain();
    EXPECT_EQ(announced(), std::pair(0ul, 0ul));
}

TEST_F(LoginTest, ADungeonHasThreeStarsAsFarAsThePlayerHasCome) {
    constexpr int RIFT = 30101;
    int first = DataStage_AreaBase::Instance()->GetResource(RIFT)->excelData.start_stage;
    auto reach = [&](int stage) {
        OnServer([=](Account& player) {
            auto& line = player.Part<StageClearAreaProgressDatas>().Datas[RIFT] =
                New<StageClearAreaProgressData>();
            line->nModeAreaIndex = RIFT;
            line->nHighStageIndex = stage;
        });
        LogInAgain();
    };
    LogIn("new");
    // The stage reached counts as well: first, first + 1 and first + 2 make three graded stages.
    reach(first + 2);
    EXPECT_EQ(UserData::dStageClearGrades->Datas.Count(), 3);
    EXPECT_EQ(UserData::dStageClearGrades->GetData(first + 2)->nTotalStar, 3);
    // A progress as high as an int can hold must not be counted up to; the grades have to end long
    // before.
    reach(std::numeric_limits<int>::max());
    EXPECT_LT(UserData::dStageClearGrades->Datas.Count(), 2000);
}

TEST_F(LoginTest, ACharacterWhoseReplyWasLostIsMadeOnce) {
    PlayerPrefManager::Setting_LoginType = static_cast<int>(LoginType::GUEST);
    NetworkManager::RequestPreLogin(false);
    ASSERT_TRUE(AwaitReply());
    // Only the way to the client is held, so the request still arrives. The line is cut once the
    // server has made the character, as an earlier cut could lose the request itself.
    line.toClient.isHeld = true;
    NetworkManager::RequestNewCharacter();
    Until([&] { return HasCharacter(sandbox.account); });
    line.Cut();
    line.toClient.isHeld = false;
    Until([] { return SSSceneManager::IsSceneActive("OpTypedPopup"); }, 40);
    log.clear();  // the busy indicator has given up before
    Seconds(1);
    // The button repeats the request, and the count of heroes below shows whether that added any a
    // second time.
    Tap("YesButton");
    EXPECT_TRUE(AwaitReply());
    LogInAgain();
    EXPECT_EQ(UserData::dHeroDatas->Datas.Count(), 5);
}

TEST_F(LoginTest, AFullDeviceIsNamedAndTheGameGoesOnOnceThereIsRoom) {
    const TempFolder folder;
    const std::filesystem::path unfinished = folder / "account.json.new";
    sandbox.account.Open(folder / "account.json");
    LogIn("new");
    // Writes to /dev/full fail for lack of room. The link is made only after the login, so that
    // the login itself can still be saved.
    std::filesystem::create_symlink("/dev/full", unfinished);
    Settings::Open("/proc");  // has no room, either
    auto hero = std::ranges::find(UserData::dHeroDatas->Datas, 0, [](auto& one) { return one.second->Lock; });
    NetworkManager::SendPacket_HeroLock(hero->first, 1);
    AwaitScene("OpTypedPopup");
    EXPECT_NE(Text("OpTypedPopup/Message").find("no room on this device"), std::string::npos);
    log.clear();
    // Removes the link and not its target, so the next attempt can write an ordinary file.
    std::filesystem::remove(unfinished);
    Seconds(1);
    Tap("YesButton");
    EXPECT_TRUE(AwaitReply());
    EXPECT_EQ(hero->second->Lock, 1);
}

TEST_F(LoginTest, TheServersOutliveARestartOfTheClient) {
    LogIn("advanced");
    // This reference does not keep the tables alive: it turns empty once the restart has destroyed
    // them.
    Ref<ResManager> tables = ResManager::Instance();
    UtilFunction::GameReStart(true);
    Until([&] { return IsShown("TouchButton"); }, 40);
    EXPECT_FALSE(tables);
    Tap("TouchButton");
    Until([] { return SSSceneManager::IsSceneActive("ZiVuriScreen02"); });
    EXPECT_GE(UserData::dHeroDatas->Datas.Count(), 100);
}

TEST_F(LoginTest, APacketThatIsNotReadToItsEndIsFound) {
    using namespace PacketProtocol;
    LogIn("new");
    // The push carries only the user's number while its handler reads on, so it ends too early.
    // The request below is too long instead: its last number, 4 bytes, is not read.
    sandbox.account.pushes.emplace_back(EINTERCLIENT::IC_ChatUserBlock).Encode4(77);
    NetworkManager::SendRequest(ECLIENTINTER::CI_CheckTestDevice, "id", "name", 7);
    AwaitReply();
    // Sorted, so that the test does not depend on which of the two is noticed first.
    std::ranges::sort(log);
    EXPECT_EQ(std::exchange(log, {}),
              (std::vector<std::string>{"CI_CheckTestDevice has 4 bytes that nobody read",
                                        "IC_ChatUserBlock was read past its end"}));
}

TEST_F(LoginTest, NothingIsSentForASignInThatHasEnded) {
    PlayerPrefManager::Setting_LoginType = static_cast<int>(LoginType::FACEBOOK);
    // Without a Facebook user both requests give up before a connection is opened.
    EXPECT_FALSE(NetworkManager::RequestPreLogin(false));
    EXPECT_FALSE(NetworkManager::RequestPostLogin());
    EXPECT_EQ(line.Connections(), 0);
    SignIns::Now().facebookUser = "somebody";
    EXPECT_TRUE(NetworkManager::RequestPreLogin(true));
    EXPECT_TRUE(AwaitReply());
}

}  // namespace
