/*
 * Computes powers with pairs of doubles, using basic arithmetic, square roots and exact scaling by
 * powers of two instead of the library's `pow`, whose last bits differ between systems. `Pow`
 * settles zeros, infinities, NaN and signs, and `PositivePow` does the rest by squaring and by
 * taking roots. The parsers share one template around `from_chars`, which ignores the locale.
 */
#include "engine/base/Numbers.h"

#include <algorithm>
#include <charconv>

namespace {

/// A number of about 106 bits: the sum of two doubles, the second too small to show in the first.
struct Wide {
    double high = 0;
    double low = 0;
};

// `low` catches what the addition rounds away, provided `large` is not the smaller in size. 2^53 +
// 1 gives high 2^53 and low 1. Regrouping the terms would lose it.
Wide Sum(double large, double small) {
    double high = large + small;
    return {high, small - (high - large)};
}

/// a * b without rounding. For numbers near 1, so that nothing overflows.
Wide Product(double a, double b) {
    auto split = [](double x) {
        double t = x * 134217729.0;  // 2^27 + 1: leaves 26 bits in the upper half
        double high = t - (t - x);
        return Wide{high, x - high};
    };
    Wide p = split(a), q = split(b);
    double high = a * b;
    return {high, ((p.high * q.high - high) + p.high * q.low + p.low * q.high) + p.low * q.low};
}

// The product of both low parts is left out: it lies below the precision of the pair.
Wide Multiply(Wide a, Wide b) {
    Wide p = Product(a.high, b.high);
    return Sum(p.high, p.low + (a.high * b.low + a.low * b.high));
}

// One Newton step: what the square of the rounded root misses of `a`, divided by twice the root,
// becomes the low part.
Wide Root(Wide a) {
    double root = std::sqrt(a.high);  // exactly rounded everywhere
    Wide square = Product(root, root);
    return Sum(root, ((a.high - square.high) - square.low + a.low) / (2 * root));
}

Wide Inverse(Wide a) {
    double inverse = 1 / a.high;
    Wide one = Product(inverse, a.high);
    return Sum(inverse, inverse * ((1 - one.high) - one.low - inverse * a.low));
}

/// A positive number as mantissa * 2^exponent, the mantissa in [1, 2).
struct Scaled {
    Wide mantissa{1, 0};
    int64_t exponent = 0;

    void operator*=(const Scaled& other) {
        mantissa = Multiply(mantissa, other.mantissa);
        exponent += other.exponent;
        // Two mantissas below 2 multiply to less than 4, so one halving is enough.
        if (mantissa.high >= 2) {
            mantissa = {mantissa.high / 2, mantissa.low / 2};
            ++exponent;
        }
        // Squaring doubles the exponent each time; without the limit, 64 rounds would overflow it.
        exponent = std::clamp<int64_t>(exponent, -100000, 100000);  // far outside a double already
    }
};

double PositivePow(double base, double exponent) {
    int power = 0;
    // `frexp` gives a mantissa in [0.5, 1), hence the doubling and `power - 1`: 10 is 0.625 * 2^4
    // and becomes 1.25 * 2^3.
    double mantissa = std::frexp(base, &power) * 2;
    Scaled result, factor{{mantissa, 0}, power - 1};

    double size = std::fabs(exponent);
    double whole = std::floor(size);
    double rest = size - whole;
    Scaled square = factor;
    // One round for each binary digit: exponent 5 is 101, so base^1 and base^4 are multiplied in.
    // Capping at 2^63 changes nothing, since even 1 - 2^-53 to that power is about e^-1024, far
    // below the smallest double.
    for (uint64_t bits = whole < 0x1p63 ? static_cast<uint64_t>(whole) : uint64_t{1} << 63; bits;
         bits >>= 1) {
        if (bits & 1) result *= square;
        square *= square;
    }

    // base^0.5, base^0.25 …: one root for each binary digit behind the point.
    while (rest > 0 && !(factor.exponent == 0 && factor.mantissa.high == 1 && factor.mantissa.low == 0)) {
        // An odd exponent lends a 2 to the mantissa, so that it halves evenly. For 9^0.5, 1.125 *
        // 2^3 becomes 2.25 * 2^2, and its root is 1.5 * 2^1, which is 3.
        if (factor.exponent & 1) {
            factor.mantissa = {factor.mantissa.high * 2, factor.mantissa.low * 2};
            --factor.exponent;
        }
        factor.mantissa = Root(factor.mantissa);
        factor.exponent /= 2;
        rest *= 2;
        if (rest >= 1) {
            result *= factor;
            rest -= 1;
        }
    }

    if (exponent < 0) {
        result.mantissa = Inverse(result.mantissa);
        result.exponent = -result.exponent;
    }
    return std::ldexp(result.mantissa.high, static_cast<int>(result.exponent));
}

template <class Number>
std::optional<Number> Parse(std::string_view text) {
    auto blank = [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); };
    while (!text.empty() && blank(text.front())) text.remove_prefix(1);
    while (!text.empty() && blank(text.back())) text.remove_suffix(1);
    // `from_chars` knows no plus. One before a minus stays, so that "+-5" fails.
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number;
}

}  // namespace

double Pow(double base, double exponent) {
    // Stands before the test for NaN: NaN to the power 0 and 1 to the power NaN are both 1.
    if (exponent == 0 || base == 1) return 1;
    if (std::isnan(base) || std::isnan(exponent)) return std::numeric_limits<double>::quiet_NaN();
    constexpr double infinity = std::numeric_limits<double>::infinity();
    double size = std::fabs(base);
    if (std::isinf(exponent)) {
        if (size == 1) return 1;
        return (size > 1) == (exponent > 0) ? infinity : 0;
    }
    bool whole = std::floor(exponent) == exponent;
    // From 2^53 on every double is even.
    bool odd = whole && std::fabs(exponent) < 0x1p53 && std::fmod(exponent, 2) != 0;
    if (std::signbit(base) && size > 0 && !std::isinf(base) && !whole)
        return std::numeric_limits<double>::quiet_NaN();
    double result = 0;
    // Zero to a positive power and infinity to a negative one give 0, the other two pairs
    // infinity.
    if (size == 0 || std::isinf(size))
        result = (size == 0) == (exponent > 0) ? 0 : infinity;
    else
        result = PositivePow(size, exponent);
    return odd && std::signbit(base) ? -result : result;
}

float Pow(float base, float exponent) {
    return static_cast<float>(Pow(static_cast<double>(base), static_cast<double>(exponent)));
}

std::optional<int> ParseInt(std::string_view text) {
    return Parse<int>(text);
}
std::optional<int64_t> ParseInt64(std::string_view text) {
    return Parse<int64_t>(text);
}
std::optional<float> ParseFloat(std::string_view text) {
    // `from_chars` also accepts "inf" and "nan", which are turned away here.
    auto number = Parse<float>(text);
    return number && std::isfinite(*number) ? number : std::nullopt;
}
