/*
 * Decides for each packet whether the sender has been replaced, whether the request is a repeat
 * whose reply was lost, or whether an Answer has to run. The session is shared state: it numbers
 * the replies and keeps the last one. Pushes that wait in the account go out at each poll, over
 * the link that spoke last.
 */
#include "sandbox/server/GameServer.h"

#include "engine/base/Log.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Days.h"
#include "sandbox/server/Answer.h"
#include "sandbox/server/GameSession.h"

using PacketProtocol::ECLIENTINTER;
using PacketProtocol::EINTERCLIENT;

namespace {

/// Whoever comes may send these: they begin a session.
bool IsLogin(ECLIENTINTER id) {
    return id == ECLIENTINTER::CI_PostLogin || id == ECLIENTINTER::CI_PreLogin ||
           id == ECLIENTINTER::CI_CheckTestDevice;
}

/// Tells a client that somebody else has logged in with its account.
OutPacket Replaced() {
    OutPacket packet(EINTERCLIENT::IC_ReLogin);
    packet.Encode1(0);
    return packet;
}

}  // namespace

GameServer::GameServer(int port, Account& account, GameSession& session)
    : PacketServer("The game server", port), m_account(account), m_session(session) {}

void GameServer::OnPacket(Link& link, const FrameHeader& header, ECLIENTINTER id, InPacket& packet) {
    int key = header.owner.SessionKey;
    std::span<const uint8_t> fields = packet.Rest();
    m_last = &link;
    m_clientKey = key;

    bool isReplaced = !IsLogin(id) && m_session.IsReplaced(key);
    const OutPacket* lostReply = IsLogin(id) ? nullptr : m_session.FindReply(key, id, fields);
    auto* answer = Answer::Find(id);
    // The caller checks that a packet was read to its end, so one that is not read must be
    // skipped.
    if (isReplaced || lostReply || !answer) packet.Position = packet.Length();  // nobody needs to read it
    if (isReplaced) return Send(link, Replaced(), key);
    if (lostReply) return Send(link, *lostReply, m_session.Key());
    if (!answer) {
        Log::Warning("The game server does not answer " + Name(id) + " (" +
                     std::to_string(static_cast<int>(id)) + ")");
        return;
    }
    if (id == ECLIENTINTER::CI_PostLogin) {
        // Must come before the reply is counted. If the last key was 7, the first valid key
        // becomes 8, which is what the login's reply will carry; an old client that still sends 7
        // is then told that it is replaced.
        m_session.BeginLogin();
        for (auto& other : Links())
            if (other.get() != &link) Send(*other, Replaced(), m_session.Key());
    }
    // A change of its own, so that a refusal of the request does not undo it.
    m_account.Change([this] { CatchUp(m_account); });
    OutPacket reply = answer->To(packet, m_account);
    m_session.Answered(key, fields, reply);
    Send(link, reply, m_session.Key());
}

void GameServer::Send(Link& link, const OutPacket& packet, int sessionKey) {
    auto& character = Character(std::as_const(m_account));
    link.Send(packet, {character.USN, character.CSN, sessionKey});
    if (&link == m_last) m_clientKey = sessionKey;
}

void GameServer::OnTime() {
    if (!m_last) return;
    // A push goes under the key that the client already has, for only replies advance it.
    for (auto& packet : m_account.pushes) Send(*m_last, packet, m_clientKey);
    m_account.pushes.clear();
}

void GameServer::OnClosed(Link& link) {
    // The link is destroyed right after this call.
    if (m_last == &link) m_last = nullptr;
}
