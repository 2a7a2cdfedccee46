#pragma once
#include <optional>
#include <string_view>
#include <vector>

/// How a value runs over a time: what eases tweens, tracks of clips, and counters of screens. Without keys it
/// runs straight from 0 to 1.
///
/// Scene files write it as a name (`ease-in`, `ease-out`, `ease-in-out`, `back-out`, `bounce-out` …, or a
/// file of content/curves), or as keys: `0:0 0.4:1.2 1:1`. A key may name its slopes: `0:0:2`,
/// or `0.5:1:0:3` where it breaks; without them the curve runs smoothly through it.
class Curve {
public:
    struct Key {
        float time = 0, value = 0;
        float in = 0, out = 0;  // slope before and after it
    };

    Curve() = default;
    Curve(std::vector<Key> keys);  // in any order

    float Evaluate(float time) const;  // before the first key and after the last one it stands still

    bool IsEmpty() const { return m_keys.empty(); }
    const std::vector<Key>& Keys() const { return m_keys; }

    /// Between two points the whole way in one slope.
    static Curve Line(float fromTime, float fromValue, float toTime, float toValue);
    /// As scene files write it.
    static std::optional<Curve> Parse(std::string_view text);
    /// By its name; an unknown one gives a line in the log, and runs straight.
    static Curve Named(std::string_view name);

private:
    std::vector<Key> m_keys;  // by time
};
