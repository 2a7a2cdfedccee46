/*
 * Pins the wire format of packets from both ends: fields are encoded into a body and decoded
 * again, bodies are packed into frames, and frames are cut back out of a receive buffer. Where the
 * layout matters, the tests compare literal bytes and not just a round trip, so that a mistake
 * made alike in writing and reading still shows. The later tests turn to names, and to the texts
 * and lists that packets carry. A body begins with its two-byte id, so readers call Decode2 or set
 * Position to 2 before the first field.
 */
#include <gtest/gtest.h>

#include "engine/base/Describe.h"
#include "net/wire/EncDec.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"
#include "net/wire/PacketDefine.h"
#include "net/wire/PacketHelper.h"
#include "net/wire/PacketProtocol.h"
#include "net/wire/TakeFrame.h"

namespace {

using Bytes = std::vector<uint8_t>;
using PacketProtocol::ECLIENTINTER;
using PacketProtocol::EINTERCLIENT;

Bytes Joined(const std::deque<Bytes>& pieces) {
    Bytes all;
    for (auto& piece : pieces) all.insert(all.end(), piece.begin(), piece.end());
    return all;
}

// A text is a two-byte count of UTF-16 units and then the units, low byte first. U+1F600 lies
// 0xF600 above 0x10000, which splits into 0xD83D and 0xDE00, so its count is 2.
TEST(Packet, FieldsLieOnTheWireAsTheServersExpectThem) {
    OutPacket out(ECLIENTINTER::CI_ShopList);
    out.Encode1(0xFE);
    out.Encode2(-2);
    out.Encode4(0x01020304);
    out.Encode8(-3);
    out.EncodeFloat(1);
    out.EncodeStr("ab");
    out.EncodeStr("");
    out.EncodeStr("\U0001F600");  // one character, two units
    EXPECT_EQ(out.Body(), Bytes({109,  0,    0xFE, 0xFE, 0xFF, 4, 3, 2,    1,    0xFD, 0xFF, 0xFF,
                                 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0, 0, 0x80, 0x3F, 2,    0,    'a',
                                 0,    'b',  0,    0,    0,    2, 0, 0x3D, 0xD8, 0,    0xDE}));
    EXPECT_EQ(out.packetType(), ECLIENTINTER::CI_ShopList);

    InPacket in(out.Body());
    EXPECT_EQ(in.Decode2(), 109);
    EXPECT_EQ(in.Decode1(), 0xFE);
    EXPECT_EQ(in.Decode2(), -2);
    EXPECT_EQ(in.Decode4(), 0x01020304);
    EXPECT_EQ(in.Decode8(), -3);
    EXPECT_EQ(in.DecodeSingle(), 1);
    EXPECT_EQ(in.DecodeStr(), "ab");
    EXPECT_EQ(in.DecodeStr(), "");
    EXPECT_EQ(in.DecodeStr(), "\U0001F600");
    EXPECT_EQ(in.BytesAvalable(), 0u);
}

// The quaternion is built with w first but written as x, y, z, w. Reading gives back the rounded
// numbers, so 0.126 returns as 0.13.
TEST(Packet, PointsAndTurnsTravelAsTextsWithTwoDecimals) {
    OutPacket out(1);
    out.EncodeVector3({1, -2.5f, 0.126f});
    out.EncodeQuaternion({1, 0.25f, 0, 3});
    InPacket in(out.Body());
    in.Position = 2;
    EXPECT_EQ(in.DecodeStr(), "1.00 -2.50 0.13");
    EXPECT_EQ(in.DecodeStr(), "0.25 0.00 3.00 1.00");
    in.Position = 2;
    EXPECT_EQ(in.DecodeVector3(), glm::vec3(1, -2.5f, 0.13f));
    EXPECT_EQ(in.DecodeQuaternion(), glm::quat(1, 0.25f, 0, 3));
    OutPacket bad(1);
    bad.EncodeStr("1.00 2.00");
    InPacket few(bad.Body());
    few.Position = 2;
    EXPECT_THROW(few.DecodeVector3(), std::out_of_range);
}

// Exactly at the end, Decode4 gives 0 and DecodeStr an empty text, without moving. A number that
// starts inside and is cut off throws and leaves Position alone. DecodeSingle throws even at the
// end.
TEST(Packet, BehindTheEndNumbersAreZeroAndCutFieldsThrow) {
    InPacket in({1, 2});
    EXPECT_THROW(in.Decode4(), std::out_of_range);
    EXPECT_EQ(in.Position, 0u);
    in.Position = 2;
    EXPECT_EQ(in.Decode4(), 0);
    EXPECT_EQ(in.DecodeStr(), "");
    EXPECT_EQ(in.Position, 2u);
    EXPECT_THROW(in.DecodeSingle(), std::out_of_range);
    EXPECT_THROW(InPacket({0xFF, 0xFF, 1}).DecodeStr(), std::out_of_range);  // a length of -1
    // Two units need four bytes, but three are there.
    EXPECT_THROW(InPacket({2, 0, 'a', 0, 'b'}).DecodeStr(), std::out_of_range);
}

TEST(Packet, AFrameIsHeaderAndScrambledBodyInPiecesForOneWriteEach) {
    struct Case {
        size_t fields;
        std::vector<size_t> pieces;
    };
    // The header takes 18 bytes and the id 2, so 1440 bytes of fields just fill a piece of 1460,
    // and one more byte starts a second piece.
    for (auto& [fields, pieces] :
         {Case{0, {20}}, {1440, {1460}}, {1441, {1460, 1}}, {5000, {1460, 1460, 1460, 640}}}) {
        OutPacket out(0x0102);
        out.EncodeBuffer(Bytes(fields, 7));
        std::deque<Bytes> sent;
        out.Pack(sent, 42, 0xABCD1234, {5, 6, 7});
        std::vector<size_t> sizes;
        for (auto& piece : sent) sizes.push_back(piece.size());
        EXPECT_EQ(sizes, pieces);

        Bytes all = Joined(sent);
        // The upper half of the key is combined with the version handed to Pack.
        uint16_t checkWord = 42 ^ 0xABCD;
        EXPECT_EQ(all[0] | all[1] << 8, checkWord);
        // The length counts the body without the header, low byte first: 5000 bytes of fields and
        // the id make 5002, or 0x138A, written as 0x8A, 0x13.
        auto length = static_cast<uint8_t>(fields + 2), above = static_cast<uint8_t>((fields + 2) >> 8);
        EXPECT_EQ(Bytes(all.begin() + 2, all.begin() + 18),
                  Bytes({length, above, 0, 0, 5, 0, 0, 0, 6, 0, 0, 0, 7, 0, 0, 0}));
        EncDec::Decrypt(&all[18], &all[18], all.size() - 18, 0xABCD1234);  // in one go, over all pieces
        EXPECT_EQ(Bytes(all.begin() + 18, all.end()), out.Body());
    }
}

TEST(Packet, EveryByteComesBackFromTheScrambler) {
    Bytes all(256), there(256), back(256);
    for (size_t i = 0; i < 256; ++i) all[i] = static_cast<uint8_t>(i);
    // The returned key carries on into the next call, so 100 and 156 bytes scrambled apart can be
    // read back as 256 in one go.
    uint32_t half = EncDec::Encrypt(there.data(), all.data(), 100, 99);
    uint32_t end = EncDec::Encrypt(there.data() + 100, all.data() + 100, 156, half);
    EXPECT_EQ(EncDec::Decrypt(back.data(), there.data(), 256, 99), end);
    EXPECT_EQ(back, all);
    EXPECT_NE(there, all);
    // The key moves on by one CrtRand step for each byte; with no bytes it comes back as it was.
    uint32_t key = 99;
    for (int i = 0; i < 256; ++i) EncDec::CrtRand(key);
    EXPECT_EQ(key, end);
    EXPECT_EQ(EncDec::Encrypt(there.data(), all.data(), 0, 5), 5u);
}

/// What a connection with these keys makes of the bytes, given in steps of `step`.
std::vector<int> Arriving(const Bytes& bytes, int step, uint32_t key) {
    RecvBuffer received(PacketDefine::RECVDATA_MAXSIZE);
    std::vector<int> ids;
    FrameHeader header;
    for (int at = 0; at < static_cast<int>(bytes.size()); at += step) {
        EXPECT_TRUE(received.Add(&bytes[static_cast<size_t>(at)],
                                 std::min(step, static_cast<int>(bytes.size()) - at)));
        while (auto packet = TakeFrame(received, key, header)) ids.push_back(packet->Decode2());
    }
    return ids;
}

TEST(Packet, FramesAreCutFromWhateverPiecesArrive) {
    std::deque<Bytes> sent;
    uint32_t key = 0xFFFFFFFF;
    // Each frame gets the next key in the row, while Arriving is told just the start, so reading
    // has to step the key in the same way.
    for (int id : {300, 1, 9999}) {
        OutPacket out(id);
        out.EncodeStr(std::string(static_cast<size_t>(id), 'x'));
        out.Pack(sent, 42, EncDec::CrtRand(key), {});
    }
    for (int step : {1, 7, 1460, 100000})
        EXPECT_EQ(Arriving(Joined(sent), step, 0xFFFFFFFF), std::vector({300, 1, 9999}));
}

TEST(Packet, AnImpossibleLengthEndsTheStream) {
    // A body holds at least its two-byte id, so 1 is already too short. MAX_BODYSIZE itself is
    // allowed: there the reader waits for the rest and gives no packet.
    for (int length : {-1, 0, 1, PacketDefine::MAX_BODYSIZE + 1, 0x7FFFFFFF}) {
        Bytes frame(40);
        FrameHeader{0, length, {}}.Write(frame.data());
        EXPECT_THROW(Arriving(frame, 100, 1), std::length_error) << length;
    }
    Bytes frame(40);
    FrameHeader{0, PacketDefine::MAX_BODYSIZE, {}}.Write(frame.data());
    EXPECT_TRUE(Arriving(frame, 100, 1).empty());
}

TEST(Packet, TheReceiveBufferUsesAllItsRoom) {
    RecvBuffer buffer(10);
    Bytes bytes{1, 2, 3, 4, 5, 6, 7, 8}, out(8);
    EXPECT_TRUE(buffer.Add(bytes.data(), 8));
    buffer.ReadBytes(out.data(), 6);
    EXPECT_TRUE(buffer.Add(bytes.data(), 8));  // only fits when the rest moves to the front
    EXPECT_FALSE(buffer.Add(bytes.data(), 1));
    buffer.ReadBytes(out.data(), 4);
    EXPECT_EQ(Bytes(out.begin(), out.begin() + 4), Bytes({7, 8, 1, 2}));
    EXPECT_EQ(buffer.BytesAvalable(), 6);
}

// 880 is a different packet in each direction, so the type of the enum picks the name. A number
// without a name is written in digits.
TEST(Packet, NamesAreThoseOfTheDirection) {
    EXPECT_EQ(Name(ECLIENTINTER::CI_PostLogin), "CI_PostLogin");
    EXPECT_EQ(Name(ECLIENTINTER{880}), "CI_Hero_Stats");
    EXPECT_EQ(Name(EINTERCLIENT{880}), "IC_HeroStats");
    EXPECT_EQ(Name(EINTERCLIENT{-1}), "IC_Init");
    EXPECT_EQ(Name(EINTERCLIENT{4711}), "4711");
}

// Entries that do not fit are left out without an error: x in the list, and in the dictionary
// 6|7|8 and 9, which are not pairs. Of the two values for key 1, the first stays.
TEST(Packet, ListsOfNumbersTravelInTexts) {
    EXPECT_EQ(PacketHelper::ConvertToString({{1, 2}, {3, 4}}), "1|2~3|4~");
    EXPECT_EQ(PacketHelper::ConvertToString({}), "");
    EXPECT_EQ(PacketHelper::ConvertToList("5~x~6~"), std::vector({5, 6}));
    auto map = PacketHelper::ConvertToDictionary("1|2~1|3~4|5~6|7|8~9~");
    EXPECT_EQ(PacketHelper::ConvertToString(map), "1|2~4|5~");
}

struct Hoard : Record {
    std::array<int, 256> coins{};
};
struct Hoards : Record {
    std::vector<Hoard> Datas;
};
DESCRIBE(Hoard, coins)
DESCRIBE(Hoards, Datas)

TEST(Packet, AListGrowsWithWhatIsThereNotWithWhatIsClaimed) {
    OutPacket out(1);
    // A Hoard is 1024 bytes, so this count claims about 2 TiB, while the 3000 bytes behind it
    // cover two Hoards and part of a third. Hence at most 3 elements.
    out.Encode4(0x7FFFFFFF);
    out.EncodeBuffer(Bytes(3000));
    InPacket in(out.Body());
    in.Position = 2;
    Hoards read;
    EXPECT_THROW(read.DecodeData(in), std::out_of_range);
    EXPECT_LE(read.Datas.size(), 3u);
}

}  // namespace
