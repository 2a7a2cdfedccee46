#pragma once
#include <string>

#include "data/TableRows.h"
#include "engine/objects/Component.h"

class TableClass;
class TableReader;

/// What all tables do. A table is empty until somebody asks it; then it reads its file as a whole.
class TableBase : public Component {
public:
    void OnCreate() override;

    /// Reads the file anew. Rows that were handed out before stay as they are.
    void Init_Dictionary();
    /// The number of keys; of first keys in a table with two.
    int GetCount();

protected:
    /// The packed file. A table that has several, as there are many maps, says which one it is now.
    virtual std::string_view File() const;
    /// Works out what follows from all rows; `GetResEnumerator` gives them. Runs after each reading.
    virtual void OnLoaded() {}

    /// The rows, read when there are none.
    const Ptr<const TableRows>& DicResource();
    /// Empty, with a line in the log, when there is no such row.
    const TableRow* FindRow(TableRows::Key key);
    const TableRow* FindRow(int key) {
        const TableRow* row = key > 0 ? m_rows.Get()->Find(key) : nullptr;
        return row ? row : FindRow(std::array{KeyPart(key)});
    }
    /// The only table of that class in the loaded scenes, or null.
    static TableBase* FindLive(std::type_index type);
    virtual Ref<TableBase> Live() const = 0;
    virtual void SetLive(TableBase* table) = 0;

    void HandleEventManagerChangeLanguage(const std::string& strLanguage, const List& listParams);

private:
    std::vector<TableRows::Row> ReadRows(TableReader& reader) const;
    Ptr<const TableRows> Index(std::vector<TableRows::Row> rows, std::span<const KeyColumn> key) const;
    static std::string KeyText(TableRows::Key key, std::string_view form);

    const TableClass* m_class = nullptr;
    Ptr<const TableRows> m_rows = New<TableRows>();  // none before the first question
    int m_failedAt = -1;                             // with which bundles it could not be read
    bool m_isEventChangeLanguage = false;            // listens to changes of the language
};

/// Rows of a table, to walk: `for (auto& row : DataHero_HeroBase::Instance()->GetResEnumerator())`. They stay
/// as they are even when the table is read anew meanwhile. Take `&row` as a `Ptr` to keep one.
template <class Group>
class TableRange {
public:
    struct Iterator {
        const TableRows::Row* at;
        const Group& operator*() const { return static_cast<const Group&>(**at); }
        const Group* operator->() const { return &**this; }
        Iterator& operator++() {
            ++at;
            return *this;
        }
        bool operator==(const Iterator&) const = default;
    };
    TableRange(Ptr<const TableRows> owner, std::span<const TableRows::Row> rows)
        : m_owner(std::move(owner)), m_rows(rows) {}
    Iterator begin() const { return {m_rows.data()}; }
    Iterator end() const { return {m_rows.data() + m_rows.size()}; }
    int Count() const { return static_cast<int>(m_rows.size()); }
    const Group& operator[](int place) const {
        return static_cast<const Group&>(*m_rows[static_cast<size_t>(place)]);
    }

private:
    Ptr<const TableRows> m_owner;
    std::span<const TableRows::Row> m_rows;
};

/// Base of every table: `T1` is the record of its rows, `T2` the table itself, `Key` what its finder takes
/// (an int or a `std::string_view` for each column of its key). The rest is declared in its .cpp: see
/// `TABLE`.
template <class T1, class T2, class... Key>
class ItemData__BaseRes : public TableBase {
public:
    using Row = T1;
    using groupData = TableRowOf<T1>;  // a table that works something out has one of its own

    /// The table, or empty as long as it is not there.
    static const Ref<T2>& Instance() {
        if (!s_gameitemlist2) s_gameitemlist2 = static_cast<T2*>(FindLive(typeid(T2)));
        return s_gameitemlist2;
    }

    /// The row with that key. Empty, with a line in the log, when there is none.
    auto GetResource(Key... key) {
        using Found = const typename T2::groupData;
        if constexpr (std::is_same_v<std::tuple<Key...>, std::tuple<int>>)
            return Ptr<Found>(static_cast<Found*>(FindRow(key...)));
        else
            return Ptr<Found>(static_cast<Found*>(FindRow(std::array{KeyPart(key)...})));
    }
    /// The same for a key that may well be missing: then the log says nothing.
    auto FindResource(Key... key) {
        using Found = const typename T2::groupData;
        return Ptr<Found>(static_cast<Found*>(DicResource()->Find(std::array{KeyPart(key)...})));
    }
    /// All rows, in the order of the file.
    auto GetResEnumerator() {
        auto& rows = DicResource();
        return TableRange<typename T2::groupData>(rows, rows->All());
    }
    /// Those with that first key, in a table with two keys or several rows for each.
    auto GetResEnumerator(KeyPart first) {
        auto& rows = DicResource();
        return TableRange<typename T2::groupData>(rows, rows->Group(first));
    }

protected:
    /// The rows for which `test` is true, in the order of the file.
    template <class F>
    auto Select(const F& test) {
        std::vector<Ptr<const typename T2::groupData>> found;
        for (auto& row : GetResEnumerator())
            if (test(row)) found.push_back(&row);
        return found;
    }

    Ref<TableBase> Live() const final { return s_gameitemlist2; }
    void SetLive(TableBase* table) final { s_gameitemlist2 = static_cast<T2*>(table); }

private:
    static inline Ref<T2> s_gameitemlist2;
};
