/*
 * Leads two seats through one duel as a state machine: waiting, meeting, picks, bans, leaders,
 * loading and battle. Messages of the players move m_state on, and OnTime acts when they fail to
 * come before m_deadline. In battle each action gets a number, and the next is held in m_waiting
 * until both seats have reported the last as completed. A battle ends through Finish, once for
 * each side, while a room that never got so far ends for both at once through Close. Several
 * checks compare states by size, so they depend on the order of the enum's values.
 */
#include "sandbox/live/PvpRoom.h"

#include "engine/base/Log.h"
#include "net/Tuning.h"
#include "net/wire/InPacket.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/world/Now.h"

using enum PacketProtocol::EINTERCLIENT;
using State = _tagRealTimeStateType;

namespace {

constexpr int ACCEPT_SECONDS = 60;  // for the creator of a friendly room
constexpr int STEP_SECONDS = 30;    // to get ready, and for each turn
constexpr int LOADING_SECONDS = 60;
constexpr int DELAY_SECONDS = 5;  // that a choice may take to arrive
constexpr int AWAY_SECONDS = 60;  // for which a player who dropped out is awaited

constexpr int WINNERS_COINS = 30, FIGHTERS_COINS = 10;  // who gives up or stays away gets none

// A draw is a draw for both, so it comes back unchanged.
int OppositeOf(int outcome) {
    return outcome == PvpRoom::WIN ? PvpRoom::LOSE : outcome == PvpRoom::LOSE ? PvpRoom::WIN : outcome;
}

/// What a ranked duel does to the points of who has that outcome.
int PointsFor(int outcome) {
    return outcome == PvpRoom::WIN ? 20 : outcome == PvpRoom::LOSE ? -10 : 0;
}

// `points` must already be limited by the caller. The best is compared after the sum: from 1000, a
// win gives 1020 for both numbers, and a loss after it 1010 with the best still 1020.
void CountDuel(RealTimePVPData& record, int outcome, int points) {
    ++(outcome == PvpRoom::WIN    ? record.nWinCount
       : outcome == PvpRoom::LOSE ? record.nLoseCount
                                  : record.nDrawCount);
    record.nArenaPoint += points;
    record.nBestPoint = std::max(record.nBestPoint, record.nArenaPoint);
}

std::vector<int> ReadResult(InPacket& packet) {
    std::vector<int> result(PvpRoom::RESULT_NUMBERS);
    for (int& number : result) number = packet.Decode4();
    return result;
}

/// What a player may do as often as he likes, so it brings his turn no more time.
bool IsWithinTurn(_tagRealTimePVPAction type) {
    return type == _tagRealTimePVPAction::PLAY || type == _tagRealTimePVPAction::SELECT_SKILL;
}

/// For each step of the selection. The arena's server also runs without tables.
int PickSeconds() {
    int seconds = Tuning("c_realtime_arena_hero_pick_time");
    return seconds > 0 ? seconds : STEP_SECONDS;
}

}  // namespace

PvpRoom::PvpRoom(int serialNumber, PvpPlayer& first, bool ranked, int key, bool isGuest)
    : serial(serialNumber), isRanked(ranked), friendlyKey(key) {
    // A guest who comes first takes the second seat, because the first is the creator's.
    // AwaitsCreator recognises such a room by the empty first seat.
    m_seats[isGuest ? 1 : 0].player = &first;
    first.room = this;
}

void PvpRoom::TellBoth(const OutPacket& packet) {
    for (Seat& seat : m_seats)
        if (seat.player) seat.player->Tell(packet);
}

void PvpRoom::Release(Seat& seat) {
    // The player outlives his seat, so his pointer to the room is cleared before the seat forgets
    // him. The fresh Seat also drops deck, flags and droppedAt, and the next guest starts without
    // them.
    if (seat.player) seat.player->room = nullptr;
    seat = Seat();
}

void PvpRoom::Close() {
    for (Seat& seat : m_seats) Release(seat);
    m_isOver = true;
}

// Finding together.

void PvpRoom::Join(PvpPlayer& player) {
    m_seats[AwaitsCreator() ? 0 : 1].player = &player;
    player.room = this;
    m_state = State::Found_Match;
    m_metAt = Now();
    // A ranked match needs nobody's consent, so both have the shorter time to get ready, while a
    // friendly one first waits for its creator.
    m_isAccepted = isRanked;
    m_deadline = Now() + (isRanked ? STEP_SECONDS : ACCEPT_SECONDS);
    if (isRanked) {
        // Counted before Meeting is built, which sends this record to both. A room created at 100
        // and joined at 112 adds 12 seconds.
        PvpPlayer& first = *m_seats[0].player;
        ++first.record.nMatchingCount;
        first.record.nMatchingWaitTime += Now() - createTime;
    }
    TellBoth(Meeting());
}

// Needs both seats taken. It is also sent to a player who returns, so it carries the stored
// m_metAt and not the present time.
OutPacket PvpRoom::Meeting() const {
    auto& [one, two] = m_seats;
    OutPacket packet(IC_FoundPVPMatching);
    packet.Encode4(serial);
    packet.Encode4(one.player->CSN);
    one.player->record.EncodeData(packet);
    two.player->record.EncodeData(packet);
    packet.Encode4(two.player->CSN);
    packet.Encode4(static_cast<int>(m_state));
    packet.Encode1(m_isAccepted);  // straight to the selection
    packet.Encode4(m_metAt);
    one.player->stat.EncodeData(packet);
    two.player->stat.EncodeData(packet);
    one.player->costumes.EncodeData(packet);
    two.player->costumes.EncodeData(packet);
    return packet;
}

void PvpRoom::Accept(const PvpPlayer& player) {
    // In a ranked match m_isAccepted has been set since Join, so there is nothing to accept.
    if (m_state != State::Found_Match || isRanked || &player != m_seats[0].player) return;
    m_isAccepted = true;
    m_deadline = Now() + STEP_SECONDS;
    TellBoth(OutPacket(IC_ReadyPVPGame));
}

void PvpRoom::Reject() {
    if (m_state != State::Found_Match || isRanked) return;
    // Told before Close, which empties the seats and would leave TellBoth nobody to reach.
    TellBoth(OutPacket(IC_RejectPVPMatching));
    Close();
}

void PvpRoom::Leave(PvpPlayer& player) {
    // Once the selection has begun, leaving is not possible this way; Abandon then goes through
    // EndFor.
    if (m_state > State::Found_Match) return;
    Seat& seat = SeatOf(player);
    bool isGuest = &seat == &m_seats[1];
    auto cancelled = [](bool isOver) {
        OutPacket packet(IC_CancelPVPMatching);
        packet.Encode4(0);
        packet.Encode1(isOver);
        return packet;
    };
    player.Tell(cancelled(true));
    PvpPlayer* other = Opposite(seat).player;
    // Only a guest not yet accepted can go without ending the room: his seat is cleared and the
    // state returns to Matching, so another may join. If the creator goes, or the guest was
    // accepted, as in each ranked match, the room closes for both.
    if (isGuest && !m_isAccepted && other) {  // the room goes on waiting
        other->Tell(cancelled(false));
        Release(seat);
        m_state = State::Matching;
        return;
    }
    if (other) other->Tell(OutPacket(IC_ClosePVPRoom));
    Close();
}

// The selection.

void PvpRoom::OnSelectReady(PvpPlayer& player) {
    if (m_state != State::Found_Match) return;
    SeatOf(player).isReady = true;
    // The first to be ready only leaves his mark; the second starts the selection for both.
    if (!Both(&Seat::isReady)) return;
    for (Seat& seat : m_seats) seat.deck.nCSN = seat.player->CSN;
    m_state = State::Select_Hero;
    m_deadline = Now() + PickSeconds();
    OutPacket packet(IC_SelectPVPHero_Ready);
    packet.Encode4(0);
    packet.Encode4(static_cast<int>(m_state));
    packet.Encode4(m_deadline);
    TellBoth(packet);
}

/// What one side has just chosen, with the deck that this changed.
OutPacket PvpRoom::Selection(const Seat& actor, const Seat& shown, bool isFirst) const {
    // `shown` differs from `actor` for a ban, which is written into the opponent's deck. `isFirst`
    // says that this choice moved the room on to its next state.
    OutPacket packet(IC_SelectPVPHero);
    packet.Encode4(0);
    packet.Encode4(static_cast<int>(m_state));
    packet.Encode4(serial);
    packet.Encode1(isRanked);
    packet.Encode4(m_deadline);
    packet.Encode4(m_step);
    packet.Encode1(isFirst);
    packet.Encode1(&actor == &m_seats[0]);
    shown.deck.EncodeData(packet);
    return packet;
}

void PvpRoom::OnSelect(PvpPlayer& player, InPacket& packet) {
    RealTimePVPDeckData sent;
    sent.DecodeData(packet);
    Seat& actor = SeatOf(player);
    // Kept because the Take methods may change m_state. The second ban already leaves Leader_Hero
    // behind, yet the message must still show the opponent's deck.
    State before = m_state;
    bool isBan = before == State::Ban_Hero;
    bool isTaken = isBan                           ? TakeBan(actor, sent)
                   : m_state == State::Select_Hero ? TakePicks(actor, sent)
                                                   : TakeLeader(actor, sent);
    if (!isTaken) return;  // a choice that came again, or out of turn
    bool isFirst = m_state != before;
    // Renewed only for a choice that was taken, and before Selection writes it into the packet.
    m_deadline = Now() + PickSeconds();
    TellBoth(Selection(actor, isBan ? Opposite(actor) : actor, isFirst));
    // Ready lasts only for the message above; loading begins at once. The packet is kept in
    // m_match so that a player who returns gets the very same one.
    if (m_state != State::Ready) return;
    m_state = State::Enter;
    m_deadline = Now() + LOADING_SECONDS;
    m_match = Match();
    TellBoth(*m_match);
}

// Looks in both decks and by kind of hero, so a kind occurs only once in the whole duel.
bool PvpRoom::IsPicked(int heroID) const {
    return m_seats[0].deck.mHeroDatas->GetDataByHeroID(heroID) ||
           m_seats[1].deck.mHeroDatas->GetDataByHeroID(heroID);
}

/// A hero who may not be picked leaves his slot empty.
bool PvpRoom::TakePicks(Seat& actor, const RealTimePVPDeckData& sent) {
    // The seats take turns: even steps belong to the creator's, odd ones to the other.
    if (&actor != &m_seats[m_step % 2]) return false;
    auto [first, end] = PvpPicks::OfStep(m_step);
    // 0 stands for no choice. An empty first slot counts only in the last seconds of the step:
    // with a deadline of 130, from 125 on.
    auto sentIn = [&](int slot) { return sent.mDeckData->aSlotHero[static_cast<size_t>(slot)].nSlotHSN; };
    // Only a player whose time is up has nobody to pick: else this is an earlier step's choice, sent again.
    if (sentIn(first) == 0 && (actor.droppedAt || Now() < m_deadline - DELAY_SECONDS)) return false;
    for (int slot = first; slot < end; ++slot) {
        Ptr<HeroData> hero = DataAt(sent.mHeroDatas->Datas, sentIn(slot));
        // The deck grows within this loop, so a kind sent twice in one message is also refused the
        // second time.
        if (!hero || IsPicked(hero->HeroID) || !actor.player->Owns(*hero)) continue;
        hero->UserCSN = actor.player->CSN;
        actor.deck.mHeroDatas->Datas.Set(hero->HSN, hero);
        actor.deck.mDeckData->aSlotHero[static_cast<size_t>(slot)].nSlotHSN = hero->HSN;
    }
    // The step counts even if its slots stayed empty, or the selection would stand still.
    if (++m_step == PvpPicks::STEPS) m_state = State::Ban_Hero;
    return true;
}

bool PvpRoom::TakeBan(Seat& actor, const RealTimePVPDeckData& sent) {
    RealTimePVPDeckData& deck = Opposite(actor).deck;
    // The ban is stored with the one who suffers it, so a number there means that this actor has
    // already banned. Both may ban in either order.
    if (deck.nBanHSN || !deck.mHeroDatas->Datas.Has(sent.nBanHSN)) return false;
    deck.nBanHSN = sent.nBanHSN;
    // A ban in the actor's own deck is the opponent's, so now both are made.
    if (actor.deck.nBanHSN) m_state = State::Leader_Hero;
    return true;
}

bool PvpRoom::TakeLeader(Seat& actor, const RealTimePVPDeckData& sent) {
    RealTimePVPDeckData& deck = actor.deck;
    bool isOwn = deck.mHeroDatas->Datas.Has(sent.nLeaderHSN) && sent.nLeaderHSN != deck.nBanHSN;
    // The state is tested here because OnSelect sends everything that is neither pick nor ban to
    // this method.
    if (m_state != State::Leader_Hero || deck.nLeaderHSN || !isOwn) return false;
    deck.nLeaderHSN = sent.nLeaderHSN;
    // Only the order of the slots is taken over; the heroes in them stay as TakePicks admitted
    // them.
    deck.mDeckData->slotOrders = sent.mDeckData->slotOrders;
    if (Opposite(actor).deck.nLeaderHSN) m_state = State::Ready;
    return true;
}

// The battle.

OutPacket PvpRoom::Match() const {
    PVPMatchData match;
    match.nRoomSrl = serial;
    // Both values follow from the serial number: 7 lets seat 7 % 2 = 1 begin and gives the index 1
    // + 7 = 8. The index stays within 1 to 200.
    match.nFirstTurnCSN = m_seats[static_cast<size_t>(serial % 2)].player->CSN;
    match.nPVPRandomIndex = 1 + serial % 200;  // where both read the table of rolls
    match.nMapIndex = 1;
    match.nRound = 1;
    OutPacket packet(IC_EnterPVPGame);
    match.EncodeData(packet);
    packet.Encode4(match.nPVPRandomIndex);
    return packet;
}

OutPacket PvpRoom::Start() const {
    OutPacket packet(IC_EnterPVPGameComplete);
    packet.Encode1(1);
    packet.Encode4(m_deadline);
    return packet;
}

void PvpRoom::OnLoaded(PvpPlayer& player) {
    if (m_state != State::Enter) return;
    SeatOf(player).isLoaded = true;
    if (!Both(&Seat::isLoaded)) return;
    m_state = State::Ingame;
    // The first turn's time starts only when the slower of the two has loaded.
    m_deadline = Now() + STEP_SECONDS;
    TellBoth(Start());
}

/// Only an action made after the last one counts; all others come late or twice.
void PvpRoom::OnAction(PvpPlayer& player, InPacket& packet) {
    RealTimePVPActionData action;
    action.DecodeData(packet);
    // An action carries the number of the last one relayed. After number 4 the next comes in with
    // 4 and goes out as 5; a second copy with 4 then no longer fits.
    if (m_state != State::Ingame || m_waiting || action.nPVPActiontNum != m_number) return;
    // Nobody announces the battle's first turn: it is his who acts first.
    if (action.eActionType == _tagRealTimePVPAction::START || (m_number == 0 && !m_onTurn))
        m_onTurn = &player;
    else if (m_onTurn != &player)
        return Log::Warning("An action of a player who is not on turn is refused");
    // The sender is the player whose message this is, whatever number the action itself brought.
    action.nCSN = player.CSN;
    m_waiting = action;
    // Otherwise OnComplete relays it, when the slower side has caught up.
    if (IsSettled()) Relay(*m_waiting);
}

// Takes a copy because callers pass *m_waiting, which the first line destroys.
void PvpRoom::Relay(RealTimePVPActionData action) {
    m_waiting.reset();
    // Each action gives both sides new time to carry it out, but only some prolong the turn. With
    // a turn until 130, a PLAY at 120 sets m_playedBy to 150 and leaves m_deadline at 130.
    m_playedBy = Now() + STEP_SECONDS;
    if (!IsWithinTurn(action.eActionType)) m_deadline = m_playedBy;
    action.nPVPActiontNum = ++m_number;
    action.tNextTurnTime = m_deadline;
    m_last = action;
    OutPacket packet(IC_PVPAction);
    action.EncodeData(packet);
    TellBoth(packet);
}

void PvpRoom::OnComplete(PvpPlayer& player, InPacket& packet) {
    if (m_state != State::Ingame) return;
    Seat& seat = SeatOf(player);
    seat.isPlaying = true;
    int number = packet.Decode4();
    packet.Decode4();  // turns that remain
    int hero = packet.Decode4();
    player.Tell(OutPacket(IC_PVPActionComplete));
    if (Opposite(seat).droppedAt) TellAway(Opposite(seat));  // that answer makes the client forget it
    // A side that reports another number has missed something and gets the last action again,
    // without being counted as done.
    if (number != m_number) return TellLast(player);
    seat.completed = number;
    if (hero) m_heroOnTurn = hero;
    // This report may be the one that the held action was waiting for, so `completed` has to be
    // set before.
    if (m_waiting && IsSettled()) Relay(*m_waiting);
}

/// Never an older one: the client carries out whatever has another number than its last.
void PvpRoom::TellLast(PvpPlayer& player) const {
    if (m_number == 0) return;
    OutPacket packet(IC_PVPAction);
    m_last.EncodeData(packet);
    player.Tell(packet);
}

void PvpRoom::OnResult(PvpPlayer& player, InPacket& packet) {
    auto result = ReadResult(packet);
    if (m_state != State::Ingame) return;
    // The state stays Ingame after the first result, so that the other side's is still accepted.
    Finish(SeatOf(player), IC_PVP_ResultStage, result, result[RESULT_OUTCOME]);
}

void PvpRoom::OnEscape(PvpPlayer& player, InPacket& packet) {
    auto result = ReadResult(packet);
    Seat& seat = SeatOf(player);
    if (m_state < State::Enter) return;
    // IsDecided and OnResult ask for Ingame; without this the other side's result would be
    // ignored.
    m_state = State::Ingame;  // also for who is still loading
    m_isGivenUp = true;
    if (PvpPlayer* other = Opposite(seat).player) other->Tell(OutPacket(IC_PVPEscape));
    Finish(seat, IC_PVP_ResultStage, result, LOSE);
}

/// Counts the battle for one side, which leaves the room with that.
void PvpRoom::Finish(Seat& seat, PacketProtocol::EINTERCLIENT reply, std::span<const int> result,
                     int outcome) {
    PvpPlayer& player = *seat.player;
    int points = 0, othersPoints = 0;
    auto reward = New<InventoryData>();
    if (isRanked) {
        // Points never fall below zero by a loss: with 4 left, max(-10, -4) takes only 4.
        points = std::max(PointsFor(outcome), -player.record.nArenaPoint);
        othersPoints = PointsFor(OppositeOf(outcome));
        CountDuel(player.record, outcome, points);
        // The side that stays after the other gave up still gets the winner's coins, because its
        // outcome is WIN.
        bool hasLeft = reply == IC_PVPDisconnectLose || (m_isGivenUp && outcome != WIN);
        reward = player.OnCounted(hasLeft ? 0 : outcome == WIN ? WINNERS_COINS : FIGHTERS_COINS);
    }

    OutPacket packet(reply);
    packet.Encode4(0);
    for (int number : result) packet.Encode4(number);
    // Written after CountDuel, so the client receives the new totals along with the difference.
    player.record.EncodeData(packet);
    packet.Encode4(points);
    packet.Encode4(othersPoints);
    reward->EncodeData(packet);
    player.lastResult = packet;
    player.Tell(packet);

    Release(seat);
    // Kept for the side that remains: EndFor derives its outcome from this one if it never sends a
    // result.
    m_outcome = outcome;
    if (!Opposite(seat).player) m_isOver = true;
}

// Connections and time.

void PvpRoom::OnDropped(PvpPlayer& player) {
    Seat& seat = SeatOf(player);
    // The seat stays his; OnTime gives it up after AWAY_SECONDS.
    seat.droppedAt = Now();
    if (m_state > State::Found_Match) TellAway(seat);
}

void PvpRoom::TellAway(const Seat& seat) {
    OutPacket packet(IC_PVPOtherUserDisconnectSocket);
    packet.Encode4(serial);
    // The time away, not a moment: dropped at 100 and told at 112, it is 12.
    packet.Encode4(Now() - seat.droppedAt);
    packet.Encode4(seat.player->USN);
    TellBoth(packet);
}

void PvpRoom::OnReturned(PvpPlayer& player) {
    Seat& seat = SeatOf(player);
    seat.droppedAt = 0;
    if (m_state == State::Found_Match) player.Tell(Meeting());
    if (m_state <= State::Found_Match) return;
    // No turn ran out while he was away, so all clocks start afresh. m_last is changed too,
    // because TellLast may send it below with the new time.
    m_deadline = m_playedBy = m_last.tNextTurnTime = Now() + STEP_SECONDS;
    OutPacket packet(IC_PVPOtherUserReconnectSocket);
    packet.Encode4(m_deadline);
    TellBoth(packet);
    if (Opposite(seat).droppedAt) TellAway(Opposite(seat));

    // What may have been lost on the way.
    if (m_state == State::Enter || (m_isGivenUp && !seat.isLoaded)) player.Tell(*m_match);
    if (m_isGivenUp) return player.Tell(OutPacket(IC_PVPEscape));
    if (m_state == State::Ingame && !seat.isPlaying) player.Tell(Start());
    if (m_state == State::Ingame) TellLast(player);
    if (m_state >= State::Enter) return;
    // In the selection both decks are sent again, the opponent's first, since any choice may have
    // been missed.
    player.Tell(Selection(Opposite(seat), Opposite(seat), false));
    player.Tell(Selection(seat, seat, false));
}

void PvpRoom::Abandon(PvpPlayer& player) {
    if (m_state <= State::Found_Match) return Leave(player);
    EndFor(SeatOf(player));
}

void PvpRoom::OnTime() {
    if (m_isOver) return;
    if (m_state == State::Matching && closingTime && Now() > closingTime) {
        TellBoth(OutPacket(IC_RejectPVPMatching));
        return Close();
    }
    for (Seat& seat : m_seats)
        if (seat.droppedAt && Now() >= seat.droppedAt + AWAY_SECONDS) return EndFor(seat);
    bool isAway = m_seats[0].droppedAt || m_seats[1].droppedAt;
    // While somebody is away, or one side has already finished, deadlines do not count. Otherwise
    // a deadline of 130 takes effect at 135, which leaves late messages their delay.
    if (m_state == State::Matching || isAway || IsDecided() || Now() < m_deadline + DELAY_SECONDS) return;

    if (m_state == State::Found_Match && !isRanked) return Reject();
    if (m_state == State::Enter) return EndFor(m_seats[m_seats[0].isLoaded ? 1 : 0]);
    if (m_state != State::Ingame) {
        TellBoth(OutPacket(IC_ClosePVPRoom));
        return Close();
    }
    if (!IsSettled()) {
        // The turn may be over while its last action is still being shown, so m_playedBy has its
        // own delay before a side counts as silent.
        if (Now() < m_playedBy + DELAY_SECONDS) return;
        return EndFor(m_seats[m_seats[0].completed == m_number ? 1 : 0]);
    }
    RealTimePVPActionData action;
    // Nobody acted in time, so the room does it: first a pass for the player on turn, and if no
    // START follows, TURN_END the next time.
    action.eActionType = m_onTurn ? _tagRealTimePVPAction::AUTO_PASS : _tagRealTimePVPAction::TURN_END;
    m_onTurn = nullptr;
    Relay(action);
}

/// That side has been away or silent for too long. It has lost, unless the battle was decided before.
void PvpRoom::EndFor(Seat& absent) {
    // Before the battle nobody loses: the room closes for both and no duel is counted, even during
    // loading.
    if (m_state != State::Ingame) {
        TellBoth(OutPacket(IC_ClosePVPRoom));
        return Close();
    }
    std::vector<int> result(RESULT_NUMBERS);
    // If the other side finished first with LOSE, the absent one gets WIN and its points, but no
    // coins, because of the reply passed to Finish.
    result[RESULT_OUTCOME] = IsDecided() ? OppositeOf(m_outcome) : LOSE;
    m_isGivenUp = true;
    if (PvpPlayer* winner = Opposite(absent).player) winner->Tell(OutPacket(IC_PVPEscape));
    Finish(absent, IC_PVPDisconnectLose, result, result[RESULT_OUTCOME]);
}
