/*
 * Keeps a register of Answer objects by request number, and turns a request into a reply. To calls
 * Accept, which writes the opening that the shape asks for and runs the function inside
 * Account::Change. A Refusal thrown there is caught in To, and Refused builds a new reply; other
 * exceptions pass on to the caller.
 */
#include "sandbox/server/Answer.h"

using PacketProtocol::ECLIENTINTER;

// A static inside a function, because Answer objects in other files register during static
// initialization, in no fixed order between files. The first one creates the map, which therefore
// outlives them.
static std::multimap<ECLIENTINTER, const Answer*>& Answers() {
    static std::multimap<ECLIENTINTER, const Answer*> answers;
    return answers;
}

Answer::Answer(ECLIENTINTER id, Shape shape, Function function)
    : m_id(id), m_shape(shape), m_function(std::move(function)) {
    Answers().emplace(id, this);
}

Answer::~Answer() {
    std::erase_if(Answers(), [this](auto& entry) { return entry.second == this; });
}

const Answer* Answer::Find(ECLIENTINTER id) {
    auto [first, end] = Answers().equal_range(id);
    // Equal keys keep the order of insertion, so this is the newest; once it is destroyed, the one
    // before it counts again.
    return first == end ? nullptr : std::prev(end)->second;
}
const std::multimap<ECLIENTINTER, const Answer*>& Answer::All() {
    return Answers();
}

OutPacket Answer::To(InPacket& request, Account& player) const {
    try {
        return Accept(request, player);
    } catch (const Refusal& refusal) {
        request.Position = request.Length();  // the rest no longer matters
        return Refused(refusal);
    }
}

OutPacket Answer::Accept(InPacket& request, Account& player) const {
    OutPacket reply(m_id);
    if (m_shape == RESULT) reply.Encode4(0);
    if (m_shape == FLAG) reply.Encode1(1);
    player.Change([&] { m_function(player, request, reply); });
    return reply;
}

OutPacket Answer::Refused(const Refusal& refusal) const {
    if (m_shape == PLAIN) throw std::runtime_error(Name(m_id) + " is " + refusal.what());
    OutPacket reply(m_id);
    if (m_shape == FLAG) reply.Encode1(0);
    // With RESULT the code stands where the 0 would be. The numbers after it go without a count.
    reply << refusal.code;
    for (int number : refusal.more) reply << number;
    if (refusal.record) reply << refusal.record;
    return reply;
}

OutPacket& operator<<(OutPacket& packet, int32_t number) {
    packet.Encode4(number);
    return packet;
}
OutPacket& operator<<(OutPacket& packet, int64_t number) {
    packet.Encode8(number);
    return packet;
}
OutPacket& operator<<(OutPacket& packet, uint8_t byte) {
    packet.Encode1(byte);
    return packet;
}
OutPacket& operator<<(OutPacket& packet, const char* text) {
    packet.EncodeStr(text);
    return packet;
}
OutPacket& operator<<(OutPacket& packet, const std::string& text) {
    packet.EncodeStr(text);
    return packet;
}
OutPacket& operator<<(OutPacket& packet, const Record& record) {
    record.EncodeData(packet);
    return packet;
}
OutPacket& operator<<(OutPacket& packet, const std::vector<int>& numbers) {
    packet << static_cast<int>(numbers.size());
    for (int number : numbers) packet << number;
    return packet;
}

std::vector<int> ReadNumbers(InPacket& request) {
    int count = request.Decode4();
    // Checked before the vector is allocated: with 12 bytes left, a count of 3 passes and 4 is
    // refused.
    Need(count >= 0 && static_cast<size_t>(count) <= request.BytesAvalable() / sizeof(int32_t));
    std::vector<int> numbers(static_cast<size_t>(count));
    for (int& number : numbers) number = request.Decode4();
    return numbers;
}
