/*
 * Walks through the choice of a provider, the login and its failures, from the first screen to
 * home or to the popup that explains what went wrong. Failures are brought about at different
 * places: in the provider's answer, in the device's network, in the line to the server or in the
 * server's reply. Most tests then remove the cause and go on in the same run, which shows that the
 * client recovers without a new start. Start() and Enter() come from the fixture, and tests that
 * preset the login type skip the choice.
 */
#include "boot/intro/UIOpeningManager.h"
#include "boot/login/ZiVuriLoadData.h"
#include "engine/device/Device.h"
#include "engine/screen/Screens.h"
#include "framework/AppState.h"
#include "framework/Application.h"
#include "framework/UtilEventManager.h"
#include "framework/device/SignIns.h"
#include "framework/sdk/LPPlugController.h"
#include "framework/settings/PlayerPrefManager.h"
#include "net/requests/account/Login.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/player/Samples.h"
#include "sandbox/server/Answer.h"
#include "state/account/OptionData.h"
#include "state/account/SystemLanguage.h"
#include "tests/boot/StartTest.h"

using enum PacketProtocol::ECLIENTINTER;

// One run through a cancelled list, a failed provider, a change from one provider to another and a
// restart. The provider tapped last is the one that has to be stored.
TEST_F(StartTest, AProviderThatFailsLeadsBackToTheChoice) {
    auto tapAll = [&](std::initializer_list<const char*> buttons) {
        for (const char* button : buttons) {
            Tap(button);
            Seconds(3);
        }
    };
    Start();
    tapAll({"TermsToggle", "PrivacyToggle"});
    Tap("AgreeButton");
    ClickOn(1.2f, 0.7f);  // on "Sign in", and on what comes up there
    ClickOn(3);
    ASSERT_TRUE(IsShown("FacebookButton")) << "a hand that goes on tapping has chosen";
    // Stays in force until it is set again, so the Facebook attempt further down fails as well.
    SignIns::Now().answer = SignIns::CANCELLED;
    Back();
    EXPECT_FALSE(IsOpen("OpTypedPopup")) << "it only closes the list of providers";
    tapAll({"LoginButton", "FacebookButton"});
    EXPECT_EQ(Text("StepText").find("-2"), std::string::npos) << "marks are for the support";
    SignIns::Now().answer = SignIns::SUCCESS;
    tapAll({"GoogleButton", "LogoutButton", "FacebookButton"});
    Enter();
    EXPECT_EQ(StoredLoginType(), LoginType::FACEBOOK);

    // Start() passes true here; this covers the restart with false. The second that follows
    // matters because AwaitPlayer() accepts whatever is on the screen when it looks.
    UtilFunction::GameReStart(false);
    Seconds(1);
    AwaitPlayer();
    Enter();
}

TEST_F(StartTest, WhoRefusesNoticesStaysWithoutThemAlsoWhenHeSignsInOtherwise) {
    Start();
    // The two toggles are ticked one by one instead of using "AgreeAllButton", so the consent to
    // notices stays open. The change of provider afterwards must not turn them on.
    for (const char* button : {"TermsToggle", "PrivacyToggle", "AgreeButton", "LoginButton", "GoogleButton",
                               "LogoutButton", "FacebookButton"}) {
        Tap(button);
        Seconds(3);
    }
    Enter();
    // Checked on both sides: in the account on the server and, below, in the controller on the
    // device.
    OnServer([](Account& player) {
        auto& options = player.Part<OptionData>();
        EXPECT_EQ(std::pair(options.PushAll, options.PushNight), std::pair(0, 0));
    });
    EXPECT_FALSE(LPPlugController::Instance()->IsPushAllow());
}

TEST_F(StartTest, ARefusedLoginSaysWhyAndEndsTheClient) {
    using namespace NetworkManager::_tagERRORCODE;
    // Each row holds the result of the login, its details and words that the popup must contain.
    // In the last row 2,000,000,000 seconds after 1970 is 2033-05-18 03:33 UTC. The expected text
    // stops after "2033-05-1", so it also fits time zones where it is still the 17th.
    const struct {
        int result;
        List details;
        const char* words;
    } cases[] = {{APP_UPDATE, {}, "store"},
                 {MAINTENANCE, {}, "maintained"},
                 {SERVER_REGION, {}, "region"},
                 {KICK_USER, List{0, 0}, "has been suspended"},
                 {KICK_USER, List{2'000'000'000, 0}, "until 2033-05-1"}};
    // With a login type already stored, Start() runs into the login instead of stopping at the
    // choice.
    PlayerPrefManager::Setting_LoginType = static_cast<int>(LoginType::GUEST);
    for (auto& [result, details, words] : cases) {
        Start();
        // Hands the client a result directly, as though the server had replied with it.
        UtilEventManager::hitCheckPacketResponse(PacketProtocol::EINTERCLIENT::IC_PreLogin, result, details);
        Seconds(1);
        EXPECT_NE(Text("OpTypedPopup/Message").find(words), std::string::npos)
            << Text("OpTypedPopup/Message");
        Tap("OpTypedPopup/OkButton");
        Seconds(1);
        // Start() takes this mark back at the beginning of the next round.
        EXPECT_TRUE(UtilFunction::isShuttingDown()) << words;
    }
}

// Start() still returns here, because the popup is among the things AwaitPlayer() looks for.
// Leaving it with Back has to ask for the end of the client.
TEST_F(StartTest, WithoutANetworkTheLoginEndsInItsPopup) {
    Device::Now().network = Device::Network::NONE;
    Start();
    EXPECT_EQ(Text("OpTypedPopup/Message"), "The connection to the server is lost.");
    Back();
    Seconds(1);
    EXPECT_TRUE(Screens::IsQuitAsked());
    log.clear();
}

TEST_F(StartTest, TheLoginGoesOnWhereverTheLineWasCut) {
    // The line is closed before the tap, so the request can't get through, and opened before
    // "Yes", so the second attempt can. With the order changed, either the popup wouldn't come or
    // the retry would fail again.
    auto tapWithoutLine = [&](const char* button) {
        line.Close();
        Tap(button);
        Until([&] { return IsShown("OpTypedPopup/YesButton"); }, 60);
        line.Open();
        Seconds(1);
        Tap("OpTypedPopup/YesButton");
        Seconds(1);
    };
    Start();
    for (const char* button : {"AgreeAllButton", "GuestButton"}) {
        Tap(button);
        Seconds(3);
    }
    // The line is cut at two places: when the newcomer signs in, and when the player leaves the
    // title for the home screen.
    tapWithoutLine("ZiVuriPopup_SystemDesc/OkButton");
    AwaitPlayer();
    tapWithoutLine("TouchButton");
    Until([] { return SSSceneManager::IsSceneActive("ZiVuriScreen02"); }, 20);
    log.clear();
}

TEST_F(StartTest, ANewcomerWhomThePublisherRefusesMayTryAgain) {
    PlayerPrefManager::Setting_LoginType = static_cast<int>(LoginType::GUEST);
    // Has to be set before Start(), which runs into the publisher by itself because a login type
    // is stored.
    LPPlugController::Instance()->lpFacade->isReachable = false;
    Start();
    EXPECT_EQ(StoredLoginType(), LoginType::CHOOSE_AGAIN);
    log.clear();
    LPPlugController::Instance()->lpFacade->isReachable = true;
    Seconds(2);
    // Tapped by hand, since Enter() goes through these two buttons only when the terms are shown
    // as well.
    Tap("GuestButton");
    Seconds(1);
    Tap("ZiVuriPopup_SystemDesc/OkButton");
    Seconds(2);
    Enter();
}

TEST_F(StartTest, APlayerWhoseMemberHasChangedIsTold) {
    PlayerPrefManager::Setting_LoginType = static_cast<int>(LoginType::GUEST);
    Start();
    // Calls the step after the login directly with true, so no second account is needed to see the
    // message.
    Get<ZiVuriLoadData>("ZiVuriLoadData")->afterLogin(true);
    AwaitPlayer();
    Enter();
    EXPECT_NE(Text("UIToastMsg").find("another account"), std::string::npos);
}

TEST_F(StartTest, TheOpeningOverlayRunsItsDotsAndEnds) {
    Ref<UIOpeningManager> opening = UIOpeningManager::Instance();
    opening->StartAni();
    // The second call comes at once and must not disturb the run: the times below count from here,
    // 0.2 seconds for the third dot and 1.3 seconds for the end.
    opening->StartAni();
    Seconds(0.2f);
    EXPECT_TRUE(IsShown("Dot3"));
    Seconds(1.1f);
    EXPECT_TRUE(IsShown("Dot1") && !IsShown("Dot2") && opening->IsFinished());
    opening->EndAni();
    EXPECT_FALSE(IsShown("Crest"));
}

/// An answer that ends within its first number.
static void CutOff(Account&, InPacket& request, OutPacket& reply) {
    // Marks the request as read to its end, since nothing of it is decoded here.
    request.Position = request.Length();
    reply.Encode2(7);
}

TEST_F(StartTest, ALoginWhoseAnswerCannotBeReadIsTriedAgain) {
    PlayerPrefManager::Setting_LoginType = static_cast<int>(LoginType::GUEST);
    OnServer([](Account& player) { MakeSample(player, "advanced", SystemLanguage::English); });
    {
        // The broken reply is in force only while this object lives. The block therefore has to
        // end before "Yes" is tapped, so that the second attempt gets the real one.
        Answer broken(CI_PreLogin, Answer::PLAIN, CutOff);
        Start();
        EXPECT_NE(Text("OpTypedPopup/Message").find("Try again?"), std::string::npos);
    }
    Tap("YesButton");
    AwaitPlayer();
    Enter();
    log.clear();  // tells of it
}

TEST_F(StartTest, WhoTriesNoMoreIsAtTheTitleAsTheQuestionSays) {
    GoHome();
    // Requests are held back while the connection stays up, so the client has to notice the
    // silence by itself.
    line.toServer.isHeld = true;
    Tap("MailButton");
    Until([&] { return IsShown("OpTypedPopup"); }, 40);
    EXPECT_NE(Text("OpTypedPopup/Message").find("title screen"), std::string::npos);
    Seconds(1);
    // Neither a tap outside the popup nor Back may close it; the question needs an answer.
    TapAt({1, 1});  // beside it
    Seconds(1);
    Back();
    EXPECT_TRUE(IsOpen("OpTypedPopup"));
    // Puts this direction back to its defaults, as the title has to reach the server again.
    line.toServer = {};
    Tap("OpTypedPopup/NoButton");
    Seconds(1);
    AwaitPlayer();
    EXPECT_TRUE(IsAtLogin() && IsShown("TouchButton"));
}

// Unlike at the login, no second attempt is offered: the popup has a single button, and that leads
// back to the title.
TEST_F(StartTest, AnAnswerThatCannotBeReadLeadsToANewLogin) {
    GoHome();
    {
        Answer broken(CI_MailList, Answer::PLAIN, CutOff);
        Tap("MailButton");
        AwaitReply();
        EXPECT_NE(Text("OpTypedPopup/Message").find("could not be read"), std::string::npos);
    }
    Tap("OkButton");
    Seconds(2);
    AwaitPlayer();
    EXPECT_TRUE(IsAtLogin());
    log.clear();  // tells of it
}
