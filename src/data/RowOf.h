#pragma once

/// The row with that number: `RowOf<DataItem_Item>(id)`. Empty for a number below 1, which stands for "none",
/// and while the tables are not loaded; a row that is missing gives a line in the log.
template <class Table>
auto RowOf(int key) {
    auto& table = Table::Instance();
    return table && key > 0 ? table->GetResource(key) : nullptr;
}

/// The same for a number that may well have no row: then the log says nothing.
template <class Table>
auto FindRowOf(int key) {
    auto& table = Table::Instance();
    return table ? table->FindResource(key) : nullptr;
}
