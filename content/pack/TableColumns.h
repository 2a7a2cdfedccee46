#pragma once
#include <map>
#include <string>
#include <vector>

namespace Packing {

/// A column of a table, as the packer needs to know it.
struct TableColumn {
    enum Kind { WHOLE, NUMBER, FLAG, TEXT } kind;
    int bytes = 4;  // of a WHOLE
};

/// What the client declares of a table: the columns of its rows, and which of them are its key.
struct TableForm {
    std::map<std::string, TableColumn> columns;
    std::vector<std::string> key;  // empty when several rows may have the same
};

/// Reads the declarations as they stand in the sources of the client (`src/data`), so that the packer finds
/// mistakes without being built anew for each table. A test holds them against what the client itself knows.
std::map<std::string, TableForm> ReadTableForms(const std::string& folder);

}  // namespace Packing
