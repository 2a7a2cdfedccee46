#pragma once
#include <string>

#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"
#include "state/Stored.h"

/// How the client talks to its game server: one request at a time, and a handler for each kind of reply. The
/// requests themselves are in `net/requests/`, one file for each family.
namespace NetworkManager {

/// Shows the busy indicator and sends; connects first when needed.
///
/// False when another request is not a second old and has no answer yet, and this one is dropped; or when
/// there is no connection to be had, and the player is being asked whether to try again. A screen must
/// neither send again nor give up; one that locks itself waits until `GetSendingPacket` is false.
bool SendPacket(const OutPacket& oPacket);
bool GetSendingPacket();
/// The busy sign goes: the request has its answer, or the player is asked about it.
void EndWaiter();
void SetSendingPacket(bool bSending);

/// Replaces the handler that the reply had. It is a free function, registered by a `PacketFamily` for the
/// whole run: the screen that asked may be gone when the reply comes, and the player's state must still be
/// right. Screens only draw, when the event bus tells them of it.
void AddPacketHandler(PacketProtocol::EINTERCLIENT packetType, OnPacket handler);

/// It begins a session: it goes to the server of the login, and may be sent any number of times.
bool IsForLogin(PacketProtocol::ECLIENTINTER request);

/// The server of the login, and the one that its reply names; an empty one: there is none.
void SetAddressInfo(const std::string& ip, int port);
void SetDirectAddressInfo(const std::string& ip, int port);

bool IsDisconnected();
void Disconnect();
/// Opens a connection to the server that answers such a request.
bool Reconnect(PacketProtocol::ECLIENTINTER eProtocol);

extern StoredValue<bool> m_bRetryPacket;  // the last request was one that the player sent again

/// The publisher's SDK demands that the application ends.
void OnForceClose(const std::string& msg);

/// Counts anew which quests are done; after each reply. See QuestCounts.h.
void GetQuestCount();

/// Registers the replies of one family of requests when the connection is set up. A file defines one for
/// itself:
///
///     static const PacketFamily s_mail([] {
///         NetworkManager::AddPacketHandler(IC_MailList, NetworkManager::OnResponse_MailList);
///     });
class PacketFamily {
public:
    explicit PacketFamily(void (*init)());
};

void SetAuthenInfo(const std::string& sID, const std::string& sPWD);

}  // namespace NetworkManager
