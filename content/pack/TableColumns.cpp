/*
 * Finds out the form of each table by searching C++ sources with regular expressions: the row's
 * struct gives the columns, the table's class names its row, and a `TABLE` statement gives the
 * keys. The three are collected from all files first and joined at the end, so they may stand in
 * different files.
 */
#include "content/pack/TableColumns.h"

#include <regex>

#include "content/pack/Files.h"

namespace Packing {

namespace {

using Columns = std::map<std::string, TableColumn>;

/// "int id = 0, type = 0; std::string name;"
Columns ReadColumns(const std::string& body) {
    static const std::map<std::string, TableColumn> types = {
        {"int", {TableColumn::WHOLE}},    {"int8_t", {TableColumn::WHOLE, 1}},
        {"float", {TableColumn::NUMBER}}, {"double", {TableColumn::NUMBER}},
        {"bool", {TableColumn::FLAG}},    {"std::string", {TableColumn::TEXT}}};
    // `statement` splits the type from the names, and `name` then takes each name and passes over
    // its default: `int id = 0, type = 0;` gives `id` and `type`, both whole numbers.
    static const std::regex statement(R"(([\w:]+)\s+([^;]+);)"), name(R"((\w+)\s*(=[^,]*)?(,|$))");
    Columns columns;
    for (std::sregex_iterator s(body.begin(), body.end(), statement), end; s != end; ++s) {
        auto type = types.find((*s)[1]);
        TableColumn column = type == types.end() ? TableColumn{TableColumn::WHOLE} : type->second;  // an enum
        std::string names = (*s)[2];
        for (std::sregex_iterator n(names.begin(), names.end(), name); n != end; ++n)
            columns[(*n)[1]] = column;
    }
    return columns;
}

std::vector<std::string> ReadNames(const std::string& list) {
    static const std::regex word(R"(\w+)");
    return {std::sregex_token_iterator(list.begin(), list.end(), word), std::sregex_token_iterator()};
}

}  // namespace

std::map<std::string, TableForm> ReadTableForms(const std::string& folder) {
    // Enums go along with the comments, for the brace that closes one would end the body that
    // `row` looks for.
    static const std::regex comment(R"(//[^\n]*|enum \w+[^{;]*\{[^}]*\};)"),
        row(R"(struct (\w+) : stResDataClone \{([^}]*)\};)"),
        table(R"(class (\w+)\s*:\s*public ItemData__BaseRes<\s*StructResource::(\w+))"),
        key(R"re(TABLE\((\w+)\)[^;]*?\.(?:Key|TwoKeys)\("([^"]*)")re");
    std::map<std::string, Columns> rows;
    std::map<std::string, std::string> rowOf;
    std::map<std::string, std::vector<std::string>> keys;
    for (auto& file : FilesIn(folder)) {
        std::string text = std::regex_replace(ReadFile(file), comment, "");
        for (std::sregex_iterator m(text.begin(), text.end(), row), end; m != end; ++m)
            rows[(*m)[1]] = ReadColumns((*m)[2]);
        for (std::sregex_iterator m(text.begin(), text.end(), table), end; m != end; ++m)
            rowOf[(*m)[1]] = (*m)[2];
        for (std::sregex_iterator m(text.begin(), text.end(), key), end; m != end; ++m)
            keys[(*m)[1]] = ReadNames((*m)[2]);
    }
    std::map<std::string, TableForm> forms;
    // A struct or key that was not found gives an empty entry here, not an error.
    for (auto& [name, record] : rowOf) forms[name] = {rows[record], keys[name]};
    return forms;
}

}  // namespace Packing
