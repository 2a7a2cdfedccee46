/*
 * Drives the guild, guild war and guild raid replies and checks which screens and popups follow,
 * what is stored, and whether the guild is asked for again. The fixture builds one guild with
 * three members and two mirrored war records; tests change these and send them as reply fields.
 * Replies work on the guild held in UserData, so a test that needs the player to be a member calls
 * BeInGuild first. Guild events are collected in guildEvents, apart from the announcements in
 * m_announced.
 */
#include "framework/UtilEventManager.h"
#include "net/requests/guild/GuildLifeRequests.h"
#include "net/requests/guild/GuildSearchRequests.h"
#include "net/requests/guild/MyGuildRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDonationData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroCostumeData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/social/RankingData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/StageStore.h"
#include "tests/net/requests/RepliesTest.h"

namespace {

using namespace NetworkManager;
using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

// Keeps the guild and war records from which the tests build their replies, and listens to the
// guild event for as long as a test runs.
class GuildReplies : public RepliesTest {
protected:
    using Events = std::vector<PacketProtocol::EINTERCLIENT>;
    static constexpr int OAK = 3, ENEMY = 4, MEMBER = 8, APPLICANT = 9;
    static constexpr const char *LOBBY = "ZiVuriScreen_Guild_Lobby",
                                *WAR_LOBBY = "ZiVuriScreen_GuildPVP_Lobby";
    static constexpr const char *SEARCH = "ZiVuriPopup_GuildPVP_Find",
                                *WAR_BEGINS = "ZiVuriPopup_GuildPVP_Match",
                                *WAR_ENDS = "ZiVuriPopup_GuildPVP_End";

    // Registers the scenes, sets the constants that the replies read and fills the guild: the
    // player as its master, one accepted member and one applicant who is still INVITED.
    GuildReplies() {
        EmptyScenes({LOBBY, WAR_LOBBY, SEARCH, WAR_BEGINS, WAR_ENDS, "ZiVuriScreen_GuildJoin",
                     "ZiVuriPopup_Guild_DungeonResult", "ZiVuriPopup_GuildPVP_Attack",
                     "ZiVuriScreen_GuildRaid_Lobby"});
        Tune({{"c_guild_page_update_time", 60},
              {"c_guild_create_cost", 300},
              {"c_guildwar_alltime", DAY},
              {"c_guildwar_readytime", HOUR},
              {"c_guildwar_endwaittime", HOUR}});
        // The handler captures this, so it must be taken off again before the fixture is gone.
        UtilEventManager::checkEventGuild.Add(
            [this](auto reply, const List&) { guildEvents.push_back(reply); });
        guild.GuildSN = OAK;
        guild.GuildMasterCSN = OWN_CSN;
        for (int csn : {OWN_CSN, MEMBER, APPLICANT}) {
            // The new member is put into the map and kept in a local at once, so the lines below
            // fill the stored record.
            auto member = guild.dMemberDatas->Datas[csn] = New<FriendData>();
            member->FriendCSN = csn;
            member->Status = csn == APPLICANT ? _tagFRIENDSTATUS::INVITED : _tagFRIENDSTATUS::ACCEPTED;
        }
        guild.GetGuildMemberData(OWN_CSN)->Authority = _tagGUILDAUTHORITY::MASTER;
    }
    // checkEventGuild outlives the fixture; a handler left in it would be called with a dangling
    // this in the next test.
    ~GuildReplies() override { UtilEventManager::checkEventGuild.RemoveAll(); }

    void BeInGuild() {
        UserData::sCharacterData->GuildSN = OAK;
        // Writing the guild out and decoding it makes a separate object. Later changes to the
        // fixture's guild therefore reach the client through a reply and not directly.
        UserData::sGuildData = Decoded<GuildData>(Fields(guild));
    }
    // Describes one war from both sides: what is own for OAK is the other for ENEMY, and both
    // records share the key 12. The start time is set on the own record alone.
    void BeAtWarSince(int time) {
        own.nGuildSN = enemy.nOtherGuildSN = OAK;
        own.nGuildWarKey = enemy.nOtherGuildWarKey = 12;
        own.nOtherGuildSN = enemy.nGuildSN = ENEMY;
        own.tStartTime = time;
    }
    // Replies with the full state of the own guild. A reward without an ISN counts as none, so the
    // default argument brings no reward popup.
    void ReplyOwnGuild(const InventoryData& reward = {}) {
        Reply(IC_MyGuildInfo, 0, OAK, 0, Fields(0, 0, 0, RankingData()), guild, reward, 0, own, enemy,
              GuildPVPMatchData(), 0);
    }

    GuildData guild;
    GuildPVPGuildData own, enemy;
    Events guildEvents;
};

TEST_F(GuildReplies, TheOwnGuildIsAskedForAgainOnlyWhenSomethingHasHappened) {
    EXPECT_TRUE(SendPacket_MyGuildInfo(false));
    // Right after the first request both ways of asking are held back; a reply that reports a
    // change lifts this again.
    EXPECT_FALSE(SendPacket_MyGuildInfo(false) || SendPacket_UpdateGuildInfo(2));
    // Even a refusal shows that the client's picture of the guild is out of date, so closing its
    // message fetches the guild anew and lets updates through again.
    Reply(IC_InviteGuild, 22004);
    Close();
    EXPECT_EQ(Sent(), Request(CI_MyGuildInfo));
    EXPECT_TRUE(SendPacket_UpdateGuildInfo(2));
    EXPECT_EQ(Sent(), Request(CI_GuildUpdateData, 2));

    BeInGuild();
    // The refused applicant is dropped from the member list at once, before the guild is fetched
    // again.
    Reply(IC_AcceptJoinGuild, 22005, APPLICANT);
    EXPECT_FALSE(UserData::sGuildData->GetGuildMemberData(APPLICANT));
    Close();
    EXPECT_EQ(Sent(), Request(CI_MyGuildInfo));
}

TEST_F(GuildReplies, WithoutAGuildThePlayerChoosesOneOrWaits) {
    // The time lies ahead, so the player is told to wait. In the next reply it has passed by one
    // second, and the join screen opens.
    Reply(IC_MyGuildInfo, 0, 0, MONDAY + HOUR, 0, 0, 0, 0, 0, 0);
    EXPECT_EQ(Message(), "21902\n21906");
    Close();
    // One invitation comes with this reply, as a count, its key OAK and the guild; it sets the
    // invitation count to 1.
    Reply(IC_MyGuildInfo, 0, 0, MONDAY - 1, 0, 0, Fields(1, OAK, guild), 0, 0, 0);
    EXPECT_TRUE(IsOpen("ZiVuriScreen_GuildJoin"));
    EXPECT_EQ(UserData::sIndicatorData->nGuildInvateCount, 1);

    // The player is in no guild here, so the same reply that expels a member takes away the
    // invitation of OAK.
    Reply(IC_ExileGuild, 0, OWN_CSN, OAK);
    EXPECT_EQ(std::tuple(Toast(), UserData::sIndicatorData->nGuildInvateCount), std::tuple("20223", 0));
    // The number before the guild decides: with 1 the request is noted and the player stays
    // without a guild, with 2 the player belongs to OAK and its data is fetched.
    Reply(IC_JoinGuild, 0, 1, guild);
    EXPECT_TRUE(UserData::mJoinStatusGuildData->GetData(OAK));
    EXPECT_EQ(std::tuple(UserData::sCharacterData->GuildSN, guildEvents),
              std::tuple(0, Events{IC_ExileGuild, IC_JoinGuild}));
    Reply(IC_JoinGuild, 0, 2, guild);
    EXPECT_EQ(std::tuple(UserData::sCharacterData->GuildSN, Sent()),
              std::tuple(OAK, Request(CI_MyGuildInfo)));
}

TEST_F(GuildReplies, TheFounderPaysAndHearsOfARefusalToo) {
    Give(10, 1000);
    Reply(IC_CreateGuild, 20111);
    Reply(IC_CreateGuild, 0, guild);
    // Both results are announced, so a waiting screen hears of the refusal as well.
    EXPECT_EQ(std::tuple(m_announced.at(0).result, m_announced.at(1).result), std::tuple(20111, 0));
    // The cost comes from c_guild_create_cost and is taken once, for the success: 1000 - 300 =
    // 700.
    EXPECT_EQ(UserData::dInventoryDatas->GetDataByItemID(10)->Amount, 700);
}

TEST_F(GuildReplies, ExpellingAnotherAndLeavingHaveRepliesOfTheirOwn) {
    BeInGuild();
    Open(LOBBY);
    // The reply carries the guild as it is after the expulsion, so the member has to be gone from
    // it before it is written out.
    guild.dMemberDatas->Datas.Remove(MEMBER);
    Reply(IC_ExileGuild, 0, MEMBER, OAK, guild);
    // Two members are left in the guild, and the one still INVITED makes up the count of join
    // requests.
    EXPECT_EQ(std::tuple(Toast(), UserData::sIndicatorData->nGuildRequestJoinCount), std::tuple("22084", 1));

    // For the player's own departure a time follows instead of the guild; it becomes the cool
    // time, and the guild data is emptied.
    Reply(IC_ExileGuild, 0, OWN_CSN, OAK, MONDAY + DAY, 0);
    EXPECT_TRUE(IsOpen("ZiVuriScreen02"));
    EXPECT_EQ(std::tuple(UserData::sCharacterData->GuildSN, UserData::sCharacterData->GuildCoolTime,
                         UserData::sGuildData->GuildSN, guildEvents),
              std::tuple(0, MONDAY + DAY, 0, Events{IC_ExileGuild}));
}

TEST_F(GuildReplies, TheLobbysPopupsComeOneAfterTheOtherAndOnlyOnce) {
    // The war began more than a week before this moment and lasts a day, so it is over and its
    // result is due. The dungeon result is due as well.
    SetNow(MONDAY + 5 * DAY + 12 * HOUR);
    BeAtWarSince(MONDAY - WEEK);
    InventoryData reward;
    // Any ISN other than 0 makes this a real reward, which puts its popup at the front of the
    // queue.
    reward.ISN = 1;
    ReplyOwnGuild(reward);
    for (const char* popup : {"ZiVuriPopup_GetRune", "ZiVuriPopup_Guild_DungeonResult", WAR_ENDS}) {
        // Exactly one popup is open at a time; closing it brings the next one.
        EXPECT_EQ(SSSceneManager::GetPopUpCount(), 1);
        Close(popup);
    }
    EXPECT_TRUE(IsOpen(LOBBY));

    // A day later the same war and the same dungeon week have been shown, so the lobby opens
    // without a popup.
    SetNow(MONDAY + 6 * DAY + 12 * HOUR);
    ReplyOwnGuild();
    EXPECT_EQ(std::tuple(SSSceneManager::GetPopUpCount(), guildEvents),
              std::tuple(0, Events{IC_MyGuildInfo}));
    // A week after the first visit a new dungeon result is due, while the war's end is not
    // repeated before it.
    SetNow(MONDAY + WEEK + 5 * DAY + 12 * HOUR);
    ReplyOwnGuild();
    Close("ZiVuriPopup_Guild_DungeonResult");
}

TEST_F(GuildReplies, AFilterAsksForExperienceInPlaceOfALevel) {
    // Level 4 is looked up here and goes out as its guild_exp, 900. The 10 passes unchanged, and
    // the 2 goes out as 99.
    Table("DataGuild_Guild_Level", R"([{"guild_level": 4, "guild_exp": 900}])");
    SendPacket_FilterRecommondGuild(10, 4, 2);
    EXPECT_EQ(Sent(), Request(CI_Filter_RecommendGuild, 10, 900, 99));
}

TEST_F(GuildReplies, ADonationRaisesTheGuildsPointsAndHoldsTheNextListBack) {
    BeInGuild();
    // Asking twice in a row is allowed as long as no donation has brought a list.
    EXPECT_TRUE(SendPacket_GuildDonationShopList() && SendPacket_GuildDonationShopList());
    GuildDonationShopDatas offers;
    offers.SetData(New<GuildDonationShopData>());
    // The reply already contains the offers, which is why asking for the list right afterwards is
    // refused. Its 25 becomes the guild's conquest points.
    Reply(IC_GuildDonation, 0, offers, InventoryData(), 0, 25, GuildBuyDonationData());
    EXPECT_EQ(std::tuple(UserData::sGuildData->GuildConquestPoint, guildEvents), std::tuple(25, Events()));
    EXPECT_FALSE(SendPacket_GuildDonationShopList());
    Reply(IC_GuildGetChat, 0, 0, 0, NO, NO);
}

TEST_F(GuildReplies, TheDungeonsDayIsOneRecordForThePlayerAndTheMember) {
    BeInGuild();
    GuildDungeonData day;
    day.nWeekDay = 2;
    Reply(IC_GuildStartDungeon, YES, 800201, 6, DeckData(), day, 0);
    // Must hold before the comparison below, since two missing records would compare equal.
    ASSERT_TRUE(IsOpen("ZiVuriLoadingTip") && UserData::mMyGuildDungeonDatas->GetData(2));
    // Compares the records themselves and not their contents: a change made through one path has
    // to be visible through the other.
    EXPECT_EQ(UserData::mMyGuildDungeonDatas->GetData(2),
              UserData::sGuildData->GetGuildMemberData(OWN_CSN)->mGuildDungeonDatas->GetData(2));
}

TEST_F(GuildReplies, EnteringTheWarShowsWhatItsPhaseCallsFor) {
    // The fields up to the match data are the same in every phase; what follows depends on the
    // status and is passed in as rest.
    auto enter = [&](int status, const Bytes& rest) {
        Reply(IC_EnterGuildPVP, 0, status, GuildPVPUserData(), own, GuildPVPMatchData(), rest);
    };
    // Without a war the search popup opens, and the last field, 17, becomes the guild's ranking.
    enter(0, Fields(0, 17));
    EXPECT_EQ(std::tuple(IsOpen(SEARCH), UserData::sGuildData->GuildPVPRanking), std::tuple(true, 17));

    BeAtWarSince(MONDAY);
    // Status 3 leads to the war lobby, with the search gone and the popup of the war's beginning
    // on top. Entering again with status 5 does not show that popup a second time.
    enter(3, Fields(0, enemy, 0));
    EXPECT_TRUE(IsOpen(WAR_LOBBY) && !IsOpen(SEARCH));
    Close(WAR_BEGINS);
    enter(5, Fields(0, enemy, 0));
    EXPECT_EQ(SSSceneManager::GetPopUpCount(), 0);

    // Leaves the war lobby first, so the last check can tell whether the reply goes back there.
    Open(LOBBY);
    // One second before the full day set as c_guildwar_alltime has passed since the start.
    SetNow(MONDAY + DAY - 1);
    enter(7, Fields(0, 16, 0, enemy, 0));
    EXPECT_TRUE(IsOpen(SEARCH) && IsOpen(WAR_ENDS) && !IsOpen(WAR_LOBBY));
}

TEST_F(GuildReplies, RefusalsOfTheWarLeadWhereThePlayerCanGoOn) {
    // Flags left out of a row are false. The same code may lead to different places: 22228 closes
    // the search when it answers the matching, but goes home when it answers the cancelling.
    struct {
        PacketProtocol::EINTERCLIENT reply;
        int code;
        bool goesHome, keepsSearch, syncs;
    } const cases[] = {
        {IC_EnterGuildPVP, 21910, true},
        {IC_GuildPVP_Matching, 22196, true},
        {IC_GuildPVP_Matching, 22228},
        {IC_GuildPVP_Cancel_Matching, 22228, true},
        {IC_GuildPVP_Auto, 22230},
        {IC_GuildPVP_Auto, 22207, false, true},
        {IC_Guild_PVP_Start, 22222, false, true, true},
        {IC_GuildRaid_GetBattleLog, 22089, true},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.code);
        SSSceneManager::CloseAllPopUp();
        Open(LOBBY);
        // The search is opened in each round, so that its absence afterwards is the work of the
        // refusal.
        SSSceneManager::PopUp(SEARCH);
        Reply(c.reply, c.code);
        // The player is led on after the message has been closed, so the checks come after this.
        Close();
        EXPECT_EQ(std::tuple(IsOpen("ZiVuriScreen02"), IsOpen(SEARCH), !Sent().empty()),
                  std::tuple(c.goesHome, c.keepsSearch, c.syncs));
    }
}

TEST_F(GuildReplies, AnEnemyWhoseHealthIsNotTheListedOneFetchesTheWarAnew) {
    BeInGuild();
    UserData::lOtherGuildPVPSimpleUserDatas->Datas.emplace_back(New<GuildPVPSimpleUserData>())->nCSN = 20;
    GuildPVPUserData target;
    target.nCSN = 20;
    target.sHeroData->Datas[7] = New<GuildPVPHeroData>();
    // The listed enemy has the default health. Health 0 agrees with it and 50 does not, yet for a
    // player of the own guild, OAK, the difference does not matter.
    for (auto [guildSN, health, syncs] : {std::tuple{ENEMY, 0, false}, {OAK, 50, false}, {ENEMY, 50, true}}) {
        target.nGuildSN = guildSN;
        target.nAllTotalHPGauge = health;
        Reply(IC_GuildPVP_Detail_UserInfo, 0, target, 5, 1, 0, 0, HeroAccountStat(), HeroCostumeListDatas());
        EXPECT_EQ(!Sent().empty(), syncs);
        // The attack popup opens in all three rounds with hero 7 among its arguments; fetching the
        // war does not hold it back.
        EXPECT_TRUE(Given("ZiVuriPopup_GuildPVP_Attack", 1).As<Ptr<HeroDatas>>()->Datas.Has(7));
        Close("ZiVuriPopup_GuildPVP_Attack");
    }
}

TEST_F(GuildReplies, TheRaidStandsOnTheLobbyAndAFallenBossKeepsTheBattle) {
    Reply(IC_GuildRaid_Enter, 0, 0, 0, 0, RankingData());
    // The guild lobby has to lie beneath the raid lobby, so that going back from the raid ends
    // there.
    EXPECT_TRUE(IsOpen("ZiVuriScreen_GuildRaid_Lobby") && SSSceneManager::IsSceneInAnyStack(LOBBY));
    EXPECT_EQ(m_announced.at(0).reply, 1134);

    UserData::sLastBattleData->StageIndex = 7;
    // This refusal still carries raid data, which is stored under 7, and the stage of the battle
    // is kept. A refusal such as 20111 clears the stage to 0.
    Reply(IC_GuildRaid_StartStage, 26030, 1, 7, GuildRaidData());
    EXPECT_EQ(std::tuple(Message(), UserData::dMyGuildRaidDatas->Datas.Has(7),
                         UserData::sLastBattleData->StageIndex),
              std::tuple("26030", true, 7));
    Reply(IC_GuildRaid_StartStage, 20111);
    EXPECT_EQ(UserData::sLastBattleData->StageIndex, 0);
}

}  // namespace
