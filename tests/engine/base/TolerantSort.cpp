/*
 * Checks a sort that keeps equal items in order and withstands comparisons that make no sense: no
 * item may be lost or doubled, and an exception leaves the list as it was.
 */
#include "engine/base/TolerantSort.h"

#include <gtest/gtest.h>

#include <memory>
#include <random>
#include <stdexcept>

TEST(TolerantSort, KeepsEqualItemsInOrder) {
    std::mt19937 random(1);
    for (int count : {0, 1, 2, 3, 7, 64, 1000}) {
        std::vector<std::pair<int, int>> items;
        for (int i = 0; i < count; ++i) items.emplace_back(random() % 10, i);
        auto sorted = items;
        TolerantSort(items, [](auto& a, auto& b) { return a.first < b.first; });
        // The second number is the starting index, which the tested comparison ignores. Sorting
        // whole pairs therefore gives the one result that keeps equal items in order.
        std::sort(sorted.begin(), sorted.end());
        EXPECT_EQ(items, sorted);
    }
}

TEST(TolerantSort, LosesNothingWhenTheComparisonContradictsItself) {
    std::mt19937 random(1);
    for (int kind = 0; kind < 3; ++kind) {
        std::vector<std::unique_ptr<int>> items;
        for (int i = 0; i < 777; ++i) items.push_back(std::make_unique<int>(i));
        // Kind 0 says yes to every question, kind 1 answers at random, and kind 2 says no. The
        // items can only be moved, so one lost on the way would show as a null pointer or a
        // missing number.
        TolerantSort(items, [&](auto&, auto&) { return kind == 0 || (kind == 1 && random() % 2 == 0); });
        std::vector<int> numbers;
        for (auto& item : items) numbers.push_back(*item);
        std::sort(numbers.begin(), numbers.end());
        for (int i = 0; i < 777; ++i) ASSERT_EQ(numbers[i], i);
    }
    std::vector<std::string> texts{"c", "a", "b"};
    auto fails = [](auto&, auto&) -> bool { throw std::runtime_error("empty"); };
    EXPECT_THROW(TolerantSort(texts, fails), std::runtime_error);
    EXPECT_EQ(texts, (std::vector<std::string>{"c", "a", "b"}));
}
