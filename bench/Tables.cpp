/*
 * Measures how fast tables are read and searched, next to what the libraries take for the same
 * work. A made-up table, built once as deflated JSON, serves the first four benchmarks: two turn
 * it into rows or a parsed document, and two look its rows up by key. These share one rule for
 * keys and one shuffled order, so that their figures can be compared. The last benchmark leaves
 * the made-up table aside and reads real ones from the packed bundles.
 */
#include "data/Table.h"

#include <benchmark/benchmark.h>
#include <malloc.h>
#include <simdjson.h>

#include <random>
#include <unordered_map>

#include "boot/Content.h"
#include "data/LoadedBundles.h"
#include "data/ResManager.h"
#include "data/TableClass.h"
#include "data/TableReader.h"
#include "engine/base/Checksum.h"
#include "engine/base/Describe.h"
#include "engine/device/BundleWriter.h"
#include "engine/objects/Object.h"
#include "tests/TempFolder.h"

// Reading a table of 50,000 rows and 80 columns beside inflating and parsing the same bytes with the
// libraries alone; a look-up by key beside one in the library's hash map; and the tables that the start reads
// before anything is shown, from the packed content.

#define TEN(name) name##0, name##1, name##2, name##3, name##4, name##5, name##6, name##7, name##8, name##9

namespace StructResource {
// The 80 columns are 1 key, 60 whole numbers, 4 fractions and 15 texts. A member added here must
// be named in `DESCRIBE` too, because `Packed` writes the fields that the description lists.
struct stBench_Wide : stResDataClone {
    int id = 0, TEN(a), TEN(b), TEN(c), TEN(d), TEN(e), TEN(f);
    float g = 0, h = 0, i = 0, j = 0;
    std::string TEN(s), t, u, v, w, x;
};
DESCRIBE(stBench_Wide, id, TEN(a), TEN(b), TEN(c), TEN(d), TEN(e), TEN(f), g, h, i, j, TEN(s), t, u, v, w, x)
}  // namespace StructResource

class Bench_Wide : public ItemData__BaseRes<StructResource::stBench_Wide, Bench_Wide, int> {};
TABLE(Bench_Wide).Key("id");

namespace {

constexpr int ROWS = 50000;

// Made at the first call and then kept. The fixed seed gives the same bytes in every run, so
// figures of different days can be compared.
const std::string& Packed() {
    static const std::string packed = [] {
        std::mt19937 random(1);
        std::string json = "[";
        for (int row = 0; row < ROWS; ++row) {
            json += row ? ",{" : "{";
            for (auto& field : RecordClass::Of(typeid(StructResource::stBench_Wide)).Fields()) {
                json += '"' + field.name + "\":";
                // Keys go up in tens, from 100000 to 599990. `KeysInRandomOrder` and
                // `LookUpRowInUnorderedMap` repeat this formula and must change with it.
                if (field.name == "id")
                    json += std::to_string(100000 + row * 10);
                else if (field.type->kind == FieldType::TEXT)
                    json += "\"icon_" + std::to_string(random() % 1000) + '"';
                else
                    json += std::to_string(random() % 10000);
                json += ',';
            }
            // Each field leaves a comma behind it, and the last one becomes the closing brace:
            // `{"id":100000,"a0":17,` ends as `{"id":100000,"a0":17}`.
            json.back() = '}';
        }
        return Deflate(json + "]");
    }();
    return packed;
}

void InflateAndParseAlone(benchmark::State& state) {
    // Builds the bytes before the timed loop, which should hold only inflating and parsing.
    Packed();
    for (auto _ : state) {
        std::string text = *Inflate(Packed(), 1 << 30);
        // New in each round, so the memory that the parser asks for is part of the cost, as it is
        // for a table read once.
        simdjson::dom::parser parser;
        benchmark::DoNotOptimize(parser.parse(text).value());
    }
}

void ReadTable(benchmark::State& state) {
    TableReader reader(*TableClass::Find("Bench_Wide"));
    size_t before = mallinfo2().uordblks, bytes = 0;
    for (auto _ : state) {
        auto rows = reader.Read(Packed(), "kr");
        // Taken while `rows` is still alive; after the round its memory would be given back.
        bytes = mallinfo2().uordblks - before;
        benchmark::DoNotOptimize(rows);
    }
    // At 1 the heap would have grown by just the size of 50,000 plain structs; what the rows keep
    // outside them comes on top.
    state.counters["memory/rows"] =
        static_cast<double>(bytes) / (ROWS * static_cast<double>(sizeof(StructResource::stBench_Wide)));
}

std::vector<int> KeysInRandomOrder() {
    std::vector<int> keys;
    for (int row = 0; row < ROWS; ++row) keys.push_back(100000 + row * 10);
    // Shuffled so that look-ups do not simply follow the order of the rows, and with a fixed seed
    // so that both benchmarks ask in the same order.
    std::shuffle(keys.begin(), keys.end(), std::mt19937(1));
    return keys;
}

void LookUpRowInTable(benchmark::State& state) {
    // The library may call this function several times to find its number of rounds, and the table
    // must be added only once.
    if (!Bench_Wide::Instance()) {
        Object::Make("Tables")->Add<Bench_Wide>();
        BundleWriter writer;
        if (!writer.Add("Bench_Wide_za", BundleKind::TABLE, Packed())) state.SkipWithError("no file");
        LoadedBundles::Add("resbasedata", OpenAsFile(writer));
    }
    auto keys = KeysInRandomOrder();
    auto& table = *Bench_Wide::Instance();
    // Whatever the table does at its first use happens here, outside the timed loop.
    table.GetCount();
    for (auto _ : state)
        for (int key : keys) benchmark::DoNotOptimize(table.GetResource(key));
    state.SetItemsProcessed(state.iterations() * ROWS);
}

void LookUpRowInUnorderedMap(benchmark::State& state) {
    std::unordered_map<int, Ptr<const TableRow>> rows;
    TableReader reader(*TableClass::Find("Bench_Wide"));
    int place = 0;
    // Relies on the rows coming in the order in which they were written: the third has place 2 and
    // so the key 100020.
    for (auto& row : reader.Read(Packed(), "kr")) rows[100000 + place++ * 10] = row;
    auto keys = KeysInRandomOrder();
    for (auto _ : state)
        for (int key : keys) benchmark::DoNotOptimize(Ptr<const TableRow>(rows.find(key)->second));
    state.SetItemsProcessed(state.iterations() * ROWS);
}

void ReadTablesOfTheStart(benchmark::State& state) {
    for (const char* name : {"resbasedata", "resmessagedata", "ressystemdata"})
        LoadedBundles::Add(name, Bundle::Open(Content::Folder() + "/" + name));
    if (!ResManager::Instance()) Object::Make("ResManager")->Add<ResManager>();

    // Gathered before the timed loop, so that the search through the objects is not measured. A
    // name without a table adds nothing, which the `tables` counter shows.
    std::vector<Ref<TableBase>> tables;
    for (std::string_view name : {"MessageData_StringTable", "MessageData_StringSkill",
                                  "MessageData_StringStory", "DataQuest_Achievement", "DataItem_Item",
                                  "DataHero_HeroBase", "DataHero_SkillBase", "DataStage_StageBase"})
        for (auto& table : ResManager::Instance()->GetObject().FindAllIn<TableBase>())
            if (TableClass::Of(*table).name == name) tables.push_back(table);
    for (auto _ : state)
        for (auto& table : tables) table->Init_Dictionary();
    int rows = 0;
    for (auto& table : tables) rows += table->GetCount();
    state.counters["tables"] = static_cast<double>(tables.size());
    state.counters["rows"] = rows;
}

BENCHMARK(InflateAndParseAlone)->Unit(benchmark::kMillisecond);
BENCHMARK(ReadTable)->Unit(benchmark::kMillisecond);
BENCHMARK(LookUpRowInUnorderedMap);
BENCHMARK(LookUpRowInTable);
BENCHMARK(ReadTablesOfTheStart)->Unit(benchmark::kMillisecond);

}  // namespace
