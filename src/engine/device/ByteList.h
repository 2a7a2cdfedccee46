#pragma once
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <type_traits>
#include <vector>

/// Reads and writes the small lists of records inside a bundle: the catalogue, figures, sounds.
/// A record names its fields once, in `void Fields(auto& list, Record& record) { list(record.a, record.b);
/// }`, and that serves both directions.
class ByteListReader {
public:
    explicit ByteListReader(std::span<const std::byte> bytes) : m_rest(bytes) {}

    template <class... Values>
    void operator()(Values&... values) {
        (Read(values), ...);
    }

    /// True when everything was there and nothing is left over.
    bool IsWhole() const { return !m_isShort && m_rest.empty(); }

private:
    const std::byte* Take(std::size_t length) {
        m_isShort |= length > m_rest.size();
        if (m_isShort) return nullptr;
        auto taken = m_rest.data();
        m_rest = m_rest.subspan(length);
        return taken;
    }
    template <class T>
    void Read(T& value) {
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
            if (auto bytes = Take(sizeof value)) std::memcpy(&value, bytes, sizeof value);
        } else {
            Fields(*this, value);
        }
    }
    void Read(bool& value) {  // a damaged file may hold any byte, a bool may not
        unsigned char byte = 0;
        Read(byte);
        value = byte != 0;
    }
    void Read(std::string& text) {
        std::uint32_t length = 0;
        Read(length);
        if (auto bytes = Take(length)) text.assign(reinterpret_cast<const char*>(bytes), length);
    }
    template <class T>
    void Read(std::vector<T>& list) {
        std::uint32_t count = 0;
        Read(count);
        while (count-- > 0 && !m_isShort) Read(list.emplace_back());  // a wrong count ends with the bytes
    }

    std::span<const std::byte> m_rest;
    bool m_isShort = false;
};

class ByteListWriter {
public:
    template <class... Values>
    void operator()(Values&... values) {
        (Write(values), ...);
    }

    std::vector<std::byte> bytes;

private:
    template <class T>
    void Write(T& value) {
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
            auto first = reinterpret_cast<const std::byte*>(&value);
            bytes.insert(bytes.end(), first, first + sizeof value);
        } else {
            Fields(*this, value);
        }
    }
    void Write(std::string& text) {
        auto length = static_cast<std::uint32_t>(text.size());
        Write(length);
        for (char& c : text) Write(c);
    }
    template <class T>
    void Write(std::vector<T>& list) {
        auto count = static_cast<std::uint32_t>(list.size());
        Write(count);
        for (T& item : list) Write(item);
    }
};
