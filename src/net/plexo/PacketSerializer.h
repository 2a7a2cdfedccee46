#pragma once
#include <typeindex>

#include "net/plexo/Packet.h"

namespace Plexo::Packet {

/// Base of bodies that have a type of their own.
struct PacketBodyBase {
    virtual ~PacketBodyBase() = default;
};

/// Which protocol number each type of body has.
namespace PacketDefinitionMapper {
void RegisterPacketDefinition(std::type_index type, int protocolId);  // throws for a type that has one
std::optional<int> GetProtocolDefine(std::type_index type);
}  // namespace PacketDefinitionMapper

/// Builds whole frames of one structure.
class PacketSerializer {
public:
    explicit PacketSerializer(const PacketStructure& structure) : m_structure(structure) {}

    /// The frame of a body that is bytes already.
    Bytes SerializePacketWithBody(int protocol, Segment serializedBody, IPacketParserState& state) const;
    /// The frame of a body with a type; throws when the type has no protocol number.
    Bytes Serialize(const PacketBodyBase& body, IPacketParserState& state) const;

private:
    const PacketStructure& m_structure;
};

/// Reads bodies that have a type, from the protocol number on; null when it is none.
template <class T>
std::shared_ptr<T> Deserialize(const PacketStructure& structure, Segment segment) {
    if (!structure.ProtocolStructure->TryParse(segment)) return nullptr;
    auto body =
        structure.BodyStructure->TryParse(segment.subspan(structure.ProtocolStructure->ReadHeaderSize()));
    return std::dynamic_pointer_cast<T>(body);
}

}  // namespace Plexo::Packet
