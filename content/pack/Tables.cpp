#include "content/pack/Recipes.h"
#include "content/pack/TableSource.h"
#include "engine/base/Checksum.h"

namespace Packing {

namespace {

/// The bundle in which the client looks for a table. The texts of the start-up are needed before the others
/// are downloaded.
std::string BundleOf(const std::string& table) {
    if (table == "MessageData_StringSystem") return "ressystemdata";
    return table.starts_with("MessageData_") ? "resmessagedata" : "resbasedata";
}

/// All tables are read for each of the bundles, as texts may stand in any of them; the first one reports the
/// mistakes.
void Pack(Workbench& bench, const std::string& bundle) {
    Faults known;
    auto forms = ReadTableForms(bench.content + "/../src/data");
    auto tables =
        ReadTables(bench.content + "/tables", forms, bundle == "resbasedata" ? bench.faults : known);
    for (auto& [name, rows] : tables) {
        if (BundleOf(name) != bundle) continue;
        auto whole = nlohmann::ordered_json(rows).dump();
        if (!bench.writer.Add(name + "_za", BundleKind::TABLE, Deflate(whole)))
            bench.faults.Add({name, 0}, "there are two such tables");
    }
}

}  // namespace

void PackTables(Workbench& bench) {
    Pack(bench, "resbasedata");
}
void PackTexts(Workbench& bench) {
    Pack(bench, "resmessagedata");
}
void PackSystemTexts(Workbench& bench) {
    Pack(bench, "ressystemdata");
}

}  // namespace Packing
