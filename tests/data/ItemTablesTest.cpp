/*
 * Checks the item tables: descriptions built from strings and effect values, gem and rune options,
 * drop groups and inventory pages. Where texts are involved, the string table is filled and
 * Init_LoadLanguage called before the table whose rows refer to it, and an item that describes a
 * gem also needs the gem's own table. The remaining tests look at what is left out on loading, how
 * rows are keyed, and which failed lookups are reported and which just give 0.
 */
#include "data/ResManagerMessage.h"
#include "data/item/DataItem_Item.h"
#include "data/item/DataItem_Item_Warehouse.h"
#include "data/item/DataItem_Itemdrop.h"
#include "data/item/runes/DataItem_Item_Amplify_Cost.h"
#include "data/item/runes/DataItem_Item_Amplify_SubOp.h"
#include "data/item/runes/DataItem_Item_Choice_MainOp.h"
#include "data/item/runes/DataItem_Item_Convert_SubOp.h"
#include "data/item/runes/DataItem_Item_SetData.h"
#include "data/item/runes/DataItem_Item_Upgrade_SubOp_Ban.h"
#include "data/message/MessageTable.h"
#include "tests/data/TablesTest.h"

namespace {

TEST_F(TablesTest, ItemsAreDescribedByWhatTheyDo) {
    Table<MessageData_StringTable>(R"([
        {"StringKey": "Name", "English": "Elf"}, {"StringKey": "Plain", "English": "Just {0}"},
        {"StringKey": "Two", "English": "{1} pieces of {0}"}, {"StringKey": "One", "English": "Adds {0}!"},
        {"StringKey": "Range", "English": "{0} to {1}"}])");
    ResManagerMessage::Init_LoadLanguage();
    // The stats are stored in hundredths and shown as whole numbers, cut toward zero: 250 and 399
    // become 2 and 3, and below -150 becomes -1.
    Table<DataItem_Item_Amplify_SubOp>(R"([{"index": 5100, "sub_option_range_desc": "Range",
        "substat_min_2": 250, "substat_max_2": 399}])");
    Table<DataItem_Item_Convert_SubOp>(R"([{"index": 5200, "sub_option_range_desc": "Range",
        "substat_min_1": -150, "substat_max_1": 100}])");
    // Effects that grant something fill {0} with the name and {1} with param2. Gem effects take
    // the gem's index from param1 and its level from param2, and put the finished range text into
    // {0}. Effect names are compared with their case, so cash_hero in item 3 leaves the text as it
    // is, and item 5 has level 0, for which there is no range.
    auto& items = Table<DataItem_Item>(R"([
        {"index": 1, "name": "Name", "desc": "Two", "system_efx": "Cash_craft", "system_efx_param2": 30},
        {"index": 2, "name": "Name", "desc": "Two", "system_efx": "Cash_hero", "system_efx_param2": 1},
        {"index": 3, "name": "Name", "desc": "Plain", "system_efx": "cash_hero"},
        {"index": 4, "desc": "One", "system_efx": "Cash_rune_amplify", "system_efx_param1": 5100, "system_efx_param2": 2},
        {"index": 5, "desc": "One", "system_efx": "Cash_rune_amplify", "system_efx_param1": 5100},
        {"index": 6, "desc": "One", "system_efx": "Cash_rune_convert", "system_efx_param1": 5200, "system_efx_param2": 1}])");
    const char* descriptions[] = {"30 pieces of Elf", "1 pieces of Elf", "Just {0}",
                                  "Adds 2 to 3!",     "Adds !",          "Adds -1 to 1!"};
    for (int item = 1; item <= 6; ++item)
        EXPECT_EQ(items.GetResource(item)->excelData.desc, descriptions[item - 1]);
    EXPECT_EQ(m_log.size(), 0u);
}

TEST_F(TablesTest, GemsBeyondTheLastLevelDoNothing) {
    auto& gems = Table<DataItem_Item_Amplify_SubOp>(R"([{"index": 5100, "substat_max_5": 1250}])");
    auto& costs = Table<DataItem_Item_Amplify_Cost>(R"([{"star": 3, "itemlv_1": 10, "itemlv_5": 50}])");
    // 1250 hundredths give 12. Levels run from 1 to 5, and one outside them gives 0 without a
    // report.
    EXPECT_EQ(gems.GetSubOpStatMax(5100, 5), 12);
    for (int level : {-1, 0, 6}) EXPECT_EQ(gems.GetSubOpStatMax(5100, level), 0) << level;
    EXPECT_EQ(gems.GetSubOpStatMax(0, 5), 0);
    EXPECT_EQ(costs.GetSubOpCost(3, 1), 10);
    EXPECT_EQ(costs.GetSubOpCost(3, 5), 50);
    for (int level : {-1, 0, 6}) EXPECT_EQ(costs.GetSubOpCost(3, level), 0) << level;
    EXPECT_EQ(m_log.size(), 0u);
    // A star that has no row is reported, unlike a wrong level or the gem index 0 above.
    EXPECT_EQ(costs.GetSubOpCost(7, 1), 0);
    EXPECT_EQ(Count("GetResource [7]"), 1);
}

TEST_F(TablesTest, SlotsOfRunesHaveTheirOptions) {
    auto& options = Table<DataItem_Item_Choice_MainOp>(R"([
        {"item_slot": 2, "main_option": "H_spd", "upgrade_op_id": 5700},
        {"item_slot": 12, "main_option": "H_atk", "upgrade_op_id": 5300},
        {"item_slot": 2, "main_option": "H_atk", "upgrade_op_id": 5300},
        {"item_slot": 2, "main_option": "H_atk", "upgrade_op_id": 1}])");
    // Slot 2 has three rows, but the last repeats the key 2_H_atk. It is dropped and reported with
    // its place, 3 counted from 0, so the earlier upgrade_op_id stays. Slot 12 has a key of its
    // own and is not mixed up with slot 2.
    ASSERT_EQ(options.GetResources(2).size(), 2u);
    EXPECT_EQ(Count("duplicate [3] IndexKey=2_H_atk"), 1);
    EXPECT_EQ(options.GetResources(2)[1]->excelData.main_option, "H_atk");
    EXPECT_EQ(options.GetResource(12, "H_atk")->excelData.upgrade_op_id, 5300);
    EXPECT_EQ(options.GetMainOptionByUpgradeOpID(5700), "H_spd");
    EXPECT_EQ(options.GetMainOptionByUpgradeOpID(5701), "");

    auto& bans = Table<DataItem_Item_Upgrade_SubOp_Ban>(
        R"([{"item_slot": 1, "banned_option_1": 5100, "banned_option_3": 6200, "banned_option_4": -1}])");
    // Columns that are unset or negative are left out, so a place in this list does not tell which
    // column it came from.
    EXPECT_EQ(bans.GetResource(1)->listBanOption, std::vector<int>({5100, 6200}));
}

TEST_F(TablesTest, SetsOfRunesAreDescribedWithTheirValues) {
    Table<MessageData_StringTable>(R"([{"StringKey": "Name", "English": "Fury"},
        {"StringKey": "Bonus", "English": "{0}, {1}, {2} for {3}"}])");
    ResManagerMessage::Init_LoadLanguage();
    auto& sets = Table<DataItem_Item_SetData>(R"([{"set_index": 1, "set_name_index": "Name",
        "sub_act1_system_efx_desc": "Bonus", "sub_act1_duration": 4, "sub_act1_system_efx_param1": 1,
        "sub_act1_system_efx_param2": 2, "sub_act1_system_efx_param3": 3}])");
    EXPECT_EQ(sets.GetResource(1)->strRuneSetName, "Fury");
    // The three parameters fill {0} to {2} and the duration fills {3}. The finished texts go into
    // fields of their own, and excelData keeps the key.
    EXPECT_EQ(sets.GetResource(1)->strRuneSetDesc, "1, 2, 3 for 4");
    EXPECT_EQ(sets.GetResource(1)->excelData.set_name_index, "Name");
}

TEST_F(TablesTest, OnlyGroupsThatTheClientShowsAreKept) {
    std::string rows;
    // The numbers stand on both sides of the borders. Kept are 200 but not 201, then 10000 to
    // 19999, 600001 to 699999 and 1100001 to 1509999 with both ends, and 90000000 but not the
    // number after it.
    for (int group : {-1, 200, 201, 9999, 10000, 19999, 20000, 600000, 600001, 699999, 700000, 1100000,
                      1100001, 1509999, 1510000, 90000000, 90000001})
        rows += (rows.empty() ? "[" : ",") + Format(R"({{"reward_group": {0}, "reward_num": 7}})", group);
    auto& drops = Table<DataItem_Itemdrop>(rows + "]");
    std::vector<int> kept;
    for (auto& drop : drops.GetResEnumerator()) kept.push_back(drop.excelData.reward_group);
    EXPECT_EQ(kept, std::vector<int>({-1, 200, 10000, 19999, 600001, 699999, 1100001, 1509999, 90000000}));
    EXPECT_TRUE(drops.GetResource(7, 200));
    EXPECT_EQ(drops.GetResources(200).size(), 1u);
    EXPECT_TRUE(drops.GetResources(201).empty());
    // The number comes first in the call and the group second, while the key starts with the
    // group, filled up to six digits. Swapped arguments therefore look for 000007_200.
    EXPECT_FALSE(drops.GetResource(200, 7));
    EXPECT_EQ(Count("GetResource [000007_200]"), 1);
}

TEST_F(TablesTest, PagesOfTheInventoryListTheirKinds) {
    auto& pages = Table<DataItem_Item_Warehouse>(R"([
        {"item_category_1": 3, "item_category_2": 2, "item_type_warehouse_set": " 30, 31"},
        {"item_category_1": 1, "item_category_2": 1, "item_type_warehouse_set": "10,,x"},
        {"item_category_1": 3, "item_category_2": 1}])");
    ASSERT_EQ(pages.GetResources(3).size(), 2u);
    EXPECT_EQ(pages.GetResources(3)[0]->lTypeWarehouseSet, std::vector<int>({30, 31}));
    // An empty list of kinds still gives one entry, 0. In the same way the empty piece and the x
    // of the next case become 0 and keep their places instead of being skipped.
    EXPECT_EQ(pages.GetResource(3, 1)->lTypeWarehouseSet, std::vector<int>({0}));
    EXPECT_EQ(pages.GetResource(1, 1)->lTypeWarehouseSet, std::vector<int>({10, 0, 0}));
}

}  // namespace
