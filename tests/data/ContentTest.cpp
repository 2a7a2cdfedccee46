#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "boot/Content.h"
#include "content/pack/Files.h"
#include "data/LoadedBundles.h"
#include "data/TableClass.h"
#include "engine/base/Checksum.h"
#include "engine/base/Static.h"
#include "engine/draw/Sprites.h"
#include "engine/motion/Figures.h"
#include "engine/objects/SceneText.h"
#include "engine/sound/Sounds.h"

// Goes through the packed content and finds whatever names something that is not there.

namespace {

using Json = nlohmann::json;

class ContentTest : public testing::Test {
protected:
    ContentTest() {
        if (!Content::Open()) ADD_FAILURE() << "Run tools/check: it packs the content.";
        for (const char* bundle : {"resbasedata", "resmessagedata", "ressystemdata"})
            for (auto& entry : LoadedBundles::Find(bundle)->Entries()) Read(entry);
    }
    ~ContentTest() override { StaticBase::ResetAll(); }

    void Read(const Bundle::Entry& entry) {
        std::string table(entry.name.substr(0, entry.name.size() - 3));  // "_za"
        std::string_view packed(reinterpret_cast<const char*>(entry.data.data()), entry.data.size());
        auto rows = tables[table] = Json::parse(*Inflate(packed, 1 << 30));
        auto* declared = TableClass::Find(table);
        for (auto& row : rows)
            keys[declared->holdsTexts ? "texts" : table].insert(Value(row, declared->key[0]));
    }

    /// A column as a text; empty when it names nothing.
    static std::string Value(const Json& row, const std::string& column) {
        auto found = row.find(column);
        if (found == row.end()) return "0";
        return found->is_string() ? found->get<std::string>() : found->dump();
    }

    bool IsThere(const TableClass::Reference& reference, const std::string& name) {
        using Kind = TableClass::Reference;
        switch (reference.kind) {
            case Kind::ROW:
                return keys[reference.table].contains(name) || !TableClass::Find(reference.table);
            case Kind::TEXT:
                return keys["texts"].contains(name);
            case Kind::PICTURE:
                return static_cast<bool>(Sprites::Find(name));
            case Kind::SOUND:
                return Sounds::Has(name);
            case Kind::TEMPLATE:
                return SceneTexts::Has("templates/" + name) || Figures::Has(name) || Sprites::Find(name);
        }
        return false;
    }

    std::map<std::string, Json> tables;
    std::map<std::string, std::set<std::string>> keys;  // first parts of the keys of a table; all "texts"
};

TEST_F(ContentTest, WhateverARowNamesIsThere) {
    std::string missing;
    for (auto& [table, rows] : tables) {
        auto* declared = TableClass::Find(table);
        for (auto& row : rows) {
            for (auto& reference : declared->references) {
                if (!reference.when.empty() && Value(row, reference.when) != reference.value) continue;
                std::string name = Value(row, reference.column);
                if (name.empty() || name == "0" || name[0] == '-' || IsThere(reference, name)) continue;
                missing += table + " " + Value(row, declared->key[0]) + ": " + reference.column + " names " +
                           name + (reference.table.empty() ? "" : " in " + reference.table) + "\n";
            }
        }
    }
    EXPECT_EQ(missing, "");
}

/// What the code hands to GetMsg and GetSystemMsg as the key, up to a comma or the end of the call.
std::vector<std::string> AskedTexts(std::string_view code) {
    std::vector<std::string> asked;
    for (size_t at = 0; (at = code.find("Msg(", at)) != std::string::npos;) {
        std::string_view before = code.substr(0, at);
        std::string_view line = before.substr(before.rfind('\n') + 1);
        at += 4;
        if (!before.ends_with("Get") && !before.ends_with("GetSystem")) continue;
        if (line.find("//") == std::string::npos)
            asked.emplace_back(code.substr(at, code.find_first_of(",;{", at) - at));
    }
    return asked;
}

TEST_F(ContentTest, EveryTextThatCodeAsksForIsThere) {
    const std::regex word(R"re("([^"]+)"|\b([A-Z][A-Z0-9_]+)\b|\b(\d+)\b)re");
    std::string missing;
    for (auto& file : Packing::FilesIn("src")) {
        std::string code = Packing::ReadFile(file);
        for (auto& argument : AskedTexts(code)) {
            if (argument.find("Format(") != std::string::npos) continue;  // put together while it runs
            for (std::sregex_iterator w(argument.begin(), argument.end(), word), end; w != end; ++w) {
                std::string key = (*w)[1].str() + (*w)[3].str();
                if ((*w)[2].matched) {  // a constant of the same file
                    std::string constant = (*w)[2].str() + " = ";
                    size_t value = code.find(constant);
                    if (value == std::string::npos) continue;
                    value = code.find_first_not_of('"', value + constant.size());
                    key = code.substr(value, code.find_first_of("\",;", value) - value);
                }
                if (key != "0" && !keys["texts"].contains(key)) missing += file + " asks for " + key + "\n";
            }
        }
    }
    EXPECT_EQ(missing, "");
}

}  // namespace
