#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

/// What a session asks about the layout of its packets. It knows none itself: a program gives it a chain of
/// packet definitions, the first for the handshake.
namespace Plexo::Packet {

using Bytes = std::vector<uint8_t>;
using Segment = std::span<const uint8_t>;

struct PacketBodyBase;

/// What the parts of one connection share: keys and the like.
struct IPacketParserState {
    virtual ~IPacketParserState() = default;
};

class IPacketHeaderStructure {
public:
    virtual ~IPacketHeaderStructure() = default;
    virtual int BaseHeaderSize() const = 0;

    struct Frame {
        size_t length = 0;            // of the whole frame
        std::optional<Segment> body;  // none while it has not arrived whole
    };
    /// None when this is no such header. Throws when nothing that follows can be read either.
    virtual std::optional<Frame> TryParse(IPacketParserState& state, Segment received) const = 0;
    virtual void WriteBaseHeader(IPacketParserState& state, std::span<uint8_t> to,
                                 size_t bodyLength) const = 0;
};

class IPacketProtocolStructure {
public:
    virtual ~IPacketProtocolStructure() = default;
    virtual size_t ReadHeaderSize() const = 0;  // bytes that the protocol's number takes
    virtual std::optional<int> TryParse(Segment body) const = 0;
    virtual void WriteProtocol(std::span<uint8_t> to, int protocol) const = 0;
};

/// Turns bodies that have a type into bytes and back.
class IPacketBodyStructure {
public:
    virtual ~IPacketBodyStructure() = default;
    virtual std::shared_ptr<PacketBodyBase> TryParse(Segment bytes) const = 0;  // null when it is none
    virtual Bytes WriteBody(const PacketBodyBase& body) const = 0;
};

/// For transports that cut frames themselves, and only ask how long the body is.
class IRequestResolver {
public:
    virtual ~IRequestResolver() = default;
    virtual size_t GetBodyLengthFromHeader(Segment header) const = 0;
    virtual Segment ResolveRequestInfo(Segment frame) const = 0;  // the body of a whole frame
};

class IPacketEncryptor {
public:
    virtual ~IPacketEncryptor() = default;
    virtual Bytes Encrypt(Segment segment, IPacketParserState& state) const = 0;
    virtual Bytes Decrypt(Segment segment, IPacketParserState& state) const = 0;
    // After each frame of that direction.
    virtual void GenerateNextEncryptionKey(IPacketParserState& state) const = 0;
    virtual void GenerateNextDecryptionKey(IPacketParserState& state) const = 0;
};

/// The parts of one kind of frame; any but the header may be missing.
struct PacketStructure {
    std::unique_ptr<IPacketHeaderStructure> HeaderStructure;
    std::unique_ptr<IPacketProtocolStructure> ProtocolStructure;
    std::unique_ptr<IPacketBodyStructure> BodyStructure;
    std::unique_ptr<IRequestResolver> RequestResolver;
    std::unique_ptr<IPacketEncryptor> PacketEncryptor;
    bool EncryptProtocol = false;         // the protocol's number is scrambled, too
    bool IsHandshakingStructure = false;  // what is to be sent waits while frames are of this kind
};

class IPacketDefinition {
public:
    virtual ~IPacketDefinition() = default;
    PacketStructure Structure;
    /// The definition of the frame after this one; null: the same.
    virtual std::shared_ptr<IPacketDefinition> Next() const = 0;
};

}  // namespace Plexo::Packet
