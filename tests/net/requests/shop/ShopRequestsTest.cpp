/*
 * Walks the shop, production, ancient shop and summon requests through scripted exchanges: a
 * SendPacket call is followed by Exchange, which takes the packet id, the request expected and the
 * reply to play. The checks then look at what was paid and gained, the popups or screens, the
 * announcements and the quest counters. Prices arrive as a stack in the reply and are subtracted
 * from what is held, so a test that checks a balance sets the starting amount first.
 */
#include "net/requests/shop/AncientShop.h"
#include "net/requests/shop/Production.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/requests/shop/Summons.h"
#include "net/wire/PacketProtocol.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/shop/AncientShopData.h"
#include "state/shop/HeroDrawData.h"
#include "state/shop/ProductionData.h"
#include "state/shop/ShopStore.h"
#include "state/stage/RiftDungeonData.h"
#include "tests/net/requests/ScriptedTest.h"

namespace {

using namespace NetworkManager;
using enum PacketProtocol::ECLIENTINTER;
using enum _tagQUESTCATEGORY;

TEST_F(ScriptedTest, TheShopReplacesAnyScreenButHome) {
    Scenes({"ZiVuriScreen02", "Elsewhere", "ZiVuriScreen_Shop"});
    // The number is the screens left afterwards: the shop goes on top of ZiVuriScreen02, making 2,
    // but takes the place of Elsewhere, leaving 1.
    for (auto [from, screens] : {std::pair{"ZiVuriScreen02", 2}, {"Elsewhere", 1}}) {
        SSSceneManager::Screen(from);
        ASSERT_TRUE(IsOpen(from));
        SendPacket_ShopList(_tagSHOPTYPE::SILVER, 1);
        Exchange(CI_ShopList, Fields(2, 0, 1), Fields(0, 0, 1));
        EXPECT_TRUE(IsOpen("ZiVuriScreen_Shop"));
        EXPECT_EQ(SSSceneManager::GetScreenCount(), screens);
    }
    EXPECT_EQ(Announced(), "");
    // The last field decides: with 1 the shop opened unannounced, with 0 the list is announced.
    SendPacket_ShopList(_tagSHOPTYPE::NONE, 0);
    Exchange(CI_ShopList, Fields(2, 0, 0), Fields(0, 0, 0));
    EXPECT_EQ(Announced(), "109:0");
}

TEST_F(ScriptedTest, APackageThatWasBoughtMayBeOpenedAtOnce) {
    Scene("ZiVuriPopup_ItemBuySuccess");
    Table(
        "DataItem_shop",
        R"([{"ID": 5, "ItemIndex": 104, "money_type": 10}, {"ID": 203, "ItemIndex": 103, "money_type": 9}])");
    AskFor({{BUY_SKILLFAIRY_BY_HONORPOINT}});
    Give(SILVER, 100);
    SendPacket_ItemBuy(0, 1);
    SendPacket_ItemBuy(5, 1);
    Exchange(CI_ItemBuy, Fields(5, 1), Fields(0, 5, 5, 1, MONDAY, 0, Stack(SILVER, 40), Stack(BOX, 1)));
    EXPECT_EQ(std::pair(Held(SILVER), Held(BOX)), std::pair(60, 1));
    EXPECT_EQ(Announced(), "");
    Close("ZiVuriPopup_ItemBuySuccess");
    EXPECT_EQ(Announced(), "110:5");
    // The bought box prompts an offer to open it, and a yes sends the very stack that was bought.
    EXPECT_EQ(Question(), "21240");
    Answer(true);
    Exchange(CI_ItemUse, Fields(Stack(BOX, 1)), Fields(0, 0));

    Reply(CI_ItemBuy, Fields(0, 203, 203, 1, MONDAY, 0, Stack(9, 40), Heroes({Hero(1)})));
    Close("ZiVuriPopup_ItemBuySuccess");
    EXPECT_EQ(SSSceneManager::GetPopUpCount(), 0);
    EXPECT_TRUE(UserData::dHeroDatas->GetData(1));
    // Two purchases were made but the count is 1, so one of them alone serves the quest asked for.
    EXPECT_EQ(Counts(), std::vector{1});
}

TEST_F(ScriptedTest, AGuildPaysForItsRift) {
    Scene("ZiVuriPopup_OpenRiftDungeon");
    Table("DataItem_shop", R"([{"ID": 6, "ItemIndex": 107, "money_type": 5}])");
    UserData::sCharacterData->GuildSN = UserData::sGuildData->GuildSN = 3;
    UserData::sGuildData->GuildConquestPoint = 100;
    RiftDungeonData rift;
    rift.RunoutTime = MONDAY + HOUR;
    Reply(CI_ItemBuy, Fields(0, 6, 6, 1, MONDAY, 0, Stack(5, 30), rift));
    EXPECT_TRUE(IsOpen("ZiVuriPopup_OpenRiftDungeon"));
    // The guild's points pay, 100 - 30 = 70, and the purchase is not filed among the player's own.
    EXPECT_EQ(UserData::sGuildData->GuildConquestPoint, 70);
    EXPECT_EQ(UserData::sGuildData->GuildRiftRunoutTime, MONDAY + HOUR);
    EXPECT_FALSE(UserData::dShopBuyDatas->GetData(6));
}

TEST_F(ScriptedTest, AProductionCountsAgainstItsLimit) {
    Scene("ZiVuriPopup_GetRune");
    Table("DataMain_Production_List", R"([{"production_index": 11000, "periodlimit_day": 7}])");
    Table("DataMain_Production_Material", R"([{"material_index": 11000, "material_type": 4}])");
    AskFor({{CRAFT_RUNE_RARE}});
    Own(Hero(1));
    Bytes chosen = Fields(1, 0, 0, 0, 0, 0, 0, 0);
    SendPacket_ItemProduction(11000, Decoded<ProductionMaterialData>(chosen), 9, 2, 3);
    Exchange(CI_ItemProduction, Fields(11000, chosen, 9, 2, 3),
             Fields(0, 11000, chosen, Stacks({}), Stack(Rune(7, 2))));
    // Hero 1 was the chosen material, so the production uses it up.
    EXPECT_FALSE(UserData::dHeroDatas->GetData(1));
    // One production so far, and a limit period of 7 days counted from MONDAY, hence MONDAY +
    // WEEK.
    EXPECT_EQ(Fields(UserData::dProductionRecordDatas->GetData(11000)), Fields(11000, 1, MONDAY + WEEK));
    EXPECT_EQ(Counts(), std::vector{1});

    EXPECT_FALSE(CheckShow_Production());
    Clear(101106);
    EXPECT_TRUE(CheckShow_Production());
    SendPacket_ItemProductionResetDate();
    Exchange(CI_ItemProductionResetDate, Fields(46000), Fields(0, 46000, 46000, 0, MONDAY + DAY));
    EXPECT_FALSE(CheckShow_Production());
}

TEST_F(ScriptedTest, AnAncientShopOpensUnlessItWasRefreshed) {
    Scenes({"ZiVuriPopup_ItemLegendBuy", "ZiVuriPopup_ItemBuySuccess"});
    // The refresh goes first: after the plain opening the popup would be up already and the check
    // for a closed one would fail.
    for (int isRefresh : {1, 0}) {
        SendPacket_AncientShopList(3, isRefresh);
        Exchange(CI_AncientShopList, Fields(3, isRefresh), Fields(0, 3, 0, 0, 0, isRefresh));
        EXPECT_EQ(IsOpen("ZiVuriPopup_ItemLegendBuy"), !isRefresh);
    }
    SendPacket_AncientShopBuy(3, 1);
    Exchange(CI_AncientShopBuy, Fields(3, 1),
             Fields(0, 3, 2, 0, 0, Stack(SILVER, 1), POTION, Stack(POTION, 4)));
    EXPECT_EQ(UserData::dAncientShopGroupDatas->GetData(3)->nResetCount, 2);
    EXPECT_EQ(Held(POTION), 4);
    EXPECT_EQ(Announced(), "119:0");
}

TEST_F(ScriptedTest, AFreeSummonHasACountInPlaceOfACost) {
    Scenes({"Home", "ZiVuriScreen_GetItemGacha"});
    SSSceneManager::Screen("Home");
    Give(_tagITEMID::GEM, 50);
    SendPacket_ItemGacha(201, 1, 0, 9, 1);
    // The flag is one byte: 1 means a free draw, and no stack for a cost follows it. In the paid
    // reply below the flag is 0 and the 20 gems come next, 50 - 20 = 30.
    Exchange(CI_ItemGacha, Fields(201, 1, 0, 9, 1),
             Fields(0, uint8_t{1}, Rewards({Stack(POTION, 1)}), 0, 201, 1, MONDAY + WEEK, 7, 0));
    EXPECT_EQ(UserData::dHeroDrawResetDatas->GetDrawCount(201), 1);
    Close("ZiVuriScreen_GetItemGacha");
    Reply(CI_ItemGacha,
          Fields(0, uint8_t{0}, Stack(_tagITEMID::GEM, 20), 0, Heroes({Hero(1)}), 8, SHARD, Stack(SHARD, 2)));
    EXPECT_EQ(std::pair(Held(_tagITEMID::GEM), Held(SHARD)), std::pair(30, 2));
    EXPECT_EQ(UserData::sCharacterData->ItemGachaCeiling1, 8);
    // The paid reply does not name the draw, yet 201 stands at 2, so the id must carry over from
    // the draw before.
    EXPECT_EQ(UserData::dHeroDrawDatas->GetData(201)->nDrawCount, 2);

    SendPacket_ChoiceSpiritGachaResetHeroList(4);
    Exchange(CI_ChoiceSpiritGachaResetHeroList, Fields(4),
             Fields(0, 4, 1, 0, "1~2", Stack(_tagITEMID::GEM, 5)));
    EXPECT_EQ(Held(_tagITEMID::GEM), 25);
    // The temporary list is a copy: taking hero 1 out of it must leave the list saved from the
    // reply whole.
    UserData::sTempHeroDrawChoiceSpiritGachaData->DelHeroID(1);
    EXPECT_EQ(UserData::sTempHeroDrawChoiceSpiritGachaData->strHeroIDList, "2");
    EXPECT_TRUE(UserData::sHeroDrawChoiceSpiritGachaData->GetHeroIDContains(1));
}

}  // namespace
