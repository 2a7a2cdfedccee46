#pragma once
#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Record.h"
#include "engine/base/RecordJson.h"
#include "engine/objects/FieldText.h"

/// Records by the names of their fields, copies of them, and lists as JSON.
namespace UtilFunction {

/// False, and an empty value, when the record has no field of that name and exactly that type.
template <class T>
bool GetMemberValue(const Record& target, std::string_view propName, T& val) {
    const T* field = FieldOf<T>(target, propName);
    val = field ? *field : T();
    return field != nullptr;
}
template <class T>
bool SetMemberValue(Record& target, std::string_view propName, const T& val) {
    T* field = FieldOf<T>(target, propName);
    if (field) *field = val;
    return field != nullptr;
}

/// Reads one field of many records, without looking its name up again.
template <class TTarget, class TReturn>
class FastFieldMember {
public:
    explicit FastFieldMember(const RecordClass::Field& field) : m_field(&field) {}
    const TReturn& GetField(const TTarget& target) const {
        return *static_cast<const TReturn*>(m_field->In(target));
    }

private:
    const RecordClass::Field* m_field;
};

/// None when there is no field of that name and exactly that type.
template <class TTarget, class TReturn>
std::optional<FastFieldMember<TTarget, TReturn>> GetReflectionFieldMember(std::string_view fieldName) {
    const RecordClass::Field* field = RecordClass::Of(typeid(TTarget)).Find(fieldName);
    if (!field || field->type->type != typeid(TReturn)) return {};
    return FastFieldMember<TTarget, TReturn>(*field);
}

/// A copy that shares nothing with the record. There must be one.
template <std::derived_from<Record> T>
Ptr<T> FieldDeepClone(const T& obj) {
    return CopyDeep(static_cast<const Record&>(obj)).template As<T>();
}
template <class T>
Ptr<T> FieldDeepClone(const Ptr<T>& obj) {
    return FieldDeepClone(*obj);
}

/// The value with exactly that name, of an enum that has ENUM_NAMES.
template <class T>
T ToEnum(std::string_view strEnumValue, T defaultValue) {
    return static_cast<T>(EnumByName(typeid(T), strEnumValue).value_or(static_cast<int>(defaultValue)));
}

/// Lists of numbers, texts or records as {"list":[…]}.
namespace JsonHelper {

inline constexpr std::string_view LIST_BEGIN = R"({"list")", ARRAY_BEGIN = R"({"array")";

template <class T>
std::string listToJson(const std::vector<T>& list) {
    return ListToJson(*FieldTypeOf<std::vector<T>>(), &list);
}
/// Takes [1,2] and 1,2 as well; none when the text is no such list.
template <class T>
std::optional<std::vector<T>> getJsonList(std::string_view json) {
    std::vector<T> list;
    if (!ListFromJson(*FieldTypeOf<std::vector<T>>(), &list, json)) return {};
    return list;
}

/// The same as {"array":[…]}.
template <class T>
std::string arrayToJson(const std::vector<T>& array) {
    return listToJson(array).replace(0, LIST_BEGIN.size(), ARRAY_BEGIN);
}
template <class T>
std::optional<std::vector<T>> getJsonArray(std::string json) {
    if (json.starts_with(ARRAY_BEGIN)) json.replace(0, ARRAY_BEGIN.size(), LIST_BEGIN);
    return getJsonList<T>(json);
}

}  // namespace JsonHelper
}  // namespace UtilFunction
