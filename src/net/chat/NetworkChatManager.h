#pragma once
#include <vector>

#include "engine/objects/Component.h"
#include "net/chat/BlockingChatSocket.h"
#include "state/social/UserChatData.h"

/// The player's session with the chat server: one of many world rooms, and the room of the guild. Screens
/// read the two lists and listen to the event bus; features announce here what the player has achieved. The
/// login screen makes it; it stays as long as the client runs.
class NetworkChatManager : public Component {
public:
    static Ref<NetworkChatManager> GetInstance();  // empty before the login

    void SetAddressInfo(const std::string& ip, int port);
    /// At once, where a request would leave it to the worker. `handler` hears when the server has greeted.
    bool Connect(const std::string& ip, int port, std::function<void()> handler);
    void SendPacket(const OutPacket& oPacket);
    void AddPacketHandler(PacketProtocol::EINTERCLIENT packetType, OnPacket handler);
    /// The next heartbeat connects and logs in again.
    void Disconnect();
    bool CONNECTED() const { return m_clientSocket.HasKeys(); }

    void SendPacket_ChatLogin();
    void SendPacket_ChangeChatRoom(int _nRoomSrl);
    /// Asks for the lines that the player has missed in the guild's room or in the world's.
    void SendPacket_SyncChatMessage(_tagChatRoomType eRoomType);

    /// What the player has typed; forbidden words are masked.
    void SendPacket_ChatMessage(const std::string& strMessage, _tagChatType eChatType,
                                _tagChatRoomType eChatRoomType);
    /// What the player has achieved. The parameters are those of the text that announces it.
    void SendPacket_NoticeMessage(_tagChatType eChatType, _tagChatRoomType eChatRoomType, int nParam1,
                                  int nParam2, int nParam3, const std::string& sStringParam = {});
    /// News of a member, to that guild's room.
    void SendPacket_JoinMessage(int nGuildRoomSrl, _tagChatType eChatType, const std::string& sMemberName,
                                int nMemberCSN, int nParam);
    /// To one player by name: guild news, or friendship.
    void SendPacket_UserGuildUpdateMessage(const std::string& sName, _tagChatType eChatType,
                                           const std::string& sMemberName, int nMemberCSN, int nParam,
                                           int nParam2);
    void SendPacket_DeleteGuildMember(int nCSN, int nRoomSrl);
    void ClearGuildChatList() { listGuildChatMsg.clear(); }

    std::vector<Ptr<UserChatData>> listChatMsg,
        listGuildChatMsg;  // the world's and the guild's lines, oldest first

    int nRoomSrl() const { return m_nRoomSrl; }                   // counts from 0
    int nRoomCount() const { return m_nRoomCount; }               // rooms offered
    int nRoomTotalCount() const { return m_nRoomTotalCount; }     // the highest number that a player may type
    bool isChatFirstLogin() const { return m_isChatFirstLogin; }  // a login has been asked for

    // For the ticker over the screens and the banner of the operators, which belong to later rooms.
    Event<Ptr<UserChatData>> showChatMsg;
    Event<const std::string&, float> showGMMsg;  // the text, and for how many seconds

    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    void Listen(PacketProtocol::EINTERCLIENT id, void (NetworkChatManager::*handler)(InPacket&));
    void SendPacket_ChatHeartbit();
    void EnterRoom();
    void EnterGuildRoom();
    void AddSystemLine(_tagChatRoomType eRoomType, int roomSerial, const std::string& text);
    bool Add_ChatMessage(const Ptr<UserChatData>& sChatData, bool bIgnoreSN);
    void LimitFlood();
    int MyGuildRoom() const;

    void OnChatLogin(InPacket& iPacket);
    void OnChangeChatRoom(InPacket& iPacket);
    void OnChatMessage(InPacket& iPacket);
    void OnSyncChatMessage(InPacket& iPacket);
    void OnChatUserTalk(InPacket& iPacket);
    void OnHiddenChatMessage(InPacket& iPacket);
    void OnGMChatMessage(InPacket& iPacket);
    void OnExpelled();

    BlockingChatSocket m_clientSocket;
    std::string m_sTargetChatServerIP;
    int m_nChatPort = 0;
    bool m_isChatFirstLogin = false;

    int m_nRoomSrl = 0, m_nRoomChatSN = 0;        // the room, and the number of its last line here
    int m_nGuildRoomSrl = 0, m_nGuildChatSN = 0;  // 0: no guild
    int m_nRoomCount = 0, m_nRoomTotalCount = 0;
    int m_nLastSyncChatTime = 0;  // GMT seconds; no request for missed lines before
    int m_nLastHeartbitTime = 0;  // seconds on the log clock; the next beat is due after it
};
