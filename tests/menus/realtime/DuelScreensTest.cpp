/*
 * Plays the live arena's screens by taps against the sandbox's arena server, and checks what the
 * player sees, which state the session is in and what the server has counted. The screen tests go
 * through EnterArena, then mostly open a search, a draft or a friendly room, and disturb it from
 * one of three sides: the line (held, cut, closed or delayed), the rival on the server, or the
 * clock. Where another player's program is needed, a raw client speaks the protocol directly. The
 * tournament rules at the end are plain functions over vote totals and need no screen.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/screen/controls/Button.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/time/ServerTime.h"
#include "menus/realtime/RankedWindow.h"
#include "menus/realtime/draft/Draft.h"
#include "menus/shared/Prices.h"
#include "net/requests/event/TournamentRequests.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/live/Ladder.h"
#include "sandbox/live/Rival.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/UserData.h"
#include "state/event/EventStore.h"
#include "state/event/EventTournamentData.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroShowData.h"
#include "tests/menus/realtime/DuelTest.h"
#include "tests/net/RawClient.h"
#include "util/event/Tournament.h"

namespace {

using enum _tagGMEVENT_TYPE;
using enum PacketProtocol::ECLIENTINTER;
using LiveArena::Room;
using ResManagerMessage::GetMsg;

class DuelScreens : public DuelTest {
protected:
    // Swaps the hook for one that does nothing, so that a search stays open and a room stays empty
    // until the test itself brings somebody. Assigning an empty function brings the sandbox's own
    // rival back.
    void KeepRivalAway() {
        sandbox.pvp.callOpponent = [](auto&, int) {};
    }
    /// Another player's client, as far as a room needs one.
    RawClient Friend() {
        const OtherPlayer& who = OtherPlayers()[5];
        // The server lives in this process and works when it is polled, so the client is handed a
        // way to poll it.
        RawClient client(sandbox.pvp.Port(), {who.USN, who.CSN, 0}, [this] { sandbox.Poll(); });
        OutPacket login(CI_PostPVPLogin);
        for (int number : {who.USN, who.CSN, 0}) login.Encode4(number);
        login.EncodeStr("<b>" + who.name);
        for (int number : {0, 1101, 0}) login.Encode4(number);
        client.Send(login);
        return client;
    }
    // Encodes the numbers as four bytes each, in the order given, and then lets a second pass.
    // Callers rely on that second: they look at the screen right afterwards without waiting
    // themselves.
    void Send(RawClient& client, PacketProtocol::ECLIENTINTER id, std::initializer_list<int> numbers) {
        OutPacket packet(id);
        for (int number : numbers) packet.Encode4(number);
        client.Send(packet);
        Seconds(1);
    }
};

TEST_F(DuelScreens, TheDraftKeepsItsRules) {
    EnterArena();
    FindDuel();
    EXPECT_FALSE(Get<Button>("SelectButton")->IsInteractable());
    Tap("HeroItem_000");
    EXPECT_TRUE(Get<Button>("SelectButton")->IsInteractable());
    Tap("OwnTeam/Place_0/Card");  // takes him back
    EXPECT_FALSE(Get<Button>("SelectButton")->IsInteractable());
    Tap("BackButton");
    EXPECT_EQ(Toast(), GetMsg(22859));
    Seconds(3);
    PickByTaps();
    // The turn comes back after the rival has filled two places, which is why his slot 1 holds the
    // last pick below.
    Until([] { return Draft::IsMyTurn(); });
    Tap("HeroItem_000");  // he is in the team
    EXPECT_FALSE(IsShown("OwnTeam/Place_1/Hero_Panel"));
    EXPECT_EQ(Draft::HeroIn(true, 0)->Level, 70) << "the rule of this season";
    EXPECT_EQ(Draft::LastPick(), Draft::HeroIn(false, 1));
    // A reference into the live deck data: writing 0 empties the rival's second slot, and LastPick
    // has to fall back to his first. The old value is put back before the draft goes on.
    int& second = Room().GetPVPDeckData(false)->mDeckData->aSlotHero[1].nSlotHSN;
    int picked = std::exchange(second, 0);  // as if the rival's time had run out before
    EXPECT_EQ(Draft::LastPick(), Draft::HeroIn(false, 0));
    second = picked;

    // From here on the time chooses, also after a break.
    arenaLine.Cut();
    // Nobody taps any more, so the wait has to cover the time limits of all remaining picks and of
    // the ban.
    Await(State::Leader_Hero, 130);
    std::set<int> kinds;
    for (bool isOwn : {true, false})
        for (int slot = 0; slot < PvpPicks::HEROES; ++slot) kinds.insert(Draft::HeroIn(isOwn, slot)->HeroID);
    // Two teams of five without a repeated kind: picks made by the clock must not take a hero that
    // either side already has.
    EXPECT_EQ(kinds.size(), 10u);
    EXPECT_EQ(Room().GetPVPDeckData(false)->nBanHSN, Draft::HeroIn(false, 0)->HSN);
    Tap("OwnTeam/Place_0/Card");  // whom the rival has banned
    EXPECT_FALSE(Get<Button>("SelectButton")->IsInteractable());
    Await(State::Enter, 40);
}

TEST_F(DuelScreens, TheCountdownGoesOnAfterAShopHasCoveredIt) {
    EnterArena();
    FindDuel();
    DraftByTaps();
    Tap("Items/Crystal");
    Until([] { return SSSceneManager::GetTopSceneName() == "ZiVuriScreen_Shop"; });
    Seconds(7);
    Tap("BackButton");
    Await(State::Ingame, 40);
}

// In the first round the rival stays, and closing the shop leads straight to the lobby. In the
// second he has given up, so a victory is shown first and needs a Back of its own. Both rounds
// must end in the lobby, because FindDuel starts from there.
TEST_F(DuelScreens, WhoForgetsHisDuelInAShopLosesItUnlessTheOtherHasGivenItUp) {
    EnterArena();
    for (bool isGivenUp : {false, true}) {
        FindDuel();
        DraftByTaps();
        Tap("Items/Crystal");
        AwaitOnTop("ZiVuriScreen_Shop");
        if (isGivenUp) OnServer([&](Account&) { sandbox.pvp.GetRival().GiveUp(); });
        Seconds(80);
        Back();
        if (isGivenUp) {
            Until([&] { return IsShown("GoOn/Hint"); }, 40);
            EXPECT_TRUE(IsShown("Victory"));
            Back();
        }
        AwaitOnTop(LOBBY);
        Seconds(2);
    }
}

TEST_F(DuelScreens, ADuelThatBeginsUnderAShopIsEnteredAfterIt) {
    EnterArena();
    FindDuel();
    PickAndBanByTaps();
    // The choice of the leader still reaches the server, but its answer is held until the shop
    // lies on top. So the news that the duel begins arrives at a covered screen.
    arenaLine.toClient.isHeld = true;
    Tap("OwnTeam/Place_2/Card");
    Tap("SelectButton");
    Tap("Items/Crystal");
    Until([] { return SSSceneManager::GetTopSceneName() == "ZiVuriScreen_Shop"; });
    arenaLine.toClient.isHeld = false;
    Await(State::Enter);
    TapWhenReady("BackButton");
    Await(State::Ingame, 40);
}

TEST_F(DuelScreens, WhoGoesHomeWhileTheServerIsAwayStaysThere) {
    EnterArena();
    arenaLine.Close();
    Seconds(1);
    SSSceneManager::Screen("ZiVuriScreen02");
    Until([] { return SSSceneManager::IsSceneActive("ZiVuriScreen02"); });
    arenaLine.Open();
    // Time enough for a late reconnection to pull the player back into the arena, which must not
    // happen.
    Seconds(10);
    EXPECT_TRUE(SSSceneManager::IsSceneActive("ZiVuriScreen02"));
    log.clear();  // tells of the server that is away
}

// The line is lost twice: first in a draft, while the waiter for the absent rival is up, then on
// entering the arena with the server still away. Once the line is open again, the same button must
// lead to a working lobby.
TEST_F(DuelScreens, ALostConnectionIsToldAndLeadsHomeFromEverywhere) {
    EnterArena();
    FindDuel();
    OnServer([&](Account&) { sandbox.pvp.GetRival().DropOut(); });
    Until([] { return UIWaiter::IsShowingWaiter(); });
    arenaLine.Close();
    GoHomeWithoutLine();

    Tap("LiveArenaButton");
    GoHomeWithoutLine();

    arenaLine.Open();
    OnServer([&](Account&) { sandbox.pvp.GetRival().ComeBack(); });
    Tap("LiveArenaButton");
    Until([&] { return IsShown("MatchButton"); });
    log.clear();  // tells of the server that was away
}

TEST_F(DuelScreens, TheGameServersAnswerLeavesTheWordOfALostDuel) {
    constexpr int TRY_AGAIN = 20416, CONNECTION_LOST = 20418;
    EnterArena();
    FindDuel();
    // Both servers fall silent in both directions while the connections stay open, so the loss can
    // be noticed by waiting alone.
    for (FaultLine* way : {&line, &arenaLine}) way->toClient.isHeld = way->toServer.isHeld = true;
    // Each offer to try again is accepted until the message of the lost connection takes its
    // place.
    for (bool isTold = false; !isTold;) {
        Until([&] { return IsTold(TRY_AGAIN) || IsTold(CONNECTION_LOST); }, 40);
        isTold = IsTold(CONNECTION_LOST);
        if (!isTold) Push("OpTypedPopup/YesButton");
        // A wait that ran out would otherwise repeat in this loop without end.
        if (HasFailure()) return;
    }
    // Fresh settings lift the holds. The game server's late answers now come in, and they must not
    // close the message about the arena.
    for (FaultLine* way : {&line, &arenaLine}) way->toClient = way->toServer = {};
    Seconds(25);
    EXPECT_TRUE(IsTold(CONNECTION_LOST));
    GoHomeWithoutLine();
}

TEST_F(DuelScreens, APickWhoseReplyIsLostCountsOnce) {
    EnterArena();
    FindDuel();
    // The pick gets through to the server, but its reply does not come back. The cut comes before
    // the hold is lifted, so that the reply is lost with the connection.
    arenaLine.toClient.isHeld = true;
    PickByTaps();
    Seconds(4);
    arenaLine.Cut();
    arenaLine.toClient.isHeld = false;
    Await(State::Select_Hero);
    Seconds(3);
    // One own turn and one of the rival's make 2. Had the pick been counted again after the
    // reconnection, the index would not stand here.
    EXPECT_EQ(Room().nSelectHeroIndex, 2);
    EXPECT_TRUE(IsShown("OtherTeam/Place_1/Hero_Panel"));
}

// The rival drops out during the player's own turn. For 45 seconds the clock must choose nothing
// for either side; then the draft is given up and the session is back at Login. The next draft
// must show none of the old heroes.
TEST_F(DuelScreens, ADraftEndsWhenTheOtherStaysAwayAndTheNextBeginsEmpty) {
    EnterArena();
    FindDuel();
    PickByTaps();
    Until([] { return Draft::IsMyTurn(); });
    OnServer([&](Account&) { sandbox.pvp.GetRival().DropOut(); });
    Seconds(45);
    EXPECT_EQ(Room().nSelectHeroIndex, 2) << "nothing is chosen meanwhile";
    Await(State::Login);
    EXPECT_FALSE(IsOpen(DECK));
    OnServer([&](Account&) { sandbox.pvp.GetRival().ComeBack(); });
    Seconds(3);
    FindDuel();
    EXPECT_FALSE(IsShown("OwnTeam/Place_0/Hero_Panel"));
    EXPECT_FALSE(IsShown("OtherTeam/Place_0/Hero_Panel"));
}

TEST_F(DuelScreens, ASearchAsksNearTheEndOfTheHoursAndEndsWithThem) {
    KeepRivalAway();
    EnterArena([](Account& player) {
        // The last second of the current hour. With an hour of 3600 and Now() at 10000: 10000 -
        // 2800 + 3600 - 1 = 10799.
        StartEvent(player, EVENTPAGE_REALTIME_ARENA_RANKING).nEndDate = Now() - Now() % AN_HOUR + AN_HOUR - 1;
    });
    // Jumps to 30 seconds before the window closes, near enough for the button to ask first.
    PassTime(RankedWindow::At(*UserData::lGMEventDatas, UtilFunction::GetNowGmTimeSecond()).secondsLeft - 30);
    Tap("MatchButton");
    EXPECT_TRUE(IsTold(22860));
    TapWhenReady("YesButton");
    Await(State::Matching);
    Seconds(1);
    Back();
    EXPECT_EQ(Toast(), GetMsg(22826));

    // With the server's words two seconds late, the end of the hours and the cancelling can cross.
    // The four seconds below let a second answer arrive, which would show as the toast that the
    // room is gone.
    arenaLine.toClient.delay = 2;
    Await(State::Login, 40);
    Seconds(4);
    EXPECT_FALSE(IsShown("UIToastMsg") && Toast() == GetMsg(LiveArena::ROOM_IS_GONE))
        << "it was cancelled twice";
    EXPECT_FALSE(Get<Button>("MatchButton")->IsInteractable());
}

TEST_F(DuelScreens, NoDoorEndsASearchUnseenAndNoneIsShutAfterIt) {
    KeepRivalAway();
    EnterArena();
    Tap("MatchButton");
    // The match button also stops a running search, as the end of this test shows, so clicks that
    // follow closely on the first must not count as a second wish.
    ClickOn(2);
    EXPECT_EQ(LiveArena::CurState(), State::Matching) << "the same button would stop it";
    for (bool isUnderShop : {false, true}) {
        if (isUnderShop) {
            Tap("Items/Crystal");
            AwaitOnTop("ZiVuriScreen_Shop");
        }
        for (const char* door : {"HomeButton", "NaviButton"}) {
            // Gives the toast of the door before time to go, so that each door is judged by its
            // own.
            Seconds(3);
            Tap(door);
            EXPECT_EQ(Toast(), GetMsg(22826)) << door;
            EXPECT_EQ(LiveArena::CurState(), State::Matching) << door;
        }
    }
    Back();
    AwaitOnTop(LOBBY);
    Seconds(1);
    // The search has outlived the shop and both doors; a deliberate tap on the same button now
    // ends it, and the doors must open again.
    Tap("MatchButton");
    Await(State::Login);
    Seconds(3);
    Tap("HomeButton");
    AwaitOnTop("ZiVuriScreen02");
    EXPECT_EQ(LiveArena::CurState(), State::None);
    TapWhenReady("NaviButton");
    EXPECT_TRUE(IsOpen("ZiVuriPopup_NaviMenu"));
}

// A running search keeps the menu shut. When it ends through the loss of the server instead of a
// cancel, that lock has to go as well.
TEST_F(DuelScreens, ASearchWhoseServerGoesAwayShutsNoMenu) {
    KeepRivalAway();
    EnterArena();
    Tap("MatchButton");
    Await(State::Matching);
    arenaLine.Close();
    AwaitOnTop("OpTypedPopup", 60);
    TapWhenReady("OpTypedPopup/OkButton");
    AwaitOnTop("ZiVuriScreen02");
    TapWhenReady("NaviButton");
    EXPECT_TRUE(IsOpen("ZiVuriPopup_NaviMenu"));
    log.clear();  // tells of the server that is away
}

TEST_F(DuelScreens, TheChatOfAFriendlyRoomLeadsNowhereElse) {
    KeepRivalAway();
    EnterArena();
    Tap("FriendlyButton");
    TapWhenReady("MakeButton");
    Until([&] { return IsShown("Plate/Number"); });
    // Opens the popup directly, as the chat would. Going on from it would leave the room, so the
    // Yes is answered with a toast, and the room and its search stay.
    SSSceneManager::PopUp("ZiVuriPopup_HeroTake", HeroShowData::OfKind(1101));  // by way of its chat
    Seconds(1);
    Tap("TakeCard_000");
    TapWhenReady("YesButton");
    EXPECT_EQ(Toast(), GetMsg(22826));
    EXPECT_TRUE(IsOpen(LiveArena::FRIENDLY_ROOM));
    EXPECT_EQ(LiveArena::CurState(), State::Matching);
}

TEST_F(DuelScreens, OutOfSeasonEveryWayLeadsHome) {
    EnterArena();
    PassTime(5 * A_WEEK);
    // Lets the lobby notice the new time before it is looked at.
    Frames(2);
    EXPECT_FALSE(IsShown("StatusGround"));
    Tap("HallButton");
    EXPECT_TRUE(IsTold(22863));
    TapWhenReady("OkButton");
    Until([] { return SSSceneManager::IsSceneActive("ZiVuriScreen02"); });
}

TEST_F(DuelScreens, ANewSeasonIsToldOnceAndBeginsAtTheFirstPoints) {
    // Sets the record one season back, so that this login is the first of a new season for it.
    // Back home and in again, the message must not return.
    EnterArena([](Account& player) { --Ladder::OwnRecord(player).nSeason; });
    EXPECT_TRUE(IsTold(22853));
    TapWhenReady("OkButton");
    EXPECT_EQ(Text("Record/Points"), "1,000");
    EXPECT_EQ(Text("WinRate/Value"), "0.00%");
    Seconds(2);
    Back();
    TapWhenReady("LiveArenaButton");
    Seconds(2);
    EXPECT_FALSE(IsOpen("OpTypedPopup"));
}

TEST_F(DuelScreens, AMakerKeepsHisRoomWhenTheGuestLeavesAndPlaysWithTheNext) {
    KeepRivalAway();
    EnterArena();
    Tap("FriendlyButton");
    TapWhenReady("MakeButton");
    Until([&] { return IsShown("Plate/Number"); });
    Seconds(1);
    int key = std::stoi(Text("Plate/Number"));
    RawClient guest = Friend();
    // The fourth number is the room's key: a guest sends the one on the maker's plate, while a
    // maker sends 0, as the next test does.
    Send(guest, CI_StartPVPMatching, {0, 0, 0, key, 1});
    EXPECT_TRUE(IsShown("AcceptButton"));
    // Cancelling names the room by its serial, not by the key on the plate.
    Send(guest, CI_CancelPVPMatching, {Room().nRoomSrl, 0});
    EXPECT_FALSE(IsShown("AcceptButton"));
    EXPECT_EQ(Text("Plate/Number"), std::to_string(key));

    // The empty hook lets the sandbox's rival come into the same room.
    sandbox.pvp.callOpponent = {};
    Until([&] { return IsShown("AcceptButton"); }, 20);
    Seconds(3);
    LiveArena::Session().SetCurState(State::Login);  // as a login after a break leaves it
    Tap("AcceptButton");
    Await(State::Select_Hero);
    Seconds(1);
    DraftByTaps();
}

TEST_F(DuelScreens, AGuestJoinsByTheNumberAndIsToldWhenTheRoomGoes) {
    KeepRivalAway();
    EnterArena();
    RawClient maker = Friend();
    Send(maker, CI_StartPVPMatching, {0, 0, 0, 0, 1});
    Tap("FriendlyButton");
    TapWhenReady("JoinButton");
    TapWhenReady("ContentInputField");
    // The maker's reply is not read here; the test counts on the sandbox giving this first room
    // the number 1001.
    Type("1001");
    Tap("OkButton");
    EXPECT_TRUE(AwaitReply());
    EXPECT_TRUE(IsOpen(LiveArena::FRIENDLY_ROOM));
    EXPECT_FALSE(IsShown("AcceptButton"));
    Send(maker, CI_CancelPVPMatching, {Room().nRoomSrl, 0});
    EXPECT_EQ(SSSceneManager::GetPopUpCount(), 0);
    EXPECT_EQ(LiveArena::CurState(), State::Login);
}

// The first round stalls the rival, so that the guest has time to leave before the duel is
// accepted. The second uses the same key again, which works if the maker was really freed, and
// plays the draft through as the guest.
TEST_F(DuelScreens, ANeighboursRoomIsAlwaysOpenAndFreesItsMakerWhenTheGuestLeaves) {
    EnterArena();
    for (bool stays : {false, true}) {
        Tap("FriendlyButton");
        TapWhenReady("JoinButton");
        TapWhenReady("ContentInputField");
        Type(std::to_string(PvpServer::NEIGHBOURS_KEY));
        if (!stays) OnServer([&](Account&) { sandbox.pvp.GetRival().Stall(true); });
        Tap("OkButton");
        Until([] { return SSSceneManager::IsSceneActive(LiveArena::FRIENDLY_ROOM); });
        if (stays) break;
        Seconds(1);
        EXPECT_FALSE(IsShown("AcceptButton"));
        Tap("CancelButton");
        OnServer([&](Account&) { sandbox.pvp.GetRival().Stall(false); });
        Await(State::Login);
        Seconds(2);
    }
    Await(State::Select_Hero);
    EXPECT_FALSE(LiveArena::IsCreator());
    DraftByTaps();
}

TEST_F(DuelScreens, NobodyElseLogsInAsThePlayer) {
    EnterArena();
    // The player's own numbers with two session keys that are not his. The first number of the
    // reply is 0 for an accepted login, so anything else is a refusal.
    for (int key : {0, UserData::SessionKey + 1000}) {
        RawClient impostor(sandbox.pvp.Port(), {UserData::USN, UserData::CSN, key},
                           [this] { sandbox.Poll(); });
        Send(impostor, CI_PostPVPLogin, {UserData::USN, UserData::CSN, 0});
        EXPECT_NE(impostor.Expect(PacketProtocol::EINTERCLIENT::IC_PostPVPLogin).Decode4(), 0);
    }
}

TEST_F(DuelScreens, BallotsAreBoughtWithCoinsAndVotesAreKept) {
    EnterArena();
    int coins = AmountOwned(_tagITEMID::REALTIMEARENA_POINT), ballots = AmountOwned(Tournament::BALLOT);
    Tap("Ways/ShopButton");
    TapWhenReady("Offer_003/BuyButton");
    TapWhenReady("ZiVuriPopup_ItemBuy/BuyButton");
    AwaitReply();
    SSSceneManager::CheckSceneClose("ZiVuriPopup_ItemBuySuccess");
    Seconds(1);
    EXPECT_EQ(Text("Purse"), Format("{0:#,0}", coins - 10));
    // Ten coins buy ten ballots. The expected amount is raised within the check, and the votes
    // below count from the raised value.
    ASSERT_EQ(AmountOwned(Tournament::BALLOT), ballots += 10);

    using Tournament::SEEDS;
    int before = UserData::lEventTournamentDatas->GetVoteCount(1, SEEDS[0]);
    struct {
        int match, hero, other, count;
        bool isTaken;
    } votes[] = {{2, SEEDS[2], SEEDS[3], 1, false},  {1, SEEDS[2], SEEDS[1], 1, false},
                 {1, SEEDS[0], SEEDS[1], -5, false}, {1, SEEDS[0], SEEDS[1], ballots + 1, false},
                 {1, SEEDS[0], SEEDS[1], 7, true},   {1, SEEDS[0], SEEDS[1], 3, true}};
    for (auto vote : votes) {
        // Clears what the vote before has opened.
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
        NetworkManager::SendPacket_EventTournamentVote(vote.match, vote.hero, vote.other, vote.count);
        EXPECT_EQ(AwaitReply(), vote.isTaken) << vote.match << " " << vote.hero << " " << vote.count;
    }
    EXPECT_EQ(AmountOwned(Tournament::BALLOT), ballots - 10);
    EXPECT_EQ(UserData::lEventTournamentDatas->GetVoteCount(1, SEEDS[0]), before + 10);
    ExpectFreshLoginAgrees();
}

// The second argument is the match asked for, the third the one now running; a place stays 0 while
// the match that feeds it is not over. Match 1 ends 10:10, so SEEDS[1] goes on. Matches 4 and 6
// have no votes at all, and such ties carry SEEDS[7] into the final, which he wins 0:0.
TEST(TournamentRules, WinnersGoOnOnceTheirMatchIsOverAndATieGoesToTheSecond) {
    using namespace Tournament;
    EventTournamentDatas totals;
    for (auto [match, hero, count] :
         {std::tuple(1, SEEDS[0], 10), {1, SEEDS[1], 10}, {2, SEEDS[2], 1}, {5, SEEDS[1], 2}}) {
        EventTournamentData& votes = *totals.Datas.emplace_back(New<EventTournamentData>());
        std::tie(votes.nMatchOrder, votes.nHeroID, votes.nVoteCount) = std::tuple(match, hero, count);
    }
    EXPECT_EQ(CaluelateMatch(totals, 5, 2), (Pairing{SEEDS[1], 0}));
    EXPECT_EQ(CaluelateMatch(totals, 5, 3), (Pairing{SEEDS[1], SEEDS[2]}));
    EXPECT_EQ(CaluelateMatch(totals, 7, 6), (Pairing{SEEDS[1], 0}));
    EXPECT_EQ(CaluelateMatch(totals, 7, 7), (Pairing{SEEDS[1], SEEDS[7]}));
    EXPECT_EQ(CaluelateMatch(totals, 0, 0), Pairing{});
    EXPECT_EQ(WinnerOf(totals, 7), SEEDS[7]);
}

// Close results are pushed apart instead of rounded to the same number: 2001 of 4000 is 50.025%
// and shows as 50.1%, and 1999 as 49.9%. At 0:0 the shares are equal while the vote is open; once
// decided, the second is ahead, as in the rule for ties.
TEST(TournamentRules, SharesShowWhoIsAhead) {
    struct {
        int first, second;
        bool isDecided;
        std::array<std::string, 2> texts;
    } cases[] = {{3, 1, false, {"75%", "25%"}},           {2, 1, true, {"66.7%", "33.3%"}},
                 {0, 0, false, {"50%", "50%"}},           {0, 0, true, {"49.9%", "50.1%"}},
                 {2001, 1999, false, {"50.1%", "49.9%"}}, {1999, 2001, true, {"49.9%", "50.1%"}}};
    for (auto& one : cases)
        EXPECT_EQ(Tournament::ShareTexts(one.first, one.second, one.isDecided), one.texts);
}

}  // namespace
