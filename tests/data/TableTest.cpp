/*
 * Checks how the client's tables read packed JSON rows, find them by key, and react to broken
 * files and to a change of language. Table<T>(json) of the fixture puts the file into the content
 * and returns the table component; the rows are read when a test first asks for them. Warnings and
 * errors collect in `m_log`, so many tests count its lines to tell a silent miss from a reported
 * one. Rows are handed out as shared pointers, which stay valid after the table has read its rows
 * again.
 */
#include "data/Table.h"

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "data/TableReader.h"
#include "data/hero/DataHero_DrawRate.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/hero/DataHero_HeroFaceSpine.h"
#include "data/hero/DataHero_LatentAbility.h"
#include "data/item/runes/DataItem_Item_SetData.h"
#include "data/item/shop/DataItem_Special_Pack_Popup.h"
#include "data/message/MessageTable.h"
#include "framework/UtilEventManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "tests/data/TablesTest.h"

namespace {

TEST(TableClass, EveryTableNamesColumnsThatItsRowsHave) {
    std::vector<std::string> log;
    // Making a reader may write complaints to the log; they are collected here and must be none at
    // the end.
    int receiver = Log::AddReceiver([&](Log::Level, const std::string& line) { log.push_back(line); });
    for (auto* table : TableClass::All()) {
        TableReader reader(*table);
        EXPECT_EQ(reader.Key().size(), table->key.size()) << table->name;
        EXPECT_FALSE(table->key.empty()) << table->name;
        for (auto& reference : table->references)
            for (auto& column : {reference.column, reference.when})
                EXPECT_TRUE(column.empty() || RecordClass::Of(table->row).Find(column))
                    << table->name << " refers with " << column;
    }
    // The receiver holds a reference to `log` and must go before `log` does.
    Log::RemoveReceiver(receiver);
    EXPECT_EQ(log, std::vector<std::string>());
}

// Of two rows with one key the first stays, so hp is 70 and three of the four rows count. The
// number in the duplicate line is the row's place in the file, counted from 0. Unknown columns are
// passed over, even with nested values.
TEST_F(TablesTest, AnIntegerKeyFindsItsRowAndNoOther) {
    auto& heroes = Table<DataHero_HeroBase>(R"([{"id": 7, "type": 1, "hp": 70}, {"id": -5, "type": 2},
        {"id": 7, "type": 1, "hp": 71}, {"unknown": [1, {}], "id": 9, "type": 3, "heroscale": 1.5}])");
    EXPECT_EQ(heroes.GetResource(7)->excelData.hp, 70);
    EXPECT_EQ(heroes.GetResource(9)->excelData.heroscale, 1.5f);
    EXPECT_EQ(heroes.GetResource(9)->heroType, DataHero_HeroBase::eHeroType::Tower);
    EXPECT_EQ(heroes.GetCount(), 3);
    EXPECT_EQ(Count("*** Error DataHero_HeroBase duplicate [2] IndexKey=7"), 1);

    // Key 0 means no row and is not reported; the one line in the log is that of the duplicate.
    EXPECT_FALSE(heroes.GetResource(0));
    EXPECT_EQ(m_log.size(), 1u);
    EXPECT_FALSE(heroes.GetResource(8));
    EXPECT_EQ(Count("*** Error DataHero_HeroBase GetResource [8] Count[3]"), 1);

    std::vector<int> order;
    // Rows come in the order of the file, not sorted by key.
    for (auto& hero : heroes.GetResEnumerator()) order.push_back(hero.excelData.id);
    EXPECT_EQ(order, std::vector<int>({7, -5, 9}));
}

TEST_F(TablesTest, ATextKeyFindsItsRow) {
    auto& faces = Table<DataHero_HeroFaceSpine>(R"([{"SpineName": "elf_1", "heroID": 4}])");
    EXPECT_EQ(faces.GetResource("elf_1")->excelData.heroID, 4);
    // Keys are compared with upper and lower case. GetResource reports a miss, while FindResource
    // returns null and leaves the log as it was.
    EXPECT_FALSE(faces.GetResource("ELF_1"));
    EXPECT_EQ(m_log.size(), 1u);
    EXPECT_FALSE(faces.FindResource("ELF_1"));
    EXPECT_EQ(m_log.size(), 1u);
    EXPECT_EQ(faces.GetResEnumerator("elf_1").Count(), 1);
}

TEST_F(TablesTest, AKeyOfSeveralColumnsTellsThemApart) {
    // The keys (1, 12) and (11, 2) would both be 112 if their digits were simply joined. The log
    // shows them padded and separated, as 001_012.
    auto& rates = Table<DataHero_DrawRate>(R"([{"Type": 1, "reward_group": 12, "Rate": 5},
        {"Type": 11, "reward_group": 2, "Rate": 6}, {"Type": 1, "reward_group": 12, "Rate": 7}])");
    EXPECT_EQ(rates.GetResource(1, 12)->excelData.Rate, 5);
    EXPECT_EQ(rates.GetResource(11, 2)->excelData.Rate, 6);
    EXPECT_FALSE(rates.GetResource(12, 1));
    EXPECT_EQ(Count("GetResource [012_001] Count[2]"), 1);
    EXPECT_EQ(Count("duplicate [2] IndexKey=001_012"), 1);
    // The first column alone gives a group; the duplicate is not part of it.
    EXPECT_EQ(rates.GetResources(1).size(), 1u);
    EXPECT_TRUE(rates.GetResources(2).empty());
}

TEST_F(TablesTest, TwoKeysLeadToARowAndTheFirstToItsGroup) {
    auto& abilities = Table<DataHero_LatentAbility>(R"([
        {"hero_id": 5, "latent_ability_group_index": 2, "reward_skill_slot": 7},
        {"hero_id": 3, "latent_ability_group_index": 1, "open_condition_quest_id": -5},
        {"hero_id": 5, "latent_ability_group_index": 1},
        {"hero_id": 5, "latent_ability_group_index": 2}])");
    // Counts the different heroes, 5 and 3, and not the three rows that are kept.
    EXPECT_EQ(abilities.GetCount(), 2);
    // The file says 7, but the row holds 3. The duplicate names no slot, so this also shows that
    // the first row stayed.
    EXPECT_EQ(abilities.GetResource(5, 2)->excelData.reward_skill_slot, 3);
    EXPECT_EQ(Count("duplicate [3] IndexKey=5 subIndex =2"), 1);
    std::vector<int> ofFive, all;
    for (auto& row : abilities.GetResEnumerator(5))
        ofFive.push_back(row.excelData.latent_ability_group_index);
    // All rows come group by group, in the order in which the heroes first appear: both rows of 5
    // stand before that of 3, although 3 stands between them in the file.
    for (auto& row : abilities.GetResEnumerator()) all.push_back(row.excelData.hero_id);
    EXPECT_EQ(ofFive, std::vector<int>({2, 1}));
    EXPECT_EQ(all, std::vector<int>({5, 5, 3}));
    EXPECT_EQ(abilities.GetResEnumerator(4).Count(), 0);
    EXPECT_TRUE(abilities.IsLatentAbilityQuest(-5));
    EXPECT_TRUE(abilities.IsLatentAbilityHero(3));
    EXPECT_FALSE(abilities.IsLatentAbilityHero(4));
}

TEST_F(TablesTest, NumberedColumnsBecomeLists) {
    auto& heroes = Table<DataHero_HeroBase>(R"([{"id": 1, "type": 1, "skill1": 11, "skill3": 13,
        "location_id1": 5, "location_param1": 50, "location_id2": 0, "location_id3": 7}])");
    auto hero = heroes.GetResource(1);
    // The skills keep their places, so a missing column leaves a 0. The locations end at the first
    // id that is 0: location_id3 is not read, and the parameters are cut to the same length.
    EXPECT_EQ(hero->listSkill, std::vector<int>({11, 0, 13, 0}));
    EXPECT_EQ(hero->listLocation_id, std::vector<int>({5}));
    EXPECT_EQ(hero->listLocation_param, std::vector<int>({50}));
}

TEST_F(TablesTest, EffectsOfNumberedColumnsBecomeRecords) {
    auto& sets = Table<DataItem_Item_SetData>(R"([{"set_index": 1, "sub_act1_system_efx": "H_atk_up",
        "sub_act1_prob": 100, "sub_act1_target": 1, "sub_act1_target_number": 3, "sub_act1_duration": 2,
        "sub_act1_system_efx_param3": 30}, {"set_index": 2, "sub_act1_prob": 100}])");
    // A probability without the name of an effect makes no record.
    EXPECT_TRUE(sets.GetResource(2)->listSystemEffect.empty());
    auto effects = sets.GetResource(1)->listSystemEffect;
    ASSERT_EQ(effects.size(), 1u);
    EXPECT_EQ(effects[0]->sub_act_duration, 2);
    EXPECT_EQ(effects[0]->sSystemEffect->SystemEffectID, "H_atk_up");
    EXPECT_EQ(effects[0]->sSystemEffect->eSystemEffectTarget, SystemEffectTargetType::Attacker);
    EXPECT_EQ(effects[0]->sSystemEffect->SystemEffectTargetNumber, 3);
    EXPECT_EQ(effects[0]->sSystemEffect->SystemEffectValue3, 30);
}

// The region here is kr. The list is split at commas and spaces count, so "jp, kr" holds " kr" and
// doesn't match. A row without regions is for all, and the left-out row with its key doesn't make
// it a duplicate.
TEST_F(TablesTest, RowsOfOtherRegionsAreLeftOut) {
    auto& popups = Table<DataItem_Special_Pack_Popup>(R"([{"popup_id": 1, "readRegion": "jp,kr"},
        {"popup_id": 2, "readRegion": "jp, kr"}, {"popup_id": 3, "readRegion": "gl"}, {"popup_id": 3}])");
    std::vector<int> seen;
    for (auto& popup : popups.GetResEnumerator()) seen.push_back(popup.excelData.popup_id);
    EXPECT_EQ(seen, std::vector<int>({1, 3}));
}

TEST_F(TablesTest, AChangeOfLanguageReachesTextsThenTablesThatFollowIt) {
    // After JSON is read, the English text holds a backslash and an n as two characters; the
    // string table makes a line break of them.
    Table<MessageData_StringTable>(
        R"([{"StringKey": "20", "Korean": "검", "English": "Sword\\nof dawn"}, {"StringKey": "21", "Korean": "방패"}])");
    auto& heroes = Table<DataHero_HeroBase>(R"([{"id": 1, "type": 1, "name": "20", "book": 1}])");
    ResManagerMessage::Init_LoadLanguage();
    auto old = heroes.GetResource(1);
    EXPECT_EQ(old->excelData.name, "Sword\nof dawn");

    // Setting the language is enough: the next look into the heroes gives a new row with the
    // Korean name.
    PlayerPrefManager::Setting_Language = "Korean";
    EXPECT_EQ(heroes.GetResource(1)->excelData.name, "검");
    EXPECT_EQ(old->excelData.name, "Sword\nof dawn");  // who kept the row keeps it
    // The hero is in the book once, also after the rows were read in a second language.
    EXPECT_EQ(heroes.GetCollectionHeroCount(), 1);
    EXPECT_EQ(ResManagerMessage::GetMsg(21), "방패");
}

TEST_F(TablesTest, AnOpenScreenFindsTablesInTheNewLanguageThatWereReadAfterItOpened) {
    Table<MessageData_StringTable>(R"([{"StringKey": "20", "Korean": "검", "English": "Sword"}])");
    auto& heroes = Table<DataHero_HeroBase>(R"([{"id": 1, "type": 1, "name": "20"}])");
    ResManagerMessage::Init_LoadLanguage();
    std::string shown;
    // The listener is added before the heroes are first read. If the table began to follow the
    // language at that read, its turn would come after this listener, which must find the new name
    // all the same.
    UtilEventManager::changeLanguage.Add(
        [&](auto&, auto&) { shown = heroes.GetResource(1)->excelData.name; });
    EXPECT_EQ(heroes.GetResource(1)->excelData.name, "Sword");
    PlayerPrefManager::Setting_Language = "Korean";
    EXPECT_EQ(shown, "검");
    // The listener refers to local variables, so it must not outlive the test.
    UtilEventManager::changeLanguage.RemoveAll();
}

TEST_F(TablesTest, BrokenFilesGiveOneLineAndNoRows) {
    std::string whole = Pack(R"([{"id": 1, "type": 1}])");
    // Ten mebibytes of spaces pack into very few bytes; the table must refuse them instead of
    // unpacking without a limit.
    std::string bomb = Pack(std::string(10 << 20, ' '));
    struct Case {
        const char* what;
        std::string bytes;
        const char* line;
    } cases[] = {
        {"truncated", whole.substr(0, whole.size() - 3), "#3"},
        {"no zlib stream", "hello", "#3"},
        {"zip bomb", bomb, "#3"},
        {"cut JSON", Pack(R"([{"id": 1)"), "#6"},
        {"text behind the rows", Pack(R"([{"id": 1}] x)"), "#6"},
        {"no array", Pack("5"), "#6"},
        {"no rows", Pack("[]"), "#7"},
        {"missing", "", "#1"},
    };
    auto& heroes = Table<DataHero_HeroBase>();
    for (auto& c : cases) {
        // New content makes the table read again, so one component serves all the cases. Each must
        // leave one line with the number of its kind of failure.
        SetFile("DataHero_HeroBase", c.bytes);
        m_log.clear();
        EXPECT_EQ(heroes.GetCount(), 0) << c.what;
        EXPECT_EQ(heroes.GetCount(), 0) << c.what;  // not read again before the content changes
        EXPECT_EQ(Count("LoadResourcesData"), 1) << c.what;
        EXPECT_EQ(Count(c.line), 1) << c.what;
    }
    // A failure is not kept once the content changes: the whole file gives its row again.
    SetFile("DataHero_HeroBase", whole);
    EXPECT_TRUE(heroes.GetResource(1));
}

// A value that doesn't fit leaves its field at 0, and the rest of the row is still read. The text
// "70", the 4 in place of a row and the number beyond 32 bits make three misfits; null is not
// counted. They share one line, which names the first.
TEST_F(TablesTest, AValueThatDoesNotFitIsLeftOut) {
    auto& heroes = Table<DataHero_HeroBase>(
        R"([{"id": 1, "type": 1, "hp": "70", "attack": 5}, 4, {"id": 2, "type": 1, "hp": 3000000000, "heroIcon": null}])");
    EXPECT_EQ(heroes.GetResource(1)->excelData.hp, 0);
    EXPECT_EQ(heroes.GetResource(1)->excelData.attack, 5);
    EXPECT_EQ(heroes.GetResource(2)->excelData.hp, 0);
    EXPECT_EQ(m_log.size(), 1u);
    EXPECT_EQ(Count("row 0 hp has a value of another kind, misfits=3"), 1);
}

TEST_F(TablesTest, TheSecondTableOfAClassGoes) {
    auto& heroes = Table<DataHero_HeroBase>();
    auto second = Object::Make("Second");
    second->Add<DataHero_HeroBase>();
    // The second component's object is destroyed here, not at once in Add; the whole object goes,
    // and the first table stays the instance.
    Lifecycle::Bury();
    EXPECT_FALSE(second);
    EXPECT_EQ(DataHero_HeroBase::Instance(), &heroes);
    heroes.GetObject().DestroyNow();
    EXPECT_FALSE(DataHero_HeroBase::Instance());
}

}  // namespace
