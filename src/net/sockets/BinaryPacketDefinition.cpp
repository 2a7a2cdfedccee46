/*
 * Describes the game server's binary framing to the session: one key packet, then data frames of a
 * header and a scrambled body. `KeyPacketDefinition` fills both keys and leads on to
 * `BinaryPacketDefinition` through `Next`. The structures keep nothing of a connection themselves;
 * keys, owner and session key live in the `BinaryPacketParserState` that is passed in. Each
 * direction has its own key, which must step on in time with the server's, or the following frames
 * cannot be read.
 */
#include "net/sockets/BinaryPacketDefinition.h"

#include <cstring>
#include <stdexcept>

#include "net/plexo/NetworkClient.h"
#include "net/wire/EncDec.h"
#include "net/wire/FrameHeader.h"
#include "net/wire/PacketDefine.h"
#include "net/wire/PacketProtocol.h"

using namespace Plexo::Packet;

namespace {

// The cast to a reference throws `std::bad_cast` when the state is of another type.
BinaryPacketParserState& Binary(IPacketParserState& state) {
    return dynamic_cast<BinaryPacketParserState&>(state);
}

class KeyPacketHeaderStructure : public IPacketHeaderStructure {
public:
    int BaseHeaderSize() const override { return PacketDefine::KEYPACKETSIZE; }

    std::optional<Frame> TryParse(IPacketParserState& state, Segment received) const override {
        uint32_t parts[3];  // the length of the rest, and the two keys
        // Copies 12 bytes without looking at the size, so the caller must have a whole base header
        // by then.
        std::memcpy(parts, received.data(), sizeof parts);
        // The length counts only what follows it: two keys of 4 bytes make 8. With any other value
        // no frame is returned and the keys stay as they were.
        if (parts[0] != 8) return {};
        Binary(state).seqSendKey = parts[1];
        Binary(state).seqRecvKey = parts[2];
        // The body is empty but present, which tells a complete packet from one whose body has yet
        // to come.
        return Frame{sizeof parts, Segment()};
    }
    void WriteBaseHeader(IPacketParserState&, std::span<uint8_t>, size_t) const override {
        throw std::logic_error("clients send no key packet");
    }
};

class BinaryPacketHeaderStructure : public IPacketHeaderStructure {
public:
    int BaseHeaderSize() const override { return PacketDefine::HEADERSIZE; }

    std::optional<Frame> TryParse(IPacketParserState& state, Segment received) const override {
        FrameHeader header = FrameHeader::Read(received.data());
        auto bodyLength = static_cast<size_t>(header.bodyLength);
        size_t length = bodyLength + PacketDefine::HEADERSIZE;
        // The sign has to be tested too. A body length of -1 becomes the largest `size_t`, and
        // adding the header wraps round to `HEADERSIZE - 1`, which would pass the upper limit. A
        // frame above that limit would not fit the receive buffer.
        if (header.bodyLength < 0 || length > Plexo::NetworkClient::kRecvBufferSize)
            throw std::length_error("a frame claims a body of " + std::to_string(header.bodyLength) +
                                    " bytes");
        // The length is known but the body is not all here. The session key is left alone until
        // the frame is complete.
        if (received.size() < length) return Frame{length, {}};
        Binary(state).SessionKey = header.owner.SessionKey;
        return Frame{length, received.subspan(PacketDefine::HEADERSIZE, bodyLength)};
    }
    void WriteBaseHeader(IPacketParserState& any, std::span<uint8_t> to, size_t bodyLength) const override {
        BinaryPacketParserState& state = Binary(any);
        // The check word is made with the send key, so the header must be written while
        // `seqSendKey` is still the one for this frame.
        uint16_t checkWord = FrameHeader::CheckWord(PacketProtocol::PACKET_VER, state.seqSendKey);
        FrameHeader{checkWord, static_cast<int32_t>(bodyLength), {state.Usn, state.Csn, state.SessionKey}}
            .Write(to.data());
    }
};

class BinaryRequestResolver : public IRequestResolver {
public:
    size_t GetBodyLengthFromHeader(Segment header) const override {
        // Parsing writes the session key into the state it is given; a throwaway one keeps the
        // connection's own untouched.
        BinaryPacketParserState unused;
        // The header alone is enough, since an incomplete frame still reports its length: for a
        // body of 50 that is 50 plus the header, and 50 comes back. The parser either returns a
        // frame or throws, so there is always one to read from.
        return m_header.TryParse(unused, header)->length - m_header.BaseHeaderSize();
    }
    Segment ResolveRequestInfo(Segment frame) const override {
        BinaryPacketParserState unused;
        // An incomplete frame gives an empty segment.
        return m_header.TryParse(unused, frame)->body.value_or(Segment());
    }

private:
    BinaryPacketHeaderStructure m_header;
};

class BinaryPacketProtocolStructure : public IPacketProtocolStructure {
public:
    size_t ReadHeaderSize() const override { return sizeof(int16_t); }
    std::optional<int> TryParse(Segment body) const override {
        int16_t protocol;
        // A body of 0 or 1 bytes has no room for the number.
        if (body.size() < sizeof protocol) return {};
        std::memcpy(&protocol, body.data(), sizeof protocol);
        return protocol;
    }
    void WriteProtocol(std::span<uint8_t> to, int protocol) const override {
        // The number travels in 16 bits, so protocol values must fit into an `int16_t`.
        auto number = static_cast<int16_t>(protocol);
        std::memcpy(to.data(), &number, sizeof number);
    }
};

class BinaryPacketEncryptor : public IPacketEncryptor {
public:
    Bytes Encrypt(Segment segment, IPacketParserState& state) const override {
        // The result is as long as the input, so the body length in the header holds for the
        // scrambled bytes too.
        Bytes scrambled(segment.size());
        EncDec::Encrypt(scrambled.data(), segment.data(), segment.size(), Binary(state).seqSendKey);
        return scrambled;
    }
    Bytes Decrypt(Segment segment, IPacketParserState& state) const override {
        Bytes plain(segment.size());
        EncDec::Decrypt(plain.data(), segment.data(), segment.size(), Binary(state).seqRecvKey);
        return plain;
    }
    void GenerateNextEncryptionKey(IPacketParserState& state) const override {
        // `CrtRand` changes the key in place; its result is not needed here.
        EncDec::CrtRand(Binary(state).seqSendKey);
    }
    void GenerateNextDecryptionKey(IPacketParserState& state) const override {
        EncDec::CrtRand(Binary(state).seqRecvKey);
    }
};

}  // namespace

// Only the header is described, for a key packet carries neither a protocol number nor anything
// scrambled.
KeyPacketDefinition::KeyPacketDefinition() {
    Structure.HeaderStructure = std::make_unique<KeyPacketHeaderStructure>();
    Structure.IsHandshakingStructure = true;
}
std::shared_ptr<IPacketDefinition> KeyPacketDefinition::Next() const {
    return std::make_shared<BinaryPacketDefinition>();
}

BinaryPacketDefinition::BinaryPacketDefinition() {
    Structure.HeaderStructure = std::make_unique<BinaryPacketHeaderStructure>();
    Structure.ProtocolStructure = std::make_unique<BinaryPacketProtocolStructure>();
    Structure.RequestResolver = std::make_unique<BinaryRequestResolver>();
    Structure.PacketEncryptor = std::make_unique<BinaryPacketEncryptor>();
    // The protocol number is scrambled along with the fields, so a body must be decrypted before
    // the number can be read.
    Structure.EncryptProtocol = true;
}
