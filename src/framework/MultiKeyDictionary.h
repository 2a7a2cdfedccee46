#pragma once
#include "engine/base/OrderedMap.h"

/// Values under two keys, so that all of one first key can be walked: the tiles of a row, the rows of a hero.
template <class K1, class K2, class V>
class MultiKeyDictionary {
public:
    using Inner = OrderedMap<K2, V>;
    using View1 = typename KeyLookup<K1>::View;
    using View2 = typename KeyLookup<K2>::View;

    /// The value, or null when there is none.
    V* Find(const View1& key1, const View2& key2) {
        Inner* inner = m_map.Find(key1);
        return inner ? inner->Find(key2) : nullptr;
    }
    bool ContainsKey(const View1& key1, const View2& key2) { return Find(key1, key2) != nullptr; }
    void Add(const View1& key1, const View2& key2, V value) { m_map[key1].Set(key2, std::move(value)); }
    void Remove(const View1& key1, const View2& key2) {
        Inner* inner = m_map.Find(key1);
        if (inner && inner->Remove(key2) && inner->Count() == 0) m_map.Remove(key1);
    }
    void Clear() { m_map.Clear(); }
    int Count() const { return m_map.Count(); }  // of first keys

    /// What stands under a first key, to walk; nothing when it is missing.
    Inner& GetResEnumerator(const View1& key1) {
        static Inner none;
        Inner* inner = m_map.Find(key1);
        return inner ? *inner : none;
    }
    auto begin() { return m_map.begin(); }
    auto end() { return m_map.end(); }

private:
    OrderedMap<K1, Inner> m_map;
};
