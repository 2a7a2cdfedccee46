#include "tests/data/TableFiles.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "data/LoadedBundles.h"
#include "engine/base/Format.h"
#include "engine/device/BundleWriter.h"

void TableFiles::Set(const std::string& table, const std::string& bytes) {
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

std::string TuningRows(const std::map<std::string, double>& values) {
    std::string rows;
    for (auto& [key, value] : values)
        rows += Format(R"({0}{{"IndexKey":"{1}","config_gl":{2},"config_kr":{2}}})", rows.empty() ? "" : ",",
                       key, std::to_string(value));
    return "[" + rows + "]";
}
