/*
 * Plays the labyrinth through its screens, with taps, drags and real battles, on a run prepared on
 * the server side. Begin sets tiles and account and enters the lobby; Go moves to a tile and waits
 * for the scene it opens; StartBattle and PlayOut lead through a fight and back to the lobby. A
 * change made later with OnServer isn't known to the client until it enters again, and some tests
 * use just that gap. Restart checks in the middle of a run that nothing was lost.
 */
#include "battle/end/BattleEnd.h"
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/DataStage_StageCorrectionBase.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/board/BoardCamera.h"
#include "engine/board/FigureOnBoard.h"
#include "engine/screen/controls/Button.h"
#include "framework/overlays/GameUI_Notice.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Prices.h"
#include "menus/shared/decks/PlacedTeam.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/hero/HeroRoster.h"
#include "net/requests/labyrinth/LabyrinthRequests.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Pay.h"
#include "sandbox/labyrinth/Labyrinth.h"
#include "sandbox/stage/Progress.h"
#include "state/Defaults.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/stage/BattleResultData.h"
#include "tests/menus/adventure/AdventureTest.h"
#include "tests/tours/ScreenCheck.h"
#include "util/hero/InstantHero.h"
#include "util/stage/Seasons.h"

namespace {

// The helpers build on one another's end state: Go needs the lobby on top, StartBattle the hero
// deck, and PlayOut a battle that runs.
class LabyrinthPlay : public AdventureTest {
protected:
    using enum _tagLABYRINTH_TILE_TYPE;
    using Layout = std::map<int, _tagLABYRINTH_TILE_TYPE>;
    static constexpr char LOBBY[] = "ZiVuriScreen_Labyrinth_Lobby",
                          DECK[] = "ZiVuriScreen_Labyrinth_HeroDeck",
                          SPOILS[] = "ZiVuriPopup_Labyrinth_Talisman_Reward",
                          TRADER[] = "ZiVuriPopup_Labyrinth_WanderingTrader";
    static constexpr int WHETSTONE = 1001, ROOT_TEA = 1021, NERISSAS_SONG = 4011;
    // From here a single move leads to tile 23, the keeper's hall.
    static constexpr int LAST_BEFORE_THE_BOSS = 21;

    static LabyrinthData& Place() { return *UserData::sLabyrinthData; }
    static LabyrinthRun& RunOf(Account& player) { return player.Part<LabyrinthRun>(); }
    static int Levels(_tagLABYRINTH_TALISMAN_BUFF_TYPE kind = _tagLABYRINTH_TALISMAN_BUFF_TYPE::BUFF) {
        return UserData::dLabyrinthTalismanDatas->GetCount(kind);
    }
    static int Curses() { return Levels(_tagLABYRINTH_TALISMAN_BUFF_TYPE::DEBUFF); }
    // Health in a run is kept in percent, so the sum grows by 60 when one hero gains 60 points of
    // it. The fallen count with 0.
    static int HealthOfAll() {
        int sum = 0;
        for (auto& [kind, hero] : UserData::dMyLabyrinthUseHeroData->Datas) sum += hero->nRemainHP;
        return sum;
    }
    // Slots count from 1 here, while the buttons on the screen count from Offer_0. Slots beyond
    // the list keep what they held, and the tile must exist already.
    static void Offer(Account& player, int tile, std::vector<int> talismans) {
        auto& offers = *RunOf(player).tiles->GetData(tile)->dLabyrinthTileSelectRewardDatas;
        for (int slot = 0; int talisman : talismans) offers.GetData(++slot)->nRewardIndex = talisman;
    }

    /// On the sample's floor, with these tiles.
    void Begin(const Layout& layout = {}, const OnAccount& prepare = {}) {
        GoHome("advanced", [&](Account& player) {
            // Tiles are laid before prepare runs, so that prepare can fill their offers. The other
            // way round, the new tiles would replace them.
            for (auto [index, kind] : layout) RunOf(player).tiles->SetData(MakeTile(player, index, kind));
            if (prepare) prepare(player);
        });
        Enter();
    }
    void Enter() {
        // The request is sent directly, so the way through the menus doesn't matter and a test can
        // enter again from wherever it stands.
        NetworkManager::SendPacket_LabylinthEnter();
        Until([&] { return IsShown(LOBBY); });
        Seconds(1);
    }
    /// The client is ended and started again, and must have lost nothing.
    void Restart() {
        SSSceneManager::CloseAllPopUp();
        Screen("ZiVuriScreen02");
        // Compared before entering again, so the request to enter can't cover up a difference.
        ExpectFreshLoginAgrees();
        Enter();
    }
    // The tile's number is written with two digits, as in mapBoard_05. Waiting for the lobby first
    // keeps the tap from landing on a popup that is still closing.
    void Go(int tile, const std::string& scene) {
        AwaitOnTop(LOBBY);
        Tap(Format("mapBoard_{0:D2}", tile));
        AwaitOnTop(scene);
    }
    // Waits for the reply but doesn't judge it, so it serves for refusals too; the caller checks
    // what came of it.
    void Confirm(std::string_view button) {
        TapWhenReady(button);
        AwaitReply();
        Seconds(0.6f);
    }

    /// From the hero deck, until the teams stand.
    void StartBattle() {
        Tap("StartButton");
        // Up to two questions may come before the battle. Each is answered with yes, and the loop
        // ends as soon as none is open.
        for (int warning = 0; warning < 2 && IsOpen("OpTypedPopup"); ++warning) TapWhenReady("YesButton");
        Until(
            [] { return GameManager::GetInstance() && GameManager::GetInstance()->checkGameInplayStatus(); },
            40);
    }
    void PlayOut() {
        auto isOver = [] {
            // Each look at the scene also moves the clock on by 0.08, so a whole battle passes in
            // few steps.
            Clock::Advance(0.08);  // long frames
            return SSSceneManager::GetTopSceneName() != "ZiVuriPlay02";
        };
        Until(isOver, 900);
        Seconds(1);
        // Rewards don't follow every battle, so their popup is closed only when it is there;
        // otherwise it would stay in front of the lobby.
        if (IsShown("ZiVuriPopup_GetItems")) CloseRewards();
        Until([&] { return IsShown(LOBBY); });
        Seconds(1);
    }
    void CloseRewards() {
        Seconds(2);
        TapWhenReady("ZiVuriPopup_GetItems/CloseButton");
        Seconds(1);
    }
    /// In the hero deck.
    void TapHero(int hsn) {
        HeroItemList& list = *Get<PlacedTeam>(DECK)->selectHeroItemList;
        int place = list.Find(hsn)->slotSeqNo;
        // The entry is scrolled into view before the tap, since its place in the list may lie
        // outside the screen. The hero must be in the list.
        list.TutorialMoveScroll(place);
        Seconds(1);
        Tap(Format("HeroItem_{0:D3}", place));
    }
    /// The five of the highest level who are unhurt, and of different kinds.
    static void SendTheStrongest(Account& player) {
        std::vector<Ptr<HeroData>> all;
        for (auto& [hsn, hero] : Heroes(player)) all.push_back(hero);
        // A stable sort keeps heroes of equal level in the order of the account, so the same team
        // is picked each time.
        std::ranges::stable_sort(all, std::greater(), [](auto& hero) { return hero->Level; });
        HeroMap team;
        for (auto& hero : all)
            if (!RunOf(player).heroes->GetData(hero->HeroID) &&
                !FirstWith(team, &HeroData::HeroID, hero->HeroID))
                team.Set(hero->HSN, hero);
        SetDeck(player, DeckOf(team, 140000));
    }
    static InstantHero& Leader() {
        // The leader is the player's unit that began in slot 0. A battle must be standing; without
        // such a unit the test ends with an error instead of reading a null.
        for (auto& unit : PlayerManager::GetAllUnit())
            if (unit->m_bPlayerTeam && unit->m_nInitSlot == 0) return *unit->m_sInstantHero;
        throw std::runtime_error("no leader");
    }
    void Flee() {
        // Ends the battle as lost at once, for tests that need only the numbers at its start.
        BattleEnd::EndGame(_tagGAME_RESULT_TYPE::LOSE, true);
        AwaitOnTop(LOBBY);
    }
    void PassTimeToSeasonEnd(int offset) {
        int now = UtilFunction::GetNowGmTimeSecond();
        // PassTime takes a span, so the present is subtracted from the end. With 4000 seconds to
        // go, an offset of -1900 passes 2100 and leaves 1900; a positive offset would land after
        // the end.
        PassTime(Seasons::Labyrinth(now).end - now + offset);
    }
};

TEST_F(LabyrinthPlay, AWholeFloorOverEveryTileWithRestarts) {
    Begin({{2, NORMAL_WAR},
           {5, TALISMAN_SHOP},
           {8, HIGH_WAR},
           {12, RECORVERY},
           {15, REVIVAL},
           {19, REMOVE_DEBUFF},
           {21, TREASURE_BOX}},
          [](Account& player) {
              SendTheStrongest(player);
              Offer(player, 5, {WHETSTONE, 2021});
              Offer(player, 8, {ROOT_TEA, 3001});
              Offer(player, 23, {3021});
          });
    for (int tile : {2, 8, 23}) {  // short battles, which are won whoever was drawn for them
        // The stage is read from the tile, because it differs with the draw. The change has to
        // come before the battle is started.
        int stage = UserData::dLabyrinthTileDatas->GetData(tile)->nStageIndex;
        auto& strength = Edit<DataStage_StageCorrectionBase>(stage).excelData;
        strength.hp = strength.boss_hp = 30;
    }
    const int tickets = AmountOwned(_tagITEMID::LABYRINTH_TICKET), levels = Levels(), curses = Curses();

    Go(2, DECK);
    Restart();  // before the battle: the tile still waits
    // Tile 2 still waits for its battle, so this tap must lead nowhere: the next step needs the
    // lobby on top and tile 2 open.
    Tap("mapBoard_05");
    Go(2, DECK);
    int points = AmountOwned(_tagITEMID::TALISMAN_POINT);
    StartBattle();
    PlayOut();
    ASSERT_EQ(Place().nCurrentlocationTileComplete, 1);
    EXPECT_GT(AmountOwned(_tagITEMID::TALISMAN_POINT), points);
    EXPECT_EQ(UserData::dMyLabyrinthUseHeroData->Datas.Count(), 12);

    Go(5, TRADER);
    EXPECT_EQ(Curses(), curses + 1);
    // Read again, because the battle has just paid out points.
    points = AmountOwned(_tagITEMID::TALISMAN_POINT);
    Tap("Good_000/BuyButton");
    Confirm("YesButton");
    EXPECT_EQ(AmountOwned(_tagITEMID::TALISMAN_POINT), points - 50);
    // The entry stays under the talisman's first index, while the upgrade index moves on with its
    // level.
    EXPECT_EQ(UserData::dLabyrinthTalismanDatas->GetData(WHETSTONE)->nTalismanUpgradeIndex, WHETSTONE + 2);
    Restart();
    Go(5, TRADER);
    EXPECT_EQ(Text("Good_000/Reason"), "Bought");
    // Leaving the trader has to be confirmed. It closes the tile, and only then is the way to tile
    // 8 free.
    Back();
    Confirm("YesButton");

    Go(8, DECK);
    StartBattle();
    PlayOut();
    AwaitOnTop(SPOILS);
    Restart();  // the choice comes again
    AwaitOnTop(SPOILS);
    // Going back must not close the choice, as the taps that follow still need it.
    Back();
    Tap("Offer_0");  // at its last level
    EXPECT_FALSE(Get<Button>("TakeButton")->IsInteractable());
    Tap("Offer_1");
    Confirm("TakeButton");
    // One level came from the trader and one from these spoils.
    EXPECT_EQ(Levels(), levels + 2);

    Go(12, "ZiVuriPopup_Labyrinth_Check_Recovery");
    EXPECT_FALSE(Get<Button>("NextButton")->IsInteractable());
    int health = HealthOfAll();
    Tap("Way_1");
    Confirm("OkButton");
    // A lower bound, because the heroes' health is only known as a sum here.
    EXPECT_GE(HealthOfAll(), health + 60 + 55);
    Restart();

    Go(15, "ZiVuriPopup_Labyrinth_Check_Revival");
    health = HealthOfAll();
    Confirm("OkButton");
    EXPECT_EQ(HealthOfAll(), health + 60);
    TapWhenReady("ZiVuriScreen_Labyrinth_Heal_Result/CloseButton");

    Go(19, "ZiVuriPopup_Labyrinth_Check_Remove_Debuff");
    EXPECT_EQ(Curses(), curses + 2) << "this keeper has two";
    Confirm("OkButton");
    // At least one curse has to go; how many go is left open.
    EXPECT_LT(Curses(), curses + 2);
    Restart();

    Go(21, "ZiVuriPopup_GetItems");
    CloseRewards();
    Go(23, DECK);
    StartBattle();
    PlayOut();
    AwaitOnTop(SPOILS);
    Tap("Offer_0");
    Confirm("TakeButton");
    EXPECT_FALSE(IsShown("PartyButton")) << "the door has the screen";
    Seconds(6);
    EXPECT_EQ(Text("Place/Floor"), "Floor 16, entrance");
    EXPECT_FALSE(IsShown("mapBoard_05")) << "this map has gaps";
    EXPECT_FALSE(IsShown("mapTargetEnemy")) << "and no curse";
    EXPECT_TRUE(SSSceneManager::CheckActiveMenu());
    // Eight moves were made, to tiles 2, 5, 8, 12, 15, 19, 21 and 23, at one ticket each. The
    // restarts and the tap that led nowhere cost nothing.
    EXPECT_EQ(AmountOwned(_tagITEMID::LABYRINTH_TICKET), tickets - 8);
    // The third level is the one from the keeper's spoils.
    EXPECT_EQ(Levels(), levels + 3);
    Restart();
    EXPECT_EQ(Place().nBestLabyrinthFloor, 16);
}

/// On the day on which it opens, whoever keeps the first floor.
TEST_F(LabyrinthPlay, WhomItOpensForBeatsItsFirstKeeper) {
    constexpr int OPENS = 100806, KEEPERS_HALL = 23, KEEPERS = 3;
    std::vector<int> keepers;
    // Collects each stage that can stand in the first keeper's place, so the test doesn't depend
    // on which one a run would draw.
    for (auto& stage : DataStage_StageBase::Instance()->GetResEnumerator())
        if (stage.excelData.area == _tagDEFAULT::LABYRINTH_ROOT_INDEX && stage.excelData.stage == KEEPERS)
            keepers.push_back(stage.excelData.Index);
    // With an empty list the loop below would pass without having tested anything.
    ASSERT_FALSE(keepers.empty());

    for (int keeper : keepers) {
        GoHome("ordinary", [&](Account& player) {
            ClearStage(player, OPENS);
            SendTheStrongest(player);
            // The run has to be begun before its tiles can be changed. StepOn leaves tile 21 open,
            // so it is marked as complete afterwards; from an open tile the move to the hall would
            // be refused.
            BeginRun(player, 1);
            LabyrinthRun& run = RunOf(player);
            run.tiles->GetData(KEEPERS_HALL)->nStageIndex = keeper;
            StepOn(run, LAST_BEFORE_THE_BOSS);
            run.place->nCurrentlocationTileComplete = 1;
        });
        Enter();
        Go(KEEPERS_HALL, DECK);
        StartBattle();
        PlayOut();
        // The stage's strength is left as it is, so this shows that the account's own team can
        // win.
        EXPECT_EQ(Place().nCurrentlocationTileIngameComplete, 1) << keeper;
    }
}

TEST_F(LabyrinthPlay, WhoStandsOnATileIsTouchedForIt) {
    auto tapChest = [this](std::string_view name) {
        AwaitOnTop(LOBBY);
        Seconds(1);
        Object& figure = Find(name)->FindIn<FigureOnBoard>()->GetObject();
        const BoardCamera& camera = *BoardCamera::Showing(*figure.FindAbove<Board>());
        // The point lies 0.7 above the figure's foot, so the tap meets the figure and not the tile
        // beneath it.
        TapAt(camera.ToScreen(figure.ToWorld() * glm::vec4(0, 0.7f, 0, 1)));
    };
    Begin({{2, NORMAL_WAR}});
    Go(2, DECK);
    Back();
    // Touching one's own figure opens the battle of the tile on which it stands.
    tapChest("mapTargetPlayer");  // the battle still waits
    AwaitOnTop(DECK);

    Begin({}, [](Account& player) {
        StepOn(RunOf(player), LAST_BEFORE_THE_BOSS);
        RunOf(player).place->nCurrentlocationTileComplete = 1;
    });
    // Touching the enemy's figure works like a tap on its tile: the move is made and the index
    // becomes 23.
    tapChest("mapTargetEnemy");
    AwaitOnTop(DECK);
    EXPECT_EQ(Place().nCurrentlocationTileIndex, 23);
}

TEST_F(LabyrinthPlay, WoundsTalismansAndCursesActInBattle) {
    constexpr int MARSH_FEVER = 9021;
    // The sample's talismans are taken away so that the first measurement is free of them.
    Begin({{2, NORMAL_WAR}}, [](Account& player) { RunOf(player).talismans->Datas.Clear(); });
    // Makes the change on the server, leaves and enters again so that the client learns of it, and
    // reads the leader before a blow has fallen. Changes add up over the calls: the cursed leader
    // still has both blessings, and the wounded one is cursed as well. Each result is therefore
    // compared with the one before it.
    auto leaderWith = [&](const OnAccount& change) {
        OnServer(change);
        Back();
        Seconds(1);
        Enter();
        Go(2, DECK);
        StartBattle();
        // This holds for the wounded too: a wound lowers the maximum along with the health.
        EXPECT_EQ(Leader().GetHP(false), Leader().GetMaxHP(false, false));
        std::pair numbers(Leader().GetHP(false), Leader().GetAtk());
        Flee();
        return numbers;
    };
    auto plain = leaderWith([](Account&) {});
    auto blessed = leaderWith([](Account& player) {
        TakeTalisman(player, WHETSTONE);
        TakeTalisman(player, NERISSAS_SONG);
    });
    EXPECT_GT(blessed.first, plain.first);
    EXPECT_GT(blessed.second, plain.second);
    auto cursed = leaderWith([](Account& player) { TakeTalisman(player, MARSH_FEVER); });
    EXPECT_LT(cursed.first, blessed.first);
    auto wounded =
        leaderWith([](Account& player) { RunOf(player).heroes->Datas.begin()->second->nRemainHP = 25; });
    // A remaining 25 percent is a quarter of the cursed health. The tolerance of 1 allows for
    // rounding.
    EXPECT_NEAR(wounded.first, cursed.first / 4, 1);
    ExpectFreshLoginAgrees();
}

TEST_F(LabyrinthPlay, ALostBattleLeavesTheFallenAndTheEnemiesWounds) {
    int stage = 0;
    Begin({{2, NORMAL_WAR}}, [&](Account& player) {
        stage = RunOf(player).tiles->GetData(2)->nStageIndex;
        StepOn(RunOf(player), 2);
        // The last number is the health in percent: the first enemy is dead already and the second
        // is at half.
        NoteHealth(*RunOf(player).monsters, 1, 0, 0);
        NoteHealth(*RunOf(player).monsters, 2, 0, 50);
    });
    auto& strength = Edit<DataStage_StageCorrectionBase>(stage).excelData;
    // Health and attack are set so high that the battle is lost.
    strength.hp = 5000;
    strength.attack = 3000;
    Go(2, DECK);
    EXPECT_TRUE(IsShown("Other_1/DeadBG"));
    Ref<PlacedTeam> team = Get<PlacedTeam>(DECK);
    EXPECT_EQ(team->Count(), 4) << "the fifth of the deck has fallen";
    StartBattle();
    // Four of the team stand against three enemies, since the dead one doesn't take part.
    EXPECT_EQ(std::ssize(PlayerManager::GetAllUnit()), 4 + 3);
    PlayOut();
    Restart();
    EXPECT_EQ(Place().nCurrentlocationTileIngameComplete, 0);
    auto& monsters = *UserData::dMonsterLabyrinthUseHeroData;
    EXPECT_EQ(monsters.GetData(1)->nRemainHP, 0);
    EXPECT_LE(monsters.GetData(2)->nRemainHP, 50);
    // Before the battle these three had 50, 100 and 100 percent, which makes 250. Anything less
    // shows that wounds from the lost battle were kept.
    EXPECT_LT(
        monsters.GetData(2)->nRemainHP + monsters.GetData(3)->nRemainHP + monsters.GetData(4)->nRemainHP,
        250);

    Go(2, DECK);
    team = Get<PlacedTeam>(DECK);
    // The four fell too, so nobody is left to place and the battle can't be started.
    EXPECT_EQ(team->Count(), 0);
    EXPECT_FALSE(Get<Button>("StartButton")->IsInteractable());
}

TEST_F(LabyrinthPlay, TheFallenAreRevivedForARisingPriceAndOtherCopiesStayOut) {
    std::vector<int> fallen;
    int copy = 0;
    Begin({{2, NORMAL_WAR}}, [&](Account& player) {
        // All means of revival are taken away, so that crystals have to pay.
        Pay(player, _tagITEMID::LABYRINTH_REVIVE, AmountOf(player, _tagITEMID::LABYRINTH_REVIVE));
        for (auto& [kind, hero] : RunOf(player).heroes->Datas) {
            if (hero->nRemainHP == 0) fallen.push_back(hero->nHSN);
            // Each kind in the run gets a second hero, and the last one granted is used below.
            copy = GrantHero(player, kind)->HSN;
        }
    });
    Go(2, DECK);
    Ref<PlacedTeam> team = Get<PlacedTeam>(DECK);
    TapHero(copy);
    EXPECT_FALSE(IsShown("Hint"));
    // The price doubles with each revival: 20, then 40, then 80. It is compared with the crystals
    // held just before.
    for (int price = 20; int hsn : fallen) {
        int crystals = AmountOwned(_tagITEMID::GEM);
        TapHero(hsn);
        Confirm("YesButton");
        TapWhenReady("ZiVuriScreen_Labyrinth_Heal_Result/CloseButton");
        EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - price);
        price *= 2;
        Seconds(1);
    }
    TapHero(fallen.back());
    // A hero who was revived can be placed again, here on field 9.
    Tap("Own_9/HexButton");
    EXPECT_EQ(team->Members().back().place, 9);
    ExpectFreshLoginAgrees();
}

TEST_F(LabyrinthPlay, InPlaceOfAFallenHeroWhoWasGivenAwayAnotherOfHisKindGoesUnhurt) {
    int kind = 0, fallen = 0, copy = 0;
    Begin({{2, NORMAL_WAR}}, [&](Account& player) {
        // Only the first of the fallen is taken. The copy is granted after the loop, once the kind
        // is known.
        for (auto& [heroID, hero] : RunOf(player).heroes->Datas)
            if (hero->nRemainHP == 0 && !fallen) {
                kind = heroID;
                fallen = hero->nHSN;
            }
        copy = GrantHero(player, kind)->HSN;
    });
    // Selling the hero leaves his kind with a record in the run that says he has fallen. The copy
    // must not inherit it.
    NetworkManager::SendPacket_SellHero({fallen});
    ASSERT_TRUE(AwaitReply());
    Go(2, DECK);
    TapHero(copy);
    Tap("Own_9/HexButton");
    StartBattle();
    auto unit =
        std::ranges::find_if(PlayerManager::GetAllUnit(), [&](auto& one) { return one->m_nHSN == copy; });
    ASSERT_NE(unit, PlayerManager::GetAllUnit().end());
    // More than half of the initial health shows that the copy didn't start with the fallen hero's
    // wounds.
    EXPECT_GT((*unit)->m_sInstantHero->GetHP(false), (*unit)->m_sInstantHero->m_nInitHP / 2);
    PlayOut();
    // There is one record for each kind, and after the battle it names the copy.
    EXPECT_EQ(UserData::dMyLabyrinthUseHeroData->GetData(kind)->nHSN, copy);
    ExpectFreshLoginAgrees();
}

TEST_F(LabyrinthPlay, AnAltarHealsTheWoundedWhenNobodyHasFallen) {
    Begin({{2, REVIVAL}}, [](Account& player) {
        RunOf(player).tiles->GetData(2)->dLabyrinthTileSelectRewardDatas->GetData(1)->nRewardIndex = 11;
        // Raises the fallen and the badly hurt to 30 percent, so nobody counts as fallen and the
        // altar has to heal instead. Whoever has more keeps it.
        for (auto& [kind, hero] : RunOf(player).heroes->Datas)
            hero->nRemainHP = std::max(hero->nRemainHP, 30);
    });
    int health = HealthOfAll();
    Go(2, "ZiVuriPopup_Labyrinth_Check_Revival");
    EXPECT_FALSE(Get<Button>("NextButton")->IsInteractable());
    Confirm("OkButton");
    EXPECT_EQ(HealthOfAll(), health + 60);
    EXPECT_EQ(Text("Moment/Text"), "Recovered");
}

TEST_F(LabyrinthPlay, ASecretPassageSkipsFloorsAndTheLastOneLeadsNowhere) {
    Begin({{2, SECRET_PASSAGE}},
          [](Account& player) { RunOf(player).tiles->GetData(2)->nLabyrinthParam = 2; });
    int points = AmountOwned(_tagITEMID::TALISMAN_POINT);
    Go(2, "ZiVuriPopup_Labyrinth_Check_Secret_Passage");
    Confirm("OkButton");
    Seconds(2);
    TapWhenReady("ZiVuriPopup_GetRune/CloseButton");
    Seconds(3);
    EXPECT_EQ(Text("Place/Floor"), "Floor 17, entrance");
    EXPECT_EQ(AmountOwned(_tagITEMID::TALISMAN_POINT), points + 390);

    // Puts the run on the last floor with its keeper beaten and the spoils still to be taken.
    OnServer([](Account& player) {
        EnterFloor(player, 60);
        StepOn(RunOf(player), 23);
        RunOf(player).place->nCurrentlocationTileIngameComplete = 1;
        Offer(player, 23, {ROOT_TEA, ROOT_TEA, ROOT_TEA});
    });
    Back();
    Seconds(1);
    Enter();
    AwaitOnTop(SPOILS);
    // All three offers are a talisman that is at its last level, so nothing can be taken and the
    // button offers to go on.
    EXPECT_EQ(Text("TakeButton"), "Go on without one");
    Confirm("TakeButton");
    EXPECT_FALSE(IsOpen(SPOILS));
    TapWhenReady("ZiVuriPopup_Labyrinth_Conquered/CloseButton");
    AwaitOnTop(LOBBY);
    // There is no floor after this one, so the run stays in the hall.
    EXPECT_EQ(Text("Place/Floor"), "Floor 60, the keeper's hall");
    EXPECT_TRUE(IsShown("Conquered"));
    ExpectFreshLoginAgrees();
}

TEST_F(LabyrinthPlay, ARefusedTakeCanBeTriedAgain) {
    Begin({{2, HIGH_WAR}}, [](Account& player) {
        StepOn(RunOf(player), 2);
        RunOf(player).place->nCurrentlocationTileIngameComplete = 1;
        Offer(player, 2, {2021, 2031, 2041});
    });
    AwaitOnTop(SPOILS);
    // The first offer is changed behind the client's back, which still shows 2021. The server
    // finds a talisman at its last level in that slot and refuses.
    OnServer([](Account& player) { Offer(player, 2, {ROOT_TEA}); });
    Tap("Offer_0");
    Confirm("TakeButton");
    TapWhenReady("OpTypedPopup/OkButton");
    AwaitOnTop(SPOILS);
    // The second offer is the same on both sides, so this try succeeds and closes the choice.
    Tap("Offer_1");
    Confirm("TakeButton");
    EXPECT_TRUE(UserData::dLabyrinthTalismanDatas->GetData(2031));
    EXPECT_FALSE(IsOpen(SPOILS));
}

TEST_F(LabyrinthPlay, AMoveCostsOneTicketAndNeedsNoFigure) {
    Begin({}, [](Account& player) {
        // All tickets but one are taken away, so a second charge for the same move couldn't be
        // paid.
        Pay(player, _tagITEMID::LABYRINTH_TICKET, AmountOf(player, _tagITEMID::LABYRINTH_TICKET) - 1);
    });
    // No hero has this index, so the map has to work without a figure of the player.
    UserPrefs::PreSetInt("UserPrefs_LobbyHeroIndex", 77777);
    Back();
    Seconds(1);
    Enter();
    EXPECT_FALSE(IsShown("mapTargetPlayer"));
    glm::vec3 view = Find("CameraMain")->WorldPosition();
    Drag("mapBoard_03", {120, 0});
    EXPECT_NE(Find("CameraMain")->WorldPosition(), view);
    EXPECT_EQ(Place().nCurrentlocationTileIndex, 1) << "a drag picks nothing";
    // Dragged back by the same distance, so that the tiles lie where the next taps expect them.
    Drag("mapBoard_12", {-120, 0});

    // Replies are held while the move is sent, and then the line is cut. The server may have made
    // the move, but the client never hears of it.
    line.toClient.isHeld = true;
    Tap("mapBoard_03");
    line.Cut();
    line.toClient.isHeld = false;
    // Either the client finds its way back by itself or it asks first; both must end at the
    // trader.
    Until([&] { return IsShown(TRADER) || IsShown("OpTypedPopup"); }, 40);
    if (!IsShown(TRADER)) TapWhenReady("OpTypedPopup/YesButton");
    AwaitOnTop(TRADER);
    Tap("LeaveButton");
    Confirm("YesButton");
    // The one ticket is spent, so this move is refused with its own message and the figure stays
    // on tile 3.
    Tap("mapBoard_05");
    EXPECT_TRUE(IsTold(40363));
    EXPECT_EQ(Place().nCurrentlocationTileIndex, 3);
    log.clear();  // of the connection
}

TEST_F(LabyrinthPlay, LeavingInTheMiddleOfAnEffectHidesNothingForGood) {
    Begin();
    NetworkManager::SendPacket_LabylinthReset(1);
    // Leaves while the screen is dark, which is the moment at which an effect broken off could
    // leave it dark.
    Until([] { return GameUI_Notice::GetFadeBGActive(); });
    Screen("ZiVuriScreen02");
    Seconds(1);
    EXPECT_FALSE(GameUI_Notice::GetFadeBGActive());
    EXPECT_TRUE(SSSceneManager::CheckActiveMenu());
    Enter();
    EXPECT_EQ(Text("Place/Floor"), "Floor 1, entrance");
    // A new run starts without talismans, curses or points, and there is nothing to begin anew.
    EXPECT_EQ(Levels() + Curses() + AmountOwned(_tagITEMID::TALISMAN_POINT), 0);
    EXPECT_FALSE(Get<Button>("ResetButton")->IsInteractable());
    ExpectFreshLoginAgrees();
}

TEST_F(LabyrinthPlay, WhoClicksOnNeitherBeginsAnewNorBuysTheNextTalisman) {
    Begin({}, [](Account& player) { Grant(player, _tagITEMID::TALISMAN_POINT, 1000); });
    Push("ResetButton");
    Push("FurtherBackButton");
    // The place is noted while the question is open, because the button is gone when the card
    // beneath is tapped.
    glm::vec2 place = PixelsOf(*Find("YesButton")).Center();  // which lies over that card
    Push("NoButton");
    TapAt(place);
    ClickOn(3);
    // The clicks that follow may at most bring up the question again; none of them may answer it.
    EXPECT_TRUE(IsShown("YesButton"));
    EXPECT_EQ(Text("Place/Floor"), "Floor 15, entrance");
    SSSceneManager::CloseAllPopUp();

    Go(3, TRADER);
    for (std::string good : {"Good_000/BuyButton", "Good_001/BuyButton"}) {
        Push(good);
        Tap("YesButton");
        Seconds(0.2f);
        // Read after the purchase itself, so any further loss can only come from the clicks.
        int points = AmountOwned(_tagITEMID::TALISMAN_POINT);
        ClickOn(6);
        EXPECT_EQ(AmountOwned(_tagITEMID::TALISMAN_POINT), points) << good;
    }
}

TEST_F(LabyrinthPlay, TheSeasonEndsInTheMiddleOfARun) {
    GoHome();
    // Starts 1900 seconds before the end. After another 200, with 1700 left, buying is refused, so
    // the rest before the end has begun in between.
    PassTimeToSeasonEnd(-1900);
    LogInAgain();
    Enter();
    Go(3, TRADER);
    PassTime(200);
    Tap("Good_000/BuyButton");
    EXPECT_TRUE(IsTold(40371));
    EXPECT_FALSE(IsOpen(TRADER));
    TapWhenReady("OpTypedPopup/OkButton");
    Seconds(1);
    EXPECT_TRUE(IsShown("Resting"));

    // This leads 2300 seconds past the end, into the next season, while the client still shows the
    // old run.
    PassTime(4000);
    Tap("mapBoard_03");
    EXPECT_TRUE(IsTold(40369));
    TapWhenReady("OpTypedPopup/OkButton");
    AwaitOnTop("ZiVuriScreen_Area");
    // The first attempt only brings the server's message; the second enters a new run.
    Enter();
    EXPECT_TRUE(IsTold(40370)) << "the server's own word";
    SSSceneManager::CloseAllPopUp();
    Seconds(1);
    Enter();
    EXPECT_EQ(Text("Place/Floor"), "Floor 1, entrance");
    // Talismans and health records go with the season, while the best floor and the best score
    // stay.
    EXPECT_EQ(Levels() + HealthOfAll(), 0);
    EXPECT_EQ(Place().nBestLabyrinthFloor, 15);
    EXPECT_EQ(Place().nBestScore, 10'001);
}

TEST_F(LabyrinthPlay, TheServerRefusesWhatTheRulesDoNotAllow) {
    using namespace NetworkManager;
    DeckData withTheFallen;
    int stage = 0, unhurt = 0;
    LogIn("advanced", [&](Account& player) {
        // Without points even the cheapest purchase must fail.
        Pay(player, _tagITEMID::TALISMAN_POINT, AmountOf(player, _tagITEMID::TALISMAN_POINT));
        withTheFallen.nKey = 140000;
        // A team of one, with a fallen hero in its first slot.
        for (auto& [kind, hero] : RunOf(player).heroes->Datas)
            if (hero->nRemainHP == 0) withTheFallen.aSlotHero[0].nSlotHSN = hero->nHSN;
        stage = RunOf(player).tiles->GetData(6)->nStageIndex;
        unhurt = Heroes(player).begin()->second->HeroID;
    });
    const struct {
        const char* what;
        int tile;
        std::function<void()> send;
    } cases[] = {
        {"a jump", 1, [] { SendPacket_LabylinthMove(5); }},
        {"a move from an open tile", 3, [] { SendPacket_LabylinthMove(5); }},
        {"another tile", 3, [] { SendPacket_LabylinthComplete(5, TREASURE_BOX, 1); }},
        {"another kind", 3, [] { SendPacket_LabylinthComplete(3, TREASURE_BOX, 1); }},
        {"a purchase without points", 3, [] { SendPacket_LabylinthComplete(3, TALISMAN_SHOP, 1); }},
        {"a slot that there is not", 2, [] { SendPacket_LabylinthComplete(2, RECORVERY, 4); }},
        {"spoils before the battle", 6, [] { SendPacket_LabylinthComplete(6, HIGH_WAR, 1); }},
        {"other spoils before the battle", 6, [] { SendPacket_LabyrintReset_TalismanReward(); }},
        {"a fallen hero in the team", 6, [&] { SendPacket_LabylinthStartStage(stage, withTheFallen); }},
        {"the revival of the living", 1, [&] { SendPacket_LabylinthRevive(unhurt, _tagITEMID::GEM); }},
    };
    // Each case starts from its own tile, so they don't depend on one another. The client isn't
    // told of the step, and the requests skip its screens, so the refusal has to come from the
    // server.
    for (auto& [what, tile, send] : cases) {
        OnServer([&](Account& player) { StepOn(RunOf(player), tile); });
        send();
        EXPECT_FALSE(AwaitReply()) << what;
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
    }
}

}  // namespace
