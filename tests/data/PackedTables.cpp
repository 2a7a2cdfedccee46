/*
 * Unpacks three bundles of tables into parsed rows before a test body runs, and gathers the values
 * of each table's first key column, so that a test can check whether a reference leads anywhere.
 * Stage maps give keys by their entry names alone and are not parsed. When the test is over, the
 * objects are ended before the statics are reset.
 */
#include "tests/data/PackedTables.h"

#include "boot/Content.h"
#include "data/LoadedBundles.h"
#include "data/TableClass.h"
#include "engine/base/Checksum.h"
#include "engine/base/Static.h"
#include "engine/objects/Lifecycle.h"

PackedTables::PackedTables() {
    if (!Content::Open()) ADD_FAILURE() << "Run tools/check: it packs the content.";
    for (const char* bundle : {"resbasedata", "resmessagedata", "ressystemdata"})
        for (auto& entry : LoadedBundles::Find(bundle)->Entries())
            Read(entry.name, {reinterpret_cast<const char*>(entry.data.data()), entry.data.size()});
    // The name is cut after its first 12 characters; stoi stops at the underscore and drops
    // leading zeros, so "0101_za" becomes "101".
    for (auto& map : LoadedBundles::Find("resstagedata")->Entries())  // "MapItemData_0101_za"
        keys["ItemData_StageItem"].insert(std::to_string(std::stoi(std::string(map.name.substr(12)))));
}

PackedTables::~PackedTables() {
    Lifecycle::EndAll();
    StaticBase::ResetAll();
}

void PackedTables::Read(std::string_view entry, std::string_view packed) {
    std::string table(entry.substr(0, entry.size() - 3));  // "_za"
    auto& rows = tables[table] = Json::parse(*Inflate(packed, 1 << 30));
    auto* declared = TableClass::Find(table);
    // Tables that hold texts share one set, so a text key is found whichever of them has it.
    for (auto& row : rows) keys[declared->holdsTexts ? "texts" : table].insert(Value(row, declared->key[0]));
}

std::string PackedTables::Value(const Json& row, const std::string& column) {
    auto found = row.find(column);
    if (found == row.end()) return "0";
    return found->is_string() ? found->get<std::string>() : found->dump();
}

int PackedTables::Number(const Json& row, const std::string& column) {
    auto found = row.find(column);
    return found != row.end() && found->is_number() ? found->get<int>() : 0;
}
