/*
 * Talks to the chat server through raw connections and checks who hears which line and under which
 * number. The fixture makes the speaker master of a guild that lists the member but not the
 * stranger. Each test lets clients enter rooms, sends lines and reads what arrives with Lines,
 * which uses up the packets it passes. A line that the server drops is recognised by the silence
 * of the others and by the number that the next line gets.
 */
#include "net/wire/PacketProtocol.h"
#include "sandbox/account/Character.h"
#include "sandbox/guild/OwnGuild.h"
#include "tests/sandbox/SandboxTest.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using PacketProtocol::ECLIENTINTER;
using PacketProtocol::EINTERCLIENT;

namespace {

// The guild's room is its number added to 100,000, here 100,000 + 7.
constexpr int GUILD = 7, GUILD_ROOM = 100007;
constexpr int SPEAKER = 2001, MEMBER = 2005, STRANGER = 2009;  // characters

class ChatServerTest : public SandboxTest {
protected:
    ChatServerTest() {
        Account& player = m_sandbox.account;
        Character(player).CSN = SPEAKER;
        Character(player).Name = "Wayfarer";
        GuildData guild;
        guild.GuildSN = GUILD;
        // The member belongs to the guild only through this entry; the stranger has none and is
        // kept out of its room.
        guild.dMemberDatas->Datas[MEMBER] = New<FriendData>();
        JoinGuild(player, guild, _tagGUILDAUTHORITY::MASTER);
    }
    RawClient Enter(int csn, int room = 9999) {
        RawClient client = Connect(m_sandbox.chat.Port(), csn);
        OutPacket login(CI_ChatLogin);
        // The first number is the character's less 1000, so the speaker 2001 logs in with 1001.
        login.Encode4(csn - 1000);
        login.Encode4(csn);
        login.Encode4(room);
        client.Send(login);
        // The server answers with the room that was entered. 9999 leaves the choice to the server,
        // which gives room 0; any other number comes back unchanged.
        EXPECT_EQ(client.Expect(IC_ChatLogin).Decode4(), room == 9999 ? 0 : room);
        return client;
    }
    static OutPacket Say(int room, const std::string& text, ECLIENTINTER id = CI_ChatMessage) {
        UserChatData line;
        line.sDesc = text;
        return Line(room, line, id);
    }
    static OutPacket Line(int room, const UserChatData& line, ECLIENTINTER id = CI_ChatMessage) {
        OutPacket packet(id);
        packet.Encode4(room);
        line.EncodeData(packet);
        return packet;
    }
    /// The lines of the next packet of that kind as "number text"; empty when none comes.
    static std::string Lines(RawClient& client, EINTERCLIENT id = IC_ChatMessage) {
        std::string text;
        // Reads until nothing more comes and drops packets of other kinds. A later call for
        // another id cannot find what this one has passed over.
        while (auto packet = client.Receive()) {
            if (packet->Decode2() != static_cast<int>(id)) continue;
            UserChatDatas list;
            list.DecodeData(*packet);
            for (auto& line : list.Datas) text += std::to_string(line->nChatSN) + " " + line->sDesc + "\n";
        }
        return text;
    }
};

TEST_F(ChatServerTest, ARoomHearsNumberedLinesAndCanAskForThoseItMissed) {
    RawClient one = Enter(SPEAKER, 3), two = Enter(STRANGER, 3), elsewhere = Enter(MEMBER, 4);
    one.Send(Say(3, "a"));
    two.Send(Say(3, "b"));
    // The writer sits in room 3, so this line reaches nobody, not even the client in room 4.
    one.Send(Say(4, "not my room"));
    EXPECT_EQ(Lines(one), "1 a\n2 b\n");
    EXPECT_EQ(Lines(two), "1 a\n2 b\n");
    EXPECT_EQ(Lines(elsewhere), "");

    OutPacket sync(CI_SyncChatMessage);
    sync.Encode4(3);
    sync.Encode4(1);
    one.Send(sync);
    EXPECT_EQ(Lines(one, IC_SyncChatMessage), "2 b\n");
}

TEST_F(ChatServerTest, ANewcomerHearsWhatWasSaidSinceItsOwnLastLine) {
    RawClient player = Enter(SPEAKER), other = Enter(STRANGER, 0);
    EXPECT_TRUE(Lines(player).starts_with("1 "));
    UserChatData own;
    // The line must carry its sender, for it is by this number that the speaker's last line is
    // found when he enters again.
    own.nSenderCSN = SPEAKER;
    own.sDesc = "a";
    player.Send(Line(0, own));
    other.Send(Say(0, "b"));
    // Five lines were there already, so the two new ones get 6 and 7.
    EXPECT_TRUE(Lines(player).ends_with("6 a\n7 b\n"));
    RawClient afterRestart = Enter(SPEAKER);
    // The speaker's own last line is number 6, so only 7 is sent to him on his return.
    EXPECT_EQ(Lines(afterRestart), "7 b\n");
}

TEST_F(ChatServerTest, TheGuildHasARoomOfItsOwn) {
    // The two guild members enter different rooms, which shows that the guild's room reaches them
    // wherever they are.
    RawClient master = Enter(SPEAKER, 1), member = Enter(MEMBER, 2), stranger = Enter(STRANGER, 2);
    master.Send(Say(GUILD_ROOM, "raid at eight"));
    stranger.Send(Say(GUILD_ROOM, "let me in"));
    member.Send(Say(GUILD_ROOM, "news", CI_HiddenChatMessage));
    // Neither the stranger's line nor the hidden one shows up here, as the one is dropped and the
    // other has a packet kind of its own.
    EXPECT_EQ(Lines(member), "1 raid at eight\n");
    EXPECT_EQ(Lines(stranger), "");
    // Hidden lines are passed on with number 0 and do not advance the count of the room.
    EXPECT_EQ(Lines(master, IC_HiddenChatMessage), "0 news\n");
}

TEST_F(ChatServerTest, OnlyLeadersCanTakeAndGiveGuilds) {
    RawClient master = Enter(SPEAKER, 1), member = Enter(MEMBER, 2);
    UserChatData exile;
    exile.eChatType = _tagChatType::Guild_Exile;
    exile.nSenderCSN = SPEAKER;  // who is to go
    // With 1 the line expels somebody, which only the master may do. With 0 it says that somebody
    // leaves, and a member may send that himself.
    exile.nParam1 = 1;
    member.Send(Line(GUILD_ROOM, exile));
    EXPECT_EQ(Lines(master), "");
    exile.nParam1 = 0;  // leaves on his own
    member.Send(Line(GUILD_ROOM, exile));
    // The refused line has used up no number, so this is the first of the room. The text is empty,
    // which leaves only the number and a space.
    EXPECT_EQ(Lines(master), "1 \n");
    exile.nParam1 = 1;
    master.Send(Line(GUILD_ROOM, exile));
    EXPECT_EQ(Lines(member), "1 \n2 \n");

    auto admit = [](RawClient& writer) {
        UserChatData line;
        line.eChatType = _tagChatType::Guild_Update_Data;
        line.nParam1 = 1;
        line.nParam2 = GUILD;
        OutPacket packet(CI_ChatUserTalk);
        // This kind of line is addressed by name instead of a room. The name is the speaker's, so
        // the answer is awaited at the master's connection for both writers.
        packet.EncodeStr("Wayfarer");
        line.EncodeData(packet);
        writer.Send(packet);
    };
    admit(member);
    EXPECT_EQ(Lines(master, IC_ChatUserTalk), "");
    admit(master);
    EXPECT_EQ(Lines(master, IC_ChatUserTalk), "0 \n");
}

TEST_F(ChatServerTest, NeighboursTalkAndAnswer) {
    RawClient player = Enter(SPEAKER);
    Lines(player);  // what was said before
    // The neighbours speak by themselves as time goes by, without a line from the player.
    Pass(30);
    EXPECT_NE(Lines(player), "");
    player.Send(Say(0, "hello"));
    // Cuts off the number, which is taken to have one digit; the rest must be the player's line
    // alone.
    EXPECT_EQ(Lines(player).substr(1), " hello\n");
    Pass(4);
    EXPECT_NE(Lines(player), "");
}

}  // namespace
