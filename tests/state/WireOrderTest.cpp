// Client and stand-in servers write and read a record by one description. So a field that has changed its
// place in it would have changed it on both sides, and no other test would notice; the live servers would.
#include <gtest/gtest.h>

#include <set>
#include <sstream>

#include "engine/base/Describe.h"
#include "engine/base/RecordJson.h"
#include "net/wire/OutPacket.h"
#include "state/stage/MapPoint.h"

namespace {

/// Each kind of record with its fields, in the order in which the servers send them. A field is a number of
/// four bytes; or `:text`, `:Kind` for a record, `:6` or `:6*Kind` for so many in a row, `:[Kind]` for a
/// count and as many, `:{Kind}` for the same with a key before each. `:byte` is a smaller number, `:signed`
/// has a number before it that says whether it is above 0, `:point` is a place without its third number, and
/// `:spelled` a list that travels as a text.
constexpr char ORDERS[] =
#include "tests/state/WireOrders.inc"
    ;
constexpr int KEY = 77;

/// Gives every number and text of a record one of its own, and every list an entry.
class Numbering {
public:
    void Fill(const FieldType& type, void* place) {
        std::string text = std::to_string(KEY);
        int number = KEY;
        switch (type.kind) {
            case FieldType::BOOL:
                *static_cast<bool*>(place) = true;
                break;
            case FieldType::INT:
                std::memcpy(place, &++m_last, type.size);
                break;
            case FieldType::TEXT:
                *static_cast<std::string*>(place) = std::to_string(++m_last);
                break;
            case FieldType::ARRAY:
                for (size_t i = 0; i < type.count(place); ++i) Fill(*type.element, type.at(place, i));
                break;
            case FieldType::LIST:
                type.resize(place, 1);
                Fill(*type.element, type.at(place, 0));
                break;
            case FieldType::MAP: {
                bool isText = type.key->kind == FieldType::TEXT;
                Fill(*type.element, type.add(place, isText ? static_cast<void*>(&text) : &number));
                break;
            }
            case FieldType::POINTER:
                if (!type.record(place)) type.make(place);
                break;
            default:
                break;
        }
    }

private:
    int64_t m_last = 100;
};

/// Writes one field as the servers do.
void Write(OutPacket& packet, const FieldType& type, void* place, std::string form) {
    auto writeKey = [&](const void* key) {
        if (type.key->kind == FieldType::TEXT)
            packet.EncodeStr(*static_cast<const std::string*>(key));
        else
            packet.Encode4(*static_cast<const int*>(key));
    };
    if (form.empty() || form == "int32") {
        int64_t number = 0;
        std::memcpy(&number, place, std::min<size_t>(type.size, 8));
        packet.Encode4(static_cast<int>(number));
    } else if (form == "text") {
        packet.EncodeStr(*static_cast<std::string*>(place));
    } else if (form == "spelled") {
        packet.EncodeStr("");
    } else if (form == "signed") {
        packet.Encode4(1);
        packet.Encode4(*static_cast<int*>(place));
    } else if (form == "byte") {
        packet.Encode1(*static_cast<uint8_t*>(place));
    } else if (form == "point") {
        static_cast<MapPoint*>(type.record(place))->EncodeData2(packet);
    } else if (form[0] == '[' || form[0] == '{') {
        std::string entry = form.substr(1, form.size() - 2);
        packet.Encode4(1);
        if (form[0] == '[') return Write(packet, *type.element, type.at(place, 0), entry);
        type.walk(place, [&](const void* key, void* value) {
            writeKey(key);
            Write(packet, *type.element, value, entry);
        });
    } else if (std::isdigit(form[0])) {
        size_t star = form.find('*');
        ASSERT_EQ(type.count(place), std::stoul(form));
        for (size_t i = 0; i < type.count(place); ++i)
            Write(packet, *type.element, type.at(place, i), star == form.npos ? "" : form.substr(star + 1));
    } else {
        EXPECT_EQ(type.record(place)->Class().Name(), form);
        type.record(place)->EncodeData(packet);
    }
}

struct Entry {
    std::string name, form;
    size_t element = std::string::npos;  // of an array

    explicit Entry(std::string word) {
        if (word.back() == ',') word.pop_back();
        size_t colon = word.find(':'), bracket = word.find('[');
        name = word.substr(0, std::min(colon, bracket));
        if (colon != word.npos)
            form = word.substr(colon + 1);
        else if (bracket != word.npos)
            element = std::stoul(word.substr(bracket + 1));
    }
};

/// The kinds, each with its entries.
std::vector<std::pair<std::string, std::vector<Entry>>> Orders() {
    std::vector<std::pair<std::string, std::vector<Entry>>> orders;
    std::istringstream words(ORDERS);
    for (std::string word; words >> word;) {
        if (word.back() == ':')
            orders.push_back({word.substr(0, word.size() - 1), {}});
        else
            orders.back().second.emplace_back(word);
    }
    return orders;
}

TEST(WireOrder, IsThatOfTheServers) {
    auto orders = Orders();
    EXPECT_GT(orders.size(), 200u);
    for (auto& [kind, entries] : orders) {
        SCOPED_TRACE(kind);
        Ptr<Record> record = MakeRecord(kind);
        ASSERT_TRUE(record);
        const RecordClass& fields = record->Class();
        OutPacket expected(0), sent(0);
        Numbering numbering;
        std::set<std::string> filled;
        for (const Entry& entry : entries) {
            auto* field = fields.Find(entry.name);
            ASSERT_TRUE(field) << entry.name;
            void* place = field->In(*record);
            if (filled.insert(entry.name).second) numbering.Fill(*field->type, place);
            if (entry.form == "spelled") field->type->resize(place, 0);
            if (entry.element == std::string::npos)
                Write(expected, *field->type, place, entry.form);
            else
                Write(expected, *field->type->element, field->type->at(place, entry.element), "");
        }
        record->EncodeData(sent);
        EXPECT_EQ(sent.Body(), expected.Body());
    }
}

}  // namespace
