/*
 * Checks that described records turn into JSON and back. The sample records name their fields in
 * DESCRIBE, and the text follows that order. A record is written, read into a fresh one and
 * written again, so equal texts stand for equal contents.
 */
#include "engine/base/RecordJson.h"

#include <gtest/gtest.h>

#include "engine/base/Describe.h"
#include "engine/base/OrderedMap.h"

namespace {

struct Gem : Record {
    int grade = 0;
    std::string name;
};
DESCRIBE(Gem, grade, name)

struct Choice : Record {
    int8_t sort = -1;
    bool isUp = true;
    float share = 0.5f;
    std::vector<int> kinds;
    Gem best;
    Ptr<Gem> worst;
};
DESCRIBE(Choice, sort, isUp, share, kinds, best, worst)

TEST(RecordJson, GivesBackWhatItTook) {
    Choice choice;
    choice.kinds = {3, 1};
    choice.best.name = "a \"b\" é";
    choice.worst = New<Gem>();
    choice.worst->grade = -7;
    std::string json = ToJson(choice);
    EXPECT_EQ(json,
              R"({"sort":-1,"isUp":true,"share":0.5,"kinds":[3,1],"best":{"grade":0,"name":"a \"b\" é"},)"
              R"("worst":{"grade":-7,"name":""}})");
    Choice read;
    EXPECT_TRUE(FromJson(read, json));
    EXPECT_EQ(ToJson(read), json);
}

struct GemPouch : Record {
    OrderedMap<int, Ptr<Gem>> gems;
    OrderedMap<std::string, int> counts;
    std::vector<Ptr<const Gem>> rows;
};
DESCRIBE(GemPouch, gems, counts, rows)

TEST(RecordJson, MapsKeepTheirOrder) {
    GemPouch pouch;
    pouch.gems[9] = New<Gem>();
    pouch.gems[-2] = New<Gem>();
    pouch.counts = {{"b", 1}, {"a", 2}};
    // The expected text has no "rows": a list of pointers to const records is left out even when
    // it is filled.
    pouch.rows = {New<Gem>()};
    std::string json = ToJson(pouch);
    EXPECT_EQ(
        json,
        R"({"gems":[[9,{"grade":0,"name":""}],[-2,{"grade":0,"name":""}]],"counts":[["b",1],["a",2]]})");
    GemPouch read;
    // This entry has to be gone after reading, which replaces the contents of a map and does not
    // add to them.
    read.counts["old"] = 3;
    EXPECT_TRUE(FromJson(read, json));
    EXPECT_EQ(ToJson(read), json);
}

TEST(RecordJson, WhatDoesNotFitStaysAsItWas) {
    Choice choice;
    // 300 is too large for int8_t, so sort stays -1, and "no" leaves isUp true. The unknown key
    // "more" is passed over, and the reading still counts as a success.
    EXPECT_TRUE(
        FromJson(choice, R"({"sort":300,"isUp":"no","kinds":7,"best":[],"worst":null,"more":1,"share":2})"));
    EXPECT_EQ(ToJson(choice),
              R"({"sort":-1,"isUp":true,"share":2.0,"kinds":[],"best":{"grade":0,"name":""},"worst":null})");
    // Without a JSON object at the top, reading fails as a whole, unlike with a single unfitting
    // field.
    for (const char* broken : {"", "{", "[]", "null"}) EXPECT_FALSE(FromJson(choice, broken)) << broken;
}

}  // namespace
