/*
 * Logs sample accounts in and follows the ways of the lobby: red dots, menus, waiting covers,
 * popups and screens left open over midnight. Several tests change the client's state or the clock
 * directly and let frames or seconds pass before they look, as the screen follows only then. A dot
 * also needs a call of hitCheckIndicator that concerns it. The account decides how much is open to
 * the player, from a new one to an advanced one.
 */
#include <ranges>
#include <set>

#include "content/pack/Files.h"
#include "engine/device/Device.h"
#include "engine/screen/controls/Button.h"
#include "framework/UtilEventManager.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Indicators.h"
#include "net/requests/hero/HeroRequests.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/stage/Progress.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/account/PopupData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "tests/menus/LobbyTest.h"
#include "util/ServerStatus.h"

namespace {

class NavigationTest : public LobbyTest {};

TEST_F(NavigationTest, ARedDotLooksAgainOnlyWhenItsKindIsNamed) {
    GoHome();
    UserData::sIndicatorData->MailCount = 0;
    // None brings the mail dot in line with a count of 0, so that the checks below begin with a
    // dark dot whatever the account held.
    UtilEventManager::hitCheckIndicator(eIndicatorType::None);
    Frames();
    EXPECT_FALSE(IsShown("MailButton/Dot"));

    UserData::sIndicatorData->MailCount = 2;
    UtilEventManager::hitCheckIndicator(eIndicatorType::RuneCount);
    Frames();
    EXPECT_FALSE(IsShown("MailButton/Dot"));
    UtilEventManager::hitCheckIndicator(eIndicatorType::MailCount);
    Frames();
    EXPECT_TRUE(IsShown("MailButton/Dot"));
    EXPECT_TRUE(Indicators::CheckShow_NaviMenu());
}

TEST_F(NavigationTest, ABeginnersMenuLeadsToOptionsAndFriendsAndHome) {
    GoHome("new", [](Account& player) {
        for (int stage : {100101, 100102}) ClearStage(player, stage);
    });
    for (auto [button, scene] : {std::pair("SettingButton", "ZiVuriScreen_Option"),
                                 {"FriendButton", "ZiVuriScreen_Friend"},
                                 {"HomeButton", "ZiVuriScreen02"}}) {
        PushAll({"NaviButton", std::string("ZiVuriPopup_NaviMenu/") + button});
        EXPECT_TRUE(SSSceneManager::IsSceneActive(scene)) << scene;
    }
}

TEST_F(NavigationTest, TheHeroListIsNoOtherDoorToTheRequestsThatHomeKeepsShut) {
    GoHome("new", [](Account& player) {
        for (int stage : {100101, 100102}) ClearStage(player, stage);
    });
    PushAll({"HallButton", "ZiVuriScreen_HeroList/RequestButton"});
    EXPECT_TRUE(Text("UIToastMsg").starts_with("Opens after")) << Text("UIToastMsg");
    EXPECT_FALSE(IsOpen("ZiVuriPopup_Request"));
}

TEST_F(NavigationTest, EveryKindOfDotIsWorkedOutForBeginnersAndVeterans) {
    for (const char* sample : {"new", "advanced"}) {
        LogIn(sample);
        int answered = 0;
        // Numbers from 0 to 99 are tried blindly. One that has no rule gives an empty optional,
        // which counts 0, while "on" and "off" both count 1.
        for (int kind = 0; kind < 100; ++kind) answered += Indicators::IsOn(kind).has_value();
        EXPECT_GE(answered, 62);
        // Empty is meant here and not "off": the optional itself is tested, not the value in it.
        EXPECT_FALSE(Indicators::IsOn(eIndicatorType::EventPage_GradeUp6));
    }
}

TEST_F(NavigationTest, EachKindOfDotHasItsPlaceOnAScreen) {
    LogIn("ordinary");
    std::set<int> placed;
    for (const char* folder :
         {"content/scenes", "content/templates", "content/kit", "content/tables/gameui"}) {
        for (auto& file : Packing::FilesIn(folder)) {
            std::string text = Packing::ReadFile(file);
            // Cutting at the quotation marks makes each quoted value a piece of its own, without
            // parsing the files. The text between the values is asked about too.
            for (auto quoted : std::views::split(text, '"'))
                placed.insert(Indicators::KindOf({quoted.begin(), quoted.end()}));
        }
    }
    // A kind without a rule passes; one with a rule must have been found in one of the folders.
    for (int kind = 1; kind < 100; ++kind)
        EXPECT_TRUE(!Indicators::IsOn(kind) || placed.contains(kind)) << kind;
}

TEST_F(NavigationTest, TheButtonOfAnEventGoesWhenItEnds) {
    GoHome();
    auto event = New<GMEventData>();
    event->nType = static_cast<int>(_tagGMEVENT_TYPE::CRYSTAL_STORE);
    event->nEndDate = std::numeric_limits<int>::max();
    UserData::lGMEventDatas->Datas = {event};
    UtilEventManager::hitCheckPacketResponse(PacketProtocol::EINTERCLIENT::IC_UpdateValue, 0);
    Frames();
    EXPECT_TRUE(IsShown("CrystalStoreButton"));
    EXPECT_FALSE(IsShown("PassButton"));
    // The list holds this same object, so the change reaches it. No news is sent this time: the
    // button has to notice the end from the clock alone.
    event->nEndDate = 1;
    Frames();
    EXPECT_FALSE(IsShown("CrystalStoreButton"));
}

TEST_F(NavigationTest, NoCoverHidesWhyAScreenDoesNotCome) {
    GoHome("advanced");
    UILoadScene::ShowWaiter("ZiVuriScreen_HeroInfo");
    NetworkManager::SendPacket_HeroInfo(0, 0);
    // The request with zeros fails, so the screen that the cover waits for will not come. The
    // cover must go all the same.
    EXPECT_FALSE(AwaitReply());
    Seconds(1.5f);
    EXPECT_FALSE(UILoadScene::IsShowWaiter());
}

TEST_F(NavigationTest, WhatWaitsAtHomeGivesWayToTheGreetingsOfANewDay) {
    const std::string waiting = "ZiVuriPopup_HeroRune";
    GoHome("advanced");
    SSSceneManager::Screen("ZiVuriScreen_HeroList");
    AwaitOnTop("ZiVuriScreen_HeroList");
    // The day turns while home is not on top, so the greetings and the popup put in the queue meet
    // on the return. The cover is raised for the latter, yet whichever comes first must not stay
    // beneath it.
    PassTime(A_DAY);
    UILoadScene::ShowWaiter(waiting);
    NetworkManager::m_lAfterLoginPopupDatas->FirstSetData(New<PopupData>(waiting));
    SSSceneManager::Screen("ZiVuriScreen02");
    Until([] { return SSSceneManager::GetPopUpCount() > 0; });
    Seconds(1.5f);
    EXPECT_FALSE(UILoadScene::IsShowWaiter());
}

/// Each has something that is done only once a day, or in a week. A test begins on a Friday, so the third
/// midnight begins a week.
TEST_F(NavigationTest, ScreensThatAreOpenAsTheDayTurnsShowTheNewDay) {
    constexpr int FAIRY_GLADE = 90001;
    struct Case {
        const char* scene;
        std::vector<std::string> way;
        const char *place, *today, *tomorrow;
    };
    // The order matters: each case lets one midnight pass, from Friday to Saturday, Saturday to
    // Sunday and Sunday to Monday, so the guild's count, third in line, falls from 1 to 0 just as
    // the week begins.
    const Case cases[] = {
        {"ZiVuriScreen_DungeonList",
         {"AdventureButton", "SpecialButton", "SpecialTab"},
         "EnterButton",
         "To battle (0/3), off",
         "To battle (3/3)"},
        {"ZiVuriPopup_TarrowPass",
         {"PassButton", "Daily/BonusButton", "ZiVuriPopup_GetRune/CloseButton"},
         "Daily/BonusButton",
         "Completed, off",
         "Claim"},
        {"ZiVuriScreen_Guild_Report",
         {"GuildButton", "ZiVuriPopup_GetRune/CloseButton", "ZiVuriPopup_Guild_DungeonResult/CloseButton",
          "MembersButton", "QuestsTab"},
         "ClearRate/Count",
         "<color=#ffe682>1</color>/6",
         "<color=#ffe682>0</color>/6"},
        {"ZiVuriScreen_Friend",
         {"FriendButton", "GreetAllButton"},
         "GreetAllButton",
         "Greet all, off",
         "Greet all"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.scene);
        // Three entries use up the day's three, which gives "(0/3)" with a dead button before
        // midnight and "(3/3)" after it.
        GoHome("advanced",
               [](Account& player) { DungeonTickets(player).GetData(FAIRY_GLADE)->nEnterCount = 3; });
        for (auto& button : c.way) Push(button);
        auto looks = [&] {
            auto button = Get<Button>(c.place);
            return Text(c.place) + (button && !button->CanBeUsed() ? ", off" : "");
        };
        EXPECT_EQ(looks(), c.today);
        PassTime(UtilFunction::GetRemainTime(UtilFunction::GetDailyInitTime()) + 1);
        HearGreetings(c.scene);
        EXPECT_EQ(looks(), c.tomorrow);
    }
}

TEST_F(NavigationTest, WhoPutsTheRatingOffIsAskedOnceMore) {
    GoHome();
    // The setting counts how often the question was put off: 1 after the first round, 2 after the
    // second.
    for (int expected : {1, 2}) {
        PopUp("ZiVuriPopup_Review");
        for (const char* button : {"YesButton", "NoButton", "NoButton"}) Tap(button);
        EXPECT_FALSE(IsOpen("ZiVuriPopup_Review"));
        EXPECT_EQ(PlayerPrefManager::Setting_Review, expected);
    }
}

TEST_F(NavigationTest, WhoHasNoBrowserReadsTheAddress) {
    GoHome();
    const std::string page = "https://community.tarrowind.example";
    UtilFunction::urlAppCafe = page;
    // The round without a browser comes last, since its popup must still be open when the address
    // is read below.
    for (bool hasBrowser : {true, false}) {
        Device::Now().hasBrowser = hasBrowser;
        SSSceneManager::PopUp("ZiVuriPopup_NaviMenu");
        Seconds(pace);
        Push("CafeButton");
        EXPECT_EQ(SSSceneManager::IsSceneActive("OpTypedPopup"), !hasBrowser);
    }
    EXPECT_NE(Text("Message/Text").find(page), std::string::npos);
    EXPECT_EQ(Device::Clipboard(), page);
}

}  // namespace
