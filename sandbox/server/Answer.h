#pragma once
#include <functional>

#include "engine/base/Record.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"
#include "net/wire/PacketProtocol.h"
#include "net/wire/ReadRecord.h"
#include "sandbox/player/Account.h"
#include "sandbox/server/Refuse.h"

/// Answers one kind of request. Any file here defines those of its feature; `player`, `request` and `reply`
/// are at hand:
///
///     ANSWER(CI_SaveDeckData_OpenSlot, RESULT) {
///         int& slots = Character(player).SaveDeckDataSlotLimitCount;
///         Need(slots < Tuning("c_deck_slot_max"), Refusal::LIMIT_REACHED);
///         reply << ++slots << Pay(player, _tagITEMID::SILVER, Tuning("c_deck_slot_price"));
///     }
///
/// It runs once for each request, also when the client has to send it again. When it refuses or throws, the
/// account is as before; what it throws closes the connection.
#define ANSWER(id, shape)                                                                            \
    static void Answer_##id(Account&, InPacket&, OutPacket&);                                        \
    static const Answer s_answer_##id(PacketProtocol::ECLIENTINTER::id, Answer::shape, Answer_##id); \
    static void Answer_##id([[maybe_unused]] Account& player, [[maybe_unused]] InPacket& request,    \
                            [[maybe_unused]] OutPacket& reply)

class Answer {
public:
    /// How the reply begins. The answer writes only what follows.
    enum Shape {
        RESULT,  // a number: 0, or the code of a refusal
        FLAG,    // a byte: 1, or 0 and then the code of a refusal
        PLAIN,   // with its data: it cannot tell of a refusal
    };
    using Function = std::function<void(Account& player, InPacket& request, OutPacket& reply)>;

    /// One that a test makes takes the place of the usual one, as long as it lives.
    Answer(PacketProtocol::ECLIENTINTER id, Shape shape, Function function);
    Answer(const Answer&) = delete;
    ~Answer();

    static const Answer* Find(PacketProtocol::ECLIENTINTER id);  // null when nobody answers that
    static const std::multimap<PacketProtocol::ECLIENTINTER, const Answer*>& All();

    /// The reply; the account is on the disk by then.
    OutPacket To(InPacket& request, Account& player) const;
    /// The same for who knows that it will not be refused: a refusal is thrown.
    OutPacket Accept(InPacket& request, Account& player) const;

private:
    OutPacket Refused(const Refusal& refusal) const;

    const PacketProtocol::ECLIENTINTER m_id;
    const Shape m_shape;
    const Function m_function;
};

// Fields of a reply. A flag may be a byte or a number on the wire, so it says which: `uint8_t{isNew}`.
OutPacket& operator<<(OutPacket& packet, int32_t number);
OutPacket& operator<<(OutPacket& packet, int64_t number);
OutPacket& operator<<(OutPacket& packet, uint8_t byte);
OutPacket& operator<<(OutPacket& packet, bool) = delete;
OutPacket& operator<<(OutPacket& packet, const char* text);
OutPacket& operator<<(OutPacket& packet, const std::string& text);
OutPacket& operator<<(OutPacket& packet, const Record& record);
template <class T>
OutPacket& operator<<(OutPacket& packet, const Ptr<T>& record) {
    return packet << *record;
}

/// A count, and so many numbers.
std::vector<int> ReadNumbers(InPacket& request);
OutPacket& operator<<(OutPacket& packet, const std::vector<int>& numbers);
