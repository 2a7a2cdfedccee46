/*
 * Checks lookups in shop and event tables where several rows can answer the same question.
 * Depending on the table the first row wins, the highest number wins, or a number past the end
 * starts again from the beginning. Rows are given out of order so that their position can't be
 * mistaken for their value.
 */
#include "data/item/events/DataItem_event_Marble.h"
#include "data/item/events/DataItem_event_Pass.h"
#include "data/item/events/DataItem_event_gacha.h"
#include "data/item/shop/DataItem_Time_Limit_Shop.h"
#include "tests/data/TablesTest.h"

namespace {

TEST_F(TablesTest, SeasonalProductsAreFoundByGroupAndByThemselves) {
    auto& shop = Table<DataItem_Time_Limit_Shop>(R"([{"group_id": 1, "shop_id": 10, "date_from": 3},
        {"group_id": 2, "shop_id": 20}, {"group_id": 1, "shop_id": 11}, {"group_id": 2, "shop_id": 10}])");
    // Product 10 stands in two groups, and the first row in the table is the one given.
    EXPECT_EQ(shop.GetResourceByShopID(10)->excelData.date_from, 3);
    EXPECT_FALSE(shop.GetResourceByShopID(12));
    EXPECT_TRUE(m_log.empty());
    EXPECT_EQ(shop.GetResources(2).size(), 2u);
    // Each group is represented by its first row, in the order in which the groups appear.
    auto first = shop.GetGroupVitalResources();
    ASSERT_EQ(first.size(), 2u);
    EXPECT_EQ(first[0]->excelData.shop_id, 10);
    EXPECT_EQ(first[1]->excelData.shop_id, 20);
}

TEST_F(TablesTest, TheBoardsOfTheDiceEventRepeat) {
    auto& board = Table<DataItem_event_Marble>(R"([{"Set_Index": 3, "Slot_number": 7},
        {"Set_Index": 1, "Slot_number": 7}, {"Set_Index": 2, "Slot_number": 7}])");
    // With three sets, 4 starts again at 1 and 8 gives (8 - 1) % 3 + 1 = 2. Zero isn't wrapped: it
    // finds nothing and is logged.
    struct {
        int asked, given;
    } cases[] = {{1, 1}, {3, 3}, {4, 1}, {6, 3}, {8, 2}};
    for (auto [asked, given] : cases) {
        auto slot = board.GetResource(asked, 7);
        EXPECT_EQ(slot ? slot->excelData.Set_Index : 0, given) << asked;
    }
    EXPECT_FALSE(board.GetResource(0, 7));
    EXPECT_EQ(Count("GetResource [00_00007]"), 1);
    EXPECT_EQ(board.nLastSetIndex, 3);
}

TEST_F(TablesTest, TheLastLevelAndTurnAreTheHighest) {
    auto& pass = Table<DataItem_event_Pass>(R"([{"pass_level": 2}, {"pass_level": 30}, {"pass_level": 1}])");
    EXPECT_EQ(pass.GetMaxLevel(), 30);
    auto& machine = Table<DataItem_event_gacha>(R"([{"turn_index": 2, "item_slot": 1}, {"turn_index": 1}])");
    EXPECT_EQ(machine.GetLastTurnIndex(), 2);
}

}  // namespace
