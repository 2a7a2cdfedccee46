/*
 * Builds frames of header, protocol number and payload, and encrypts them if the structure has an
 * encryptor. Bodies with a type first become bytes, and their number comes from a table shared by
 * the whole program. That table has no lock, so types must be registered before other threads look
 * them up.
 */
#include "net/plexo/PacketSerializer.h"

#include <stdexcept>
#include <unordered_map>

namespace Plexo::Packet {

static std::unordered_map<std::type_index, int>& Protocols() {
    // Made on first use, so static initialisers elsewhere can register types already.
    static std::unordered_map<std::type_index, int> protocols;
    return protocols;
}

void PacketDefinitionMapper::RegisterPacketDefinition(std::type_index type, int protocolId) {
    if (!Protocols().emplace(type, protocolId).second)
        throw std::logic_error("a type of body has a protocol already");
}
std::optional<int> PacketDefinitionMapper::GetProtocolDefine(std::type_index type) {
    auto found = Protocols().find(type);
    return found == Protocols().end() ? std::nullopt : std::optional(found->second);
}

Bytes PacketSerializer::SerializePacketWithBody(int protocol, Segment serializedBody,
                                                IPacketParserState& state) const {
    auto headerSize = static_cast<size_t>(m_structure.HeaderStructure->BaseHeaderSize());
    size_t protocolSize = m_structure.ProtocolStructure->ReadHeaderSize();
    // With a header of 4, a number of 2 and a payload of 10 the frame grows to 16 bytes, and the
    // header is told a body length of 12.
    Bytes frame(headerSize + protocolSize);
    m_structure.ProtocolStructure->WriteProtocol(std::span(frame).subspan(headerSize), protocol);
    frame.insert(frame.end(), serializedBody.begin(), serializedBody.end());

    if (m_structure.PacketEncryptor) {
        size_t from = m_structure.EncryptProtocol ? headerSize : headerSize + protocolSize;
        Bytes scrambled = m_structure.PacketEncryptor->Encrypt(std::span(frame).subspan(from), state);
        // Written over the plain bytes in place, so `Encrypt` must not return more than it was
        // given.
        std::copy(scrambled.begin(), scrambled.end(), frame.begin() + static_cast<ptrdiff_t>(from));
    }
    // Comes last and stays unencrypted, so the receiver can read the length before decrypting.
    m_structure.HeaderStructure->WriteBaseHeader(state, frame, frame.size() - headerSize);
    return frame;
}

Bytes PacketSerializer::Serialize(const PacketBodyBase& body, IPacketParserState& state) const {
    // The base has a virtual destructor, so `typeid` gives the actual type of the body, not
    // `PacketBodyBase`.
    auto protocol = PacketDefinitionMapper::GetProtocolDefine(typeid(body));
    if (!protocol) throw std::runtime_error("Invalid packet definition");
    return SerializePacketWithBody(*protocol, m_structure.BodyStructure->WriteBody(body), state);
}

}  // namespace Plexo::Packet
