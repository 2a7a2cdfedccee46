/*
 * Checks the tables of lessons: the saved list and the JSON columns of a lesson, and the lookups
 * that find pages, talks and tips for a battle. The columns hold small formats inside strings, so
 * the tests feed them good and broken text and count the reports. The lookups are tried with rows
 * that differ in one column, to show which columns decide.
 */
#include "data/ResManagerMessage.h"
#include "data/message/MessageTable.h"
#include "data/quest/DataQuest_Tutorial.h"
#include "data/quest/DataQuest_TutorialBE.h"
#include "data/quest/DataQuest_TutorialBE_New.h"
#include "data/quest/DataQuest_TutorialBE_Tip.h"
#include "tests/data/TablesTest.h"

namespace {

TEST_F(TablesTest, ALessonSaysWhichOnesAreDoneWithIt) {
    struct {
        const char* text;
        std::vector<int> saves;
        // An empty text means the lesson saves itself, here 5, and a lone x means it saves
        // nothing; neither is reported.
        int warnings;
    } cases[] = {{"", {5}, 0},
                 {"x", {}, 0},
                 {"1001/1002,1003", {1001, 1002, 1003}, 0},
                 {" 7 ,+8,-9", {7, 8, -9}, 0},
                 {"1,,2", {1, 2}, 1},
                 {"a,1 2,3/", {3}, 3}};
    for (auto& [text, saves, warnings] : cases) {
        m_log.clear();
        // The text is pasted between JSON quotes, so a case with a quote or backslash would need
        // escaping.
        auto& lessons =
            Table<DataQuest_Tutorial>(std::string(R"([{"tm_index": 5, "tm_save": ")") + text + "\"}]");
        lessons.Init_Dictionary();
        EXPECT_EQ(lessons.GetResource(5)->listSaveData, saves) << text;
        EXPECT_EQ(m_log.size(), static_cast<size_t>(warnings)) << text;
    }
    // The log still holds the last case, as it is cleared at the start of a round. Place 3,
    // counted from 0, is the empty piece.
    EXPECT_EQ(Count("n1=3, str_split="), 1);
}

TEST_F(TablesTest, WhatALessonNeedsAndOpensIsReadFromItsColumns) {
    Table<MessageData_StringTable>(R"([{"StringKey": "12", "English": "Hello"}])");
    ResManagerMessage::Init_LoadLanguage();
    // The conditions may be one object, an array, or an object with the array under list. In
    // lesson 4 one column is no JSON and the other has a number as its method.
    auto& lessons = Table<DataQuest_Tutorial>(R"([
        {"tm_index": 1, "beforeMethod": "{\"method\": \"HeroCount\", \"nValue\": 3}", "text_Description": "12"},
        {"tm_index": 2, "beforeMethod": "[{\"method\": \"A\"}, {\"method\": \"B\", \"sValue\": \"b\"}]",
         "text_Description": "Go 12", "scene_Shortcut": "{\"method\": \"ZiVuriScreen_Area\", \"nValue\": 1}"},
        {"tm_index": 3, "beforeMethod": "{\"list\": [{\"method\": \"C\"}]}"},
        {"tm_index": 4, "beforeMethod": "HeroCount", "scene_Shortcut": "{\"method\": 5}"}])");
    auto one = lessons.GetResource(1), two = lessons.GetResource(2), four = lessons.GetResource(4);
    ASSERT_EQ(one->listBeforeMethod.size(), 1u);
    EXPECT_EQ(one->listBeforeMethod[0].nValue, 3);
    // The text is the key 12 and is replaced by its string. Go 12 in lesson 2 is no key and stays
    // as written.
    EXPECT_EQ(one->excelData.text_Description, "Hello");
    EXPECT_FALSE(one->shortcutData);
    ASSERT_EQ(two->listBeforeMethod.size(), 2u);
    EXPECT_EQ(two->listBeforeMethod[1].sValue, "b");
    EXPECT_EQ(two->excelData.text_Description, "Go 12");
    ASSERT_TRUE(two->shortcutData);
    EXPECT_EQ(two->shortcutData->method, "ZiVuriScreen_Area");
    EXPECT_EQ(lessons.GetResource(3)->listBeforeMethod.size(), 1u);
    EXPECT_TRUE(four->listBeforeMethod.empty());
    EXPECT_FALSE(four->shortcutData);
    // These are the two bad columns of lesson 4; the absent shortcuts of lessons 1 and 3 add
    // nothing to the count.
    EXPECT_EQ(Count("Init_Editor_LoadRow() #1"), 2);
}

TEST_F(TablesTest, BattlesFindTheirPagesAndTips) {
    auto& pages = Table<DataQuest_TutorialBE>(R"([
        {"BE_tuto_index": 1, "BE_tuto_stage_id": 7, "BE_tuto_cur_page": 2},
        {"BE_tuto_index": 2, "BE_tuto_stage_id": 7, "BE_tuto_cur_page": 1}])");
    // The battle starts with page 1, although page 2 stands first in the table.
    EXPECT_EQ(pages.GetStageTutorial(7)->excelData.BE_tuto_index, 2);
    EXPECT_FALSE(pages.GetStageTutorial(8));

    auto& talks = Table<DataQuest_TutorialBE_New>(R"([
        {"BE_tuto_index": 1, "BE_tuto_stage_id": 7, "BE_tuto_round": 1},
        {"BE_tuto_index": 2, "BE_tuto_stage_id": 7, "BE_tuto_round": 1, "BE_tuto_start_page": 1},
        {"BE_tuto_index": 3, "BE_tuto_stage_id": 7, "BE_tuto_round": 1, "BE_tuto_start_page": 1}])");
    // Row 1 has the right stage and round but no start page, so it is passed over. Rows 2 and 3
    // both fit, and the earlier one wins.
    EXPECT_EQ(talks.GetStageTutorial(7, 1)->excelData.BE_tuto_index, 2);
    EXPECT_FALSE(talks.GetStageTutorial(7, 2));

    auto& tips = Table<DataQuest_TutorialBE_Tip>(R"([{"BE_tuto_index": 1, "BE_tuto_stage_id": 7,
        "BE_tuto_select_heroid": 5, "BE_tuto_round": 1, "BE_tuto_Action_state": 3}])");
    EXPECT_TRUE(tips.GetStageTutorialTip(7, 5, 1, 3, 0));
    // Each set differs from the matching call in one number, which proves that all five are
    // compared.
    int others[][5] = {{8, 5, 1, 3, 0}, {7, 6, 1, 3, 0}, {7, 5, 2, 3, 0}, {7, 5, 1, 2, 0}, {7, 5, 1, 3, 1}};
    for (auto& [stage, hero, round, state, shown] : others)
        EXPECT_FALSE(tips.GetStageTutorialTip(stage, hero, round, state, shown));
}

}  // namespace
