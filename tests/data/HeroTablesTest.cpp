/*
 * Checks the tables about heroes and raid bosses whose answers depend on state outside the table.
 * The costume on offer follows the test clock and the shop's sale dates, and the current boss
 * follows what UserData holds for a stage. Voice lines follow the columns of one region. The tests
 * therefore set that state first and then ask the same table again to see the answer move.
 */
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "data/hero/DataHero_Costume.h"
#include "data/hero/DataHero_Costume_Option.h"
#include "data/item/shop/DataItem_shop.h"
#include "data/voice/DataVoice_HeroVoice.h"
#include "engine/base/Clock.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "tests/data/TablesTest.h"

namespace {

TEST_F(TablesTest, TheFirstCostumeOnSaleIsOffered) {
    Table<DataItem_shop>(R"([{"ID": 1, "sale_start_date": 1000, "sale_end_date": 2000}, {"ID": 2}])");
    // Costume 12 has the highest sort of hero 5, but its shop row 99 does not exist, so it is not
    // offered. Shop row 2 has no dates and counts as on sale at all the times tried.
    auto& costumes = Table<DataHero_Costume>(R"([
        {"id": 10, "basehero": 5, "shop_id": 2, "costume_sort": 3},
        {"id": 11, "basehero": 5, "shop_id": 1, "costume_sort": 9, "option_index_1": 7},
        {"id": 12, "basehero": 5, "shop_id": 99, "costume_sort": 20},
        {"id": 13, "basehero": 6, "shop_id": 2, "costume_sort": 30}])");
    auto offered = [&](int64_t now) {
        Clock::SetTestDate(now);
        auto costume = costumes.GetResourceByHeroId(5);
        return costume ? costume->excelData.id : 0;
    };
    // Both ends of the sale belong to it: costume 11, with sort 9 against 3, replaces costume 10
    // from 1000 up to and including 2000.
    EXPECT_EQ(offered(999), 10);
    EXPECT_EQ(offered(1000), 11);
    EXPECT_EQ(offered(2000), 11);
    EXPECT_EQ(offered(2001), 10);
    EXPECT_FALSE(costumes.GetResourceByHeroId(7));
    EXPECT_EQ(costumes.GetResource(11)->lOptionID, std::vector<int>({7, 0, 0, 0}));
    auto& options = Table<DataHero_Costume_Option>(R"([{"option_index": 7, "costume_option_lv20": 30}])");
    // The place in the list is the level, from 0 to 20, so lv20 needs a list of 21.
    ASSERT_EQ(options.GetResource(7)->lLevelupOptionValue.size(), 21u);
    EXPECT_EQ(options.GetResource(7)->lLevelupOptionValue[20], 30);
}

TEST_F(TablesTest, TheNextRaidBossIsOneLevelHigher) {
    auto& bosses = Table<DataGuildbossraid_Guildbossraid_Boss>(R"([
        {"index": 102, "type": 1, "level": 2}, {"index": 101, "type": 1, "level": 1},
        {"index": 103, "type": 1, "level": 3}, {"index": 201, "type": 2, "level": 1}])");
    auto index = [](const auto& boss) { return boss ? boss->excelData.index : 0; };
    auto stand = [](int stage, int boss) {
        auto data = New<GuildRaidData>();
        data->nInfoBossIndex = boss;
        UserData::dMyGuildRaidDatas->Datas.Set(stage, data);
    };
    EXPECT_EQ(index(bosses.GetCurResourceDataByStageIndex(1210)), 101);  // nobody has fought there yet
    EXPECT_EQ(index(bosses.GetNextResourceData(1210)), 102);
    stand(1210, 103);
    EXPECT_EQ(index(bosses.GetCurResourceDataByStageIndex(1210)), 103);
    EXPECT_EQ(index(bosses.GetCurResourceDataByType(1)), 103);
    // Boss 103 has the highest level of its type, so the next boss is the same one again.
    EXPECT_EQ(index(bosses.GetNextResourceData(1210)), 103);
    stand(1210, 999);
    // A stored boss that the table does not know counts as none, which leads back to level 1 of
    // the type, although level 2 stands first in the rows.
    EXPECT_EQ(index(bosses.GetCurResourceDataByStageIndex(1210)), 101);
    EXPECT_EQ(index(bosses.GetCurResourceDataByStageIndex(1201)), 201);
    EXPECT_FALSE(bosses.GetCurResourceDataByStageIndex(1203));
    EXPECT_FALSE(bosses.GetResource(102, 2));
    EXPECT_EQ(index(bosses.GetResourceLastData(1)), 103);
}

TEST_F(TablesTest, AHeroHasTheLinesOfTheRegionsRecording) {
    auto& voices =
        Table<DataVoice_HeroVoice>(R"([{"id": 1001, "battle_win_kr": 1, "growth_kr": 2, "lobby01_jp": 1}])");
    EXPECT_TRUE(voices.UseHeroVoice(1001, DataVoice_HeroVoice::battle_win));
    // A line counts when its column for the region in use holds 1: growth_kr holds 2, and lobby01
    // is set for jp alone.
    for (int line : {0, int{DataVoice_HeroVoice::growth}, int{DataVoice_HeroVoice::lobby01}, 9})
        EXPECT_FALSE(voices.UseHeroVoice(1001, line)) << line;
    EXPECT_EQ(voices.GetHeroVoiceAudioID(1001, DataVoice_HeroVoice::battle_win), "");  // nobody has the sound
}

}  // namespace
