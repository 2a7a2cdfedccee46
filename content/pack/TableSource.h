#pragma once
#include <map>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "content/pack/Faults.h"
#include "content/pack/TableColumns.h"

namespace Packing {

/// The rows of each table, by its name.
using TableRowLists = std::map<std::string, std::vector<nlohmann::ordered_json>>;

/// Reads the sources of all tables in a folder. A table comes from <Table>.json, or from several files
/// <Table>.<part>.json: each an array of rows, in which a column with its default value is left out.
///
/// "name": ["Elf", "엘프"] in a text column makes a text in English and Korean, and gives the column its key.
///
/// "for": "n = 1-100" makes a row for each n, with formulas: "exp": "=50 * n ^ 2", "icon": "floor_{=n % 10}".
/// They may use the columns before them. See `Formula`.
///
/// "of": "Summon" makes the row one of a part of its table, and "{all of Summon}" in a text column becomes
/// the keys of all rows of that part.
///
/// "like": 1001 takes what the row with that key, which stands before this one, says and this one does not.
///
/// "config_*": 5 sets all columns that begin so. Comments are as in C++.
TableRowLists ReadTables(const std::string& folder, const std::map<std::string, TableForm>& forms,
                         Faults& faults);

}  // namespace Packing
