#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "data/SystemEffect.h"
#include "data/TableClass.h"
#include "data/TableRows.h"
#include "engine/base/Describe.h"

/// Reads the file of a table: a zlib stream with a JSON array of rows. Columns are set by the description of
/// the row's record; a column that a row leaves out keeps its default.
class TableReader {
public:
    explicit TableReader(const TableClass& table);

    /// The rows at their places in the file; empty where `region` does not see one. What is wrong with the
    /// file gives one line in the log, and then there are none. A value that does not fit its column is left
    /// out, with a line for the first.
    std::vector<TableRows::Row> Read(std::string_view packed, std::string_view region);

    /// The columns of the key, in its order.
    std::vector<KeyColumn> Key() const;

private:
    using Column = RecordClass::Field;
    struct List {
        const TableClass::Gathered* gathered;
        std::vector<const Column*> columns;
    };
    struct EffectList {
        ptrdiff_t offset;
        std::vector<EffectColumns> groups;
    };
    class Parser;

    const Column* Need(const std::string& name, FieldType::Kind kind) const;
    bool IsSeen(const TableRow& row, std::string_view region) const;
    void Complete(TableRow& row) const;

    const TableClass& m_table;
    const RecordClass& m_row;
    const Column* m_region = nullptr;  // the regions that see a row
    std::vector<const Column*> m_texts;
    std::vector<List> m_lists;
    std::vector<EffectList> m_effects;
};
