/*
 * Keeps the player's chat session: the sends build packets and queue them on the socket, and the
 * replies reach the handlers that OnCreate registers. OnUpdate drives it in the order login,
 * socket, heartbeat, and the last two wait until a first login has been asked for. Numbered lines
 * pass through Add_ChatMessage, which keeps one running count for the world room and one for the
 * guild room. A line that does not follow on is refused, and the missing ones are asked for. Room
 * numbers and counts outlive a lost connection, so a new login can go on from them.
 */
#include "net/chat/NetworkChatManager.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "framework/UtilEventManager.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "framework/time/ServerTime.h"
#include "net/ResultPopup.h"
#include "net/Tuning.h"
#include "net/chat/ChatMask.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/RequestTimes.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/overlays/UIToastMsg.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using Type = _tagChatType;
using Room = _tagChatRoomType;

COMPONENT(NetworkChatManager, Component);

namespace {

// Sent as the room number in the first login; the reply names the real room, which later logins
// send instead.
constexpr int ANY_ROOM = 9999;
constexpr int BEAT_SECONDS = 5;
constexpr int RETRY_SYNC_SECONDS = 3;
constexpr int FRIEND_REQUEST = 43;  // the red dot

// Texts.
constexpr int ROOM_ENTERED = 20443, WRITING_BLOCKED = 22344;
constexpr int EXPELLED = 21910, TAKEN_INTO_GUILD = 21912;
constexpr int NOW_MEMBER = 21915, NOW_MANAGER = 21914, NOW_MASTER = 21913;
constexpr int WANTS_TO_BE_FRIEND = 21939, IS_FRIEND = 21940;

Static<Ref<NetworkChatManager>> s_instance;

std::vector<Ptr<UserChatData>> ReadLines(InPacket& iPacket) {
    UserChatDatas list;
    list.DecodeData(iPacket);
    return list.Datas;
}

bool IsPlayer(const UserChatData& line) {
    return line.nSenderCSN == UserData::sCharacterData->CSN;
}

/// A line of the player, still without its text.
UserChatData OwnLine(int roomSerial, Type type, Room room) {
    UserChatData line;
    line.nRoomSri = roomSerial;
    line.nSenderCSN = UserData::CSN;
    line.nSenderUSN = UserData::USN;
    line.sSenderName = UserData::sCharacterData->Name;
    line.eChatType = type;
    line.eChatRoomType = room;
    return line;
}

OutPacket ForRoom(PacketProtocol::ECLIENTINTER id, const UserChatData& line) {
    OutPacket packet(id);
    packet.Encode4(line.nRoomSri);
    line.EncodeData(packet);
    return packet;
}

// A missing config value reads as 0, so guild chat is off unless the value is at least 1.
bool HasGuildChat() {
    return Tuning("c_guild_chat_on_off") >= 1;
}

}  // namespace

Ref<NetworkChatManager> NetworkChatManager::GetInstance() {
    return *s_instance;
}

void NetworkChatManager::OnCreate() {
    // A second instance removes itself before it registers a handler or starts a socket; the first
    // one stays in charge.
    if (*s_instance) return GetObject().Destroy();
    *s_instance = this;
    Scenes::Keep(GetObject());
    Listen(IC_ChatLogin, &NetworkChatManager::OnChatLogin);
    Listen(IC_ChatMessage, &NetworkChatManager::OnChatMessage);
    Listen(IC_ChangeChatRoom, &NetworkChatManager::OnChangeChatRoom);
    Listen(IC_SyncChatMessage, &NetworkChatManager::OnSyncChatMessage);
    Listen(IC_ChatUserTalk, &NetworkChatManager::OnChatUserTalk);
    Listen(IC_HiddenChatMessage, &NetworkChatManager::OnHiddenChatMessage);
    Listen(IC_GM_ChatMessage, &NetworkChatManager::OnGMChatMessage);
    // Started last, so that the handlers are in place before the first reply can come.
    m_clientSocket.Start();
}

void NetworkChatManager::OnDestroy() {
    m_clientSocket.Stop();
}

// The lambda holds a plain pointer to this object, so the handlers must not run once it is gone;
// OnDestroy stops the socket for that.
void NetworkChatManager::Listen(PacketProtocol::EINTERCLIENT id,
                                void (NetworkChatManager::*handler)(InPacket&)) {
    AddPacketHandler(id, [this, handler](InPacket& iPacket) { (this->*handler)(iPacket); });
}
void NetworkChatManager::AddPacketHandler(PacketProtocol::EINTERCLIENT packetType, OnPacket handler) {
    m_clientSocket.AddPacketHandler(packetType, std::move(handler));
}

void NetworkChatManager::SetAddressInfo(const std::string& ip, int port) {
    m_sTargetChatServerIP = ip;
    m_nChatPort = port;
}
bool NetworkChatManager::Connect(const std::string& ip, int port, std::function<void()> handler) {
    // Kept here as well, because SendPacket sets the target again from these fields with each
    // packet.
    SetAddressInfo(ip, port);
    m_clientSocket.SetTarget(ip, port, Tuning("c_chat_socket_connect_wait_time"));
    return m_clientSocket.Connect(std::move(handler));
}
// Leaves the rooms and their counts as they are, so that OnChatLogin can tell that the player is
// back and ask for what he missed.
void NetworkChatManager::Disconnect() {
    m_clientSocket.DestorySocket();
}

void NetworkChatManager::OnUpdate() {
    // Comes before the check below, because the first login is what sets m_isChatFirstLogin;
    // behind the check it could never be sent.
    if (m_clientSocket.TakeNeedsLogin()) SendPacket_ChatLogin();
    if (!m_isChatFirstLogin) return;
    m_clientSocket.Update();
    if (ToInt(Clock::LogTime()) > m_nLastHeartbitTime) SendPacket_ChatHeartbit();
}

void NetworkChatManager::SendPacket(const OutPacket& oPacket) {
    // Address, wait time and owner are set anew for each packet, so that a connection opened for
    // it uses the present values. Tuning may only be read on the main thread, which makes this a
    // main-thread call too.
    m_clientSocket.SetTarget(m_sTargetChatServerIP, m_nChatPort, Tuning("c_chat_socket_connect_wait_time"));
    m_clientSocket.SetOwner({UserData::USN, UserData::CSN, UserData::SessionKey});
    m_clientSocket.AddPacket(oPacket);
}

/// No answer comes. Each beat also makes the worker connect again where the connection was lost.
void NetworkChatManager::SendPacket_ChatHeartbit() {
    // The next beat needs a whole second above this one: a beat at second 100 stores 105, and the
    // next goes out at 106. It is set before the send, so the login and other packets do not move
    // it.
    m_nLastHeartbitTime = ToInt(Clock::LogTime()) + BEAT_SECONDS;
    SendPacket(OutPacket(CI_ChatHeartBeat));
}

// Rooms.

void NetworkChatManager::SendPacket_ChatLogin() {
    // Only the first login clears the room and the counts. Later ones keep them, and the flag
    // stays set through a Disconnect.
    if (!m_isChatFirstLogin) {
        m_isChatFirstLogin = true;
        m_nRoomSrl = ANY_ROOM;
        m_nRoomChatSN = m_nGuildChatSN = 0;
    }
    OutPacket packet(CI_ChatLogin);
    packet.Encode4(UserData::USN);
    packet.Encode4(UserData::CSN);
    packet.Encode4(m_nRoomSrl);
    SendPacket(packet);
}

void NetworkChatManager::OnChatLogin(InPacket& iPacket) {
    int room = iPacket.Decode4(), roomSN = iPacket.Decode4();
    int guildRoom = iPacket.Decode4(), guildSN = iPacket.Decode4();
    int count = iPacket.Decode4(), total = iPacket.Decode4();
    if (room == m_nRoomSrl && m_nRoomChatSN > 0) {  // back in the same room
        // With 40 as the last line here and 43 on the server, three lines are missing and are
        // asked for. A number that is equal or lower is taken over, so that the count goes on from
        // the server's.
        if (roomSN > m_nRoomChatSN)
            SendPacket_SyncChatMessage(Room::Normal);
        else
            m_nRoomChatSN = roomSN;
    } else {
        m_nRoomCount = count;
        m_nRoomTotalCount = total;
        m_nRoomSrl = room;
        // The count starts at the server's latest number, so the world room shows only what is
        // written from now on; the guild room below starts at 0 instead.
        m_nRoomChatSN = roomSN;
        EnterRoom();
    }
    // Until a guild line has been counted the number is 0, and a new login enters the guild room
    // afresh, with its system line.
    if (guildRoom == m_nGuildRoomSrl && m_nGuildChatSN > 0) {
        if (guildSN > m_nGuildChatSN)
            SendPacket_SyncChatMessage(Room::Guild);
        else
            m_nGuildChatSN = guildSN;
    } else {
        m_nGuildRoomSrl = guildRoom;
        m_nGuildChatSN = 0;  // the first line that comes shows a gap, and brings the recent ones
        EnterGuildRoom();
    }
}

void NetworkChatManager::SendPacket_ChangeChatRoom(int _nRoomSrl) {
    OutPacket packet(CI_ChangeChatRoom);
    packet.Encode4(UserData::USN);
    packet.Encode4(UserData::CSN);
    packet.Encode4(_nRoomSrl);
    SendPacket(packet);
}

void NetworkChatManager::OnChangeChatRoom(InPacket& iPacket) {
    bool isDone = iPacket.Decode1();
    // This field has two meanings: the new room when the change is done, else the number of the
    // text that says why not. After a refusal the old room and its count stay valid.
    int value = iPacket.Decode4();
    if (!isDone) return ShowResultPopup(value);
    m_nRoomSrl = value;
    m_nRoomChatSN = iPacket.Decode4();
    EnterRoom();
}

void NetworkChatManager::EnterRoom() {
    UtilEventManager::hitCheckChatRoom(m_nRoomSrl);
    // Rooms count from 0 inside and from 1 for the player: room 0 is shown as 1.
    AddSystemLine(Room::Normal, m_nRoomSrl, ResManagerMessage::GetMsg(ROOM_ENTERED, {m_nRoomSrl + 1}));
}

void NetworkChatManager::EnterGuildRoom() {
    // Without a guild room, or before the guild's data is there, no line is added.
    if (m_nGuildRoomSrl < 1 || UserData::sGuildData->GuildSN < 1) return;
    // A guild's name is free text, so its marks are escaped before it goes into a text that may
    // contain real ones.
    AddSystemLine(
        Room::Guild, m_nGuildRoomSrl,
        ResManagerMessage::GetMsg("Chat_GuildChannel", {EscapeMarks(UserData::sGuildData->GuildName)}));
}

void NetworkChatManager::AddSystemLine(Room eRoomType, int roomSerial, const std::string& text) {
    auto line = New<UserChatData>();
    line->nRoomSri = roomSerial;
    line->eChatRoomType = eRoomType;
    line->sDesc = text;
    line->FindBaseData();
    // The true skips the check of the number, so a system line never moves the count of its room.
    Add_ChatMessage(line, true);
}

int NetworkChatManager::MyGuildRoom() const {
    // Worked out from the character's guild and not from m_nGuildRoomSrl, so lines of a former
    // guild stop matching as soon as GuildSN changes.
    return UserData::sCharacterData->GuildSN + GUILD_ROOMS;
}

// Lines.

/// False when the line does not follow on the last one, and is not kept.
bool NetworkChatManager::Add_ChatMessage(const Ptr<UserChatData>& sChatData, bool bIgnoreSN) {
    const UserChatData& line = *sChatData;
    // Lines numbered 0, system lines and talk to one player stand outside the count. Any other
    // must be exactly one higher than the last: after 41 only 42 is kept, while 43 or a second 41
    // returns false and changes neither count nor list.
    if (line.nChatSN != 0 && !bIgnoreSN && line.eChatRoomType != Room::UserTalk) {
        int& last = line.eChatRoomType == Room::Guild ? m_nGuildChatSN : m_nRoomChatSN;
        if (line.nChatSN != last + 1) return false;
        last = line.nChatSN;
    }
    // Talk to one player would go to the world's list, as only guild lines are kept apart.
    auto& list = line.eChatRoomType == Room::Guild ? listGuildChatMsg : listChatMsg;
    list.push_back(sChatData);
    // The player's own lines count towards the limit when they arrive from the server, not when he
    // sends them. Guild lines are free of it.
    if (line.eChatRoomType != Room::Guild && line.eChatType == Type::UserMessage && IsPlayer(line))
        LimitFlood();
    UtilEventManager::hitCheckChatMessage(static_cast<int>(list.size()), {sChatData});
    // Raised only for lines with a number above 0, whereas the event before it goes out for every
    // line that is kept.
    if (line.nChatSN > 0) showChatMsg.Raise(sChatData);
    return true;
}

/// Who writes too many lines too quickly must rest.
void NetworkChatManager::LimitFlood() {
    PreLocalStatus::SelectStageInfo& info = *PreLocalStatus::g_SelectStageInfo;
    int now = UtilFunction::GetNowGmTimeSecond();
    // The first line of a count sets the time from which its speed is measured.
    if (info.nSendChatMessageCount == 0) info.nSendLastChatMessageTime = now;
    ++info.nSendChatMessageCount;
    int limit = Tuning("c_chat_repeat_limit_count");
    // A limit of 0 turns the check off, and must be caught before the division. Otherwise only
    // each line that fills the limit is looked at.
    if (limit == 0 || info.nSendChatMessageCount % limit != 0) return;
    int first = info.nSendLastChatMessageTime;
    // With a limit of 5 and a time of 10, a first line at second 100 and a fifth at 108 lead to a
    // block; a fifth at 110 does not.
    if (first <= 0 || now >= first + Tuning("c_chat_repeat_limit_time")) return;

    info.nSendChatBlockCoolTime = now + Tuning("c_chat_input_prohibition_time");
    // The next line then starts a new count with its own time.
    info.nSendChatMessageCount = 0;
    if (int remaining = info.nSendChatBlockCoolTime - now; remaining > 0)
        ShowPopup(
            ResManagerMessage::GetMsg(WRITING_BLOCKED, {UtilFunction::GetRemainTimeNumberStr(remaining)}));
    // The end is saved in GMT seconds, which still mean the same after a restart; a remaining time
    // would not.
    UtilFunction::SaveLocalValue(Setting::UserPrefs_ChatBlockTime(),
                                 std::to_string(info.nSendChatBlockCoolTime));
}

void NetworkChatManager::OnChatMessage(InPacket& iPacket) {
    for (const Ptr<UserChatData>& line : ReadLines(iPacket)) {
        bool isGuild = line->eChatRoomType == Room::Guild;
        Type type = line->eChatType;
        // These kinds change the guild itself, so the flag is raised even when the line is then
        // skipped or refused below.
        if (isGuild && (type == Type::Guild_Accept || type == Type::Guild_Exile ||
                        type == Type::Guild_Authority || type == Type::Guild_Update_Data))
            UserData::m_SendMyGuildUpdateFlag = true;
        if (isGuild && type == Type::Guild_Update_Data) continue;
        // Must come before the check of the room: OnExpelled sets GuildSN to 0, so a line of the
        // old guild no longer passes that check and does not return to the cleared list.
        if (isGuild && type == Type::Guild_Exile && line->nParam1 == 1 && IsPlayer(*line)) OnExpelled();
        if (isGuild && type == Type::Guild_Authority && IsPlayer(*line)) {
            constexpr int texts[] = {NOW_MEMBER, NOW_MANAGER, NOW_MASTER};
            // The parameter is the index of the new rank: 0 member, 1 manager, 2 master. Other
            // values show nothing.
            if (line->nParam1 >= 0 && line->nParam1 <= 2) UIToastMsg::ShowAtAnySpeed(texts[line->nParam1]);
        }
        // A line of another guild's room must not reach Add_ChatMessage, where it would be
        // measured against this guild's count.
        if (isGuild && line->nRoomSri != MyGuildRoom()) continue;
        // The first line that does not follow on ends the loop. With 41 as the last and 43 and 44
        // in the packet, neither is kept; the request names 41, and both have to come with the
        // missing lines.
        if (!Add_ChatMessage(line, false)) return SendPacket_SyncChatMessage(line->eChatRoomType);
    }
}

void NetworkChatManager::OnExpelled() {
    UIToastMsg::ShowAtAnySpeed(EXPELLED);
    UserData::sCharacterData->GuildSN = 0;
    // Stored as the GMT second at which the wait ends, not as a length.
    UserData::sCharacterData->GuildCoolTime =
        UtilFunction::GetNowGmTimeSecond() + Tuning("c_guild_rejoin_cooltime");
    m_nGuildRoomSrl = 0;
    listGuildChatMsg.clear();
}

void NetworkChatManager::SendPacket_SyncChatMessage(Room eRoomType) {
    // Despite its name the field holds a time ahead, set when an answer left a gap; 0 lets a
    // request go at once.
    if (UtilFunction::GetNowGmTimeSecond() <= m_nLastSyncChatTime) return;
    bool isGuild = eRoomType == Room::Guild;
    if (isGuild && !HasGuildChat()) return;
    OutPacket packet(CI_SyncChatMessage);
    packet.Encode4(isGuild ? m_nGuildRoomSrl : m_nRoomSrl);
    // The number of the last line held here tells the server where the gap begins.
    packet.Encode4(isGuild ? m_nGuildChatSN : m_nRoomChatSN);
    packet.Encode4(UserData::USN);
    SendPacket(packet);
}

/// The server's memory may begin later than the gap, so the first line sets the count. Each line that came
/// behind the gap has asked for the missing ones, so they may come more than once.
void NetworkChatManager::OnSyncChatMessage(InPacket& iPacket) {
    bool isFirst = true;
    for (const Ptr<UserChatData>& line : ReadLines(iPacket)) {
        bool isGuild = line->eChatRoomType == Room::Guild;
        if (isGuild && line->nRoomSri != MyGuildRoom()) continue;
        if (line->nChatSN > 0 && line->nChatSN <= (isGuild ? m_nGuildChatSN : m_nRoomChatSN)) continue;
        // In the guild's room each line sets the count to fit itself, so gaps inside the answer
        // are accepted. In the world's room only the first does: after 41, an answer of 50 and 51
        // sets 49 and keeps both, but 50 and 52 stops at 52.
        if (isGuild)
            m_nGuildChatSN = line->nChatSN - 1;
        else if (line->eChatRoomType == Room::Normal && std::exchange(isFirst, false))
            m_nRoomChatSN = line->nChatSN - 1;
        if (!Add_ChatMessage(line, false)) {
            // A refusal at second 100 stores 103, so the next request can go out from 104. This
            // keeps a gap that the server cannot fill from causing a request with each new line.
            m_nLastSyncChatTime = UtilFunction::GetNowGmTimeSecond() + RETRY_SYNC_SECONDS;
            return;
        }
    }
    // The whole answer was taken, so the next gap may be asked about without a wait.
    m_nLastSyncChatTime = 0;
}

void NetworkChatManager::OnHiddenChatMessage(InPacket& iPacket) {
    // Hidden lines only raise the flag; they enter no list and no count.
    for (const Ptr<UserChatData>& line : ReadLines(iPacket))
        if (line->eChatRoomType == Room::Guild && line->eChatType == Type::Guild_Update_Data)
            UserData::m_SendMyGuildUpdateFlag = true;
}

void NetworkChatManager::OnChatUserTalk(InPacket& iPacket) {
    for (const Ptr<UserChatData>& line : ReadLines(iPacket)) {
        if (line->eChatRoomType != Room::UserTalk) continue;
        if (line->eChatType == Type::Guild_Update_Data) {
            UserData::m_SendMyGuildUpdateFlag = true;
            // A value of 1 means that the player himself was taken in, and nParam2 is then the
            // number of his guild. Otherwise only the flag is raised.
            if (line->nParam1 != 1) continue;
            UIToastMsg::ShowAtAnySpeed(TAKEN_INTO_GUILD);
            UserData::sCharacterData->GuildSN = line->nParam2;
            // Replaces what was known of any guild before, so that old data is not shown under the
            // new number.
            UserData::sGuildData = New<GuildData>();
            Disconnect();  // the new login leads into the guild's room
        } else if (line->eChatType == Type::FREIND && line->nParam1 == 2) {
            // For friendship nParam1 tells the step: 0 is a request, 2 a friendship that is made.
            // Other values are passed over.
            UIToastMsg::ShowAtAnySpeed(
                ResManagerMessage::GetMsg(IS_FRIEND, {EscapeMarks(line->sSenderName)}));
        } else if (line->eChatType == Type::FREIND && line->nParam1 == 0) {
            UIToastMsg::ShowAtAnySpeed(
                ResManagerMessage::GetMsg(WANTS_TO_BE_FRIEND, {EscapeMarks(line->sSenderName)}));
            // The toast passes, so the open request is also noted here, before the indicator is
            // told to look again.
            PreLocalStatus::g_SelectStageInfo->nRequestChatFriend = 1;
            UtilEventManager::hitCheckIndicator(FRIEND_REQUEST);
        }
    }
}

void NetworkChatManager::OnGMChatMessage(InPacket& iPacket) {
    constexpr float SECONDS = 5;
    UserChatData line;
    // The packet holds a single line, not the list that ReadLines expects. It goes to the banner
    // alone and is not kept with the chat.
    line.DecodeData(iPacket);
    showGMMsg.Raise(line.sDesc, SECONDS);
}

// Writing.

void NetworkChatManager::SendPacket_ChatMessage(const std::string& strMessage, Type eChatType,
                                                Room eChatRoomType) {
    // Nothing is added to the lists here: the line has no number yet, and is kept only when it
    // comes in from the server.
    UserChatData line =
        OwnLine(eChatRoomType == Room::Guild ? m_nGuildRoomSrl : m_nRoomSrl, eChatType, eChatRoomType);
    line.sDesc = MaskForbidden(strMessage);
    SendPacket(ForRoom(CI_ChatMessage, line));
}

void NetworkChatManager::SendPacket_NoticeMessage(Type eChatType, Room eChatRoomType, int nParam1,
                                                  int nParam2, int nParam3, const std::string& sStringParam) {
    bool isGuild = eChatRoomType == Room::Guild;
    // A notice for the guild is dropped silently when the player has none or guild chat is off, so
    // callers need not check first.
    if (isGuild && (UserData::sCharacterData->GuildSN < 1 || !HasGuildChat())) return;
    UserChatData line = OwnLine(isGuild ? m_nGuildRoomSrl : m_nRoomSrl, eChatType, eChatRoomType);
    line.nParam1 = nParam1;
    line.nParam2 = nParam2;
    line.nParam3 = nParam3;
    line.sStringParam = sStringParam;
    SendPacket(ForRoom(CI_ChatMessage, line));
}

void NetworkChatManager::SendPacket_JoinMessage(int nGuildRoomSrl, Type eChatType,
                                                const std::string& sMemberName, int nMemberCSN, int nParam) {
    if (!HasGuildChat()) return;
    UserChatData line;
    line.nRoomSri = nGuildRoomSrl;
    // The sender is the member whom the news is about, not the player who sends it. OnChatMessage
    // relies on this: it compares the sender with its own player to learn whether he was expelled
    // or got a new rank.
    line.nSenderCSN = nMemberCSN;
    line.sSenderName = sMemberName;
    line.eChatType = eChatType;
    line.eChatRoomType = Room::Guild;
    line.nParam1 = nParam;
    // A mere change of data takes the hidden way, so that it does not appear as a line in the
    // room.
    SendPacket(ForRoom(eChatType == Type::Guild_Update_Data ? CI_HiddenChatMessage : CI_ChatMessage, line));
}

void NetworkChatManager::SendPacket_UserGuildUpdateMessage(const std::string& sName, Type eChatType,
                                                           const std::string& sMemberName, int nMemberCSN,
                                                           int nParam, int nParam2) {
    if (!HasGuildChat()) return;
    UserChatData line;
    line.nSenderCSN = nMemberCSN;
    line.sSenderName = sMemberName;
    line.eChatType = eChatType;
    // OnChatUserTalk skips lines of any other room type, so this must be set for the news to have
    // an effect.
    line.eChatRoomType = Room::UserTalk;
    line.nParam1 = nParam;
    line.nParam2 = nParam2;
    OutPacket packet(CI_ChatUserTalk);
    // The receiver's name stands where ForRoom puts a room number, and has to come before the
    // line.
    packet.EncodeStr(sName);
    line.EncodeData(packet);
    SendPacket(packet);
}

void NetworkChatManager::SendPacket_DeleteGuildMember(int nCSN, int nRoomSrl) {
    OutPacket packet(CI_ChatGuildDeleteMember);
    // The room goes first on the wire, the reverse of the order of the parameters.
    packet.Encode4(nRoomSrl);
    packet.Encode4(nCSN);
    SendPacket(packet);
}
