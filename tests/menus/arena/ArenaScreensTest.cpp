
/*
 * Plays the arena through its screens, with a client whose state lies in UserData and a sandbox
 * server that holds the account. A test enters the lobby, taps controls by name, and waits for
 * scenes or replies before it compares texts, client data and the server's account. Fights go from
 * the facing screen to the battle, and from there through a row of popups back to the lobby. Some
 * tests send requests directly, to reach the server's own checks behind the buttons. Time is moved
 * by hand where weeks, seasons or waiting periods matter.
 */
#include <filesystem>

#include "battle/end/BattleEnd.h"
#include "battle/field/GameManager.h"
#include "battle/field/TurnDigest.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/time/ServerTime.h"
#include "menus/adventure/start/TeamSlots.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/ranks/ArenaRankItemList.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/decks/PlacedTeam.h"
#include "menus/shared/decks/PlacementBoard.h"
#include "net/Tuning.h"
#include "net/requests/arena/ArenaRecordRequests.h"
#include "net/requests/arena/ArenaRequests.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/arena/ArenaLog.h"
#include "sandbox/arena/Opponents.h"
#include "sandbox/arena/Standing.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/TicketData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/ReplayData.h"
#include "state/arena/ReplayInGameData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/social/OtherUserData.h"
#include "state/social/RankingStore.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/TempFolder.h"
#include "tests/menus/adventure/AdventureTest.h"
#include "util/event/EventPopups.h"
#include "util/stage/Seasons.h"

namespace {

using enum _tagGAME_RESULT_TYPE;
using _tagDEFAULT::ARENA_ATTACK_DECK_INDEX, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX;
using UserData::sArenaData;

class ArenaScreens : public AdventureTest {
protected:
    static constexpr char LOBBY[] = "ZiVuriScreen_Arena_Lobby", FACING[] = "ZiVuriScreen_Arena_ExploreDeck";

    // The account is prepared before the arena is opened, so the lobby already shows what prepare
    // has changed.
    void Enter(const OnAccount& prepare = {}) {
        GoHome("advanced", prepare);
        WalkIn();
    }

    void WalkIn() {
        OpenWorldMap();
        TapWhenReady("Arena");
        ReachLobby();
    }

    /// Through all popups on the way; answers with their names.
    std::string ReachLobby() {
        std::string passed;
        // Twelve steps of 2.5 seconds bound the walk. A screen that can't be left ends in a failed
        // check that lists the names passed so far, not in an endless loop.
        for (int step = 0; step < 12; ++step) {
            Seconds(2.5f);
            std::string top = SSSceneManager::GetTopSceneName();
            if (top == LOBBY) break;
            // Cuts the name after its first underscore: ZiVuriPopup_Arena_Report becomes
            // Arena_Report. A name without one, such as OpTypedPopup, stays whole, because npos +
            // 1 wraps around to 0.
            passed += top.substr(top.find('_') + 1) + " ";
            if (top == "ZiVuriPopup_BattleResult")
                Tap("Result/Touch");
            else
                Back();
        }
        EXPECT_EQ(SSSceneManager::GetTopSceneName(), LOBBY) << passed;
        return passed;
    }

    // Ends with the battle loaded but not yet begun. Both waits are needed, since the start button
    // belongs to the facing screen and the battle takes time to come up.
    void StartFight() {
        AwaitOnTop(FACING);
        TapWhenReady("StartButton");
        Until([&] { return IsShown("BattleStartButton"); }, 30);
    }

    // Lets the battle run for three seconds and then forces the result, so the outcome doesn't
    // depend on the teams. It expects the result popup, which a test of the own defence doesn't
    // show.
    void EndFight(_tagGAME_RESULT_TYPE result) {
        TapWhenReady("BattleStartButton");
        Seconds(3);
        BattleEnd::EndGame(result, false);
        AwaitOnTop("ZiVuriPopup_BattleResult");
    }

    std::string Fight(int opponent, _tagGAME_RESULT_TYPE result) {
        TapWhenReady("Opponent_" + std::to_string(opponent));
        StartFight();
        EndFight(result);
        return ReachLobby();
    }

    /// Plays until the battle is over, and answers with how it has ended.
    std::string PlayOut() {
        std::string last;
        // Each check moves the clock on by 0.08 seconds, so the fight advances while it is waited
        // for. The digest is taken only while the game is in play; the last one is therefore still
        // there when the field has gone. The game can be null in between, hence the test before
        // its use.
        auto isOver = [&] {
            Clock::Advance(0.08);
            auto game = GameManager::GetInstance();
            if (game && game->checkGameInplayStatus()) last = TurnDigest();
            return SSSceneManager::GetTopSceneName().ends_with("Result");
        };
        Until(isOver, 300);
        return last;
    }

    /// From the home screen: takes the gift of that item which the arena has sent, and answers with the gain.
    int TakeArenaMail(int itemID) {
        // Waits two seconds before each look, because popups can follow one another at home and
        // would cover the mail button.
        for (Seconds(2); SSSceneManager::GetPopUpCount() > 0; Seconds(2)) Back();
        int owned = AmountOwned(itemID);
        TapWhenReady("MailButton");
        AwaitOnTop("ZiVuriScreen_Mail");
        auto gifts = UserData::lMailDatas->Shown(_tagMAILTYPE::GIFT);
        // The item alone isn't enough, as other gifts may hold the same one; the ending of the
        // mail's text tells that the arena sent it.
        auto sent = std::ranges::find_if(gifts, [=](auto& mail) {
            return mail->ItemID == itemID && mail->Context.ends_with("in the arena.");
        });
        auto place = static_cast<int>(sent - gifts.begin());
        // The card is tapped by its place in the list, so the list is scrolled there first.
        Find("ZiVuriScreen_Mail")->FindIn<CardList>()->ScrollTo(place);
        TapWhenReady(Cells::Name("Gift", place) + "/TakeButton");
        AwaitReply();
        return AmountOwned(itemID) - owned;
    }

    void ExpectServerAgrees() {
        // The client's arena data is captured by value before the server's side is read. Points,
        // stars and ranking must be equal, and afterwards a fresh login is compared as well.
        OnServer([held = *sArenaData](Account& player) {
            const ArenaData& kept = ArenaStanding(player);
            EXPECT_EQ(std::tuple(held.nArenaPoint, held.nArenaStar, held.nRanking),
                      std::tuple(kept.nArenaPoint, kept.nArenaStar, kept.nRanking));
        });
        ExpectFreshLoginAgrees();
    }

    // Hands out the client's own deck by reference. Tests can thus write a team into it directly,
    // without a request to the server.
    static DeckData& Deck(int key) { return *UserData::sCharacterData->mStageDeckData->GetData(key); }
    static int Tickets() { return UserData::sTicketData->nArenaTicket; }
};

TEST_F(ArenaScreens, AHurriedHandOnATeamDoesNotFightButACalmOneDoes) {
    Enter();
    TapWhenReady("Opponent_1");
    AwaitOnTop(FACING);
    // The number of tickets shows whether a fight has begun: it must be the same after the first
    // clicks and one lower after the last. That last count is read after the reply, because the
    // client learns of the payment from it.
    int tickets = UserData::sTicketData->nArenaTicket;
    Push("ChangeButton");
    Push("PresetsTab");
    Tap("ZiVuriScreen_Arena_ExploreDeck/OkButton");
    ClickOn(4);
    EXPECT_TRUE(IsShown("ZiVuriScreen_Arena_ExploreDeck/StartButton"));
    EXPECT_EQ(UserData::sTicketData->nArenaTicket, tickets);
    ClickOn(1.1f, 0.5f);
    EXPECT_TRUE(AwaitReply());
    EXPECT_EQ(UserData::sTicketData->nArenaTicket, tickets - 1);
}

TEST_F(ArenaScreens, AnAttackPaysAndItsReplayEndsTheSame) {
    TempFolder folder;
    // The account is kept in a file so that it can be opened a second time below, which shows that
    // the fight and its replay were stored and not just held in memory.
    std::string file = folder / "account.json";
    sandbox.account.Open(file);
    // Four points from defences are waiting to be paid out. The gain must therefore be above 4, or
    // the attack itself would have brought nothing.
    Enter([](Account& player) { ArenaStanding(player).nBufferDefenseArenaPoint = 4; });
    constexpr int BOX_OF_THE_THIRTIETH_STAR = 905101;
    int boxes = AmountOwned(BOX_OF_THE_THIRTIETH_STAR);
    int points = sArenaData->nArenaPoint, honour = AmountOwned(_tagITEMID::HONORPOINT), tickets = Tickets();
    TapWhenReady("Opponent_6");
    StartFight();
    Tap("AutoBattleButton");
    Tap("BattleStartButton");
    // Keeps the digest of the real fight. The replay has to end with the same one, so a difference
    // in any value the digest covers shows up there.
    std::string fought = PlayOut();
    AwaitOnTop("ZiVuriPopup_BattleResult");
    EXPECT_TRUE(ReachLobby().starts_with("BattleResult Arena_Point_Result Arena_Report GetItems "));
    int earned = sArenaData->nArenaPoint - points;
    EXPECT_GT(earned, 4);
    EXPECT_EQ(AmountOwned(_tagITEMID::HONORPOINT), honour + 24);
    EXPECT_EQ(AmountOwned(BOX_OF_THE_THIRTIETH_STAR), boxes + 1);
    EXPECT_EQ(Tickets(), tickets - 1);
    // The gauge runs to the next full ten. At 31 stars the win has carried the account past
    // thirty, which is what the box above is paid for.
    EXPECT_EQ(Text("Stars/Gauge"), "31/40");
    EXPECT_EQ(Text("Streak"), "10 wins in a row: 1/10");
    EXPECT_TRUE(IsShown("Opponent_6/Beaten"));

    ASSERT_TRUE(sandbox.account.Open(file));  // as after a restart of the server
    // Drops the client's note of when it last had the log, so that the list is asked for again
    // from the reopened server.
    NetworkManager::ForgetArenaBattleLogTime();
    TapWhenReady("LogButton");
    AwaitOnTop("ZiVuriScreen_Arena_BattleLog");
    EXPECT_EQ(Find("Fight_000")->FindPath("Points")->FindIn<Label>()->GetText(), Format("+{0}", earned));
    TapWhenReady("Fight_000/ReplayButton");
    EXPECT_EQ(PlayOut(), fought);
    // Two empty digests would also be equal, so the comparison above means something only if the
    // fight left one.
    EXPECT_FALSE(fought.empty());
    TapWhenReady("ExitButton");
    AwaitOnTop("ZiVuriScreen_Arena_BattleLog");
    Back();
    AwaitOnTop(LOBBY);
    ExpectServerAgrees();
    std::filesystem::remove(file);
}

TEST_F(ArenaScreens, TheLastOfSixBringsAGradeAndTheChest) {
    Enter();
    OnServer([](Account& player) {
        // One win from 1549 points has to be enough to reach the next grade.
        ArenaStanding(player).nArenaPoint = 1549;
        // Marks the human opponents as beaten and leaves those played by the computer open. The
        // win over the first opponent then completes the six, and the chest comes on top of the
        // grade.
        for (auto& offer : player.Part<ArenaOffers>().slots) offer->isBeaten = !offer->isNPC;
    });
    int crystals = AmountOwned(_tagITEMID::GEM);
    EXPECT_EQ(Fight(1, WIN),
              "BattleResult Arena_Point_Result Arena_Report Arena_GradeUp GetItems OpTypedPopup ");
    EXPECT_EQ(Text("Standing/Grade"), "Gold II");
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals + 3) << "for a rival";
    // What the chest holds is read from the newest mail on the server instead of being written
    // down here. This has to happen right after the fight, before another mail can take the last
    // place.
    Prize chest;
    OnServer(
        [&](Account& player) { chest = {Mails(player).back()->ItemID, Mails(player).back()->ItemAmount}; });
    SSSceneManager::Screen("ZiVuriScreen02");
    EXPECT_EQ(TakeArenaMail(chest.itemID), chest.amount);
    ExpectServerAgrees();
}

TEST_F(ArenaScreens, WinsAfterAMetStreakAreNotAddedToIt) {
    // 26 wins are counted against a goal of 10. The text must stop at 10/10 and not run on to
    // 26/10.
    Enter([](Account& player) { CountExactly(player, QuestDeed{_tagQUESTCATEGORY::PVP_WIN_CONTINUE}, 26); });
    EXPECT_EQ(Text("Streak"), "10 wins in a row: 10/10");
}

TEST_F(ArenaScreens, ALossCostsPointsAndTheStreakButLeavesTheOpponent) {
    Enter();
    // A win comes first so that the streak stands above zero; otherwise 0/10 after the loss would
    // prove nothing.
    Fight(2, WIN);
    int points = sArenaData->nArenaPoint, stars = sArenaData->nArenaStar;
    Fight(3, LOSE);
    EXPECT_LT(sArenaData->nArenaPoint, points);
    EXPECT_EQ(sArenaData->nArenaStar, stars);
    EXPECT_EQ(Text("Streak"), "10 wins in a row: 0/10");
    EXPECT_FALSE(IsShown("Opponent_3/Beaten"));
    // The same opponent is met again, which works because the loss left him open. A draw is enough
    // to have him marked as beaten, and a beaten one can't be challenged any more.
    Fight(3, DRAW);
    EXPECT_TRUE(IsShown("Opponent_3/Beaten"));
    TapWhenReady("Opponent_2");
    AwaitOnTop(FACING);
    EXPECT_FALSE(Find("StartButton")->Get<Button>()->IsInteractable());
    ExpectServerAgrees();
}

TEST_F(ArenaScreens, AStarFliesWhenItWasWonAndOnceItCanBeSeen) {
    Enter();
    for (auto [opponent, result] : {std::pair{2, WIN}, {3, DRAW}}) {
        TapWhenReady("Opponent_" + std::to_string(opponent));
        StartFight();
        EndFight(result);
        int tenthsSeen = 0;
        // Looks at the lobby ten times a second for eight seconds. A tenth counts when the star is
        // shown and no waiting sign covers it.
        for (int tenth = 1; tenth <= 80; ++tenth) {
            Seconds(0.1f);
            tenthsSeen += IsShown("Stars/FlyingStar") && !UILoadScene::IsShowWaiter();
            // Popups are closed once a second at most, so the star has to wait for them and must
            // not spend its flight behind one.
            if (tenth % 10 > 0) continue;
            std::string top = SSSceneManager::GetTopSceneName();
            if (top == "ZiVuriPopup_BattleResult") Tap("Result/Touch");
            if (top.starts_with("ZiVuriPopup_Arena_")) Back();
        }
        // A win needs more than 12 tenths of visible flight, thus at least 1.3 seconds. A draw
        // brings no star and must stay at 12 or below.
        EXPECT_EQ(tenthsSeen > 12, result == WIN) << tenthsSeen;
    }
}

TEST_F(ArenaScreens, RankingsThatWereDroppedBehindAnotherRequestAreAskedForAgain) {
    LogIn();
    // The second request is sent while the first is still under way and gets dropped. The return
    // value tells whether a request went out: true once the way is free, because the rankings are
    // still lacking, and false after they have arrived.
    NetworkManager::SendPacket_ArenaData(0);
    NetworkManager::SendPacket_ArenaResultList();
    EXPECT_TRUE(AwaitReply());
    EXPECT_TRUE(NetworkManager::SendPacket_ArenaResultList());
    EXPECT_TRUE(AwaitReply());
    EXPECT_FALSE(NetworkManager::SendPacket_ArenaResultList());
}

TEST_F(ArenaScreens, ARevengeIsTakenOnceAndLeadsBackToTheOthers) {
    Enter();
    size_t targets = ArenaRules::RevengeTargets().size();
    TapWhenReady("RevengeButton");
    TapWhenReady("ItemCard_000/RevengeButton");
    AwaitOnTop(FACING);
    EXPECT_FALSE(IsShown("LeftButton"));
    // The serial is noted before the fight, while the match still stands in the client's data; the
    // result and the second attempt are looked up by it.
    int avenged = UserData::sRevengeArenaMatchUserDatas->Datas.begin()->first;
    StartFight();
    EndFight(WIN);
    EXPECT_TRUE(ReachLobby().ends_with("Arena_Revenge "));
    EXPECT_EQ(UserData::sArenaResultDatas->GetData(avenged)->eRevengeStatus, _tagARENA_REVENGE_STATUS::WIN);
    // The number may stay the same, because a later attack by the same player can move up into the
    // place that has become free.
    EXPECT_LE(ArenaRules::RevengeTargets().size(), targets);

    // Sends the start past the screens. The request does go out, but the server has to refuse a
    // second revenge for the same attack.
    EXPECT_TRUE(NetworkManager::SendPacket_ArenaStart(avenged, Deck(ARENA_ATTACK_DECK_INDEX)));
    EXPECT_FALSE(AwaitReply());
    ExpectServerAgrees();
}

TEST_F(ArenaScreens, NoListOpensByItselfAfterItsReplayWasRefused) {
    constexpr int NO_SUCH_REPLAY = 22717;
    Enter();
    // Clears the error marks on the client so that the replay buttons can be used. The server's
    // refusal is then what the test meets.
    for (auto& [serial, fight] : UserData::sArenaReplayDatas->Datas)
        fight->nReplayDataError = 0;  // as if all could be watched
    for (auto [list, replay] :
         {std::pair{"LogButton", "Fight_000/ReplayButton"}, {"RevengeButton", "ItemCard_000/ReplayButton"}}) {
        TapWhenReady(list);
        // The list's own request has to be over before the replays are pushed out, or its reply
        // could be taken for that of the replay.
        Seconds(2);
        AwaitReply();
        OnServer([](Account& player) {  // keeps only the last
            // The server keeps a limited number of replays. Adding as many blank ones as the limit
            // allows pushes out the real ones, so the replay tapped next no longer exists there.
            for (int fights = Tuning("c_arena_battle_record_max_value"); fights > 0; --fights)
                KeepReplay(player, New<ReplayData>(), New<ReplayInGameData>());
        });
        TapWhenReady(replay);
        AwaitReply();
        EXPECT_TRUE(IsTold(NO_SUCH_REPLAY)) << list;
        TapWhenReady("OpTypedPopup/OkButton");
        Seconds(1);
        // The list may still be open after the message, and is closed just in that case; a further
        // step back would leave the lobby.
        if (SSSceneManager::GetTopSceneName() != LOBBY) Back();
        // A visit to another screen brings out a leftover wish to reopen the list. If the client
        // still held one, the list would come up within the three seconds after the return to the
        // lobby.
        TapWhenReady("RankButton");
        AwaitOnTop("ZiVuriScreen_Arena_Rank");
        Back();
        Seconds(3);
        EXPECT_EQ(SSSceneManager::GetTopSceneName(), LOBBY) << list;
    }
}

TEST_F(ArenaScreens, OnlyTheFirstAttacksOfEachPlayerCanBeAvenged) {
    LogIn();
    // The attacks of one player are stored from the newest to the oldest, so the ascending result
    // shows that the order isn't simply that of storing.
    for (int serial : {5, 4, 3, 2, 1}) {
        auto attack = New<ArenaResultData>();
        attack->nRSN = serial;
        attack->nAttackerCSN = 9001;
        if (serial == 2) attack->eRevengeStatus = _tagARENA_REVENGE_STATUS::LOSE;
        UserData::sArenaResultDatas->SetData(attack);
    }
    std::vector<int> serials;
    for (auto& attack : ArenaRules::RevengeTargets()) serials.push_back(attack->nRSN);
    // Serial 2 has had its revenge and drops out. Three of the rest are offered, 1, 3 and 4, and 5
    // has to wait.
    EXPECT_EQ(serials, (std::vector{1, 3, 4}));

    auto today = New<OtherUserCommonValueData>();
    today->nOtherCSN = 9001;
    // With a count of three for this attacker the list is empty, although attacks without a
    // revenge are left.
    today->nValue = 3;
    UserData::dArenaRevengeCountDatas->SetData(today);
    EXPECT_TRUE(ArenaRules::RevengeTargets().empty());
}

TEST_F(ArenaScreens, AnAttackerWhoGaveUpCanBeWatched) {
    Enter();
    auto& fights = UserData::sArenaReplayDatas->Datas;
    auto whole =
        std::ranges::find_if(fights, [](auto& fight) { return fight.second->nReplayDataError == 0; });
    // The test stops here if no replay is whole, because the iterator is dereferenced next.
    ASSERT_NE(whole, fights.end());
    NetworkManager::SendPacket_Arena_GetReplayDataAll(whole->first);
    // The replay is played up to the point where the attacker gave up, hence the wait of up to 120
    // seconds.
    AwaitOnTop("OpTypedPopup", 120);
    EXPECT_TRUE(IsTold(25190));
    Tap("OkButton");
    TapWhenReady("ExitButton");
    AwaitOnTop(LOBBY);
}

TEST_F(ArenaScreens, AFightThatIsNeverReportedIsLostInItsOwnSeason) {
    Enter([](Account& player) {  // who has chosen no attackers yet
        Character(player).mStageDeckData->Datas.Remove(ARENA_ATTACK_DECK_INDEX);
    });
    // Closes the battle scene instead of ending the fight, so no result is sent. The next login
    // finds the fight still open, and it is counted as lost. Time passes before that login, which
    // lets the same steps run within a season and across its end.
    auto beginAndComeBack = [&](int later) {
        TapWhenReady("Opponent_2");
        StartFight();
        SSSceneManager::CheckSceneClose("ZiVuriPlay02");
        Seconds(1);
        PassTime(later);
        LogInAgain();
        NetworkManager::SendPacket_ArenaMatchUserList();
        ReachLobby();
    };
    int points = sArenaData->nArenaPoint;
    beginAndComeBack(0);
    EXPECT_LT(sArenaData->nArenaPoint, points);
    TapWhenReady("LogButton");
    TapWhenReady("Fight_000/ReplayButton");
    // The lost fight has its place in the log, with the own heroes, though it can't be watched:
    // the tap on its replay brings a toast and leaves the list open.
    EXPECT_EQ(Text("Fight_000/Result"), "Defeat");
    EXPECT_TRUE(Get<SlotHeroCard>("Fight_000/Own/Heroes/SlotHeroSmall_0")->heroShowData);
    EXPECT_EQ(Toast(), ResManagerMessage::GetMsg(22780));

    // With both filters switched off, no kind of fight is left to show.
    for (auto* filter : {"AttackToggle", "DefenceToggle"}) Tap(filter);
    EXPECT_TRUE(IsShown("Fights/Empty"));

    Back();
    int now = UtilFunction::GetNowGmTimeSecond();
    // Moves the time to two hours after the season's end. The loss belongs to the season in which
    // the fight began, so the count of failed attacks in the new one has to be 0.
    beginAndComeBack(Seasons::Arena(now).end - now + 2 * 60 * 60);
    EXPECT_EQ(sArenaData->nAttackFailCount, 0);
}

TEST_F(ArenaScreens, TheOwnDefenceIsTestedWithoutATicket) {
    // Takes the tickets away, so that an attack on an opponent is refused while the test of the
    // own defence can still start.
    Enter([](Account& player) { Pay(player, _tagITEMID::ARENA_TICKET, 10); });
    int points = sArenaData->nArenaPoint;
    TapWhenReady("Opponent_2");
    TapWhenReady("StartButton");
    Seconds(1);
    EXPECT_TRUE(IsTold(20811));
    Back();
    // From the second opponent, one step to the left leads to the first and another to the own
    // defence.
    TapWhenReady("LeftButton");
    Tap("LeftButton");
    StartFight();
    // EndFight can't be used here: it waits for the popup with the battle's result, and a test
    // goes straight to the report.
    TapWhenReady("BattleStartButton");
    Seconds(3);
    BattleEnd::EndGame(WIN, false);
    AwaitOnTop("ZiVuriPopup_Arena_Report");
    ReachLobby();
    EXPECT_EQ(sArenaData->nArenaPoint, points);
}

TEST_F(ArenaScreens, ADefenceOfNobodyIsNotTested) {
    Enter();
    // Empties the defence on the client alone. The message has to come from the screen as soon as
    // the fight is started.
    UserData::sCharacterData->mStageDeckData->SetData(DeckOf({}, ARENA_DEFENSE_DECK_INDEX));
    TapWhenReady("Opponent_2");
    TapWhenReady("LeftButton");
    Tap("LeftButton");
    Frames(2);
    Tap("StartButton");
    EXPECT_TRUE(IsTold(20792));
}

TEST_F(ArenaScreens, TheKeepLeadsToAFightByWayOfTheStartScreen) {
    Enter();
    Screen("ZiVuriScreen_Arena_DefenseLobby");
    TapWhenReady("EnterButton");
    TapWhenReady("SlotArenaDeck4");
    TapWhenReady("Items/Crystal");
    AwaitOnTop("ZiVuriScreen_Shop");
    Back();
    AwaitOnTop("ZiVuriScreen_Arena_ExploreStage");
    // A single tap opens the start screen because the deck is still chosen from before the visit
    // to the shop. Had the choice been lost, this tap would just choose it again.
    TapWhenReady("SlotArenaDeck4");  // who is still chosen
    AwaitOnTop(START);
    TapWhenReady("StartButton");
    // StartFight doesn't fit here, as it waits for the facing screen and this way leads over the
    // start screen.
    Until([&] { return IsShown("BattleStartButton"); }, 30);
    EndFight(WIN);
    ReachLobby();
    EXPECT_TRUE(IsShown("Opponent_4/Beaten"));
    ExpectServerAgrees();
}

TEST_F(ArenaScreens, TheAttackersChangeOnlyWhenTheyAreConfirmed) {
    Enter();
    int second = Deck(ARENA_ATTACK_DECK_INDEX).aSlotHero[1].nSlotHSN;
    TapWhenReady("Opponent_2");
    TapWhenReady("ChangeButton");
    // Takes the second hero out of the team on the screen. Going back without confirming has to
    // bring him into view again.
    Tap("Own/SlotHeroSmall_1");
    Back();
    EXPECT_TRUE(IsOpen(FACING));
    EXPECT_TRUE(IsShown("Own/SlotHeroSmall_1/Hero_Panel"));

    TapWhenReady("ChangeButton");
    // The four places are taken, so another hero is turned away with a toast.
    Tap("HeroItem_007");
    EXPECT_EQ(Toast(), ResManagerMessage::GetMsg(20625));
    Tap("Own/SlotHeroSmall_1");
    Tap("OkButton");
    Seconds(1);
    EXPECT_TRUE(IsTold(20944));
    // While the question about the free place is open, the deck still has its old second hero; the
    // answer Yes is what empties the place.
    EXPECT_EQ(Deck(ARENA_ATTACK_DECK_INDEX).aSlotHero[1].nSlotHSN, second);
    Tap("YesButton");
    Seconds(1);
    EXPECT_EQ(Deck(ARENA_ATTACK_DECK_INDEX).aSlotHero[1].nSlotHSN, 0);

    TapWhenReady("ChangeButton");
    Tap("HeroItem_000");  // the way to the presets
    // The preset holds the former team, so confirming it puts the second hero back.
    TapWhenReady("Preset_000/ResultButton");
    Tap("OkButton");
    EXPECT_EQ(Deck(ARENA_ATTACK_DECK_INDEX).aSlotHero[1].nSlotHSN, second);
}

TEST_F(ArenaScreens, AFreePlaceIsAskedAboutOnceForEachFight) {
    constexpr int A_SLOT_IS_EMPTY = 20944;
    Enter();
    TapWhenReady("Opponent_2");
    TapWhenReady("ChangeButton");
    Tap("Own/SlotHeroSmall_1");
    Tap("OkButton");
    Seconds(1);
    EXPECT_TRUE(IsTold(A_SLOT_IS_EMPTY));
    TapWhenReady("YesButton");
    // The question was answered when the team was confirmed, so the fight must start without
    // asking again; a second question would keep StartFight waiting. For the next opponent it has
    // to come once more.
    StartFight();
    EndFight(WIN);
    ReachLobby();

    TapWhenReady("Opponent_3");
    AwaitOnTop(FACING);
    TapWhenReady("StartButton");
    Seconds(1);
    EXPECT_TRUE(IsTold(A_SLOT_IS_EMPTY));
}

TEST_F(ArenaScreens, UntilAttackersAreChosenAllScreensShowTheAdventurersAndKeepThem) {
    constexpr int ADVENTURERS = 1, STAGE_FOR_FIVE = 100801;
    Enter();
    // Progress up to this stage opens the fifth place for the adventurers. They need a fifth hero
    // here so that the difference from the arena's four places can be seen.
    UserData::sCharacterData->StageClear = STAGE_FOR_FIVE;
    // An empty attack deck makes the screens fall back on the adventurers.
    Deck(ARENA_ATTACK_DECK_INDEX).aSlotHero = {};
    DeckData& adventurers = Deck(ADVENTURERS);
    for (size_t slot = 0; auto& [hsn, hero] : UserData::dHeroDatas->Datas)
        if (slot < 5) adventurers.aSlotHero[slot++].nSlotHSN = hsn;
    auto first = adventurers.aSlotHero[0].nSlotHSN, last = adventurers.aSlotHero[4].nSlotHSN;
    TapWhenReady("Opponent_2");
    AwaitOnTop(FACING);
    EXPECT_EQ(Get<SlotHeroCard>("Own/SlotHeroSmall_0")->heroShowData->HSN, first);
    Back();
    AwaitOnTop(LOBBY);
    OpenStartOf(_tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX);
    EXPECT_EQ(Get<SlotHeroCard>("MyTeam/SlotHeroSmall_0")->heroShowData->HSN, first);
    EXPECT_EQ(Get<TeamSlots>(START)->Deck()->aSlotHero[4].nSlotHSN, 0) << "the arena has four places";
    // The team shown in the arena was cut to four, but the adventurers' own deck must not lose its
    // fifth hero by that.
    EXPECT_EQ(adventurers.aSlotHero[4].nSlotHSN, last);
}

TEST_F(ArenaScreens, DefendersArePlacedOnTheMapAndSaved) {
    Enter();
    TapWhenReady("DefenceButton");
    // The defence begins with its four places taken, so a hero from the list is turned away until
    // one has been removed.
    TapWhenReady("HeroItem_006");
    EXPECT_EQ(Toast(), ResManagerMessage::GetMsg(20625));
    Tap("Own_2/HexButton");
    Tap("HeroItem_006");
    // The hexes can be tapped while a hero is waiting for his place. The button of hex 9 therefore
    // tells whether one is in hand.
    Tap("HeroItem_006");
    EXPECT_FALSE(IsShown("Own_9/HexButton")) << "a second tap lets go of the hero";
    Tap("HeroItem_005");
    EXPECT_FALSE(IsShown("Own_9/HexButton")) << "the leader's twin stays out";
    Tap("HeroItem_006");
    Tap("Own_9/HexButton");
    Tap("OkButton");
    AwaitOnTop(LOBBY);
    const DeckData& deck = Deck(ARENA_DEFENSE_DECK_INDEX);
    // Entries are slot|hex, joined by a tilde. The second slot, whose hero stood on hex 2, now has
    // the new one on hex 9, and the others haven't moved.
    EXPECT_EQ(deck.GetSlotOrderString(), "0|1~1|9~2|3~3|4");
    // A hero placed in the defence is locked as well.
    EXPECT_EQ(UserData::dHeroDatas->GetData(deck.aSlotHero[1].nSlotHSN)->Lock, 1);
    ExpectServerAgrees();
}

TEST_F(ArenaScreens, DefendersWithoutAHexOfTheirOwnTakeTheFirstFreeOne) {
    GoHome();
    // Hex 5 is given twice, and 10 and 77 lie outside the nine hexes. One hero can keep 5, while
    // the other three have to move to free places between 1 and 9.
    Deck(ARENA_DEFENSE_DECK_INDEX).SetSlotOrders("0|5~1|5~2|10~3|77");
    SSSceneManager::AddScreen("ZiVuriScreen_Arena_DefenseDeck");
    AwaitOnTop("ZiVuriScreen_Arena_DefenseDeck");
    std::set<int> places;
    for (auto& member : Find("ZiVuriScreen_Arena_DefenseDeck")->Get<PlacedTeam>()->Members())
        places.insert(member.place);
    // The set drops duplicates, so a size of four proves that no two heroes share a hex.
    EXPECT_EQ(places.size(), 4u);
    EXPECT_TRUE(places.contains(5) && *places.begin() >= 1 && *places.rbegin() <= 9);
}

TEST_F(ArenaScreens, ThePopupSendsAnUnchangedDefenceOnlyAfterARefusal) {
    Enter();
    int saves = 0;
    // Takes the place of the server's answer to saving the defence. Requests are counted before
    // the first is refused, so the refused one is included in saves.
    Answer refusing(PacketProtocol::ECLIENTINTER::CI_Arena_Save_Defense_Deck, Answer::FLAG,
                    [&](Account&, InPacket& request, OutPacket& reply) {
                        auto deck = Read<DeckData>(request);
                        if (++saves == 1) Refuse();
                        reply << deck;
                    });
    auto confirmPopup = [&] {
        TapWhenReady("SwapButton");
        TapWhenReady("OkButton");
        AwaitOnTop(LOBBY);
    };
    confirmPopup();
    EXPECT_EQ(saves, 0);

    // The deck screen sends the defence even when it is unchanged. This is the request that gets
    // refused, and from then on the client can't rely on the server having the same defence.
    TapWhenReady("DefenceButton");
    TapWhenReady("OkButton");
    EXPECT_FALSE(AwaitReply());
    // Two things have to be closed: the message about the refusal and the deck screen beneath it.
    for (int closed = 0; closed < 2; ++closed) {
        Seconds(1);
        Back();
    }
    // After the refusal the popup sends the unchanged defence, which makes two saves. That one is
    // accepted, so confirming again adds none.
    confirmPopup();
    EXPECT_EQ(saves, 2);
    confirmPopup();
    EXPECT_EQ(saves, 2);
}

TEST_F(ArenaScreens, ATowerRisesOnceForItsPrice) {
    // Leaves exactly the price of one level, so the honour points must be at 0 after the rise.
    Enter([](Account& player) { Pay(player, _tagITEMID::HONORPOINT, 2500); });
    TapWhenReady("TowerButton");
    TapWhenReady("Skill_000/RaiseButton");
    AwaitOnTop("ZiVuriPopup_Arena_Tower_LevelUp");
    // Clicks the button twice in a row, before a reply can have come. One level and one price are
    // expected, so the second click must have no effect.
    for (int tap = 0; tap < 2; ++tap) Find("LevelUpButton")->Get<Button>()->Click();
    EXPECT_TRUE(AwaitReply());
    Seconds(2);
    AwaitOnTop("ZiVuriPopup_Arena_Tower");
    EXPECT_EQ(Text("Skill_000/Level"), "5/10");
    EXPECT_EQ(AmountOwned(_tagITEMID::HONORPOINT), 0);
    TapWhenReady("Skill_002/RaiseButton");
    AwaitOnTop("ZiVuriPopup_Arena_Tower_LevelUp");
    Tap("LevelUpButton");
    Seconds(1);
    EXPECT_EQ(Text("OpTypedPopup/Text"), "Not enough: Honour Points.");

    constexpr int AT_ITS_TOP = 2;
    // Asks the server directly to raise a tower that is already at its top, and is refused. The
    // popup, opened afterwards, has to keep its button hidden for the same tower.
    NetworkManager::SendPacket_ArenaLevelUpTower(AT_ITS_TOP);
    EXPECT_FALSE(AwaitReply());
    SSSceneManager::CloseAllPopUp();
    Seconds(1);
    SSSceneManager::PopUp("ZiVuriPopup_Arena_Tower_LevelUp", List{AT_ITS_TOP});
    AwaitOnTop("ZiVuriPopup_Arena_Tower_LevelUp");
    EXPECT_FALSE(IsShown("LevelUpButton"));
    ExpectServerAgrees();
}

TEST_F(ArenaScreens, OtherOpponentsCostCrystalsUntilTheirTimeHasCome) {
    Enter();
    int crystals = AmountOwned(_tagITEMID::GEM);
    // Time can pass between the question and its answer. The crystals are always compared with the
    // first amount less 10, so just the first of the three calls may cost anything.
    auto refresh = [&](int secondsOfThought = 0) {
        TapWhenReady("RefreshButton");
        PassTime(secondsOfThought);
        TapWhenReady("YesButton");
        EXPECT_TRUE(AwaitReply());
        AwaitOnTop(LOBBY);
        EXPECT_TRUE(IsShown("RefreshButton/Wait"));
        EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - 10);
    };
    refresh();
    // Eleven minutes are enough for the waiting time to run out, and the short wait lets the
    // button show it.
    PassTime(11 * 60);
    Seconds(0.1f);
    EXPECT_FALSE(IsShown("RefreshButton/Wait"));
    refresh();
    // Here the time runs out while the question is still open; the price has to be settled by the
    // moment of the answer, which makes it free.
    refresh(11 * 60);
    ExpectServerAgrees();
}

TEST_F(ArenaScreens, TheArenaShutsBeforeTheWeekEndsAndThenPaysByMail) {
    Enter();
    int now = UtilFunction::GetNowGmTimeSecond(), points = sArenaData->nArenaPoint;
    // Moves to ten minutes before the season's end, when it still runs but new fights are no
    // longer accepted.
    PassTime(Seasons::Arena(now).end - now - 10 * 60);
    TapWhenReady("Opponent_1");
    Seconds(1);
    EXPECT_TRUE(IsTold(21175));
    // The same attempt without the screen, to see that the server refuses it too.
    NetworkManager::SendPacket_ArenaMatchCreate(1);
    EXPECT_FALSE(AwaitReply());

    SSSceneManager::CloseAllPopUp();
    PassTime(2 * 60 * 60);
    LogInAgain();
    // The new season starts with the first points and no stars. The old points are kept twice, as
    // those of the season before and as those the weekly reward is reckoned by.
    EXPECT_EQ(std::tuple(sArenaData->nArenaPoint, sArenaData->nPrevArenaPoint,
                         sArenaData->nWeekRewardArenaPoint, sArenaData->nArenaStar),
              std::tuple(ARENA_FIRST_POINTS, points, points, 0));
    EXPECT_EQ(UserData::m_mArenaWeekRewardInventoryDatas->Datas.Count(), 2);
    OnServer([](Account& player) {
        EXPECT_EQ(
            std::ranges::count_if(
                Mails(player),
                [](auto& mail) { return mail->Context.find("week in the arena") != std::string::npos; }),
            2);
    });
    // The reward is handed out once: the second login, in the same week, must bring none.
    LogInAgain();
    EXPECT_EQ(UserData::m_mArenaWeekRewardInventoryDatas->Datas.Count(), 0);
}

TEST_F(ArenaScreens, TheWeeksRewardIsAnnouncedAtHomeAndTakenFromTheMailbox) {
    Enter();
    // The reward is read before the week ends, because it belongs to the rank held then.
    int reward = sArenaData->_findArenaRankReward->excelData.weekly_reward_count_1;
    int item = sArenaData->_findArenaRankReward->excelData.weekly_reward_item_1;
    int now = UtilFunction::GetNowGmTimeSecond();
    // The week's end is used here, not the season's, and two hours are added to be past it.
    PassTime(Seasons::ArenaWeek(now).end - now + 2 * 60 * 60);
    LogInAgain();
    NetworkManager::SetEventPopup(0);  // as the login screen does
    SSSceneManager::Screen("ZiVuriScreen02");
    AwaitOnTop("ZiVuriPopup_Arena_WeekReward");
    Seconds(1.5f);
    Tap("CloseButton");
    EXPECT_EQ(TakeArenaMail(item), reward);
}

TEST_F(ArenaScreens, FourAttackAtMostAndNoTwoOfAKind) {
    Enter();
    auto& heroes = UserData::dHeroDatas->Datas;
    DeckData five = Deck(ARENA_ATTACK_DECK_INDEX), twins = five;
    int leader = UserData::dHeroDatas->GetData(five.aSlotHero[0].nSlotHSN)->HeroID;
    // Gives one team a fifth hero and puts a hero of the leader's kind in the second place of the
    // other. Which heroes these are depends on the order of the store; the rules are broken either
    // way.
    for (auto& [serial, hero] : heroes) {
        if (hero->HeroID == leader) twins.aSlotHero[1].nSlotHSN = serial;
        five.aSlotHero[4].nSlotHSN = serial;
    }
    for (const DeckData& deck : {five, twins}) {
        // The decks go straight to the server, since the screens wouldn't let such teams be put
        // together.
        NetworkManager::SendPacket_ArenaStartDefenseTest(deck);
        EXPECT_FALSE(AwaitReply());
        SSSceneManager::CloseAllPopUp();
        Seconds(1.5f);
    }
}

TEST_F(ArenaScreens, TheListAlsoRanksTheHardTower) {
    Enter();
    UserData::lTowerHardRankingData->Datas = UserData::lWorldRankingData->Datas;
    // The three rows and the total of three belong together, as the percentage is reckoned from
    // the total: a third, 33.33, is shown as 33.4.
    UserData::lTowerHardRankingData->Datas.resize(3);
    UserData::lTowerHardRankingData->Datas[1]->nScore = 88;
    UserData::nTowerHardTotalRankingCount = 3;
    TapWhenReady("RankButton");
    AwaitOnTop("ZiVuriScreen_Arena_Rank");
    auto list = Find("Records/Rows")->Get<ArenaRankItemList>();
    // The kind of list is set before the rows are made, because both the rows and their texts
    // depend on it; here the score is shown as a floor.
    list->itemListType = eArenaRankList::TowerRank_World;
    list->MakeItemList();
    Seconds(0.1f);
    EXPECT_EQ(Text("ItemCard_001/Score"), "Floor 88");
    EXPECT_EQ(Text("ItemCard_001/FirstLine"), "Top 33.4%");
}

}  // namespace
