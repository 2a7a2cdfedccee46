/*
 * Plays through the guild menus against the sandbox server that runs inside the test, and compares
 * what the screens show with what client and server hold. A test first prepares the server's
 * account, usually through EnterAs or EnterWithoutGuild, then pushes buttons by their path or
 * sends the request itself to pass by the checks of the menus. UserData is the client's copy of
 * the state, while OnServer reaches the account on the other side, so a change made to one is not
 * seen by the other until a reply brings it. Time moves by PassTime and Seconds, and requests are
 * settled by AwaitReply.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/screen/controls/InputField.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/guild/GuildRules.h"
#include "menus/shared/Prices.h"
#include "net/requests/guild/GuildLifeRequests.h"
#include "net/requests/guild/GuildMemberRequests.h"
#include "net/requests/guild/MyGuildRequests.h"
#include "net/requests/item/ItemUse.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/account/Character.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/social/SocialStore.h"
#include "state/social/UserChatData.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"
#include "tests/menus/LobbyTest.h"
#include "tests/net/RawClient.h"
#include "util/item/UseItem.h"

namespace {

using namespace NetworkManager;
using enum _tagGUILDAUTHORITY;

class GuildScreens : public LobbyTest {
protected:
    // EnterAs and the refused requests rely on these ids: ITS_MASTER has to be a member of the
    // player's guild, because his entry is used there without a check.
    static constexpr int SAMPLE_GUILD = 2, ITS_MASTER = 9001, ITS_MANAGER = 9007, A_MEMBER = 9013,
                         APPLICANT = 9054;

    // Sets the text on the field directly instead of typing it, so the field must already be on
    // screen under this path.
    void Write(std::string_view path, std::string_view text) { Find(path)->Get<InputField>()->SetText(text); }

    // The rank is written into the account before the guild screen is opened, so the menus are
    // built for it from the start.
    void EnterAs(_tagGUILDAUTHORITY rank) {
        GoHome("advanced", [=](Account& player) {
            GuildData& guild = OwnGuild(player);
            guild.GetGuildMemberData(Character(player).CSN)->Authority = rank;
            // A guild has one master. When the player takes that rank, the former master becomes
            // NORMAL and GuildMasterCSN moves along, or the two records of who leads would
            // contradict each other.
            if (rank != MASTER) return;
            guild.GetGuildMemberData(ITS_MASTER)->Authority = NORMAL;
            guild.GuildMasterCSN = Character(player).CSN;
        });
        Push("GuildButton");
        ClosePopups();
    }

    void EnterWithoutGuild() {
        GoHome("advanced", LeaveGuild);
        Push("GuildButton");
    }

    /// The row of the list in view that bears this name.
    std::string RowOf(std::string_view name) {
        // Looks at the cards 000 to 006 and takes the first match. Rows move up when somebody is
        // removed, so callers look a name up again before each push instead of keeping the path.
        for (int row = 0; row < 7; ++row)
            if (std::string cell = "ItemCard_00" + std::to_string(row);
                IsShown(cell + "/Player") && Text(cell + "/Player/Name") == name)
                return cell;
        // The test goes on after this failure with an empty path, so a push that follows is aimed
        // at "/DeleteButton" or the like and fails as well.
        ADD_FAILURE() << name << " is not listed";
        return {};
    }

    // Expects the last request to be refused and the refusal to be shown as a popup with this
    // message. The reply is awaited first, since the popup is looked for right after it, and the
    // popups are closed at the end so that the next request starts from a clear screen.
    void ExpectTold(int text) {
        EXPECT_TRUE(AwaitReply() == false && IsShown("OpTypedPopup")) << text;
        Seconds(1);
        EXPECT_EQ(Text("OpTypedPopup/Message"), ResManagerMessage::GetMsg(text));
        ClosePopups();
        AwaitReply();
    }
};

// Goes through founding with three refused forms first, then one good form, and ends by breaking
// the guild up again.
TEST_F(GuildScreens, AGuildIsFoundedForItsPriceAndDissolvedAgain) {
    EnterWithoutGuild();
    int silver = AmountOwned(_tagITEMID::SILVER);
    Push("FoundButton");
    // Each row spoils one thing: an empty name, an empty description, and a name made of
    // punctuation. The silver is counted before them, so the price checked below also shows that a
    // refused form costs nothing.
    for (auto [name, about, refusal] :
         {std::tuple{"", "Hello", 22075}, {"Rooks", "", 22081}, {"?!", "Hello", 22128}}) {
        Write("Form/Name", name);
        Write("Form/About", about);
        Push("CreateButton");
        EXPECT_EQ(Text("OpTypedPopup/Message"), ResManagerMessage::GetMsg(refusal));
        Push("OpTypedPopup/OkButton");
    }
    Write("Form/Name", "Rooks");
    // Emblem_003 is confirmed after a push on a locked one, and Emblem_005 is chosen but
    // cancelled. The 104 expected below holds only if neither of those two pushes replaced the
    // confirmed choice.
    Push("EmblemButton");
    Push("Emblem_003");
    Push("Emblem_011");  // locked
    Push("ZiVuriPopup_Guild_Emblem/OkButton");
    Push("EmblemButton");
    Push("Emblem_005");
    Push("CancelButton");
    Push("CreateButton");
    Push("YesButton");
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), silver - 100'000);
    Push("OpTypedPopup/OkButton");
    ClosePopups();
    EXPECT_EQ(Text("Guild/Name"), "Rooks");
    EXPECT_EQ(UserData::sGuildData->EmblemType, 104);
    EXPECT_TRUE(IsShown("Master/HeroButton") && IsShown("Member_4/InviteButton"));

    Push("MembersButton");
    Push("RanksButton");
    Push("ZiVuriPopup_Guild_Authority/ItemCard_000/BreakButton");
    Push("YesButton");
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriScreen02");
    ExpectFreshLoginAgrees();
}

TEST_F(GuildScreens, TheMasterGivesRanksAndHandsTheGuildOn) {
    EnterAs(MASTER);
    Push("MembersButton");
    Push("RanksButton");
    // The order matters: promoting needs the master's rank, which the player gives away with the
    // second button.
    for (const char* button : {"ItemCard_002/PromoteButton", "ItemCard_001/HandOverButton"}) {
        Push(std::string("ZiVuriPopup_Guild_Authority/") + button);
        Push("YesButton");
    }
    EXPECT_FALSE(HasGuildRank());
    EXPECT_EQ(UserData::sGuildData->GetGuildMemberData(ITS_MANAGER)->Authority, MANAGER);
    // The popup of ranks stays open after the guild is handed on, so its buttons have to vanish in
    // place. The page beneath is checked once it is closed.
    EXPECT_FALSE(IsShown("HandOverButton") || IsShown("BreakButton"));
    Push("ZiVuriPopup_Guild_Authority/CloseButton");
    EXPECT_FALSE(IsShown("RequestsTab") || IsShown("RanksButton") || IsShown("MembersPage/SettingsButton"));
    ExpectFreshLoginAgrees();
}

TEST_F(GuildScreens, TheServerRefusesWhatARankMayNotDo) {
    using enum _tagFRIENDSTATUS;
    EnterAs(MANAGER);
    // These are sent as MANAGER and must fail for want of rank. The requests go out directly
    // because the point is the server's own check, not whether a button is hidden.
    const std::function<void()> ofMasters[] = {
        [] { SendPacket_GuildBreak(SAMPLE_GUILD); },
        [] { SendPacket_GuildAuthority(SAMPLE_GUILD, MANAGER, A_MEMBER); },
        [] { SendPacket_ExileGuild(SAMPLE_GUILD, ITS_MANAGER); },
        [] { SendPacket_ExileGuild(SAMPLE_GUILD, ITS_MASTER); },
    };
    // The same refusal is expected for these once the player is NORMAL, which is why they are kept
    // apart and sent after the demotion.
    const std::function<void()> ofManagers[] = {
        [] { SendPacket_ExileGuild(SAMPLE_GUILD, A_MEMBER); },
        [] { SendPacket_AcceptJoinGuild(SAMPLE_GUILD, APPLICANT); },
        [] { SendPacket_InviteGuild(0, "Rook"); },
        [] { SendPacket_GuildJoinAllCancel(SAMPLE_GUILD, INVITED); },
        [] { SendPacket_ChangeGuildInfo(SAMPLE_GUILD, "Mine", 0, 101, "Mine"); },
    };
    for (auto& send : ofMasters) {
        send();
        ExpectTold(GuildRefusal::RANK_TOO_LOW);
    }
    // Lowers the rank in the server's account alone. The client is not told, so the refusals that
    // follow rest on what the server knows.
    OnServer([](Account& player) {
        OwnGuild(player).GetGuildMemberData(Character(player).CSN)->Authority = NORMAL;
    });
    for (auto& send : ofManagers) {
        send();
        ExpectTold(GuildRefusal::RANK_TOO_LOW);
    }
}

// Three expulsions go through, and the fourth is stopped both in the menu and by the server.
TEST_F(GuildScreens, OnlyThreeAreExpelledInADay) {
    EnterAs(MANAGER);
    Push("MembersButton");
    EXPECT_FALSE(IsShown(RowOf("Corvin") + "/DeleteButton"));
    // The list is taken before anybody is expelled, so the places 0 to 3 keep meaning the same
    // people while the guild shrinks. Officers are dropped from it, as a manager would be refused
    // for their rank and not for the day's count.
    auto members = MembersByContribution(*UserData::sGuildData);
    std::erase_if(members, [](auto& member) { return member->IsOfficer(); });
    for (int place = 0; place < 4; ++place) {
        Push(RowOf(members[place]->Name) + "/DeleteButton");
        // The fourth push is not followed by YesButton, because the refusal is expected in place
        // of the question.
        if (place < 3) Push("YesButton");
    }
    ExpectTold(GuildRefusal::TOO_MANY_EXPELLED);
    // Ten members less three; the fourth is still there, and the request sent next must not remove
    // him either.
    EXPECT_EQ(UserData::sGuildData->GuildMemberCount, 7);
    SendPacket_ExileGuild(SAMPLE_GUILD, members[3]->FriendCSN);
    ExpectTold(GuildRefusal::TOO_MANY_EXPELLED);
    // The day's count is used up by now, so refusing applicants, singly and all at once, shows
    // that they are not counted with the expelled.
    Push("RequestsTab");
    Push("ItemCard_000/DeleteButton");  // refusing is no expelling
    Push("YesButton");
    Push("RefuseAllButton");
    Push("YesButton");
    EXPECT_TRUE(IsShown("RequestsPage/Empty"));
    ExpectFreshLoginAgrees();
}

TEST_F(GuildScreens, WhoIsInvitedJoinsAfterAWhile) {
    EnterAs(MANAGER);
    Push("Ways/InviteButton");
    Write("PlayerName", "Isolde");
    Tap("InviteByNameButton");
    ExpectTold(GuildRefusal::HAS_A_GUILD);
    Push(RowOf("Rook") + "/InviteButton");
    // One invitation was open already and Rook's makes two. After the quarter of an hour both have
    // joined, which takes the guild from 10 to 12 members and the heading back to 0/10.
    EXPECT_EQ(Text("ItemCard_000/Heading"), "Invited: 2/10");
    PassTime(15 * 60);
    SendPacket_MyGuildInfo(false);
    Seconds(2);
    EXPECT_EQ(UserData::sGuildData->GuildMemberCount, 12);
    EXPECT_EQ(Text("ItemCard_000/Heading"), "Invited: 0/10");
}

TEST_F(GuildScreens, ManyWhoAskToJoinKeepNobodyFromBeingInvited) {
    EnterAs(MANAGER);
    // INVITED marks those who ask to join and WAIT those whom the guild has invited. Twenty of the
    // first kind are put into the client's list, twice the ten places for invitations, so counting
    // them by mistake would block the invitation below.
    for (int csn = 1; csn <= 20; ++csn) {
        auto applicant = New<FriendData>();
        applicant->FriendCSN = csn;
        applicant->Status = _tagFRIENDSTATUS::INVITED;
        UserData::sGuildData->dMemberDatas->SetData(applicant);
    }
    Push("MembersButton");
    Push("InviteTab");
    Push("InviteByNameButton");
    EXPECT_EQ(Text("OpTypedPopup/Message"), ResManagerMessage::GetMsg(20542)) << "whom?";
    Push("OpTypedPopup/OkButton");
    int invited = UserData::sGuildData->GetGuildMemberCount(_tagFRIENDSTATUS::WAIT);
    Push("InviteButton");
    EXPECT_EQ(UserData::sGuildData->GetGuildMemberCount(_tagFRIENDSTATUS::WAIT), invited + 1);
    Push("DeleteButton");
    Push("YesButton");
    EXPECT_EQ(Text("UIToastMsg"), ResManagerMessage::GetMsg("Guild_InvitationTakenBack"));
}

// Accepting an applicant moves the next one up under the pointer, and the clicks that follow
// quickly must not accept him too.
TEST_F(GuildScreens, WhoMovesUpIsNotTakenByTheNextClick) {
    EnterAs(MANAGER);
    OnServer([](Account& player) {
        // Fills the list of applicants up to four from players without a guild; the count is
        // checked again for each player, so those beyond it are passed over.
        for (const OtherPlayer& other : OtherPlayers())
            if (GuildData& guild = OwnGuild(player);
                other.guildSN == 0 && guild.GetGuildMemberCount(_tagFRIENDSTATUS::INVITED) < 4)
                PutOnList(guild, other, _tagFRIENDSTATUS::INVITED);
    });
    SendPacket_MyGuildInfo(true);
    AwaitReply();
    PushAll({"MembersButton", "RequestsTab"});
    int waiting = UserData::sGuildData->GetGuildMemberCount(_tagFRIENDSTATUS::INVITED);
    // With fewer than three waiting there might be nobody left to move up, and the test would pass
    // without having tried anything.
    ASSERT_GT(waiting, 2);
    Tap("ItemCard_000/AcceptButton");
    ClickOn(3);
    EXPECT_EQ(UserData::sGuildData->GetGuildMemberCount(_tagFRIENDSTATUS::INVITED), waiting - 1);
}

TEST_F(GuildScreens, WhoLeavesWaitsADayAndThenAsksAnother) {
    EnterAs(NORMAL);
    SSSceneManager::AddScreen("ZiVuriScreen_Guild_Report", List{4});
    Seconds(2);
    EXPECT_TRUE(IsShown("MembersPage") && !IsShown("InviteTab"));
    Push(RowOf("Rowan") + "/DeleteButton");
    Push("YesButton");
    Push("GuildButton");
    // Compares only the beginning, since the message goes on after the fixed text. That it appears
    // at all shows that the push on Rowan's row took the player out of the guild.
    EXPECT_TRUE(Text("OpTypedPopup/Message").starts_with(ResManagerMessage::GetMsg(21902)));
    Push("OpTypedPopup/OkButton");
    SendPacket_JoinGuild(3);
    ExpectTold(GuildRefusal::JUST_LEFT);

    // A week is enough for the refusal to have lapsed. The new request is then taken, and the
    // player is a member after another fifteen minutes.
    PassTime(A_WEEK);
    LogInAgain();
    SendPacket_JoinGuild(4);
    ASSERT_TRUE(AwaitReply());
    PassTime(15 * 60);
    SendPacket_MyGuildInfo(true);
    Seconds(2);
    EXPECT_EQ(UserData::sGuildData->GuildName, "Ashen Crown");
}

TEST_F(GuildScreens, ItsMembersHearOfWhoJoinsByInvitation) {
    EnterWithoutGuild();
    // Read while the invitation still stands, because accepting it changes the list. The account
    // must hold at least one invitation, as begin() is used without a check.
    int itsMaster = UserData::mInviteStatusGuildData->Datas.begin()->second->GuildMasterCSN;
    // A second connection to the chat server under the master's id. It gets a callback that polls
    // the sandbox, which lives in this same test, and it sends its heartbeat before the invitation
    // is accepted.
    RawClient master(sandbox.chat.Port(), {0, itsMaster, 0}, [this] { sandbox.Poll(); });
    master.Send(OutPacket(PacketProtocol::ECLIENTINTER::CI_ChatHeartBeat));
    Push("FindButton");
    Push("PendingTab");
    Push("AcceptButton");
    InPacket lines = master.Expect(PacketProtocol::EINTERCLIENT::IC_ChatMessage);
    UserChatDatas heard;
    heard.DecodeData(lines);
    EXPECT_EQ(heard.Datas.at(0)->eChatType, _tagChatType::Guild_Accept);
    EXPECT_EQ(heard.Datas.at(0)->sSenderName, UserData::sCharacterData->Name);
}

TEST_F(GuildScreens, TheSearchFindsFiltersAndWithdraws) {
    EnterWithoutGuild();
    Push("FindButton");
    // Written in small letters on purpose: the search has to find "Dawnwatch" regardless of case.
    Write("GuildName", "dawnwatch");
    Push("ProposedPage/FindButton");
    EXPECT_EQ(Text("ItemCard_000/Who/Name"), "Dawnwatch");
    EXPECT_FALSE(IsShown("ItemCard_000/JoinButton") || IsShown("ItemCard_000/AskButton"));  // it is closed

    Push("FilterButton");
    // A level above the highest is brought down to 20 in the field itself, before the filter is
    // applied.
    Write("ZiVuriPopup_Guild_Search_Filter/Level", "99");
    EXPECT_EQ(Text("ZiVuriPopup_Guild_Search_Filter/Level/Text"), "20");
    Write("ZiVuriPopup_Guild_Search_Filter/Level", "10");
    Push("OkButton");
    EXPECT_FALSE(IsShown("ItemCard_001"));
    Push("ItemCard_000/AskButton");
    Push("PendingTab");
    // The later card goes first, so that the one at 001 keeps its place for the next push. One
    // request withdrawn and one invitation refused leave both lists empty, as the sum below
    // confirms.
    Push("ItemCard_003/WithdrawButton");
    Push("ItemCard_001/RefuseButton");
    EXPECT_FALSE(IsShown("PendingTab/Dot"));
    SendPacket_MyGuildInfo(true);
    AwaitReply();
    EXPECT_EQ(UserData::mJoinStatusGuildData->Datas.Count() + UserData::mInviteStatusGuildData->Datas.Count(),
              0);
}

TEST_F(GuildScreens, TheDoorsFollowTheWarAndTheRiftWithoutARequest) {
    EnterAs(MANAGER);
    // The war is written straight into the client's state, with the same key for guild and player.
    // Nothing is asked of the server, so the door must notice by itself within two seconds.
    GuildPVPGuildData& war = *UserData::sMyGuildPVPGuildData;
    war.nGuildSN = SAMPLE_GUILD;
    war.nGuildWarKey = UserData::sMyGuildPVPUserData->nGuildWarKey = 7;
    war.tStartTime = Now();
    UserData::sMyGuildPVPUserData->nGuildPVPAttackCount = 2;
    Seconds(2);
    EXPECT_EQ(Text("WarButton/State"), "Preparing");
    EXPECT_FALSE(IsShown("WarButton/Dot"));
    // With the start moved two hours back the preparation is over. The door then shows the 2
    // attacks set above out of 3, and the dot appears because some are left.
    war.tStartTime -= 2 * AN_HOUR;
    Seconds(2);
    EXPECT_EQ(Text("WarButton/State"), "2 / 3");
    EXPECT_TRUE(IsShown("WarButton/Dot"));

    EXPECT_TRUE(IsShown("RiftNotice/ForSale"));
    UserData::sGuildData->dShopBuyDatas->Datas.Clear();  // a guild that was founded today has bought none
    Seconds(2);
    EXPECT_TRUE(IsShown("RiftNotice/ForSale"));
    // A purchase with a reset time still ahead counts as made, so the offer goes away. The record
    // exists on the client alone, and the server therefore still accepts the real purchase further
    // down.
    auto ofThisWeek = New<ShopBuyData>();
    ofThisWeek->nShopID = 50601;
    ofThisWeek->nBuyAmount = 1;
    ofThisWeek->nResetTime = Now() + A_DAY;
    UserData::sGuildData->dShopBuyDatas->SetData(ofThisWeek);
    UserData::sGuildData->GuildExp = 0;  // too young for the other one
    Seconds(2);
    EXPECT_FALSE(IsShown("RiftNotice/ForSale"));
    SendPacket_ItemBuy(50601, 1);
    Seconds(3);
    ClosePopups();
    EXPECT_TRUE(IsShown("RiftNotice/Open"));
    Push("RiftButton");
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriScreen_DungeonList");

    SSSceneManager::AddScreen("ZiVuriScreen_Area");  // as "Find" does for a hero of these rifts
    AwaitOnTop("ZiVuriScreen_Area");
    Seconds(2);
    Push("Area_2");
    // Goes back through the scenes in the reverse of the order in which they were opened, each
    // awaited on top first, until the list appears with its choice kept.
    for (const char* scene : {"ZiVuriPopup_Select_ExploreStage", "ZiVuriScreen_Area"}) {
        AwaitOnTop(scene);
        Seconds(1);
        Back();
    }
    AwaitOnTop("ZiVuriScreen_DungeonList");
    EXPECT_TRUE(IsShown("Dungeon_000/Chosen"));
}

TEST_F(GuildScreens, WhoseGuildHasARiftCanOpenAnother) {
    constexpr int GUILD_RIFT = 50601, RIFT_KEY = 30520;
    LogIn("advanced");
    SendPacket_ItemBuy(GUILD_RIFT, 1);
    AwaitReply();
    // The newest rift stands at the end, so this has to be taken before the key opens another. It
    // belongs to the guild and must not count as the player's own, or the key would find his place
    // taken.
    const RiftDungeonData& ofGuild = *UserData::lRiftDungeonDatas->Datas.back();
    EXPECT_EQ(ofGuild.GuildSN, SAMPLE_GUILD);
    EXPECT_EQ(ofGuild.FinderName, UserData::sGuildData->GuildName);
    EXPECT_EQ(UserData::lRiftDungeonDatas->GetMyEventCount(), 0);
    SendPacket_ItemUse(UtilFunction::SomeOf(*UserData::dInventoryDatas->GetDataByItemID(RIFT_KEY), 1));
    AwaitReply();
    EXPECT_EQ(UserData::lRiftDungeonDatas->GetMyEventCount(), 1);
    ExpectFreshLoginAgrees();
}

TEST_F(GuildScreens, AMemberFindsTheRiftOpenThatTheListHas) {
    // Goes to the next full hour: at 25 minutes past, 35 minutes go by. This gives the rift its
    // whole time before the account is entered.
    PassTime(AN_HOUR - Now() % AN_HOUR);  // it ends with the hour
    for (bool hasRifts : {true, false}) {
        GoHome(hasRifts ? "ordinary" : "new",
               [](Account& player) { JoinGuild(player, *OtherGuild(player, SAMPLE_GUILD), NORMAL); });
        SendPacket_MyGuildInfo(true);
        Seconds(2);
        while (SSSceneManager::GetPopUpCount() > 0) ClosePopups();
        EXPECT_EQ(IsShown("RiftNotice/Open"), hasRifts);
        if (!hasRifts) continue;
        ExpectFreshLoginAgrees();
        Push("RiftButton");
        EXPECT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriScreen_DungeonList");
        // The guild and the list each carry the time at which the rift ends. Matching both the
        // guild and that time shows that the notice speaks of the very rift in the list.
        auto isOfGuild = [](auto& rift) {
            return rift->GuildSN == SAMPLE_GUILD &&
                   rift->RunoutTime == UserData::sGuildData->GuildRiftRunoutTime;
        };
        EXPECT_TRUE(std::ranges::any_of(UserData::lRiftDungeonDatas->Datas, isOfGuild));
    }
}

TEST_F(GuildScreens, AttendanceIsPaidOnceADay) {
    GoHome();
    for (int seconds : {0, 0, A_WEEK}) {
        PassTime(seconds);
        int silver = AmountOwned(_tagITEMID::SILVER);
        // On the first round no time passes, but the lobby has not been opened yet, so 2000 is
        // due. The second round finds it active and pays 0, and the third comes a week later and
        // pays again.
        bool isFirst = seconds > 0 || !SSSceneManager::IsSceneActive("ZiVuriScreen_Guild_Lobby");
        SendPacket_MyGuildInfo(true);
        Seconds(2);
        EXPECT_EQ(AmountOwned(_tagITEMID::SILVER) - silver, isFirst ? 2000 : 0);
        ClosePopups();
    }
}

TEST_F(GuildScreens, DonationsRiseInPriceAndEndAtBothLimits) {
    EnterAs(NORMAL);
    int silver = AmountOwned(_tagITEMID::SILVER), points = AmountOwned(_tagITEMID::GUILDPOINT);
    int exp = UserData::sGuildData->GuildExp;
    auto give = [this](const std::string& kind) {
        Push(kind + "/DonateButton");
        Tap("ZiVuriPopup_Guild_DonateReward/DonateButton");
        Seconds(4);
        Push("ZiVuriPopup_GetRune/CloseButton");
    };
    Push("Ways/DonateButton");
    for (int step = 0; step < 3; ++step) give("Kind_0");
    // Three gifts of one kind come to 35,000 silver and bring 60 points and 300 experience for the
    // guild.
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), silver - 35'000);
    EXPECT_EQ(AmountOwned(_tagITEMID::GUILDPOINT), points + 60);
    EXPECT_EQ(UserData::sGuildData->GuildExp, exp + 300);
    EXPECT_EQ(Text("ItemCard_000/Given/Amount"), "20,000");
    // Kind_0 has reached its own limit after three. Two of Kind_2 then close Kind_1 as well,
    // though nothing was given there, so five gifts in all are the second limit. The server is
    // asked directly afterwards and must refuse too.
    EXPECT_TRUE(IsShown("Kind_0/Done") && !IsShown("Kind_2/Done"));
    give("Kind_2");
    give("Kind_2");
    EXPECT_TRUE(IsShown("Kind_1/Done") && IsShown("Kind_2/Done"));
    SendPacket_BuyGuildDonation(3);
    ExpectTold(99006);
    ExpectFreshLoginAgrees();
}

TEST_F(GuildScreens, ANewGuildBeginsWithoutTheDonationsOfTheLast) {
    EnterAs(MASTER);
    Push("Ways/DonateButton");
    EXPECT_TRUE(IsShown("ItemCard_000/Given"));
    ClosePopups();
    // False means that nothing was sent, as the list is still fresh. The same call must return
    // true after the new guild is founded, or the new guild would go on showing the gifts of the
    // old one.
    EXPECT_FALSE(SendPacket_GuildDonationShopList()) << "the list has just come";
    SendPacket_GuildBreak(SAMPLE_GUILD);
    ASSERT_TRUE(AwaitReply());
    SendPacket_CreateGuild("Rooks", "Hello", 10, 0, 101);
    ASSERT_TRUE(AwaitReply());
    ASSERT_TRUE(SendPacket_GuildDonationShopList());
    Seconds(2);
    EXPECT_TRUE(IsShown("Kind_0/DonateButton"));
    EXPECT_FALSE(IsShown("ItemCard_000/Given"));
}

TEST_F(GuildScreens, TheBoardBringsWhatCameAfterTheLastLineAndIsForMembersOnly) {
    LogIn();
    // A reference to the client's list, which the replies fill. Each line is sent with the last
    // number held, so the reply brings what is new and two lines end up as two, not three.
    auto& held = UserData::lGuildBoardChatData->Datas;
    UserChatData line;
    for (const char* text : {"a", "b"}) {
        line.sDesc = text;
        SendPacket_GuildSendChat(SAMPLE_GUILD, UserData::lGuildBoardChatData->GetBoardLastSN(), line);
        ASSERT_TRUE(AwaitReply());
    }
    ASSERT_EQ(held.size(), 2u);
    EXPECT_EQ(held[1]->sSenderName, Character(sandbox.account).Name);

    // The lines bear the numbers 1 and 2. Asking after 1 brings "b" and asking before 2 brings
    // "a"; the list is emptied first so that its size counts this reply alone.
    for (bool isBefore : {false, true}) {
        held.clear();
        SendPacket_GuildGetChat(SAMPLE_GUILD, isBefore ? 2 : 1, isBefore);
        ASSERT_TRUE(AwaitReply());
        ASSERT_EQ(held.size(), 1u);
        EXPECT_EQ(held[0]->sDesc, isBefore ? "a" : "b");
    }
    SendPacket_GuildGetChat(SAMPLE_GUILD + 1, 0, false);
    EXPECT_FALSE(AwaitReply());
}

}  // namespace
