#pragma once
#include "engine/base/FieldType.h"
#include "engine/base/Record.h"

// What columns hold is made once, in TableClass.cpp, and not anew for each of many tables.
extern template const FieldType* FieldTypeOf<int>();
extern template const FieldType* FieldTypeOf<float>();
extern template const FieldType* FieldTypeOf<std::string>();
extern template const FieldType* FieldTypeOf<std::vector<int>>();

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

    /// False for a row that the client has no use for: then the table doesn't have it.
    virtual bool IsKept() const { return true; }
};

/// Base of each table's `groupData`.
template <class Row>
struct TableRowOf : TableRow {
    using TableRow::Columns;
    Record& Columns() final { return excelData; }
    Row excelData;
};
