#include "framework/sdk/LPUtils.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"

using OrderedJson = nlohmann::ordered_json;

static std::string Compact(const OrderedJson& json) {
    return json.dump(-1, ' ', false, OrderedJson::error_handler_t::replace);
}

std::string JSON::ToJson(const Members& members) {
    auto object = OrderedJson::object();
    for (auto& [name, value] : members) {
        OrderedJson& member = object[name];
        std::visit(
            [&]<class T>(const T& held) {
                if constexpr (!std::is_same_v<T, std::monostate>) member = held;
            },
            value);
    }
    return Compact(object);
}

LPText JSON::TextAt(std::string_view json, const char* name) {
    auto object = OrderedJson::parse(json, nullptr, false);
    auto found = object.find(name);
    return found != object.end() && found->is_string() ? LPText(found->get<std::string>()) : LPText();
}

void LPUtils::Log(std::string_view msg) {
    ::Log::Info(msg);
}

void LPUtils::Log(std::string_view msg1, std::string_view jsonString) {
    ::Log::Info(std::string(msg1) + "\n" + ArrangeJSON(jsonString));
}

std::string LPUtils::ArrangeJSON(std::string_view json) {
    constexpr size_t INDENT = 3;
    std::string lines;
    size_t depth = 0;
    auto breakLine = [&] { lines.append("\n").append(depth * INDENT, ' '); };
    for (char c : json) {
        if (c == '}' || c == ']') {
            if (depth > 0) --depth;
            breakLine();
        }
        lines += c;
        if (c == '{' || c == '[') ++depth;
        if (c == '{' || c == '[' || c == ',') breakLine();
    }
    return lines;
}

std::string LPUtils::WithoutSecrets(std::string_view json) {
    auto object = OrderedJson::parse(json, nullptr, false);
    if (!object.is_object()) return {};
    for (const char* secret : {"app_key", "app_secret"})
        if (object.contains(secret)) object[secret] = "***";
    return Compact(object);
}
