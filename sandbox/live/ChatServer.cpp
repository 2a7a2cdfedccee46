#include "sandbox/live/ChatServer.h"

#include "engine/base/Log.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/account/Character.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/world/Now.h"

namespace {

constexpr int CHOOSE = 9999;  // a login that asks for any room
constexpr int ROOMS = 100, ROOMS_OFFERED = 5;
constexpr int NO_SUCH_ROOM = 20444;  // the text that the player sees
constexpr size_t RECENT = 100;       // lines that a room remembers
constexpr size_t MOST_MEMBERS = 1000;

OutPacket Lines(PacketProtocol::EINTERCLIENT id, std::vector<Ptr<UserChatData>> lines) {
    UserChatDatas list;
    list.Datas = std::move(lines);
    OutPacket packet(id);
    list.EncodeData(packet);
    return packet;
}

Ptr<UserChatData> ReadLine(InPacket& packet) {
    auto line = New<UserChatData>();
    line->DecodeData(packet);
    return line;
}

}  // namespace

ChatServer::ChatServer(int port, const Account& account)
    : PacketServer("The chat server", port), m_account(account) {}

void ChatServer::OnPacket(Link& link, const FrameHeader& header, Request id, InPacket& packet) {
    if (m_members.size() == MOST_MEMBERS && !m_members.contains(header.owner.CSN) &&
        std::erase_if(m_members, [](auto& known) { return !known.second.link; }) == 0)
        throw std::runtime_error("there are too many players");
    Member& member = m_members[header.owner.CSN];
    member.CSN = header.owner.CSN;
    member.link = &link;  // after a break, what waited comes before the new login
    switch (id) {
        case Request::CI_ChatLogin:
            return LogIn(member, packet);
        case Request::CI_ChangeChatRoom:
            return ChangeRoom(member, packet);
        case Request::CI_SyncChatMessage:
            return Sync(member, packet);
        case Request::CI_ChatMessage:
            return TakeLine(member, Reply::IC_ChatMessage, packet);
        case Request::CI_HiddenChatMessage:
            return TakeLine(member, Reply::IC_HiddenChatMessage, packet);
        case Request::CI_ChatUserTalk:
            return TakeTalk(member, packet);
        case Request::CI_ChatGuildDeleteMember:  // the guild itself says who is in it
            packet.Decode4();                    // room
            packet.Decode4();                    // CSN
            return;
        case Request::CI_ChatHeartBeat:
            return;
        default:
            Log::Warning("The chat server does not know " + Name(id));
    }
}

void ChatServer::OnClosed(Link& link) {
    for (auto& [csn, member] : m_members)
        if (member.link == &link) member.link = nullptr;
}

void ChatServer::LogIn(Member& member, InPacket& packet) {
    packet.Decode4();  // USN
    packet.Decode4();  // CSN
    int wanted = packet.Decode4();
    member.room = wanted >= 0 && wanted < ROOMS ? wanted : 0;
    int guildRoom = GuildRoom(member);
    if (guildRoom && m_rooms[guildRoom].lastSN == 0)
        for (auto& line : m_neighbours.EarlierInGuild()) Remember(guildRoom, line);
    // Who names its room comes back to it, and asks for what it missed.
    auto latest = wanted == CHOOSE ? ForNewcomer(member) : std::vector<Ptr<UserChatData>>();
    OutPacket reply(Reply::IC_ChatLogin);
    reply.Encode4(member.room);
    reply.Encode4(m_rooms[member.room].lastSN - static_cast<int>(latest.size()));
    reply.Encode4(guildRoom);
    reply.Encode4(guildRoom ? m_rooms[guildRoom].lastSN : 0);
    reply.Encode4(ROOMS_OFFERED);
    reply.Encode4(ROOMS);
    Tell(member, reply);
    if (!latest.empty()) Tell(member, Lines(Reply::IC_ChatMessage, latest));
}

/// The latest lines of the member's world room, so that it does not look deserted. They follow the reply,
/// which counts without them, as if they were new. They begin behind the member's own last one: a client
/// counts what its player writes, and blocks who writes too much at once.
std::vector<Ptr<UserChatData>> ChatServer::ForNewcomer(const Member& member) {
    constexpr ptrdiff_t MOST = 8;
    Room& room = m_rooms[member.room];
    if (room.lastSN == 0)
        for (auto& line : m_neighbours.EarlierInWorld()) Remember(member.room, line);
    auto end = room.recent.rbegin() + std::min(std::ssize(room.recent), MOST);
    auto own =
        std::find_if(room.recent.rbegin(), end, [&](auto& line) { return line->nSenderCSN == member.CSN; });
    return {own.base(), room.recent.end()};
}

void ChatServer::ChangeRoom(Member& member, InPacket& packet) {
    packet.Decode4();  // USN
    packet.Decode4();  // CSN
    int wanted = packet.Decode4();
    bool exists = wanted >= 0 && wanted < ROOMS;
    if (exists) member.room = wanted;
    auto latest = exists ? ForNewcomer(member) : std::vector<Ptr<UserChatData>>();
    OutPacket reply(Reply::IC_ChangeChatRoom);
    reply.Encode1(exists);
    reply.Encode4(exists ? wanted : NO_SUCH_ROOM);
    if (exists) reply.Encode4(m_rooms[wanted].lastSN - static_cast<int>(latest.size()));
    Tell(member, reply);
    if (!latest.empty()) Tell(member, Lines(Reply::IC_ChatMessage, latest));
}

/// What the room has said since the line that the player has; as much as it remembers.
void ChatServer::Sync(Member& member, InPacket& packet) {
    int roomSerial = packet.Decode4();
    int lastSN = packet.Decode4();
    packet.Decode4();  // USN
    if (!IsIn(member, roomSerial)) return;
    std::vector<Ptr<UserChatData>> missed;
    for (auto& line : m_rooms[roomSerial].recent)
        if (line->nChatSN > lastSN) missed.push_back(line);
    Tell(member, Lines(Reply::IC_SyncChatMessage, missed));
}

/// Who asks to join a guild, or has just left it, tells its members so.
static bool IsNoticeOfOutsider(const UserChatData& line, int writerCSN) {
    return line.nParam1 == 0 &&
           (line.eChatType == _tagChatType::Guild_Update_Data ||
            (line.eChatType == _tagChatType::Guild_Exile && line.nSenderCSN == writerCSN));
}

void ChatServer::TakeLine(const Member& writer, Reply id, InPacket& packet) {
    int roomSerial = packet.Decode4();
    auto line = ReadLine(packet);
    if (!IsIn(writer, roomSerial) && (roomSerial < GUILD_ROOMS || !IsNoticeOfOutsider(*line, writer.CSN)))
        return Log::Warning("A line for a room of others is dropped");
    // Notices name the member concerned, not their writer, and this one takes that member's guild away.
    bool isExpulsion = line->eChatType == _tagChatType::Guild_Exile && line->nParam1 == 1;
    if (isExpulsion && !Leads(writer, OwnGuild(m_account).GuildSN))
        return Log::Warning("An expulsion by a mere member is dropped");

    if (id == Reply::IC_HiddenChatMessage) return TellRoom(roomSerial, Lines(id, {line}));
    Post(roomSerial, line);
    m_neighbours.Hear(*line);
}

void ChatServer::Post(int roomSerial, Ptr<UserChatData> line) {
    line->nDate = Now();
    Remember(roomSerial, line);
    TellRoom(roomSerial, Lines(Reply::IC_ChatMessage, {line}));
}

void ChatServer::Remember(int roomSerial, const Ptr<UserChatData>& line) {
    Room& room = m_rooms[roomSerial];
    line->nChatSN = ++room.lastSN;
    line->nRoomSri = roomSerial;
    room.recent.push_back(line);
    if (room.recent.size() > RECENT) room.recent.pop_front();
}

/// To one player by name: the account's, or a neighbour.
void ChatServer::TakeTalk(const Member& writer, InPacket& packet) {
    std::string name = packet.DecodeStr();
    auto line = ReadLine(packet);
    bool isAdmission = line->eChatType == _tagChatType::Guild_Update_Data && line->nParam1 == 1;
    if (isAdmission && !Leads(writer, line->nParam2))
        return Log::Warning("An admission by a mere member is dropped");
    name == Character(m_account).Name ? TellPlayer(line) : m_neighbours.HearTalk(name, *line);
}

void ChatServer::TellPlayer(Ptr<UserChatData> line) {
    if (auto player = m_members.find(Character(m_account).CSN); player != m_members.end())
        Tell(player->second, Lines(Reply::IC_ChatUserTalk, {line}));
}

int ChatServer::RoomOfPlayer() const {
    auto player = m_members.find(Character(m_account).CSN);
    return player == m_members.end() ? 0 : player->second.room;
}

void ChatServer::Announce(const std::string& text) {
    UserChatData line;
    line.eChatType = _tagChatType::GM_Message;
    line.sDesc = text;
    OutPacket packet(Reply::IC_GM_ChatMessage);
    line.EncodeData(packet);
    for (auto& [csn, member] : m_members) Tell(member, packet);
}

bool ChatServer::Leads(const Member& writer, int guildSN) const {
    auto member = OwnGuild(m_account).dMemberDatas->GetData(writer.CSN);
    return member && member->IsOfficer() && guildSN == OwnGuild(m_account).GuildSN;
}

bool ChatServer::IsIn(const Member& member, int roomSerial) const {
    return roomSerial == (roomSerial < GUILD_ROOMS ? member.room : GuildRoom(member));
}

int ChatServer::GuildRoom(const Member& member) const {
    const GuildData& guild = OwnGuild(m_account);
    return guild.dMemberDatas->GetData(member.CSN) ? guild.GuildSN + GUILD_ROOMS : 0;
}

void ChatServer::Tell(const Member& member, const OutPacket& packet) {
    if (member.link) member.link->Send(packet, {0, member.CSN, 0});
}

void ChatServer::TellRoom(int roomSerial, const OutPacket& packet) {
    for (auto& [csn, member] : m_members)
        if (IsIn(member, roomSerial)) Tell(member, packet);
}
