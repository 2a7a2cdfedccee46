/*
 * Follows runes, item use, sales and the mailbox from request to result. Exchange checks the sent
 * fields and hands in the reply, whose layout depends on the kind of item used; the tests then
 * read inventory, heroes, popups, quest counts and announcements. Runes live in two places, on a
 * hero by slot and in the inventory by ISN, and several tests check that a reply changes the right
 * one. Items that need a choice open a popup with a callback, which remembers the item and sends
 * the request when called.
 */
#include "framework/values/Callback.h"
#include "net/requests/account/Mail.h"
#include "net/requests/item/ItemRequests.h"
#include "net/requests/item/ItemUse.h"
#include "net/requests/item/RuneEquip.h"
#include "net/requests/item/RuneUpgrade.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/MailData.h"
#include "state/account/PopupData.h"
#include "state/account/RequestTimes.h"
#include "state/account/TicketData.h"
#include "state/item/RewardShowData.h"
#include "state/item/RuneUpgradeData.h"
#include "state/stage/RiftDungeonData.h"
#include "tests/net/requests/ScriptedTest.h"
#include "util/item/UseItem.h"

namespace {

using namespace NetworkManager;
using enum PacketProtocol::ECLIENTINTER;
using enum _tagQUESTCATEGORY;
using UserData::dHeroDatas;
using UserData::dInventoryDatas;

// Puts the runes on the given hero itself and returns it, so the call can stand inside the fields
// of a reply. A rune takes the slot of its own number, and a second one for that slot would
// replace the first.
Ptr<HeroData> Wearing(Ptr<HeroData> hero, std::initializer_list<Ptr<RuneData>> runes) {
    for (auto& rune : runes) hero->dRuneDatas->SetData(rune);
    return hero;
}

TEST_F(ScriptedTest, RunesMoveBetweenHeroAndInventory) {
    AskFor({{RUNE_EQUIP_TOTAL}, {RUNE_GET_TOTAL}});
    Own(Hero(1));
    for (int isn : {7, 8}) dInventoryDatas->SetData(Stack(Rune(isn, 2)));
    SendPacket_RuneEquip(1, 7, RUNE, false, true);
    Exchange(CI_RuneEquip, Fields(1, 7, RUNE, uint8_t{0}, uint8_t{1}),
             Fields(0, Stack(Rune(7, 2)), Wearing(Hero(1), {Rune(7, 2)}), 0));
    EXPECT_FALSE(dInventoryDatas->GetData(7));
    // For this reply the second number is the rune, 7, and not the result, which was 0.
    EXPECT_EQ(Announced(), "600:7");

    // The two runes given are padded with zeros to six slots; 8 stands second because it belongs
    // in slot 2. Rune 7 gives way there and returns to the inventory.
    SendPacket_RuneEquip_All(1, {0, 8}, true);
    Exchange(CI_RuneEquipAll, Fields(1, uint8_t{1}, 0, 8, 0, 0, 0, 0),
             Fields(0, Wearing(Hero(1), {Rune(8, 2)}), Stack(SILVER, 0), Stacks({Stack(Rune(7, 2))}),
                    Stacks({Stack(Rune(8, 2))})));
    EXPECT_TRUE(dInventoryDatas->GetData(7));
    EXPECT_FALSE(dInventoryDatas->GetData(8));

    // With two heroes this sends the swap of their runes; the call with four arguments further
    // down sends CI_HeroRuneConvert instead.
    SendPacket_HeroRuneConvert(1, 2);
    Exchange(CI_HeroRuneSwap, Fields(1, 2),
             Fields(0, Hero(1), Wearing(Hero(2), {Rune(8, 2)}), Stack(SILVER, 0)));
    SendPacket_RuneUnEquip(2, 8, RUNE);
    Exchange(CI_RuneUnEquip, Fields(2, 8, RUNE), Fields(0, Stack(SILVER, 0), Stack(Rune(8, 2)), Hero(2)));
    EXPECT_TRUE(dInventoryDatas->GetData(8));
    EXPECT_EQ(Announced(), "607:0 607:0 612:0 601:0");
    // The second count stays 0 although runes return to the inventory: taking one off is not
    // gaining one.
    EXPECT_EQ(Counts(), (std::vector{3, 0}));
}

TEST_F(ScriptedTest, AFailedTryLeavesTheRune) {
    AskFor({{RUNE_UPGRADE_TOTAL}, {RUNE_UPGRADE_FAIL}, {RUNE_UPGRADE_LEVEL, 4, 9}});
    Own(Wearing(Hero(1), {Rune(7, 2, 3)}));
    for (int outcome : {0, 1}) {
        SendPacket_HeroRuneUpgrade(1, 2);
        // The reply shows level 4 in both rounds, yet the rune may reach it in the second alone: 3
        // + 0 after the failure, 3 + 1 after the success. The hero in a failed reply must not be
        // taken over.
        Exchange(CI_HeroRuneUpgrade, Fields(1, 2),
                 Fields(0, outcome, 2, Stack(SILVER, 0), Wearing(Hero(1), {Rune(7, 2, 4)})));
        EXPECT_EQ(dHeroDatas->GetData(1)->dRuneDatas->GetData(2)->RuneLevel, 3 + outcome);
    }
    Reply(CI_HeroRuneUpgrade, Fields(20001));
    // "rune" carries the outcome, 0 or 1, and on a refusal the code. A refusal has no "602" of its
    // own.
    EXPECT_EQ(Announced(), "602:0 rune:0 602:0 rune:1 rune:20001");
    // Both answered tries count, one of them as a failure, and level 4 was reached once; the
    // refusal counts for nothing.
    EXPECT_EQ(Counts(), (std::vector{2, 1, 1}));
}

TEST_F(ScriptedTest, TheLastRuneToReachALevelCountsForAll) {
    AskFor({{RUNE_456SLOT_LEVEL9}});
    for (int level : {8, 9}) {
        // Levels 9, 9 and 8 give no progress. Once slot 6 reaches 9 as well, all three runes count
        // together.
        auto hero = Wearing(Hero(1), {Rune(4, 4, 9), Rune(5, 5, 9), Rune(6, 6, level)});
        Reply(CI_HeroRuneUpgrade, Fields(0, 1, 6, Stack(SILVER, 0), hero));
        EXPECT_EQ(Counts(), std::vector{level == 9 ? 3 : 0});
    }
}

TEST_F(ScriptedTest, ManyRunesAreTriedAtOnce) {
    AskFor({{RUNE_UPGRADE_TOTAL}, {RUNE_UPGRADE_FAIL}});
    auto hero = Own(Wearing(Hero(1), {Rune(7, 2)}));
    for (int isn : {8, 9}) dInventoryDatas->SetData(Stack(Rune(isn, 1)));
    // After the 12 and the count 3 follow four numbers for each rune, ending with its hero and its
    // ISN. Hero 0 stands for a rune in the inventory.
    Bytes request = Fields(12, 3, 0, 0, 1, 7, 1, 1, 0, 8, 2, 2, 0, 9);
    SendPacket_MultiRuneUpgrade(Decoded<MultiRuneUpgradeReqeustDatas>(request));
    // The number before each rune is its outcome. Runes 7 and 8, with 1 and 0, are stored as sent;
    // rune 9, with 2, stays at level 0 and does not count as a try.
    Exchange(CI_MultiRuneUpgrade, request,
             Fields(0, 12, 3, 0, 0, 1, 7, 1, Rune(7, 2, 1), 1, 1, 0, 8, 0, Rune(8, 1, 2), 2, 2, 0, 9, 2,
                    Rune(9, 1, 3), Stack(SILVER, 0)));
    EXPECT_EQ(hero->dRuneDatas->GetData(2)->RuneLevel, 1);
    EXPECT_EQ(dInventoryDatas->GetData(8)->sRuneData->RuneLevel, 2);
    EXPECT_EQ(dInventoryDatas->GetData(9)->sRuneData->RuneLevel, 0);
    EXPECT_EQ(Counts(), (std::vector{2, 1}));
}

TEST_F(ScriptedTest, NewOptionsWaitForThePlayersChoice) {
    Own(Wearing(Hero(1), {Rune(7, 1), Rune(8, 2)}));
    auto rolled = Rune(8, 2);
    rolled->dRuneOptionDatas->SetData(Decoded<RuneOptionData>(Fields(1, 3, 5, 0, 0)));
    SendPacket_RuneOptionReset(1, 8);
    // The rolled rune is kept aside in sRuneOptionResetData; the hero's own rune changes after the
    // choice.
    Exchange(CI_RuneOptionReset, Fields(1, 8), Fields(0, 0, Stacks({}), 1, rolled, 0, 2, 0, 0, 0));
    // A refused choice must leave the rolled rune waiting, so that the player can choose again. It
    // is not announced either.
    Reply(CI_SelectRuneOptionReset, Fields(20001));
    EXPECT_EQ(UserData::sRuneOptionResetData->aUpgradeCount[1], 2);
    SendPacket_SelectRuneOptionReset(8, 1);
    Exchange(CI_SelectRuneOptionReset, Fields(8, 1), Fields(0, 1, 1, Wearing(Hero(1), {Rune(7, 1), rolled})));
    EXPECT_EQ(Announced(), "614:0 report:8 615:0");
    // ISN 0 means that no roll is waiting any more.
    EXPECT_EQ(UserData::sRuneOptionResetData->sRuneData->ISN, 0);

    Give(GEM_STONE, 2);
    SendPacket_HeroRuneConvert(1, 2, GEM_STONE, 1);
    Exchange(CI_HeroRuneConvert, Fields(1, 2, GEM_STONE, 1),
             Fields(0, 2, Stack(GEM_STONE, 1), Stack(SILVER, 0), Wearing(Hero(1), {rolled})));
    EXPECT_EQ(Held(GEM_STONE), 1);
    EXPECT_EQ(Announced(), "rune:1 611:0");
}

TEST_F(ScriptedTest, EveryKindOfItemGivesWhatItHolds) {
    Scenes({"ZiVuriPopup_GetRune", "ZiVuriPopup_GetItems", "ZiVuriPopup_OpenRiftDungeon",
            "ZiVuriPopup_HeroInfo_AwakenResult"});
    // "none" is an empty list, just its count 0, while "nothing" is a single item left blank. The
    // kinds differ in which of the two they expect, so they cannot stand in for each other.
    Bytes none = Fields(0), potion = Fields(Stack(POTION, 1)), knight = Heroes({Hero(1)}),
          nothing = Fields(InventoryData());
    // One kind of item with the reply's tail, the end of the popup's name, and the potions and
    // heroes held afterwards. An empty name means that no popup opens.
    struct Case {
        int kind;
        Bytes result;
        std::string popup;
        int potions, heroes;
    };
    // Kind 930 reads a list of items and then a list of heroes: the count 1, a potion, and the
    // knight. Kind 931 reads one item without a count before the heroes.
    const Case cases[] = {
        {911, potion, "GetRune", 1, 0},
        {930, Fields(1, potion, knight), "GetItems", 1, 1},
        {931, Fields(potion, none), "GetRune", 1, 0},
        {934, Fields(nothing, knight), "GetRune", 0, 1},
        {933, knight, "GetRune", 0, 1},
        {940, Fields(1, potion, none), "GetRune", 1, 0},
        {936, Fields(1, potion, knight), "GetItems", 1, 1},
        {940, Fields(none, none), "", 0, 0},
        {970, Fields(none, knight), "GetRune", 0, 1},
        {941, potion, "GetRune", 1, 0},
        {941, Fields(nothing, knight), "GetRune", 0, 1},
        {951, Fields(1, POTION, potion), "GetItems", 1, 0},
        {952, Fields(2, potion, potion), "GetItems", 2, 0},
        {944, Fields(RiftDungeonData()), "OpenRiftDungeon", 0, 0},
        {924, Fields(Hero(1)), "HeroInfo_AwakenResult", 0, 1},
    };
    for (auto& c : cases) {
        // Cleared in each round, so that the counts belong to one kind.
        dHeroDatas->Datas.Clear();
        dInventoryDatas->Datas.Clear();
        Give(BOX, 2);
        SendPacket_ItemUse(Stack(BOX, 1));
        Exchange(CI_ItemUse, Fields(Stack(BOX, 1)), Fields(0, c.kind, Stack(BOX, 1), c.result));
        EXPECT_EQ(std::tuple(Held(BOX), Held(POTION), dHeroDatas->Datas.Count()),
                  std::tuple(1, c.potions, c.heroes))
            << c.kind;
        // Some kinds may announce more before it, but the use itself comes last.
        EXPECT_TRUE(Announced().ends_with("104:0")) << c.kind;
        if (!c.popup.empty()) Close("ZiVuriPopup_" + c.popup);
        // Closing the expected popup has to leave none behind, which also catches a gain that is
        // shown twice.
        EXPECT_EQ(SSSceneManager::GetPopUpCount(), 0) << c.kind;
    }
    Reply(CI_ItemUse, Fields(20001));
    // A refused use is announced after the player has answered its message, not along with it.
    EXPECT_EQ(Announced(), "");
    Answer(true);
    EXPECT_EQ(Announced(), "104:20001");
}

TEST_F(ScriptedTest, SomePackagesDoMore) {
    Scene("ZiVuriPopup_GetItems");
    // The item and hero lists are empty, and the 55 among the numbers after them becomes the
    // action points. With nothing gained no popup opens.
    Reply(CI_ItemUse, Fields(0, 930, Stack(900410, 1), 0, 0, 55, 0, 0, 0, 0, 0));
    EXPECT_EQ(UserData::myUserInfo->MyPoint_AP, 55);
    EXPECT_FALSE(IsOpen("ZiVuriPopup_GetItems"));
    // The choices follow the item as a count and their numbers: 3, then 4, 5, 6.
    SendPacket_ItemSelectPackage(Stack(906000, 1), {4, 5, 6});
    Exchange(CI_ItemUse, Fields(Stack(906000, 1), 3, 4, 5, 6),
             Fields(0, 937, Stack(906000, 1), Rewards({Stack(900550, 1)}), 0));
    EXPECT_EQ(Held(900550), 6);
}

TEST_F(ScriptedTest, APromotionAsksForWhomAndWhether) {
    Scenes({"ZiVuriPopup_SelectHero", "ZiVuriPopup_Hero_GradeUp"});
    AskFor({{HERO_GRADEUP_STARGRADE, 5}, {SELECTHERO_GRADEUP}});
    Schedule(21);
    UserData::sCharacterData->EventHeroSN = 2;
    // Hero 4 is already at grade 5 and hero 5 is an EXP_FAIRY, so neither is offered. Of the rest
    // the one with grade 4 comes first.
    for (auto& hero : {Hero(1, SQUIRE, 3, 9), Hero(2, KNIGHT, 3, 9), Hero(3, SQUIRE, 4), Hero(4, KNIGHT, 5),
                       Hero(5, EXP_FAIRY, 1)})
        Own(hero);
    UtilFunction::OpenUseItemPopup(Stack(PROMOTION, 3));
    ASSERT_TRUE(IsOpen("ZiVuriPopup_SelectHero"));
    List given = m_given["ZiVuriPopup_SelectHero"].As<List>();
    std::vector<int> offered;
    for (auto& hero : given[2].As<List>()) offered.push_back(hero.As<Ptr<HeroData>>()->HSN);
    EXPECT_EQ(offered, (std::vector{3, 2, 1}));

    // Choosing a hero is not enough; the request goes out after the question has been answered as
    // well.
    given[3].As<Ptr<CallbackValue<int>>>()->call(2);
    Answer(true);
    // One item is used although the popup was opened with a stack of three.
    Exchange(CI_ItemUse, Fields(Stack(PROMOTION, 1), 2),
             Fields(0, 947, Stack(PROMOTION, 1), Hero(2, KNIGHT, 5), 2, 501, 2, KNIGHT, 1, MONDAY, 610, 2,
                    KNIGHT, 6, MONDAY));
    EXPECT_FALSE(IsOpen("ZiVuriPopup_SelectHero"));
    // The popup is given the grade from before the promotion, 3, which has to be read before the
    // reply's hero replaces the old one.
    EXPECT_EQ(m_given["ZiVuriPopup_Hero_GradeUp"].As<List>()[2].As<int>(), 3);
    // Two records come with the hero, 501 and 610, and one popup is queued.
    EXPECT_EQ(m_lAfterLoginPopupDatas->Datas.size(), 1u);
    // The first quest counts one promotion to grade 5. The second holds the grade that the event's
    // hero, 2, has reached.
    EXPECT_EQ(Counts(), (std::vector{1, 5}));
}

TEST_F(ScriptedTest, AChoiceUsesTheItemThatItWasOpenedFor) {
    Scene("ZiVuriPopup_SelectRuneType");
    // Left over from an earlier use. Opening the popup must replace it, or the choice would use up
    // the potion.
    UserData::m_LastUseInventoryData = Stack(POTION, 1);
    UtilFunction::OpenUseItemPopup(Stack(RUNE_CHOICE, 3));
    ASSERT_TRUE(IsOpen("ZiVuriPopup_SelectRuneType"));
    m_given["ZiVuriPopup_SelectRuneType"].As<List>()[2].As<Ptr<CallbackValue<int>>>()->call(9);
    Exchange(CI_ItemUse, Fields(Stack(RUNE_CHOICE, 1), 9), Fields(0, 0));
}

TEST_F(ScriptedTest, WhatCannotWorkIsNotSent) {
    Table("DataMain_Forbiddenid", R"([{"Forbiddenid": "admin"}])");
    UserData::m_LastUseInventoryData = Stack(NAME_TAG, 1);
    // A lone blank and a blank within the name have messages of their own. "TheAdmin" is refused
    // for containing "admin", whatever the case of its letters.
    for (auto [name, fault] :
         {std::pair{" ", "20542"}, {"A b", "Name_NoBlanks"}, {"?!", "22128"}, {"TheAdmin", "20546"}}) {
        UtilFunction::CallbackHandlerChangeName(name);
        EXPECT_EQ(Question(), fault);
        Answer(true);
    }
    // A box whose hero is already known is turned down before anything is sent.
    UtilFunction::OpenUseItemPopup(Stack(KNOWN_HERO_BOX, 1));
    EXPECT_EQ(Question(), "21019");
    Answer(true);
    EXPECT_FALSE(HasSent());

    UtilFunction::CallbackHandlerChangeName("Ann");
    Exchange(CI_ItemUse, Fields(Stack(NAME_TAG, 1), "Ann"), Fields(0, 945, Stack(NAME_TAG, 1), "Ann"));
    EXPECT_EQ(UserData::sCharacterData->Name, "Ann");
    // The new name is announced before the use of the item.
    EXPECT_EQ(Announced(), "7:0 104:0");
}

TEST_F(ScriptedTest, SalesAndConversionsCount) {
    Scene("ZiVuriPopup_GetRune");
    AskFor({{RUNE_SELL_TOTAL},
            {MATERIAL_UPGRADE, SHARD},
            {MATERIAL_UPGRADE_SHAD_TO_FRAG},
            {MATERIAL_UPGRADE_FRAG_TO_ESSE}});
    // The same bytes fill the inventory, the request and the reply, so what is sold is exactly
    // what is held.
    Bytes sold = Stacks({Stack(Rune(7, 1)), Stack(Rune(8, 1)), Stack(POTION, 1)});
    dInventoryDatas->SetDatas(*Decoded<InventoryDatas>(sold));
    SendPacket_ItemSellAll(Decoded<InventoryDatas>(sold));
    Exchange(CI_ItemSellAll, sold, Fields(0, sold, Stack(SILVER, 90)));
    // The stack that remains is the silver from the sale.
    EXPECT_EQ(dInventoryDatas->Datas.Count(), 1);
    Reply(CI_ItemCompose, Fields(0, Stack(SILVER, 10), Stack(SHARD, 30), Stack(POTION, 3)));
    EXPECT_EQ(Held(SILVER), 80);
    // The potion does not count among the two runes sold. The conversion counts the 3 items of its
    // last stack and not the 30 shards: 90 - 10 = 80 silver shows that the other stacks are costs.
    EXPECT_EQ(Counts(), (std::vector{2, 3, 3, 0}));
}

TEST_F(ScriptedTest, ANewDayComesBeforeTheMailbox) {
    Scenes({"ZiVuriScreen_Mail", "ZiVuriPopup_GetRune"});
    // One second before MONDAY, so the last update belongs to the day before. The first call
    // therefore sends the daily update in place of the mail list, and the second call gets
    // through.
    UserData::m_SendDailyUpdateTime = DateTime::FromSeconds(MONDAY - 1);
    SendMailList(MailListFor::MAILBOX);
    Expect(CI_UpdateValue, Fields(2, ""));
    SendMailList(MailListFor::MAILBOX);
    Exchange(CI_MailList, Fields(2, 0), Fields(1, 5, 2, 0, 0, 0, KNIGHT_CARD, 1, 1, 0, 0, 0, "", "", 0));
    EXPECT_TRUE(IsOpen("ZiVuriScreen_Mail"));

    Announced();
    SendPacket_MailTakeGift(5);
    // The mail holds a card, but the gift arrives as a hero.
    Exchange(CI_MailTakeGift, Fields(5), Fields(0, 5, KNIGHT_CARD, Heroes({Hero(1)})));
    ASSERT_TRUE(IsOpen("ZiVuriPopup_GetRune"));
    // The popup shows the very hero that is now in the list, not a copy.
    EXPECT_EQ(m_given["ZiVuriPopup_GetRune"].As<Ptr<RewardShowData>>()->sHeroData, dHeroDatas->GetData(1));
    EXPECT_TRUE(UserData::lMailDatas->Datas.empty());
    EXPECT_EQ(Announced(), "203:0");
}

}  // namespace
