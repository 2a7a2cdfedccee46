#pragma once
#include <string>

#include "engine/base/Utf.h"

/// The first word of such a table that occurs in the text, also within another word; empty when none does.
template <class Table>
std::string FirstForbidden(std::string_view text) {
    auto& table = Table::Instance();
    std::string small = Lower(text);
    if (table)
        for (auto& row : table->GetResEnumerator())
            if (small.find(row.excelData.Forbiddenid) != small.npos) return row.excelData.Forbiddenid;
    return {};
}
