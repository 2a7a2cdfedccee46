#include "tests/data/TablesTest.h"

#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "data/LoadedBundles.h"
#include "data/TableClass.h"
#include "engine/base/Checksum.h"
#include "engine/base/Settings.h"
#include "engine/device/BundleWriter.h"

TablesTest::TablesTest() {
    Clock::UseTestClock();
    UtilFunction::SetUserDebugCode(UtilFunction::DebugCode_Log);
    m_receiver = Log::AddReceiver([this](Log::Level level, const std::string& line) {
        if (level >= Log::Level::WARNING) m_log.push_back(line);
    });
    m_tables = Object::Make("Tables");
}

TablesTest::~TablesTest() {
    Log::RemoveReceiver(m_receiver);
    Lifecycle::EndAll();
    StaticBase::ResetAll();
    Settings::RemoveAll();
}

std::string TablesTest::TableName(std::type_index type) {
    for (auto* table : TableClass::All())
        if (table->type == type) return table->name;
    throw std::logic_error("no TABLE for this class");
}

std::string TablesTest::Pack(std::string_view json) {
    return Deflate(json);
}

void TablesTest::SetFile(const std::string& table, const std::string& bytes) {
    m_files[table] = bytes;
    BundleWriter writer;
    for (auto& [name, file] : m_files)
        EXPECT_TRUE(file.empty() || writer.Add(name + "_za", BundleKind::TABLE, file));
    auto whole = writer.Bytes();
    std::string path = testing::TempDir() + "tables" + std::to_string(getpid());
    std::ofstream(path, std::ios::binary)
        .write(reinterpret_cast<const char*>(whole.data()), static_cast<std::streamsize>(whole.size()));
    auto bundle = Bundle::Open(path);
    std::filesystem::remove(path);
    LoadedBundles::Add("resbasedata", bundle);
    LoadedBundles::Add("resmessagedata", bundle);
    LoadedBundles::Add("ressystemdata", bundle);
}

int TablesTest::Count(std::string_view part) const {
    return static_cast<int>(std::count_if(m_log.begin(), m_log.end(),
                                          [&](auto& line) { return line.find(part) != std::string::npos; }));
}
