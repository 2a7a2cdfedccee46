/*
 * Keeps the packed table files that a test has given so far and offers them to the client as
 * bundles, and writes tuning values as JSON rows.
 */
#include "tests/data/TableFiles.h"

#include <gtest/gtest.h>

#include "data/LoadedBundles.h"
#include "engine/base/Format.h"
#include "engine/device/BundleWriter.h"
#include "tests/TempFolder.h"

void TableFiles::Set(const std::string& table, const std::string& bytes) {
    m_files[table] = bytes;
    BundleWriter writer;
    // The bundle is built anew from all the files kept, so tables given earlier stay beside the
    // new one.
    for (auto& [name, file] : m_files)
        EXPECT_TRUE(file.empty() || writer.Add(name + "_za", BundleKind::TABLE, file));
    Ptr<Bundle> bundle = OpenAsFile(writer);
    LoadedBundles::Add("resbasedata", bundle);
    LoadedBundles::Add("resmessagedata", bundle);
    LoadedBundles::Add("ressystemdata", bundle);
}

std::string TuningRows(const std::map<std::string, double>& values) {
    std::string rows;
    // std::to_string writes six decimals, so the value 0.5 stands as 0.500000 in both config
    // columns.
    for (auto& [key, value] : values)
        rows += Format(R"({0}{{"IndexKey":"{1}","config_gl":{2},"config_kr":{2}}})", rows.empty() ? "" : ",",
                       key, std::to_string(value));
    return "[" + rows + "]";
}
