/*
 * Gives the colour of a ramp at a moment by blending the two keys around it; before the first and
 * after the last key the colour stands still.
 */
#include "engine/motion/ColorRamp.h"

#include "engine/motion/KeyText.h"

Color ColorRamp::Evaluate(float time) const {
    if (keys.empty()) return {};
    size_t next = 0;
    while (next < keys.size() && keys[next].time <= time) ++next;
    if (next == 0) return keys.front().color;
    if (next == keys.size()) return keys.back().color;
    // to.time is later than time and from.time is not, so the divisor is above 0 even where two
    // keys share a time.
    const Key &from = keys[next - 1], &to = keys[next];
    return Color::Between(from.color, to.color, (time - from.time) / (to.time - from.time));
}

std::optional<ColorRamp> ColorRamp::Parse(std::string_view text) {
    if (auto plain = Color::Parse(text)) return ColorRamp{{{0, *plain}}};
    auto texts = SplitKeys(text);
    if (!texts) return {};
    ColorRamp ramp;
    for (auto& key : *texts) {
        auto color = Color::Parse(key.value);
        if (!color) return {};
        ramp.keys.push_back({key.time, *color});
    }
    return ramp;
}
