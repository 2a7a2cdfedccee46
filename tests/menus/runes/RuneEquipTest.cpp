/*
 * Drives the rune popups by taps against a sandboxed account and checks what the player sees, what
 * the client state holds and what silver was spent. Begin must come first: it fills the account
 * and the serials in `bag`, `veteran` and `bare`, after which Manage or a direct PopUp opens a
 * screen. Taps only change a preview until a commit and its question are answered, so the tests
 * look at Worn, InBag and Silver on both sides of that point. Many end with
 * ExpectFreshLoginAgrees, which sets the client's state against that of a new login.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/scenes/SSController.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/item/ItemRequests.h"
#include "net/requests/item/RuneEquip.h"
#include "sandbox/account/Character.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Pay.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/world/EventCalendar.h"
#include "state/UserData.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "tests/framework/DarkFrames.h"
#include "tests/menus/LobbyTest.h"
#include "tests/tours/ScreenCheck.h"
#include "util/hero/InstantHero.h"
#include "util/item/RunePrices.h"

namespace {

using ResManagerMessage::GetMsg;

// The fee for one rune of six stars; 90,000 for a full set of six follows from it.
constexpr int VIGOUR = 3, SIX_STAR_REMOVAL = 15'000;

/// The first hero wears six runes of six stars, a bare one follows. The bag holds four runes, which its list
/// shows in this order: a precious one for slot 3, one of Vigour each for slots 1 and 2, and a poor one for
/// slot 4.
class RuneEquipTest : public LobbyTest {
protected:
    RuneEquipTest() { pace = 1.2f; }

    // `prepare` runs last, so it may already use `bag`, `veteran` and `bare`. Begin appends to
    // `bag` without clearing it: a test that calls it twice finds the second account's runes from
    // index 4 on.
    void Begin(const OnAccount& prepare = {}) {
        GoHome("advanced", [&](Account& player) {
            // Erasing from a container while a range-for walks it can invalidate the iteration, so
            // the loop walks a local of its own and Remove goes to the account. A stack counts as
            // a rune when the serial of its rune data is above 0.
            for (auto stacks = Stacks(player); auto& [serial, stack] : stacks)
                if (stack->sRuneData->ISN > 0) Stacks(player).Remove(serial);
            // The arguments are stars, slot, set and a grade, so RuneItemID(4, 2, VIGOUR, 2) is a
            // Vigour rune of four stars for slot 2.
            for (int item : {RuneItemID(6, 3, 1, 4), RuneItemID(4, 1, VIGOUR, 2), RuneItemID(4, 2, VIGOUR, 2),
                             RuneItemID(1, 4, 2, 0)})
                bag.push_back(GrantRune(player, RollRune(Dice(player), item))->ISN);
            veteran = Heroes(player).begin()->first;
            // The bare hero is a second one of the veteran's kind, known by its own HSN.
            bare = GrantHero(player, Heroes(player).begin()->second->HeroID)->HSN;
            if (prepare) prepare(player);
        });
    }
    void Manage(int hsn) { PopUp("ZiVuriPopup_HeroRune", New<HeroShowData>(Hero(hsn))); }
    // The text must match a whole label exactly. Without an open popup the result is false, so a
    // negative expectation also passes when nothing was asked.
    bool Says(const std::string& text) {
        auto popup = SSSceneManager::Get_BeforeScreen("OpTypedPopup");
        return popup && std::ranges::any_of(popup->GetObject().FindAllIn<Label>(),
                                            [&](auto& label) { return label->GetText() == text; });
    }

    static Ptr<HeroData> Hero(int hsn) { return UserData::dHeroDatas->GetData(hsn); }
    // Gives 0 for an empty slot, which is how the tests state that nothing is worn there.
    static int Worn(int hsn, int slot) {
        auto rune = Hero(hsn)->dRuneDatas->GetData(slot);
        return rune ? rune->ISN : 0;
    }
    // Used mostly as a yes or no: a rune that is worn, sold or destroyed is not found here. Read
    // through the pointer only while the rune is known to be in the bag.
    static Ptr<InventoryData> InBag(int isn) { return UserData::dInventoryDatas->GetData(isn); }

    // Serials in the order of granting, which is not the order of slots: index 0 is for slot 3, 1
    // for slot 1, 2 for slot 2 and 3 for slot 4.
    std::vector<int> bag;
    int veteran = 0, bare = 0;
};

TEST_F(RuneEquipTest, AHeroGainsWhatThePreviewPromised) {
    Begin();
    Manage(bare);
    // Both values are taken before anything is tried on, as the later gain and price are
    // differences from them.
    int silver = Silver(), health = InstantHero(*Hero(bare)).GetMaxHP(false, false);
    EXPECT_FALSE(Get<Button>("CommitButton")->IsInteractable());
    PushAll({"InvenItem_001", "ItemInfo/EquipButton", "InvenItem_002"});
    // Tapped apart from the others, so that the sign of the completed set is looked for soon after
    // the second rune goes on.
    Tap("ItemInfo/EquipButton");
    Seconds(0.3f);
    EXPECT_TRUE(IsShown("Preview/SetComplete"));
    Tap("SwapTab");  // waits for the light
    EXPECT_TRUE(IsShown("TabPage0"));
    Tap("EquipTab");
    Seconds(1.2f);
    std::string promised = Text("Health/Gain");
    // Trying on is a preview only, so the hero still wears nothing.
    EXPECT_EQ(Worn(bare, 1), 0);

    PushAll({"CommitButton"});
    Tap("YesButton");
    Until([&] { return IsShown("Equipped") && IsShown("Worn/SetComplete"); });
    Seconds(2);
    EXPECT_EQ(std::pair(Worn(bare, 1), Worn(bare, 2)), std::pair(bag[1], bag[2]));
    int gain = InstantHero(*Hero(bare)).GetMaxHP(false, false) - health;
    // The completed pair must bring at least 15 percent, in whole numbers: a health of 1,000 asks
    // for a gain of 150 or more.
    EXPECT_GE(gain, health * 15 / 100);
    // The text noted before the commit must equal the message built from the gain that really
    // came, with its thousands separated.
    EXPECT_EQ(promised, GetMsg(21314, {Format("{0:#,0}", gain)}));
    // Putting runes into empty slots costs nothing; only taking them off does.
    EXPECT_EQ(Silver(), silver);
    // Two of four runes have left the bag, so its cards end at InvenItem_001.
    EXPECT_FALSE(IsShown("Health/Gain") || IsShown("InvenItem_002") ||
                 Get<Button>("CommitButton")->IsInteractable());
    ExpectFreshLoginAgrees();
}

TEST_F(RuneEquipTest, RunesThatComeOffArePaidForAndKept) {
    // The event halves the fee, so a rune of six stars comes off for 7,500 instead of 15,000.
    Begin([](Account& player) { StartEvent(player, _tagGMEVENT_TYPE::RUNE_UNEQUIP_PRICE).nValue1 = 50; });
    Manage(veteran);
    int silver = Silver(), third = Worn(veteran, 3), fifth = Worn(veteran, 5), sixth = Worn(veteran, 6);
    // The precious rune pushes out the one in slot 3, and slots 5 and 6 are emptied, which makes
    // three removals so far.
    PushAll({"InvenItem_000", "ItemInfo/EquipButton", "Preview/Slot5", "UnEquipButton", "Preview/Slot6",
             "UnEquipButton"});
    PushAll({"Worn/Slot6", "SlotInfo/EquipButton"});  // that one stays after all
    EXPECT_EQ(Text("CommitButton/Amount"), "15,000");
    PushAll({"CommitButton", "YesButton"});
    // Two runes came off at half the fee: 2 * 7,500 is 15,000, which happens to equal one full
    // fee.
    EXPECT_EQ(Silver(), silver - SIX_STAR_REMOVAL);
    EXPECT_TRUE(InBag(third) && InBag(fifth) && !InBag(bag[0]));
    EXPECT_EQ(Worn(veteran, 6), sixth);

    Seconds(1);
    PushAll({"Worn/Slot6", "UnEquipButton", "YesButton"});
    // The third removal adds 7,500, so 22,500 has been spent in all, or 15,000 * 3 / 2.
    EXPECT_EQ(Silver(), silver - SIX_STAR_REMOVAL * 3 / 2);
    EXPECT_TRUE(InBag(sixth));
    EXPECT_FALSE(IsOpen("ZiVuriPopup_Rune_SlotInfo"));
    ExpectFreshLoginAgrees();
}

TEST_F(RuneEquipTest, AFullBagTakesARuneForAnother) {
    Begin([&](Account& player) {
        // Slot 4 is emptied on the account directly, without passing the rune to the bag, so that
        // bag[3] can go on without pushing another one out.
        OwnHero(player, veteran).dRuneDatas->Datas.Remove(4);
        // The limit equals the four runes already held, so there is no free place at the start.
        Character(player).RuneInventorySlotLimitCount = static_cast<int>(bag.size());
    });
    Manage(veteran);
    int first = Worn(veteran, 1);
    // One rune leaves the bag and another enters it within a single commit: 4 - 1 + 1 stays at the
    // limit. Counting the removal alone would make five.
    PushAll({"InvenItem_003", "ItemInfo/EquipButton", "Preview/Slot1", "UnEquipButton", "CommitButton",
             "YesButton"});
    EXPECT_EQ(std::pair(Worn(veteran, 1), Worn(veteran, 4)), std::pair(0, bag[3]));
    EXPECT_TRUE(InBag(first));
    ExpectFreshLoginAgrees();
}

TEST_F(RuneEquipTest, WithoutSilverOnlyTheTongsTakeRunesOff) {
    for (bool hasTongs : {false, true}) {
        Begin([&](Account& player) {
            // Pays out the whole amount owned, which leaves exactly no silver.
            Pay(player, _tagITEMID::SILVER, AmountOf(player, _tagITEMID::SILVER));
            if (hasTongs) Grant(player, FREE_RUNE_REMOVAL_ITEM);
        });
        Manage(veteran);
        PushAll({"Preview/Slot1", "UnEquipButton", "CommitButton"});
        // The message about silver must appear just in the round without tongs.
        EXPECT_EQ(Says(GetMsg(21185)), !hasTongs);
        PushAll({hasTongs ? "YesButton" : "NoButton"});
        // The slot is empty exactly when there were tongs.
        EXPECT_EQ(Worn(veteran, 1) == 0, hasTongs);
        // The second round logs in to a new account and must not find popups of the first.
        SSSceneManager::CloseAllPopUp();
    }
}

TEST_F(RuneEquipTest, LockedRunesAreNotSoldAndPreciousOnesAreAskedFor) {
    Begin();
    Manage(veteran);
    // In lock mode a tap on a card locks the rune instead of offering the buttons of its details.
    // From here on bag[1] is locked.
    PushAll({"LockModeButton", "InvenItem_001"});
    EXPECT_FALSE(IsShown("ItemInfo/Buttons"));
    EXPECT_TRUE(IsShown("InvenItem_001/DisableLock"));
    // Nothing has been checked yet, so the sale is answered by a message.
    PushAll({"DoneButton", "SellModeButton", "SellCheckedButton"});
    EXPECT_TRUE(Says(GetMsg(20202)));
    Back();
    Seconds(1);

    int silver = Silver(), refund = 0;
    // After the taps below, bag[0] and bag[3] are what remains to be sold: bag[1] is locked and
    // bag[2] is tapped off again.
    for (int isn : {bag[0], bag[3]}) refund += InBag(isn)->itemBaseData->excelData.refundPrice;
    PushAll({"AllButton", "InvenItem_001", "InvenItem_002"});
    EXPECT_EQ(Text("SellCheckedButton/Amount"), Format("{0:#,0}", refund));
    Push("SellCheckedButton");
    // The second question opens with its button partly over the same place. The clicks that go on
    // there must not answer it, or a precious rune would be sold unasked.
    TapAt(PixelsOf(*Find("YesButton")).Center() + glm::vec2(0, 15));  // where both questions have it
    ClickOn(2);
    EXPECT_TRUE(Says(GetMsg(20174))) << "one has six stars";
    PushAll({"YesButton"});
    EXPECT_EQ(Silver(), silver + refund);
    // Sell mode has ended, and the cards close up: bag[1] is now InvenItem_000 and bag[2] is
    // InvenItem_001.
    EXPECT_TRUE(IsShown("CommitButton") && IsShown("InvenItem_001") && !IsShown("InvenItem_002"));

    // Where one is sold while it is tried on, the worn one comes back.
    PushAll({"InvenItem_001", "ItemInfo/EquipButton", "InvenItem_001", "ItemInfo/SellButton", "YesButton"});
    EXPECT_FALSE(InBag(bag[2]) || IsOpen("ZiVuriPopup_Rune_ItemInfo"));
    EXPECT_TRUE(IsShown("Preview/Slot2/Card_Panel"));
    // With the tried rune gone, the preview equals what is worn and there is nothing to commit.
    EXPECT_FALSE(Get<Button>("CommitButton")->IsInteractable());
    ExpectFreshLoginAgrees();
}

TEST_F(RuneEquipTest, TwoHeroesSwapTheirRunesWithTheTitle) {
    Begin();
    Manage(bare);
    int silver = Silver(), first = Worn(veteran, 1);
    PushAll({"SwapTab"});
    int row = 0;
    // Captures `row` by reference, so the path follows the search below: row 0 gives
    // HeroItem_000/Rune1. The veteran's row is the one whose first rune has the serial `first`.
    auto cell = [&](const char* part) { return Format("HeroItem_{0:D3}/{1}", row, part); };
    while (row < 3 && Get<SlotItemCard>(cell("Rune1"))->itemShowData->ISN != first) ++row;
    PushAll({cell("HeroButton")});
    EXPECT_TRUE(IsShown("Attack/Gain"));
    // A second tap on the same hero takes the preview back.
    PushAll({cell("HeroButton")});
    EXPECT_FALSE(IsShown("Attack/Gain"));

    PushAll({cell("NameButton"), "TitleInput"});
    // A title of blanks alone must not be taken over.
    Type("   ");
    PushAll({"OkButton"});
    Back();
    Seconds(1);
    EXPECT_NE(Text(cell("Title")), "   ");

    PushAll({cell("NameButton"), "TitleInput"});
    // Twenty characters are typed and the input keeps 14, "<b>For the lon". The mark in front
    // counts as plain text, and EscapeMarks gives the form in which the label shows it literally.
    Type("<b>For the long road");
    EXPECT_EQ(Text("Length"), "14/14");
    PushAll({"OkButton"});
    Back();
    Seconds(1);
    PushAll({cell("SwapButton")});
    // Only the veteran has runes to take off: 6 * 15,000. The bare hero adds nothing to the price.
    EXPECT_EQ(Text("OkButton/Amount"), "90,000");
    PushAll({"OkButton"});
    EXPECT_EQ(Text("Own/Title"), EscapeMarks("<b>For the lon"));
    EXPECT_EQ(std::pair(Worn(bare, 1), Worn(veteran, 1)), std::pair(first, 0));
    EXPECT_EQ(Silver(), silver - 6 * SIX_STAR_REMOVAL);
    ExpectFreshLoginAgrees();
}

TEST_F(RuneEquipTest, WhoCannotPayForASwapIsToldSo) {
    Begin([](Account& player) { Pay(player, _tagITEMID::SILVER, AmountOf(player, _tagITEMID::SILVER)); });
    // Opened directly with both heroes, the veteran's six runes being what would cost silver.
    PopUp("ZiVuriPopup_HeroRuneSetChange",
          List{New<HeroShowData>(Hero(veteran)), New<HeroShowData>(Hero(bare))});
    PushAll({"ZiVuriPopup_HeroRuneSetChange/OkButton"});
    EXPECT_TRUE(Says(GetMsg(21185)));
}

TEST_F(RuneEquipTest, SixRunesAreGatheredFromHeroesAndTheBag) {
    Begin();
    Manage(veteran);
    // One rune comes from the bag, so the hero's AllButton can add only five before the six places
    // are full, and Rune6 stays unchecked.
    PushAll({"ManyTab", "ViewButton", "InvenItem_003", "ViewButton", "HeroItem_000/AllButton"});
    EXPECT_EQ(Text("ChosenCount"), "6/6");
    EXPECT_FALSE(IsShown("HeroItem_000/Rune6/Check"));
    // Dropping the first choice, the one from the bag, makes room for Rune6. All six are then this
    // hero's, and the next AllButton clears them together.
    PushAll({"Chosen1", "HeroItem_000/Rune6"});
    EXPECT_TRUE(IsShown("HeroItem_000/AllChosen") && IsShown("SlotInfo") && !IsShown("SlotInfo/Buttons") &&
                !IsShown("SlotInfo/Locks"));
    PushAll({"HeroItem_000/AllButton"});
    EXPECT_EQ(Text("ChosenCount"), "0/6");
    EXPECT_FALSE(Get<Button>("MultiUpgradeButton")->IsInteractable());
}

TEST_F(RuneEquipTest, OnTheHerosScreenANewRuneDestroysTheOldOneUnlessThatIsLocked) {
    Begin();
    CurrentHero::Choose(Hero(veteran));
    ScreenChoices::selectHeroInfoTab = 3;
    SSSceneManager::AddScreen("ZiVuriScreen_HeroInfo");
    Seconds(1.5f);
    EXPECT_EQ(Text("RuneSet_3/Count"), "2");
    PushAll({"RuneSet_3", "InvenItem_000"});
    // Both Vigour runes are listed, and the test does not rely on which comes first. The slot is
    // therefore read from the card.
    int slot = Get<SlotItemCard>("InvenItem_000")->itemShowData->sRuneData->RuneSlot;
    int old = Worn(veteran, slot);
    // The worn rune is locked first, so the new one is refused; LockedButton below unlocks it
    // again.
    PushAll({"SlotInfo/UnlockedButton", "ItemInfo/EquipButton"});
    EXPECT_TRUE(Says(GetMsg(21066)));
    Back();
    Seconds(1);
    PushAll({"SlotInfo/LockedButton", "ItemInfo/EquipButton"});
    EXPECT_TRUE(Says(GetMsg(20208)));
    Tap("YesButton");
    // Further clicks after the first answer must leave the second question open.
    ClickOn(2);
    EXPECT_TRUE(Says(GetMsg("Runes_PreciousIsLost"))) << "six stars";
    Tap("YesButton");
    Until([&] { return IsShown("Gains/Gain"); });
    Seconds(2);
    // Slot and index agree for the two Vigour runes: slot 1 is bag[1] and slot 2 is bag[2].
    EXPECT_EQ(Worn(veteran, slot), bag[slot]);
    // On this screen the old rune is lost, unlike in the popup for managing runes, where it
    // returns to the bag.
    EXPECT_FALSE(InBag(old));
    EXPECT_EQ(Text("SlotInfo/MainOption"), Hero(veteran)->dRuneDatas->GetData(slot)->runeMainEffectText);
    PushAll({"SlotInfo/CloseButton"});
    EXPECT_EQ(Text("RuneSet_3/Count"), "1");
    ExpectFreshLoginAgrees();
}

TEST_F(RuneEquipTest, ARunesCardOpensWithoutABlink) {
    Begin();
    CurrentHero::Choose(Hero(veteran));
    ScreenChoices::selectHeroInfoTab = 3;
    SSSceneManager::AddScreen("ZiVuriScreen_HeroInfo");
    Seconds(1.5f);
    // Created only after the screen has had time to settle, so that its own opening is not judged.
    // A '#' in what Take returns fails the test.
    DarkFrames dark;
    PushAll({"RuneSet_3", "InvenItem_000"});
    EXPECT_TRUE(IsShown("ItemInfo") && IsShown("SlotInfo"));
    EXPECT_EQ(dark.Take().find('#'), std::string::npos);
}

TEST_F(RuneEquipTest, TheInventoryLocksTheChosenRuneAndKeepsItChosen) {
    Begin();
    PopUp("ZiVuriPopup_Inventory", 1);
    PushAll({"InvenItem_003", "LockButton"});
    EXPECT_EQ(InBag(bag[3])->sRuneData->RuneLock, 1);
    EXPECT_TRUE(IsShown("InvenItem_003/Select") && IsShown("InvenItem_003/Lock"));
    // The first tap takes the lock off again, since a locked rune could not be sold. After the
    // sale the choice moves to the first card.
    PushAll({"LockButton", "BlueButton", "YesButton"});
    EXPECT_TRUE(!InBag(bag[3]) && IsShown("InvenItem_000/Select"));

    PushAll({"ViewButton", "HeroItem_001/Rune4", "LockButton"});
    EXPECT_TRUE(IsShown("HeroItem_001/Rune4/Select") && IsShown("HeroItem_001/Rune4/Lock"));
    // A worn rune is not in the bag's data, so its lock is read from the hero.
    EXPECT_EQ(Hero(CurrentHero::GetSelectHeroHSN())->dRuneDatas->GetData(4)->RuneLock, 1);
    ExpectFreshLoginAgrees();
}

TEST_F(RuneEquipTest, WhatARunOfBattlesBroughtIsSoldByAFilter) {
    Begin();
    auto rewards = New<RepeatWarListInventoryDatas>();
    // bag[2] is left out on purpose: it has four stars like bag[1], but was not among the rewards
    // and must survive the filter.
    rewards->Datas = {InBag(bag[0]), InBag(bag[1]), InBag(bag[3])};
    PopUp("ZiVuriPopup_RepeatWarRewardList", List{rewards});
    // The filter picks one star and four stars, which fits bag[3] and bag[1]; bag[0] with six
    // stars stays.
    PushAll({"SellRunesButton", "DetailTab", "BtnStar_1", "BtnStar_4", "ZiVuriPopup_RuneFilter/OkButton"});
    PushAll({"SellRunesButton", "ZiVuriPopup_ItemSellCheck/OkButton"});
    EXPECT_TRUE(InBag(bag[0]) && InBag(bag[2]));
    EXPECT_FALSE(InBag(bag[1]) || InBag(bag[3]));
    ExpectFreshLoginAgrees();
}

TEST_F(RuneEquipTest, TheServerRefusesWhatDoesNotFit) {
    Begin();
    using namespace NetworkManager;
    // Each request goes out directly, past the checks of the screens. The list of serials is by
    // slot, so bag[2], a rune for slot 2, is wrong in first place. The last title has 15 letters,
    // one above the limit of 14.
    const std::function<void()> REQUESTS[] = {
        [&] { SendPacket_RuneEquip_All(bare, {bag[2], 0, 0, 0, 0, 0}, false); },            // another slot's
        [&] { SendPacket_RuneEquip_All(bare, {Worn(veteran, 1), 0, 0, 0, 0, 0}, false); },  // another hero's
        [&] { SendPacket_RuneUnEquip(bare, bag[1], InBag(bag[1])->ItemID); },
        [&] { SendPacket_HeroRuneConvert(veteran, veteran); },
        [&] { SendPacket_HeroRuneLock(bare, 1); },
        [&] { SendPacket_HeroRuneSetChangeTitle(bare, std::string(15, 'a')); },
    };
    for (auto& send : REQUESTS) {
        send();
        EXPECT_FALSE(AwaitReply());
        // Popups are cleared after each refusal, so that the next request starts from an open
        // view.
        SSSceneManager::CloseAllPopUp();
    }
    // A valid request comes last and shows that the session still works after the refusals.
    SendPacket_InventoryInfo(UserData::CSN, Worn(veteran, 2));
    Until([&] { return IsShown("ZiVuriPopup_Rune_SlotDetail/MainOption"); });
    Frames(2);
    EXPECT_EQ(Text("MainOption"), Hero(veteran)->dRuneDatas->GetData(2)->runeMainEffectText);
    ExpectFreshLoginAgrees();
}

}  // namespace
