#include "net/wire/PacketProtocol.h"
#include "sandbox/live/Rival.h"
#include "tests/sandbox/SandboxTest.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using PacketProtocol::ECLIENTINTER;
using State = _tagRealTimeStateType;
using Action = _tagRealTimePVPAction;

namespace {

// Logins send csn - 1000 along with the character, so 2001 goes with 1001.
constexpr int PLAYER = 2001, FRIEND = 2005;  // characters
// First of each side's hero numbers; own heroes are numbered from 1 by slot.
constexpr int OWN_HERO = 1, RIVAL_HERO = 1101;

class PvpServerTest : public SandboxTest {
protected:
    // A fresh login sends 0 as its third number, a resumed one the state it wants to return to.
    // The server has to answer with no error and with that same state, so asking for Ingame fails
    // here if no battle is waiting.
    RawClient LogIn(int csn, State expected = State::Login) {
        RawClient client = Connect(m_sandbox.pvp.Port(), csn);
        OutPacket login(CI_PostPVPLogin);
        for (int number : {csn - 1000, csn, expected == State::Login ? 0 : static_cast<int>(expected)})
            login.Encode4(number);
        login.EncodeStr("Player");
        client.Send(login);
        InPacket reply = client.Expect(IC_PostPVPLogin);
        EXPECT_EQ(reply.Decode4(), 0);
        EXPECT_EQ(static_cast<State>(reply.Decode4()), expected);
        return client;
    }
    /// Result of the request; the room and its key are kept.
    int Start(RawClient& client, bool isRanked, int key) {
        OutPacket packet(CI_StartPVPMatching);
        for (int number : {0, 0, isRanked ? 1 : 0, key, 1}) packet.Encode4(number);
        client.Send(packet);
        InPacket reply = client.Expect(IC_StartPVPMatching);
        int result = reply.Decode4();
        reply.Decode1();
        // A refused request leaves the room and key of an earlier success untouched.
        if (result) return result;
        m_room = reply.Decode4();
        reply.Decode1();
        reply.Decode4();
        m_key = reply.Decode4();
        return 0;
    }
    // Room and a 0 are the common start of most requests for a room; callers append the rest.
    OutPacket ForRoom(ECLIENTINTER id) {
        OutPacket packet(id);
        packet.Encode4(m_room);
        packet.Encode4(0);
        return packet;
    }
    void SendDeck(RawClient& client, const RealTimePVPDeckData& deck) {
        OutPacket packet = ForRoom(CI_SelectPVPHero);
        deck.EncodeData(packet);
        client.Send(packet);
    }
    struct Selection {
        State state;
        int step;
        RealTimePVPDeckData deck;
    };
    // Fields of no interest are still decoded, since each read moves on to the next and the deck
    // comes last.
    Selection NextSelection(RawClient& client) {
        InPacket reply = client.Expect(IC_SelectPVPHero);
        Selection selection{};
        reply.Decode4();
        selection.state = static_cast<State>(reply.Decode4());
        reply.Decode4();
        reply.Decode1();
        reply.Decode4();
        selection.step = reply.Decode4();
        reply.Decode2();  // two flags
        selection.deck.DecodeData(reply);
        return selection;
    }
    /// From the lobby into the running battle, against the rival.
    RawClient Battle() {
        RawClient client = LogIn(PLAYER);
        EXPECT_EQ(Start(client, true, 0), 0);
        // Leaves the search time to find the rival.
        Pass(5);
        client.Expect(IC_FoundPVPMatching);
        client.Send(ForRoom(CI_SelectPVPHero_Ready));
        Pass(2);
        client.Expect(IC_SelectPVPHero_Ready);

        RealTimePVPDeckData deck, other;
        for (int step = 0; step < PvpPicks::STEPS; ++step) {
            // Even steps are the player's, odd ones the rival's. The deck is not emptied in
            // between, so each message holds everything picked so far, not just the new slots.
            if (step % 2 == 0) {
                auto [slot, end] = PvpPicks::OfStep(step);
                for (; slot < end; ++slot) {
                    auto hero = New<HeroData>();
                    hero->HSN = hero->HeroID = OWN_HERO + slot;
                    deck.mHeroDatas->SetData(hero, false);
                    deck.mDeckData->aSlotHero[static_cast<size_t>(slot)].nSlotHSN = hero->HSN;
                }
                SendDeck(client, deck);
                SendDeck(client, deck);  // comes again, and counts once
            }
            Pass(2);
            Selection selection = NextSelection(client);
            // If the repeated deck had counted as well, the step would be one too high here.
            EXPECT_EQ(selection.step, step + 1);
            // The rival's picks are kept, since the ban has to name one of them.
            if (step % 2) other = selection.deck;
        }
        // The ban goes out inside the rival's deck and takes its first hero.
        other.nBanHSN = other.mHeroDatas->Datas.begin()->first;
        SendDeck(client, other);
        Pass(2);
        // Two selections follow the ban; only the second opens the choice of a leader.
        NextSelection(client);
        EXPECT_EQ(NextSelection(client).state, State::Leader_Hero);
        // The hero in slot 4, as numbers were given out as OWN_HERO + slot.
        deck.nLeaderHSN = OWN_HERO + 4;
        SendDeck(client, deck);
        Pass(2);
        client.Expect(IC_EnterPVPGame);
        // The battle runs only once the client has reported that it has entered.
        client.Send(ForRoom(CI_EnterPVPGameComplete));
        Pass(2);
        client.Expect(IC_EnterPVPGameComplete);
        return client;
    }
    // The number is that of the last action this client knows, not of the new one: sent with 0, it
    // comes back as action 1. This is how the server tells a late or repeated action from a new
    // one.
    void Act(RawClient& client, int number, Action type) {
        RealTimePVPActionData action;
        action.nPVPActiontNum = number;
        action.eActionType = type;
        OutPacket packet(CI_PVPAction);
        // No 0 after the room here, unlike in ForRoom; the action follows at once.
        packet.Encode4(m_room);
        action.EncodeData(packet);
        client.Send(packet);
    }
    // Reports that an action has been carried out and whose hero is on turn next. The server holds
    // back further actions until then.
    void Complete(RawClient& client, int number, int heroOnTurn) {
        OutPacket packet = ForRoom(CI_PVPActionComplete);
        for (int value : {number, 50, heroOnTurn}) packet.Encode4(value);
        client.Send(packet);
    }
    /// "number type" of each action that has come.
    std::string Actions(RawClient& client) {
        std::string text;
        // Reads until nothing is waiting, so packets of other kinds are dropped and cannot be
        // expected afterwards.
        while (auto packet = client.Receive()) {
            if (packet->Decode2() != static_cast<int>(IC_PVPAction)) continue;
            RealTimePVPActionData action;
            action.DecodeData(*packet);
            text += std::to_string(action.nPVPActiontNum) + " " +
                    std::to_string(static_cast<int>(action.eActionType)) + "\n";
        }
        return text;
    }

    // Shared by all clients of a test: the last successful Start decides which room ForRoom names.
    int m_room = 0, m_key = 0;
};

TEST_F(PvpServerTest, TheFirstTurnNeedsNoAnnouncement) {
    RawClient client = Battle();
    // Sent without a Complete for action 0 and without a START, and still taken.
    Act(client, 0, Action::PLAY);
    Pass(2);
    EXPECT_EQ(Actions(client), "1 1\n");
}

TEST_F(PvpServerTest, NobodyActsInTheOthersTurn) {
    RawClient client = Battle();
    Complete(client, 0, RIVAL_HERO + 1);
    Pass(4);
    EXPECT_EQ(Actions(client), "1 0\n");
    // With the rival silent, anything that arrives could only be the player's own action, so an
    // empty result proves that it was refused.
    m_sandbox.pvp.GetRival().Stall(true);
    Complete(client, 1, RIVAL_HERO + 1);
    Act(client, 1, Action::PLAY);
    Pass(2);
    EXPECT_EQ(Actions(client), "");
}

TEST_F(PvpServerTest, ActionsAreNumberedAndCountOnce) {
    RawClient client = Battle();
    Complete(client, 0, OWN_HERO);
    Act(client, 0, Action::START);
    Act(client, 0, Action::START);  // comes again
    EXPECT_EQ(Actions(client), "1 0\n");
    Complete(client, 1, OWN_HERO);
    Act(client, 0, Action::PLAY);  // made before the last one arrived
    Act(client, 1, Action::PLAY);  // waits until the rival has carried out the last
    // Even the sender sees its action only when the server lets it through.
    EXPECT_EQ(Actions(client), "");
    Pass(2);
    EXPECT_EQ(Actions(client), "2 1\n");
}

TEST_F(PvpServerTest, TheRivalActsWhenItsHeroIsOnTurnAndStallsOnDemand) {
    RawClient client = Battle();
    RealTimePVPActionData touch;
    touch.eActionType = Action::PLAY;
    m_sandbox.pvp.GetRival().Play({touch});
    std::string all;
    // Each Complete hands the turn to the rival's hero again and so brings out one action,
    // numbered on from the last.
    for (int number = 0; number < 3; ++number) {
        Complete(client, number, RIVAL_HERO + 1);
        Pass(4);
        all += Actions(client);
    }
    EXPECT_EQ(all, "1 0\n2 1\n3 3\n") << "begins its turn, acts as told, passes";

    m_sandbox.pvp.GetRival().Stall(true);
    Complete(client, 3, RIVAL_HERO + 1);
    Pass(20);
    EXPECT_EQ(Actions(client), "");
}

TEST_F(PvpServerTest, AnIdlePlayerPassesByItself) {
    RawClient client = Battle();
    Complete(client, 0, OWN_HERO);
    Act(client, 0, Action::START);
    EXPECT_EQ(Actions(client), "1 0\n");
    Complete(client, 1, OWN_HERO);
    // Forty seconds are more than a turn may last. The server then makes a pass of its own, type
    // 6, while the rival's pass above is type 3.
    Pass(40);
    EXPECT_EQ(Actions(client), "2 6\n");
}

TEST_F(PvpServerTest, ATurnIsNoLongerForWhoChangesHisMind) {
    RawClient client = Battle();
    Complete(client, 0, OWN_HERO);
    Act(client, 0, Action::START);
    std::string all = Actions(client);
    int number = 1;
    // Each round takes 11 seconds, 33 in all. Every action is accepted, but none of them starts
    // the time of the turn anew.
    for (Action type : {Action::SELECT_SKILL, Action::PLAY, Action::SELECT_SKILL}) {
        Complete(client, number, OWN_HERO);
        Pass(10);
        Act(client, number++, type);
        Pass(1);
        all += Actions(client);
    }
    EXPECT_EQ(all, "1 0\n2 4\n3 1\n4 4\n");
    // The time may run out here, yet no pass is made while action 4 is not reported as complete.
    // Once it is, the pass follows within a second.
    Pass(5);
    EXPECT_EQ(Actions(client), "") << "the last action is still being carried out";
    Complete(client, number, OWN_HERO);
    Pass(1);
    EXPECT_EQ(Actions(client), "5 6\n");
}

TEST_F(PvpServerTest, WhoComesBackGoesOnWhereHeWas) {
    RawClient client = Battle();
    Complete(client, 0, OWN_HERO);
    Act(client, 0, Action::START);
    // The server takes in and numbers the action while the old connection still stands; its answer
    // is never read.
    m_sandbox.Poll();
    client = Connect(m_sandbox.pvp.Port(), PLAYER);  // the action is lost with the old connection
    Pass(1);
    client = LogIn(PLAYER, State::Ingame);
    // On resuming, the server sends again what the client has missed, under the same number.
    EXPECT_EQ(Actions(client), "1 0\n");
}

TEST_F(PvpServerTest, WhoStaysAwayHasLost) {
    RawClient client = Battle();
    m_sandbox.pvp.GetRival().DropOut();
    InPacket away = client.Expect(IC_PVPOtherUserDisconnectSocket);
    away.Decode4();
    EXPECT_EQ(away.Decode4(), 0);
    EXPECT_EQ(away.Decode4(), m_sandbox.pvp.GetRival().USN);
    // Ten seconds away are forgiven; the 61 below are not.
    Pass(10);
    m_sandbox.pvp.GetRival().ComeBack();
    client.Expect(IC_PVPOtherUserReconnectSocket);

    m_sandbox.pvp.GetRival().DropOut();
    Pass(61);
    client.Expect(IC_PVPEscape);
    OutPacket victory = ForRoom(CI_PVP_ResultStage);
    // All numbers are 0 but the outcome, which is 1 for a win.
    for (int i = 0; i < PvpRoom::RESULT_NUMBERS; ++i) victory.Encode4(i == PvpRoom::RESULT_OUTCOME);
    client.Send(victory);
    InPacket reply = client.Expect(IC_PVP_ResultStage);
    // The answer has one number more than was sent, hence <=, and the record comes after them.
    for (int i = 0; i <= PvpRoom::RESULT_NUMBERS; ++i) reply.Decode4();
    RealTimePVPData record;
    record.DecodeData(reply);
    EXPECT_EQ(record.nWinCount, 1);
    // A plain login works again, as the battle is over.
    LogIn(PLAYER);
}

TEST_F(PvpServerTest, WhoEntersAfreshHasLeftHisSearchOrHisBattle) {
    // Calls nobody, so the search stays open until the player enters afresh. The empty function
    // further down brings the usual rival back.
    m_sandbox.pvp.callOpponent = [](auto&, int) {};
    RawClient client = LogIn(PLAYER);
    EXPECT_EQ(Start(client, true, 0), 0);
    client = LogIn(PLAYER, State::Login);

    m_sandbox.pvp.callOpponent = {};
    client = Battle();
    client = LogIn(PLAYER, State::Login);
    // By logging in anew instead of resuming, the player gives the battle up, and the rival is
    // credited with the win.
    Pass(3);
    EXPECT_EQ(m_sandbox.pvp.GetRival().record.nWinCount, 1);
}

TEST_F(PvpServerTest, WhoIsReadyForARoomThatIsGoneIsTold) {
    RawClient client = LogIn(PLAYER);
    // No Start came before, so m_room is still 0 and names no room.
    for (ECLIENTINTER id : {CI_SelectPVPHero_Ready, CI_EnterPVPGameComplete}) {
        client.Send(ForRoom(id));
        client.Expect(IC_ClosePVPRoom);
    }
}

TEST_F(PvpServerTest, WhoHasGoneTakesNobodysPlace) {
    constexpr int MORE_THAN_FIT = 1005;
    // Both clients of a round are gone at its end, so the servers must free their places for the
    // later ones. The first failure ends the loop, or it might be repeated a thousand times.
    for (int csn = 3000; csn < 3000 + MORE_THAN_FIT && !HasFailure(); ++csn) {
        LogIn(csn);
        RawClient talker = Connect(m_sandbox.chat.Port(), csn);
        OutPacket login(CI_ChatLogin);
        for (int number : {csn - 1000, csn, 0}) login.Encode4(number);
        talker.Send(login);
        talker.Expect(IC_ChatLogin);
    }
}

TEST_F(PvpServerTest, FriendsMeetInARoomByItsKey) {
    RawClient maker = LogIn(PLAYER), guest = LogIn(FRIEND);
    EXPECT_EQ(Start(guest, false, 4711), static_cast<int>(_tagRealTimeError::RealTimePVP_NotExistRoom));
    EXPECT_EQ(Start(maker, false, 0), 0);
    // The key was kept from the maker's Start just above; the guest's failed try before it changed
    // nothing.
    EXPECT_EQ(Start(guest, false, m_key), 0);
    maker.Expect(IC_FoundPVPMatching);
    guest.Expect(IC_FoundPVPMatching);

    guest.Send(ForRoom(CI_CancelPVPMatching));
    // Skips the first number and gives the byte after it, which is 1 for whoever cancelled and 0
    // for the other.
    auto flag = [](InPacket reply) { return reply.Decode4(), reply.Decode1(); };
    EXPECT_EQ(flag(guest.Expect(IC_CancelPVPMatching)), 1);
    EXPECT_EQ(flag(maker.Expect(IC_CancelPVPMatching)), 0) << "the maker's room stays";
    EXPECT_EQ(Start(guest, false, m_key), 0);
    maker.Expect(IC_FoundPVPMatching);
    guest.Send(ForRoom(CI_ReadyPVPGame));  // only the maker accepts
    EXPECT_FALSE(maker.Receive());
    maker.Send(ForRoom(CI_ReadyPVPGame));
    guest.Expect(IC_ReadyPVPGame);
}

}  // namespace
