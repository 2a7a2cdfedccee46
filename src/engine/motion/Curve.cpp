/*
 * Turns texts and points into cubic curves and reads values off them. Parse takes a built-in
 * easing, a file or written keys; written keys go through Smooth, which picks slopes, and explicit
 * slopes then replace those. Eased instead repeats an easing between neighbouring points. Evaluate
 * relies on the keys being sorted by time.
 */
#include "engine/motion/Curve.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Split.h"
#include "engine/motion/KeyText.h"
#include "engine/objects/SceneText.h"

namespace {

using Key = Curve::Key;

/// Each piece of these is a polynomial of the third degree or less, so keys with slopes give it exactly.
const std::pair<std::string_view, std::vector<Key>> EASINGS[] = {
    {"linear", {{0, 0, 1, 1}, {1, 1, 1, 1}}},
    {"ease-in", {{0, 0, 0, 0}, {1, 1, 2, 2}}},
    {"ease-out", {{0, 0, 2, 2}, {1, 1, 0, 0}}},
    {"ease-in-out", {{0, 0, 0, 0}, {1, 1, 0, 0}}},
    {"back-in", {{0, 0, 0, 0}, {1, 1, 4.7f, 4.7f}}},
    {"back-out", {{0, 0, 4.7f, 4.7f}, {1, 1, 0, 0}}},
    {"bounce-out",
     {{0, 0, 0, 0},
      {4 / 11.f, 1, 5.5f, -2.75f},
      {8 / 11.f, 1, 2.75f, -1.375f},
      {10 / 11.f, 1, 1.375f, -0.6875f},
      {1, 1, 0.6875f, 0}}},
};

const std::vector<Key>* FindEasing(std::string_view name) {
    for (auto& [known, keys] : EASINGS)
        if (known == name) return &keys;
    return nullptr;
}

}  // namespace

Curve::Curve(std::vector<Key> keys) : m_keys(std::move(keys)) {
    // Stable, so keys that share a time keep their order and make a jump: Evaluate arrives at the
    // first and leaves from the last.
    std::stable_sort(m_keys.begin(), m_keys.end(),
                     [](const Key& a, const Key& b) { return a.time < b.time; });
}

float Curve::Evaluate(float time) const {
    if (m_keys.empty()) return Clamp01(time);
    // The key found is strictly later than time, so length below is above 0.
    auto next = std::upper_bound(m_keys.begin(), m_keys.end(), time,
                                 [](float t, const Key& key) { return t < key.time; });
    if (next == m_keys.begin()) return next->value;
    if (next == m_keys.end()) return m_keys.back().value;
    const Key &from = *(next - 1), &to = *next;
    float length = to.time - from.time;
    float t = (time - from.time) / length, rest = 1 - t;
    // Cubic Hermite form; slopes are scaled by length because t runs from 0 to 1. For ease-in at
    // 0.5 only the second half counts: 0.25 * (2 * 1 - 0.5 * 1 * 2) = 0.25.
    return rest * rest * ((1 + 2 * t) * from.value + t * length * from.out) +
           t * t * ((3 - 2 * t) * to.value - rest * length * to.in);
}

Curve Curve::Smooth(std::vector<Key> points) {
    Curve curve(std::move(points));
    auto& k = curve.m_keys;
    if (k.size() < 2) return curve;
    auto slope = [&](size_t i) {  // from key i to the next
        float length = k[i + 1].time - k[i].time;
        return length > 0 ? (k[i + 1].value - k[i].value) / length : 0;
    };
    for (size_t i = 0; i < k.size(); ++i) {
        // An end key has one neighbour, so both slopes are the same there. For 0:0 1:1 2:4 the
        // middle key has 1 before and 3 after, which gives 2 * 3 / 4 = 1.5.
        float before = slope(i > 0 ? i - 1 : 0), after = slope(std::min(i, k.size() - 2));
        // The harmonic mean stays between the keys; at a peak it is level.
        k[i].in = k[i].out = before * after > 0 ? 2 * before * after / (before + after) : 0;
    }
    return curve;
}

Curve Curve::Eased(const std::vector<Key>& points, const Curve& easing) {
    if (easing.IsEmpty() || points.size() < 2) return Smooth(points);
    Curve curve;
    auto& keys = curve.m_keys;
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        const Key &from = points[i], &to = points[i + 1];
        float length = to.time - from.time, way = to.value - from.value;
        if (length <= 0) continue;
        // Slopes scale by way / length: ease-in from 0:0 to 2:10 ends with slope 2 * 10 / 2 = 10.
        // Neighbouring pieces each bring their own key at the shared point, so the slope may break
        // there.
        for (const Key& key : easing.m_keys)
            keys.push_back({from.time + key.time * length, from.value + key.value * way,
                            key.in * way / length, key.out * way / length});
    }
    return curve;
}

std::optional<Curve> Curve::Parse(std::string_view text) {
    if (text.find(':') == std::string_view::npos) {
        if (text.empty()) return Curve();
        if (auto* easing = FindEasing(text)) return Curve(*easing);
        auto file = SceneTexts::Read("curves/" + std::string(text));
        const std::string* keys = file ? file->Find("keys") : nullptr;
        // A file must hold keys, not another name, so this recursion goes one level deep.
        return keys && keys->find(':') != std::string::npos ? Parse(*keys) : std::nullopt;
    }
    auto texts = SplitKeys(text);
    if (!texts) return {};
    std::vector<Key> points;
    std::vector<std::array<std::optional<float>, 2>> slopes;
    for (auto& key : *texts) {
        auto numbers = SplitNumbers(key.value, ':');
        if (numbers.empty() || numbers.size() > 3) return {};
        points.push_back({key.time, numbers[0]});
        auto& slope = slopes.emplace_back();
        // A single slope serves both sides, as back() is then numbers[1].
        if (numbers.size() > 1) slope = {numbers[1], numbers.back()};
    }
    Curve curve = Smooth(points);
    // SplitKeys has sorted already and Smooth sorts stably, so index i is the same key in both
    // lists.
    for (size_t i = 0; i < slopes.size(); ++i) {
        if (!slopes[i][0]) continue;
        curve.m_keys[i].in = *slopes[i][0];
        curve.m_keys[i].out = *slopes[i][1];
    }
    return curve;
}

Curve Curve::Named(std::string_view name) {
    auto curve = Parse(name);
    if (!curve) Log::Error("there is no curve " + std::string(name));
    return curve.value_or(Curve());
}
