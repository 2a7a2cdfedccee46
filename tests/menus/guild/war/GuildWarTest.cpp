/*
 * Plays the war of the guilds from the search for an enemy through its phases to the attack, the
 * result and the next search. The tests prepare a war in the server's account, enter by the menus
 * and let time pass to reach a phase, with real battles where wounds and score matter. WarRules
 * gives the client's view of the war, and OnServer shows the server's, which has to reach the same
 * scores and refusals. An attack must be begun from the lobby while StartButton is shown, and it
 * stays open on the server until it is fought out or given up. The last test needs no screens and
 * checks the recommended enemy by a table.
 */
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/screen/controls/Button.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/guild/war/WarRules.h"
#include "menus/guild/war/towers/GuardTowers.h"
#include "menus/shared/Prices.h"
#include "net/Tuning.h"
#include "net/requests/guild/GuildWarRequests.h"
#include "net/requests/stage/StageRequests.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/guild/war/War.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/MailData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "tests/menus/adventure/AdventureTest.h"
#include "util/guild/GuildWarRules.h"
#include "util/hero/InstantHero.h"

namespace {

using namespace NetworkManager;
using enum _tagGUILDPVPSTATUS;
using WarRules::CombatantsOf, WarRules::GuildOf, WarRules::OWN, WarRules::ENEMY;

class GuildWarScreens : public AdventureTest {
protected:
    static constexpr char LOBBY[] = "ZiVuriScreen_GuildPVP_Lobby", FIND_POPUP[] = "ZiVuriPopup_GuildPVP_Find";

    // Each press is followed by a second and a half for popups and replies to settle. Tests of
    // quick clicks use TapWhenReady and ClickOn instead, since this pause would hide what they
    // look for.
    void Press(std::string_view path) {
        TapWhenReady(path);
        Seconds(1.5f);
    }
    void ClosePopups() {
        // Closing one popup can bring up the next, hence the rounds. They end after five, so a
        // popup that keeps returning cannot hang the test.
        for (int popups = 0; popups < 5 && SSSceneManager::GetPopUpCount() > 0; ++popups) {
            SSSceneManager::CloseAllPopUp();
            Seconds(1);
        }
    }
    void EnterGuild() {
        ClosePopups();
        Press("GuildButton");
        ClosePopups();
    }
    // The preparation changes the server's account before the guild is entered, so the client
    // receives the altered war as if it had always been so.
    void EnterWar(const OnAccount& prepare = {}) {
        GoHome("advanced", prepare);
        EnterGuild();
        Press("WarButton");
    }
    // Replaces the whole war by an empty one, which drops the enemy and the scores together.
    static void AtPeace(Account& player) { player.Part<GuildWar>() = GuildWar(); }

    /// From the search to the lobby of a new war.
    void FindEnemy() {
        // Needs the popup of the search to be open. Three minutes are enough for an enemy to be
        // found, and the next look at the war then shows the match.
        Press("FindButton");
        PassTime(3 * 60);
        Press("WarButton");
        Press("ZiVuriPopup_GuildPVP_Match/CloseButton");
    }
    // Passes exactly the time left, as the client reckons it, and two seconds more for the client
    // to notice the change and ask the server.
    void ToNextPhase() {
        PassTime(WarRules::Phase().secondsLeft);
        Seconds(2);
    }
    // Looks at the message alone and not at the result of the request, so it serves for refusals
    // by the client, which may send nothing, as well as for those by the server.
    void ExpectTold(int message) {
        AwaitReply();
        Seconds(1);
        EXPECT_TRUE(IsTold(message)) << message;
        SSSceneManager::CheckSceneClose("OpTypedPopup");
        Seconds(1);
    }

    // Starts from the lobby and stops in the battle before the first blow. The questions on the
    // way vary in number, so YesButton is pressed for as long as one is shown.
    void StartAttack() {
        Press("StartButton");
        Press("AttackButton");
        Press("ZiVuriPopup_Start_Explore/StartButton");
        while (IsShown("YesButton")) Press("YesButton");
        Until([&] { return IsShown("BattleStartButton"); }, 30);
    }
    // Lets the battle play itself, for up to 900 seconds, until the result is open.
    void FightToResult() {
        Press("BattleStartButton");
        Press("AutoButton");
        Until([&] { return IsOpen("ZiVuriPopup_GuildPVP_Result"); }, 900);
        Seconds(5);
    }
    /// The client has been ended in the battle, and is started anew.
    void ComeBackToWar() {
        // Leaves for the start screen without ExitButton, so the attack is neither finished nor
        // given up and the server still holds it open at the next login.
        Doors::LeaveAnyway([] { SSSceneManager::Screen("ZiVuriScreen02"); });
        Seconds(2);
        LogInAgain();
        EnterGuild();
        Press("WarButton");
    }

    // Own and Target look the object up on every call, so they give what the client holds at that
    // moment, even after a reply has come in between.
    static GuildPVPUserData& Own() { return *UserData::sMyGuildPVPUserData; }
    static GuildPVPUserData& Target() { return *UserData::sSelectGuildPVPUserData; }
    static int Points() { return AmountOwned(_tagITEMID::GUILDPOINT); }
};

/// Every enemy but the weakest is beaten, and that one is at the end of its strength.
void LeaveOneEnemy(Account& player) {
    GuildWar& war = player.Part<GuildWar>();
    // The leading :: picks the server's function for an account; the plain name in this file is
    // the one of WarRules, which reads the client's state.
    auto enemies = ::CombatantsOf(player, *war.enemy);
    for (Combatant* enemy : enemies) {
        // Health is written for each part on its own and the total is summed up afterwards,
        // because the total is what the rest of the war goes by.
        for (int* health : HealthOf(*enemy)) *health = enemy == enemies.back() ? 20 : 0;
        SumUpHealth(*enemy);
        Release(*enemy);
    }
    // A beaten enemy is worth 300: 2 for each of 100 points of health, and 100 for breaking the
    // fort. Eight are beaten, and the last has lost 80 points, which makes 160, so the guild
    // stands at 2560.
    war.own->nTotalGetScore = 8 * 300 + 160;
    war.turnsOfOthers = 1000;
}

// Follows one war from the last attack to the reward: the tower is raised, the fort falls, and the
// bonus and the rating are given once.
TEST_F(GuildWarScreens, TheLastFortFallsInARealBattleAndTheWarIsWon) {
    EnterWar(LeaveOneEnemy);
    int points = Points(), rating = UserData::sGuildData->GuildPVPScore;
    Press("StartButton");
    Press("AttackButton");
    Press("ChooseTowerButton");
    Press("Tower_001");
    Press("OkButton");
    Press("RaiseTowerButton");
    Press("LevelUpButton");
    // Checks the price and lowers the remembered amount with it, so that the spoils below are
    // counted from what is left after paying.
    EXPECT_EQ(Points(), points -= 100);
    Press("ZiVuriPopup_GuildPVP_Tower/CloseButton");
    EXPECT_EQ(Text("AttackTower/Level"), "Lv.2");
    Press("ZiVuriPopup_Start_Explore/StartButton");
    while (IsShown("YesButton")) Press("YesButton");
    Until([&] { return IsShown("BattleStartButton"); }, 30);
    // The tower fights on the player's side in slot 4.
    Ref<PlayerBase> tower = PlayerManager::GetInstance()->GetHeroBySlot(true, 4);
    EXPECT_EQ(tower->m_sHeroData->SkillID[0], 400211) << "the chosen tower, at its new level";
    FightToResult();

    // Reckoned by the server's own function from the enemy's power and the 20 points that were
    // left to take, so the screen is held against the same rule and not against fixed numbers.
    GuildWarSpoils spoils = SpoilsOfAttack(Target().nTotalPower, 20);
    EXPECT_TRUE(IsShown("Stage/Won"));
    EXPECT_EQ(Text("Defender/Damage"), "Damage 20%");
    EXPECT_EQ(Text("ForBreaking/Amount"), std::to_string(spoils.forBreaking));
    EXPECT_EQ(Points(), points + spoils.forDamage + spoils.forBreaking);
    // The count goes down with each attack begun and shows how many are left.
    EXPECT_EQ(Own().nGuildPVPAttackCount, 2);

    Press("CloseButton");
    Until([&] { return IsShown("ScoredButton"); });
    Seconds(3);
    // 20 points of health at 2 each are 40, and breaking the fort adds 100.
    EXPECT_EQ(Text("ScoredButton/Total"), "140");
    Tap("ScoredButton");
    Until([&] { return IsOpen("ZiVuriPopup_GuildPVP_Crush"); });
    Press("CloseButton");
    Seconds(3);
    // 2560 from the preparation and 140 from this attack make 2700. The bonus for the end is
    // reckoned now, from the client's state, and compared with the server's total once the war is
    // closed.
    int total = 2700 + EndBonusOf(GuildOf(OWN)).score;
    EXPECT_EQ(Text("Own/Score"), Format("{0:#,0}", total));

    for (auto status : {WAR_CALCULATE, WAR_CALCULATE_WAIT}) {
        ToNextPhase();
        EXPECT_EQ(WarRules::Phase().status, status);
        EXPECT_FALSE(IsOpen("ZiVuriPopup_GuildPVP_Crush")) << "once in a war";
    }
    EXPECT_TRUE(IsShown("ZiVuriPopup_GuildPVP_End/Won"));
    EXPECT_EQ(GuildOf(OWN).nTotalGetScore, total) << "the server adds the bonus that the client has shown";
    EXPECT_EQ(UserData::sGuildData->GuildPVPScore, rating + 25);
    // Two more looks at the finished war must change nothing: the server's rating has risen by 25
    // once, and a single mail with points lies in the mailbox.
    for (int look = 0; look < 2; ++look) {
        SendPacket_GuildPVP_SyncData(0, 0);
        AwaitReply();
    }
    OnServer([&](Account& player) {
        EXPECT_EQ(OwnGuild(player).GuildPVPScore, rating + 25);
        auto isReward = [](auto& mail) { return mail->ItemID == _tagITEMID::GUILDPOINT; };
        EXPECT_EQ(std::ranges::count_if(Mails(player), isReward), 1);
    });
}

TEST_F(GuildWarScreens, AnAttackThatIsGivenUpLeavesItsWounds) {
    EnterWar();
    StartAttack();
    // Both values are taken after the attack has begun and before the first blow, so the
    // difference at the end comes from this battle.
    int before = Target().nAllTotalHPGauge, score = GuildOf(OWN).nTotalGetScore;
    Press("BattleStartButton");
    Press("AutoButton");
    // Waits for an enemy unit below half of its health, so that the loss is certain to be above
    // zero when the attack is broken off.
    auto isHurt = [](const Ref<PlayerBase>& unit) {
        return !unit->m_bPlayerTeam &&
               unit->m_sInstantHero->GetHP(false) < unit->m_sInstantHero->GetMaxHP(false, false) / 2;
    };
    Until([&] { return std::ranges::any_of(PlayerManager::GetAllUnit(), isHurt); }, 300);
    Press("SettingButton");
    EXPECT_FALSE(IsShown("Paused")) << "the time for the attack runs on";
    Press("ExitButton");
    Press("YesButton");
    Until([&] { return IsOpen("ZiVuriPopup_GuildPVP_Result"); }, 30);
    int lost = before - Target().nAllTotalHPGauge;
    EXPECT_GT(lost, 0);
    EXPECT_LT(lost, before);
    // Each point of health taken counts 2, without the 100 for breaking, as the fort still stands.
    EXPECT_EQ(GuildOf(OWN).nTotalGetScore, score + 2 * lost);
    // Zero means that nobody is attacking any more: giving up has released the target for the
    // others.
    EXPECT_EQ(Target().nLastOtherAttakerCSN, 0);
    Press("CloseButton");
    Until([&] { return IsShown("ScoredButton"); });
    ExpectFreshLoginAgrees();
}

// An attack that was cut off is offered again at the next visit. It is taken up once, then refused
// by the server, then given up, and the same attack is meant each time.
TEST_F(GuildWarScreens, AnAttackThatWasCutOffIsTakenUpOrGivenUp) {
    EnterWar();
    StartAttack();
    int target = Target().nCSN;
    constexpr int STORY = 100101;  // takes no place of it
    Doors::LeaveAnyway([] { SSSceneManager::Screen("ZiVuriScreen02"); });
    Seconds(2);
    // Another battle is played in between, to show that the record of the open attack outlives it.
    SendPacket_StartExploreStage(STORY, 0, *UserData::sCharacterData->mStageDeckData->LookAt(STORY));
    Until([] { return GameManager::GetInstance() && GameManager::Battle().StageIndex() == STORY; });
    ComeBackToWar();
    Press("YesButton");
    Until([&] { return IsShown("BattleStartButton"); }, 30);
    EXPECT_EQ(Target().nCSN, target);
    EXPECT_EQ(Own().nGuildPVPAttackCount, 2) << "it costs no second attack";
    EXPECT_TRUE(PlayerManager::GetInstance()->GetHeroBySlot(true, 4)) << "the tower comes along";

    ComeBackToWar();
    SSSceneManager::CheckSceneClose("OpTypedPopup");
    Seconds(1);
    // A made-up enemy stands first in the list and names the player as his last attacker, but has
    // no time of an attack. The lobby has to pass him over and offer the real target; OnSet makes
    // it look through the list again.
    auto past = New<GuildPVPSimpleUserData>();
    past->nLastOtherAttakerCSN = UserData::sCharacterData->CSN;
    auto& enemies = CombatantsOf(ENEMY).Datas;
    enemies.insert(enemies.begin(), past);
    SSSceneManager::GetController(LOBBY)->OnSet({});
    Seconds(1);
    int sent = 0;
    {
        // Stands in for the server's reply to this one request for as long as the block lasts. It
        // must read the fields in the order in which they were sent, the target first and then the
        // deck, and it refuses so that no battle begins.
        Answer refusal(PacketProtocol::ECLIENTINTER::CI_Guild_PVP_Start, Answer::RESULT,
                       [&](Account&, InPacket& request, OutPacket&) {
                           EXPECT_EQ(request.Decode4(), target) << "not who was attacked before";
                           sent = Read<DeckData>(request)->nKey;
                           Refuse();
                       });
        Press("YesButton");
        ExpectTold(Refusal::INVALID);
    }
    EXPECT_EQ(sent, 70000);

    ComeBackToWar();
    Press("NoButton");
    // Giving up clears the time of the attack, and that ends the offer: the next visit brings no
    // question. The attack itself is not handed back, as the count stays at 2.
    EXPECT_EQ(CombatantsOf(ENEMY).GetData(target)->nLastOtherAttackerBattleTime, 0);
    ComeBackToWar();
    EXPECT_FALSE(IsOpen("OpTypedPopup"));
    EXPECT_EQ(Own().nGuildPVPAttackCount, 2);
}

TEST_F(GuildWarScreens, BothSidesRefuseAnAttackThatMayNotBe) {
    using Spoil = std::function<void(Account&, Combatant & target)>;
    // Each row breaks one condition in the server's account and names the message expected from
    // the menu and from the server. They differ in the third row, where the enemy has no health
    // left.
    const struct {
        Spoil spoil;
        int byClient, byServer;
    } cases[] = {
        {[](Account& player, Combatant&) { player.Part<Combatant>().nGuildPVPAttackCount = 0; }, 22220,
         22220},
        {[](Account& player, Combatant& target) {
             BeginAttack(player, *player.Part<GuildWar>().others[0], target, Now());
         },
         22222, 22222},
        {[](Account&, Combatant& target) { target.nAllTotalHPGauge = 0; }, 22213, 22223},
        {[](Account& player, Combatant&) { player.Part<Combatant>().nGuildWarKey = 1; }, 22219, 22219},
    };
    EnterWar();
    Press("StartButton");
    int csn = Target().nCSN;
    DeckData team;
    // Takes a hero who is already set for the defence, which the server must refuse. The same team
    // is used in the loop below, so the reasons tested there have to be found before the team is
    // looked at.
    team.aSlotHero[0].nSlotHSN = Own().sHeroData->Datas.begin()->first;
    SendPacket_GuildPVPStart(csn, team, 0, false);
    ExpectTold(Refusal::INVALID);  // a defender
    SendPacket_GuildPVPStart(csn, DeckData(), 0, false);
    ExpectTold(Refusal::INVALID);  // nobody

    for (auto& each : cases) {
        SSSceneManager::CloseAllPopUp();
        // The loop itself undoes no spoil, so a later row comes on top of the earlier ones and its
        // message has to win over theirs.
        OnServer([&](Account& player) { each.spoil(player, *FindCombatant(player, csn)); });
        // The client must learn of the spoiled state before its own check can find it, so the war
        // and the details of the target are asked for anew. The request sent afterwards skips that
        // check and tries the server's.
        SendPacket_GuildPVP_SyncData(0, 0);
        AwaitReply();
        SendPacket_GuildPVPDetailUserInfo(0, 0, csn, WAR, false);
        Press("AttackButton");
        ExpectTold(each.byClient);
        SendPacket_GuildPVPStart(csn, team, 0, false);
        ExpectTold(each.byServer);
    }
}

TEST_F(GuildWarScreens, ANewcomerSetsADefenceAndGoesThroughThePhases) {
    // Without a war, a deck or a record as a combatant, the player is like someone who has just
    // joined.
    EnterWar([](Account& player) {
        AtPeace(player);
        player.Part<GuildPVPDeckDatas>().Datas.Clear();
        player.Part<Combatant>() = Combatant();
    });
    EXPECT_TRUE(IsShown("War_0/None"));
    FindEnemy();
    // Nine others have entered. The player is added once his defence is saved, and the same text
    // then shows 10.
    EXPECT_EQ(Text("Own/Entrants/Amount"), "9");
    EXPECT_FALSE(IsShown("SideButton"));

    Press("DefenceButton");
    for (auto step :
         {"HeroItem_000", "Own_3/HexButton", "TowersTab", "Towers/HeroItem_001", "Own_11/HexButton",
          "TowerButton", "LevelUpButton", "ZiVuriPopup_GuildPVP_Tower/CloseButton"})
        Press(step);
    EXPECT_EQ(Text("TowerButton/Text"), "Towers Lv.2");
    EXPECT_EQ(Text("SlotTower_0/Level"), "Lv.2");
    Press("OkButton");
    // A copy, as it is sent again in the next phase, when the client's own deck may have been
    // replaced.
    const GuildPVPDeckData saved =
        *Own().mGuildPVPDeckData->GetData(_tagDEFAULT::GUILD_PVP_DEFENSE_DECK_INDEX);
    // The hero was put on hex 3 and the tower on hex 11, and the places that were not filled stay
    // 0.
    EXPECT_EQ(saved.aSlotHeroPos, (std::array{3, 0, 0, 0}));
    EXPECT_EQ(std::pair(saved.aSlotTowerID, saved.aSlotTowerPos),
              std::pair(std::array{4, 0}, std::array{11, 0}));
    Press("BackButton");
    EXPECT_EQ(Text("Own/Entrants/Amount"), "10");

    ToNextPhase();
    EXPECT_EQ(Text("Phase/Status"), "Manning the forts");
    EXPECT_FALSE(IsShown("DefenceButton"));
    SendPacket_GuildPVPDeck(saved);
    ExpectTold(22237);
    // A request is held up on its way while the phase changes, so the client passes the boundary
    // with an answer still outstanding. Once the line is free again it has to catch up with the
    // status that the server holds.
    line.toServer.isHeld = true;
    SendPacket_FriendHeroList();
    ToNextPhase();
    line.toServer.isHeld = false;
    Seconds(2);
    EXPECT_EQ(GuildOf(OWN).eRewardStatus, _tagGUILDPVPREWARDSTATUS::HERO_DECK_FIX) << "as the server has it";
    EXPECT_EQ(Text("Fort_000/Plate/Name"), "1. " + CombatantsOf(ENEMY).Datas[0]->sUserName);
    EXPECT_TRUE(IsShown("StartButton"));

    // In five hours the other members have fought on both sides. The records of each side must add
    // up to its total, and a sum above zero shows that there was something to add.
    PassTime(5 * AN_HOUR);
    SendPacket_GuildPVP_SyncData(0, 0);
    Press("ReportButton");
    for (int side : {OWN, ENEMY}) {
        int sum = 0;
        for (auto& member : CombatantsOf(side).Datas)
            sum += UserData::lGuildPVPBattleRecordDatas->GetUserData(member->nCSN).totalGetScore;
        EXPECT_GT(sum, 0);
        EXPECT_EQ(sum, GuildOf(side).nTotalGetScore);
    }
}

TEST_F(GuildWarScreens, TheServerRefusesAnUnsoundDefence) {
    GoHome("advanced", AtPeace);
    const GuildPVPDeckData sound =
        *Own().mGuildPVPDeckData->GetData(_tagDEFAULT::GUILD_PVP_DEFENSE_DECK_INDEX);
    using Spoil = void (*)(GuildPVPDeckData&);
    // Each entry spoils a fresh copy in one respect: no hero, the same hero twice, an unknown
    // hero, two on one hex, a hex out of bounds, a wrong tower, or the key of the fixed deck. The
    // towers are cleared along with hex 10, so that no tower can be the reason for that refusal.
    for (Spoil spoil : std::initializer_list<Spoil>{
             [](auto& deck) { deck.aSlotHeroHSN = {}; },
             [](auto& deck) { deck.aSlotHeroHSN[1] = deck.aSlotHeroHSN[0]; },
             [](auto& deck) { deck.aSlotHeroHSN[1] = 987654; },
             [](auto& deck) { deck.aSlotHeroPos[1] = deck.aSlotHeroPos[0]; },
             [](auto& deck) { deck.aSlotTowerID = {}, deck.aSlotHeroPos[1] = 10; },
             [](auto& deck) { deck.aSlotTowerID[0] = 1; },
             [](auto& deck) { deck.nKey = _tagDEFAULT::GUILD_PVP_FIXED_DECK_INDEX; }}) {
        GuildPVPDeckData deck = sound;
        spoil(deck);
        SendPacket_GuildPVPDeck(deck);
        ExpectTold(Refusal::INVALID);
    }
    // The unspoiled deck must pass, or the refusals above might have had a cause common to them
    // all.
    SendPacket_GuildPVPDeck(sound);
    EXPECT_TRUE(AwaitReply());
    ExpectFreshLoginAgrees();
}

TEST_F(GuildWarScreens, ASearchIsStoppedAndBeginsByItself) {
    EnterWar(AtPeace);
    Press("FindButton");
    Press("WarButton");
    Press("FindButton");
    // The same button that began the search has stopped it, and until the waiting time is over the
    // server refuses a new one.
    EXPECT_EQ(WarRules::Phase().status, WAIT_CANCEL);
    SendPacket_GuildPVPMatching();
    ExpectTold(22229);
    ToNextPhase();
    if (!IsOpen(FIND_POPUP)) Press("WarButton");
    Press("AutoButton");
    EXPECT_TRUE(IsShown("AutoButton/On"));
    // The second press comes about a second and a half after the first, so it is ignored and the
    // switch stays on. FindButton is not pressed again: the search found below was begun by the
    // switch.
    Press("AutoButton");
    EXPECT_TRUE(IsShown("AutoButton/On")) << "not twice within ten seconds";
    Press("CloseButton");
    Press("WarButton");
    EXPECT_EQ(WarRules::Phase().status, FIND);
    ExpectFreshLoginAgrees();
}

TEST_F(GuildWarScreens, AMemberCanAttackOnEverySecondVisitHoweverSeldomHeComes) {
    GoHome("ordinary");
    EnterGuild();
    for (auto step :
         {"WarButton", "DefenceButton", "HeroItem_000", "Own_3/HexButton", "OkButton", "BackButton"})
        Press(step);
    bool isAtWar = false;
    // A visit at war is followed by one at peace, whatever the days between: the first finds
    // StartButton, the second does not, and the eleventh does again.
    for (int days : {1, 1, 1, 1, 1, 2, 2, 3, 3, 7, 7}) {
        PassTime(days * A_DAY);
        ComeBackToWar();
        ClosePopups();
        isAtWar = !isAtWar;
        EXPECT_EQ(IsShown("StartButton"), isAtWar) << "after " << days << " days";
    }
}

TEST_F(GuildWarScreens, AMemberWhoWaitsWhileTheArmiesRestSeesTheNextSearchBegin) {
    constexpr int BEFORE_THE_END = 10 * A_MINUTE;
    // The change of phase is met once with the popup of the search open and once with the lobby
    // open. Both must end in the popup with the lobby gone.
    for (std::string waitsIn : {FIND_POPUP, LOBBY}) {
        GoHome("advanced", [](Account& player) {
            OwnGuild(player).GetGuildMemberData(Character(player).CSN)->Authority =
                _tagGUILDAUTHORITY::NORMAL;
        });
        // Start plus the length of the war, less ten minutes and less the present time, leaves the
        // clock ten minutes before the end, in the last waiting phase.
        PassTime(GuildOf(OWN).tStartTime + Tuning("c_guildwar_alltime") - BEFORE_THE_END - Now());
        EnterGuild();
        Press("WarButton");
        if (waitsIn == LOBBY) Press("FindButton");
        EXPECT_TRUE(IsOpen(waitsIn));
        EXPECT_EQ(WarRules::Phase().status, WAR_CALCULATE_WAIT);
        ToNextPhase();
        EXPECT_EQ(WarRules::Phase().status, FIND) << waitsIn;
        EXPECT_TRUE(IsOpen(FIND_POPUP)) << waitsIn;
        Seconds(1);
        EXPECT_FALSE(IsOpen(LOBBY)) << "without a war";
    }
}

TEST_F(GuildWarScreens, TheNextSearchComesUpOnlyOnceTheChatIsClosed) {
    constexpr char CHAT[] = "ZiVuriPopup_Chatting";
    GoHome("advanced", [](Account& player) {
        OwnGuild(player).GetGuildMemberData(Character(player).CSN)->Authority = _tagGUILDAUTHORITY::NORMAL;
    });
    PassTime(GuildOf(OWN).tStartTime + Tuning("c_guildwar_alltime") - A_MINUTE - Now());
    EnterGuild();
    Press("WarButton");
    Press("FindButton");
    Press("ChatButton");
    // The phase changes while the chat is on top. The popup has to wait and not cover it, yet must
    // not be lost, as it appears after going back.
    ToNextPhase();
    Seconds(2);
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), CHAT);
    Back();
    Seconds(3);
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), FIND_POPUP);
    EXPECT_EQ(WarRules::Phase().status, FIND);
}

TEST_F(GuildWarScreens, AMemberSearchesOnlyWhileTheOfficersAreAway) {
    GoHome("advanced", [](Account& player) {
        AtPeace(player);
        OwnGuild(player).GetGuildMemberData(Character(player).CSN)->Authority = _tagGUILDAUTHORITY::NORMAL;
    });
    EnterGuild();
    SSSceneManager::PopUp(FIND_POPUP);  // by itself: a look at the war would begin the search
    Seconds(1.5f);
    // The button is dead for a plain member, and the request sent past it is refused by the server
    // as well.
    EXPECT_FALSE(Find("FindButton")->Get<Button>()->IsInteractable());
    SendPacket_GuildPVPMatching();
    ExpectTold(GuildRefusal::RANK_TOO_LOW);

    // Moves the last login of each member four days back. It is done on both sides, since the
    // client decides by its copy whether the button works and the server decides by its own.
    auto sendAway = [](GuildData& guild) {
        for (auto& [csn, member] : guild.dMemberDatas->Datas) member->LoginDate -= 4 * A_DAY;
    };
    sendAway(*UserData::sGuildData);
    OnServer([&](Account& player) { sendAway(OwnGuild(player)); });
    Press("FindButton");
    EXPECT_EQ(WarRules::Phase().status, FIND);
    // The absence of the officers lets a member begin a search but not stop one.
    SendPacket_GuildPVPCancelMatching();
    ExpectTold(GuildRefusal::RANK_TOO_LOW);
}

TEST_F(GuildWarScreens, ClicksOnATowersPriceDoNotPayForTheNextLevelToo) {
    EnterWar([](Account& player) {
        // 5000 points are granted so that a second level could be paid for. If the quick clicks
        // raise nothing more, it is not for lack of points.
        player.Part<Combatant>().nAttackTowerLevel = 1;
        Grant(player, _tagITEMID::GUILDPOINT, 5000);
    });
    SSSceneManager::PopUp("ZiVuriPopup_GuildPVP_Tower", List{_tagGUILDTOWERTYPE::ATTACK, true});
    TapWhenReady("LevelUpButton");
    ClickOn(2, 0.25f);
    EXPECT_EQ(Own().nAttackTowerLevel, 2);
    Press("LevelUpButton");
    EXPECT_EQ(Own().nAttackTowerLevel, 3);
}

TEST_F(GuildWarScreens, ATowerRisesInItsPhaseForPointsUpToItsBest) {
    EnterWar([](Account& player) {
        player.Part<Combatant>().nAttackTowerLevel = 4;
        // Pays away all but 1599 points, which is too little for the next level, so the refusal by
        // the menu can be seen before more are granted.
        Pay(player, _tagITEMID::GUILDPOINT, AmountOf(player, _tagITEMID::GUILDPOINT) - 1599);
    });
    // The tower of defence is out of its phase here. The menu and the server must both say so,
    // with the same message.
    SSSceneManager::PopUp("ZiVuriPopup_GuildPVP_Tower", List{_tagGUILDTOWERTYPE::DEFENSE, true});
    Press("LevelUpButton");
    ExpectTold(22237);
    SendPacket_GuildPVPTowerLevelUp(0, 0, _tagGUILDTOWERTYPE::DEFENSE, 1);
    ExpectTold(22237);
    Press("CloseButton");

    SSSceneManager::PopUp("ZiVuriPopup_GuildPVP_Tower", List{_tagGUILDTOWERTYPE::ATTACK, true});
    Press("LevelUpButton");
    ExpectTold(20767);
    OnServer([](Account& player) { Grant(player, _tagITEMID::GUILDPOINT, 5000); });
    // Sent directly, because the points were granted on the server and the client has not been
    // told of them. Level 4 becomes 5, the highest.
    SendPacket_GuildPVPTowerLevelUp(0, 0, _tagGUILDTOWERTYPE::ATTACK, 1);
    Seconds(2);
    EXPECT_EQ(Text("Tower_000/Level"), "MAX");
    EXPECT_FALSE(IsShown("LevelUpButton/Price"));
    SendPacket_GuildPVPTowerLevelUp(0, 0, _tagGUILDTOWERTYPE::ATTACK, 1);
    ExpectTold(Refusal::LIMIT_REACHED);
    // A level beyond the highest is brought down to it: asking for 9 gives the skill of level 5.
    EXPECT_EQ(GuardTowers::Skills(1, 9).now->excelData.skill_lv, 5);
}

TEST(WarRecommendation, IsTheNearestElseAWeakerOneElseTheLast) {
    constexpr int BEATEN = -1;
    // With 100 of one's own and a margin of 10, the powers 110, 104 and 97 are near and 97 is
    // nearest, so the answer is 2. For 105 and 95 the first wins the tie. With 130, 80 and 70 none
    // is near and 80 is taken as the weaker one. If only stronger ones stand, the last of them is
    // named with false.
    const struct {
        std::vector<int> powers;  // negative: beaten
        int own;
        WarRules::Recommendation expected;
    } cases[] = {
        {{110, 104, 97, 60}, 100, {2, true}},
        {{105, 95}, 100, {0, true}},
        {{110, 100 * BEATEN}, 100, {0, true}},
        {{130, 80, 70}, 100, {1, true}},
        {{130, 120, 90 * BEATEN}, 100, {1, false}},
        {{100 * BEATEN}, 100, {}},
        {{5}, 0, {}},
    };
    for (auto& each : cases) {
        GuildPVPSimpleUserDatas enemies;
        // The sign of the power carries the health into the list: a beaten enemy keeps his power
        // but has a gauge of 0, and one still standing has 1.
        for (int power : each.powers) {
            auto& enemy = enemies.Datas.emplace_back(New<GuildPVPSimpleUserData>());
            enemy->nTotalPower = std::abs(power);
            enemy->nAllTotalHPGauge = power > 0;
        }
        EXPECT_EQ(WarRules::Recommend(enemies, each.own, 10), each.expected) << &each - cases;
    }
}

}  // namespace
