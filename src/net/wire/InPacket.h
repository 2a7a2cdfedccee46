#pragma once
#include <cstddef>
#include <cstdint>
#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <span>
#include <string>
#include <vector>

/// Reads the fields of a received packet in the order in which the sender wrote them. Behind the last one
/// every whole number reads as 0 and every text as empty; a field that is cut off throws, and so does all
/// else that is not there.
class InPacket {
public:
    explicit InPacket(std::vector<uint8_t> bytes) : m_Buff(std::move(bytes)) {}

    uint8_t Decode1();
    int16_t Decode2();
    int32_t Decode4();
    int64_t Decode8();
    float DecodeSingle();
    std::string DecodeStr();
    void DecodeBuffer(std::span<uint8_t> buffer);
    glm::vec3 DecodeVector3();
    glm::quat DecodeQuaternion();

    size_t Position = 0;
    size_t Length() const { return m_Buff.size(); }
    size_t BytesAvalable() const { return m_Buff.size() - Position; }
    std::span<const uint8_t> Rest() const { return std::span(m_Buff).subspan(Position); }

    /// Tests switch this on: from then on `CheckEnd` warns of a packet that was not read exactly to its end.
    static void BeStrict();
    void CheckEnd(const std::string& name) const;

    /// Of a packet over a whole frame: unscrambles the body and goes to its beginning, the packet's id.
    void unPack(uint32_t decKey);

private:
    template <class T>
    T Decode();
    const uint8_t* Take(size_t size);
    std::vector<uint8_t> m_Buff;
    bool m_isOverrun = false;  // a field behind the last one was asked for
};

/// Handles one kind of reply; reads from the first field on.
using OnPacket = std::function<void(InPacket& iPacket)>;
