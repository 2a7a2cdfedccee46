/*
 * Tests the chat session against a chat server in the sandbox. The session connects through
 * m_line, which a test can close, open or hold to lose the connection or delay requests. Hear()
 * posts lines on the server as if others had said them, and the tests then wait for the session's
 * two lists, one for the normal room and one for the guild's, to fill.
 */
#include "data/main/DataMain_Forbiddenmsg.h"
#include "engine/base/Clock.h"
#include "engine/objects/Object.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "net/chat/ChatMask.h"
#include "net/chat/NetworkChatManager.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/account/Character.h"
#include "sandbox/guild/OwnGuild.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/RequestTimes.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/net/ClientTest.h"
#include "ui/popups/OpTypedPopupMsg.h"

using enum PacketProtocol::ECLIENTINTER;
using Type = _tagChatType;
using Room = _tagChatRoomType;

namespace {

// A guild's room number is its own number plus 100000, so the next guild's room is GUILD_ROOM + 1.
constexpr int GUILD = 7, GUILD_ROOM = 100007;

class ChatSessionTest : public ClientTest {
protected:
    // The session is given the port of the line, not that of the server, so that its traffic can
    // be disturbed. The client and the sandbox's account get the same name and CSN, as both sides
    // must mean the same player.
    ChatSessionTest() {
        Tune({{"c_chat_socket_connect_wait_time", 3000},
              {"c_guild_chat_on_off", 1},
              {"c_chat_repeat_limit_count", 3},
              {"c_chat_repeat_limit_time", 10},
              {"c_chat_input_prohibition_time", 60}});
        m_line.SetServer(m_sandbox.chat.Port());
        UserData::USN = USN;
        UserData::CSN = UserData::sCharacterData->CSN = CSN;
        UserData::sCharacterData->Name = Character(m_sandbox.account).Name = NAME;
        Character(m_sandbox.account).CSN = CSN;
        m_session = Object::Make("NetworkChatManager")->Add<NetworkChatManager>();
        m_session->SetAddressInfo("127.0.0.1", m_line.Port());
    }
    // Waits for the lines that come with a login and then empties both lists, so that a test
    // counts only what follows.
    void LogIn() {
        m_session->SendPacket_ChatLogin();
        Until([&] { return m_session->listChatMsg.size() > 1; });  // "you have entered …", and what was said
        m_session->listChatMsg.clear();
        m_session->listGuildChatMsg.clear();
    }
    // Enters the guild on both sides. The leading :: calls the sandbox's function; without it the
    // name would mean this method.
    void JoinGuild(_tagGUILDAUTHORITY authority) {
        UserData::sCharacterData->GuildSN = UserData::sGuildData->GuildSN = GUILD;
        GuildData guild;
        guild.GuildSN = GUILD;
        ::JoinGuild(m_sandbox.account, guild, authority);
    }
    /// As a neighbour says it.
    void Hear(int room, const std::string& text, Type type = Type::UserMessage, int parameter = 0,
              int csn = 9000) {
        auto line = New<UserChatData>();
        line->sDesc = text;
        line->eChatType = type;
        // The number alone decides: 100007 is a guild's room, 0 and 4 are normal ones.
        line->eChatRoomType = room > 1000 ? Room::Guild : Room::Normal;
        line->nSenderCSN = csn;
        line->nParam1 = parameter;
        m_sandbox.chat.Post(room, line);
    }
    // Joins the lines for one comparison of content and order: "a" and "b" give "a|b|", and an
    // empty list gives an empty text.
    static std::string Texts(const std::vector<Ptr<UserChatData>>& lines) {
        std::string text;
        for (auto& line : lines) text += line->sDesc + "|";
        return text;
    }

    Ref<NetworkChatManager> m_session;
};

// The player's own line comes back through the server and stands in order with the others. A
// change to room 4000 is refused with a question, and the session stays in room 4.
TEST_F(ChatSessionTest, LinesOfTheRoomArriveInOrder) {
    LogIn();
    EXPECT_EQ(m_session->nRoomSrl(), 0);
    m_session->SendPacket_ChatMessage("Hello", Type::UserMessage, Room::Normal);
    Until([&] { return m_session->listChatMsg.size() == 1; });
    Hear(0, "a");
    Hear(0, "b");
    Until([&] { return m_session->listChatMsg.size() == 3; });
    EXPECT_EQ(Texts(m_session->listChatMsg), "Hello|a|b|");

    m_session->SendPacket_ChangeChatRoom(4);
    Until([&] { return m_session->nRoomSrl() == 4; });
    m_session->SendPacket_ChangeChatRoom(4000);
    Until([&] { return Question() && Question()->_text == "20444"; });
    EXPECT_EQ(m_session->nRoomSrl(), 4);
}

// The callback belongs to the first greeting only: it does not run within Connect() itself, nor
// again when the session reconnects after a break.
TEST_F(ChatSessionTest, WhoConnectsHimselfHearsOfTheGreetingOnce) {
    int greetings = 0;
    ASSERT_TRUE(m_session->Connect("127.0.0.1", m_line.Port(), [&] { ++greetings; }));
    EXPECT_EQ(greetings, 0);
    Until([&] { return !m_session->listChatMsg.empty(); });  // it has logged in by itself
    EXPECT_EQ(greetings, 1);
    m_session->Disconnect();
    Until([&] { return m_session->CONNECTED(); }, 20);
    EXPECT_EQ(greetings, 1);
}

// The lines "b" and "c" are said while the line is closed. Once it opens again they must follow
// "a" in their order.
TEST_F(ChatSessionTest, WhatWasMissedDuringABreakIsMadeUpFor) {
    LogIn();
    Hear(0, "a");
    Until([&] { return m_session->listChatMsg.size() == 1; });
    m_line.Close();
    Hear(0, "b");
    Hear(0, "c");
    Wait(10);
    m_line.Open();
    Until([&] { return m_session->listChatMsg.size() == 3; }, 10);
    EXPECT_EQ(Texts(m_session->listChatMsg), "a|b|c|");
}

// The line "a" was said before the login and must still stand in front of "b", which came after
// it.
TEST_F(ChatSessionTest, TheGuildsRoomBringsItsRecentLines) {
    JoinGuild(_tagGUILDAUTHORITY::NORMAL);
    Hear(GUILD_ROOM, "a");
    LogIn();
    Hear(GUILD_ROOM, "b");
    Until([&] { return m_session->listGuildChatMsg.size() == 2; });
    EXPECT_EQ(Texts(m_session->listGuildChatMsg), "a|b|");
}

TEST_F(ChatSessionTest, WhatWasMissedComesOnce) {
    JoinGuild(_tagGUILDAUTHORITY::NORMAL);
    Hear(GUILD_ROOM, "a");
    LogIn();
    // With the requests held back, "c" arrives while the gap is still open. Even if the lines are
    // asked for twice, each may be listed only once.
    m_line.toServer.isHeld = true;  // both lines show the gap before the first request for it arrives
    Hear(GUILD_ROOM, "b");
    Hear(GUILD_ROOM, "c");
    Wait(2);
    m_line.toServer.isHeld = false;
    Wait(2);
    EXPECT_EQ(Texts(m_session->listGuildChatMsg), "a|b|c|");
}

// The first guild has counted three lines. If the session kept that count, the first lines of the
// next guild would look like old ones and be dropped.
TEST_F(ChatSessionTest, AnotherGuildCountsItsLinesAnew) {
    JoinGuild(_tagGUILDAUTHORITY::NORMAL);
    LogIn();
    for (const char* text : {"a", "b", "c"}) Hear(GUILD_ROOM, text);
    Until([&] { return m_session->listGuildChatMsg.size() == 3; });

    UserData::sCharacterData->GuildSN = UserData::sGuildData->GuildSN = GUILD + 1;
    OwnGuild(m_sandbox.account).GuildSN = GUILD + 1;
    Hear(GUILD_ROOM + 1, "hello");
    m_session->ClearGuildChatList();
    // The session reconnects by itself and so enters the room of the new guild.
    m_session->Disconnect();
    Until([&] { return !m_session->listGuildChatMsg.empty(); }, 20);  // "you have entered …"
    Hear(GUILD_ROOM + 1, "you");
    Until([&] { return Texts(m_session->listGuildChatMsg).ends_with("hello|you|"); });
}

// The notice carries the player's own CSN. It must clear the guild's number and its lines, and
// what is said in the room later must no longer arrive.
TEST_F(ChatSessionTest, WhoIsExpelledLosesTheRoom) {
    JoinGuild(_tagGUILDAUTHORITY::NORMAL);
    LogIn();
    Hear(GUILD_ROOM, "a");
    Until([&] { return m_session->listGuildChatMsg.size() == 1; });
    Hear(GUILD_ROOM, "", Type::Guild_Exile, 1, CSN);
    Until([&] { return UserData::sCharacterData->GuildSN == 0; });
    EXPECT_TRUE(m_session->listGuildChatMsg.empty());
    EXPECT_TRUE(UserData::m_SendMyGuildUpdateFlag);
    Hear(GUILD_ROOM, "b");
    Wait(2);
    EXPECT_TRUE(m_session->listGuildChatMsg.empty());
}

// The server already has the player in the guild. The update message, addressed by name, must tell
// the client, which then enters the room and hears what is said there.
TEST_F(ChatSessionTest, WhoIsTakenIntoAGuildEntersItsRoom) {
    LogIn();
    JoinGuild(_tagGUILDAUTHORITY::MASTER);
    UserData::sCharacterData->GuildSN = 0;  // the client does not know yet
    m_session->SendPacket_UserGuildUpdateMessage(NAME, Type::Guild_Update_Data, "Player", 1, 1, GUILD);
    Until([&] { return UserData::sCharacterData->GuildSN == GUILD; });
    Wait(8);
    Hear(GUILD_ROOM, "welcome");
    Until([&] { return Texts(m_session->listGuildChatMsg) == "welcome|"; });
}

// Three lines within 10 seconds bring a rest of 60. With pauses of 6 the third line comes 12
// seconds after the first and is allowed; with pauses of 2 it comes after 4 and is not.
TEST_F(ChatSessionTest, WhoWritesTooQuicklyMustRest) {
    LogIn();
    int& blockedUntil = PreLocalStatus::g_SelectStageInfo->nSendChatBlockCoolTime;
    auto write = [&](int lines, float pause) {
        for (; lines > 0; --lines) {
            m_session->SendPacket_ChatMessage("x", Type::UserMessage, Room::Normal);
            Wait(pause);
        }
    };
    write(3, 6);
    EXPECT_EQ(blockedUntil, 0);
    // Starts the count anew, so that the slow lines do not add to the quick ones.
    PreLocalStatus::g_SelectStageInfo->nSendChatMessageCount = 0;
    write(3, 2);
    // Some of the 60 seconds has passed during the last pause, so the check asks for more than 50.
    EXPECT_GT(blockedUntil, Clock::ServerTime() + 50);
    EXPECT_EQ(UtilFunction::LoadLocalValue(Setting::UserPrefs_ChatBlockTime()), std::to_string(blockedUntil));
}

// A text without a forbidden word keeps its capitals, while one with a match comes back in small
// letters. The mask has four stars for "bad" as for "evil", whatever the length of the word.
TEST_F(ChatSessionTest, ForbiddenWordsAreMasked) {
    SetTable("DataMain_Forbiddenmsg",
             R"([{"Forbiddenid":"**"},{"Forbiddenid":"bad"},{"Forbiddenid":"evil"}])");
    Object::Make("Words")->Add<DataMain_Forbiddenmsg>();
    EXPECT_EQ(MaskForbidden("All Fine"), "All Fine");
    EXPECT_EQ(MaskForbidden("Very BAD, bad and Evil"), "very ****, **** and ****");
}

}  // namespace
