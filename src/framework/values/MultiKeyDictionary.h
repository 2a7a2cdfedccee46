#pragma once
#include <stdexcept>

#include "engine/base/OrderedMap.h"

/// Values under two keys or three, so that all of one first key can be walked: the tiles of a row, the rows
/// of a hero. `Count`, `Clear` and the rest of `OrderedMap` are about the first keys.
///
///     MultiKeyDictionary<int, int, Ptr<Tile>> tiles;
///     for (auto& [column, tile] : tiles.GetResEnumerator(row)) …
template <class... Types>
class MultiKeyDictionary;

template <class K1, class K2, class V>
class MultiKeyDictionary<K1, K2, V> : public OrderedMap<K1, OrderedMap<K2, V>> {
public:
    using Inner = OrderedMap<K2, V>;
    using Outer = OrderedMap<K1, Inner>;
    using View1 = typename Outer::KeyView;
    using View2 = typename Inner::KeyView;

    /// Throws when there is none.
    const V& Item(const View1& key1, const View2& key2) const {
        const Inner* inner = GetDictionary2(key1);
        const V* value = inner ? inner->Find(key2) : nullptr;
        return value ? *value : throw std::out_of_range("MultiKeyDictionary: there is no such pair of keys");
    }
    bool ContainsKey(const View1& key1, const View2& key2) const { return GetResEnumerator(key1).Has(key2); }
    /// In place of what stood there.
    void Add(const View1& key1, const View2& key2, V value) { (*this)[key1].Set(key2, std::move(value)); }

    using Outer::Remove;  // all of a first key
    /// The last pair of a first key takes that along: do not remove it while you walk
    /// `GetResEnumerator(key1)`.
    void Remove(const View1& key1, const View2& key2) {
        Inner* inner = Outer::Find(key1);
        if (inner && inner->Remove(key2) && inner->Count() == 0) Remove(key1);
    }

    std::vector<V> Values() const {
        std::vector<V> values;
        for (auto& [key1, inner] : *this)
            for (auto& [key2, value] : inner) values.push_back(value);
        return values;
    }
    /// What stands under a first key, to walk; nothing when it is missing.
    const Inner& GetResEnumerator(const View1& key1) const {
        static const Inner none;
        const Inner* inner = GetDictionary2(key1);
        return inner ? *inner : none;
    }
    /// The same, but null when it is missing.
    const Inner* GetDictionary2(const View1& key1) const { return Outer::Find(key1); }
};

template <class K1, class K2, class K3, class V>
class MultiKeyDictionary<K1, K2, K3, V> : public OrderedMap<K1, MultiKeyDictionary<K2, K3, V>> {
public:
    using Inner = MultiKeyDictionary<K2, K3, V>;
    using Outer = OrderedMap<K1, Inner>;
    using View1 = typename Outer::KeyView;
    using View2 = typename Inner::View1;
    using View3 = typename Inner::View2;

    /// An empty value when the first key is missing; throws when only the others are.
    V Item(const View1& key1, const View2& key2, const View3& key3) const {
        const Inner* inner = Outer::Find(key1);
        return inner ? inner->Item(key2, key3) : V();
    }
    bool ContainsKey(const View1& key1, const View2& key2, const View3& key3) const {
        return GetResEnumerator(key1).ContainsKey(key2, key3);
    }
    void Add(const View1& key1, const View2& key2, const View3& key3, V value) {
        (*this)[key1].Add(key2, key3, std::move(value));
    }

    const Inner& GetResEnumerator(const View1& key1) const {
        static const Inner none;
        const Inner* inner = Outer::Find(key1);
        return inner ? *inner : none;
    }
    const auto& GetResEnumerator(const View1& key1, const View2& key2) const {
        return GetResEnumerator(key1).GetResEnumerator(key2);
    }
};
