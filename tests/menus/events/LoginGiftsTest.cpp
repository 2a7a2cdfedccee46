/*
 * Checks what a login brings: gifts by mail, and greetings that open one after another at home.
 * The gift tests let days pass, log in again and count the mails in the server's account by the
 * words they begin with. The greeting tests work on the queue in m_lAfterLoginPopupDatas, which
 * ShowHomeEventPopup starts and the closing of a popup carries on, and they record frame by frame
 * whether the screen is dark. The last test plays the matching game by dragging its stones.
 */
#include "data/item/ItemID.h"
#include "data/item/ShopType.h"
#include "net/requests/account/Options.h"
#include "net/requests/quest/QuestRewards.h"
#include "net/requests/shop/ShopRequests.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/event/LoginGifts.h"
#include "sandbox/event/MatchingGame.h"
#include "sandbox/hero/Awakening.h"
#include "sandbox/item/Grant.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/MailData.h"
#include "state/account/PopupData.h"
#include "state/quest/PromotionMissionData.h"
#include "tests/framework/DarkFrames.h"
#include "tests/menus/events/EventPagesTest.h"
#include "util/event/EventCalendar.h"
#include "util/event/EventPopups.h"

namespace {

using enum _tagEVENT_TYPE;

class GiftsForComing : public EventPagesTest {
protected:
    // The clock moves first, because the gifts are given at the login that follows.
    void ComeAfter(int days) {
        PassTime(days * DAY);
        LogInAgain();
    }

    // Compares the beginning of the text, so "Days in a row" counts the mails of the whole series
    // and "Days in a row, day 2" those of one day. A prefix that ends in "day 1" would also count
    // a day 10.
    int MailsOf(const std::string& occasion) {
        int count = 0;
        OnServer([&](Account& player) {
            for (auto& mail : Mails(player)) count += mail->Context.starts_with(occasion);
        });
        return count;
    }
};

TEST_F(GiftsForComing, TheCalendarBeginsAnewAfterItsLastDayAndIsNeverClaimed) {
    // With 28 logins counted, the calendar stands complete on its last day, and the next day has
    // to begin at day 1.
    GoHome("advanced",
           [](Account& player) { OnceCounter(player, _tagQUESTCATEGORY::TOTAL_LOGIN).Count = 28; });
    OpenHub(EVENT_LOGIN);
    EXPECT_TRUE(IsShown("Week4/NowBG") && IsShown("SeventhDay/Today_028/Complete"));
    Push("ZiVuriPopup_Event/CloseButton");
    ComeAfter(1);
    // A second login on the same day must not send the gift again.
    LogInAgain();
    EXPECT_EQ(MailsOf("Your daily gift, day 1"), 1);
    OpenHub(EVENT_LOGIN);
    EXPECT_TRUE(IsShown("Today_001/Complete") && !IsShown("Day_002/Complete"));
    // The gift has already come by mail, so asking for it as a quest reward is refused.
    NetworkManager::SendPacket_QuestReward(730001);
    EXPECT_FALSE(AwaitReply());
}

TEST_F(GiftsForComing, ABrokenStreakPaysNoDayTwice) {
    LogIn("new");
    // The first login is day 1 and the next day is day 2. Two days away break the streak, so it
    // begins at 1 again and then reaches day 2 a second time, without paying for it.
    for (int days : {1, 2, 1}) ComeAfter(days);
    EXPECT_EQ(MailsOf("Days in a row, day 2"), 2);  // its two gifts
    EXPECT_EQ(MailsOf("Days in a row, day 3"), 0);
    // Three more days carry the streak from 2 to 5. The event still counts as running on that day
    // and is gone on the next.
    for (int days : {1, 1, 1}) ComeAfter(days);
    EXPECT_EQ(MailsOf("Days in a row"), 10);
    EXPECT_TRUE(NetworkManager::isEventCondition(EVENT_CONSECUTIVE_LOGIN));
    ComeAfter(1);
    EXPECT_FALSE(NetworkManager::isEventCondition(EVENT_CONSECUTIVE_LOGIN));
}

TEST_F(GiftsForComing, WhoWasAwayTwoWeeksIsWelcomedForThreeDays) {
    LogIn("new");
    // Thirteen days away are too few, and they don't add up with the next absence: it is the
    // fifteen days after this login that count.
    ComeAfter(13);
    EXPECT_FALSE(NetworkManager::isEventCondition(EVENT_WELCOMEBACK));
    ComeAfter(15);
    EXPECT_TRUE(NetworkManager::isEventCondition(EVENT_WELCOMEBACK));
    // The day of the return is the first of the three, so the third login from here finds the
    // welcome over, with nine mails sent.
    for (int days : {1, 1, 1}) ComeAfter(days);
    EXPECT_EQ(MailsOf("Welcome back, day"), 9);
    EXPECT_FALSE(NetworkManager::isEventCondition(EVENT_WELCOMEBACK));
}

TEST_F(GiftsForComing, EachPromotionMissionOpensOnce) {
    LogIn("new", [](Account& player) {
        // Six promotions open three missions: the second hero of five stars and the further ones
        // of six open nothing new.
        for (int stars : {4, 5, 5, 6, 6, 6}) Promote(player, *GrantHero(player, 1203), stars);
        std::vector<int> opened;
        for (auto& mission : PromotionMissions(player).Datas) opened.push_back(mission->MissionID);
        EXPECT_EQ(opened, (std::vector{501, 610, 621}));
    });
    // Three missions with five gifts make 15 mails. The login of the sixth day adds none.
    for (int day = 2; day <= 6; ++day) ComeAfter(1);
    EXPECT_EQ(MailsOf("For a rising star"), 15);
}

TEST_F(GiftsForComing, ARisingStarBringsAllFiveGiftsToWhoComesEachSecondOrThirdDay) {
    for (int pause : {2, 3}) {
        LogIn("new", [](Account& player) { Promote(player, *GrantHero(player, 1203), 5); });
        // Gifts follow the visits and not the days: with a pause of three days the fifth visit
        // comes twelve days after the first.
        for (int visit = 2; visit <= 5; ++visit) ComeAfter(pause);
        EXPECT_EQ(MailsOf("For a rising star, day 5"), 1) << pause;
    }
}

TEST_F(GiftsForComing, TheGreetingsOfTheDayFollowOneAnotherToTheMailbox) {
    GoHome();
    NetworkManager::SetEventPopup(1);
    NetworkManager::ShowHomeEventPopup();
    for (auto* page : {"Event_return", "Event_specialgift", "Event_7DaysLogin", "Event_Login"}) {
        Seconds(2);
        EXPECT_TRUE(IsShown(page)) << page;
        Back();
    }
    Seconds(1);
    EXPECT_TRUE(IsOpen("ZiVuriScreen_Mail"));
}

TEST_F(GiftsForComing, TheScreenStaysDarkFromTheFirstGreetingToTheMailbox) {
    GoHome();
    NetworkManager::SetEventPopup(1);
    NetworkManager::ShowHomeEventPopup();
    Seconds(2);
    // Begins to record once the first greeting is open, so its own opening isn't counted. Take
    // gives one sign a frame, '#' for dark and '.' for light.
    DarkFrames dark;
    for (int greeting = 0; greeting < 4; ++greeting) {
        Push("CloseButton");
        EXPECT_EQ(dark.Take().find_first_not_of('#'), std::string::npos) << greeting;
    }
    EXPECT_TRUE(IsShown("ZiVuriScreen_Mail"));
    SSSceneManager::Close();
    Frames(5);
    // With nothing left in the queue the dark lasts two frames after the close.
    EXPECT_EQ(dark.Take(), "##...");
}

TEST_F(GiftsForComing, TheDarkBetweenGreetingsLeavesWhatThePlayerDoesInTheLight) {
    GoHome();
    // The act comes after three frames and 31 more follow, 34 in all. When nothing else is due it
    // is light again after two, before the act. A new screen ends the dark one frame after it
    // comes, and a mailbox without an answer is given up after 30.
    struct {
        const char* told;
        std::function<void()> act;  // three frames after a greeting has closed
        int darkFrames;
        bool isLast = false;
    } cases[] = {
        {"no other is due", [] {}, 2, true},
        {"a screen is added", [] { SSSceneManager::AddScreen("ZiVuriScreen_Friend"); }, 4},
        {"another takes its place", [] { SSSceneManager::Screen("ZiVuriScreen_Friend"); }, 4},
        {"the mailbox has no answer", [this] { line.toClient.isHeld = true; }, 30},
    };
    for (auto& c : cases) {
        auto& greetings = NetworkManager::m_lAfterLoginPopupDatas->Datas;
        greetings = {New<PopupData>("ZiVuriPopup_EventNotice", List{static_cast<int>(EVENT_LOGIN), true})};
        if (!c.isLast) greetings.push_back(New<PopupData>("ZiVuriScreen_Mail"));
        NetworkManager::ShowHomeEventPopup();
        Seconds(2);
        DarkFrames dark;
        SSSceneManager::Close();
        Frames(3);
        c.act();
        Frames(31);
        EXPECT_EQ(dark.Take(), std::string(c.darkFrames, '#') + std::string(34 - c.darkFrames, '.'))
            << c.told;
        // Goes back to home whatever the act has opened, so that the next case starts from the
        // same screen.
        SSSceneManager::Screen("ZiVuriScreen02");
        Seconds(2);
        ClosePopups();  // home has offers, too
    }
    line.toClient.isHeld = false;
    AwaitReply();
}

TEST_F(GiftsForComing, TheMailboxHasItsLettersToWhomeverItGreetsAtHome) {
    GoHome();
    NetworkManager::m_lAfterLoginPopupDatas->Datas.clear();
    NetworkManager::m_lAfterLoginPopupDatas->SetData(New<PopupData>("ZiVuriScreen_Mail"));
    NetworkManager::SendPacket_ShopList(_tagSHOPTYPE::NONE, 0);  // what home asks for is still under way
    NetworkManager::ShowHomeEventPopup();
    Seconds(2);
    EXPECT_TRUE(IsOpen("ZiVuriScreen_Mail"));
    EXPECT_FALSE(UserData::lMailDatas->Datas.empty());
}

using MatchingGamePopup = EventPagesTest;

TEST_F(MatchingGamePopup, OnlyTheRightPortalEndsItAndPaysOnce) {
    constexpr char GAME[] = "ZiVuriPopup_MiniGame_ElementalMatching";
    GoHome("advanced", [](Account& player) {
        for (int wins = 0; wins < 50; ++wins) CountWinForMatchingGame(player);
    });
    // Without a game on offer the rest would prove nothing.
    ASSERT_GT(UserData::sCharacterData->sMinGameData->nMiniGameRewardID, 0);
    PopUp(GAME);
    // Back must leave the game open: the stone is looked for right after it.
    Back();
    Ref<Object> first = Find("ViewGame/Stone");
    DragTo("ViewGame/Stone", "PopupFrame");  // its middle is in no zone: it goes back
    EXPECT_EQ(first->WorldPosition(), first->Parent()->WorldPosition());
    DragTo("ViewGame/Stone", "ViewGame/Portal");
    Seconds(1);
    // The wrong portal swallows the stone, so the reference to it is empty. The reward stays on
    // offer, and another stone is there to drag.
    EXPECT_FALSE(first);
    EXPECT_GT(UserData::sCharacterData->sMinGameData->nMiniGameRewardID, 0);

    DragTo("ViewGame/Stone", "ViewGame/Target");
    Seconds(2);
    Push("ZiVuriPopup_GetRune/CloseButton");
    EXPECT_FALSE(IsOpen(GAME));
    // The reward is paid by now, so asking again must open no popup.
    NetworkManager::SendPacket_MiniGameResult();
    AwaitReply();
    EXPECT_FALSE(IsOpen("ZiVuriPopup_GetRune"));
    ExpectFreshLoginAgrees();
}

}  // namespace
