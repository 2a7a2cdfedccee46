#pragma once
#include <functional>
#include <type_traits>
#include <utility>
#include <vector>

/// The places 0 … count - 1 in sorted order; `less` compares two places.
std::vector<int> TolerantOrder(int count, const std::function<bool(int, int)>& less);

/// Sorts and leaves equal items in their order. A comparison that contradicts itself gives some order and
/// loses nothing; one that throws leaves the list as it was.
template <class T, class Less>
void TolerantSort(std::vector<T>& items, Less less) {
    static_assert(std::is_same_v<std::invoke_result_t<Less&, const T&, const T&>, bool>,
                  "a comparison answers whether the first comes before the second");
    auto order = TolerantOrder(static_cast<int>(items.size()), [&](int a, int b) {
        return less(std::as_const(items)[a], std::as_const(items)[b]);
    });
    std::vector<T> sorted;
    sorted.reserve(items.size());
    for (int place : order) sorted.push_back(std::move(items[place]));
    items = std::move(sorted);
}

template <class T>
void TolerantSort(std::vector<T>& items) {
    TolerantSort(items, std::less<T>());
}
