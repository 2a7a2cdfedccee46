/*
 * Plays through the friends screen: requests, search, daily greetings and helpers. The tests act
 * through buttons and then read UserData, which the replies keep up to date, and some finish by
 * comparing it with a fresh login. Counts are noted before acting, so the checks rest on
 * differences and not on the sample account's numbers.
 */
#include "data/item/ItemID.h"
#include "engine/objects/Routine.h"
#include "engine/screen/controls/Button.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Prices.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/social/FriendRequests.h"
#include "net/requests/stage/StageRequests.h"
#include "sandbox/player/Account.h"
#include "sandbox/player/AccountFile.h"
#include "sandbox/social/Friends.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/UserData.h"
#include "state/account/MailData.h"
#include "state/account/RequestTimes.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/CurrentHero.h"
#include "state/social/FriendData.h"
#include "state/social/OtherUserData.h"
#include "state/social/RequestFriendHeroData.h"
#include "state/social/SocialStore.h"
#include "tests/menus/social/SocialTest.h"

namespace {

using enum _tagFRIENDSTATUS;

class FriendsScreen : public SocialTest {
protected:
    // The optional callback changes the account before the game reaches the home screen, so the
    // screen opens on the prepared state.
    void Open(const OnAccount& prepare = {}) {
        GoHome("advanced", prepare);
        Push("FriendButton");
    }

    void Search(std::string_view name) {
        Push("FindTab");
        TypeInto("NameInput", name);
        Push("FindButton");
    }

    static int CountOf(_tagFRIENDSTATUS status) { return UserData::dFriendDatas->GetStatusCount(status); }
};

TEST_F(FriendsScreen, RequestsAreAcceptedAndWithdrawnAndFriendsDropped) {
    Open();
    // INVITED are requests received, WAIT those sent. Accepting moves one from INVITED to
    // ACCEPTED; withdrawing empties WAIT and must leave the other received ones alone.
    int friends = CountOf(ACCEPTED), asking = CountOf(INVITED);
    Push("ReceivedTab");
    Push("ItemCard_000/AcceptButton");
    Push("YesButton");
    EXPECT_EQ(CountOf(ACCEPTED), friends + 1);
    Push("SentTab");
    Push("WithdrawAllButton");
    Push("YesButton");
    EXPECT_EQ(CountOf(WAIT), 0);
    EXPECT_EQ(CountOf(INVITED), asking - 1);
    Push("FriendTab");
    Push("ItemCard_000/DeleteButton");
    Push("YesButton");
    EXPECT_EQ(CountOf(ACCEPTED), friends);
    ExpectFreshLoginAgrees();
}

TEST_F(FriendsScreen, ASearchWithoutANameSaysWhatIsMissing) {
    Open();
    Search("  ");
    EXPECT_TRUE(IsShown("OpTypedPopup"));
}

TEST_F(FriendsScreen, OpenedOnTheSearchItStillAsksForTheList) {
    constexpr int SEARCH = 3;
    GoHome("advanced");
    // Makes the time of any earlier list request at least a minute old, so the 5-second check
    // below can only pass if opening the screen sent a new one.
    PassTime(A_MINUTE);
    ScreenChoices::selectFriendTab = SEARCH;
    SSSceneManager::AddScreen("ZiVuriScreen_Friend");
    AwaitOnTop("ZiVuriScreen_Friend");
    AwaitReply();
    EXPECT_GT(UserData::dRecommendFriends->Datas.Count(), 0);
    EXPECT_LE(UtilFunction::GetNowGmTimeSecond() - UserData::m_SendDFriendListUpdateTime, 5);
}

TEST_F(FriendsScreen, EachFriendIsGreetedOnceADay) {
    Open();
    int points = AmountOwned(_tagITEMID::FRIENDPOINT);
    Push("ItemCard_000/PointButton");
    // What one greeting earns. Greeting all must then pay only for the rest: with 10 friends at 5
    // points the total gain is 50, not 55.
    int one = AmountOwned(_tagITEMID::FRIENDPOINT) - points;
    EXPECT_GT(one, 0);
    EXPECT_FALSE(Find("ItemCard_000/PointButton")->Get<Button>()->IsInteractable());
    Push("GreetAllButton");
    EXPECT_EQ(AmountOwned(_tagITEMID::FRIENDPOINT), points + one * CountOf(ACCEPTED));
    // Sent directly, because a second round must be refused even when the request doesn't come
    // from the button.
    NetworkManager::SendPacket_FriendIncomeAll();
    EXPECT_FALSE(AwaitReply());
    ExpectFreshLoginAgrees();

    PassTime(A_DAY);
    LogInAgain();
    EXPECT_TRUE(UserData::dFriendDatas->GetSendFriendPointCount());
}

TEST_F(FriendsScreen, WhoIsAskedAnswersInTheChatAndThenHelps) {
    Open();
    Search(Stranger().name + " ");  // as keyboards add one
    Push("ItemCard_000/AcceptButton");
    Push("YesButton");
    EXPECT_EQ(UserData::dFriendDatas->GetData(Stranger().CSN)->Status, WAIT);
    Seconds(3);
    Until([&] { return IsShown("UIToastMsg/Text") && Says("UIToastMsg/Text", Stranger().name); }, 30);
    // The toast announces the acceptance; the list is fetched again before the status is read.
    NetworkManager::SendPacket_FriendList(0);
    AwaitReply();
    EXPECT_EQ(UserData::dFriendDatas->GetData(Stranger().CSN)->Status, ACCEPTED);
    NetworkManager::SendPacket_FriendHeroList();
    AwaitReply();
    EXPECT_TRUE(
        FirstWith(UserData::lRequestFriendHeroDatas->Datas, &RequestFriendHeroData::nCSN, Stranger().CSN));
}

TEST_F(FriendsScreen, AFullListAsksNobody) {
    Open([](Account& player) {
        // The list is filled from the far end of the players, since the stranger sits near the
        // front, at index 3, and has to remain unrelated. With no place left, a notice with
        // OkButton replaces the usual question and no entry is made.
        for (auto& other : OtherPlayers().last(Tuning("c_alliance_max")))
            SetRelation(player, other, ACCEPTED);
    });
    Search(Stranger().name);
    Push("ItemCard_000/AcceptButton");
    EXPECT_FALSE(IsShown("YesButton"));
    EXPECT_TRUE(IsShown("OkButton"));
    EXPECT_FALSE(UserData::dFriendDatas->GetData(Stranger().CSN));
}

}  // namespace
