/*
 * Checks a map that is walked in the order of adding, with small cases worked by hand and a long
 * random run beside std::map. The cases cover the reuse of freed places, lookup by text views and
 * pairs, changes during a walk, and a value whose destructor changes the map. Keys lists the keys
 * as a walk meets them, so one comparison checks both contents and order.
 */
#include "engine/base/OrderedMap.h"

#include <gtest/gtest.h>

#include <map>
#include <random>

namespace {

template <class Map>
std::vector<int> Keys(const Map& map) {
    std::vector<int> keys;
    for (auto& [key, value] : map) keys.push_back(key);
    return keys;
}

}  // namespace

TEST(OrderedMap, WalksInOrderOfAddingAndFillsTheLastFreedPlaceFirst) {
    OrderedMap<int, std::string> map{{30, "a"}, {10, "b"}, {20, "c"}, {-5, "d"}};
    map.Set(10, "new");
    EXPECT_EQ(Keys(map), (std::vector{30, 10, 20, -5}));
    EXPECT_FALSE(map.Add(10, "newer"));
    EXPECT_EQ(*map.Find(10), "new");

    EXPECT_TRUE(map.Remove(30));
    EXPECT_TRUE(map.Remove(20));
    EXPECT_FALSE(map.Remove(20));
    EXPECT_EQ(map.Find(20), nullptr);
    // The four keys stood in places 0 to 3. Place 0 was freed first (30) and place 2 after it
    // (20), so 1 takes place 2, 2 takes place 0, and 3 finds none free and goes to the end.
    map[1];
    map[2];
    map[3];
    EXPECT_EQ(Keys(map), (std::vector{2, 10, 1, -5, 3}));

    map.Remove(10);
    // Copied while the place of 10 is free: a walk over the copy must skip the gap.
    OrderedMap<int, std::string> copy = map;
    EXPECT_EQ(Keys(copy), (std::vector{2, 1, -5, 3}));
    map.Clear();
    EXPECT_EQ(map.Count(), 0);
    // Clear has to forget the freed places too. If they were still handed out last first, 7 and 6
    // could come out in another order.
    map[7];
    map[6];
    EXPECT_EQ(Keys(map), (std::vector{7, 6}));
    EXPECT_EQ(copy.Count(), 4);
}

TEST(OrderedMap, LooksUpTextsAndPairs) {
    OrderedMap<std::string, int> texts{{"one", 1}, {"", 0}};
    // The view ends in the middle of a literal, with "x" and no zero after it, so the lookup has
    // to go by length.
    std::string_view part = std::string_view("xonex").substr(1, 3);
    EXPECT_EQ(*texts.Find(part), 1);
    EXPECT_TRUE(texts.Has(""));
    EXPECT_FALSE(texts.Has("on"));

    OrderedMap<std::pair<std::string, int>, int> pairs;
    pairs[{"a", 1}] = 5;
    pairs[{"a", 2}] = 6;
    EXPECT_EQ(*pairs.Find({"a", 2}), 6);
    EXPECT_FALSE(pairs.Has({"b", 1}));
    OrderedMap<std::pair<int, int>, int> cells;
    for (int x = -20; x < 20; ++x)
        for (int y = -20; y < 20; ++y) cells[{x, y}] = x * 100 + y;
    EXPECT_EQ(cells.Count(), 1600);
    EXPECT_EQ(*cells.Find({-3, 7}), -293);
}

TEST(OrderedMap, SurvivesChangesWhileItIsWalkedAndKeepsAddresses) {
    OrderedMap<int, std::string> map;
    for (int i = 0; i < 10; ++i) map[i] = std::to_string(i);
    std::string* three = map.Find(3);
    std::vector<int> seen;
    for (auto& [key, value] : map) {
        seen.push_back(key);
        // The key is copied because the reference points into the item that Remove takes away.
        int current = key;
        if (current % 2 == 0) map.Remove(key);
        if (current == 5)
            for (int i = 100; i < 200; ++i) map.Set(i, "more");
    }
    // Only the first ten are compared: whether the walk also meets the keys added at 5 is left
    // open.
    EXPECT_EQ(std::vector(seen.begin(), seen.begin() + 10), (std::vector{0, 1, 2, 3, 4, 5, 6, 7, 8, 9}));
    EXPECT_EQ(map.Find(3), three);
    EXPECT_EQ(*three, "3");
    int steps = 0;
    for (auto& item : map) {
        steps += item.second.empty() ? 0 : 1;
        map.Clear();
    }
    EXPECT_EQ(steps, 1);
    EXPECT_EQ(map.Count(), 0);
}

TEST(OrderedMap, MayBeChangedByWhatDiesInIt) {
    struct Clears {
        OrderedMap<int, std::shared_ptr<Clears>>* map = nullptr;
        // Remove(1) drops the last owner, so this runs inside Remove, which must cope with a map
        // that is emptied and filled again under it.
        ~Clears() {
            map->Clear();
            map->Set(9, nullptr);
        }
    };
    OrderedMap<int, std::shared_ptr<Clears>> map;
    map[1] = std::make_shared<Clears>(&map);
    map[2] = nullptr;
    map.Remove(1);
    EXPECT_EQ(Keys(map), std::vector{9});
}

TEST(OrderedMap, AgreesWithAPlainMapOverManyRandomSteps) {
    std::mt19937 random(1);
    OrderedMap<std::string, int> map;
    std::map<std::string, int> plain;
    for (int step = 0; step < 20000; ++step) {
        // Just 500 different keys over 20000 steps, so that removals and repeated writes often
        // meet a key that is there.
        std::string key = std::to_string(random() % 500 * 1024);
        if (random() % 5 < 3) {
            map[key] = plain[key] = step;
        } else {
            ASSERT_EQ(map.Remove(key), plain.erase(key) == 1);
        }
        ASSERT_EQ(map.Count(), static_cast<int>(plain.size()));
    }
    for (auto& [key, value] : map) {
        EXPECT_EQ(plain.at(key), value);
        // A key met twice would make the next plain.at throw, and a key never met would be left
        // over for the check below.
        plain.erase(key);
    }
    EXPECT_TRUE(plain.empty());
}
