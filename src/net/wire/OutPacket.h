#pragma once
#include <cstdint>
#include <deque>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <span>
#include <string_view>
#include <vector>

struct PacketOwner;
namespace PacketProtocol {
enum class ECLIENTINTER : int;
enum class EINTERCLIENT : int;
}  // namespace PacketProtocol

/// Writes a packet: the id, then its fields, little-endian, in the order of the calls.
///
///     OutPacket packet(CI_ShopList);
///     packet.Encode4(tab);
///     NetworkManager::SendPacket(packet);
class OutPacket {
public:
    explicit OutPacket(int id) { Init(id); }
    explicit OutPacket(PacketProtocol::ECLIENTINTER id) { Init(static_cast<int>(id)); }
    explicit OutPacket(PacketProtocol::EINTERCLIENT id) { Init(static_cast<int>(id)); }
    /// Begins another packet.
    void Init(int id);

    void Encode1(uint8_t value);
    void Encode2(int16_t value);
    void Encode4(int32_t value);
    void Encode8(int64_t value);
    void EncodeFloat(float value);
    void EncodeStr(std::string_view value);  // UTF-8 here, UTF-16 on the wire; throws above 32,767 units
    void EncodeBuffer(std::span<const uint8_t> bytes);  // without their number
    void EncodeVector3(glm::vec3 value);                // both as a text with two decimals
    void EncodeQuaternion(glm::quat value);

    PacketProtocol::ECLIENTINTER packetType() const;
    uint32_t Offset() const {
        return static_cast<uint32_t>(m_buffer.size());
    }  // bytes so far, the id included
    const std::vector<uint8_t>& Body() const { return m_buffer; }
    std::span<const uint8_t> GetOutputSegment() const {
        return std::span(m_buffer).subspan(2);
    }  // the fields

    /// Appends the packet as it goes over the wire, in pieces for one write each: the header, and the body
    /// scrambled from `uSeqKey` on. Changes nothing here, so it can be packed again for a resend.
    void Pack(std::deque<std::vector<uint8_t>>& lSendBuff, uint16_t uSeqBase, uint32_t uSeqKey,
              const PacketOwner& owner) const;

private:
    template <class T>
    void Encode(T value);
    std::vector<uint8_t> m_buffer;
};
