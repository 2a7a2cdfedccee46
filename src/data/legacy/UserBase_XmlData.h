#pragma once
#include <string>
#include <string_view>

#include "engine/base/Record.h"

/// Records as XML, an element for each field. What cannot be read gives a line in the log and a new record.
namespace UserBase_XmlData {

std::string SerializeObject(const Record& record);
/// With a declaration, indented, and with single quotes only.
std::string XmlSerializeObject(const Record& record, bool isUtf8Bom = false);

bool DeserializeInto(Record& record, std::string_view text);
template <class T>
Ptr<T> DeserializeObject(std::string_view text) {
    auto record = New<T>();
    return DeserializeInto(*record, text) ? record : New<T>();
}
bool IsXml(std::string_view strRespose, std::string_view method);  // says so when it is none
/// The same for what a server answered to `method`.
template <class T>
Ptr<T> XmlDeserializeObject(std::string_view strRespose, std::string_view method) {
    return IsXml(strRespose, method) ? DeserializeObject<T>(strRespose) : New<T>();
}

// The characters that XML reserves.
std::string XmlWrite_String_Replace(std::string text);
std::string XmlRead_String_Replace(std::string text);

}  // namespace UserBase_XmlData
