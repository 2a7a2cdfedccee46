/*
 * Checks the labyrinth tables: talismans with their texts and effects, the lookups by level and
 * grade, and the offers of recovery. The strings are loaded first, since both tables fill
 * placeholders in them with numbers from their own rows. The recovery test also changes the
 * language setting after the table was filled, to see that the text follows it.
 */
#include "data/ResManagerMessage.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_Talisman.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_heal.h"
#include "data/message/MessageTable.h"
#include "framework/settings/PlayerPrefManager.h"
#include "tests/data/TablesTest.h"

namespace {

TEST_F(TablesTest, TalismansAreDescribedWithTheirEffects) {
    Table<MessageData_StringTable>(R"([{"StringKey": "Name", "English": "Ankh"},
        {"StringKey": "Desc", "English": "{1} {10} {16} {23} {35} {46} {50} {70} {76}"},
        {"StringKey": "Next", "English": "{0} up to {1}"}])");
    ResManagerMessage::Init_LoadLanguage();
    // The values in the row equal the numbers of their placeholders, so the finished text shows at
    // once which column filled which one. {10} to {46} belong to actions 1 to 4, with the action
    // as the first digit, but action 5 uses {70} to {76}. {50} comes out as 0 for this row, and
    // {1} is max_item_lv.
    auto& talismans = Table<DataLabyrinth_Labyrinth_Talisman>(R"([{"index": 11, "item_name": "Name",
        "item_desc": "Desc", "item_upgrade_desc": "Next", "max_item_lv": 3, "apply_talisman_target": 201,
        "sub_act1_system_efx": "A", "sub_act1_param1": 10, "sub_act1_system_efx_param3": 16,
        "sub_act2_duration": 23, "sub_act3_system_efx": "C", "sub_act3_system_efx_param2": 35,
        "sub_act4_system_efx_param3": 46, "sub_act5_param1": 70, "sub_act5_system_efx_param3": 76}])");
    auto row = talismans.GetResource(11);
    EXPECT_EQ(row->excelData.item_desc, "3 10 16 23 35 46 0 70 76");
    EXPECT_EQ(row->excelData.item_upgrade_desc, "Ankh up to 3");
    EXPECT_EQ(row->eApplyTalismanTarget, SystemEffectTargetType::CommonAttackerTeam_WATER);
    // An action without an effect name gives no entry, even if it has parameters like actions 4
    // and 5. C from action 3 therefore moves up to place 1.
    ASSERT_EQ(row->listSystemEffect.size(), 2u);
    EXPECT_EQ(row->listSystemEffect[1]->sSystemEffect->SystemEffectID, "C");
    // Index 0 means no talisman and is not reported.
    EXPECT_FALSE(talismans.GetResource(0));
    EXPECT_EQ(m_log.size(), 0u);
}

TEST_F(TablesTest, TalismansAreFoundByLevelAndGrade) {
    auto& talismans = Table<DataLabyrinth_Labyrinth_Talisman>(R"([
        {"index": 21, "item_lv": 1, "grade": 2}, {"index": 12, "item_lv": 2, "grade": 2},
        {"index": 11, "item_lv": 1, "grade": 2}, {"index": 31, "item_lv": 1, "grade": 3}])");
    auto indexes = [](const auto& rows) {
        std::vector<int> found;
        for (auto& row : rows) found.push_back(row->excelData.index);
        return found;
    };
    // One argument is the grade; with two, the level comes first and the grade second. Rows keep
    // the order of the table, so 21 stands before 11.
    EXPECT_EQ(indexes(talismans.GetTalismanData(2)), std::vector<int>({21, 12, 11}));
    EXPECT_EQ(indexes(talismans.GetTalismanData(1, 2)), std::vector<int>({21, 11}));
    EXPECT_EQ(indexes(talismans.GetTalismanDataByItemLv(1)), std::vector<int>({21, 11, 31}));
    EXPECT_TRUE(talismans.GetTalismanDataByItemLv(7).empty());
}

TEST_F(TablesTest, RecoveryIsDescribedInThePlayersLanguage) {
    Table<MessageData_StringTable>(
        R"([{"StringKey": "Heal", "English": "{0} heroes: {1}%", "Korean": "영웅 {0}명: {1}%"}])");
    ResManagerMessage::Init_LoadLanguage();
    auto& offers = Table<DataLabyrinth_Labyrinth_heal>(
        R"([{"index": 1, "personnel_number": 3, "value": 50, "recovery_desc": "Heal"}])");
    EXPECT_EQ(offers.GetResource(1)->excelData.recovery_desc, "3 heroes: 50%");
    PlayerPrefManager::Setting_Language = "Korean";
    // Nothing is loaded again between the two checks, so the text is chosen when the row is asked
    // for. A text that a caller has copied would stay in the former language.
    EXPECT_EQ(offers.GetResource(1)->excelData.recovery_desc, "영웅 3명: 50%");
}

}  // namespace
