/*
 * Checks what DESCRIBE gives a record: it can be written to a packet and read back, its fields can
 * be found by name, and it can be copied deeply. The three records cover nested and shared
 * records, lists, maps and a base class. Sample fills them with values that would show a wrong
 * order, width or sign.
 */
#include "engine/base/Describe.h"

#include <gtest/gtest.h>

#include "engine/base/OrderedMap.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"

namespace {

enum class Kind { COIN, GEM };

struct Price : Record {
    Kind kind = Kind::COIN;
    int64_t amount = 0;
};
struct Offer : Record {
    int id = 0;
    std::string name;
    Price price;
    Ptr<Price> old = New<Price>();
    std::array<int, 2> slots{};
    OrderedMap<int, Ptr<Price>> parts;
    std::vector<std::string> tags;
    int shown = 0;
};
struct DailyOffer : Offer {
    bool isSold = false;
};
// The order of the names is the order in the packet, so sender and receiver must share it. Byte
// sends the enum as one byte. Fields after LOCAL are not sent, though a deep copy still takes
// them.
DESCRIBE(Price, Byte(kind), amount)
DESCRIBE(Offer, id, name, price, old, slots, parts, tags, LOCAL, shown)
DESCRIBE(DailyOffer, BASE(Offer), isSold)

Ptr<DailyOffer> Sample() {
    auto offer = New<DailyOffer>();
    offer->id = 7;
    offer->name = "Ruby, 한";
    offer->price.kind = Kind::GEM;
    offer->price.amount = -5'000'000'000;
    offer->slots = {1, 2};
    // 9 goes in before 3, so that a map which sorted its keys would be noticed.
    offer->parts[9] = New<Price>();
    offer->parts[3] = New<Price>();
    offer->parts[3]->amount = 4;
    offer->tags = {"new", ""};
    offer->shown = 1;
    offer->isSold = true;
    return offer;
}

TEST(Describe, ARecordTravelsInTheOrderOfItsList) {
    Price price;
    price.kind = Kind::GEM;
    price.amount = 258;
    OutPacket out(0x0102);
    price.EncodeData(out);
    // The opcode 0x0102 goes low byte first as 2, 1; then one byte for GEM; then 258 = 1 * 256 + 2
    // as eight bytes, again low byte first.
    EXPECT_EQ(out.Body(), std::vector<uint8_t>({2, 1, 1, 2, 1, 0, 0, 0, 0, 0, 0}));
}

TEST(Describe, ARecordComesBackAsItWasSent) {
    auto sent = Sample();
    OutPacket out(1);
    sent->EncodeData(out);
    InPacket in(out.Body());
    EXPECT_EQ(in.Decode2(), 1);
    DailyOffer read;
    // Reading must replace these three tags with the two that were sent, not add to them.
    read.tags = {"what", "was", "there"};
    read.DecodeData(in);
    EXPECT_EQ(in.BytesAvalable(), 0u);
    EXPECT_EQ(read.name, sent->name);
    EXPECT_EQ(read.price.kind, Kind::GEM);
    EXPECT_EQ(read.price.amount, sent->price.amount);
    EXPECT_EQ(read.slots, sent->slots);
    EXPECT_EQ(read.tags, sent->tags);
    EXPECT_EQ(read.shown, 0);  // not sent
    EXPECT_TRUE(read.isSold);
    ASSERT_EQ(read.parts.Count(), 2);
    EXPECT_EQ((*read.parts.begin()).first, 9);
    EXPECT_EQ(read.parts[3]->amount, 4);
}

TEST(Describe, ACountBeyondThePacketIsRefused) {
    OutPacket out(1);
    Sample()->EncodeData(out);
    // Cuts the packet at each length, without the two bytes of the opcode. From length 11 on, the
    // last byte becomes 0x7f, so that wherever a count ends the packet it claims at least 127
    // entries.
    for (size_t length = 2; length < out.Body().size(); ++length) {
        std::vector<uint8_t> cut(out.Body().begin() + 2, out.Body().begin() + static_cast<ptrdiff_t>(length));
        if (length > 10) cut[cut.size() - 1] = 0x7f;
        InPacket in(cut);
        DailyOffer read;
        try {
            read.DecodeData(in);
        } catch (const std::exception&) {
        }
        EXPECT_LT(read.tags.size(), 100u);
    }
}

TEST(Describe, FieldsAreFoundByComposedNames) {
    auto offer = Sample();
    // `id` belongs to the base record and is found through the derived one. An unknown name or
    // another type gives null.
    EXPECT_EQ(*FieldOf<int>(*offer, "id"), 7);
    EXPECT_EQ(FieldOf<int>(*offer, "id02"), nullptr);
    EXPECT_EQ(FieldOf<float>(*offer, "id"), nullptr);  // another type
}

TEST(Describe, ADeepCopySharesNothing) {
    auto offer = Sample();
    offer->parts[9] = offer->old;  // one record in two places
    auto copy = CopyDeep(offer);
    copy->old->amount = 77;
    EXPECT_EQ(offer->old->amount, 0);
    // The copy keeps the shape: what was one record in two places is again one record, but not
    // that of the original.
    EXPECT_EQ(copy->parts[9], copy->old);
    EXPECT_EQ(copy->shown, 1);
    EXPECT_EQ(copy->tags, offer->tags);
}

}  // namespace
