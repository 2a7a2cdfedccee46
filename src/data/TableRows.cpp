/*
 * Stores a table's rows in one list and finds them by key through hash indexes that hold only
 * places in that list. The constructor drops empty rows, brings groups together if asked, and
 * enters each row in the index, reporting duplicates; afterwards Find and Group only read. Index
 * takes its keys from the rows, so each call must get the same list that the places refer to.
 */
#include "data/TableRows.h"

#include <bit>

// A text part is a view into the row's own string, valid only while that row lives unchanged.
KeyPart KeyColumn::Of(const TableRow& row) const {
    const char* at = reinterpret_cast<const char*>(&row.Columns()) + offset;
    if (isText) return *reinterpret_cast<const std::string*>(at);
    return *reinterpret_cast<const int*>(at);
}

TableRows::TableRows(std::vector<Row> rows, std::span<const KeyColumn> key, bool isGrouped,
                     const Duplicate& duplicate)
    : m_first(key[0]), m_isGrouped(isGrouped) {
    std::vector<int> places;
    for (int i = 0; i < static_cast<int>(rows.size()); ++i)
        if (rows[static_cast<size_t>(i)]) places.push_back(i);
    if (isGrouped) StandTogether(places, rows, m_first);

    m_rows.reserve(places.size());
    m_index = Index(key, places.size());
    for (int place : places) {
        // The row goes into the list first because Add reads its key from there; a duplicate is
        // taken out again after it is reported with its place in the file.
        m_rows.push_back(std::move(rows[static_cast<size_t>(place)]));
        if (m_index.Add(m_rows, static_cast<int>(m_rows.size()) - 1)) continue;
        duplicate(place, *m_rows.back());
        m_rows.pop_back();
    }
    m_count = static_cast<int>(m_rows.size());
    if (!isGrouped) return;
    m_groups = Index({&m_first, 1}, m_rows.size());
    int groups = 0;
    // Add succeeds only for the first row of each group, so the sum is the number of groups and
    // m_groups leads to where each begins.
    for (int i = 0; i < m_count; ++i) groups += m_groups.Add(m_rows, i);
    m_count = groups;
}

void TableRows::StandTogether(std::vector<int>& places, const std::vector<Row>& rows, KeyColumn first) {
    Index groups({&first, 1}, places.size());
    std::vector<int> leaders(rows.size());
    for (int place : places) {
        groups.Add(rows, place);
        KeyPart key = first.Of(*rows[static_cast<size_t>(place)]);
        // Find gives the first place with this key: keys 5, 7, 5 get leaders 0, 1, 0, and the
        // stable sort orders the places 0, 2, 1.
        leaders[static_cast<size_t>(place)] = groups.Find(rows, {&key, 1});
    }
    std::stable_sort(places.begin(), places.end(), [&](int a, int b) {
        return leaders[static_cast<size_t>(a)] < leaders[static_cast<size_t>(b)];
    });
}

const TableRow* TableRows::Find(Key key) const {
    int place = m_index.Find(m_rows, key);
    return place < 0 ? nullptr : m_rows[static_cast<size_t>(place)].Get();
}

std::span<const TableRows::Row> TableRows::Group(KeyPart first) const {
    int found = (m_isGrouped ? m_groups : m_index).Find(m_rows, {&first, 1});
    if (found < 0) return {};
    size_t from = static_cast<size_t>(found), to = from + 1;
    while (to < m_rows.size() && m_first.Of(*m_rows[to]) == first) ++to;
    return std::span(m_rows).subspan(from, to - from);
}

TableRows::Index::Index(std::span<const KeyColumn> key, size_t rows)
    : m_key(key.begin(), key.end()), m_isNumber(key.size() == 1 && !key[0].isText) {
    // At least twice as many slots as rows leaves some empty, which is what ends a search that
    // finds nothing. Five rows need 10, so they get 16 slots and a shift of 60.
    size_t size = std::bit_ceil(std::max<size_t>(rows, 1) * 2);
    m_slots.resize(size);
    m_shift = 64 - std::countr_zero(size);
}

uint32_t TableRows::Index::Tag(Key key) const {
    if (m_isNumber) return static_cast<uint32_t>(key[0].number);
    uint64_t hash = 0;
    for (const KeyPart& part : key) {
        size_t value =
            part.isText ? std::hash<std::string_view>{}(part.text) : static_cast<uint32_t>(part.number);
        hash = (hash ^ value) * 0x9E3779B97F4A7C15u;
    }
    return static_cast<uint32_t>(hash >> 32);
}

bool TableRows::Index::IsSame(const TableRow& row, Key key) const {
    for (size_t i = 0; i < key.size(); ++i)
        if (m_key[i].Of(row) != key[i]) return false;
    return true;
}

int TableRows::Index::Find(const std::vector<Row>& rows, Key key) const {
    if (key.size() != m_key.size()) return -1;
    if (m_isNumber) return key[0].isText ? -1 : Find(key[0].number);
    uint32_t tag = Tag(key);
    for (size_t at = Start(tag);; at = (at + 1) & (m_slots.size() - 1)) {
        const Slot& slot = m_slots[at];
        if (slot.place < 0) return -1;
        if (slot.tag == tag && IsSame(*rows[static_cast<size_t>(slot.place)], key)) return slot.place;
    }
}

bool TableRows::Index::Add(const std::vector<Row>& rows, int place) {
    // There is room for three parts, so a key may have no more.
    std::array<KeyPart, 3> parts{0, 0, 0};
    for (size_t i = 0; i < m_key.size(); ++i) parts[i] = m_key[i].Of(*rows[static_cast<size_t>(place)]);
    Key key(parts.data(), m_key.size());
    if (Find(rows, key) >= 0) return false;
    uint32_t tag = Tag(key);
    size_t at = Start(tag);
    while (m_slots[at].place >= 0) at = (at + 1) & (m_slots.size() - 1);
    m_slots[at] = {tag, place};
    return true;
}
