/*
 * Fills quest tables from short JSON rows and checks what their lookups give back. Texts are
 * loaded before the quests that name them, because a quest's name is already filled in when the
 * row is read from the table. The other tests pin down how rows are chosen: by several columns at
 * once, by the highest value, by a band of levels or by chance. A lookup that finds nothing gives
 * an empty result here, and in the quest lookups it leaves the log empty.
 */
#include "data/ResManagerMessage.h"
#include "data/message/MessageTable.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/quest/DataQuest_Arena_Star_Reward.h"
#include "data/quest/DataQuest_Challenge_Mission.h"
#include "data/quest/DataQuest_MainQuest.h"
#include "data/quest/DataQuest_Request_Script.h"
#include "engine/base/Random.h"
#include "tests/data/TablesTest.h"

namespace {

int Index(const DataQuest_Achievement::Quest& quest) {
    return quest ? quest->excelData.index : 0;
}

TEST_F(TablesTest, TextsOfQuestsSayWhatTheyAreAbout) {
    Table<MessageData_StringTable>(R"([{"StringKey": "1", "English": "{0}"},
        {"StringKey": "2", "English": "{0} {1}"}, {"StringKey": "3", "English": "{0} {1} {2}"},
        {"StringKey": "71", "English": "Elf"}, {"StringKey": "72", "English": "Orc"}])");
    ResManagerMessage::Init_LoadLanguage();
    // The values all differ, so a filled text shows which field went to which place: type 12 gives
    // "7 30", which is value_high and then require. Fields 71 and 72 are keys of texts, not
    // numbers to show.
    DataQuest_Achievement::Row row;
    row.value0 = 5;
    row.value1 = 6;
    row.value_high = 7;
    row.synthstring1 = 71;
    row.synthstring2 = 72;
    row.require = 30;
    struct {
        int type;
        const char *text, *filled;
    } cases[] = {
        {1, "1", "30"},          {2, "1", "Elf"},          {3, "2", "5 Elf"},       {4, "2", "Elf 30"},
        {5, "1", "5"},           {10, "2", "5 30"},        {11, "2", "5 6"},        {12, "2", "7 30"},
        {22, "2", "Elf Orc"},    {30, "3", "5 30 Elf"},    {32, "3", "Elf Orc 30"}, {33, "3", "5 6 Elf"},
        {7, "3", "{0} {1} {2}"}, {0, "missing", "missing"}};
    // With -1 as the last argument the row's own require is shown. Type 7 leaves the places as
    // they are, and an unknown text comes back as its key; neither is logged.
    for (auto& [type, text, filled] : cases) {
        row.stringtype = type;
        EXPECT_EQ(DataQuest_Achievement::groupData::GetQuestStr(text, row, -1), filled) << type;
    }
    EXPECT_EQ(Count("GetQuestStr"), 0);
    // Type 1 has one value but this text has three places, so the text stays unfilled and one
    // message is logged.
    row.stringtype = 1;
    EXPECT_EQ(DataQuest_Achievement::groupData::GetQuestStr("3", row, -1), "{0} {1} {2}");
    EXPECT_EQ(Count("GetQuestStr"), 1);

    auto& quests = Table<DataQuest_Achievement>(
        R"([{"index": 1, "name": "2", "stringtype": 4, "synthstring1": 71, "require": 30}])");
    auto quest = quests.GetResource(1);
    EXPECT_EQ(quest->excelData.name, "Elf 30");
    // The number passed in takes the place of the row's require of 30.
    EXPECT_EQ(quest->GetChallengeMissionName(50), "Elf 50");
}

TEST_F(TablesTest, QuestsAreFoundByWhatTheyCount) {
    auto& quests = Table<DataQuest_Achievement>(R"([
        {"index": 1, "type": 10, "category": 901, "flow": 1, "require": 5},
        {"index": 2, "type": 0, "category": 210, "flow": 1, "require": 5},
        {"index": 3, "type": 10, "category": 901, "flow": 2, "require": 10, "value0": 7},
        {"index": 4, "type": 10, "category": 901, "flow": 2, "require": 10},
        {"index": 5, "type": 10, "category": 901, "flow": 3, "readRegion": "xx"}])");
    // The second argument is the index, and the category must match too: quest 3 is of category
    // 901, so asking for it under 210 gives nothing.
    EXPECT_EQ(Index(quests.GetResource(901, 3)), 3);
    EXPECT_FALSE(quests.GetResource(210, 3));
    EXPECT_EQ(Index(quests.GetResourceByCategory(10, 901, 2)), 3);
    // Quests 3 and 4 differ only in value0. Asking for value0 0 and flow 2 passes over quest 3,
    // which has 7.
    EXPECT_EQ(Index(quests.GetResourceByCategory(10, 901, 0, 2)), 4);
    EXPECT_FALSE(quests.GetResourceByCategory(10, 901, 3));  // of another region
    EXPECT_FALSE(quests.GetResourceByCategory(10, 210, 1));
    EXPECT_EQ(Index(quests.GetResourceByRequire(210, 5)), 2);
    EXPECT_FALSE(quests.GetResourceByRequire(500, 5));
    EXPECT_TRUE(m_log.empty());

    auto walk = [&](int category) {
        std::vector<int> found;
        for (auto& quest : quests.GetResEnumerator(category)) found.push_back(quest.excelData.index);
        return found;
    };
    EXPECT_EQ(walk(901), std::vector<int>({1, 3, 4}));
    // No row has category 500, yet the walk gives all the loaded quests, while
    // GetResourceByRequire finds none for the same number. Quest 5 is missing because its region
    // is another one.
    EXPECT_EQ(walk(500), std::vector<int>({1, 2, 3, 4}));
}

TEST_F(TablesTest, QuestTablesKnowTheirEnds) {
    auto& steps = Table<DataQuest_MainQuest>(R"([{"Season": 1, "Act": 3, "Step": 1},
        {"Season": 1, "Act": 2, "Step": 1}, {"Season": 2, "Act": 1, "Step": 1}])");
    // The highest act counts, not the one in the last row: season 1 ends with act 2 in the table
    // but gives 3. A season without rows gives 0.
    EXPECT_EQ(steps.GetLastAct(1), 3);
    EXPECT_EQ(steps.GetLastAct(2), 1);
    EXPECT_EQ(steps.GetLastAct(3), 0);
    auto& stars = Table<DataQuest_Arena_Star_Reward>(
        R"([{"index": 1, "require": 10}, {"index": 2, "require": 30}, {"index": 3, "require": 20}])");
    EXPECT_EQ(stars.m_MaxRequire(), 30);

    auto& missions = Table<DataQuest_Challenge_Mission>(R"([
        {"challenge_mission_level": 1, "challenge_mission_min": 1, "challenge_mission_max": 9},
        {"challenge_mission_level": 2, "challenge_mission_min": 10, "challenge_mission_max": 19}])");
    // Both ends of a band belong to it, so 9 is still level 1 and 10 is already level 2. Players
    // below the first band or above the last get no row.
    struct {
        int player, level;
    } cases[] = {{0, 0}, {1, 1}, {9, 1}, {10, 2}, {19, 2}, {20, 0}};
    for (auto [player, level] : cases) {
        auto row = missions.GetResourceByUserLevel(player);
        EXPECT_EQ(row ? row->excelData.challenge_mission_level : 0, level) << player;
    }
}

TEST_F(TablesTest, TheGuideSaysAnyLineOfTheSituation) {
    auto& lines = Table<DataQuest_Request_Script>(R"([{"type": 1, "index": 1}, {"type": 2, "index": 1},
        {"type": 2, "index": 2}, {"type": 2, "index": 3}])");
    // A fixed seed makes the draws the same in each run. Fifty of them must reach all three lines
    // of type 2.
    Random::Seed(1);
    std::set<int> said;
    for (int i = 0; i < 50; ++i) said.insert(lines.GetRandomResource(2)->excelData.index);
    EXPECT_EQ(said, std::set<int>({1, 2, 3}));
    EXPECT_FALSE(lines.GetRandomResource(5));
}

}  // namespace
