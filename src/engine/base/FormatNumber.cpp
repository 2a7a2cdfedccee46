/*
 * Writes a value as text by a spec, doing all rounding on decimal digits instead of binary
 * fractions. `AppendValue` settles texts, bools and non-finite numbers at once and turns other
 * numbers into a `Decimal`. A letter with an optional count then leads to `Fixed`, `General` or
 * the digit loops; other specs go to `Custom`, which picks a `Section` by sign, lets it scale and
 * round, and has it write the result. Rounding comes before the sign and the digits are read,
 * since it can change both.
 */
#include "engine/base/FormatNumber.h"

#include <charconv>
#include <cmath>
#include <cstring>
#include <vector>

namespace {

constexpr int MOST_DIGITS = 99;  // a spec may ask for so many

bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}

/// 0.DIGITS * 10^point, without zeros at either end. Zero has no digits.
struct Decimal {
    bool negative = false;
    std::string digits;
    // 1234.5 is "12345" with point 4; 0.05 is "5" with point -1.
    int point = 0;

    // Zeros at the end carry no value, but each one taken from the front moves the point down by
    // one. Zero also loses its sign, so that -0.001 rounded to two decimals shows no minus.
    void Trim() {
        while (!digits.empty() && digits.back() == '0') digits.pop_back();
        size_t zeros = std::min(digits.find_first_not_of('0'), digits.size());
        digits.erase(0, zeros);
        point = digits.empty() ? 0 : point - static_cast<int>(zeros);
        if (digits.empty()) negative = false;
    }

    /// Keeps so many digits behind the point; a half goes away from zero.
    void Round(int decimals) {
        // How many digits stay. It is negative when the number is too small to reach even the
        // first dropped digit, and then the result is zero.
        int keep = point + decimals;
        if (keep >= static_cast<int>(digits.size())) return;
        bool up = keep >= 0 && digits[keep] >= '5';
        digits.resize(std::max(keep, 0));
        // The extra 0 in front gives the carry a place to stop: 999.5 without decimals goes from
        // "999" to "0999" to "1000", which `Trim` makes "1" with point 4.
        if (up) {
            digits.insert(digits.begin(), '0');
            ++point;
            size_t last = digits.size() - 1;
            while (digits[last] == '9') digits[last--] = '0';
            ++digits[last];
        }
        Trim();
    }

    // Digits before the point, with the trimmed zeros put back: "12" with point 4 gives 1200.
    // Below 1 there are none, so callers that want a 0 there ask for at least one.
    std::string Whole(int atLeast = 0) const {
        std::string whole = digits.substr(0, std::max(point, 0));
        whole.resize(std::max(point, 0), '0');
        if (static_cast<int>(whole.size()) < atLeast) whole.insert(0, atLeast - whole.size(), '0');
        return whole;
    }

    // Digits behind the point, including zeros that `point` stands for: "5" with point -1 gives
    // 05. Empty for a whole number.
    std::string Decimals() const {
        return std::string(std::max(-point, 0), '0') +
               digits.substr(std::min<size_t>(std::max(point, 0), digits.size()));
    }
};

Decimal FromDigits(std::string digits, bool negative) {
    Decimal decimal{negative, std::move(digits)};
    decimal.point = static_cast<int>(decimal.digits.size());
    decimal.Trim();
    return decimal;
}

// Takes the shortest digits that read back as the same `Number`, so the type matters: 0.1 as a
// float gives 1, but widened to double it would give a long tail. Expects a finite number, as the
// search for the e needs one.
template <class Number>
Decimal FromFloating(Number number) {
    char text[64];
    auto end = std::to_chars(text, text + sizeof text, std::fabs(number), std::chars_format::scientific).ptr;
    char* e = std::find(text, end, 'e');
    Decimal decimal{std::signbit(number)};
    for (char* c = text; c < e; ++c)
        if (IsDigit(*c)) decimal.digits += *c;
    int power = 0;
    // from_chars accepts a minus but no plus, hence the step over it.
    std::from_chars(e[1] == '+' ? e + 2 : e + 1, end, power);
    // Scientific form has one digit before its point, this form none: 1.2345e+03 becomes point 4.
    decimal.point = power + 1;
    decimal.Trim();
    return decimal;
}

std::string Grouped(const std::string& whole) {
    std::string text;
    for (size_t i = 0; i < whole.size(); ++i) {
        // Counts from the right: in 1234567 a comma goes where 6 and 3 digits are left.
        if (i > 0 && (whole.size() - i) % 3 == 0) text += ',';
        text += whole[i];
    }
    return text;
}

// By value, since it rounds its own copy. `Round` leaves at most `decimals` digits behind the
// point, so the resize below just adds zeros.
std::string Fixed(Decimal decimal, int decimals, bool grouped) {
    decimal.Round(decimals);
    std::string whole = decimal.Whole(1), rest = decimal.Decimals();
    rest.resize(decimals, '0');
    return (decimal.negative ? "-" : "") + (grouped ? Grouped(whole) : whole) +
           (decimals > 0 ? "." + rest : "");
}

// `mostDigits` counts significant digits, and 0 means all of them. 1234 with 3 is rounded to tens
// and comes out as 1.23E+03.
std::string General(Decimal decimal, int mostDigits) {
    if (mostDigits > 0) decimal.Round(mostDigits - decimal.point);
    std::string sign = decimal.negative ? "-" : "";
    int power = decimal.point - 1;
    // Small exponents are written out: 0.00001 stays plain, 0.000001 becomes 1E-06. Zero must take
    // this way too, as the code below reads a first digit.
    if (decimal.digits.empty() || (power >= -5 && power < (mostDigits > 0 ? mostDigits : 20))) {
        std::string rest = decimal.Decimals();
        return sign + decimal.Whole(1) + (rest.empty() ? "" : "." + rest);
    }
    std::string rest = decimal.digits.substr(1), exponent = std::to_string(std::abs(power));
    return sign + decimal.digits[0] + (rest.empty() ? "" : "." + rest) + (power < 0 ? "E-" : "E+") +
           (exponent.size() < 2 ? "0" : "") + exponent;
}

/// One section of a custom spec: literal characters, with places for digits between them.
class Section {
public:
    explicit Section(std::string_view spec) {
        int commas = 0;  // since the last place for a digit
        for (size_t i = 0; i < spec.size(); ++i) {
            char c = spec[i];
            if (c == '0' || c == '#') {
                // A comma between two places turns on grouping. Commas that no further place
                // follows before the point or the end divide by 1000 each, so "0,," shows 1234567
                // as 1.
                if (commas > 0 && !m_hasPoint && !m_whole.empty()) m_isGrouped = true;
                commas = 0;
                (m_hasPoint ? m_decimals : m_whole) += c;
                m_pieces.push_back({PLACE, c});
            } else if (c == '.') {
                if (!m_hasPoint) {
                    m_power -= 3 * commas;
                    m_pieces.push_back({POINT, c});
                }
                m_hasPoint = true;
                commas = 0;
            } else if (c == ',') {
                if (!m_hasPoint && !m_whole.empty()) ++commas;
            } else if (c == '\'' || c == '"') {
                for (++i; i < spec.size() && spec[i] != c; ++i) m_pieces.push_back({LITERAL, spec[i]});
            } else {
                // Tested before the backslash is resolved, so an escaped percent sign is written
                // without multiplying by 100.
                if (c == '%') m_power += 2;
                if (c == '\\' && i + 1 < spec.size()) c = spec[++i];
                m_pieces.push_back({LITERAL, c});
            }
        }
        m_power -= 3 * commas;
    }

    /// The number as this section shows it.
    Decimal Rounded(Decimal decimal) const {
        // Zero has to keep point 0, or `Whole` would write a 0 for each step of the scale.
        if (!decimal.digits.empty()) decimal.point += m_power;
        decimal.Round(static_cast<int>(m_decimals.size()));
        return decimal;
    }

    std::string Write(const Decimal& rounded) const {
        // From the first 0 on, each place before the point must show a digit: "#,##0" asks for
        // one, "0##" for three. Behind the point it is the places up to the last 0.
        size_t firstZero = std::min(m_whole.find('0'), m_whole.size());
        std::string whole = rounded.Whole(static_cast<int>(m_whole.size() - firstZero));
        std::string decimals = rounded.Decimals();
        size_t lastZero = m_decimals.rfind('0');
        if (lastZero != std::string::npos && decimals.size() <= lastZero) decimals.resize(lastZero + 1, '0');

        std::string text;
        size_t done = 0;  // digits of `whole`
        // Writes digits until `left` remain for the places still to come. With "##-##", 12345 has
        // one digit too many, so the first place writes 12 and the result is 123-45.
        auto writeWhole = [&](size_t left) {
            for (; done + left < whole.size(); ++done) {
                if (m_isGrouped && done > 0 && (whole.size() - done) % 3 == 0) text += ',';
                text += whole[done];
            }
        };
        size_t place = 0;
        for (auto [kind, c] : m_pieces) {
            if (kind == LITERAL) {
                text += c;
            } else if (kind == POINT) {
                // Needed for a spec such as ".00", which has no place that could have written the
                // whole digits.
                writeWhole(0);
                if (!decimals.empty()) text += '.';
            } else if (place < m_whole.size()) {
                writeWhole(m_whole.size() - ++place);  // the first place takes all digits that have none
            } else if (size_t i = place++ - m_whole.size(); i < decimals.size()) {
                text += decimals[i];
            }
        }
        return text;
    }

private:
    enum Kind { LITERAL, PLACE, POINT };
    struct Piece {
        Kind kind;
        char c;
    };
    std::vector<Piece> m_pieces;
    std::string m_whole, m_decimals;  // the places before and behind the point
    int m_power = 0;                  // from percent signs, and commas before the point
    bool m_hasPoint = false, m_isGrouped = false;
};

// Cuts at semicolons outside quotes and not behind a backslash. The views point into `spec`, and
// there is at least one, even for an empty spec.
std::vector<std::string_view> Sections(std::string_view spec) {
    std::vector<std::string_view> sections;
    size_t start = 0;
    char quote = 0;
    for (size_t i = 0; i < spec.size(); ++i) {
        char c = spec[i];
        if (c == '\\') {
            ++i;
        } else if (quote) {
            if (c == quote) quote = 0;
        } else if (c == '\'' || c == '"') {
            quote = c;
        } else if (c == ';') {
            sections.push_back(spec.substr(start, i - start));
            start = i + 1;
        }
    }
    sections.push_back(spec.substr(start));
    return sections;
}

/// Sections are for positive numbers, negative ones, and zero; one that is missing or empty leaves it to the
/// first.
std::string Custom(const Decimal& decimal, std::string_view spec) {
    auto sections = Sections(spec);
    auto choose = [&](size_t wanted) {
        return wanted < sections.size() && !sections[wanted].empty() ? wanted : 0;
    };
    size_t chosen = choose(decimal.digits.empty() ? 2 : decimal.negative ? 1 : 0);
    Section section(sections[chosen]);
    Decimal rounded = section.Rounded(decimal);
    // A number can become zero by rounding: -0.4 with "0;(0);none" is first sent to the brackets,
    // then shown as none.
    if (rounded.digits.empty() && !decimal.digits.empty()) section = Section(sections[chosen = choose(2)]);
    // A section for negative numbers brings its own sign, so -5 with "0;(0)" is (5). The first
    // section gets a minus ahead of its literals too: "$0" gives -$5.
    return (rounded.negative && chosen == 0 ? "-" : "") + section.Write(rounded);
}

}  // namespace

// Returns false when the spec doesn't suit the value, and has then added nothing to `text`. Texts
// and bools ignore the spec.
bool AppendValue(std::string& text, const FormatValue& value, std::string_view spec) {
    if (value.m_kind == FormatValue::TEXT) {
        text += value.m_text;
        return true;
    }
    if (value.m_kind == FormatValue::BOOL) {
        text += value.m_bits ? "True" : "False";
        return true;
    }

    bool isWhole = value.m_kind == FormatValue::SIGNED || value.m_kind == FormatValue::UNSIGNED;
    // Must come before `FromFloating`, since infinity and NaN have no digits or exponent to read.
    if (!isWhole && !std::isfinite(value.m_number)) {
        text += std::isnan(value.m_number) ? "NaN" : value.m_number < 0 ? "-Infinity" : "Infinity";
        return true;
    }
    bool isNegative = value.m_kind == FormatValue::SIGNED && static_cast<int64_t>(value.m_bits) < 0;
    Decimal decimal = isWhole
                          ? FromDigits(std::to_string(isNegative ? -value.m_bits : value.m_bits), isNegative)
                      : value.m_kind == FormatValue::FLOAT ? FromFloating(static_cast<float>(value.m_number))
                                                           : FromFloating(value.m_number);

    // "D3" is a letter with a count; "#,0" or a letter followed by anything but digits is a custom
    // spec.
    bool isStandard = !spec.empty() && std::isalpha(static_cast<unsigned char>(spec[0])) &&
                      std::all_of(spec.begin() + 1, spec.end(), IsDigit);
    if (!isStandard) {
        text += spec.empty() ? General(decimal, 0) : Custom(decimal, spec);
        return true;
    }
    // Stays -1 when no count is given, so that "F0" can differ from "F", which means two decimals.
    int count = -1;
    if (spec.size() > 1) {
        auto [end, error] = std::from_chars(spec.data() + 1, spec.data() + spec.size(), count);
        if (error != std::errc() || count > MOST_DIGITS) return false;
    }
    // Clearing this bit makes a letter upper-case; X alone looks at the original case again.
    switch (spec[0] & ~0x20) {
        case 'D':
            if (!isWhole) return false;
            // The minus doesn't count as a digit: -7 with D3 is -007.
            text += (isNegative ? "-" : "") + decimal.Whole(std::max(count, 1));
            return true;
        case 'X': {
            if (!isWhole) return false;
            uint64_t bits =
                value.m_size < 8 ? value.m_bits & ((uint64_t{1} << value.m_size * 8) - 1) : value.m_bits;
            std::string digits;
            // Runs until the bits are used up and the count is met: 255 with X4 is 00FF, and 0
            // still gets one digit.
            for (; bits || static_cast<int>(digits.size()) < std::max(count, 1); bits >>= 4)
                digits.insert(digits.begin(),
                              (spec[0] == 'x' ? "0123456789abcdef" : "0123456789ABCDEF")[bits & 15]);
            text += digits;
            return true;
        }
        case 'N':
            text += Fixed(decimal, count < 0 ? 2 : count, true);
            return true;
        case 'F':
            text += Fixed(decimal, count < 0 ? 2 : count, false);
            return true;
        case 'G':
            text += General(decimal, std::max(count, 0));
            return true;
        case 'P':
            decimal.point += 2;
            text += Fixed(decimal, count < 0 ? 2 : count, true) + "%";
            return true;
    }
    return false;
}

// A spec that doesn't suit the value comes back as the text itself.
std::string FormatNumber(const FormatValue& value, std::string_view spec) {
    std::string text;
    return AppendValue(text, value, spec) ? text : std::string(spec);
}
