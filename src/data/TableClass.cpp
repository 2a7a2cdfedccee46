/*
 * Keeps one registry of what each table declares about itself and builds the entries through
 * chained calls. A TABLE declaration calls Add while static objects are initialised, and every
 * setter returns the same entry so that the next can go on filling it. Column lists pass through
 * ColumnNames, which turns ranges into single names. Of, Find and All read the finished entries,
 * so they belong after static initialisation.
 */
#include "data/TableClass.h"

#include "data/Table.h"
#include "engine/base/Split.h"

template const FieldType* FieldTypeOf<int>();
template const FieldType* FieldTypeOf<float>();
template const FieldType* FieldTypeOf<std::string>();
template const FieldType* FieldTypeOf<std::vector<int>>();

namespace {

// A static inside the function is built on first use, so a table in another source file can
// register before this file's own statics are ready. A map also leaves its entries where they are
// when others are added, so the references and pointers handed out stay valid.
std::map<std::type_index, TableClass>& Classes() {
    static std::map<std::type_index, TableClass> classes;
    return classes;
}

}  // namespace

TableClass& TableClass::Add(std::type_index type, const char* name, std::type_index row,
                            Ptr<TableRow> (*make)()) {
    TableClass& added = Classes()[type];
    added.name = name;
    added.type = type;
    added.row = row;
    added.make = make;
    return added;
}

const TableClass& TableClass::Of(const TableBase& table) {
    // Throws std::out_of_range for a type that was never added.
    return Classes().at(typeid(table));
}

const TableClass* TableClass::Find(std::string_view name) {
    for (auto& [type, table] : Classes())
        if (table.name == name) return &table;
    return nullptr;
}

std::vector<const TableClass*> TableClass::All() {
    std::vector<const TableClass*> all;
    for (auto& [type, table] : Classes()) all.push_back(&table);
    // The map is ordered by type_index, whose order is not fixed between builds, so sorting by
    // name gives a stable result.
    std::sort(all.begin(), all.end(), [](auto* a, auto* b) { return a->name < b->name; });
    return all;
}

TableClass& TableClass::Key(std::string_view columns, std::string_view form) {
    key = ColumnNames(columns);
    keyForm = form;
    return *this;
}

TableClass& TableClass::TwoKeys(std::string_view columns) {
    isGrouped = true;
    return Key(columns);
}

TableClass& TableClass::KeysFromOne() {
    isFromOne = true;
    return *this;
}

TableClass& TableClass::Texts(std::string_view columns) {
    for (auto& name : ColumnNames(columns)) texts.push_back(name);
    return FollowsLanguage().AddReferences(Reference::TEXT, columns);
}

TableClass& TableClass::FollowsLanguage() {
    followsLanguage = true;
    return *this;
}

TableClass& TableClass::HoldsTexts() {
    holdsTexts = true;
    return FollowsLanguage();
}

TableClass& TableClass::AddList(Gathered list) {
    lists.push_back(std::move(list));
    return *this;
}

TableClass& TableClass::AddEffects(Gathered list) {
    // Runs before `list` is moved from. The prefix sub_act1 yields a reference from the column
    // sub_act1_system_efx.
    for (auto& prefix : list.columns)
        references.push_back({Reference::ROW, prefix + "_system_efx", "DataMain_SystemEffect", {}, {}});
    effects.push_back(std::move(list));
    return *this;
}

TableClass& TableClass::AddReferences(Reference::Kind kind, std::string_view columns, std::string_view table,
                                      std::string_view when) {
    // Without '=', `equals` is the length of `when`, which leaves the value empty; the second min
    // keeps substr from throwing past the end. "system_efx=Cash_hero" splits at 10.
    size_t equals = std::min(when.find('='), when.size());
    for (auto& column : ColumnNames(columns))
        references.push_back({kind, column, std::string(table), std::string(when.substr(0, equals)),
                              std::string(when.substr(std::min(equals + 1, when.size())))});
    return *this;
}

TableClass& TableClass::Refers(std::string_view columns, std::string_view table, std::string_view when) {
    return AddReferences(Reference::ROW, columns, table, when);
}
TableClass& TableClass::RefersToTexts(std::string_view columns) {
    return AddReferences(Reference::TEXT, columns);
}
TableClass& TableClass::Pictures(std::string_view columns) {
    return AddReferences(Reference::PICTURE, columns);
}
TableClass& TableClass::Sounds(std::string_view columns) {
    return AddReferences(Reference::SOUND, columns);
}
TableClass& TableClass::Templates(std::string_view columns) {
    return AddReferences(Reference::TEMPLATE, columns);
}

/// "id, cost_{01-12}" is id, cost_01 … cost_12.
std::vector<std::string> TableClass::ColumnNames(std::string_view columns) {
    std::vector<std::string> names;
    for (auto column : Split(columns, ',')) {
        std::string name(Trim(column));
        size_t open = name.find('{'), dash = name.find('-', open), close = name.find('}', open);
        if (open == std::string::npos) {
            names.push_back(name);
            continue;
        }
        std::string first = name.substr(open + 1, dash - open - 1);
        int last = std::stoi(name.substr(dash + 1, close - dash - 1));
        for (int n = std::stoi(first); n <= last; ++n) {
            std::string number = std::to_string(n);
            // The width of the first number sets the padding: for {01-12}, 1 becomes 01 and 10
            // stays 10, while {1-4} gets no zeros.
            if (number.size() < first.size()) number.insert(0, first.size() - number.size(), '0');
            names.push_back(name.substr(0, open) + number + name.substr(close + 1));
        }
    }
    return names;
}
