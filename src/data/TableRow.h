#pragma once
#include "engine/base/Record.h"

namespace StructResource {

/// Base of the rows of all tables: its fields are the columns of the table's file.
struct stResDataClone : Record {};

}  // namespace StructResource

/// A row as a table hands it out: its columns, and what a table has worked out from them. Rows are shared and
/// never change; who keeps one keeps it beyond a reload of its table.
class TableRow : public Counted {
public:
    virtual Record& Columns() = 0;
    const Record& Columns() const { return const_cast<TableRow*>(this)->Columns(); }

    /// Works out what follows from the columns. Texts are already in the player's language, and the lists
    /// that the table declares are filled.
    virtual void Init_Editor_LoadRow() {}
};

/// Base of each table's `groupData`.
template <class Row>
struct TableRowOf : TableRow {
    using TableRow::Columns;
    Record& Columns() final { return excelData; }
    Row excelData;
};
