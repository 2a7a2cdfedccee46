#pragma once
#include <optional>
#include <string_view>
#include <vector>

/// How a value runs over a time: what eases tweens, tracks of clips, and counters of screens. Without keys it
/// runs straight from 0 to 1.
///
/// Scene files write a name (linear, ease-in, ease-out, ease-in-out, back-in, back-out, bounce-out, or a file
/// of content/curves), or keys: `0:0 0.4:1.2 1:1`. A key may have a slope, `0:0:2`, or two where it breaks,
/// `0.5:1:2:-2`.
class Curve {
public:
    struct Key {
        float time = 0, value = 0;
        float in = 0, out = 0;  // slope before and after it
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys);  // in any order

    /// Before the first key and after the last one it stands still.
    float Evaluate(float time) const;

    bool IsEmpty() const { return m_keys.empty(); }
    const std::vector<Key>& Keys() const { return m_keys; }

    /// Through these points without swinging beyond them, whatever slopes they have.
    static Curve Smooth(std::vector<Key> points);
    /// From point to point, each time eased like this.
    static Curve Eased(const std::vector<Key>& points, const Curve& easing);
    /// As scene files write it.
    static std::optional<Curve> Parse(std::string_view text);
    /// By its name; an unknown one gives a line in the log and an empty curve.
    static Curve Named(std::string_view name);

private:
    std::vector<Key> m_keys;  // by time
};
