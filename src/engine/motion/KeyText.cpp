/*
 * Cuts key texts into times and values and reads attributes with a fallback. The values are views
 * into the caller's text, which must outlive them.
 */
#include "engine/motion/KeyText.h"

#include "engine/base/Numbers.h"
#include "engine/base/Split.h"
#include "engine/objects/SceneText.h"

std::optional<std::vector<KeyText>> SplitKeys(std::string_view text) {
    std::vector<KeyText> keys;
    for (auto part : Split(text, ' ')) {
        if (part.empty()) continue;
        size_t colon = part.find(':');
        // Without a colon this takes the whole part, and the next line rejects it. Only the first
        // colon splits: 0.5:1:2 has the value 1:2.
        auto time = ParseFloat(part.substr(0, colon));
        if (!time || colon == std::string_view::npos) return {};
        keys.push_back({*time, part.substr(colon + 1)});
    }
    if (keys.empty()) return {};
    std::stable_sort(keys.begin(), keys.end(), [](auto& a, auto& b) { return a.time < b.time; });
    return keys;
}

std::string_view TextOf(const SceneElement& element, std::string_view name, std::string_view fallback) {
    auto* text = element.Find(name);
    return text ? *text : fallback;
}

float NumberOf(const SceneElement& element, std::string_view name, float fallback) {
    auto* text = element.Find(name);
    auto number = text ? ParseFloat(*text) : fallback;
    // A missing attribute passes silently; only unreadable text is reported.
    if (!number) element.Complain(std::string(name) + " is no number");
    return number.value_or(fallback);
}
