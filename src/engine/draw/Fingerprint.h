#pragma once
// Only for the .cpp files of this folder.
#include <string_view>
#include <vector>

/// A number that stands for all the values that were added, in their order. Values have no padding.
class Fingerprint {
public:
    template <class... T>
    void Add(const T&... values) {
        (AddBytes(&values, sizeof values), ...);
    }
    template <class T>
    void AddAll(const std::vector<T>& values) {
        AddBytes(values.data(), values.size() * sizeof(T));
    }
    void AddBytes(const void* bytes, size_t size) {
        m_sum =
            m_sum * 1099511628211u + std::hash<std::string_view>()({static_cast<const char*>(bytes), size});
    }
    size_t Sum() const { return m_sum; }

private:
    size_t m_sum = 1;
};
