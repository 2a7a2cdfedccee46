#pragma once
#include <bit>
#include <cstdint>
#include <functional>
#include <iterator>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// How a key is looked up: texts by `string_view`, so that no copy is made.
template <class K>
struct KeyLookup {
    using View = K;
    // Spreads numbers in a row evenly over the upper bits, which choose the bucket.
    static uint32_t Hash(K key) {
        return static_cast<uint32_t>(static_cast<uint64_t>(key) * 0x9E3779B97F4A7C15 >> 32);
    }
};
template <>
struct KeyLookup<std::string> {
    using View = std::string_view;
    static uint32_t Hash(View key) { return static_cast<uint32_t>(std::hash<View>{}(key)); }
};
template <class A, class B>
struct KeyLookup<std::pair<A, B>> {
    using View = std::pair<typename KeyLookup<A>::View, typename KeyLookup<B>::View>;
    static uint32_t Hash(const View& key) {
        return KeyLookup<uint64_t>::Hash(uint64_t{KeyLookup<A>::Hash(key.first)} << 32 |
                                         KeyLookup<B>::Hash(key.second));
    }
};

/// The map for every keyed store. It is walked in the order of adding; replacing a value keeps its place; a
/// removed place is taken by the next new key, the last freed first. That order is seen on the wire and on
/// screens.
///
/// Values keep their address until they are removed. A loop may remove and add: it goes on with the next
/// place.
template <class K, class V>
class OrderedMap {
public:
    using KeyView = typename KeyLookup<K>::View;
    using value_type = std::pair<const K, V>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> items) {
        for (auto& [key, value] : items) Set(key, value);
    }
    OrderedMap(const OrderedMap& other) {  // the copy has the same order and no free places
        Reserve(other.Count());
        for (auto& [key, value] : other) Place(key, Hash(key), value);
    }
    OrderedMap(OrderedMap&& other) noexcept { Swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept {
        Swap(other);
        return *this;
    }
    ~OrderedMap() {
        for (int place = 0; place < m_places; ++place)
            if (At(place).next > REMOVED) std::destroy_at(&At(place).item);
    }

    /// The value, or null when there is none.
    V* Find(const KeyView& key) { return const_cast<V*>(std::as_const(*this).Find(key)); }
    const V* Find(const KeyView& key) const {
        int place = PlaceOf(key, Hash(key));
        return place < 0 ? nullptr : &At(place).item.second;
    }
    bool Has(const KeyView& key) const { return PlaceOf(key, Hash(key)) >= 0; }

    void Set(const KeyView& key, V value) {
        uint32_t hash = Hash(key);
        if (int place = PlaceOf(key, hash); place >= 0)
            At(place).item.second = std::move(value);
        else
            Place(key, hash, std::move(value));
    }

    /// False, and nothing changes, when the key is there already.
    bool Add(const KeyView& key, V value) {
        uint32_t hash = Hash(key);
        if (PlaceOf(key, hash) >= 0) return false;
        Place(key, hash, std::move(value));
        return true;
    }

    /// The value; a missing one is added as `V()`.
    V& operator[](const KeyView& key) {
        uint32_t hash = Hash(key);
        int place = PlaceOf(key, hash);
        return place >= 0 ? At(place).item.second : Place(key, hash, V());
    }

    /// False when there was no such key.
    bool Remove(const KeyView& key) {
        if (m_buckets.empty()) return false;
        uint32_t hash = Hash(key);
        for (int* link = &Bucket(hash); *link >= 0; link = &At(*link).next) {
            int place = *link;
            Entry& entry = At(place);
            if (entry.hash != hash || KeyView(entry.item.first) != key) continue;
            // The value dies last: that may come back into this map.
            [[maybe_unused]] V old = std::move(entry.item.second);
            std::destroy_at(&entry.item);
            *link = entry.next;
            entry.next = REMOVED - 1 - m_lastFree;
            m_lastFree = place;
            --m_count;
            return true;
        }
        return false;
    }

    void Clear() {
        OrderedMap old;  // what is destroyed may come back into this map
        Swap(old);
    }

    int Count() const { return m_count; }

    void Reserve(int count) {
        if (count > static_cast<int>(m_buckets.size())) Rehash(std::bit_ceil(static_cast<unsigned>(count)));
    }

    template <class Item>
    class Iterator {
    public:
        using value_type = OrderedMap::value_type;
        using difference_type = std::ptrdiff_t;
        using reference = Item&;
        using pointer = Item*;
        using iterator_category = std::forward_iterator_tag;

        Iterator() = default;
        Item& operator*() const { return const_cast<Item&>(m_map->At(m_place).item); }
        Item* operator->() const { return &**this; }
        Iterator& operator++() {
            ++m_place;
            SkipRemoved();
            return *this;
        }
        Iterator operator++(int) {
            Iterator old = *this;
            ++*this;
            return old;
        }
        // The end moves when a loop adds or clears: all places behind the last are the end.
        bool operator==(const Iterator& other) const {
            return AtEnd() ? other.AtEnd() : m_place == other.m_place;
        }

    private:
        friend OrderedMap;
        Iterator(const OrderedMap* map, int place) : m_map(map), m_place(place) { SkipRemoved(); }
        bool AtEnd() const { return !m_map || m_place >= m_map->m_places; }
        void SkipRemoved() {
            while (!AtEnd() && m_map->At(m_place).next <= REMOVED) ++m_place;
        }
        const OrderedMap* m_map = nullptr;
        int m_place = 0;
    };
    using iterator = Iterator<value_type>;
    using const_iterator = Iterator<const value_type>;

    iterator begin() { return {this, 0}; }
    iterator end() { return {this, END}; }
    const_iterator begin() const { return {this, 0}; }
    const_iterator end() const { return {this, END}; }

private:
    static constexpr int NONE = -1;     // the end of a chain
    static constexpr int REMOVED = -2;  // this and below: a free place, and the one freed before it
    static constexpr int END = 0x7FFFFFFF;
    static constexpr unsigned FIRST_BLOCK = 4;  // entries; each block is as large as all before it

    struct Entry {
        Entry() {}
        ~Entry() {}
        int next = REMOVED;  // in the chain of its bucket
        uint32_t hash = 0;
        union {
            value_type item;
        };
    };

    static uint32_t Hash(const KeyView& key) { return KeyLookup<K>::Hash(key); }
    const int& Bucket(uint32_t hash) const { return m_buckets[uint64_t{hash} * m_buckets.size() >> 32]; }
    int& Bucket(uint32_t hash) { return const_cast<int&>(std::as_const(*this).Bucket(hash)); }

    Entry& At(int place) const {
        unsigned from = static_cast<unsigned>(place) + FIRST_BLOCK;
        unsigned block = std::bit_width(from / FIRST_BLOCK) - 1;
        return m_blocks[block][from - (FIRST_BLOCK << block)];
    }

    int PlaceOf(const KeyView& key, uint32_t hash) const {
        if (m_buckets.empty()) return NONE;
        int place = Bucket(hash);
        while (place >= 0) {
            const Entry& entry = At(place);
            if (entry.hash == hash && KeyView(entry.item.first) == key) return place;
            place = entry.next;
        }
        return NONE;
    }

    template <class Value>
    V& Place(const KeyView& key, uint32_t hash, Value&& value) {
        if (m_count >= static_cast<int>(m_buckets.size()))
            Rehash(std::max<size_t>(FIRST_BLOCK, m_buckets.size() * 2));
        int place = m_lastFree >= 0 ? m_lastFree : m_places;
        if (place == m_places && place + FIRST_BLOCK == FIRST_BLOCK << m_blocks.size())
            m_blocks.push_back(std::make_unique<Entry[]>(FIRST_BLOCK << m_blocks.size()));
        Entry& entry = At(place);
        std::construct_at(&entry.item, K(key), std::forward<Value>(value));
        if (place == m_places)
            ++m_places;
        else
            m_lastFree = REMOVED - 1 - entry.next;
        entry.hash = hash;
        entry.next = std::exchange(Bucket(hash), place);
        ++m_count;
        return entry.item.second;
    }

    void Rehash(size_t size) {
        m_buckets.assign(size, NONE);
        for (int place = 0; place < m_places; ++place) {
            Entry& entry = At(place);
            if (entry.next > REMOVED) entry.next = std::exchange(Bucket(entry.hash), place);
        }
    }

    void Swap(OrderedMap& other) {
        m_blocks.swap(other.m_blocks);
        m_buckets.swap(other.m_buckets);
        std::swap(m_places, other.m_places);
        std::swap(m_count, other.m_count);
        std::swap(m_lastFree, other.m_lastFree);
    }

    std::vector<std::unique_ptr<Entry[]>> m_blocks;
    std::vector<int> m_buckets;  // the first place of each chain
    int m_places = 0;            // ever taken, the free ones among them
    int m_count = 0;
    int m_lastFree = NONE;
};
