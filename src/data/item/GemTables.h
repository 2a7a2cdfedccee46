#pragma once
#include <string>
#include <vector>

#include "data/ResManagerMessage.h"

/// What the tables of gems that strengthen options and those that replace them have in common. Levels begin
/// at 1; beyond the last one everything is 0.
namespace GemTables {

inline int AtLevel(const std::vector<int>& values, int level) {
    auto place = static_cast<size_t>(level) - 1;
    return place < values.size() ? values[place] : 0;
}

template <class Table>
std::string GetSubOpDesc(Table& table, int option, int level) {
    if (option <= 0 || level <= 0) return {};
    auto row = table.GetResource(option);
    if (!row) return {};
    int lowest = AtLevel(row->listSubStatMin, level) / 100,
        highest = AtLevel(row->listSubStatMax, level) / 100;
    return ResManagerMessage::GetMsg(row->excelData.sub_option_range_desc, {lowest, highest});
}

template <class Table>
int GetSubOpStatMax(Table& table, int option, int level) {
    if (option <= 0 || level <= 0) return 0;
    auto row = table.GetResource(option);
    return row ? AtLevel(row->listSubStatMax, level) / 100 : 0;
}

template <class Table>
int GetSubOpCost(Table& table, int star, int level) {
    if (star <= 0 || level <= 0) return 0;
    auto row = table.GetResource(star);
    return row ? AtLevel(row->listItemLv, level) : 0;
}

}  // namespace GemTables
