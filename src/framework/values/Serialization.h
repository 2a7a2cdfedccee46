#pragma once
#include <stdexcept>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/Record.h"

/// A list or a map as a record, stored as {"target":[…]} or {"keys":[…],"values":[…]}. Screens do without:
/// they store lists with `SaveJsonList` (StoredValues.h). Whoever needs one describes it in its .cpp:
///
///     using StoredVersions = Serialization<std::string, VersionBundleData>;
///     DESCRIBE(StoredVersions, keys, values)
template <class... Types>
struct Serialization;

template <class T>
struct Serialization<T> : Record {
    Serialization() = default;
    explicit Serialization(std::vector<T> list) : target(std::move(list)) {}
    const std::vector<T>& ToList() const { return target; }

    std::vector<T> target;
};

template <class Key, class Value>
struct Serialization<Key, Value> : Record {
    Serialization() = default;
    explicit Serialization(const OrderedMap<Key, Value>& target) {
        for (auto& [key, value] : target) {
            keys.push_back(key);
            values.push_back(value);
        }
    }
    /// Throws when a key stands there twice. Keys without a value are left out, and values without a key.
    OrderedMap<Key, Value> ToDictionary() const {
        OrderedMap<Key, Value> target;
        for (size_t i = 0; i < std::min(keys.size(), values.size()); ++i)
            if (!target.Add(keys[i], values[i])) throw std::invalid_argument("a stored map has a key twice");
        return target;
    }

    std::vector<Key> keys;
    std::vector<Value> values;
};
