/*
 * Turns records into JSON and back by walking their described fields: `Write` and `Read` switch on
 * the kind of a `FieldType` and call themselves for elements, keys and inner records. Both work on
 * untyped pointers, so the `FieldType` must be the one that belongs to the memory. Reading changes
 * the target as it goes and takes nothing back. Lists and maps pass a misfit up as false; a record
 * ignores the results of its fields. Bad text throws nothing: it parses to a discarded value,
 * which the type checks then refuse.
 */
#include "engine/base/RecordJson.h"

#include <nlohmann/json.hpp>

#include "engine/base/Describe.h"

using Json = nlohmann::ordered_json;

namespace {

// Copies the low bytes, then shifts them up and down again to spread the sign. A signed byte 0xFF
// has 56 unused bits and gives -1; an unsigned one skips the shifts and gives 255.
int64_t ReadWhole(const FieldType& type, const void* field) {
    int64_t value = 0;
    std::memcpy(&value, field, type.size);
    int unused = 64 - 8 * static_cast<int>(type.size);
    return type.isSigned ? value << unused >> unused : value;
}

Json Write(const FieldType& type, void* field);

Json Write(Record& record) {
    Json object = Json::object();
    for (auto& field : record.Class().Fields()) {
        Json value = Write(*field.type, field.In(record));
        // Discarded means the field is no value, so its name is left out. A null pointer is
        // written as null and keeps its name.
        if (!value.is_discarded()) object[field.name] = std::move(value);
    }
    return object;
}

/// Not components, pictures or rows of tables, nor lists of them.
bool IsValue(const FieldType& type) {
    switch (type.kind) {
        case FieldType::LIST:
        case FieldType::ARRAY:
            // The element type decides, not the content, so even an empty list of pictures is left
            // out.
            return IsValue(*type.element);
        case FieldType::MAP:
            return IsValue(*type.key) && IsValue(*type.element);
        default:
            // Depends on the order of the enum: the kinds up to TEXT are plain values, and later
            // ones count only if they can hand out a record.
            return type.kind <= FieldType::TEXT || type.record;
    }
}

Json Write(const FieldType& type, void* field) {
    if (!IsValue(type)) return Json(Json::value_t::discarded);
    switch (type.kind) {
        case FieldType::BOOL:
            return *static_cast<bool*>(field);
        case FieldType::INT:
            return ReadWhole(type, field);
        case FieldType::FLOAT:
            // A float is widened to double: 0.1f is written as 0.10000000149011612 and reads back
            // as the same float. NaN and infinity are dumped as null, which `Read` refuses.
            return type.size == 4 ? Json(*static_cast<float*>(field)) : Json(*static_cast<double*>(field));
        case FieldType::TEXT:
            return *static_cast<std::string*>(field);
        case FieldType::RECORD:
        case FieldType::POINTER: {
            Record* inner = type.record(field);
            return inner ? Write(*inner) : Json();
        }
        case FieldType::LIST:
        case FieldType::ARRAY: {
            Json list = Json::array();
            for (size_t i = 0; i < type.count(field); ++i)
                list.push_back(Write(*type.element, type.at(field, i)));
            return list;
        }
        case FieldType::MAP: {
            // Pairs, since a JSON object could have only texts as keys: 3 → "a" becomes [[3,"a"]].
            Json pairs = Json::array();
            type.walk(field, [&](const void* key, void* value) {
                pairs.push_back(
                    Json::array({Write(*type.key, const_cast<void*>(key)), Write(*type.element, value)}));
            });
            return pairs;
        }
        default:
            return Json(Json::value_t::discarded);
    }
}

bool Read(const FieldType& type, void* field, const Json& value);

void Read(Record& record, const Json& object) {
    for (auto& field : record.Class().Fields()) {
        auto member = object.find(field.name);
        if (member != object.end()) Read(*field.type, field.In(record), *member);
    }
}

// Stores the number only if it survives the trip through the field's size. 300 for an unsigned
// byte comes back as 44 and is refused, as is -1, which comes back as 255; the field then keeps
// its value.
bool ReadWhole(const FieldType& type, void* field, const Json& value) {
    if (!value.is_number_integer()) return false;
    int64_t number = value.get<int64_t>(), kept = 0;
    std::memcpy(&kept, &number, type.size);
    if (ReadWhole(type, &kept) != number) return false;
    std::memcpy(field, &number, type.size);
    return true;
}

bool ReadList(const FieldType& type, void* list, const Json& values) {
    if (!values.is_array()) return false;
    // Only a list takes the length of the input. An array keeps its own: surplus values are
    // dropped and give false, and with too few the remaining elements stay as they were.
    if (type.kind == FieldType::LIST) type.resize(list, values.size());
    size_t count = std::min(type.count(list), values.size());
    bool fits = count == values.size();
    // `&=` does not stop at a misfit, so the elements after it are still read.
    for (size_t i = 0; i < count; ++i) fits &= Read(*type.element, type.at(list, i), values[i]);
    return fits;
}

bool ReadMap(const FieldType& type, void* map, const Json& pairs) {
    if (!pairs.is_array()) return false;
    // The map is emptied first: what was in it is replaced, not merged.
    type.resize(map, 0);
    bool fits = true;
    for (const Json& pair : pairs) {
        int64_t number = 0;
        std::string text;
        // An entry can be made only once its key is known, so the key is read into a local of the
        // right type. Eight zeroed bytes have room for a number of each size.
        void* key = type.key->kind == FieldType::TEXT ? static_cast<void*>(&text) : &number;
        bool hasKey = pair.is_array() && pair.size() == 2 && Read(*type.key, key, pair[0]);
        void* value = hasKey ? type.add(map, key) : nullptr;
        fits &= value && Read(*type.element, value, pair[1]);
    }
    return fits;
}

/// False when the value is of another type or too large. Of a record, each field takes what it can.
bool Read(const FieldType& type, void* field, const Json& value) {
    switch (type.kind) {
        case FieldType::BOOL:
            if (value.is_boolean()) *static_cast<bool*>(field) = value.get<bool>();
            return value.is_boolean();
        case FieldType::INT:
            return ReadWhole(type, field, value);
        case FieldType::FLOAT:
            if (!value.is_number()) return false;
            if (type.size == 4)
                *static_cast<float*>(field) = value.get<float>();
            else
                *static_cast<double*>(field) = value.get<double>();
            return true;
        case FieldType::TEXT:
            if (value.is_string()) *static_cast<std::string*>(field) = value.get<std::string>();
            return value.is_string();
        case FieldType::RECORD:
        case FieldType::POINTER: {
            // `make` is called only for an object, so null or another type leaves the field, and a
            // record it points to, untouched.
            Record* inner = value.is_object() && type.make ? type.make(field) : nullptr;
            if (inner) Read(*inner, value);
            return inner != nullptr;
        }
        case FieldType::LIST:
        case FieldType::ARRAY:
            return ReadList(type, field, value);
        case FieldType::MAP:
            return ReadMap(type, field, value);
        default:
            return false;
    }
}

}  // namespace

std::string ToJson(const Record& record) {
    // The cast is needed because fields are reached through plain `void*`; writing only reads
    // them. Broken UTF-8 in a text is replaced instead of throwing.
    return Write(const_cast<Record&>(record)).dump(-1, ' ', false, Json::error_handler_t::replace);
}

bool FromJson(Record& record, std::string_view json) {
    Json object = Json::parse(json, nullptr, false);
    if (!object.is_object()) return false;
    Read(record, object);
    return true;
}

std::string ListToJson(const FieldType& type, const void* list) {
    Json wrapped;
    wrapped["list"] = Write(type, const_cast<void*>(list));
    return wrapped.dump(-1, ' ', false, Json::error_handler_t::replace);
}

bool ListFromJson(const FieldType& type, void* list, std::string_view json) {
    // With nothing but blanks the search gives npos, which `min` limits to the size. The empty
    // text then becomes "[]" and reads as an empty list.
    json.remove_prefix(std::min(json.find_first_not_of(" \t\r\n"), json.size()));
    // An object that begins otherwise is taken as the first element: {"a":1},{"a":2} gets its
    // brackets below and reads as two records.
    if (json.starts_with("{\"list\"")) {
        Json wrapped = Json::parse(json, nullptr, false);
        return wrapped.is_object() && ReadList(type, list, wrapped["list"]);
    }
    std::string values(json);
    if (!json.starts_with("[")) values = "[" + values + "]";
    return ReadList(type, list, Json::parse(values, nullptr, false));
}
