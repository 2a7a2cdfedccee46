/*
 * Receives the arena's packets, ties each connection to a player who outlives it, and passes on
 * what players send to the room they are in. OnPacket checks who is speaking, finds or admits the
 * Client, points it at the connection and goes on to LogIn or Handle. The rival has no connection
 * and enters through Handle directly. OnTime polls the rooms, calls an opponent for those that
 * have waited long enough, lets the rival act and then erases the rooms that are over. A client is
 * forgotten only when it has neither a link nor a room, for until then one of them may still need
 * it.
 */
#include "sandbox/live/PvpServer.h"

#include "engine/base/Log.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/account/Character.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/live/Ladder.h"
#include "sandbox/live/Rival.h"
#include "sandbox/server/GameSession.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/guild/GuildData.h"

using enum PacketProtocol::EINTERCLIENT;

namespace {

// How long somebody looks for another player before the rival comes.
constexpr int RANKED_SECONDS = 3;
constexpr int FRIENDLY_SECONDS = 15;

constexpr int FIRST_FRIENDLY_KEY = 1000;  // what friends type: a number of four digits
constexpr size_t MOST_CLIENTS = 1000;

constexpr int ARENA_IS_CLOSED = 22863;  // a text

// A refusal stops after two fields, the reason and the state None; an accepted login has 0 in the
// reason's place and goes on with the record and the ranking.
OutPacket RefusedLogin() {
    OutPacket reply(IC_PostPVPLogin);
    reply.Encode4(Refusal::INVALID);
    reply.Encode4(static_cast<int>(_tagRealTimeStateType::None));
    return reply;
}

}  // namespace

/// A player over a connection; stays known without one.
class PvpServer::Client : public PvpPlayer {
public:
    Client(const PacketOwner& owner, Account* own) : PvpPlayer(owner.USN, owner.CSN), account(own) {
        // Another player of the world brings the points known of him, anybody else the first
        // points. For the account, Load replaces this record at login.
        const OtherPlayer* known = FindOtherPlayer(CSN);
        record.nArenaPoint = known ? Ladder::PointsOf(*known) : Ladder::FIRST_POINTS;
    }

    // Without a link the packet is dropped, not queued; a player who returns learns the state from
    // LogIn and the room's OnReturned.
    void Tell(const OutPacket& packet) override {
        if (link) link->Send(packet, {USN, CSN, 0});
    }

    // A guest's heroes cannot be looked up, so any is accepted. For the account, the HSN must
    // exist and belong to the same HeroID, so one hero's number cannot stand for another hero.
    bool Owns(const HeroData& hero) const override {
        Ptr<HeroData> own = account ? DataAt(Heroes(std::as_const(*account)), hero.HSN) : nullptr;
        return !account || (own && own->HeroID == hero.HeroID);
    }

    Ptr<InventoryData> OnCounted(int coins) override {
        Gains gains;
        if (!account) return gains.Item();
        int rank = Ladder::OwnRank(record).nRanking;
        // A lower rank is better, and a value below 1 means that there is none yet: from 0, rank
        // 40 gives 40, a later 55 leaves it, and 12 replaces it.
        if (record.nBestRanking < 1 || rank < record.nBestRanking) record.nBestRanking = rank;
        // The record and the coins go into one Change, so that the account gets both together.
        account->Change([&] {
            account->Part<RealTimePVPData>() = record;
            if (coins > 0) gains = Grant(*account, _tagITEMID::REALTIMEARENA_POINT, coins);
        });
        return gains.Item();
    }

    /// What the account has of it. Returns the news that its player is to be told, once.
    int Load() {
        if (!account) return 0;
        int news = 0;
        account->Change([&] {
            RealTimePVPData& kept = Ladder::OwnRecord(*account);
            // The news is cleared before the record is copied, so the copy holds 0 too; otherwise
            // OnCounted, which writes the whole copy back, would bring back news already told.
            news = std::exchange(kept.nUpdateType, 0);
            record = kept;
        });
        stat = std::as_const(*account).Part<HeroAccountStat>();
        costumes = std::as_const(*account).Part<HeroCostumeListDatas>();
        record.nCSN = stat.nCSN = costumes.CSN = CSN;
        return news;
    }

    Account* const account;  // null for a guest
    // Set by each accepted packet and null while the player is away.
    Link* link = nullptr;
};

PvpServer::PvpServer(int port, Account& account, const GameSession& session)
    : PacketServer("The arena's server", port),
      m_account(account),
      m_session(session),
      m_rival(std::make_unique<Rival>(*this)) {}
// Defined here because the header only declares Rival and Client, and their unique_ptrs need the
// full types to destroy them.
PvpServer::~PvpServer() = default;

// One matching number is enough to count as a claim on the account; IsGenuine then demands both.
// Before a character exists, everybody is a guest.
bool PvpServer::IsAccount(const PacketOwner& owner) const {
    const CharacterData& character = Character(std::as_const(m_account));
    return character.CSN > 0 && (owner.CSN == character.CSN || owner.USN == character.USN);
}

/// Whoever names the account must have a key that the game server has given to its last login.
bool PvpServer::IsGenuine(const PacketOwner& owner) const {
    const CharacterData& character = Character(std::as_const(m_account));
    int key = owner.SessionKey;
    // A guest passes at once. For the account the key must lie between 1 and the session's newest
    // and not be replaced: with the newest at 5, key 6 fails, and 5 passes unless IsReplaced names
    // it.
    return !IsAccount(owner) || (owner.CSN == character.CSN && owner.USN == character.USN && key > 0 &&
                                 key <= m_session.Key() && !m_session.IsReplaced(key));
}

PvpServer::Client* PvpServer::Admit(const PacketOwner& owner) {
    auto isGone = [](auto& known) { return !known.second->link && !known.second->room; };
    // Those who are gone are cleared out only here, before the count, so that they take no place
    // from a newcomer; their lastResult goes with them.
    std::erase_if(m_clients, isGone);
    if (m_clients.size() == MOST_CLIENTS) return nullptr;
    auto client = std::make_unique<Client>(owner, IsAccount(owner) ? &m_account : nullptr);
    // The map holds pointers, so a Client keeps its address while others come and go; rooms and
    // OnPacket rely on that.
    return m_clients.emplace(owner.USN, std::move(client)).first->second.get();
}

void PvpServer::OnPacket(Link& link, const FrameHeader& header, Request id, InPacket& packet) {
    const PacketOwner& owner = header.owner;
    // Answered before any check, so a heartbeat neither needs a login nor changes a player's link.
    if (id == Request::CI_PVPHeartBeat) return link.Send(OutPacket(IC_PVPHeartBeat), owner);
    bool isLogin = id == Request::CI_PostPVPLogin, isGenuine = IsGenuine(owner);
    if (isLogin) {
        // The login repeats both numbers in its body, and they must agree with those in the
        // frame's header.
        int usn = packet.Decode4(), csn = packet.Decode4();
        if (!isGenuine || usn != owner.USN || csn != owner.CSN) {
            packet.Position = packet.Length();  // nobody needs to read it
            return link.Send(RefusedLogin(), owner);
        }
    }
    auto found = m_clients.find(owner.USN);
    // Only a login may create a client; any other request from an unknown USN ends in the warning
    // below, as does a login when Admit finds no place.
    Client* client = found != m_clients.end() ? found->second.get() : isLogin ? Admit(owner) : nullptr;
    if (!client || !isGenuine)
        return Log::Warning("The arena's server ignores " + Name(id) + " of somebody unknown");
    client->link = &link;  // after a break, what waited comes before the new login
    if (isLogin)
        LogIn(*client, packet);
    else
        Handle(*client, id, packet);
}

void PvpServer::OnClosed(Link& link) {
    for (auto& [usn, client] : m_clients) {
        // A player who has already sent something over a newer connection no longer points at this
        // one, so its late closing does not drop him.
        if (client->link != &link) continue;
        // Cleared before the room hears of it, so that nothing the room tells him goes to the
        // closed link.
        client->link = nullptr;
        if (client->room) client->room->OnDropped(*client);
    }
}

void PvpServer::OnTime() {
    // Nothing may be added to m_rooms during this loop, for growth would invalidate its iterators.
    // The rival's Join finds the waiting room by its key and so opens none.
    for (auto& room : m_rooms) {
        room->OnTime();
        // A ranked room made at 100 calls an opponent from 103 on, a friendly one from 115 on, and
        // one that awaits its creator at once. The call is repeated at each poll while the room
        // waits.
        int patience = room->AwaitsCreator() ? 0 : room->isRanked ? RANKED_SECONDS : FRIENDLY_SECONDS;
        if (room->IsWaiting() && Now() >= room->createTime + patience) CallOpponent(*room);
    }
    m_rival->OnTime();
    // Rooms are erased only here, so one that ends in the middle of a request still exists until
    // that request has returned.
    std::erase_if(m_rooms, [](auto& room) { return room->IsOver(); });
}

void PvpServer::CallOpponent(const PvpRoom& room) {
    const OtherPlayer& who = Ladder::RivalFor(room.First().record);
    if (callOpponent) return callOpponent(who, room.friendlyKey);
    // There is one rival, so further rooms wait until it is free and a later poll calls it again.
    if (m_rival->room) return;
    if (HasCharacter(m_account)) m_rival->SetHeroes(*who.Heroes());
    m_rival->Join(room.friendlyKey);
}

void PvpServer::LogIn(Client& client, InPacket& packet) {
    using enum _tagRealTimeStateType;
    auto clientsState = static_cast<_tagRealTimeStateType>(packet.Decode4());
    if (clientsState == None && client.room) {  // he enters afresh
        // The link is taken away while he leaves the old room, so that nothing Abandon may tell
        // him goes out ahead of the login's reply.
        Link* link = std::exchange(client.link, nullptr);
        client.room->Abandon(client);
        client.link = link;
    }
    // A result that he missed is kept only for a client that still believes it is in a game whose
    // room is gone.
    if (client.room || clientsState != Ingame) client.lastResult.reset();
    bool missesResult = client.lastResult.has_value();
    // Load replaces the whole record, so it must come before the fields that the client sends. In
    // a room the record in use stays as it is.
    int news = client.room ? 0 : client.Load();
    client.record.sName = packet.DecodeStr();
    client.record.nPlayerExp = packet.Decode4();
    client.record.nDefenderHeroID = packet.Decode4();
    client.record.nDefenderHeroCostume = packet.Decode4();

    OutPacket reply(IC_PostPVPLogin);
    reply.Encode4(0);
    // With a missed result the reply says Ingame although no room is left, which matches the
    // result that follows it below.
    reply.Encode4(static_cast<int>(client.room ? client.room->GetState() : missesResult ? Ingame : Login));
    reply.Encode4(0);
    client.record.EncodeData(reply);
    RankingData rank = Ladder::OwnRank(client.record);
    if (client.account) rank.sGuildName = OwnGuild(std::as_const(*client.account)).GuildName;
    (client.account ? Ladder::Ranking(rank) : RankingDatas()).EncodeData(reply);
    rank.EncodeData(reply);
    reply.Encode4(news);
    client.Tell(reply);
    if (client.room) client.room->OnReturned(client);
    if (missesResult) client.Tell(*client.lastResult);
}

void PvpServer::Handle(PvpPlayer& player, Request id, InPacket& packet) {
    if (id == Request::CI_StartPVPMatching) return StartMatching(player, packet);
    if (id == Request::CI_PVP_HallOfHonor) {
        OutPacket reply(IC_PVP_HallOfHonor);
        (HasCharacter(m_account) ? Ladder::HallOfHonor() : RealTimeArenaHallOfHonorData()).EncodeData(reply);
        return player.Tell(reply);
    }

    PvpRoom* room = player.room;
    int serial = packet.Decode4();
    // The serial tells a late packet from a current one: in room 8, something sent for room 7 is
    // read to its end and dropped.
    if (!room || room->serial != serial) {  // it has ended while this was on its way
        constexpr Request AWAIT_REPLY[] = {Request::CI_CancelPVPMatching, Request::CI_RejectPVPMatching,
                                           Request::CI_SelectPVPHero_Ready, Request::CI_EnterPVPGameComplete};
        // These requests leave the client waiting for an answer, so without a room it is told that
        // the room is closed.
        if (!room && std::ranges::count(AWAIT_REPLY, id)) player.Tell(OutPacket(IC_ClosePVPRoom));
        packet.Position = packet.Length();
        return;
    }
    // An action carries no USN after the serial, so it must branch off before the next field is
    // read.
    if (id == Request::CI_PVPAction) return room->OnAction(player, packet);
    if (id == Request::CI_RejectPVPMatching) return room->Reject();
    packet.Decode4();  // USN
    switch (id) {
        case Request::CI_CancelPVPMatching:
            return room->Leave(player);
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
            Log::Warning("The arena's server does not answer " + Name(id));
    }
}

void PvpServer::StartMatching(PvpPlayer& player, InPacket& packet) {
    packet.Decode4();  // USN
    packet.Decode4();  // CSN
    bool isRanked = packet.Decode4() != 0;
    int friendlyKey = packet.Decode4();
    packet.Decode4();  // the version of the rules

    bool hasCalendar = HasCharacter(m_account);
    auto season = hasCalendar
                      ? RunningEvent(m_account, isRanked ? _tagGMEVENT_TYPE::EVENTPAGE_REALTIME_ARENA_RANKING
                                                         : _tagGMEVENT_TYPE::EVENTPAGE_REALTIME_ARENA)
                      : nullptr;
    // Without a character there is no calendar to ask, and the arena counts as open.
    bool isOpen = season || !hasCalendar;
    PvpRoom* room = player.room;  // set when the request comes again
    if (!room && isOpen) room = FindRoom(isRanked, friendlyKey);
    // A repeated request finds player.room set: it gets the same reply again, but opens no second
    // room and does not join twice.
    bool isGuest = room && !player.room;
    bool visitsNeighbour =
        hasCalendar && friendlyKey == NEIGHBOURS_KEY && player.CSN == Character(m_account).CSN;
    // A key that matches no waiting room is an error, not a reason to open one, except for the
    // neighbour's key sent by the account's player.
    if (!room && isOpen && (friendlyKey == 0 || visitsNeighbour)) {
        int serial = ++m_lastRoom;
        // The third room, if friendly, gets key 1003. Ranked rooms share key 0, which no friendly
        // room has, so a friendly request with 0 always opens a new one.
        int key = isRanked ? 0 : visitsNeighbour ? friendlyKey : FIRST_FRIENDLY_KEY + serial;
        room = m_rooms.emplace_back(std::make_unique<PvpRoom>(serial, player, isRanked, key, visitsNeighbour))
                   .get();
        if (season && !isRanked) room->closingTime = season->nEndDate;  // the client ends a search itself
    }

    OutPacket reply(IC_StartPVPMatching);
    reply.Encode4(room     ? 0
                  : isOpen ? static_cast<int>(_tagRealTimeError::RealTimePVP_NotExistRoom)
                           : ARENA_IS_CLOSED);
    reply.Encode1(isRanked);
    if (!room) {
        reply.Encode1(0);
        reply.Encode4(0);
        return player.Tell(reply);
    }
    reply.Encode4(room->serial);
    reply.Encode1(room->IsCreator(player));
    reply.Encode4(room->createTime);
    if (!isRanked) reply.Encode4(room->friendlyKey);
    player.Tell(reply);
    // Joining comes after the reply, so that the guest knows the room's serial before the room
    // tells him more.
    if (isGuest) room->Join(player);
}

// Takes the oldest waiting room whose kind and key both match; rooms already filled are passed
// over.
PvpRoom* PvpServer::FindRoom(bool isRanked, int friendlyKey) {
    for (auto& room : m_rooms)
        if (room->IsWaiting() && room->isRanked == isRanked && room->friendlyKey == friendlyKey)
            return room.get();
    return nullptr;
}
