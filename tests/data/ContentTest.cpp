#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "boot/Content.h"
#include "content/pack/Files.h"
#include "data/LoadedBundles.h"
#include "data/ResManager.h"
#include "data/Table.h"
#include "data/TableClass.h"
#include "engine/base/Checksum.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/draw/Sprites.h"
#include "engine/motion/Figure.h"
#include "engine/motion/Figures.h"
#include "engine/motion/ParticleEffect.h"
#include "engine/objects/Copier.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/SceneText.h"
#include "engine/sound/Sounds.h"
#include "framework/Logging.h"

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
    ~ContentTest() override {
        Lifecycle::EndAll();
        StaticBase::ResetAll();
    }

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
                return SceneTexts::Has("templates/" + name) || Figures::Has(name) || Sprites::Find(name) ||
                       ParticleEffect::Find(name);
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

TEST_F(ContentTest, AFigureStandsForAnObjectThatShowsIt) {
    Ref<Object> prefab = ResManager::GetResPrefab("paladin");
    ASSERT_TRUE(prefab);
    EXPECT_FALSE(prefab->ActiveInScene());
    Ref<Object> unit = Copy(*prefab);
    EXPECT_TRUE(unit->Get<Figure>()->CurrentSprite());
    EXPECT_EQ(ResManager::GetResPrefab("Paladin"), prefab);
}

using Texts = std::vector<std::string>;

/// Keys that code names where it asks for a text: in the call itself, or as constants such as
/// `constexpr int TRY_AGAIN = 20416`.
Texts AskedInCode(const std::string& code) {
    static const std::regex key(R"re("(\w+)"|\b(\d{4,})\b)re"), constant(R"(int [A-Z0-9_]+ = (2\d{4});)");
    Texts asked;
    for (size_t at = 0; (at = code.find("Msg(", at)) != std::string::npos;) {  // GetMsg, GetSystemMsg
        size_t line = code.rfind('\n', at), from = at + 4;
        at = code.find_first_of(",;{", from);
        std::string before = code.substr(line + 1, from - line - 1);
        if (before.find("Get") == std::string::npos || before.find("//") != std::string::npos) continue;
        std::string argument = code.substr(from, at - from);
        if (argument.find("Format(") != std::string::npos) continue;  // put together while it runs
        for (std::sregex_iterator k(argument.begin(), argument.end(), key), end; k != end; ++k)
            asked.push_back((*k)[1].str() + (*k)[2].str());
    }
    if (code.find("Msg") == std::string::npos) return asked;
    for (std::sregex_iterator c(code.begin(), code.end(), constant), end; c != end; ++c)
        asked.push_back((*c)[1]);
    return asked;
}

/// Attributes of scene files that are keys: "System_Ok", "20582".
Texts AskedInScene(const std::string& scene) {
    static const std::regex key(R"re(="(System_\w+|\d{5,})")re");
    Texts asked;
    for (std::sregex_iterator k(scene.begin(), scene.end(), key), end; k != end; ++k)
        asked.push_back((*k)[1]);
    return asked;
}

TEST_F(ContentTest, TablesAreReadWithoutALineInTheLog) {
    std::string log;
    UtilFunction::SetUserDebugCode(UtilFunction::DebugCode_Log);
    auto receiver = Log::AddReceiver([&](Log::Level level, const std::string& line) {
        if (level >= Log::Level::WARNING) log += line.substr(0, line.find('\n')) + "\n";
    });
    Ref<Object> home = Object::Make("Home");
    home->Add<ResManager>();
    for (auto& table : home->FindAllIn<TableBase>())
        if (tables.contains(TableClass::Of(*table).name)) table->GetCount();
    Log::RemoveReceiver(receiver);
    EXPECT_EQ(log, "");
}

TEST_F(ContentTest, EveryTextThatCodeAndScenesAskForIsThere) {
    std::string missing;
    auto check = [&](const std::string& file, const Texts& asked) {
        for (auto& text : asked)
            if (!keys["texts"].contains(text)) missing += file + " asks for " + text + "\n";
    };
    for (auto& file : Packing::FilesIn("src")) check(file, AskedInCode(Packing::ReadFile(file)));
    for (const char* folder : {"content/scenes", "content/templates", "content/kit"})
        for (auto& file : Packing::FilesIn(folder)) check(file, AskedInScene(Packing::ReadFile(file)));
    EXPECT_EQ(missing, "");
}

}  // namespace
