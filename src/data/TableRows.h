#pragma once
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "data/TableRow.h"

/// One value of a row's key: a number or a text.
struct KeyPart {
    KeyPart(int n) : number(n) {}
    template <class E>
        requires std::is_enum_v<E>
    KeyPart(E value) : number(static_cast<int>(value)) {}
    KeyPart(std::string_view t) : text(t), isText(true) {}
    KeyPart(const std::string& t) : KeyPart(std::string_view(t)) {}
    KeyPart(const char* t) : KeyPart(std::string_view(t)) {}
    bool operator==(const KeyPart&) const = default;

    int number = 0;
    std::string_view text;
    bool isText = false;
};

/// Where a part of the key lies in a row's record.
struct KeyColumn {
    uint32_t offset;
    bool isText;

    KeyPart Of(const TableRow& row) const;
};

/// The rows of a table in the order of its file, and where each key stands. Rows of one first key stand
/// together when the table is walked by it.
class TableRows : public Counted {
public:
    using Key = std::span<const KeyPart>;
    using Row = Ptr<const TableRow>;

    using Duplicate = std::function<void(int place, const TableRow& row)>;

    /// `rows` stand at their places in the file, with empty ones between. `isGrouped`: those with the same
    /// first part of the key stand together. Of two with one key the first is kept, and `duplicate` is told
    /// of the other.
    TableRows(std::vector<Row> rows, std::span<const KeyColumn> key, bool isGrouped,
              const Duplicate& duplicate);
    TableRows() = default;

    const TableRow* Find(Key key) const;
    const TableRow* Find(int key) const {  // the same for the usual key, without detours
        int place = m_index.Find(key);
        return place < 0 ? nullptr : m_rows[static_cast<size_t>(place)].Get();
    }
    std::span<const Row> All() const { return m_rows; }
    std::span<const Row> Group(KeyPart first) const;
    int Count() const { return m_count; }  // of keys; of first parts when grouped

private:
    /// Open addressing over places in the list: rows know their keys, so the index holds none.
    class Index {
    public:
        Index() = default;
        Index(std::span<const KeyColumn> key, size_t rows);
        int Find(const std::vector<Row>& rows, Key key) const;  // the place, or -1
        int Find(int number) const {
            uint32_t tag = static_cast<uint32_t>(number);
            size_t at = Start(tag);
            while (m_slots[at].tag != tag && m_slots[at].place >= 0) at = (at + 1) & (m_slots.size() - 1);
            return m_isNumber ? m_slots[at].place : -1;
        }
        bool Add(const std::vector<Row>& rows, int place);  // false when the key is there

    private:
        struct Slot {
            uint32_t tag = 0;  // the key itself when it is one number, else its hash
            int place = -1;
        };
        uint32_t Tag(Key key) const;
        bool IsSame(const TableRow& row, Key key) const;
        size_t Start(uint32_t tag) const { return tag * 0x9E3779B97F4A7C15u >> m_shift; }
        std::vector<KeyColumn> m_key;
        bool m_isNumber = false;  // one number is the whole key
        std::vector<Slot> m_slots{2};
        int m_shift = 63;  // leaves as many bits as there are slots
    };
    /// Sorts the places of the file by the first row of their group.
    static void StandTogether(std::vector<int>& places, const std::vector<Row>& rows, KeyColumn first);

    std::vector<Row> m_rows;
    Index m_index;
    Index m_groups;  // the first row of each group
    KeyColumn m_first{};
    bool m_isGrouped = false;
    int m_count = 0;
};
