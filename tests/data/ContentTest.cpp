/*
 * Follows names from three sources: table rows, by the references their classes declare; literals
 * in the code, by a small scanner; and attributes of scene files, by a search for text. They are
 * looked up in the keys that PackedTables provides or among the engine's pictures, sounds,
 * templates and effects. Other tests read the tables and texts while they listen to the log, or
 * fill every text with values. Sources and scenes are opened by relative paths, so the tests have
 * to run in the folder that holds src and content.
 */
#include <filesystem>

#include "boot/Content.h"
#include "content/pack/Files.h"
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/Table.h"
#include "data/TableClass.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/draw/Sprites.h"
#include "engine/motion/Figure.h"
#include "engine/motion/Figures.h"
#include "engine/motion/ParticleEffect.h"
#include "engine/objects/Copier.h"
#include "engine/objects/SceneText.h"
#include "engine/sound/Sounds.h"
#include "framework/Logging.h"
#include "tests/LogListener.h"
#include "tests/data/PackedTables.h"

// Goes through the packed content and finds whatever names something that is not there.

namespace {

class ContentTest : public PackedTables {
protected:
    // Looks the name up where its kind lives. A row of a table that has no class counts as there,
    // since nothing can be said about it. A template may be a scene text, a figure, a picture or
    // an effect; the first that knows the name settles it.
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
                return Sounds::Has(name) || Sounds::Has(name + "_move");  // a walk, which has an end, too
            case Kind::TEMPLATE:
                return SceneTexts::Has("templates/" + name) || Figures::Has(name) || Sprites::Find(name) ||
                       ParticleEffect::Find(name);
        }
        return false;
    }
};

TEST_F(ContentTest, WhateverARowNamesIsThere) {
    std::string missing;
    for (auto& [table, rows] : tables) {
        auto* declared = TableClass::Find(table);
        for (auto& row : rows) {
            for (auto& reference : declared->references) {
                // A reference with a condition holds only in rows whose column `when` has the
                // given value; in others the same column may mean something else.
                if (!reference.when.empty() && Value(row, reference.when) != reference.value) continue;
                std::string name = Value(row, reference.column);
                // Empty, 0 and negative values such as -1 name nothing.
                if (name.empty() || name == "0" || name[0] == '-' || IsThere(reference, name)) continue;
                missing += table + " " + Value(row, declared->key[0]) + ": " + reference.column + " names " +
                           name + (reference.table.empty() ? "" : " in " + reference.table) + "\n";
            }
        }
    }
    EXPECT_EQ(missing, "");
}

// The prefab stays inactive and only its copy shows a sprite. The last line checks that names are
// found without regard to case and lead to the same object.
TEST_F(ContentTest, AFigureStandsForAnObjectThatShowsIt) {
    Ref<Object> prefab = ResManager::GetResPrefab("paladin");
    ASSERT_TRUE(prefab);
    EXPECT_FALSE(prefab->ActiveInScene());
    Ref<Object> unit = Copy(*prefab);
    EXPECT_TRUE(unit->Get<Figure>()->CurrentSprite());
    EXPECT_EQ(ResManager::GetResPrefab("Paladin"), prefab);
}

/// A number or a text in the code, and the call in whose brackets it stands.
struct Literal {
    std::string value, call;
    bool isText = false;
    bool isAlone = false;  // a whole argument, not a piece of one
};

// Reads the code once from left to right without parsing it. `word` is the last name or number
// seen, and an opening bracket pushes it on the stack as the call; a brace pushes an empty name,
// so in Foo(1, {2}) the 1 belongs to Foo and the 2 to no call. `word` is not reset by other signs:
// after Get<Figure>( the call is Figure.
std::vector<Literal> LiteralsIn(const std::string& code) {
    // The apostrophe belongs to words, so 1'000 stays one word and, not being all digits, is no
    // literal. Characters such as 'a' are caught by an earlier branch.
    auto isOfWord = [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '\''; };
    std::vector<Literal> literals;
    std::vector<std::string> calls{""};
    std::string word;
    for (size_t at = 0, end; at < code.size(); at = end) {
        end = at + 1;
        if (code.compare(at, 2, "//") == 0 || code[at] == '#') {
            // Without a further line this is npos, which ends the loop. Skipping lines with #
            // keeps the paths of includes out of the result.
            end = code.find('\n', at);
        } else if (code[at] == '"' || code[at] == '\'') {
            while (end < code.size() && code[end] != code[at]) end += code[end] == '\\' ? 2 : 1;
            ++end;
            char before = code[code.find_last_not_of(" \n", at - 1)];
            // A whole argument has a bracket or comma on both sides: "a" in Foo("a", 1) is alone,
            // in Foo("a" + b) it is not.
            bool isAlone = std::strchr("(,", before) && std::strchr("),", code[end]);
            if (code[at] == '"')
                literals.push_back({code.substr(at + 1, end - at - 2), calls.back(), true, isAlone});
        } else if (isOfWord(code[at])) {
            while (end < code.size() && isOfWord(code[end])) ++end;
            word = code.substr(at, end - at);
            if (word.find_first_not_of("0123456789") == word.npos) literals.push_back({word, calls.back()});
        } else if (code[at] == '(' || code[at] == '{') {
            calls.push_back(code[at] == '(' ? word : "");
        } else if ((code[at] == ')' || code[at] == '}') && calls.size() > 1) {
            // The condition above keeps the first, empty name on the stack, so calls.back() stays
            // valid even where brackets do not match.
            calls.pop_back();
        }
    }
    return literals;
}

// Accepts five digits within 20001 to 26999 or 40301 to 40499, except full thousands: 20582
// counts, 21000 does not. The digits are checked first, so stoi cannot throw.
bool IsNumberOfAText(const std::string& value) {
    if (value.size() != 5 || value.find_first_not_of("0123456789") != value.npos) return false;
    int number = std::stoi(value);
    return number % 1000 != 0 && ((number > 20000 && number < 27000) || (number > 40300 && number < 40500));
}

/// The values of a scene file's attributes that are the keys of texts: "System_Ok", "20582".
std::vector<std::string> AskedInScene(const std::string& scene) {
    std::vector<std::string> asked;
    for (const char* attribute : {"text=\"", "title=\"", "hint=\""}) {
        for (size_t at = 0; (at = scene.find(attribute, at)) != scene.npos;) {
            at += std::strlen(attribute);
            std::string value = scene.substr(at, scene.find('"', at) - at);
            bool isWord =
                std::ranges::all_of(value, [](unsigned char c) { return std::isalnum(c) || c == '_'; });
            bool isNumber = value.size() >= 5 && value.find_first_not_of("0123456789") == value.npos;
            // A word needs an underscore to count as a key, so "System_Ok" is one, while "OK" and
            // an empty value are taken as plain text.
            if (isNumber || (isWord && value.find('_') != value.npos)) asked.push_back(value);
        }
    }
    return asked;
}

TEST_F(ContentTest, TablesAreReadAndTextsFoundWithoutALineInTheLog) {
    std::string log;
    UtilFunction::SetUserDebugCode(UtilFunction::DebugCode_Log);
    auto receiver = Log::AddReceiver([&](Log::Level level, const std::string& line) {
        if (level >= Log::Level::WARNING) log += line.substr(0, line.find('\n')) + "\n";
    });
    for (auto& table : ResManager::Instance()->GetObject().FindAllIn<TableBase>())
        if (tables.contains(TableClass::Of(*table).name)) table->GetCount();
    for (auto& text : keys["texts"])
        ResManagerMessage::GetMsg(text);  // its key also tells where it is looked for
    // The receiver writes into the local `log`, so it has to go before that does.
    Log::RemoveReceiver(receiver);
    EXPECT_EQ(log, "");
}

// With the texts closed, a table that asks for one while it is read logs a warning. Only tables
// marked followsLanguage may do so; any other that does fails here by name.
TEST_F(ContentTest, ATableThatKeepsTextsIsReadAnewInAnotherLanguage) {
    Content::Close("resmessagedata");  // so whoever asks for a text while it is read leaves a line
    UtilFunction::SetUserDebugCode(UtilFunction::DebugCode_Log);
    std::vector<std::string> log;
    LogListener listener{log, Log::Level::WARNING};
    for (auto& table : ResManager::Instance()->GetObject().FindAllIn<TableBase>()) {
        auto& declared = TableClass::Of(*table);
        if (declared.followsLanguage || !tables.contains(declared.name)) continue;
        table->GetCount();
        EXPECT_TRUE(log.empty()) << declared.name << ": " << log.front();
        // Cleared for each table, so that a line is blamed only on the table that caused it.
        log.clear();
    }
}

TEST_F(ContentTest, WhateverTheCodeNamesIsThere) {
    auto isAnyKey = [&](const std::string& value) {
        return std::ranges::any_of(keys, [&](auto& table) { return table.second.contains(value); });
    };
    auto lacks = [&](const Literal& literal) -> const char* {
        auto& [value, call, isText, isAlone] = literal;
        bool asksForText = call == "GetMsg" || call == "GetSystemMsg";
        // Applies to bare numbers and to digits in quotes. Inside GetMsg or GetSystemMsg the
        // number must be a text; elsewhere a key of any table will do, as the number may mean
        // another row.
        if (IsNumberOfAText(value) && !(asksForText ? keys["texts"].contains(value) : isAnyKey(value)))
            return "text";
        if (!isText || value.empty()) return nullptr;
        // A name that ends in an underscore or holds a brace or a blank is a piece or a pattern
        // from which the code builds the real name, so it cannot be looked up.
        bool isWhole = value.back() != '_' && value.find_first_of("{ ") == value.npos;
        if (value.starts_with("c_") && isWhole && isAlone && !isAnyKey(value)) return "tuning value";
        if (!isAlone) return nullptr;
        if (asksForText && !keys["texts"].contains(value)) return "text";
        if (call.ends_with("Sprite") && !Sprites::Find(value)) return "picture";
        if ((call == "PlayEffect" || call == "PlayVoice") && !Sounds::Has(value)) return "sound";
        return nullptr;
    };
    std::set<std::string> missing;
    for (const char* folder : {"src", "sandbox"}) {
        for (auto& file : Packing::FilesIn(folder)) {
            if (file.starts_with("src/engine/") || file.ends_with("/main.cpp")) continue;
            for (auto& literal : LiteralsIn(Packing::ReadFile(file)))
                if (const char* kind = lacks(literal))
                    missing.insert(file + " names the " + kind + " " + literal.value);
        }
    }
    for (auto& line : missing) ADD_FAILURE() << line;
}

TEST_F(ContentTest, EveryTextThatScenesAskForIsThere) {
    for (const char* folder : {"content/scenes", "content/templates", "content/kit"})
        for (auto& file : Packing::FilesIn(folder))
            for (auto& text : AskedInScene(Packing::ReadFile(file)))
                EXPECT_TRUE(keys["texts"].contains(text)) << file << " asks for " << text;
}

TEST_F(ContentTest, EveryScreenWithATopBarHasItsRow) {
    auto& rows = keys["DataGameUI_SceneMenu"];
    for (auto& file : Packing::FilesIn("content/scenes")) {
        bool hasTopBar = Packing::ReadFile(file).find("topBar=\"true\"") != std::string::npos;
        EXPECT_TRUE(!hasTopBar || rows.contains(std::filesystem::path(file).stem())) << file;
    }
}

TEST_F(ContentTest, EveryTextIsWrittenInBothLanguagesAndTakesItsValues) {
    // 80 values serve placeholders from {0} to {79}; a brace left after formatting shows that the
    // text is no valid pattern.
    const std::vector<FormatValue> values(80, FormatValue(7));
    for (auto& [table, rows] : tables) {
        if (!TableClass::Find(table)->holdsTexts) continue;
        for (auto& row : rows) {
            bool isSetting =
                row["StringKey"] == "UI_LanguageFont" || row["StringKey"] == "System_Server_Select_onoff";
            for (const char* language : {"English", "Korean"}) {
                std::string text = row.value(language, "");
                EXPECT_TRUE(row.contains(language) || isSetting)
                    << row["StringKey"] << " has no " << language;
                // Doubled braces stand for real ones, which would remain in the result and look
                // like a fault.
                if (text.find("{{") != text.npos) continue;
                EXPECT_EQ(Format(text, std::span(values)).find_first_of("{}"), text.npos)
                    << row["StringKey"] << " is no pattern: " << text;
            }
        }
    }
}

}  // namespace
