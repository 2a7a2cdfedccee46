/*
 * Every read goes through `Take`, which checks the length and moves `Position`. Whole numbers pass
 * through `Decode` first, which turns a read at the very end into 0; floats and raw buffers have
 * no such step and throw there. Texts build on `Decode2`, vectors and quaternions on texts. For a
 * received frame `unPack` has to run once before the first read.
 */
#include "net/wire/InPacket.h"

#include <cstring>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "net/wire/EncDec.h"
#include "net/wire/PacketDefine.h"

namespace {

/// The numbers of a text, with single blanks between them.
template <size_t N>
std::array<float, N> Floats(std::string_view text) {
    std::array<float, N> values;
    for (float& value : values) {
        // With "1 2 3" the first round parses "1" and leaves "2 3"; the last finds no blank and
        // takes the rest.
        size_t end = std::min(text.find(' '), text.size());
        auto number = ParseFloat(text.substr(0, end));
        if (!number) throw std::out_of_range("a packet has a text with too few numbers");
        value = *number;
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return values;
}

}  // namespace

const uint8_t* InPacket::Take(size_t size) {
    // Checked before `Position` moves, so a read that throws leaves it where it was.
    if (size > BytesAvalable()) throw std::out_of_range("a packet ends within a field");
    Position += size;
    return m_Buff.data() + Position - size;
}

template <class T>
T InPacket::Decode() {
    T value{};
    // With one byte left, a four-byte number still goes to `Take` and throws; only with none left
    // is it 0.
    if (Position < m_Buff.size())
        std::memcpy(&value, Take(sizeof value), sizeof value);
    else
        m_isOverrun = true;
    return value;
}

uint8_t InPacket::Decode1() {
    return Decode<uint8_t>();
}
int16_t InPacket::Decode2() {
    return Decode<int16_t>();
}
int32_t InPacket::Decode4() {
    return Decode<int32_t>();
}
int64_t InPacket::Decode8() {
    return Decode<int64_t>();
}

float InPacket::DecodeSingle() {
    float value;
    std::memcpy(&value, Take(sizeof value), sizeof value);
    return value;
}

std::string InPacket::DecodeStr() {
    int count = Decode2();
    if (count == 0) return "";
    if (count < 0) throw std::out_of_range("a packet has a text of a negative length");
    std::u16string units(static_cast<size_t>(count), 0);
    // The count is of UTF-16 units, hence two bytes for each.
    std::memcpy(units.data(), Take(units.size() * 2), units.size() * 2);
    return ToUtf8(units);
}

void InPacket::DecodeBuffer(std::span<uint8_t> buffer) {
    const uint8_t* bytes = Take(buffer.size());
    std::copy_n(bytes, buffer.size(), buffer.data());
}

glm::vec3 InPacket::DecodeVector3() {
    auto [x, y, z] = Floats<3>(DecodeStr());
    return {x, y, z};
}
glm::quat InPacket::DecodeQuaternion() {
    auto [x, y, z, w] = Floats<4>(DecodeStr());
    // The text has w last, but glm's constructor takes it first.
    return {w, x, y, z};
}

static Static<bool> s_isStrictAtEnd;

void InPacket::BeStrict() {
    *s_isStrictAtEnd = true;
}
void InPacket::CheckEnd(const std::string& name) const {
    if (!*s_isStrictAtEnd) return;
    if (m_isOverrun) Log::Warning(name + " was read past its end");
    if (BytesAvalable())
        Log::Warning(name + " has " + std::to_string(BytesAvalable()) + " bytes that nobody read");
}

void InPacket::unPack(uint32_t decKey) {
    Position = PacketDefine::HEADERSIZE;
    uint8_t* body = m_Buff.data() + Position;
    // Done in place, so a second call would garble the body.
    EncDec::Decrypt(body, body, BytesAvalable(), decKey);
}
