#include "content/pack/Recipes.h"
#include "content/pack/TableSource.h"
#include "engine/base/Checksum.h"

namespace Packing {

static void PackTables(Workbench& bench, bool texts) {
    auto forms = ReadTableForms(bench.content + "/../src/data");
    Faults ignored;  // both bundles read the same sources: one reports the mistakes
    for (auto& [name, rows] : ReadTables(bench.content + "/tables", forms, texts ? ignored : bench.faults)) {
        if (name.starts_with("MessageData_") != texts) continue;
        auto whole = nlohmann::ordered_json(rows).dump();
        if (!bench.writer.Add(name + "_za", BundleKind::TABLE, Deflate(whole)))
            bench.faults.Add({name, 0}, "there are two such tables");
    }
}

void PackTables(Workbench& bench) {
    PackTables(bench, false);
}
void PackTexts(Workbench& bench) {
    PackTables(bench, true);
}

}  // namespace Packing
