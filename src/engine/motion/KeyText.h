#pragma once
#include <optional>
#include <string_view>
#include <vector>

struct SceneElement;

/// One key as scene files write it: `0.4:1,0,2`.
struct KeyText {
    float time = 0;
    std::string_view value;
};

/// `0:a 0.4:b 1:c`, by time. None when a time is missing or no number, or when there is no key at all.
std::optional<std::vector<KeyText>> SplitKeys(std::string_view text);

/// An attribute of an element; `fallback` when it has none. What is no number gives a line in the log.
std::string_view TextOf(const SceneElement& element, std::string_view name, std::string_view fallback = {});
float NumberOf(const SceneElement& element, std::string_view name, float fallback = 0);
