#pragma once
#include <string>

#include "engine/base/Record.h"

/// A record as bytes, with the name of its kind, and back. Reading throws when the bytes are no such record.
namespace UtilSerializer {

std::string ObjectToByteArraySerialize(const Record& obj);
std::string ObjectToStringSerialize(const Record& obj);  // the same as Base64

void DeserializeInto(Record& record, std::string_view bytes);
std::string BytesOf(std::string_view base64);

template <class T>
Ptr<T> Deserialize(std::string_view bytes) {
    auto record = New<T>();
    DeserializeInto(*record, bytes);
    return record;
}

/// Empty for an empty text.
template <class T>
Ptr<T> DeserializeText(std::string_view base64) {
    return base64.empty() ? nullptr : Deserialize<T>(BytesOf(base64));
}

}  // namespace UtilSerializer
