/*
 * Checks how gains and spendings pass from the inventory into the player's other state. Records go
 * in through DecodeData, SetData, AddData, AddDatas or UseData, and the results are read from the
 * shared UserData stores. Those stores keep their values from step to step within a test, so the
 * expected numbers are running totals. Counts() answers in the order in which AskFor listed the
 * counters, so the two lists must change together.
 */
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/OptionData.h"
#include "state/account/TicketData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/shop/HeroDrawData.h"
#include "state/shop/ShopStore.h"
#include "tests/state/BelongingsTest.h"

namespace {

using enum _tagQUESTCATEGORY;
using UserData::dInventoryDatas;
using UserData::myUserInfo;

TEST_F(BelongingsTest, ABalanceFollowsItsStack) {
    AskFor({{SILVER_GET_TOTAL}, {SILVER_USE_TOTAL}});
    InPacket login(Fields(1, SILVER, Stack(SILVER, 1000)));
    dInventoryDatas->DecodeData(login);
    EXPECT_EQ(myUserInfo->MyPoint_Silver, 1000);
    Decoded<InventoryDatas>(Fields(1, SILVER, Stack(SILVER, 5)));  // a reward is no balance
    dInventoryDatas->AddData(Stack(SILVER, 500), true);
    dInventoryDatas->UseData(Stack(SILVER, 200));
    // Neither a negative amount nor a stack with the third argument 777 takes anything, so 1000 +
    // 500 - 200 leaves 1300.
    dInventoryDatas->UseData(Stack(SILVER, -50));
    dInventoryDatas->UseData(Stack(SILVER, 50, 777));
    EXPECT_EQ(myUserInfo->MyPoint_Silver, 1300);
    dInventoryDatas->UseData(Stack(SILVER, 1300));
    EXPECT_EQ(myUserInfo->MyPoint_Silver, 0);
    EXPECT_EQ(dInventoryDatas->Datas.Count(), 0);
    // The 1000 of the login is not counted as a gain, and the spending of 1300 that empties the
    // stack leaves the second counter at 200.
    EXPECT_EQ(Counts(), (std::vector{500, 200}));
    EXPECT_EQ(UserData::sIndicatorData->addInvenCount, 0);
}

TEST_F(BelongingsTest, AnItemThatLastsForSomeTimeLastsLonger) {
    auto extend = [&] {
        auto gain = Stack(POTION, 3);
        // On a gain ExpireTime is a length of time. AddData turns it into a date, counted from the
        // old end while that lies ahead and from the present once it has passed.
        gain->ExpireTime = DAY;
        dInventoryDatas->AddData(gain, true);
        EXPECT_EQ(Held(POTION), 1);
        return dInventoryDatas->GetData(POTION)->ExpireTime;
    };
    EXPECT_EQ(extend(), MONDAY + DAY);
    EXPECT_EQ(extend(), MONDAY + 2 * DAY);
    SetNow(MONDAY + WEEK);
    EXPECT_EQ(extend(), MONDAY + WEEK + DAY);
    EXPECT_EQ(UserData::sIndicatorData->addInvenCount, 3);
}

TEST_F(BelongingsTest, TicketsAndExperienceAreNoStacks) {
    AskFor({{SPEND_AP_TOTAL}});
    dInventoryDatas->SetData(Stack(_tagITEMID::AP, 10));
    dInventoryDatas->UseData(Stack(_tagITEMID::AP, 4));
    dInventoryDatas->AddData(Stack(_tagITEMID::ARENA_TICKET, 2), true);
    // The first 99 points leave isNewItem unset. The one point that makes 100 sets it and brings
    // 25 AP on top of the 6 that were left.
    auto little = Stack(_tagITEMID::PLAYEREXP, 99), enough = Stack(_tagITEMID::PLAYEREXP, 1);
    for (auto& exp : {little, enough}) dInventoryDatas->AddData(exp, true);
    EXPECT_FALSE(little->isNewItem);
    EXPECT_TRUE(enough->isNewItem);
    EXPECT_EQ(myUserInfo->MyPoint_AP, 6 + 25);
    EXPECT_EQ(UserData::sTicketData->nArenaTicket, 2);
    EXPECT_EQ(Counts(), std::vector{4});

    for (int guild : {0, 1}) {
        UserData::sCharacterData->GuildSN = guild;
        dInventoryDatas->AddData(Stack(_tagITEMID::GUILDEXP, 30), true);
        EXPECT_EQ(UserData::sGuildData->GuildExp, guild * 30);
    }
    dInventoryDatas->AddData(Stack(_tagITEMID::HERO_EXP, 5), true);
    dInventoryDatas->AddData(Stack(KNIGHT_CARD, 1), true);
    EXPECT_EQ(dInventoryDatas->Datas.Count(), 0);
}

TEST_F(BelongingsTest, RunesAndMaterialsCountForQuests) {
    AskFor({{RUNE_GET_TOTAL},
            {RUNE_GET_TYPE_STARGRADE5, 9},
            {RUNE_GET_STARGRADE6},
            {RUNE_GET_STARGRADE2_VAMPIRE_EARTHQUAKE},
            {RUNE_GET_RARITY_RARE},
            {RUNE_GET_RARITY_HERO},
            {MATERIAL_GET, SHARD}});
    // Added with false, this rune is held but adds nothing to RUNE_GET_TOTAL, which ends at 1
    // although two runes are held.
    dInventoryDatas->AddData(Stack(Rune(1, 1)), false);
    ListInventoryDatas gains;
    gains.Datas = {Stack(Rune(2, 1)),   Stack(SHARD, 3), Stack(SHARD, 4),
                   Stack(GEM_STONE, 6), Stack(4711, 2),  Stack(4711, 2)};
    dInventoryDatas->AddDatas(gains);
    EXPECT_EQ(Counts(), (std::vector{1, 1, 0, 2, 1, 0, 7}));
    // Had the second stack of SHARD been merged into the record from the list, this would read 7.
    EXPECT_EQ(gains.Datas[1]->Amount, 3) << "the list of rewards keeps its own records";
    EXPECT_EQ(Held(4711), 4) << "an item that the table lacks is not lost";
    int runes, amplifying, converting;
    // The three variables have no value yet, so the method must write each of them, the zero
    // included.
    dInventoryDatas->GetRuneInventoryCount(runes, amplifying, converting);
    EXPECT_EQ(std::tuple(runes, amplifying, converting), std::tuple(2, 6, 0));
}

TEST_F(BelongingsTest, ASeriesAddsUpWhatStacks) {
    RepeatWarListInventoryDatas series;
    for (int item : {POTION, RUNE, POTION, RUNE}) series.AddData(Stack(item, 300));
    // The two stacks of POTION become one record of 600, while the runes stay apart.
    ASSERT_EQ(series.Datas.size(), 3u);
    EXPECT_EQ(series.Datas[0]->Amount, 600);
}

TEST_F(BelongingsTest, ARuneNamesItself) {
    Texts({{"20167", "Rare"},
           {"20168", "Heroic"},
           {"20199", "b({0})"},
           {"20200", "p({0})"},
           {"Atk", "Attack {0}"},
           {"Hp", "Health {0}/{1}"}});
    Table("DataMain_SystemEffect", R"([{"system_effect": "Atk", "index": 100}])");
    Table("DataItem_Item_Upgrade_SubOp",
          R"([{"index": 3, "prefix_name_index": "Tough", "sub_option_system_efx": "Hp"}])");
    // The tail is a count of 1, the key 4 and then option 4 itself: it uses row 3 of the
    // sub-option table, and its values 7 and 8 fill the two places of the Hp text.
    auto wire = [](int level) {
        return Fields(1, RUNE, 2, level, 2, 100, 0, 40, 0, 0, 0, 0, 3, 5, 6, 0, 1, 4, 4, 3, 7, 8, 9);
    };
    auto rune = Decoded<RuneData>(wire(9));
    EXPECT_EQ(rune->runeNameText, "p(+9 Tough Fang)");
    EXPECT_EQ(rune->runeGradeText, "p(Heroic)");
    EXPECT_EQ(rune->runeMainEffectText, "Attack 40");
    EXPECT_EQ(rune->dRuneOptionDatas->GetData(4)->EffectText, "Health 7/8");
    UserData::sOptionData->Language = SystemLanguage::Japanese;
    // At level 0 the name has no plus sign, and Japanese joins prefix and name without a space.
    EXPECT_EQ(Decoded<RuneData>(wire(0))->runeNameText, "b(ToughFang)");
    EXPECT_EQ(Decoded<RuneData>(wire(-5))->runeGrade, 2);
}

TEST_F(BelongingsTest, ASummonIsPaidWithAnItemOrIsFree) {
    Table(
        "DataMain_DrawStructure",
        R"([{"ID": 1, "OnSale": 1, "always_on": 1, "resource1": 10, "count": 1}, {"ID": 2, "resource1": 101, "count": 2}])");
    Give(SILVER, 100);
    Give(POTION, 1);
    EXPECT_EQ(dInventoryDatas->GetPossibleGachaCount(), 0);
    // The event grants summon 1 three free draws: after 2 it still counts as possible, after the
    // third it does not.
    Schedule(98, {1, 3});
    UserData::dHeroDrawResetDatas->AddDrawCount(1, 2);
    EXPECT_EQ(dInventoryDatas->GetPossibleGachaCount(), 1);
    UserData::dHeroDrawResetDatas->AddDrawCount(1, 1);
    EXPECT_EQ(dInventoryDatas->GetPossibleGachaCount(), 0);
    // Summon 2 costs two items, so the single POTION given at the start did not pay for it.
    Give(POTION, 2);
    EXPECT_EQ(dInventoryDatas->GetPossibleGachaCount(), 1);
}

}  // namespace
