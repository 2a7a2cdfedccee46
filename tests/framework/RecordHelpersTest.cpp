/*
 * Covers helpers that reach record fields by name, copy records deeply, and turn lists into JSON
 * and back, also through the stored settings. Step is described with DESCRIBE and points to
 * another Step, which serves both the lookup by name and the deep copy.
 */
#include "framework/values/RecordHelpers.h"

#include <gtest/gtest.h>

#include "engine/base/Describe.h"
#include "engine/base/Settings.h"
#include "framework/settings/StoredValues.h"

using namespace UtilFunction;

namespace {

enum class Weather { SUN, RAIN };
ENUM_NAMES(Weather, SUN, RAIN);

struct Step : Record {
    int number = 0;
    std::string name;
    Ptr<Step> next;
};
DESCRIBE(Step, number, name, next)

TEST(RecordHelpers, FieldsAreFoundByNameAndExactType) {
    Step step;
    int number = 5;
    EXPECT_TRUE(SetMemberValue(step, "number", 3));
    EXPECT_TRUE(GetMemberValue(step, "number", number));
    EXPECT_EQ(number, 3);
    EXPECT_FALSE(GetMemberValue(step, "name", number));
    // A failed read does not keep the old 3 but sets the target to its default.
    EXPECT_EQ(number, 0);
    EXPECT_FALSE(SetMemberValue(step, "number", int16_t{3}));

    EXPECT_EQ(ToEnum("RAIN", Weather::SUN), Weather::RAIN);
    for (const char* none : {"Rain", "1", ""}) EXPECT_EQ(ToEnum(none, Weather::SUN), Weather::SUN) << none;
}

TEST(RecordHelpers, ACopySharesNothing) {
    auto step = New<Step>();
    step->next = New<Step>();
    auto copy = FieldDeepClone(step);
    copy->next->number = 7;
    EXPECT_EQ(step->next->number, 0);
    EXPECT_ANY_THROW(FieldDeepClone(Ptr<Step>()));
}

TEST(RecordHelpers, ListsAreReadWithAndWithoutTheirBrackets) {
    using Numbers = std::vector<int>;
    EXPECT_EQ(JsonHelper::listToJson(Numbers{5, 5, 7}), R"({"list":[5,5,7]})");
    for (const char* text : {R"( {"list":[1,2]})", "[1,2]", "1,2"})
        EXPECT_EQ(JsonHelper::getJsonList<int>(text), (Numbers{1, 2})) << text;
    // No list, a text cut off, a wrong element and a number too large for int all give nothing
    // instead of part of a list.
    for (const char* text : {R"({"list":3})", R"({"list")", "[1,", "a", R"(["a"])", "3000000000"})
        EXPECT_FALSE(JsonHelper::getJsonList<int>(text)) << text;
}

TEST(RecordHelpers, ListsOfRecordsLastBetweenRuns) {
    std::vector<Step> steps(2), read;
    steps[1].name = "\xff\"";  // no text at all
    SaveJsonList("Steps", steps);
    LoadJsonList("Steps", read);
    ASSERT_EQ(read.size(), 2u);
    // The byte that is not valid UTF-8 comes back as the replacement character, while the quote
    // survives its escaping.
    EXPECT_EQ(read[1].name, "\uFFFD\"");
    Settings::RemoveAll();
}

}  // namespace
