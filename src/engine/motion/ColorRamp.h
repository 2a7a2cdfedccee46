#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"

/// A colour that changes over a time from 0 to 1. Scene files write one colour, `#FFFFFF`, or keys:
/// `0:#FFF0A0 0.6:#FF8000 1:#FF000000`.
class ColorRamp {
public:
    struct Key {
        float time = 0;
        Color color;
    };
    std::vector<Key> keys;  // by time; none: white

    Color Evaluate(float time) const;

    static std::optional<ColorRamp> Parse(std::string_view text);
};
