/*
 * Checks the older tables and the XML form of their records. The first test goes through several
 * tables and looks at their lookups, at enum names read from text and at what is left out. The
 * second needs no tables: it writes a record to XML, reads it back and compares the fields.
 */
#include "data/legacy/ItemData_GameConfig.h"
#include "data/legacy/ItemData_GameMapStage.h"
#include "data/legacy/ItemData_ItemBase.h"
#include "data/legacy/ItemData_PushReward.h"
#include "data/legacy/ItemData_StrConfig.h"
#include "data/legacy/UserBase_XmlData.h"
#include "tests/data/TablesTest.h"

namespace {

TEST_F(TablesTest, TheOlderTablesAnswerLikeTheOthers) {
    auto& maps = Table<ItemData_GameMapStage>();
    EXPECT_EQ(maps.GetLastLevel(), 1);
    // The reference taken above sees these rows too, since Table fills the same object again. An
    // empty table answered 1 as the last level.
    Table<ItemData_GameMapStage>(R"([{"MapID": 7, "HeroIDX2": 7, "HeroLV2": 5, "HeroAI2": 3}])");
    EXPECT_EQ(maps.GetLastLevel(), 7);
    auto heroes = maps.GetResource(7)->listHeroStage;
    // Slots without a hero are left out, so slot 2 stands at place 0.
    ASSERT_EQ(heroes.size(), 1u);
    EXPECT_EQ(heroes[0].heroLV, 5);

    auto& config =
        Table<ItemData_GameConfig>(R"([{"Name": "speed", "Global": 1.5}, {"Name": "_note", "Global": 2}])");
    EXPECT_EQ(config.GetConfigValue("speed"), 1.5f);
    EXPECT_EQ(config.GetConfigValue("_note"), 0);
    EXPECT_EQ(Table<ItemData_StrConfig>(R"([{"ConfigName": "WebLog_DQ", "ConfigValue": "x"}])")
                  .GetConfigValue(ItemData_StrConfig::WebLog_DQ),
              "x");

    auto& rewards =
        Table<ItemData_PushReward>(R"([{"ID": 3, "RewardItem_Type": "Gold", "Push_Used": 1}, {"ID": 1}])");
    // GetValue counts places from 0 instead of looking for an ID; the row found here has ID 3.
    EXPECT_EQ(rewards.GetValue(0)->rewardItemType, ItemData_PushReward::Gold);
    EXPECT_FALSE(rewards.GetValue(-1));
    EXPECT_FALSE(rewards.GetValue(2));
    EXPECT_EQ(Table<ItemData_ItemBase>(R"([{"ItemID": 1, "ItemType": "DoubleAcc"}])").GetResource(1)->objType,
              ItemData_ItemBase::DoubleAcc);
}

TEST(UserBase_XmlData, ARecordComesBackFromXml) {
    StructResource::stResData_PushReward reward;
    reward.ID = -7;
    reward.Push_Used = -1;
    reward.Title_Text = "a < \"b\" & 'c'";
    auto read = UserBase_XmlData::DeserializeObject<StructResource::stResData_PushReward>(
        UserBase_XmlData::SerializeObject(reward));
    EXPECT_EQ(read->ID, -7);
    EXPECT_EQ(read->Push_Used, -1);
    EXPECT_EQ(read->Title_Text, reward.Title_Text);
    // Text that cannot be read gives a record with default values, not a null pointer.
    EXPECT_EQ(UserBase_XmlData::XmlDeserializeObject<StructResource::stResData_PushReward>("oops", "Get")->ID,
              0);

    std::string escaped = UserBase_XmlData::XmlWrite_String_Replace("&lt; <\"'>");
    // The ampersand has to be replaced first when writing and last when reading. Otherwise the
    // text &lt; in the input would come back as a plain < sign.
    EXPECT_EQ(escaped, "&amp;lt; &lt;&quot;&apos;&gt;");
    EXPECT_EQ(UserBase_XmlData::XmlRead_String_Replace(escaped), "&lt; <\"'>");
}

}  // namespace
