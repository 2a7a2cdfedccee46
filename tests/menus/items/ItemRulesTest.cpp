/*
 * Sends item and shop requests straight from the client and checks the outcome in the client's own
 * stores. The lambda given to LogIn prepares the account on the server side before the client has
 * loaded it. After that a test notes its amounts, sends one request, takes the verdict from
 * IsGranted and compares. Requests go one at a time, because IsGranted waits for the reply to the
 * last one. A closing comparison with a fresh login shows whether both sides still hold the same.
 */
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/main/heroes/DataMain_HeroMix.h"
#include "menus/shared/Prices.h"
#include "net/requests/Request.h"
#include "net/requests/item/ItemRequests.h"
#include "net/requests/item/ItemUse.h"
#include "net/requests/shop/AncientShop.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/wire/NumberList.h"
#include "net/wire/PacketProtocol.h"
#include "net/wire/ReadRecord.h"
#include "sandbox/account/Character.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Runes.h"
#include "sandbox/world/Now.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/shop/AncientShopData.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "tests/GameTest.h"
#include "util/item/Boxes.h"
#include "util/item/UseItem.h"
#include "util/shop/Purchases.h"

namespace {

using namespace NetworkManager;
using namespace _tagITEMID;
using enum PacketProtocol::ECLIENTINTER;

/// Items and shops through both sides, without the screens that lead to the requests.
class ItemRules : public GameTest {
protected:
    // The item must be in the inventory, since the stack found is dereferenced. The amount is
    // passed on as given, which lets a test ask for -1 or for more than a rule permits.
    static Ptr<InventoryData> Some(int itemID, int amount = 1) {
        return UtilFunction::SomeOf(*UserData::dInventoryDatas->GetDataByItemID(itemID), amount);
    }

    /// Whether the request that was just sent is granted; what it opens is closed again.
    bool IsGranted() {
        // The verdict is kept first; the second that follows gives the popups of the reply time to
        // open, so that closing them catches them all.
        bool isGranted = AwaitReply();
        Seconds(1);
        SSSceneManager::CloseAllPopUp();
        // Only lines that name a popup are dropped. Anything else that was logged stays.
        std::erase_if(
            log, [](auto& line) { return line.find("ZiVuriPopup_") != line.npos; });  // of other features
        return isGranted;
    }

    // Adds up amounts, not stacks, so a stack of five counts as five. It serves where the result
    // is known by its properties and not by one item ID.
    static int Held(const std::function<bool(const DataItem_Item::Row&)>& counts) {
        int held = 0;
        for (auto& [serial, stack] : UserData::dInventoryDatas->Datas)
            held += counts(stack->itemBaseData->excelData) ? stack->Amount : 0;
        return held;
    }
};

TEST_F(ItemRules, EveryKindOfItemDoesWhatItSays) {
    LogIn("advanced", [](Account& player) { Grant(player, {{36406, 30}, {30530, 20}}); });
    Ptr<HeroData> hero;
    // The last hero of grade 3 is taken. The sample must have one, because the table below reads
    // its HSN.
    for (auto& [serial, each] : UserData::dHeroDatas->Datas)
        if (each->StarGrade == 3) hero = each;
    // Looked up again at each call, so a measure reads what the store holds after the reply.
    auto now = [&] { return UserData::dHeroDatas->GetData(hero->HSN); };
    auto amountOf = [](int item) { return [=] { return AmountOwned(item); }; };
    auto heroes = [] { return UserData::dHeroDatas->Datas.Count(); };
    // Counting by set and effect leaves open which rune of the set comes out. The effect is copied
    // into the returned lambda, which outlives this call.
    auto ofSetTwo = [](std::string effect) {
        return [=] { return Held([&](auto& row) { return row.setIndex == 2 && row.system_efx == effect; }); };
    };
    // One use of an item: the numbers in choice follow the item in the request, and gain is the
    // change of measure for the whole amount, not for each piece.
    struct Case {
        int item, amount;
        std::vector<int> choice;
        std::function<int()> measure;
        int gain;
    };
    // Two of 30501 together give 60 AP. Where nothing countable comes out, the item measures
    // itself, so twenty of 30504 give -20. The cases share one account and run in order: the hero
    // goes from grade 3 to 6 before the next case awakens it.
    const Case cases[] = {
        {30501, 2, {}, amountOf(AP), 60},
        {30502, 1, {}, amountOf(SILVER), 25'000},
        {30503, 1, {}, amountOf(900600), 1},
        {30505, 1, {}, [] { return Held([](auto& row) { return row.type == 1; }); }, 15},
        {30402, 1, {}, amountOf(GEM), 200},
        {30509, 1, {2, 203, 204}, amountOf(30101), 20},
        {30201, 1, {3}, amountOf(600013), 5},
        {30506, 1, {}, heroes, 1},
        {30507, 1, {2}, heroes, 1},
        {30508, 1, {1}, heroes, 1},
        {36406, 30, {}, heroes, 1},
        {30530, 20, {}, amountOf(900010), 2},
        {30510, 1, {2}, ofSetTwo(""), 1},
        {30511, 1, {2}, ofSetTwo(""), 6},
        {30512, 1, {2}, ofSetTwo("Cash_rune_amplify"), 1},
        {30513, 1, {2}, ofSetTwo("Cash_rune_convert"), 1},
        {30514, 1, {2, 7}, amountOf(3150207), 1},
        {30515, 1, {hero->HSN}, [&] { return now()->StarGrade; }, 3},
        {30516, 1, {hero->HSN, 0}, [&] { return now()->Awaken; }, 1},
        {30504, 20, {}, amountOf(30504), -20},
        {30520, 1, {}, amountOf(30520), -1},
    };
    for (const Case& use : cases) {
        SCOPED_TRACE(use.item);
        // Measured anew for each case, so gains of earlier cases don't count.
        int before = use.measure(), held = AmountOwned(use.item);
        // Written by hand because one layout fits all cases: the item record, then each chosen
        // number in four bytes, or none.
        OutPacket request(CI_ItemUse);
        Some(use.item, use.amount)->EncodeData(request);
        for (int number : use.choice) request.Encode4(number);
        SendPacket(request);
        ASSERT_TRUE(IsGranted());
        EXPECT_EQ(use.measure(), before + use.gain);
        EXPECT_EQ(AmountOwned(use.item), held - use.amount);
    }
    // A name is text and not a number, so this use can't go through the table.
    SendPacket_ItemUseChangeName(Some(30517), "Tamsin2");
    EXPECT_TRUE(IsGranted());
    EXPECT_EQ(UserData::sCharacterData->Name, "Tamsin2");
    ExpectFreshLoginAgrees();
}

TEST_F(ItemRules, AHeroWhoIsPromotedCountsAsTheBeginnerThatItIs) {
    int serial = 0;
    LogIn("advanced", [&](Account& player) {
        HeroData& hero = *GrantHero(player, 1103, 3);
        // Level 40 is set so that the fall to level 1 after the promotion can be seen.
        SetLevel(hero, 40);
        serial = hero.HSN;
    });
    OutPacket request(CI_ItemUse);
    Some(30515)->EncodeData(request);
    request.Encode4(serial);
    SendPacket(request);
    ASSERT_TRUE(IsGranted());
    EXPECT_EQ(UserData::dHeroDatas->GetData(serial)->Level, 1);
    ExpectFreshLoginAgrees();
}

TEST_F(ItemRules, WhatIsRefusedIsNotUsedUp) {
    LogIn("advanced", [](Account& player) {
        // The limit equals the number of heroes, so not one more fits and a hero box has to be
        // refused.
        Character(player).HeroInventorySlotLimitCount = Heroes(player).Count();
        Grant(player, 30530, 25);
    });
    // Each attempt breaks a rule in a request that is otherwise well formed: a choice of 99, the
    // same choice twice, a negative amount. Seven of 600001 can't be joined, since five make one
    // of the next kind.
    const std::function<void()> attempts[] = {
        [] { SendPacket_ItemSelect(Some(30507), 1); },  // no room
        [] { SendPacket_ItemSelect(Some(30201), 99); },
        [] { SendPacket_ItemSelect(Some(30201, 2), 1); },
        [] { SendPacket_ItemSelectPackage(Some(30509), {203, 203}); },
        [] { SendPacket_ItemUse(Some(30530, 25)); },
        [] { SendPacket_ItemUse(Some(30502, -1)); },
        [] { SendPacket_ItemUse(Some(30540)); },
        [] { SendPacket_ItemUseChangeName(Some(30517), "Wren"); },
        [] { SendPacket_ItemSell(Some(SILVER)); },
        [] { SendRequest(CI_ItemCompose, 600001, 7); },
        [] { SendRequest(CI_ItemCompose, 600021, 5); },
        [] { SendRequest(CI_ItemDeCompose, 600001, 1); },
    };
    for (int number = 0; auto& attempt : attempts) {
        attempt();
        EXPECT_FALSE(IsGranted()) << number++;
    }
    // Had a refusal still taken something on one side, the two would differ here.
    ExpectFreshLoginAgrees();
}

TEST_F(ItemRules, MaterialsAreJoinedAndSplitForSilver) {
    LogIn();
    int small = AmountOwned(600002), middle = AmountOwned(600012), large = AmountOwned(600022),
        silver = AmountOwned(SILVER);
    SendRequest(CI_ItemCompose, 600002, 10);
    EXPECT_TRUE(IsGranted());
    SendRequest(CI_ItemDeCompose, 600022, 1);
    EXPECT_TRUE(IsGranted());
    // Ten small ones make two middle ones for 1000 silver, and one large one splits into three
    // middle ones for 2500. The middle kind therefore gains five and silver loses 3500.
    EXPECT_EQ(std::tuple(AmountOwned(600002), AmountOwned(600012), AmountOwned(600022), AmountOwned(SILVER)),
              std::tuple(small - 10, middle + 2 + 3, large - 1, silver - 1000 - 2500));
    ExpectFreshLoginAgrees();
}

TEST_F(ItemRules, AProductSellsOutAndComesBackWithItsPeriod) {
    constexpr int WEEKLY_THREE = 50201, ONCE = 51601, WITH_BONUS = 50302;
    LogIn();
    auto buy = [&](int product, int amount) {
        SendPacket_ItemBuy(product, amount);
        return IsGranted();
    };
    int drops = AmountOwned(600001), honour = AmountOwned(HONORPOINT), silver = AmountOwned(SILVER);
    EXPECT_TRUE(buy(WEEKLY_THREE, 2));
    // Three may be bought in a week and two are gone, so one is left. The honour passed in is the
    // amount from before the purchase.
    EXPECT_EQ(MostToBuy(RowOf<DataItem_shop>(WEEKLY_THREE)->excelData, honour), 1);
    // Two are more than the one that is left, and the request is refused as a whole instead of
    // being cut down to one.
    EXPECT_FALSE(buy(WEEKLY_THREE, 2));
    EXPECT_FALSE(buy(WEEKLY_THREE, -1));
    EXPECT_TRUE(buy(WEEKLY_THREE, 1) && buy(ONCE, 1) && buy(WITH_BONUS, 1));
    // The totals cover the four purchases that were granted; the two refused ones must not show in
    // them.
    EXPECT_EQ(std::tuple(AmountOwned(600001), AmountOwned(HONORPOINT), AmountOwned(SILVER)),
              std::tuple(drops + 30, honour - 300, silver + 115'000));
    ExpectFreshLoginAgrees();

    // After the week the client logs in again before it is asked what is left. The weekly product
    // is back at three, while the one sold once stays sold out.
    PassTime(A_WEEK);
    LogInAgain();
    EXPECT_EQ(PurchasesLeft(RowOf<DataItem_shop>(WEEKLY_THREE)->excelData), 3);
    EXPECT_TRUE(buy(WEEKLY_THREE, 3));
    EXPECT_FALSE(buy(ONCE, 1));
}

TEST_F(ItemRules, AGuildBuysARiftWithItsOwnPoints) {
    LogIn("advanced", [](Account& player) { OwnGuild(player).GuildConquestPoint = 6000; });
    SendPacket_ItemBuy(50601, 1);
    EXPECT_TRUE(IsGranted());
    // The price of 5000 comes out of the guild's 6000 points, and the client's guild data has to
    // follow.
    EXPECT_EQ(UserData::sGuildData->GuildConquestPoint, 1000);
    ExpectFreshLoginAgrees();
}

TEST_F(ItemRules, TheAncientShopSellsTheRuneThatItShowsOnceAndRenewsItself) {
    constexpr int DOOR = 30411;
    LogIn();
    auto shop = [] { return UserData::dAncientShopGroupDatas->GetData(DOOR); };
    // The list has to be asked for first: the shop's entry is dereferenced right after it.
    SendPacket_AncientShopList(DOOR, 1);
    ASSERT_TRUE(IsGranted());
    auto shown = shop()->GetData(1)->sRuneData;
    // The first purchase of the slot is granted and the second, of the same slot, refused.
    for (bool isFirst : {true, false}) {
        SendPacket_AncientShopBuy(DOOR, 1);
        EXPECT_EQ(IsGranted(), isFirst);
    }
    // The stack with the highest ISN is taken for the one just bought.
    auto bought = UserData::dInventoryDatas->Datas.begin()->second;
    for (auto& [serial, stack] : UserData::dInventoryDatas->Datas)
        if (stack->sRuneData->ISN > bought->sRuneData->ISN) bought = stack;
    EXPECT_EQ(std::pair(bought->ItemID, bought->sRuneData->runeMainEffectText),
              std::pair(shown->ItemID, shown->runeMainEffectText));
    // Three renewals are granted and the fourth is refused; a day later the count is back at zero.
    for (bool hasOneLeft : {true, true, true, false}) {
        SendPacket_AncientShopRefresh(DOOR);
        EXPECT_EQ(IsGranted(), hasOneLeft);
    }
    ExpectFreshLoginAgrees();
    PassTime(A_DAY);
    SendPacket_AncientShopList(DOOR, 1);
    ASSERT_TRUE(IsGranted());
    EXPECT_EQ(shop()->nResetCount, 0);
}

TEST_F(ItemRules, AMixTakesFourFittingHeroesAndNoneTwice) {
    constexpr int GROUP = 1401, NODE = 2, FIRST_MATERIAL = 6;
    std::vector<int> given;
    LogIn("advanced", [&](Account& player) {
        // The materials are four rows in a run, 6 to 9. Each hero gets the kind and stars of its
        // row, the highest level and one awakening, and the order of the serials is kept for the
        // comparison below.
        for (int i = 0; i < 4; ++i) {
            auto& place = DataMain_HeroMix::Instance()->GetResource(GROUP, FIRST_MATERIAL + i)->excelData;
            auto hero = GrantHero(player, place.mix_material, place.mix_need_star);
            SetLevel(*hero, HighestLevel(*hero));
            hero->Awaken = 1;
            given.push_back(hero->HSN);
        }
    });
    int made = 0;
    // A first number other than zero means a refusal, which leaves made at 0. The rest is read in
    // the order in which it was written: the new hero, the silver, the heroes used up.
    AddPacketHandler(PacketProtocol::EINTERCLIENT::IC_HeroMix, [&](InPacket& reply) {
        if (reply.Decode4() != 0) return;
        made = Read<HeroData>(reply)->HeroID;
        EXPECT_EQ(Read<InventoryData>(reply)->Amount, 50'000);
        EXPECT_EQ(Read<NumberList>(reply)->Datas, given);
    });
    int unfit = UserData::dHeroDatas->GetDataByHeroID(1103)->HSN;
    // First a hero is named twice, then one doesn't fit, then all four are right. The granted try
    // must be last, because it uses up the heroes and made keeps its value.
    for (int last : {given[0], unfit, given[3]}) {
        SendRequest(CI_HeroMix, GROUP, NODE, NumberList({given[0], given[1], given[2], last}));
        AwaitReply();
        EXPECT_EQ(made, last == given[3] ? 1402 : 0);
    }
}

}  // namespace
