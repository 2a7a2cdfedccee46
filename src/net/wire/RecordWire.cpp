// How records travel: field by field, as DESCRIBE lists them.
#include <stdexcept>

#include "engine/base/Describe.h"
#include "framework/ServerSide.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"

namespace {

// One byte comes back as 0 to 255, the wider ones with their sign. Every width other than 1, 2 and
// 8 is read as four bytes.
int64_t ReadNumber(InPacket& packet, int bytes) {
    switch (bytes) {
        case 1:
            return packet.Decode1();
        case 2:
            return packet.Decode2();
        case 8:
            return packet.Decode8();
        default:
            return packet.Decode4();
    }
}

void WriteNumber(OutPacket& packet, int64_t value, int bytes) {
    switch (bytes) {
        case 1:
            return packet.Encode1(static_cast<uint8_t>(value));
        case 2:
            return packet.Encode2(static_cast<int16_t>(value));
        case 8:
            return packet.Encode8(value);
        default:
            return packet.Encode4(static_cast<int32_t>(value));
    }
}

// Keeps the low bytes, as the machine is little-endian: 0x12345 in a two-byte field becomes
// 0x2345. So 255 read from one byte becomes -1 in a signed one-byte field, but stays 255 in a
// wider one.
void StoreNumber(void* field, uint32_t size, int64_t value) {
    std::memcpy(field, &value, size);
}

int64_t LoadNumber(const FieldType& type, const void* field) {
    uint64_t value = 0;
    std::memcpy(&value, field, type.size);
    // The shift up and back spreads the sign. Two bytes 0xFFFF leave 48 bits unused and give -1
    // when signed, 65535 when not. `type.size` must be 1 to 8.
    int unused = 64 - static_cast<int>(type.size) * 8;
    return type.isSigned ? static_cast<int64_t>(value << unused) >> unused : static_cast<int64_t>(value);
}

/// Reads as many entries as the packet says, one after the other: memory grows with what is there, not with
/// what is claimed.
template <class F>
void ReadEntries(InPacket& packet, const F& readEntry) {
    // A count that is missing reads as 0, and a negative one also gives no entries.
    int32_t count = packet.Decode4();
    for (int32_t i = 0; i < count; ++i) {
        // Needed because whole numbers behind the end read as 0 without throwing; a false count
        // would otherwise fill the list with zeros. With a count of 1000 and three one-byte
        // entries, the fourth round throws.
        if (packet.BytesAvalable() == 0)
            throw std::out_of_range("a packet claims " + std::to_string(count) + " entries and ends before");
        readEntry(static_cast<size_t>(i));
    }
}

// `wireSize` matters for numbers and bools only, and may differ from the field's size in memory.
// Entries of lists, arrays and maps have no width of their own and travel in their size in memory.
// Nested types come back here or to `Record::DecodeData`, and an exception leaves the fields read
// so far changed.
void Decode(InPacket& packet, const FieldType& type, int wireSize, void* field) {
    switch (type.kind) {
        case FieldType::BOOL:
            *static_cast<bool*>(field) = ReadNumber(packet, wireSize) != 0;
            break;
        case FieldType::INT:
            StoreNumber(field, type.size, ReadNumber(packet, wireSize));
            break;
        case FieldType::FLOAT:
            *static_cast<float*>(field) = packet.DecodeSingle();
            break;
        case FieldType::TEXT:
            *static_cast<std::string*>(field) = packet.DecodeStr();
            break;
        case FieldType::RECORD:
            type.record(field)->DecodeData(packet);
            break;
        case FieldType::POINTER: {
            // A record that is already there is filled in place, so pointers to it stay valid;
            // only an empty pointer gets a new one.
            Record* record = type.record(field);
            (record ? record : type.make(field))->DecodeData(packet);
            break;
        }
        case FieldType::LIST:
            // Emptied first, so that entries from an earlier decoding do not remain.
            type.resize(field, 0);
            ReadEntries(packet, [&](size_t i) {
                // The place is asked for after each growth, since growing can move the entries.
                type.resize(field, i + 1);
                Decode(packet, *type.element, static_cast<int>(type.element->size), type.at(field, i));
            });
            break;
        case FieldType::ARRAY:
            // No count is on the wire; the field's own size decides, so both sides must agree on
            // it.
            for (size_t i = 0; i < type.count(field); ++i)
                Decode(packet, *type.element, static_cast<int>(type.element->size), type.at(field, i));
            break;
        case FieldType::MAP:
            type.resize(field, 0);
            ReadEntries(packet, [&](size_t) {
                int32_t number = 0;
                std::string text;
                // Keys are either texts or four-byte numbers, whatever the size of the values.
                bool isText = type.key->kind == FieldType::TEXT;
                if (isText)
                    text = packet.DecodeStr();
                else
                    number = packet.Decode4();
                // The entry is added before its value is read, so that the value is decoded
                // straight into the map.
                void* value = type.add(field, isText ? static_cast<void*>(&text) : &number);
                if (!value)
                    throw std::runtime_error("a packet repeats the key " + text + std::to_string(number));
                Decode(packet, *type.element, static_cast<int>(type.element->size), value);
            });
            break;
        default:
            throw std::logic_error("a field of this type does not travel");
    }
}

// Mirrors `Decode` case by case; a change to the order or width in one has to be made in the
// other.
void Encode(OutPacket& packet, const FieldType& type, int wireSize, const void* field) {
    void* place = const_cast<void*>(field);  // the operations of a FieldType serve reading and writing
    switch (type.kind) {
        case FieldType::BOOL:
            WriteNumber(packet, *static_cast<const bool*>(field), wireSize);
            break;
        case FieldType::INT:
            WriteNumber(packet, LoadNumber(type, field), wireSize);
            break;
        case FieldType::FLOAT:
            packet.EncodeFloat(*static_cast<const float*>(field));
            break;
        case FieldType::TEXT:
            packet.EncodeStr(*static_cast<const std::string*>(field));
            break;
        case FieldType::RECORD:
            type.record(place)->EncodeData(packet);
            break;
        case FieldType::POINTER: {
            Record* record = type.record(place);
            // The wire has no mark for an empty pointer, so leaving it out would shift every later
            // field for the reader.
            if (!record) throw std::logic_error("an empty record cannot travel");
            record->EncodeData(packet);
            break;
        }
        case FieldType::LIST:
            // A list is its count followed by what an array writes, hence the fall into the next
            // case.
            packet.Encode4(static_cast<int32_t>(type.count(field)));
            [[fallthrough]];
        case FieldType::ARRAY:
            for (size_t i = 0; i < type.count(field); ++i)
                Encode(packet, *type.element, static_cast<int>(type.element->size), type.at(place, i));
            break;
        case FieldType::MAP:
            packet.Encode4(static_cast<int32_t>(type.count(field)));
            type.walk(place, [&](const void* key, void* value) {
                if (type.key->kind == FieldType::TEXT)
                    packet.EncodeStr(*static_cast<const std::string*>(key));
                else
                    packet.Encode4(*static_cast<const int32_t*>(key));
                Encode(packet, *type.element, static_cast<int>(type.element->size), value);
            });
            break;
        default:
            throw std::logic_error("a field of this type does not travel");
    }
}

}  // namespace

// Fields without `sent` take no bytes and keep their values.
void Record::DecodeData(InPacket& packet) {
    for (auto& field : Class().Fields())
        if (field.sent) Decode(packet, *field.type, field.wireSize, field.In(*this));
    // Runs after all fields are filled. A nested record decodes through this same method, so its
    // call comes before that of the record around it.
    if (!ServerSide::IsOn()) OnDecoded();
}

// If a field throws, the packet keeps the bytes of those before it.
void Record::EncodeData(OutPacket& packet) const {
    for (auto& field : Class().Fields())
        if (field.sent) Encode(packet, *field.type, field.wireSize, field.In(*this));
}
