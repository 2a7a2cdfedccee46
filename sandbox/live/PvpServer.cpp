#include "sandbox/live/PvpServer.h"

#include "engine/base/Log.h"
#include "sandbox/live/Rival.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/social/RankingData.h"

using enum PacketProtocol::EINTERCLIENT;

namespace {

// How long somebody looks for another player before the rival comes.
constexpr int RANKED_SECONDS = 3;
constexpr int FRIENDLY_SECONDS = 15;

constexpr int SEASON = 3;
constexpr int FIRST_FRIENDLY_KEY = 1000;  // what friends type: a number of four digits
constexpr size_t MOST_CLIENTS = 1000;

RankingData Rank(int place, int csn, const std::string& name, int points) {
    RankingData rank;
    rank.nNum = rank.nRanking = place;
    rank.nCSN = csn;
    rank.sName = name;
    rank.nScore = points;
    return rank;
}

/// The best three of a season, without the player.
RankingDatas Best(int season) {
    RankingDatas list;
    for (int place = 1; place <= 3; ++place) {
        const OtherPlayer& who = OtherPlayers()[static_cast<size_t>(place + season) % 5];
        list.Datas.push_back(New<RankingData>(Rank(place, who.CSN, who.name, 2500 - 150 * place)));
        list.Datas.back()->nSeason = season;
    }
    return list;
}

}  // namespace

/// A player over a connection; stays known without one.
class PvpServer::Client : public PvpPlayer {
public:
    using PvpPlayer::PvpPlayer;
    void Tell(const OutPacket& packet) override {
        if (link) link->Send(packet, {USN, CSN, 0});
    }
    Link* link = nullptr;
};

PvpServer::PvpServer(int port)
    : PacketServer("The arena's server", port), m_rival(std::make_unique<Rival>(*this)) {}
PvpServer::~PvpServer() = default;

void PvpServer::OnPacket(Link& link, const FrameHeader& header, Request id, InPacket& packet) {
    if (id == Request::CI_PVPHeartBeat) return link.Send(OutPacket(IC_PVPHeartBeat), header.owner);
    bool isLogin = id == Request::CI_PostPVPLogin;
    auto found = m_clients.find(header.owner.USN);
    if (found == m_clients.end()) {
        if (!isLogin || m_clients.size() == MOST_CLIENTS)
            return Log::Warning("The arena's server ignores " + Name(id) + " of somebody unknown");
        auto client = std::make_unique<Client>(header.owner.USN, header.owner.CSN);
        found = m_clients.emplace(header.owner.USN, std::move(client)).first;
    }
    Client& client = *found->second;
    client.link = &link;  // after a break, what waited comes before the new login
    if (isLogin)
        LogIn(client, packet);
    else
        Handle(client, id, packet);
}

void PvpServer::OnClosed(Link& link) {
    for (auto& [usn, client] : m_clients) {
        if (client->link != &link) continue;
        client->link = nullptr;
        if (client->room) client->room->OnDropped(*client);
    }
}

void PvpServer::OnTime() {
    for (auto& room : m_rooms) {
        room->OnTime();
        int patience = room->isRanked ? RANKED_SECONDS : FRIENDLY_SECONDS;
        if (room->IsWaiting() && !m_rival->room && Now() >= room->createTime + patience)
            m_rival->Join(room->friendlyKey);
    }
    m_rival->OnTime();
    std::erase_if(m_rooms, [](auto& room) { return room->IsOver(); });
}

void PvpServer::LogIn(Client& client, InPacket& packet) {
    packet.Decode4();  // USN, CSN and state as the client has them
    packet.Decode4();
    packet.Decode4();
    client.record.sName = packet.DecodeStr();
    client.record.nPlayerExp = packet.Decode4();
    client.record.nDefenderHeroID = packet.Decode4();
    client.record.nDefenderHeroCostume = packet.Decode4();
    client.record.nSeason = SEASON;

    OutPacket reply(IC_PostPVPLogin);
    reply.Encode4(0);
    reply.Encode4(static_cast<int>(client.room ? client.room->GetState() : _tagRealTimeStateType::Login));
    reply.Encode4(0);
    client.record.EncodeData(reply);
    Best(SEASON).EncodeData(reply);
    Rank(4, client.CSN, client.record.sName, client.record.nArenaPoint).EncodeData(reply);
    reply.Encode4(client.record.nUpdateType);
    client.Tell(reply);
    if (client.room) client.room->OnReturned(client);
}

void PvpServer::Handle(PvpPlayer& player, Request id, InPacket& packet) {
    if (id == Request::CI_StartPVPMatching) return StartMatching(player, packet);
    if (id == Request::CI_PVP_HallOfHonor) {
        OutPacket reply(IC_PVP_HallOfHonor);
        RealTimeArenaHallOfHonorData hall;
        for (int season = 1; season < SEASON; ++season) hall.Datas[season] = New<RankingDatas>(Best(season));
        hall.EncodeData(reply);
        return player.Tell(reply);
    }

    PvpRoom* room = player.room;
    int serial = packet.Decode4();
    if (!room || room->serial != serial)
        return Log::Warning("The arena's server ignores " + Name(id) + " for a room that is over");
    if (id == Request::CI_PVPAction) return room->OnAction(player, packet);
    packet.Decode4();  // USN
    switch (id) {
        case Request::CI_CancelPVPMatching:
            return room->Leave(player);
        case Request::CI_RejectPVPMatching:
            return room->Reject();
        case Request::CI_ReadyPVPGame:
            return room->Accept(player);
        case Request::CI_SelectPVPHero_Ready:
            return room->OnSelectReady(player);
        case Request::CI_SelectPVPHero:
            return room->OnSelect(player, packet);
        case Request::CI_EnterPVPGameComplete:
            return room->OnLoaded(player);
        case Request::CI_PVPActionComplete:
            return room->OnComplete(player, packet);
        case Request::CI_PVP_ResultStage:
            return room->OnResult(player, packet);
        case Request::CI_PVPEscape:
            return room->OnEscape(player, packet);
        default:
            Log::Warning("The arena's server does not answer " + Name(id) + " yet");
    }
}

void PvpServer::StartMatching(PvpPlayer& player, InPacket& packet) {
    packet.Decode4();  // USN
    packet.Decode4();  // CSN
    bool isRanked = packet.Decode4() != 0;
    int friendlyKey = packet.Decode4();
    packet.Decode4();  // the version of the rules

    PvpRoom* room = player.room;  // set when the request comes again
    if (!room) room = FindRoom(isRanked, friendlyKey);
    bool isGuest = room && !player.room;
    if (!room && friendlyKey == 0) {
        int serial = ++m_lastRoom;
        int key = isRanked ? 0 : FIRST_FRIENDLY_KEY + serial;
        room = m_rooms.emplace_back(std::make_unique<PvpRoom>(serial, player, isRanked, key)).get();
    }

    OutPacket reply(IC_StartPVPMatching);
    reply.Encode4(room ? 0 : static_cast<int>(_tagRealTimeError::RealTimePVP_NotExistRoom));
    reply.Encode1(isRanked);
    if (!room) {
        reply.Encode1(0);
        reply.Encode4(0);
        return player.Tell(reply);
    }
    reply.Encode4(room->serial);
    reply.Encode1(!isGuest);
    reply.Encode4(room->createTime);
    if (!isRanked) reply.Encode4(room->friendlyKey);
    player.Tell(reply);
    if (isGuest) room->Join(player);
}

PvpRoom* PvpServer::FindRoom(bool isRanked, int friendlyKey) {
    for (auto& room : m_rooms)
        if (room->IsWaiting() && room->isRanked == isRanked && room->friendlyKey == friendlyKey)
            return room.get();
    return nullptr;
}
