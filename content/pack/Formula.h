#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Packing {

/// Computes what a table's rule says: "50 * n ^ 2", "round(hp / 3)", "pick(n, 10, 20, 50)".
///
/// + - * / % ^ and brackets; floor, ceil, round, min, max; pick(i, a, b, …) is the i-th value, the last one
/// for larger i; random(a, b) is a whole number from a to b, the same at each packing.
class Formula {
public:
    /// What a name stands for; none for one that nobody knows.
    using Names = std::function<std::optional<double>(const std::string& name)>;

    /// Throws a std::runtime_error that says what is wrong with it.
    static double Compute(std::string_view text, const Names& names, unsigned seed = 0);

private:
    Formula(std::string_view text, const Names& names, unsigned seed)
        : m_text(text), m_names(names), m_seed(seed) {}
    double Sum();
    double Product();
    double Power();
    double Value();
    double Call(const std::string& name);
    bool Take(char c);

    std::string_view m_text;  // what is still to be read
    const Names& m_names;
    unsigned m_seed;
};

}  // namespace Packing
