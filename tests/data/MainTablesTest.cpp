/*
 * Checks the main tables: the hero book, materials, summons, growth by experience, forbidden
 * words, tuning numbers and loading tips. The tests fill a table from JSON, ask it at the borders
 * of its ranges, and look at m_log to tell a quiet miss from a reported one. The summon rotation
 * also depends on other state: it reads its start and period from DataMain_Config and the time
 * from the test clock, so both are set before it is asked.
 */
#include "data/main/DataMain_Config.h"
#include "data/main/DataMain_Forbiddenid.h"
#include "data/main/DataMain_Loading.h"
#include "data/main/DataMain_PlayerLv.h"
#include "data/main/DataMain_Private.h"
#include "data/main/heroes/DataMain_Awaken.h"
#include "data/main/heroes/DataMain_Collection.h"
#include "data/main/heroes/DataMain_CollectionQuest.h"
#include "data/main/heroes/DataMain_DrawStructure.h"
#include "data/main/heroes/DataMain_HeroExp.h"
#include "data/main/heroes/DataMain_HeroGainExp.h"
#include "data/main/heroes/DataMain_SummonRotation.h"
#include "data/main/production/DataMain_Production_Material.h"
#include "data/message/MessageTable.h"
#include "tests/data/TablesTest.h"

namespace {

TEST_F(TablesTest, TheHeroBookStandsInTwoColumns) {
    Table<MessageData_StringTable>(
        R"([{"StringKey": "101", "English": "Water"}, {"StringKey": "102", "English": "Fire"}])");
    // Heroes 1 to 7 form group 101 on side 0, and heroes 8 and 9 form group 102 on the side passed
    // in. Hero 10 has side 2, which does not exist.
    auto rows = [](int sideOfSecond) {
        std::string json = "[";
        for (int id = 1; id <= 9; ++id)
            json += Format(R"({{"CollectionID": {0}, "CollectionRow": {1}, "CollectionGroupName": {2}}},)",
                           id, id > 7 ? sideOfSecond : 0, id > 7 ? 102 : 101);
        return json + R"({"CollectionID": 10, "CollectionRow": 2}])";
    };
    // The title, or the number of heroes, on each side of an item.
    auto list = [](DataMain_Collection& book) {
        std::vector<std::string> items;
        for (int i = 0; i < book.GetCollectionListCount(); ++i) {
            std::string item;
            // A side without a line is null and adds nothing, so an item with one number has one
            // side filled.
            for (auto& line : book.GetBookData(i)->rowDatas)
                if (line) item += line->groupName + std::to_string(line->listHeroBook.size()) + " ";
            items.push_back(item);
        }
        return items;
    };
    using Items = std::vector<std::string>;
    auto& book = Table<DataMain_Collection>(rows(0));
    // A group gives a title line without heroes and then lines of at most five, so seven heroes
    // make 5 and 2. With both groups on one side their lines follow each other.
    EXPECT_EQ(list(book), (Items{"Water0 ", "5 ", "2 ", "Fire0 ", "2 "}));
    // The count includes hero 10, although its side was refused and it stands in no line.
    EXPECT_EQ(book.GetBookCount(), 10);
    EXPECT_FALSE(book.GetBookData(5));
    EXPECT_FALSE(book.GetBookData(-1));
    EXPECT_EQ(Count("IndexKey=10, CollectionRow=2"), 1);

    // The new file has no effect on rows already loaded until Init_Dictionary reads it. The two
    // groups now share items, and the shorter one leaves its side of the last item empty.
    SetFile("DataMain_Collection", Pack(rows(1)));
    book.Init_Dictionary();
    EXPECT_EQ(list(book), (Items{"Water0 Fire0 ", "5 2 ", "2 "}));
}

TEST_F(TablesTest, ListsLeaveOutWhatIsNotNeeded) {
    auto& quests = Table<DataMain_CollectionQuest>(
        R"([{"CollectionID": 1, "CollectionHeroID_01": 2001, "RewardItemID_05": 6}])");
    EXPECT_EQ(quests.GetResource(1)->listHeroID, std::vector<int>({2001}));
    // Unlike the heroes, rewards keep their zeros, so the place in the list is still the number of
    // the column.
    EXPECT_EQ(quests.GetResource(1)->listRewardItemID, std::vector<int>({0, 0, 0, 0, 0, 6}));

    auto& awakenings = Table<DataMain_Awaken>(R"([{"awakenid": 1, "material_1": 5001, "material_1_count": 3,
        "material_2_count": 2, "material_3": 5002, "material_4": 5003, "material_4_count": 1}])");
    // A material needs both an item and a count: material_2 has no item and material_3 no count.
    EXPECT_EQ(awakenings.GetResource(1)->listMat,
              (std::vector<DataMain_Awaken::stAwakenMat>{{5001, 3}, {5003, 1}}));
}

TEST_F(TablesTest, SummonsAreFoundByWhatTheyCost) {
    auto& draws = Table<DataMain_DrawStructure>(
        R"([{"ID": 1, "resource1": 6}, {"ID": 2, "resource1": 8}, {"ID": 3, "resource1": 8}])");
    // Two rows cost resource 8, and the earlier one is returned.
    EXPECT_EQ(draws.GetResourceByResource1(8)->excelData.ID, 2);
    EXPECT_FALSE(draws.GetResourceByResource1(9));
    EXPECT_TRUE(m_log.empty());
}

TEST_F(TablesTest, HeroesGrowWithExperience) {
    auto& levels = Table<DataMain_HeroExp>(R"([{"Level": 1, "Grade_0": 10, "Grade_6": 0, "Grade_6_need": 50},
        {"Level": 2, "Grade_0": 20, "Grade_6": 50}, {"Level": 3, "Grade_0": 30, "Grade_6": 200}])");
    // A level is reached at exactly its number: in grade 0, 9 is still level 0, 29 is level 2, and
    // anything from 30 on stays at 3. Grades run from 0 to 6, and one outside them gives 0.
    const std::array<int, 3> cases[] = {{0, 9, 0},  {0, 10, 1}, {0, 29, 2},  {0, 30, 3}, {0, 9999, 3},
                                        {6, 49, 1}, {6, 50, 2}, {-1, 50, 0}, {7, 50, 0}};
    for (auto [grade, exp, level] : cases)
        EXPECT_EQ(levels.GetHeroLevelByExp(grade, exp), level) << grade << " " << exp;
    EXPECT_EQ(levels.GetResource(1)->listGrade[6].nNeedExp, 50);

    auto& gains =
        Table<DataMain_HeroGainExp>(R"([{"Level": 10, "Grade_0": 1, "Grade_6": 600, "Cost_Grade_1": 7}])");
    EXPECT_EQ(gains.getHeroGainExpInfobyLevelGrade(10, 6), 600);
    EXPECT_EQ(gains.getHeroGainExpInfobyLevelCostGrade(10, 1), 7);
    // Here grades start at 1, so grade 0 gives 0 although the Grade_0 column holds 1.
    for (int grade : {0, 7}) EXPECT_EQ(gains.getHeroGainExpInfobyLevelGrade(10, grade), 0);
    EXPECT_EQ(gains.getHeroGainExpInfobyLevelGrade(11, 6), 0);
    EXPECT_TRUE(m_log.empty());
}

TEST_F(TablesTest, PlayersGrowWithExperience) {
    auto& levels = Table<DataMain_PlayerLv>(
        R"([{"Level": 1, "TrainerSlot": 1}, {"Level": 2, "Exp": 100, "TrainerSlot": 2},
        {"Level": 3, "Exp": 300, "TrainerSlot": 2}, {"Level": 4, "Exp": 2000000000, "TrainerSlot": 3}])");
    // A level lasts from its own Exp up to the one before the next row's Exp, so 1999999999 is
    // still level 3.
    const std::pair<int, int> cases[] = {{0, 1}, {99, 1}, {100, 2}, {1999999999, 3}};
    for (auto [exp, level] : cases) EXPECT_EQ(levels.GetPlayerExpLevel(exp), level) << exp;
    EXPECT_TRUE(m_log.empty());
    for (int exp : {-1, 2000000000}) EXPECT_EQ(levels.GetPlayerExpLevel(exp), 1);
    EXPECT_EQ(Count("GetResourceByPlayerExp [-1] Count[4]"), 1);
    // Levels 2 and 3 both have two slots, and the answer is the level where the second one opens.
    EXPECT_EQ(levels.GetHeroTrainningOpenSlotLevel(2), 2);
    EXPECT_EQ(levels.GetHeroTrainningOpenSlotLevel(3), 0);
}

TEST_F(TablesTest, AProductionTakesHeroesOfSomeElements) {
    auto& materials =
        Table<DataMain_Production_Material>(R"([{"material_index": 1, "material_fix_02_index": 5,
        "material_fix_02_count": 6, "material_01_index": 3, "material_01_elenemt": 10100,
        "material_03_elenemt": 1}])");
    auto needed = materials.GetResource(1);
    ASSERT_EQ(needed->listFixMaterial.size(), 4u);
    EXPECT_EQ(needed->listFixMaterial[1].MaterialAmount, 6);
    ASSERT_EQ(needed->listMaterial.size(), 8u);
    // The elements are the digits of the number, filled up with zeros to six: 10100 is read as
    // 010100 and 1 as 000001. Unused materials keep their places, so place 2 is material_03.
    EXPECT_EQ(needed->listMaterial[0].aMaterialElement, (std::array{0, 1, 0, 1, 0, 0}));
    EXPECT_EQ(needed->listMaterial[2].aMaterialElement, (std::array{0, 0, 0, 0, 0, 1}));
}

TEST_F(TablesTest, ForbiddenWordsAreFoundInOtherWords) {
    auto& words = Table<DataMain_Forbiddenid>(
        R"([{"Forbiddenid": "Odd"}, {"Forbiddenid": "abc"}, {"Forbiddenid": "bc"}])");
    // The name is compared in lower case, and the answer is the word as the table has it. Both abc
    // and bc are in this name, and the earlier row wins.
    EXPECT_EQ(words.GetForbiddenid("xABCx"), "abc");
    EXPECT_EQ(words.GetForbiddenid("Bcd"), "bc");
    // The table's own words are not lowered, so one with a capital such as Odd matches nothing. A
    // name that holds just part of a word is free as well.
    for (const char* name : {"", "Odd", "ab"}) EXPECT_EQ(words.GetForbiddenid(name), "") << name;
}

TEST_F(TablesTest, ATuningNumberThatWasPutAsideDoesNotCount) {
    Table<DataMain_Config>(R"([{"IndexKey": "_c_ap_recover", "config_kr": 5},
        {"IndexKey": "c_ap_recover", "config_kr": 7}])");
    // A leading underscore takes the row out of use, and its key then reads as 0 like one that is
    // not set.
    EXPECT_EQ(DataMain_Config::GetConfigValue("_c_ap_recover"), 0);
    EXPECT_EQ(DataMain_Config::GetConfigValue("c_ap_recover"), 7);
}

TEST_F(TablesTest, SummonsChangeByTheClock) {
    // The fraction of the period is dropped, so a turn lasts exactly 86400.
    Table<DataMain_Config>(R"([{"IndexKey": "c_soul_gacha_start_time", "config_kr": 1000000},
        {"IndexKey": "c_soul_gacha_rotation_time", "config_kr": 86400.9}])");
    auto& rotation = Table<DataMain_SummonRotation>(R"([{"ID": 24, "Order": 0, "Type": 7},
        {"ID": 24, "Order": 1, "Type": 8}, {"ID": 24, "Order": 2, "Type": 9}, {"ID": 25, "Order": 0}])");
    struct {
        int64_t sinceStart;
        int order, remaining;
    } cases[] = {{86399, 0, 1}, {86400, 1, 86400}, {3 * 86400, 0, 86400}, {-10, 0, 10}, {-86410, 2, 10}};
    for (auto [sinceStart, order, remaining] : cases) {
        Clock::SetTestDate(1000000 + sinceStart);
        EXPECT_EQ(rotation.GetOrderNumber(24), order) << sinceStart;
        EXPECT_EQ(rotation.GetRemainTime(), remaining) << sinceStart;
    }
    // The clock still stands at the last case, so the row of order 2 is the current one.
    EXPECT_EQ(rotation.GetResource(24)->excelData.Type, 9);
    EXPECT_EQ(rotation.GetOrderCount(25), 1);
    EXPECT_FALSE(rotation.GetResource(26));
}

TEST_F(TablesTest, TipsComeByTheirChances) {
    auto& tips = Table<DataMain_Loading>(R"([{"mode": 10, "index": 1, "Probability": 5000},
        {"mode": 15, "index": 3, "Probability": 3000}, {"mode": 15, "index": 4, "Probability": 2000},
        {"mode": 10, "index": 2, "Probability": 5000}])");
    // The chances of a mode are added up in table order, and the first tip whose sum is above the
    // roll is taken. Mode 15 sums to 5000: 3000 passes tip 3 and takes tip 4, while rolls of 5000
    // and more hit nothing and fall back to the first tip of the mode.
    const std::array<int, 3> cases[] = {
        {10, 4999, 1}, {10, 5000, 2}, {15, 3000, 4}, {15, 5000, 3}, {15, 9999, 3}};
    for (auto [mode, roll, index] : cases)
        EXPECT_EQ(tips.GetRolledResource(mode, roll)->excelData.index, index) << roll;
    // A mode without tips gives no row, and this is not reported.
    EXPECT_FALSE(tips.GetRandomResource(1));
    EXPECT_TRUE(tips.GetRandomResource(15));
    EXPECT_TRUE(m_log.empty());
}

TEST_F(TablesTest, SpeechesHaveNoGaps) {
    Table<MessageData_StringTable>(R"([{"StringKey": "5", "English": "Hello"}])");
    auto& speeches = Table<DataMain_Private>(R"([{"id": 1, "speech1": 5}])");
    // The number in speech1 is used as a string key. Columns without a speech add no empty text,
    // so a caller can pick from the whole list.
    EXPECT_EQ(speeches.GetResource(1)->listSpeech, std::vector<std::string>({"Hello"}));
}

}  // namespace
