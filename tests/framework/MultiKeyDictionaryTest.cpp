/*
 * Exercises a map addressed by two or three keys, and the lists of keys and values by which a
 * plain map travels through JSON. The cases settle what happens with repeated, missing and removed
 * keys, and with lists that do not match.
 */
#include "framework/values/MultiKeyDictionary.h"

#include <gtest/gtest.h>

#include "engine/base/Describe.h"
#include "engine/base/RecordJson.h"
#include "framework/values/Serialization.h"

namespace {

TEST(MultiKeyDictionaryTest, KeepsValuesUnderTwoKeys) {
    MultiKeyDictionary<std::string, int, int> rows;
    rows.Add("a", 1, 10);
    rows.Add("b", 1, 30);
    rows.Add("a", 2, 20);
    rows.Add("a", 1, 11);
    // The second value for a and 1 has replaced 10, and values come grouped by first key, not in
    // the order 11, 30, 20 in which their pairs were added.
    EXPECT_EQ(rows.Values(), (std::vector{11, 20, 30}));
    EXPECT_EQ(rows.Item("a", 2), 20);
    EXPECT_THROW(rows.Item("a", 3), std::out_of_range);
    EXPECT_THROW(rows.Item("c", 1), std::out_of_range);
    EXPECT_EQ(rows.GetResEnumerator("c").Count(), 0);
    EXPECT_EQ(rows.Count(), 2) << "a question has added a key";

    rows.Remove("b", 2);
    EXPECT_TRUE(rows.ContainsKey("b", 1));
    rows.Remove("b", 1);
    EXPECT_FALSE(rows.Has("b")) << "an empty first key is left";
}

TEST(MultiKeyDictionaryTest, KeepsValuesUnderThreeKeys) {
    MultiKeyDictionary<int, int, int, int> rows;
    rows.Add(1, 2, 3, 4);
    EXPECT_EQ(rows.Item(1, 2, 3), 4);
    // An unknown first key gives a default value here, while an unknown second key under a known
    // first one throws.
    EXPECT_EQ(rows.Item(9, 2, 3), 0);
    EXPECT_THROW(rows.Item(1, 9, 3), std::out_of_range);
    EXPECT_TRUE(rows.ContainsKey(1, 2, 3));
    EXPECT_FALSE(rows.ContainsKey(1, 2, 4));
    EXPECT_EQ(rows.GetResEnumerator(1, 2).Count(), 1);
    EXPECT_EQ(rows.GetResEnumerator(9, 2).Count(), 0);
}

using StoredNumbers = Serialization<std::string, int>;
DESCRIBE(StoredNumbers, keys, values)

TEST(SerializationTest, BringsMapsThroughJson) {
    std::string json = ToJson(StoredNumbers({{"b", 1}, {"a", 2}}));
    EXPECT_EQ(json, R"({"keys":["b","a"],"values":[1,2]})");

    auto read = [](std::string_view text) {
        StoredNumbers stored;
        FromJson(stored, text);
        return stored.ToDictionary();
    };
    auto numbers = read(json);
    EXPECT_EQ(numbers.Count(), 2);
    EXPECT_EQ(numbers["a"], 2);
    // The shorter list decides, so c is dropped for want of a value.
    EXPECT_EQ(read(R"({"keys":["a","b","c"],"values":[1,2]})").Count(), 2);
    EXPECT_THROW(read(R"({"keys":["a","a"],"values":[1,2]})"), std::invalid_argument);
}

}  // namespace
