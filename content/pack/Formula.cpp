/*
 * Evaluates a rule while reading it, with no tree in between. Compute starts at Sum, and each
 * level calls the one that binds tighter: Sum, Product, Power, Value. Value goes back to Sum for a
 * bracket, and so does Call for each argument. They all eat from the front of m_text, so the order
 * of the calls is the order of the text.
 */
#include "content/pack/Formula.h"

#include <cctype>
#include <charconv>
#include <cmath>
#include <random>
#include <stdexcept>
#include <vector>

namespace Packing {

double Formula::Compute(std::string_view text, const Names& names, unsigned seed) {
    Formula formula(text, names, seed);
    double result = formula.Sum();
    // Sum stops quietly at whatever it cannot use, so the rest is checked here: "2 3" leaves "3".
    if (!formula.Take('\0')) throw std::runtime_error("'" + std::string(formula.m_text) + "' cannot follow");
    // A division by zero throws nothing on its way; the infinity or NaN is caught here.
    if (!std::isfinite(result)) throw std::runtime_error("that is no number");
    return result;
}

/// Passes over the next character when it is `c`; '\0' is the end.
bool Formula::Take(char c) {
    while (!m_text.empty() && m_text[0] == ' ') m_text.remove_prefix(1);
    if (c == '\0') return m_text.empty();
    if (m_text.empty() || m_text[0] != c) return false;
    m_text.remove_prefix(1);
    return true;
}

double Formula::Sum() {
    double sum = Product();
    while (true) {
        if (Take('+'))
            sum += Product();
        else if (Take('-'))
            sum -= Product();
        else
            return sum;
    }
}

double Formula::Product() {
    double product = Power();
    while (true) {
        if (Take('*'))
            product *= Power();
        else if (Take('/'))
            product /= Power();
        else if (Take('%'))
            product = std::fmod(product, Power());
        else
            return product;
    }
}

double Formula::Power() {
    // The sign is taken before the power, so -2 ^ 2 is -4. Recursion on the right makes 2 ^ 3 ^ 2
    // = 2 ^ 9 = 512 and allows 2 ^ -1.
    if (Take('-')) return -Power();
    double base = Value();
    return Take('^') ? std::pow(base, Power()) : base;
}

double Formula::Value() {
    if (Take('(')) {
        double value = Sum();
        if (!Take(')')) throw std::runtime_error("a bracket is not closed");
        return value;
    }
    double number = 0;
    auto [end, error] = std::from_chars(m_text.data(), m_text.data() + m_text.size(), number);
    if (error == std::errc()) {
        m_text.remove_prefix(static_cast<size_t>(end - m_text.data()));
        return number;
    }
    size_t length = 0;
    while (length < m_text.size() && (std::isalnum(m_text[length]) || m_text[length] == '_')) ++length;
    std::string name(m_text.substr(0, length));
    m_text.remove_prefix(length);
    if (name.empty()) throw std::runtime_error("a value is missing");
    if (Take('(')) return Call(name);
    if (auto value = m_names(name)) return *value;
    throw std::runtime_error("nobody knows '" + name + "'");
}

double Formula::Call(const std::string& name) {
    std::vector<double> values;
    do values.push_back(Sum());
    while (Take(','));
    if (!Take(')')) throw std::runtime_error("a bracket is not closed");

    if (values.size() == 1) {
        if (name == "floor") return std::floor(values[0]);
        if (name == "ceil") return std::ceil(values[0]);
        if (name == "round") return std::round(values[0]);
    } else if (name == "pick") {
        // values[0] is the index. In pick(n, 10, 20, 50) `last` is 3: n = 0 gives 10, 2.9 gives
        // 20, 7 gives 50.
        auto last = static_cast<double>(values.size() - 1);
        return values[static_cast<size_t>(std::min(std::max(values[0], 1.0), last))];
    } else if (values.size() == 2) {
        if (name == "min") return std::min(values[0], values[1]);
        if (name == "max") return std::max(values[0], values[1]);
        if (name == "random") {
            std::mt19937 random(m_seed);  // unlike simpler ones it mixes neighbouring seeds well
            // random(3, 6) adds a remainder of 0 to 3 to the 3. With b below a the span is 1,
            // which gives a. Each call starts again from m_seed, so equal calls in one rule give
            // equal numbers.
            return values[0] + random() % static_cast<unsigned>(std::max(values[1] - values[0] + 1, 1.0));
        }
    }
    throw std::runtime_error("nobody knows " + name + " with " + std::to_string(values.size()) + " values");
}

}  // namespace Packing
