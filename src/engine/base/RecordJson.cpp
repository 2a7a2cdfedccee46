#include "engine/base/RecordJson.h"

#include <nlohmann/json.hpp>

#include "engine/base/Describe.h"

using Json = nlohmann::ordered_json;

namespace {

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
        if (!value.is_discarded()) object[field.name] = std::move(value);
    }
    return object;
}

Json Write(const FieldType& type, void* field) {
    switch (type.kind) {
        case FieldType::BOOL:
            return *static_cast<bool*>(field);
        case FieldType::INT:
            return ReadWhole(type, field);
        case FieldType::FLOAT:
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
        default:
            return Json(Json::value_t::discarded);
    }
}

void Read(const FieldType& type, void* field, const Json& value);

void Read(Record& record, const Json& object) {
    for (auto& field : record.Class().Fields()) {
        auto member = object.find(field.name);
        if (member != object.end()) Read(*field.type, field.In(record), *member);
    }
}

void ReadWhole(const FieldType& type, void* field, const Json& value) {
    if (!value.is_number_integer()) return;
    int64_t number = value.get<int64_t>(), kept = 0;
    std::memcpy(&kept, &number, type.size);
    if (ReadWhole(type, &kept) == number) std::memcpy(field, &number, type.size);
}

void Read(const FieldType& type, void* field, const Json& value) {
    switch (type.kind) {
        case FieldType::BOOL:
            if (value.is_boolean()) *static_cast<bool*>(field) = value.get<bool>();
            return;
        case FieldType::INT:
            return ReadWhole(type, field, value);
        case FieldType::FLOAT:
            if (!value.is_number()) return;
            if (type.size == 4)
                *static_cast<float*>(field) = value.get<float>();
            else
                *static_cast<double*>(field) = value.get<double>();
            return;
        case FieldType::TEXT:
            if (value.is_string()) *static_cast<std::string*>(field) = value.get<std::string>();
            return;
        case FieldType::RECORD:
        case FieldType::POINTER:
            if (value.is_object() && type.make)
                if (Record* inner = type.make(field)) Read(*inner, value);
            return;
        case FieldType::LIST:
            if (value.is_array()) type.resize(field, value.size());
            [[fallthrough]];
        case FieldType::ARRAY:
            for (size_t i = 0; value.is_array() && i < std::min(type.count(field), value.size()); ++i)
                Read(*type.element, type.at(field, i), value[i]);
            return;
        default:
            return;
    }
}

}  // namespace

std::string ToJson(const Record& record) {
    return Write(const_cast<Record&>(record)).dump(-1, ' ', false, Json::error_handler_t::replace);
}

bool FromJson(Record& record, std::string_view json) {
    Json object = Json::parse(json, nullptr, false);
    if (!object.is_object()) return false;
    Read(record, object);
    return true;
}
