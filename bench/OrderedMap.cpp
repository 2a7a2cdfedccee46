/*
 * Fills an OrderedMap and a std::unordered_map with the same rows and times finding them again,
 * once with int keys and once with strings. Both sides draw their keys from the same helpers, so
 * they differ only in the map.
 */
#include "engine/base/OrderedMap.h"

#include <benchmark/benchmark.h>

#include <random>
#include <unordered_map>

// A look-up in the keyed store beside one in the library's hash map, in a table of 50,000 rows.

namespace {

constexpr int ROWS = 50000;

template <class K>
K Key(int row) {
    if constexpr (std::is_same_v<K, int>)
        return 100000 + row * 10;
    else
        return "System_Message_" + std::to_string(row);
}

template <class K>
std::vector<K> KeysInRandomOrder() {
    std::vector<K> keys;
    for (int row = 0; row < ROWS; ++row) keys.push_back(Key<K>(row));
    // The fixed seed gives both maps the same order, and the shuffle keeps look-ups from following
    // the order of insertion.
    std::shuffle(keys.begin(), keys.end(), std::mt19937(1));
    return keys;
}

template <class K>
void LookUpInOrderedMap(benchmark::State& state) {
    OrderedMap<K, void*> map;
    for (int row = 0; row < ROWS; ++row) map[Key<K>(row)] = &map;
    auto keys = KeysInRandomOrder<K>();
    // One iteration looks up the whole table. The keys are known to be there, so the result is
    // used without a check.
    for (auto _ : state)
        for (auto& key : keys) benchmark::DoNotOptimize(*map.Find(key));
    state.SetItemsProcessed(state.iterations() * ROWS);
}

template <class K>
void LookUpInUnorderedMap(benchmark::State& state) {
    std::unordered_map<K, void*> map;
    for (int row = 0; row < ROWS; ++row) map[Key<K>(row)] = &map;
    auto keys = KeysInRandomOrder<K>();
    for (auto _ : state)
        for (auto& key : keys) benchmark::DoNotOptimize(map.find(key)->second);
    state.SetItemsProcessed(state.iterations() * ROWS);
}

BENCHMARK(LookUpInOrderedMap<int>);
BENCHMARK(LookUpInUnorderedMap<int>);
BENCHMARK(LookUpInOrderedMap<std::string>);
BENCHMARK(LookUpInUnorderedMap<std::string>);

}  // namespace
