/*
 * Checks how hand-written JSON sources become table rows, how formulas in them are computed, and
 * that the table forms match the client's record classes. The fixture writes a source into a
 * temporary folder, lets ReadTables turn the whole folder into lists of rows by table name, and
 * keeps the faults in `lines`. A test may change `forms` before it calls Read. Files of earlier
 * calls in the same test stay in the folder and are read again.
 */
#include "content/pack/TableSource.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "content/pack/Files.h"
#include "content/pack/Formula.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "tests/TempFolder.h"

using namespace Packing;

namespace {

/// A folder with the sources of one small table.
class TableSourceTest : public testing::Test {
protected:
    TableRowLists Read(const std::string& text, const std::string& file = "Levels.json") {
        std::filesystem::create_directories(folder);
        WriteFile(folder + "/" + file, text);
        Faults faults;
        auto lists = ReadTables(folder, forms, faults);
        lines.clear();
        // Cuts off the folder and its slash, so that tests can compare lines such as
        // "Levels.json:3: ..." wherever the temporary folder lies.
        for (auto& line : faults.Lines()) lines.push_back(line.substr(folder.size() + 1));
        return lists;
    }

    // Must stand before `folder`, which is made from it; members are initialized in the order of
    // their declaration.
    const TempFolder temp;
    const std::string folder = temp / "tables";
    std::map<std::string, TableForm> forms = {{"Levels",
                                               {{{"level", {TableColumn::WHOLE}},
                                                 {"exp", {TableColumn::WHOLE}},
                                                 {"rate", {TableColumn::NUMBER}},
                                                 {"name", {TableColumn::TEXT}}},
                                                {"level"}}}};
    std::vector<std::string> lines;
};

// The rule gives rows 0 to 2 and the written row is the fourth. For n = 3, exp is 50 * 9 = 450,
// and rate uses that finished column: 450 / 4 = 112.5.
TEST_F(TableSourceTest, ARuleMakesARowForEachNumber) {
    auto rows = Read(R"([
        {"for": "n = 1-3", "level": "=n", "exp": "=50 * n ^ 2", "rate": "=exp / 4", "name": "floor_{=n * 2}"},
        {"level": 4, "exp": 2000000000}])")["Levels"];
    ASSERT_EQ(lines, std::vector<std::string>());
    ASSERT_EQ(rows.size(), 4u);
    EXPECT_EQ(rows[2].dump(), R"({"level":3,"exp":450,"rate":112.5,"name":"floor_6"})");
}

TEST_F(TableSourceTest, RollsInOneRowHaveNothingInCommon) {
    auto rows = Read(R"_([
        {"for": "n = 1-200", "level": "=n", "exp": "=random(1, 100)", "rate": "=random(1, 100)"}])_")
        ["Levels"];
    std::map<int, int> differences;
    // Adding 100 before the remainder brings negative differences into 0 to 99. With independent
    // rolls, 200 rows spread over 100 differences, about two for each; if both columns shared a
    // roll, all 200 would fall on one difference.
    for (auto& row : rows) ++differences[(row["exp"].get<int>() - row["rate"].get<int>() + 100) % 100];
    for (auto& [difference, count] : differences) EXPECT_LT(count, 12) << difference;
}

TEST_F(TableSourceTest, TextsWrittenInARowGetAKey) {
    auto lists = Read(R"([{"level": 7, "name": ["Knight", "기사"]}])");
    // The key is made by the reader, so the test takes it from the row and looks for the same one
    // in the string table.
    std::string key = lists["Levels"][0]["name"];
    EXPECT_EQ(lists["MessageData_StringTable"][0].dump(),
              R"({"StringKey":")" + key + R"(","Korean":"기사","English":"Knight"})");
}

TEST_F(TableSourceTest, RowsOfARuleThatSayTheSameShareATextButOthersKeepTheirs) {
    // n % 2 + 1 runs 1, 2, 1, 2, so rows 1 and 3 share "Floor 1" and rows 2 and 4 share "Floor 2".
    // With the separate text of the written row that makes three texts.
    auto lists = Read(R"([{"level": 9, "name": ["Floor 1", "1층"]},
        {"for": "n = 0-3", "level": "=n + 1", "name": ["Floor {=n % 2 + 1}", "{=n % 2 + 1}층"]}])");
    auto& rows = lists["Levels"];
    EXPECT_EQ(rows[1]["name"], rows[3]["name"]);
    EXPECT_NE(rows[1]["name"], rows[2]["name"]);
    EXPECT_NE(rows[0]["name"], rows[1]["name"]) << "Other tables may name a written row's text.";
    EXPECT_EQ(lists["MessageData_StringTable"].size(), 3u);
}

TEST_F(TableSourceTest, SeveralFilesMakeOneTable) {
    Read(R"([{"level": 1}])", "Levels.first.json");
    auto lists = Read(R"([{"level": 2}])", "Levels.second.json");
    EXPECT_EQ(lines, std::vector<std::string>());
    EXPECT_EQ(lists["Levels"].size(), 2u);
}

TEST_F(TableSourceTest, AStarSetsAllColumnsThatBeginSo) {
    // Replaces the columns but keeps `level` as the key. The star fills rate_kr with 5, while
    // rate_jp keeps the 6 that its row names. A star that fits no column is a fault.
    forms["Levels"].columns = {{"level", {TableColumn::WHOLE}},
                               {"rate_kr", {TableColumn::WHOLE}},
                               {"rate_jp", {TableColumn::WHOLE}}};
    auto rows = Read(R"([
        // So are comments.
        {"level": 1, "rate_*": 5, "rate_jp": 6}, {"level": 2, "price_*": 5}])")["Levels"];
    EXPECT_EQ(rows[0].dump(), R"({"level":1,"rate_kr":5,"rate_jp":6})");
    EXPECT_EQ(lines, std::vector<std::string>({"Levels.json:3: Levels has no column price_*"}));
}

// A row takes the columns it doesn't name from the row whose key stands in "like", and these
// follow its own. Copies can be chained: row 3 gets "Squire" from row 2, not "Knight" from row 1.
// The row must stand earlier, so 5 is not found although it comes later.
TEST_F(TableSourceTest, ARowThatIsLikeAnotherNamesOnlyItsOwn) {
    auto rows = Read(R"([{"level": 1, "exp": 50, "name": ["Knight", "기사"]},
        {"like": 1, "level": 2, "name": "Squire"}, {"like": 2, "level": 3, "exp": 70},
        {"like": 5, "level": 4}, {"level": 5}])")["Levels"];
    EXPECT_EQ(rows[1].dump(), R"({"level":2,"name":"Squire","exp":50})");
    EXPECT_EQ(rows[2].dump(), R"({"level":3,"exp":70,"name":"Squire"})");
    EXPECT_EQ(lines, std::vector<std::string>{"Levels.json:3: no row before this one has the key 5"});
}

// "of" puts a row into a part and doesn't appear in the result. "{all of Village}" becomes the
// keys of that part, here 1 and 2 with the row itself, also when its rows come later.
TEST_F(TableSourceTest, ARowMayNameAPartOfItsTable) {
    auto rows = Read(R"([{"level": 1, "of": "Village", "name": "{all of Village},{all of Town}"},
        {"level": 2, "of": "Village"}, {"level": 3, "of": "Town"},
        {"level": 4, "name": "{all of City}"}])")["Levels"];
    EXPECT_EQ(rows[0].dump(), R"({"level":1,"name":"1,2,3"})");
    EXPECT_EQ(lines, std::vector<std::string>{R"(Levels.json:3: name: no row is "of" City)"});
}

TEST_F(TableSourceTest, AKeyOfSignsAloneIsAMistake) {
    forms["Levels"].key = {"name"};
    Read(R"([{"name": ""}, {"name": "**"}, {"name": "바보"}, {"name": "a*"}])");
    // The empty key and "**" fail; Hangul counts as letters, and one letter beside a sign is
    // enough.
    EXPECT_EQ(lines, std::vector<std::string>(2, "Levels.json:1: the key should have a letter or a digit"));
}

// One faulty row doesn't stop the reading, so a single run shows all the faults in the order of
// the file. The rule for 10 to 12 would make three rows, yet its unknown name is reported once.
// 3000000000 is above the largest 32-bit integer, 2147483647.
TEST_F(TableSourceTest, EachMistakeIsReportedWithItsLine) {
    Read(R"([
        {"level": 1,
         "Exp": 5},
        {"level": 2, "exp": "5"},
        {"level": 3, "exp": 3000000000},
        {"level": 1},
        {"level": 5, "level": 6},
        {"level": 7, "name": ["only one"]},
        {"for": "n = 10-12", "level": "=n", "exp": "=m + 1"},
        {"for": "n", "level": "=n"}
    ])");
    EXPECT_EQ(lines, std::vector<std::string>({
                         "Levels.json:3: Levels has no column Exp",
                         "Levels.json:4: exp: this should be a whole number",
                         "Levels.json:5: exp: this is too large",
                         "Levels.json:6: a row with the key 1 stands at line 2",
                         "Levels.json:7: a column stands twice in this row",
                         "Levels.json:8: name should be a text, or [\"English\", \"한국어\"]",
                         "Levels.json:9: exp: nobody knows 'm'",
                         "Levels.json:10: 'for' should be such as \"n = 1-100\"",
                     }));
    Read("[{\"level\": 1},\n {\"level\" 2}]");
    EXPECT_EQ(lines.size(), 1u);
    // The broken Levels.json of the call before still lies in the folder, so just the last line is
    // compared.
    Read("[]", "Unknown.json");
    EXPECT_EQ(lines.back(), "Unknown.json: there is no table Unknown");
}

TEST(Formula, ComputesByTheUsualRules) {
    auto names = [](const std::string& name) { return name == "n" ? std::optional(6.0) : std::nullopt; };
    // The power binds tighter than the sign and groups from the right: 2 ^ 9 = 512. The remainder
    // keeps fractions: 2.5 % 2 = 0.5. pick counts its choices from 1 and takes the last for a
    // number beyond them, as for n = 6.
    for (auto& [text, expected] : std::map<std::string, double>{{"1 + 2 * 3", 7},
                                                                {"-2 ^ 2", -4},
                                                                {"2 ^ 3 ^ 2", 512},
                                                                {"(n - 1) / 2 % 2", 0.5},
                                                                {"pick(2, 5, 10, 20)", 10},
                                                                {"pick(n, 5, 10, 20)", 20},
                                                                {"max(round(2.5), min(n, 2))", 3}})
        EXPECT_EQ(Formula::Compute(text, names), expected) << text;
    for (const char* wrong : {"", "1 +", "(1", "n n", "x", "1 / 0", "round(1, 2)"})
        EXPECT_THROW(Formula::Compute(wrong, names), std::runtime_error) << wrong;
}

TEST(TableForms, AgreeWithTheClient) {
    // The path is relative, so the tests must run where src/data can be found.
    auto forms = ReadTableForms("src/data");
    for (auto* table : TableClass::All()) {
        if (table->name == "ItemData_StageItem") continue;  // maps are drawn, not written as rows
        TableForm& form = forms[table->name];
        auto& fields = RecordClass::Of(table->row).Fields();
        // Equal counts and a column for each field together mean that neither side has a column
        // the other lacks.
        EXPECT_EQ(form.columns.size(), fields.size()) << table->name;
        for (auto& field : fields) EXPECT_TRUE(form.columns.count(field.name)) << table->name << field.name;
        EXPECT_EQ(form.key, table->key) << table->name;
    }
}

}  // namespace
