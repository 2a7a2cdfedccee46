#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

/// What passes between the client and the publisher's SDK: nothing, a flag, a number or a text.
using LPValue = std::variant<std::monostate, bool, int32_t, int64_t, std::string>;
/// A text that may be missing, which is not the same as empty.
using LPText = std::optional<std::string>;
inline LPValue LPValueOf(const LPText& text) {
    return text ? LPValue(*text) : LPValue();
}

namespace JSON {

using Members = std::vector<std::pair<std::string, LPValue>>;
/// One object without blanks, its members in this order.
std::string ToJson(const Members& members);
/// The text under that name in a JSON object; none when there is no such text, or no such object.
LPText TextAt(std::string_view json, const char* name);

}  // namespace JSON

/// The lines of the bridge go straight to the engine's log.
namespace LPUtils {

void Log(std::string_view msg);
void Log(std::string_view msg1, std::string_view jsonString);
/// Each member on a line of its own.
std::string ArrangeJSON(std::string_view json);
/// The properties without the app's key and secret.
std::string WithoutSecrets(std::string_view json);

}  // namespace LPUtils
