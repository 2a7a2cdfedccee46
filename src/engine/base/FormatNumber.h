#pragma once
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

/// One value to be written into a text. It refers to a text and does not keep it: only for the length of a
/// call.
class FormatValue {
public:
    enum Kind { BOOL, SIGNED, UNSIGNED, FLOAT, DOUBLE, TEXT };

    template <std::same_as<bool> T>  // and no pointers
    FormatValue(T value) : m_kind(BOOL), m_bits(value) {}
    template <std::integral T>
        requires(!std::same_as<T, char> && !std::same_as<T, bool>)
    FormatValue(T value)
        : m_kind(std::is_signed_v<T> ? SIGNED : UNSIGNED),
          m_size(sizeof(T)),
          m_bits(static_cast<uint64_t>(value)) {}
    FormatValue(float value) : m_kind(FLOAT), m_number(value) {}
    FormatValue(double value) : m_kind(DOUBLE), m_number(value) {}
    FormatValue(std::string_view value) : m_kind(TEXT), m_text(value) {}
    FormatValue(const std::string& value) : FormatValue(std::string_view(value)) {}
    FormatValue(const char* value) : FormatValue(std::string_view(value ? value : "")) {}

private:
    friend bool AppendValue(std::string& text, const FormatValue& value, std::string_view spec);

    Kind m_kind;
    uint8_t m_size = 0;   // whole numbers: bytes, for hexadecimal digits
    uint64_t m_bits = 0;  // whole numbers and bools
    double m_number = 0;
    std::string_view m_text;
};

/// Appends the value, written by `spec`, as `FormatNumber` does. False, and nothing is added, when that is no
/// spec.
bool AppendValue(std::string& text, const FormatValue& value, std::string_view spec);

/// A number written by a standard spec (D, N, F, P, X, G with a count of digits) or a custom one ("#,0.00",
/// "+#;-#;0"); without one, in its shortest form. English signs everywhere. A spec that does not fit comes
/// back as it stands.
///
/// Floating numbers are taken as the shortest decimal that means them, and halves go away from zero: 12.25
/// with one decimal is 12.3. Where a screen wants halves to even, it rounds first.
std::string FormatNumber(const FormatValue& value, std::string_view spec = {});
