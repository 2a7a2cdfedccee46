#pragma once
#include <deque>
#include <map>

#include "sandbox/live/Neighbours.h"
#include "sandbox/server/PacketServer.h"
#include "state/social/UserChatData.h"

class Account;

/// The chat server: world rooms, and one room for the guild. It numbers the lines of each room without gaps
/// and sends them to everybody in it, the writer included. It knows players by their character, for they may
/// come back over another connection at any time.
class ChatServer : public PacketServer {
public:
    ChatServer(int port, const Account& account);

    /// Writes a line into a room, as a neighbour does.
    void Post(int roomSerial, Ptr<UserChatData> line);
    /// A line to the account's player alone, wherever that is.
    void TellPlayer(Ptr<UserChatData> line);
    int RoomOfPlayer() const;  // of the world
    bool IsEmpty() const { return m_members.empty(); }
    /// Shows everybody a message of the operators.
    void Announce(const std::string& text);

private:
    using Request = PacketProtocol::ECLIENTINTER;
    using Reply = PacketProtocol::EINTERCLIENT;
    struct Member {
        int CSN = 0;
        int room = 0;
        Link* link = nullptr;
    };
    struct Room {
        int lastSN = 0;
        std::deque<Ptr<UserChatData>> recent;  // oldest first
    };

    void OnPacket(Link& link, const FrameHeader& header, Request id, InPacket& packet) override;
    void OnClosed(Link& link) override;
    void OnTime() override { m_neighbours.OnTime(); }

    void LogIn(Member& member, InPacket& packet);
    void ChangeRoom(Member& member, InPacket& packet);
    void Sync(Member& member, InPacket& packet);
    void TakeLine(const Member& writer, Reply id, InPacket& packet);
    void Remember(int roomSerial, const Ptr<UserChatData>& line);
    std::vector<Ptr<UserChatData>> ForNewcomer(const Member& member);
    void TakeTalk(const Member& writer, InPacket& packet);
    bool Leads(const Member& writer, int guildSN) const;
    bool IsIn(const Member& member, int roomSerial) const;
    int GuildRoom(const Member& member) const;  // 0: no guild
    void Tell(const Member& member, const OutPacket& packet);
    void TellRoom(int roomSerial, const OutPacket& packet);

    const Account& m_account;
    std::map<int, Member> m_members;  // by CSN
    std::map<int, Room> m_rooms;      // by serial
    Neighbours m_neighbours{*this, m_account};
};
