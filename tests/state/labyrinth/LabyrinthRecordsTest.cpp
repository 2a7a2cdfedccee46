/*
 * Checks that held talismans are counted by the sum of their levels, with the level record of each
 * looked up in the table.
 */
#include "state/labyrinth/LabyrinthTalismanData.h"
#include "tests/state/PlayerTest.h"

namespace {

using LabyrinthRecords = PlayerTest;

TEST_F(LabyrinthRecords, TalismansCountByTheirLevels) {
    using enum _tagLABYRINTH_TALISMAN_BUFF_TYPE;
    Table("DataLabyrinth_Labyrinth_Talisman",
          R"([{"index": 10}, {"index": 12, "item_lv": 3, "grade": 1}, {"index": 20},
        {"index": 21, "item_lv": 2, "grade": 2}, {"index": 30, "item_lv": 1, "buff_type": 1}])");
    LabyrinthTalismanDatas held;
    for (auto [base, level] : {std::pair{10, 12}, {20, 21}, {30, 30}, {40, 12}, {0, 12}})
        held.SetData(Decoded<LabyrinthTalismanData>(Fields(base, level)));
    EXPECT_EQ(held.Datas.Count(), 4);
    // The levels 3 and 2 make 5 buffs, of which grade 2 gives 2. Bases 40 and 0 have no row and
    // add nothing, though four of the five records are held.
    EXPECT_EQ(std::tuple(held.GetCount(BUFF), held.GetCount(BUFF, 2), held.GetCount(DEBUFF)),
              std::tuple(5, 2, 1));
}

}  // namespace
