/*
 * Plays the raid bosses, the guild's raid and the guild's dungeons through the client's screens
 * and requests, against a sandbox server whose account the tests can edit. A test goes home,
 * starts a fight by request or by taps, waits for the arrangement of heroes, ends the fight or
 * lets it run, and then compares screen texts, the client's state in UserData and the server's
 * account. Several tests break a fight off and log in again to see what the server still
 * remembers. What OnServer changes is set before the login, entry or request that has to meet it,
 * so the order of these steps matters.
 */
#include "battle/end/BattleEnd.h"
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/hud/controls/BattleExits.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Format.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "framework/values/TextHelpers.h"
#include "menus/arena/parts/ArenaSide.h"
#include "net/requests/arena/ArenaRequests.h"
#include "net/requests/guild/GuildLifeRequests.h"
#include "net/requests/guild/GuildMemberRequests.h"
#include "net/requests/guild/GuildRaidRequests.h"
#include "net/requests/guild/MyGuildRequests.h"
#include "net/requests/stage/BossRaidRequests.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/event/GMEventType.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/GameResult.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"
#include "util/guild/GuildDungeons.h"
#include "util/guild/GuildRaidBoss.h"
#include "util/hero/InstantHero.h"
#include "util/stage/BossRaids.h"
#include "util/stage/StageQueries.h"

using PreLocalStatus::g_SelectStageInfo;

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "engine/screen/controls/Button.h"
#include "menus/raid/dungeon/GuildDungeonReport.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/quest/QuestRewards.h"
#include "net/requests/shop/ShopRequests.h"
#include "sandbox/account/Character.h"
#include "sandbox/guild/GuildRaid.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/item/Grant.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/stage/Battles.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/account/CharacterData.h"
#include "state/account/SessionChoices.h"
#include "state/account/UserInfo.h"
#include "state/event/MiniGameData.h"
#include "state/guild/GuildData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroUnitData.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/LastBattleData.h"
#include "tests/menus/adventure/AdventureTest.h"

using namespace NetworkManager;

/// Tests begin on a Friday, seven hours before midnight.
class RaidScreens : public AdventureTest {
protected:
    static constexpr char RAID_LOBBY[] = "ZiVuriScreen_GuildRaid_Lobby",
                          DUNGEON[] = "ZiVuriScreen_Guild_Dungeon";

    /// A popup that comes a moment later is closed, too.
    void GoTo(const char* scene) {
        auto isThere = [&] { return SSSceneManager::GetTopSceneName() == scene; };
        do {
            // The scene is checked again a second after it was reached, and the loop repeats if
            // something has opened on top of it by then. A recorded failure ends the loop, which
            // could otherwise run for ever.
            GoOnUntil(isThere);
            Seconds(1);
        } while (!isThere() && !HasFailure());
    }
    /// The client has been ended, perhaps in a battle, and is started anew.
    void ComeBack() {
        // The battle is left without being ended, so no result is reported and the server still
        // holds it as unfinished. The login comes after leaving, so that the client's state is
        // filled anew with no battle running.
        Doors::LeaveAnyway([] { SSSceneManager::Screen("ZiVuriScreen02"); });
        Seconds(1);
        LogInAgain();
    }
    void EnterByGuild(const char* door, const char* scene) {
        TapWhenReady("GuildButton");
        Seconds(2);
        GoTo("ZiVuriScreen_Guild_Lobby");
        TapWhenReady(door);
        AwaitScene(scene);
        Seconds(1);
    }

    /// Of the strongest kinds, from that place among them on.
    static Ptr<DeckData> Team(int stage, size_t count, size_t first = 0) {
        // Fills a copy of the stage's stored deck, so that the player's own deck is not rearranged
        // by a test. A hero counts only if no earlier one had the same HeroID, and the first kinds
        // are passed over. Team(stage, 4, 3) skips kinds 1 to 3 and puts kinds 4 to 7 into slots 0
        // to 3. With too few kinds the last slots stay empty.
        Ptr<DeckData> deck =
            new DeckData(*UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(stage));
        deck->aSlotHero = {};
        std::set<int> kinds;
        for (auto& [hsn, hero] : UserData::dHeroDatas->Datas)
            if (kinds.size() < first + count && kinds.insert(hero->HeroID).second && kinds.size() > first)
                deck->aSlotHero[kinds.size() - first - 1].nSlotHSN = hsn;
        return deck;
    }
    void AwaitArrangement() {
        // The start button stands for a battle that was accepted and has loaded, so this wait also
        // proves that the request before it was not refused.
        Until([&] { return IsShown("BattleStartButton"); }, 60);
    }
    void FightToResult() {
        GoOnUntil([&] { return IsShown("ContinueButton"); });
        Seconds(3);
    }
    void GiveUp() {
        // Ending the game needs a battle that has loaded, hence the wait before it. The result is
        // then reached in the same way as after a real fight.
        AwaitArrangement();
        BattleEnd::EndGame(_tagGAME_RESULT_TYPE::LOSE, true);
        FightToResult();
    }
    void ContinueTo(const char* scene) {
        Tap("ContinueButton");
        GoTo(scene);
    }
    // Reads the client's copy, not the server's, so it shows a change made with OnServer only
    // after the client has fetched it.
    static Ptr<GuildRaidData> Raid(int stage) { return UserData::dMyGuildRaidDatas->GetData(stage); }
    static int Tickets() { return UserData::myUserInfo->MyPoint_GuildRaidTicket; }
};

TEST_F(RaidScreens, EveryBossOfTheRaidIsFoughtIntoItsRageAndPaysByItsGrade) {
    GoHome();
    for (int element = 1; element <= BossRaids::ELEMENTS; ++element) {
        SCOPED_TRACE(element);
        int stage = BossRaids::ROOT_AREA + element, points = UserData::myUserInfo->MyPoint_BossRaid;
        // Heroes who have fought are barred from further boss raids, so the record of them is
        // cleared to let the same six strongest meet each boss.
        OnServer([](Account& player) { player.Part<BossRaidDeckUseDatas>().Datas.Clear(); });
        SendPacket_BossRaidStartDungeon(stage, 0, *Team(stage, 6));
        FightToResult();
        // The phase index must have moved off the boss's 5000 + element * 100, which is 5100 for
        // element 1 and 5200 for element 2. That shows the fight went on into another phase.
        EXPECT_NE(PlayerManager::GetInstance()->GetBossRaid()->m_sInstantHero->m_nPhase_index,
                  5000 + element * 100);

        // The report belongs to the battle, so the score is read before ContinueTo leaves it.
        int score = GameManager::GetInstance()->m_sBattleReportData->GetTotalScore();
        EXPECT_GT(score, 10'000);
        EXPECT_EQ(Text("Sum/Score"), UtilFunction::GetNumberComma(score));
        // At least, not exactly: an earlier fight may have left a better score than this one.
        EXPECT_GE(UserData::dBossRaidDungeonDatas->GetData(element)->nDungeonBestScore, score);
        // The pay is ten points for each step of the grade index, so a score in grade 3 has to add
        // 30. The points were read before the request, so only this fight's gain is compared.
        EXPECT_EQ(UserData::myUserInfo->MyPoint_BossRaid - points,
                  BossRaids::GradeOfScore(element, score)->excelData.raidboss_grade_index * 10);
        ContinueTo("ZiVuriScreen_BossRaid_Dungeon");
        EXPECT_EQ(g_SelectStageInfo->nStageIndex, stage);
    }
    // Each fight has cost one ticket, and one round of all the bosses uses up the day's tickets.
    EXPECT_EQ(UserData::myUserInfo->MyPoint_BossRaidTicket, 0);
    ExpectFreshLoginAgrees();
}

TEST_F(RaidScreens, ABossRaidTakesFreshHeroesAndEnoughOfThem) {
    constexpr int STAGE = 120002;
    GoHome();
    // Three heroes are one too few. The refusal opens a message, which has to be closed before the
    // next request.
    SendPacket_BossRaidStartDungeon(STAGE, 0, *Team(STAGE, 3));
    EXPECT_FALSE(AwaitReply());
    TapWhenReady("OkButton");
    SendPacket_BossRaidStartDungeon(STAGE, 0, *Team(STAGE, 4));
    GiveUp();
    Back();
    AwaitScene("ZiVuriScreen_BossRaid_Dungeon");
    // Kinds 4 to 7 are sent after kinds 1 to 4 have fought. The one they share, kind 4, is enough
    // for a refusal.
    SendPacket_BossRaidStartDungeon(STAGE, 0, *Team(STAGE, 4, 3));
    EXPECT_FALSE(AwaitReply());
    // Of three requests only the accepted one has cost a ticket: 5 - 1 = 4.
    EXPECT_EQ(UserData::myUserInfo->MyPoint_BossRaidTicket, 4);
    ExpectFreshLoginAgrees();
}

TEST_F(RaidScreens, WhomTheBossRaidOpensForSendsHisFourBest) {
    constexpr int OPENS = 100706, STAGE = 120002;
    constexpr size_t FOUR = 4;
    GoHome("ordinary", [](Account& player) {
        // The raid is opened by clearing this stage on an account that would not have it
        // otherwise, so the way through the menus is tested from its beginning.
        ClearStage(player, OPENS);
        Character(player).sMinGameData->nMiniGameRewardID = 0;  // its cards would come first
    });
    std::vector<Ptr<HeroData>> heroes;
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas) heroes.push_back(hero);
    // Sorted by level from the highest down. The sort is stable, so heroes of equal level keep the
    // order in which the client holds them.
    std::ranges::stable_sort(heroes, std::greater(), [](auto& hero) { return hero->Level; });
    OpenStartOf(STAGE);
    // The place of a hero in the list need not match the sorted order, so each is looked up by HSN
    // and tapped by its slot number, padded to three digits: 7 becomes HeroItem_007. Taking the
    // first four requires that the account has at least four heroes.
    for (auto& hero : std::span(heroes).first(FOUR))
        TapWhenReady(
            Format("HeroItem_{0:D3}", Find(START)->FindIn<HeroItemList>()->Find(hero->HSN)->slotSeqNo));
    TapWhenReady("StartButton");
    FightToResult();
    EXPECT_NE(Text("Sum/Score"), "0");
    // The server's answer must have marked exactly the four who were sent as used.
    EXPECT_EQ(UserData::dBossRaidDeckUseDatas->Datas.Count(), 4);
    ExpectFreshLoginAgrees();
}

TEST_F(RaidScreens, AFightOfYesterdayThatIsGoneOnWithLeavesTodaysHeroesFresh) {
    constexpr int STAGE = 120002, GO_ON = 20332;
    GoHome();
    SendPacket_BossRaidStartDungeon(STAGE, 0, *Team(STAGE, 4));
    AwaitArrangement();
    // The day changes while the fight is still open, and only then does the client log in again.
    // The fight is therefore resumed on a later day than it was begun.
    PassTime(A_DAY);
    ComeBack();
    SSSceneManager::AddScreen("ZiVuriScreen_Area");
    Until([&] { return IsTold(GO_ON); });
    TapWhenReady("YesButton");
    GiveUp();
    ContinueTo("ZiVuriScreen_BossRaid_Dungeon");
    ExpectFreshLoginAgrees();
    // The same four heroes are sent as yesterday. Had the resumed fight marked them as used today,
    // the request would be refused and the arrangement in GiveUp would never come.
    SendPacket_BossRaidStartDungeon(STAGE, 0, *Team(STAGE, 4));
    GiveUp();
    ExpectFreshLoginAgrees();
}

TEST_F(RaidScreens, APracticeFightOfTheGuildSaysSoToTheEnd) {
    GoHome();
    EnterByGuild("RaidButton", RAID_LOBBY);
    // One hero is enough here, unlike in the boss raid, which wants four.
    for (auto button : {"Stage_1/AttackButton", "PracticeButton", "HeroItem_001", "StartButton"})
        TapWhenReady(button);
    GiveUp();
    EXPECT_TRUE(Text("Place/StageName").ends_with("Practice")) << Text("Place/StageName");
    ContinueTo(RAID_LOBBY);
    // All three tickets are still there, since practice takes none, even when it is lost.
    EXPECT_EQ(Text("Guild/Tickets"), "3/3");
}

TEST_F(RaidScreens, PracticeCostsNothingAndLeavesNoRecord) {
    GoHome();
    OpenStartOf(120005);
    Tap("PracticeButton");
    for (auto hero : {"HeroItem_001", "HeroItem_002", "HeroItem_003", "HeroItem_004"}) TapWhenReady(hero);
    TapWhenReady("StartButton");
    FightToResult();
    // The fight did score, so the best of 0 that is checked below shows that the score was not
    // recorded, not that there was none.
    EXPECT_NE(Text("Sum/Score"), "0");
    ContinueTo("ZiVuriScreen_BossRaid_Dungeon");
    EXPECT_EQ(Text("Record/Best"), "0");
    EXPECT_EQ(UserData::myUserInfo->MyPoint_BossRaidTicket, 5);
    ExpectFreshLoginAgrees();
}

TEST_F(RaidScreens, ARaidThatWasBrokenOffCountsWhateverWasPractisedMeanwhile) {
    constexpr int STAGE = 120002;
    GoHome();
    SendPacket_BossRaidStartDungeon(STAGE, 0, *Team(STAGE, 6));
    // Only the start of the battle is awaited, not the arrangement, so the fight is broken off as
    // early as possible.
    GoOnUntil([] { return GameManager::GetInstance() != nullptr; });
    Seconds(2);
    SSSceneManager::Screen("ZiVuriScreen02");
    Seconds(2);
    LogInAgain();  // as if the client had ended
    OpenStartOf(120005);
    // Practice is chosen for another boss and left again without a fight. If that choice clung to
    // the client, the resumed raid would be treated as practice and leave no record.
    Tap("PracticeButton");
    Back();
    Seconds(2);
    SSSceneManager::AddScreen("ZiVuriScreen_Area", List{true});
    Until([&] { return IsTold(20332); });
    Seconds(1);
    Tap("YesButton");
    FightToResult();
    // The record is kept by element, and stage 120002 is the boss of element 2.
    EXPECT_GT(UserData::dBossRaidDungeonDatas->GetData(2)->nDungeonBestScore, 0);
    // A stage index of 0 means that no battle is waiting any more, so the raid cannot be offered a
    // second time.
    OnServer([](Account& player) { EXPECT_EQ(UnfinishedBattle(player).StageIndex, 0); });
    ExpectFreshLoginAgrees();
}

TEST_F(RaidScreens, TheArrowsPassOverBossesThatAreShut) {
    GoHome();
    // With a start volume of 0 an area is shut. From 120002 the left arrow passes over 120001,
    // wraps round to 120005, passes over that too and stops at 120004.
    for (int area : {120001, 120005}) Edit<DataStage_AreaBase>(area).excelData.start_stage_vol = 0;
    Screen("ZiVuriScreen_BossRaid_Dungeon", 120002);
    TapWhenReady("PreviousButton");
    Frames(2);
    EXPECT_EQ(g_SelectStageInfo->nStageIndex, 120004);
    // Now all five are shut, also the one on show. The search must still come to an end, and it
    // leaves the player where he is.
    for (int area : {120002, 120003, 120004}) Edit<DataStage_AreaBase>(area).excelData.start_stage_vol = 0;
    TapWhenReady("NextButton");
    Frames(2);
    EXPECT_EQ(g_SelectStageInfo->nStageIndex, 120004);
}

TEST_F(RaidScreens, AGuildsBossKeepsItsWounds) {
    GoHome();
    EnterByGuild("RaidButton", RAID_LOBBY);
    for (int stage = 160001; stage <= 160003; ++stage) {
        SCOPED_TRACE(stage);
        GuildRaidBoss boss(UtilFunction::GetGuildRaidBossHeroUnitData(stage));
        // Each boss gets its own pair, as a hero is used up by one raid fight: 160001 gives (1 -
        // 1) * 2 = 0, so kinds 1 and 2; 160002 gives kinds 3 and 4; 160003 gives kinds 5 and 6.
        SendPacket_GuildRaid_StartStage(stage, *Team(stage, 2, static_cast<size_t>(stage % 10 - 1) * 2));
        AwaitArrangement();
        InstantHero& fighting = *PlayerManager::GetInstance()->GetHeroBySlot(false, 0)->m_sInstantHero;
        int before = fighting.m_nCurHP;
        // The boss must enter with what earlier fights have left of it, not with full health.
        EXPECT_EQ(before, boss.HealthLeft(Raid(stage)));
        FightToResult();

        // Taken from the result while the battle still exists. The same text is then expected on
        // the result screen and, after the lobby has been reached, on the boss's entry there.
        int left = GameManager::GetInstance()->m_sBattleResultData->aMonsterHeroData->aUnitDatas[0]->nEndHP;
        std::string health = Format("{0:#,0} / {1:#,0}", left, boss.maxHP);
        EXPECT_LT(left, before);
        EXPECT_EQ(Text("Boss/Health"), health);
        ContinueTo(RAID_LOBBY);
        EXPECT_EQ(Text(Format("Stage_{0}/Health", stage % 10)), health);
    }
    EXPECT_EQ(Text("Guild/Tickets"), "0/3");
    // Kinds 7 and 8 have not fought yet, so the missing ticket is what is left to refuse them.
    SendPacket_GuildRaid_StartStage(160001, *Team(160001, 2, 6));
    EXPECT_FALSE(AwaitReply());
    ExpectFreshLoginAgrees();
}

TEST_F(RaidScreens, TheLastBlowOnTheLastBossBringsStrongerOnes) {
    constexpr int STAGE = 160003;
    GoHome("advanced", [](Account& player) {
        for (auto& [index, stage] : player.Part<GuildRaid>().stages->Datas) {
            // Each boss but the last is marked as fallen, and the scores are set to zero so that
            // the guild starts without a rank.
            stage->nIsClear = index != STAGE;
            stage->nScore = 0;
        }
    });
    int health = GuildRaidBoss(UtilFunction::GetGuildRaidBossHeroUnitData(STAGE)).maxHP;
    // Leaves the last boss with 100 health, so that one fight is sure to be the last blow. This is
    // set before the lobby is entered, so that the client sees the wound.
    OnServer(
        [=](Account& player) { player.Part<GuildRaid>().stages->GetData(STAGE)->nDamage = health - 100; });
    EnterByGuild("RaidButton", RAID_LOBBY);
    EXPECT_EQ(Text("Guild/Rank"), ResManagerMessage::GetMsg("GuildRaid_NoRank"));
    int crystals = UserData::myUserInfo->MyPoint_Cash;

    // 160000 is not one of the bosses, which begin at 160001. The refusal must use up neither the
    // heroes nor the chance to fight, as the same five are sent right after it.
    SendPacket_GuildRaid_StartStage(160000, *Team(STAGE, 5));
    EXPECT_FALSE(AwaitReply());
    TapWhenReady("OkButton");
    SendPacket_GuildRaid_StartStage(STAGE, *Team(STAGE, 5));
    FightToResult();
    EXPECT_TRUE(IsShown("Victory") && IsShown("Boss/Fallen"));
    EXPECT_NE(Text("Boss/Name").find("Lv.55"), std::string::npos);
    ContinueTo(RAID_LOBBY);
    EXPECT_EQ(Text("Guild/Progress"), "Wave 2");
    // The lobby is on show before its ranking is known, so the reply and two frames are awaited
    // before the rank is read.
    AwaitReply();
    Frames(2);
    EXPECT_NE(Text("Guild/Rank"), ResManagerMessage::GetMsg("GuildRaid_NoRank"));
    EXPECT_FALSE(IsShown("Fallen"));
    // The stage keeps its number but now points to another boss, one of the second wave.
    EXPECT_EQ(Raid(STAGE)->nInfoBossIndex, 402);
    EXPECT_EQ(UserData::myUserInfo->MyPoint_Cash, crystals + 30);
    ExpectFreshLoginAgrees();
}

TEST_F(RaidScreens, ABrokenOffRaidFightIsOfferedAgainForTheSameTicket) {
    constexpr int STAGE = 160001, GO_ON = 20332;
    GoHome();
    for (std::string answer : {"NoButton", "YesButton"}) {
        // The second fight sends kinds 3 and 4, because kinds 1 and 2 went into the fight that was
        // declined.
        SendPacket_GuildRaid_StartStage(STAGE, *Team(STAGE, 2, answer == "NoButton" ? 0 : 2));
        AwaitArrangement();
        ComeBack();
        SendPacket_GuildRaid_Enter();
        Until([&] { return IsTold(GO_ON); });
        TapWhenReady(answer);
        AwaitReply();
        Seconds(1);
        // Declining clears the waiting battle at once, while accepting keeps it until a result is
        // reported.
        EXPECT_EQ(UserData::sLastBattleData->StageIndex, answer == "NoButton" ? 0 : STAGE);
    }
    GiveUp();
    // Of three tickets each of the two starts has cost one: 3 - 2 = 1. Going on with the second
    // fight was free, and declining the first gave nothing back.
    EXPECT_EQ(Tickets(), 1);
}

TEST_F(RaidScreens, NoOtherBattleTakesThePlaceOfABrokenOffRaidFightUnasked) {
    constexpr int GO_ON = 20332, STORY = 110201, BOSS = 120002, GUILD_BOSS = 160001;
    GoHome();
    for (auto [raid, answer] : {std::pair{BOSS, "NoButton"},
                                {BOSS, "YesButton"},
                                {GUILD_BOSS, "NoButton"},
                                {GUILD_BOSS, "YesButton"}}) {
        SCOPED_TRACE(Format("{0}, {1}", raid, answer));
        // The same four heroes start a raid in each of the four rounds, so both records of used
        // heroes are emptied first.
        OnServer([](Account& player) {
            player.Part<BossRaidDeckUseDatas>().Datas.Clear();
            player.Part<GuildRaid>().usedHeroes->Datas.Clear();
        });
        if (raid == BOSS)
            SendPacket_BossRaidStartDungeon(raid, 0, *Team(raid, 4));
        else
            SendPacket_GuildRaid_StartStage(raid, *Team(raid, 4));
        AwaitArrangement();
        ComeBack();
        // A story stage is started while the raid waits. The question has to come before the story
        // battle, since that one would take the raid's place.
        OpenStartOf(STORY);
        TapWhenReady("StartButton");
        Until([&] { return IsTold(GO_ON); });
        TapWhenReady(answer);
        Until([] { return GameManager::GetInstance() != nullptr; });
        Seconds(3);
        // The answer is a plain character pointer, so it is compared as a string; otherwise two
        // addresses would be compared. No leads to the story stage, yes back to the raid.
        EXPECT_EQ(GameManager::GetInstance()->StageIndex(), answer == std::string("NoButton") ? STORY : raid);
        BattleEnd::EndGame(_tagGAME_RESULT_TYPE::LOSE, true);
        AwaitReply();
        OnServer([](Account& player) { EXPECT_EQ(UnfinishedBattle(player).StageIndex, 0); });
        ComeBack();
    }
}

/// Nothing of them is kept where a raid's fight waits.
TEST_F(RaidScreens, ABrokenOffRaidFightWaitsWhileOtherModesArePlayed) {
    constexpr int RAID = 160001, DUNGEON_STAGE = 800005;
    GoHome();
    SendPacket_GuildRaid_StartStage(RAID, *Team(RAID, 2));
    AwaitArrangement();
    ComeBack();
    SendPacket_ArenaMatchUserList();
    GoTo("ZiVuriScreen_Arena_Lobby");
    // The arena battle needs a chosen opponent, so the list is fetched and the third entry picked
    // before the battles begin.
    ChooseArenaOpponent(UserData::sArenaMatchUserDatas->Datas[2], 2);
    auto attackers = New<DeckData>(*Team(DUNGEON_STAGE, 4));
    attackers->nKey = _tagDEFAULT::ARENA_ATTACK_DECK_INDEX;
    const std::pair<const char*, std::function<void()>> battles[] = {
        {"arena", [&] { SendPacket_ArenaStart(0, *attackers); }},
        {"defence test", [&] { SendPacket_ArenaStartDefenseTest(*attackers); }},
        {"guild's dungeon", [&] { SendPacket_GuildStartDungeon(DUNGEON_STAGE, *Team(DUNGEON_STAGE, 5)); }},
        {"practice",
         [&] {
             // Practice against the very boss whose fight is waiting is the hardest case, as both
             // share one stage index.
             OpenStartOf(RAID);
             Tap("PracticeButton");
             for (auto hero : {"HeroItem_001", "StartButton"}) TapWhenReady(hero);
         }},
    };
    for (auto& [name, begin] : battles) {
        SCOPED_TRACE(name);
        begin();
        AwaitArrangement();
        BattleEnd::EndGame(_tagGAME_RESULT_TYPE::LOSE, true);
        AwaitReply();
        Seconds(3);
        Doors::LeaveAnyway([] { SSSceneManager::Screen("ZiVuriScreen02"); });
        Seconds(2);
        // Client and server are both asked after each battle, because either could have lost the
        // raid's place on its own.
        EXPECT_EQ(UserData::sLastBattleData->StageIndex, RAID);
        OnServer([=](Account& player) { EXPECT_EQ(UnfinishedBattle(player).StageIndex, RAID); });
    }
}

TEST_F(RaidScreens, ABrokenOffFightIsForgottenWhenItsBossHasFallen) {
    constexpr int STAGE = 160001, GO_ON = 20332;
    GoHome();
    SendPacket_GuildRaid_StartStage(STAGE, *Team(STAGE, 2));
    AwaitArrangement();
    // The boss falls while the player is away, as if by the blow of another member. Nothing is
    // left to go on with.
    OnServer([](Account& player) { player.Part<GuildRaid>().stages->GetData(STAGE)->nIsClear = 1; });
    ComeBack();
    SendPacket_GuildRaid_Enter();
    AwaitScene(RAID_LOBBY);
    // The reply is awaited first, as the question could still appear before it, and its absence
    // would then prove nothing.
    AwaitReply();
    EXPECT_FALSE(IsTold(GO_ON));
    EXPECT_EQ(UserData::sLastBattleData->StageIndex, 0);
    ExpectFreshLoginAgrees();
}

TEST_F(RaidScreens, AFightAfterOneThatCannotGoOnCostsATicketToo) {
    constexpr int STAGE = 160001, OTHER_STAGE = 160002, GO_ON = 20332;
    GoHome("advanced", [](Account& player) { Grant(player, _tagITEMID::GUILDRAIDBOSS_TICEKT); });
    SendPacket_GuildRaid_StartStage(STAGE, *Team(STAGE, 2));
    AwaitArrangement();
    OnServer([](Account& player) {
        // The day's free tickets are set as used up, so the granted one is the only ticket that
        // can pay for the next fight.
        player.Part<GuildRaid>().entries->GetData(STAGE)->nAttackCount = GuildRaidTicketsOfDay();
    });
    ComeBack();
    SendPacket_GuildRaid_Enter();
    Until([&] { return IsTold(GO_ON); });
    // The boss falls after the question has been asked but before it is answered. Yes is therefore
    // refused, and the message about it is closed with OK.
    OnServer([](Account& player) { player.Part<GuildRaid>().stages->GetData(STAGE)->nIsClear = 1; });
    TapWhenReady("YesButton");
    TapWhenReady("OkButton");

    OpenStartOf(OTHER_STAGE);
    for (auto path : {"HeroItem_005", "StartButton"}) TapWhenReady(path);
    AwaitArrangement();
    // The next fight must be paid for like a new one. If the failed attempt still counted as going
    // on, the granted ticket would be left over here.
    EXPECT_EQ(Tickets(), 0);
    EXPECT_EQ(AmountOwned(_tagITEMID::GUILDRAIDBOSS_TICEKT), 0);
}

TEST_F(RaidScreens, AFightThatOutlastsTheSeasonLeadsHome) {
    constexpr int STAGE = 160001, SEASON_IS_OVER = 22221;
    GoHome();
    int wounds = Raid(STAGE)->nDamage;
    UserData::m_bSaveIngameAuto = true;
    SendPacket_GuildRaid_StartStage(STAGE, *Team(STAGE, 1));
    AwaitArrangement();
    // The season is stopped on the server while the battle runs, so its report comes too late.
    OnServer([](Account& player) { StopEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID_RANKING); });
    FightToResult();
    // ContinueTo is not used, as the way does not lead to a lobby: the message comes first, and
    // its button leads home.
    Tap("ContinueButton");
    GoOnUntil([&] { return IsTold(SEASON_IS_OVER); });
    TapWhenReady("OkButton");
    AwaitScene("ZiVuriScreen02");
    EXPECT_EQ(Raid(STAGE)->nDamage, wounds);
}

TEST_F(RaidScreens, TheHallOfHonourKeepsWhatThePlayersGuildsHaveScored) {
    static constexpr int STAGE = 160001;
    constexpr int SEASON = 14 * A_DAY, FIRST_SCORE = 6'500'000, SECOND_SCORE = 7'000'000;
    // Plays one season for the guild the player is in at that moment: it sets the score on the
    // server, lets fourteen days pass and enters the raid again. The other bosses are set to 0, so
    // that the guild's total is exactly the given score.
    auto passSeasonWith = [&](int score) {
        SendPacket_GuildRaid_Enter();
        AwaitReply();
        OnServer([=](Account& player) {
            for (auto& [index, stage] : player.Part<GuildRaid>().stages->Datas)
                stage->nScore = index == STAGE ? score : 0;
        });
        PassTime(SEASON);
        LogInAgain();
        SendPacket_GuildRaid_Enter();
        AwaitReply();
    };
    GoHome();
    // The number is read before the player leaves, since UserData then holds the guild he founds.
    int joined = UserData::sGuildData->GuildSN;
    passSeasonWith(FIRST_SCORE);
    OnServer(LeaveGuild);
    LogInAgain();
    SendPacket_CreateGuild("Rooks", "Hello", 10, 0, 101);
    ASSERT_TRUE(AwaitReply());
    int founded = UserData::sGuildData->GuildSN;
    passSeasonWith(SECOND_SCORE);

    SendPacket_GuildRaid_GetHallOfHonor();
    ASSERT_TRUE(AwaitReply());
    std::vector<std::pair<int, int>> best;
    for (auto& [season, ranks] : UserData::lGuildRaidHallOfHonorData->Datas)
        best.push_back({ranks->Datas.front()->nGuildSN, ranks->Datas.front()->nScore});
    // Four seasons are listed though only two are played here, so just the two in front are
    // compared. Each season gives its first guild, which must be the one the player belonged to at
    // the time.
    ASSERT_EQ(best.size(), 4u);
    EXPECT_EQ(best[0], std::pair(founded, SECOND_SCORE)) << "The newest is in front.";
    EXPECT_EQ(best[1], std::pair(joined, FIRST_SCORE));
}

TEST_F(RaidScreens, ADungeonIsFoughtFromWhereItsScreenSaysAndPaysEachRoundOnce) {
    constexpr int STAGE = 800005;
    GoHome();
    Edit<DataStage_StageBase>(STAGE).excelData.turn = 30;
    EnterByGuild("DungeonButton", DUNGEON);
    int guildScore = UserData::sGuildData->RaidSeasonScore, best = 0;
    for (int tries = 1; tries <= 3; ++tries) {
        // The round on the screen and the silver are read before each try, since the try may
        // change them.
        std::string start = Text("Start/Value");
        int silver = UserData::myUserInfo->MyPoint_Silver;
        SendPacket_GuildStartDungeon(STAGE, *Team(STAGE, 5));
        AwaitArrangement();
        EXPECT_EQ(std::to_string(GameManager::GetInstance()->m_nCurrentRoundStage), start);
        // Only the first try is fought. The other two are given up at once, so they can reach no
        // new round and must pay nothing.
        tries == 1 ? FightToResult() : GiveUp();
        if (tries == 1) best = std::stoi(Text("Medal/Rounds"));
        EXPECT_EQ(IsShown("NewRecord"), tries == 1);
        EXPECT_EQ(UserData::myUserInfo->MyPoint_Silver > silver, tries == 1);
        if (tries == 2) {
            Tap("ContinueButton");
            ClickOn(15);  // leads no further than to the next team
            SSSceneManager::CheckSceneClose(START);
            GoTo(DUNGEON);
        } else
            ContinueTo(DUNGEON);
        EXPECT_EQ(Text("Try/Best/Value"), std::to_string(best));
    }
    EXPECT_GE(best, 30);
    // The guild's score has grown by the best once, not once for each try. With a best of 32 it
    // rises by 32 after all three.
    EXPECT_EQ(UserData::sGuildData->RaidSeasonScore, guildScore + best);
    EXPECT_FALSE(Find("EnterButton")->Get<Button>()->IsInteractable());
    // The same five heroes were accepted three times, so the fourth request fails for want of
    // tries, not because the heroes are used.
    SendPacket_GuildStartDungeon(STAGE, *Team(STAGE, 5));
    EXPECT_FALSE(AwaitReply());
    ExpectFreshLoginAgrees();
}

TEST_F(RaidScreens, RewardsOfTheDungeonsRoundsAreTakenInAnyOrder) {
    constexpr int FOR_ROUND_10 = 737500, FOR_ROUND_20 = 737501;
    GoHome("advanced", [](Account& player) {
        // The two quests are taken out of the finished ones, so that their rewards wait to be
        // received again.
        for (int quest : {FOR_ROUND_10, FOR_ROUND_20}) QuestsOf(player)->once.finished.Datas.Remove(quest);
    });
    EnterByGuild("DungeonButton", DUNGEON);
    // The later reward is taken before the earlier one. The list then moves on, so the second tap
    // on Reward_000 takes a different reward from the first.
    for (const char* reward : {"Reward_001", "Reward_000", "Reward_000"}) {
        TapWhenReady(std::string(reward) + "/ReceiveButton");
        AwaitReply();
        GoTo(DUNGEON);
    }
    EXPECT_FALSE(IsShown("Rounds/ReceiveButton"));
    EXPECT_EQ(Text("Reward_000/Count"), "40");
}

TEST_F(RaidScreens, ATryAtTheDungeonCountsWhenItIsReported) {
    constexpr int STAGE = 800005;
    GoHome();
    EnterByGuild("DungeonButton", DUNGEON);
    std::string start = Text("Start/Value");
    SendPacket_GuildStartDungeon(STAGE, *Team(STAGE, 5));
    AwaitArrangement();
    // The battle is left without a report, so the try is not counted and the dungeon still begins
    // at the same round.
    ComeBack();
    GoTo("ZiVuriScreen02");
    EnterByGuild("DungeonButton", DUNGEON);
    EXPECT_EQ(Text("Tries/Value"), "3 / 3");
    EXPECT_EQ(Text("Start/Value"), start);

    SendPacket_GuildStartDungeon(STAGE, *Team(STAGE, 5));
    AwaitArrangement();
    // The battle stays open through this login. Its result must still be accepted and must now
    // count as one try.
    LogInAgain();  // as the line was broken, and the battle goes on
    GiveUp();
    ContinueTo(DUNGEON);
    EXPECT_EQ(Text("Tries/Value"), "2 / 3");
    ExpectFreshLoginAgrees();
}

TEST_F(RaidScreens, TheDungeonsFollowTheWeek) {
    constexpr int CLOSES_SOON = 21981;
    GoHome();
    EnterByGuild("DungeonButton", DUNGEON);
    // Moves the clock to one minute before midnight, when the dungeon is still open but about to
    // close. The question is a warning only, and the way to the team stays free after OK.
    PassTime(GuildDungeons::SecondsLeftOfDay(UtilFunction::GetNowGmTimeSecond()) - 60);
    TapWhenReady("EnterButton");
    Until([&] { return IsTold(CLOSES_SOON); });
    TapWhenReady("OkButton");
    AwaitScene(START);
    SendPacket_GuildStartDungeon(800005, *Team(800005, 5));
    AwaitArrangement();
    int guildScore = UserData::sGuildData->RaidSeasonScore;
    // The battle began on Friday and is reported at about one o'clock on Saturday. The guild's
    // score must stay as it was, and the dungeon shows as closed.
    PassTime(AN_HOUR);
    GiveUp();
    EXPECT_EQ(UserData::sGuildData->RaidSeasonScore, guildScore);
    ContinueTo(DUNGEON);
    EXPECT_TRUE(IsShown("State/Closed"));

    // Two days after Saturday it is Monday, and the tries of the new week have to start from zero.
    PassTime(2 * A_DAY);
    ComeBack();
    GoTo("ZiVuriScreen02");
    EXPECT_EQ(UserData::mMyGuildDungeonDatas->GetData(GuildDungeons::MONDAY)->nEnterCount, 0);
    EnterByGuild("DungeonButton", DUNGEON);
    EXPECT_TRUE(IsShown("State/Open"));
    EXPECT_EQ(Text("Tries/Value"), "3 / 3");
    EXPECT_EQ(Text("Start/Value"), "26");
    TapWhenReady("NextButton");
    Frames(2);
    EXPECT_TRUE(IsShown("State/Coming"));
    // The next dungeon is Tuesday's. It can be looked at on Monday, but a request to start it is
    // refused.
    SendPacket_GuildStartDungeon(800002, *Team(800002, 5));
    EXPECT_FALSE(AwaitReply());
}

TEST_F(RaidScreens, TheWeeksResultIsShownOnceOnTheWeekend) {
    // The day passes before the player goes home, so the guild is first opened on Saturday, when
    // the week is over.
    PassTime(A_DAY);
    GoHome();
    TapWhenReady("GuildButton");
    GoTo("ZiVuriPopup_Guild_DungeonResult");
    EXPECT_TRUE(IsShown("Member_000"));
    EXPECT_EQ(Text("Report/Guild/Score"),
              Format("Rounds in all: {0:#,0}",
                     DungeonStandings(*UserData::sGuildData, GuildDungeons::ALL_DAYS).reportScore));
    GoTo("ZiVuriScreen_Guild_Lobby");
    // Asks for the guild again, as a new visit would, and waits for the reply, so that a second
    // popup would have had its chance to open.
    SendPacket_MyGuildInfo(true);
    AwaitReply();
    EXPECT_FALSE(IsOpen("ZiVuriPopup_Guild_DungeonResult"));
}

TEST_F(RaidScreens, ABoughtTicketIsSpentAfterTheDaysFreeOnes) {
    constexpr int STAGE = 160001, TICKET_PRODUCT = 728541;
    GoHome();
    SendPacket_ItemBuy(TICKET_PRODUCT, 1);
    ASSERT_TRUE(AwaitReply());
    GoTo("ZiVuriScreen02");
    EnterByGuild("RaidButton", RAID_LOBBY);
    for (int left = 4; left > 0; --left) {
        EXPECT_EQ(Tickets(), left);
        // Each fight needs a fresh pair: 4 tickets left give kinds 9 and 10, then 7 and 8, 5 and
        // 6, and 3 and 4. The account must therefore own at least ten kinds.
        SendPacket_GuildRaid_StartStage(STAGE, *Team(STAGE, 2, static_cast<size_t>(left) * 2));
        GiveUp();
        ContinueTo(RAID_LOBBY);
    }
    // The four tickets are three free ones and one bought. The 3 behind the stroke is the day's
    // number and does not grow with the purchase.
    EXPECT_EQ(Text("Guild/Tickets"), "0/3");
    ExpectFreshLoginAgrees();
}

TEST_F(RaidScreens, EveryMissionOfTheRaidsIsAdvancedByFightsAndPays) {
    constexpr int MISSIONS[] = {729201, 729211, 729221, 729231};
    GoHome("advanced", [&](Account& player) {
        auto& missions = player.Part<ChallengeMissionDatas>().Datas;
        missions.Clear();
        for (int index : MISSIONS) {
            auto mission = New<ChallengeMissionData>();
            // The list was emptied, so the count plus one gives slots 1 to 4 in turn.
            mission->nSlot = missions.Count() + 1;
            mission->nQuestIndex = index;
            mission->nRegDate = Now();
            mission->nRequire = mission->nRewardCount = 1;
            mission->nRewardIndex = _tagITEMID::BOSSRAID_POINT;
            missions.Set(mission->nSlot, mission);
            // The counter behind the mission is deleted, so that only the fights of this test can
            // fulfil it. The index must have a row among the achievements, as its key is read from
            // there.
            QuestsOf(player)->once.counters.DeleteData(RowOf<DataQuest_Achievement>(index)->sValueKey);
        }
    });
    for (int fight = 0; fight < 2; ++fight) {
        int stage = BossRaids::ROOT_AREA + 3;  // the one who summons
        // Without this the six heroes of the first fight would be refused in the second.
        OnServer([](Account& player) { player.Part<BossRaidDeckUseDatas>().Datas.Clear(); });
        SendPacket_BossRaidStartDungeon(stage, 0, *Team(stage, 6));
        FightToResult();
        ContinueTo("ZiVuriScreen_BossRaid_Dungeon");
    }
    ExpectFreshLoginAgrees();
    // Read after the fights, because these pay points of the same kind.
    int points = UserData::myUserInfo->MyPoint_BossRaid;
    for (int index : MISSIONS) {
        SendPacket_QuestReward(index);
        EXPECT_TRUE(AwaitReply()) << index;
        Seconds(2);
        // Popups of a received reward are closed before the next one is asked for, so that they do
        // not pile up.
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
    }
    // Four missions pay one point each.
    EXPECT_EQ(UserData::myUserInfo->MyPoint_BossRaid, points + 4);
    ExpectFreshLoginAgrees();
}
