#pragma once
#include <gtest/gtest.h>

#include <map>
#include <nlohmann/json.hpp>
#include <set>

/// All rows of the packed content as they stand there, for tests that ask the tables.
class PackedTables : public testing::Test {
protected:
    using Json = nlohmann::json;

    PackedTables();
    ~PackedTables() override;

    /// A column as a text; "0" when the row leaves it out.
    static std::string Value(const Json& row, const std::string& column);
    static int Number(const Json& row, const std::string& column);

    std::map<std::string, Json> tables;
    std::map<std::string, std::set<std::string>> keys;  // first parts of the keys of a table; all "texts"

private:
    void Read(std::string_view entry, std::string_view packed);
};
