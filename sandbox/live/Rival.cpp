/*
 * Plays the second side inside the server's own process: what the server tells a player arrives in
 * Tell, and what a client would send goes through Send straight into PvpServer::Handle. Tell
 * rarely acts itself but queues its answers with Later, and OnTime carries out at most one of them
 * per pause. With an empty queue, OnTime takes a turn in the battle, or leaves once the match is
 * decided. The decks are copies of what the server last announced, which Pick, Ban and NameLeader
 * change and send back.
 */
#include "sandbox/live/Rival.h"

#include "net/wire/InPacket.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/live/PvpServer.h"
#include "sandbox/world/Now.h"

using enum PacketProtocol::ECLIENTINTER;
using PacketProtocol::EINTERCLIENT;
using State = _tagRealTimeStateType;
using Action = _tagRealTimePVPAction;

namespace {

constexpr int HEROES[] = {  // more than it needs, for the other side may have some
    1101, 1102, 1103, 1104, 1105, 1106, 1201, 1202, 1203, 1204};
constexpr int PAUSE = 1;  // seconds between two things that it does

}  // namespace

// The server is itself still being constructed at this point, so its reference may only be stored
// here, not used.
Rival::Rival(PvpServer& server) : PvpPlayer(1002, 2002), m_server(server) {
    record.sName = "Isolde";
    record.nPlayerExp = 5000;
    record.nDefenderHeroID = HEROES[0];
    record.nArenaPoint = 1200;
    for (int heroID : HEROES) {
        auto hero = m_heroes.Datas[heroID] = New<HeroData>();
        // The rival's own heroes use their HeroID as HSN, which keeps the HSNs distinct; SetHeroes
        // replaces the whole set.
        hero->HSN = hero->HeroID = heroID;
    }
}

void Rival::Send(const OutPacket& packet) {
    InPacket request(packet.Body());
    // Skips the packet's id, because Handle expects to start at the first field.
    request.Decode2();
    // Runs at once, not later, so the room may call Tell before this returns.
    m_server.Handle(*this, packet.packetType(), request);
}

// Needs a room. Queued acts may rely on one, since OnTime clears the queue when there is none.
OutPacket Rival::ForRoom(PacketProtocol::ECLIENTINTER id) const {
    OutPacket packet(id);
    packet.Encode4(room->serial);
    packet.Encode4(USN);
    return packet;
}

void Rival::Join(int friendlyKey) {
    m_nextTime = Now() + PAUSE;
    OutPacket packet(CI_StartPVPMatching);
    packet.Encode4(USN);
    packet.Encode4(CSN);
    packet.Encode4(friendlyKey == 0);
    packet.Encode4(friendlyKey);
    Send(packet);
}

void Rival::OnTime() {
    if (!room) m_next.clear();
    if (!room || !m_isThere || m_isStalling || Now() < m_nextTime) return;
    m_nextTime = Now() + PAUSE;
    if (m_next.empty()) return room->IsDecided() ? room->Abandon(*this) : TakeTurn();
    // Taken out of the queue before it runs, because the act can reach Tell, which may add to the
    // queue or clear it.
    auto act = std::move(m_next.front());
    m_next.pop_front();
    act();
}

void Rival::Tell(const OutPacket& packet) {
    if (!m_isThere) return;
    InPacket in(packet.Body());
    switch (static_cast<EINTERCLIENT>(in.Decode2())) {
        // Everything known of the last match is reset except m_actions, so actions given by Play
        // before the match are still carried out in it.
        case EINTERCLIENT::IC_FoundPVPMatching:
            in.Decode4();  // the room
            m_creatorCSN = in.Decode4();
            m_deck = {};
            m_otherDeck = {};
            m_actionNumber = 0;
            m_heroInTurn = 0;
            m_relayed.clear();
            // In a ranked match both sides go straight to the selection. In a friendly one only
            // the creator starts the game, and a guest waits for IC_ReadyPVPGame.
            if (room->isRanked || m_creatorCSN == CSN)
                Later([this] { Send(ForRoom(room->isRanked ? CI_SelectPVPHero_Ready : CI_ReadyPVPGame)); });
            break;
        case EINTERCLIENT::IC_CancelPVPMatching:  // the guest has left
            // Whatever was queued concerned the guest who has left, so it is dropped before the
            // rival leaves too.
            m_next.clear();
            Later([this] { Send(ForRoom(CI_CancelPVPMatching)); });
            break;
        case EINTERCLIENT::IC_ReadyPVPGame:
            Later([this] { Send(ForRoom(CI_SelectPVPHero_Ready)); });
            break;
        case EINTERCLIENT::IC_SelectPVPHero_Ready:
            if (m_creatorCSN == CSN) Later([this] { Pick(0); });
            break;
        case EINTERCLIENT::IC_SelectPVPHero:
            OnSelection(in);
            break;
        case EINTERCLIENT::IC_EnterPVPGame:
            Later([this] { Send(ForRoom(CI_EnterPVPGameComplete)); });
            break;
        case EINTERCLIENT::IC_PVPAction: {
            RealTimePVPActionData action;
            action.DecodeData(in);
            // An action that comes again under the same number is recorded once but confirmed each
            // time: numbers 1, 1, 2 give two entries and three confirmations.
            if (action.nPVPActiontNum != m_actionNumber) m_relayed.push_back(action);
            m_actionNumber = action.nPVPActiontNum;
            Later([this] { SendComplete(); });
            break;
        }
        case EINTERCLIENT::IC_PVPEscape:
            Later([this] { SendVictory(); });
            break;
        default:
            break;
    }
}

void Rival::OnSelection(InPacket& packet) {
    packet.Decode4();  // result
    auto state = static_cast<State>(packet.Decode4());
    packet.Decode4();
    packet.Decode1();
    packet.Decode4();  // deadline
    int step = packet.Decode4();
    bool isFirst = packet.Decode1();
    packet.Decode1();
    RealTimePVPDeckData deck;
    deck.DecodeData(packet);
    (deck.nCSN == CSN ? m_deck : m_otherDeck) = deck;

    bool isCreator = m_creatorCSN == CSN;
    // The creator picks at even steps and the guest at odd ones, so step 3 is the guest's. Step 0
    // is started by IC_SelectPVPHero_Ready instead.
    if (state == State::Select_Hero && (step % 2 == 0) == isCreator) Later([this, step] { Pick(step); });
    // Bans and leaders are named only on an announcement marked as first, so the others in that
    // stage do not queue the act again.
    if (state == State::Ban_Hero && isFirst) Later([this] { Ban(); });
    if (state == State::Leader_Hero && isFirst) Later([this] { NameLeader(); });
}

void Rival::Pick(int step) {
    // Compares HeroID, not HSN, over both decks. Picks are added to m_deck as the loop runs, so
    // two copies of one hero are not both taken.
    auto isTaken = [this](int heroID) {
        auto is = [heroID](auto& entry) { return entry.second->HeroID == heroID; };
        return std::ranges::any_of(m_deck.mHeroDatas->Datas, is) ||
               std::ranges::any_of(m_otherDeck.mHeroDatas->Datas, is);
    };
    // The end is exclusive: a range from 1 to 3 fills slots 1 and 2. If the heroes run out first,
    // the deck is sent with the slots left as they were.
    auto [slot, end] = PvpPicks::OfStep(step);
    for (auto& [hsn, hero] : m_heroes.Datas) {
        if (slot == end) break;
        if (isTaken(hero->HeroID)) continue;
        m_deck.mHeroDatas->Datas.Set(hero->HSN, hero);
        m_deck.mDeckData->aSlotHero[static_cast<size_t>(slot++)].nSlotHSN = hero->HSN;
    }
    SendDeck(m_deck);
}

void Rival::Ban() {
    // Bans the first hero of the other deck, which must not be empty. The ban is stored in the
    // deck of the side that suffers it, so that deck is the one sent.
    m_otherDeck.nBanHSN = m_otherDeck.mHeroDatas->Datas.begin()->first;
    SendDeck(m_otherDeck);
}

void Rival::NameLeader() {
    // Each hero that is not banned overwrites the one before, so the last of them leads.
    for (auto& [hsn, hero] : m_deck.mHeroDatas->Datas)
        if (hsn != m_deck.nBanHSN) m_deck.nLeaderHSN = hsn;
    for (int slot = 0; slot < 6; ++slot) m_deck.mDeckData->slotOrders[slot] = slot + 1;
    SendDeck(m_deck);
}

void Rival::SendDeck(const RealTimePVPDeckData& deck) {
    OutPacket packet = ForRoom(CI_SelectPVPHero);
    deck.EncodeData(packet);
    Send(packet);
}

/// A turn begins with START and ends when the clients report another hero's.
void Rival::TakeTurn() {
    int hero = room->HeroOnTurn();
    if (!hero) return;
    bool isOwn =
        std::ranges::any_of(m_deck.mHeroDatas->Datas, [=](auto& own) { return own.second->HeroID == hero; });
    if (!isOwn) {
        // Forgotten while another's turn runs, so that the next own turn begins with START even if
        // it is the same hero's.
        m_heroInTurn = 0;
        return;
    }
    RealTimePVPActionData action;
    action.eActionType = Action::START;
    // One step per call: with a single ordinary action given, three calls send START, that action
    // and PASS.
    if (m_heroInTurn == hero) {
        action.eActionType = Action::PASS;
        if (!m_actions.empty()) {
            action = m_actions.front();
            m_actions.pop_front();
        }
    }
    // A pass closes the turn here, so if the same hero is still on turn at the next call, it
    // begins with START again.
    m_heroInTurn = action.eActionType == Action::PASS || action.eActionType == Action::PLAY_PASS ? 0 : hero;
    action.nPVPActiontNum = m_actionNumber;
    action.nCurHeroID = hero;
    OutPacket packet(CI_PVPAction);
    packet.Encode4(room->serial);
    action.EncodeData(packet);
    Send(packet);
}

void Rival::SendComplete() {
    OutPacket packet = ForRoom(CI_PVPActionComplete);
    packet.Encode4(m_actionNumber);
    Send(packet);  // it cannot tell the turns that remain, nor whose turn it is
}

// Fills every result field with 0 except the outcome, which says that the rival has won.
void Rival::SendVictory() {
    OutPacket packet = ForRoom(CI_PVP_ResultStage);
    for (int i = 0; i < PvpRoom::RESULT_NUMBERS; ++i)
        packet.Encode4(i == PvpRoom::RESULT_OUTCOME ? PvpRoom::WIN : 0);
    Send(packet);
}

void Rival::CloseGame() {
    // Deaf while it leaves, so that nothing the room says queues new acts; it listens again
    // afterwards for the next match.
    m_isThere = false;  // hears nothing of it
    m_next.clear();
    room->Abandon(*this);
    m_isThere = true;
}

void Rival::GiveUp() {
    // Needs a room. Before State::Enter there is no battle to escape from.
    if (room->GetState() < State::Enter) return CloseGame();
    OutPacket packet = ForRoom(CI_PVPEscape);
    for (int i = 0; i < PvpRoom::RESULT_NUMBERS; ++i) packet.Encode4(0);
    Send(packet);
}

// Unlike CloseGame, this does not abandon the room, so ComeBack can take up the same match.
void Rival::DropOut() {
    m_isThere = false;
    m_next.clear();
    if (room) room->OnDropped(*this);
}

void Rival::ComeBack() {
    // Must be set before the room is told, or Tell would ignore whatever the room sends on the
    // return.
    m_isThere = true;
    if (room) room->OnReturned(*this);
}
