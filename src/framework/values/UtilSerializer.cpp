/*
 * Writes a record as the name of its kind, a colon and its JSON, and reads that back. Both ways
 * build the prefix with KindOf, so a record only accepts bytes of its own kind.
 */
#include "framework/values/UtilSerializer.h"

#include <stdexcept>

#include "engine/base/Describe.h"
#include "engine/base/RecordJson.h"
#include "engine/base/Utf.h"

namespace UtilSerializer {

static std::string KindOf(const Record& record) {
    return RecordClass::Of(typeid(record)).Name() + ":";
}

std::string ObjectToByteArraySerialize(const Record& obj) {
    return KindOf(obj) + ToJson(obj);
}

std::string ObjectToStringSerialize(const Record& obj) {
    return ToBase64(ObjectToByteArraySerialize(obj));
}

void DeserializeInto(Record& record, std::string_view bytes) {
    std::string kind = KindOf(record);
    // The prefix is checked first, because substr then cuts off exactly its length.
    if (!bytes.starts_with(kind) || !FromJson(record, bytes.substr(kind.size())))
        throw std::invalid_argument("these bytes are no " + kind);
}

std::string BytesOf(std::string_view base64) {
    auto bytes = FromBase64(base64);
    if (!bytes) throw std::invalid_argument("this text is no Base64");
    return *bytes;
}

}  // namespace UtilSerializer
