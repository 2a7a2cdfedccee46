/*
 * Plays whole ranked duels through the real client against a scripted rival, over a line whose
 * delays, cuts and holds the tests control. A battle runs frame by frame while the fixture notes a
 * digest of every decided turn; these digests feed the hang check and are compared when the same
 * battle is replayed from the rival's seat. The tests that fight in the arena enter it, find a
 * duel, draft by taps and wait for the Ingame state before they disturb anything. Afterwards they
 * check points, coins and scenes. The last two tests swap the scripted play for a rival with a
 * client of its own.
 */
#include "battle/end/BattleEnd.h"
#include "battle/field/FlowCues.h"
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/TurnDigest.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/ScreenCues.h"
#include "battle/terrain/HexTap.h"
#include "data/item/ItemID.h"
#include "engine/base/Clock.h"
#include "engine/objects/Frame.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/Leaving.h"
#include "menus/shared/Prices.h"
#include "net/pvp/RealTimeBattle.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/live/Ladder.h"
#include "sandbox/live/Rival.h"
#include "sandbox/live/RivalClient.h"
#include "sandbox/live/RivalTactics.h"
#include "sandbox/player/Samples.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SystemLanguage.h"
#include "state/arena/ArenaStore.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BattleResultData.h"
#include "tests/menus/realtime/DuelTest.h"
#include "tests/net/RawClient.h"

namespace {

using Action = _tagRealTimePVPAction;

class DuelBattle : public DuelTest {
protected:
    DuelBattle() {
        // A digest is taken at both cues, so their number is the measure of progress that RunUntil
        // watches.
        g_Flow->TurnDecided.Add([this] { digests.push_back(TurnDigest()); });
        g_Screen->ClearHeroTurnUI.Add([this] { digests.push_back(TurnDigest()); });
    }

    static bool IsOver() { return GameManager::GetInstance() && GameManager::GetInstance()->m_bGameOver; }
    Rival& TheRival() { return sandbox.pvp.GetRival(); }

    /// Long frames, with `each` between them.
    void RunUntil(
        const std::function<bool()>& isSo, double frame, const std::function<void()>& each = [] {}) {
        // This limit is for a single turn, not for the battle: the count starts again whenever a
        // digest is added.
        constexpr double LONGEST_TURN = 100;
        size_t turns = digests.size();
        // A failure ends the loop too, since the assertion below only leaves this method and the
        // calling test would run on.
        for (double since = Clock::RealTime(); !isSo() && !HasFailure(); Frame::Run()) {
            // The exchange yields the old count and stores the new one, so this is true just once
            // after each new digest.
            if (std::exchange(turns, digests.size()) != digests.size()) since = Clock::RealTime();
            ASSERT_LT(Clock::RealTime(), since + LONGEST_TURN) << "It hangs in turn " << turns;
            Clock::Advance(frame);
            each();
        }
    }

    /// The player taps what the automatic play advises, and the rival is told the same for its heroes.
    void PlayBothSides() {
        // There is no unit before the battle exists or between turns; the rival still gets its
        // empty call on such frames.
        Ref<PlayerBase> unit =
            GameManager::GetInstance() ? PlayerManager::GetInstance()->GetCurrentTurnPlayer() : nullptr;
        TheRival().Play({});
        // Units on automatic play give their own orders, and a tap would interfere with them.
        if (!unit || !unit->IsAwaitingOrders() || unit->GetAutoState()) return;
        RealTimePVPActionData action = ChooseLiveAction(*unit);
        // The rival's orders go out before the check of the player's line, so a broken line holds
        // up the player's taps but not the rival.
        if (!unit->m_bPlayerTeam) return TheRival().Play({action});
        if (!LiveArena::Session().PlayOn() || UIWaiter::IsShowingWaiter()) return;
        // One action is given per frame at most. If a pass is advised while the button is hidden,
        // nothing happens and the next frame tries again.
        if (action.eActionType == Action::SELECT_SKILL)
            Tap(Format("SkillList/Skill_{0}", action.nSelectSkillSlot));
        else if (action.eActionType != Action::PASS)
            HexTap::Tap(MapManager::GetInstance()->GetHex(action.TouchPoint));
        else if (IsShown("PassButton"))
            Tap("PassButton");
    }

    /// The same battle on the other player's client, which has all of its actions at once.
    void ReplayAsTheOther(const RealTimePVPRoomData& room) {
        // The old session must be gone and its address emptied before the room is put back, as the
        // replay is fed from the rival's record and not by a server.
        LiveArena::Session().isFirstLogin = false;
        LiveArena::Session().Disconnect();
        LiveArena::Session().SetAddressInfo("", 0);
        *UserData::dRealTimePVPRoomData = room;
        // With the rival's CSN the client takes the rival's side, so "own" and "foe" trade places
        // in the digests that follow.
        UserData::CSN = UserData::sCharacterData->CSN = TheRival().CSN;
        UserData::dHeroDatas->Datas.Clear();
        // Whoever still needs the digests of the first battle must have copied them before this
        // call.
        digests.clear();
        Doors::LeaveAnyway([] { SSSceneManager::Screen("ZiVuriLoading_arena"); });
        Until([] { return static_cast<bool>(RealTimeBattle::Current()); }, 20);
        // START is left out because the battle that is already current here has begun by itself.
        for (auto& action : TheRival().Relayed())
            if (action.eActionType != Action::START) RealTimeBattle::Current()->Take(action);
        Until([&] { return !digests.empty(); }, 20);
        // No callback is given, so nobody taps: the relayed actions alone must carry the battle to
        // its end.
        RunUntil(IsOver, 0.23);
    }

    // Swaps the side named in the third to fifth characters of every line after the first: "a\nb
    // own c\n" becomes "a\nb foe c\n". The digest has to end with a newline, because that last
    // newline, with nothing behind it, is what stops the loop.
    static std::string FromTheOtherSide(std::string digest) {
        for (size_t line = digest.find('\n'); line + 1 < digest.size(); line = digest.find('\n', line + 1))
            digest.replace(line + 3, 3, digest.substr(line + 3, 3) == "own" ? "foe" : "own");
        return digest;
    }

    std::vector<std::string> digests;
};

TEST_F(DuelBattle, OutlastsDelaysAndBreaksAndIsTheSameForBothPlayers) {
    EnterArena();
    // Coins and points are read before the duel, as the checks at the end are for the differences.
    int coins = AmountOwned(_tagITEMID::REALTIMEARENA_POINT),
        points = UserData::dMyRealTimePVPData->nArenaPoint;
    arenaLine.toClient.delay = 0.4f;
    arenaLine.toServer.delay = 0.2f;
    FindDuel();
    DraftByTaps();
    Await(State::Ingame, 40);
    // A deep copy from before the first turn, so that the replay starts from the same data
    // whatever the battle does to the room.
    auto room = CopyDeep(Ptr<RealTimePVPRoomData>(UserData::dRealTimePVPRoomData));

    // The line breaks at all moments of a turn; once the rival is away for a while.
    double nextBreak = Clock::RealTime() + 5, rivalReturns = 0;
    bool wasTold = false;
    RunUntil(IsOver, 0.08, [&] {
        PlayBothSides();
        if (Clock::RealTime() > nextBreak) {
            arenaLine.Cut();
            nextBreak += 17.3;
        }
        if (digests.size() >= 4 && rivalReturns == 0) {
            TheRival().DropOut();
            rivalReturns = Clock::RealTime() + 20;
        }
        // Gathered over all frames, since the waiter and the rival's number need to coincide only
        // once while it is away.
        wasTold |= LiveArena::Session().nDisconnectUser == TheRival().USN && UIWaiter::IsShowingWaiter();
        if (rivalReturns > 0 && Clock::RealTime() > rivalReturns) {
            OnServer([&](Account&) { TheRival().ComeBack(); });
            rivalReturns = -1;
        }
    });
    ASSERT_TRUE(IsOver());
    EXPECT_TRUE(wasTold);
    EXPECT_GT(arenaLine.Connections(), 4);
    // Counts the PLAY_PASS actions of one side in the rival's record; the CSN tells whose they
    // are.
    auto blows = [&](bool isOwn) {
        return std::ranges::count_if(TheRival().Relayed(), [&](auto& action) {
            return action.eActionType == Action::PLAY_PASS && (action.nCSN == UserData::CSN) == isOwn;
        });
    };
    EXPECT_GT(blows(true), 3);
    EXPECT_GT(blows(false), 1);
    EXPECT_EQ(
        std::ranges::count(TheRival().Relayed(), Action::AUTO_PASS, &RealTimePVPActionData::eActionType), 0);

    // Read while the battle still exists; the checks below hold for a victory as well as for a
    // defeat.
    bool hasWon = GameManager::GetInstance()->m_sBattleResultData->eResult == _tagGAME_RESULT_TYPE::WIN;
    Until([&] { return IsShown("GoOn/Hint"); }, 30);
    EXPECT_EQ(Text("Own/Change"), hasWon ? "(+20)" : "(-10)");
    Back();
    Until([&] { return IsShown("MatchButton"); });
    Seconds(1);
    // The lobby groups the thousands: 1190 points and a victory read "1,210".
    EXPECT_EQ(Text("Record/Points"), Format("{0:#,0}", points + (hasWon ? 20 : -10)));
    EXPECT_EQ(AmountOwned(_tagITEMID::REALTIMEARENA_POINT), coins + (hasWon ? 30 : 10));
    ExpectFreshLoginAgrees();

    // The replay clears the list, so the first battle's digests are copied here.
    std::vector<std::string> first = digests;
    ReplayAsTheOther(*room);
    // The turns are compared before the counts, so a failure names the first turn that differs
    // instead of only a different length.
    for (size_t turn = 0; turn < std::min(first.size(), digests.size()); ++turn)
        ASSERT_EQ(first[turn], FromTheOtherSide(digests[turn])) << "in turn " << turn;
    EXPECT_EQ(first.size(), digests.size()) << digests.back();
}

TEST_F(DuelBattle, IsWonWhenTheOtherStaysAway) {
    EnterArena();
    FindDuel();
    DraftByTaps();
    Await(State::Ingame, 40);
    OnServer([&](Account&) { TheRival().DropOut(); });
    // Nobody plays here, so the victory has to come within the 100 seconds that RunUntil grants
    // without a new digest.
    RunUntil([&] { return IsShown("GoOn/Hint"); }, 0.2);
    EXPECT_TRUE(IsShown("Victory"));
    ExpectFreshLoginAgrees();
}

TEST_F(DuelBattle, AConnectionThatIsLostWhileTheOtherIsAwayLeadsHome) {
    EnterArena();
    FindDuel();
    DraftByTaps();
    Await(State::Ingame, 40);
    OnServer([&](Account&) { TheRival().DropOut(); });
    // The line is closed only when the waiter is up, so that the loss falls into the time of
    // waiting.
    Until([] { return UIWaiter::IsShowingWaiter(); });
    arenaLine.Close();
    GoHomeWithoutLine();
    log.clear();  // tells of the server that is away
}

TEST_F(DuelBattle, WhoseDuelTheServerHasForgottenIsInTheLobbyAgain) {
    EnterArena();
    FindDuel();
    DraftByTaps();
    Await(State::Ingame, 40);
    Until([] { return LiveArena::Session().PlayOn(); }, 40);
    // A second server with the same account and session, but without the room in which the duel is
    // fought.
    PvpServer restarted(0, sandbox.account, sandbox.session);
    arenaLine.SetServer(restarted.Port());
    // The line already points to the new server, so the cut makes the client connect to that one.
    arenaLine.Cut();
    auto awaitLobby = [&] {
        Until([&] {
            // This test has to poll the new server itself, and does so only while it waits for the
            // lobby.
            restarted.Poll();
            return IsShown("MatchButton") && !UILoadScene::IsShowWaiter();
        });
        EXPECT_EQ(SSSceneManager::GetTopSceneName(), LOBBY);
        EXPECT_FALSE(GameManager::GetInstance());
    };
    awaitLobby();
    // Leaving and entering once more shows that the client does not try to return to the old duel
    // either.
    TapWhenReady("HomeButton");
    AwaitOnTop("ZiVuriScreen02");
    TapWhenReady("LiveArenaButton");
    awaitLobby();
}

TEST_F(DuelBattle, AResultArrivesOnceWhicheverWayWasBroken) {
    EnterArena();
    for (FaultLine::Faults* way : {&arenaLine.toServer, &arenaLine.toClient}) {
        // Read anew in each round, as the first round has already added its 30 coins.
        int coins = AmountOwned(_tagITEMID::REALTIMEARENA_POINT);
        FindDuel();
        DraftByTaps();
        Await(State::Ingame, 40);
        // Held before the battle ends: in the first round the result cannot reach the server, in
        // the second the server's answer cannot reach the client.
        way->isHeld = true;
        BattleEnd::EndGame(_tagGAME_RESULT_TYPE::WIN, false);
        for (int breaks = 0; breaks < 2; ++breaks) {
            Seconds(3);
            arenaLine.Cut();
        }
        way->isHeld = false;
        Until([&] { return IsShown("GoOn/Hint"); }, 20);
        // Time for a second reward to arrive, which the exact sum below would reveal.
        Seconds(3);
        EXPECT_EQ(AmountOwned(_tagITEMID::REALTIMEARENA_POINT), coins + 30);
        Back();
        Until([&] { return IsShown("MatchButton"); });
        Seconds(3);
    }
    ExpectFreshLoginAgrees();
}

/// The numbers of the player's heroes are those of the account again, not those of the duel's room.
TEST_F(DuelBattle, WhoGivesUpLosesPointsAndGetsNothing) {
    // Leaves the hero's page open, so goHome has to come before the next use.
    auto healthInMenus = [this] {
        for (auto button : {"HeroButton", "HeroListButton", "HeroItem_000"}) TapWhenReady(button);
        Until([&] { return IsShown("ZiVuriScreen_HeroInfo/Health/Value"); });
        Seconds(1);
        return Text("ZiVuriScreen_HeroInfo/Health/Value");
    };
    EnterArena();
    auto goHome = [this] {
        SSSceneManager::Screen("ZiVuriScreen02");
        Until([&] { return IsShown("HeroButton"); });
        Seconds(1);
    };
    goHome();
    // The value from before the duel, to be met again unchanged after it.
    std::string health = healthInMenus();
    goHome();
    TapWhenReady("LiveArenaButton");
    Until([&] { return IsShown("MatchButton") && !UILoadScene::IsShowWaiter(); });
    Seconds(1);
    int coins = AmountOwned(_tagITEMID::REALTIMEARENA_POINT);
    FindDuel();
    DraftByTaps();
    Await(State::Ingame, 40);
    for (auto button : {"SettingButton", "ExitButton", "YesButton"}) TapWhenReady(button);
    Until([&] { return IsShown("GoOn/Hint"); });
    EXPECT_EQ(Text("Own/Change"), "(-10)");
    // A duel that is lost in battle still brings 10 coins, as the first test expects; giving up
    // brings none.
    EXPECT_EQ(AmountOwned(_tagITEMID::REALTIMEARENA_POINT), coins);
    ExpectFreshLoginAgrees();
    Back();
    Until([&] { return IsShown("MatchButton"); });
    Seconds(1);
    goHome();
    EXPECT_EQ(healthInMenus(), health);
}

/// Here the test's client is the one that `./run` has in the servers' process; the scripted rival only
/// passes.
TEST_F(DuelBattle, TheRivalWithAClientOfItsOwnDraftsFightsAndComesAgain) {
    Ptr<GMEventDatas> events;
    OnServer([&](Account& player) {
        MakeSample(player, "advanced", SystemLanguage::English);
        // The events are fetched on the server's side and handed to the client, which needs them
        // for its challenges.
        events = Events(player);
    });
    Ref<RivalClient> client = RivalClient::Make(sandbox.pvp.Port());
    for (size_t who : {3u, 20u}) {
        client->Challenge(OtherPlayers()[who], events, 0);
        RunUntil([&] { return !client->IsBusy(); }, 0.2);
        // One victory is expected after either challenger, so the count must not add up to 2 in
        // the second round.
        EXPECT_EQ(UserData::dMyRealTimePVPData->nWinCount, 1) << digests.size() << " turns:\n"
                                                              << digests.back();
        EXPECT_GT(std::ranges::count(TheRival().Relayed(), Action::SELECT_SKILL,
                                     &RealTimePVPActionData::eActionType),
                  0);
    }
}

TEST_F(DuelBattle, TheRivalWithAClientOfItsOwnAcceptsWhoVisitsItsRoom) {
    using enum PacketProtocol::ECLIENTINTER;
    LogIn("advanced");
    sandbox.pvp.callOpponent = [](auto&, int) {};  // the client below comes by itself
    int usn = UserData::USN, csn = UserData::CSN;
    // The player is a bare connection here, because this process's own client is taken by the
    // rival. The callback keeps the sandbox polled while the player waits.
    RawClient player(sandbox.pvp.Port(), {usn, csn, UserData::SessionKey}, [this] { sandbox.Poll(); });
    OutPacket login(CI_PostPVPLogin), visit(CI_StartPVPMatching);
    // The order of these values is the layout of the message, so none may be moved or left out.
    for (int number : {usn, csn, 0}) login.Encode4(number);
    login.EncodeStr("Rowan");
    for (int number : {0, 1101, 0}) login.Encode4(number);
    for (int number : {usn, csn, 0, PvpServer::NEIGHBOURS_KEY, 1}) visit.Encode4(number);
    player.Send(login);
    player.Send(visit);

    Ptr<GMEventDatas> events;
    OnServer([&](Account& account) { events = Events(account); });
    Ref<RivalClient> client = RivalClient::Make(sandbox.pvp.Port());
    // The same key as in the player's visit, which is what brings the two together.
    client->Challenge(OtherPlayers()[3], events, PvpServer::NEIGHBOURS_KEY);
    // Both ends are checked: the rival's client opens the draft, and the player is told that the
    // game is ready.
    Until([] { return SSSceneManager::IsSceneActive(DECK); }, 30);
    player.Expect(PacketProtocol::EINTERCLIENT::IC_ReadyPVPGame);
}

}  // namespace
