/*
 * Checks the bar above the lobby's screens: which parts it shows for a screen, its balances,
 * energy and banners, and what becomes of the connection when the player goes away. A screen's
 * name is announced through hitCheckGameMenu and the bar picks its parts by that, so a test can
 * drive it without opening the screen. Balances, tickets and banners are written straight into
 * UserData; the test then calls the method that works on them or lets frames pass.
 */
#include "engine/base/Clock.h"
#include "engine/base/TimeSpans.h"
#include "engine/screen/controls/Toggle.h"
#include "engine/screen/input/Input.h"
#include "framework/time/ServerTime.h"
#include "menus/lobby/SlotBannerCard.h"
#include "menus/lobby/TicketKinds.h"
#include "menus/lobby/TopBarLayout.h"
#include "menus/lobby/ZiVuriLobbyMenu.h"
#include "net/NetworkManager.h"
#include "state/account/AccountStore.h"
#include "state/account/BannerData.h"
#include "state/account/LobbyStore.h"
#include "state/account/TicketData.h"
#include "state/account/UserInfo.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/event/GMEventType.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/menus/LobbyTest.h"
#include "tests/tours/ScreenCheck.h"

namespace {

using TopBar = LobbyTest;

TEST_F(TopBar, FollowsTheScreenThatAnnouncesItself) {
    GoHome();
    const std::pair<const char*, const char*> cases[] = {
        {"ZiVuriScreen02", "MenuLobby Energy Silver NaviButton"},
        {"ZiVuriScreen_Area", "BackButton Energy Silver HomeButton NaviButton"},
        {"WithoutARow", "BackButton Energy Silver NaviButton"},
        {"ZiVuriPopup_BattleResult", "Energy Silver"},
        {"ZiVuriPlay02", ""},
    };
    for (auto [screen, expected] : cases) {
        // Only the name is announced, no screen opens. A name without a row gets the back button
        // but not the house, and the battle gets nothing.
        UtilEventManager::hitCheckGameMenu(screen);
        std::string shown;
        for (std::string part : {"MenuLobby", "BackButton", "Energy", "Silver", "HomeButton", "NaviButton"})
            if (IsShown("ZiVuriLobbyMenu/" + part)) shown += (shown.empty() ? "" : " ") + part;
        EXPECT_EQ(shown, expected) << screen;
    }
}

TEST_F(TopBar, IsLeftAloneByAShopThatCloses) {
    constexpr int MINUTE = 60, HOME_ASKS_FOR_NEWS = 6 * MINUTE;
    GoHome();
    // First home's six minutes are over before the shop opens, so its request is due on the
    // return; then a minute passes in the middle of the closing.
    for (auto [before, whileItCloses] : {std::pair{HOME_ASKS_FOR_NEWS, 0}, {0, MINUTE}}) {
        PassTime(before);
        Push("TopPanel/Items/Silver");
        // The key is queued and the frames are taken one by one, to stop where home is active
        // again and the shop has not gone yet.
        Input::Add({.kind = InputEvent::KEY_DOWN, .key = Key::BACK});
        while (!SSSceneManager::IsSceneActive("ZiVuriScreen02")) Frames();
        EXPECT_TRUE(SSSceneManager::IsSceneActive("ZiVuriScreen_Shop"));
        PassTime(whileItCloses);
        Seconds(1);
        EXPECT_TRUE(IsShown("ZiVuriLobbyMenu/MenuLobby")) << whileItCloses;
    }
}

TEST_F(TopBar, HasRoomForWhatEachRowAsks) {
    GoHome();
    UserData::myUserInfo->MyPoint_Silver = 999'999'999;
    UserData::myUserInfo->MyPoint_Cash = 999'999;
    for (const auto& row : DataGameUI_SceneMenu::Instance()->GetResEnumerator()) {
        UtilEventManager::hitCheckGameMenu(row.excelData.sceneIndex);
        Seconds(0.1f);
        for (const ScreenFault& fault : CheckScreen(*SSSceneManager::GetMenu()))
            ADD_FAILURE() << row.excelData.sceneIndex << ": " << fault.path << ": " << fault.what;
    }
}

TEST_F(TopBar, LeavesTheMusicOfAFeastToTheWorldMapOnce) {
    GoHome();
    auto play = [] { return SSSceneManager::Audio_PlayMusic("ZiVuriScreen_Area"); };
    const std::string own = play();
    EXPECT_FALSE(own.empty());
    // The mark serves for one call: the first play yields no music, the second the screen's own
    // again.
    PreLocalStatus::g_SelectStageInfo->nWorldMapSoundBGMSkip = 1;
    EXPECT_EQ(play(), "");
    EXPECT_EQ(play(), own);
}

TEST_F(TopBar, HidesWhatANewPlayerHasNotOpened) {
    GoHome("new");
    auto row = TopBarLayout::Of("ZiVuriScreen_Area").row;
    EXPECT_TRUE(row.menu_back);
    EXPECT_FALSE(row.menu_topBossRaidAP || row.menu_topLabyrinthTicket || row.menu_tophome ||
                 row.menu_topchat);
}

TEST_F(TopBar, CountsToANewBalance) {
    GoHome();
    UserData::myUserInfo->MyPoint_Silver = 1000;
    Seconds(2);
    UserData::myUserInfo->MyPoint_Silver = 2019;
    Frames(2);
    // Of the 1,019 that were added, 50 are shown after two frames: the number is on its way and
    // does not jump.
    EXPECT_EQ(Text("Silver/Amount"), "1,050");
    Seconds(2);
    EXPECT_EQ(Text("Silver/Amount"), "2,019");
}

TEST_F(TopBar, EnergyComesBackWithTime) {
    GoHome();
    const int cap = TicketCap(TicketKind::AP);
    struct Case {
        int missing, waited, missingThen, secondsToNext;
    };
    // One energy comes back in 300 seconds. After 1000 seconds 3 of the 5 missing have come, 100
    // seconds count towards the next and 200 remain. 7200 seconds would bring 24 but fill only the
    // 5. A store 10 above the cap keeps its surplus, and a start that lies 100 seconds ahead
    // counts as now: nothing comes, and 300 remain.
    for (Case c :
         {Case{5, 1000, 2, 200}, {5, 299, 5, 1}, {5, 7200, 0, 0}, {-10, 1000, -10, 0}, {5, -100, 5, 300}}) {
        int now = UtilFunction::GetNowGmTimeSecond();
        UserData::myUserInfo->MyPoint_AP = UserData::sTicketData->AP = cap - c.missing;
        UserData::sTicketData->APGenTime = now - c.waited;
        GenerateTickets();
        EXPECT_EQ(cap - UserData::myUserInfo->MyPoint_AP, c.missingThen) << c.waited;
        EXPECT_EQ(SecondsToNextTicket(TicketKind::AP), c.secondsToNext) << c.waited;
        EXPECT_TRUE(c.missingThen > 0 || UserData::sTicketData->APGenTime == now)
            << "A full store saves no time.";
    }
    Frames();
    EXPECT_TRUE(IsShown("Energy/RemainTime"));
}

TEST_F(TopBar, ABannerEndsWithWhatItShows) {
    GoHome();
    auto summon = UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::PICKUP_HERO_GACHA);
    for (auto& banner : UserData::lBannerDatas->Datas) {
        bool isOfSummon = banner->sUrl == "ZiVuriScreen_Gacha";
        int left = UtilFunction::GetRemainTime(banner->nEndDate);
        // A banner with at most 364 days left is one that counts down, and here that must be the
        // summon's and no other.
        EXPECT_EQ(left <= 364 * A_DAY, isOfSummon) << banner->sImage << " counts down";
        EXPECT_TRUE(!isOfSummon || banner->nEndDate == summon->nEndDate);
    }
}

TEST_F(TopBar, BannersTurnByThemselvesAndWithASwipe) {
    GoHome();
    UserData::lBannerDatas->Datas.clear();
    // The third has ended already and gets no page, so pages 0, 1 and 2 belong to the banners of
    // 5, 6 and 7 hours.
    for (int hoursLeft : {5, 6, -1, 7}) {
        auto banner = UserData::lBannerDatas->Datas.emplace_back(New<BannerData>());
        banner->nType = _tagBANNERTYPE::MAIN;
        banner->nEndDate = UtilFunction::GetNowGmTimeSecond() + hoursLeft * 3600;
    }
    ZiVuriLobbyMenu::Instance()->ShowBanner();
    auto page = [&](float secondsLater) {
        Seconds(secondsLater);
        auto dots = Find("Dots")->FindAllIn<Toggle>(Object::ACTIVE);
        return std::ranges::find_if(dots, [](auto& dot) { return dot->IsOn(); }) - dots.begin();
    };
    EXPECT_EQ(page(1), 0);
    EXPECT_EQ(page(3), 1);
    Drag("BannerPanel", {-90, 0});
    EXPECT_EQ(page(1), 2);
    // 40 is too short for a swipe, while 90 is enough.
    Drag("BannerPanel", {40, 0});
    EXPECT_EQ(page(1), 2);
    Drag("BannerPanel", {90, 0});
    EXPECT_EQ(page(1), 1);
    // Six seconds turn it twice, from 1 to 2 and round to 0.
    EXPECT_EQ(page(6), 0);

    std::string before = Text("Banner_000/Remain/Text");
    PassTime(2 * 3600);
    Frames();
    EXPECT_NE(Text("Banner_000/Remain/Text"), before);
    // 5 hours and 59 minutes are skipped in all: the banner of 5 hours is over, that of 6 is still
    // in its last minute.
    PassTime(4 * 3600 - 60);
    Seconds(4);
    EXPECT_EQ(Find("Dots")->FindAllIn<Toggle>(Object::ACTIVE).size(), 2) << "the first one has ended";
}

TEST(BannerAddress, LiesBesideTheRegions) {
    // The part from the region on gives way to Banner; a base that lies in Banner already is kept
    // whole; a name that is a full address is taken as it is.
    EXPECT_EQ(SlotBannerCard::AddressOf("a.png", "http://host/files/region_kr/2"),
              "http://host/files/Banner/a.png");
    EXPECT_EQ(SlotBannerCard::AddressOf("a.png", "http://host/Banner/new"), "http://host/Banner/new/a.png");
    EXPECT_EQ(SlotBannerCard::AddressOf("http://other/a.png", "http://host"), "http://other/a.png");
}

TEST_F(TopBar, LetsGoOfTheServerWhileThePlayerIsAway) {
    GoHome();
    Input::Add({InputEvent::PAUSE});
    Frames();
    EXPECT_TRUE(NetworkManager::IsDisconnected());
    PassTime(60);
    Input::Add({InputEvent::RESUME});
    Seconds(1);
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriScreen02");
    EXPECT_EQ(Clock::TimeScale(), 1);
}

}  // namespace
