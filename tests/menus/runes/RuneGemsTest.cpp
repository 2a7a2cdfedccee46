/*
 * Tests the gems that amplify or convert a rune's options, first as a bare rule and then through
 * the forge, the bag, the filter and the popups of choice. It builds on the prepared rune of
 * RuneForgeTest: BeginWith adds gems, WorkIn carries out one piece of work, and Option reads what
 * became of the rune. Places on the rune count from 1, with 0 for none chosen, whereas cards and
 * toggles on the screens count from 0.
 */
#include "util/item/RuneGems.h"

#include "data/RowOf.h"
#include "data/main/production/DataMain_Production_List.h"
#include "engine/base/Format.h"
#include "engine/screen/controls/Button.h"
#include "framework/values/Callback.h"
#include "menus/shared/items/InvenItemList.h"
#include "net/requests/item/RuneUpgrade.h"
#include "sandbox/item/Grant.h"
#include "state/item/ItemStore.h"
#include "tests/menus/runes/RuneForgeTest.h"
#include "util/item/UseItem.h"

namespace {

class RuneGemsTest : public RuneForgeTest {
protected:
    static constexpr int SILVER = 500'000;

    // The gems are granted in the last step of Begin, as its clearing would remove them. Level 12
    // is high enough for work with gems, 11 is not.
    void BeginWith(const std::vector<Prize>& gems, int level = 12) {
        Begin(level, SILVER, [&](Account& player) { Grant(player, gems); });
    }
    // Returns while the result is still open, so the caller has to push DoneButton before going
    // on.
    void WorkIn(const char* button) {
        Do({button, "EnchantButton"});
        Until([&] { return IsShown("DoneButton"); });
    }
    // Refers into the client's state. Call it anew after a piece of work instead of keeping the
    // reference.
    RuneOptionData& Option(int place) { return *RuneGems::OptionAt(*Rune(), place); }
};

TEST_F(RuneGemsTest, EachGemThatDoesNotFitHasItsReason) {
    BeginWith({});
    // Changed on the client only. It gives the rune accuracy as its prefix, so that a gem of
    // accuracy meets an option that is already there.
    Rune()->sRuneSubOptionData->OptionID = ACCURACY;
    struct Case {
        int gem, place, reason;
    };
    // A reason of 0 means that the gem fits. An amplifying gem needs its own option at the place;
    // a converting one must not bring an option that the rune already has elsewhere. Defence is
    // refused for another reason, as slot 1 never has it.
    for (auto [gem, place, reason] : {
             Case{Gem(AMPLIFYING, 1, SPEED), 3, 0},
             {Gem(AMPLIFYING, 1, SPEED), 0, 21687},
             {Gem(AMPLIFYING, 1, SPEED), 1, 21688},
             {Gem(AMPLIFYING, 1, SPEED, 2), 3, 21698},
             {Gem(CONVERTING, 1, SPEED), 0, 21689},
             {Gem(CONVERTING, 1, SPEED), 3, 0},  // in its own place
             {Gem(CONVERTING, 1, SPEED), 1, 21691},
             {Gem(CONVERTING, 1, ATTACK), 1, 21691},    // the main option
             {Gem(CONVERTING, 1, ACCURACY), 1, 21691},  // the prefix
             {Gem(CONVERTING, 1, DEFENCE), 1, 21690},
         })
        EXPECT_EQ(RuneGems::WhyItDoesNotFit(*Rune(), place, RowOf<DataItem_Item>(gem)->excelData), reason)
            << gem;
}

TEST_F(RuneGemsTest, AnAmplifyingGemReplacesWhatTheLastOneAdded) {
    int weak = Gem(AMPLIFYING, 1, HEALTH), strong = Gem(AMPLIFYING, 5, HEALTH);
    BeginWith({{Gem(AMPLIFYING, 5, SPEED)}, {weak, 2}, {strong}});
    OpenForge();
    Do({"WorkTab", "ItemCard_000/GemButton"});
    EXPECT_TRUE(Says(21687));
    // Once the first option is chosen, the cards are the gems of health with the strong one in
    // front, so ItemCard_001 is the weak one.
    Do({"Option1", "ItemCard_001/GemButton"});
    EXPECT_EQ(Text("Cost/Amount"), "9,000");
    WorkIn("AmplifyButton");
    EXPECT_EQ(Text("Option/After"),
              Format("Health +10 <color=#7FDC72>+ {0}</color>", Option(1).AmplifyValue));
    Do({"DoneButton"});
    EXPECT_TRUE(IsShown("ItemCard_001/Chosen"));  // one is left

    Do({"ItemCard_000/GemButton"});
    WorkIn("AmplifyButton");
    Do({"DoneButton"});
    EXPECT_GE(Option(1).AmplifyValue, 50);
    EXPECT_LE(Option(1).AmplifyValue, 112);
    // Only the last amplification counts on top of the 10. If the weak gem's value were added to
    // it, the sum would be higher.
    EXPECT_EQ(Option(1).Param, 10 + Option(1).AmplifyValue);
    EXPECT_FALSE(Get<Button>("AmplifyButton")->IsInteractable());  // that was the last of its kind

    // The weak gem is left, but it may not replace the work of the strong one.
    Do({"ItemCard_000/GemButton", "AmplifyButton"});
    EXPECT_TRUE(Says(21693));
    // Grade 1 costs 9,000 and grade 5 costs 45,000. The refused try costs nothing.
    EXPECT_EQ(Silver(), SILVER - 9'000 - 45'000);
    EXPECT_EQ(AmountOwned(weak), 1);
    ExpectFreshLoginAgrees();
}

TEST_F(RuneGemsTest, OnlyOnePlaceOfARuneIsEverConverted) {
    int gem = Gem(CONVERTING, 2, ACCURACY);
    BeginWith({{gem, 2}, {Gem(CONVERTING, 2, ACCURACY, 2)}});
    OpenForge();
    Do({"WorkTab", "ConvertTab"});
    // The second gem belongs to another set and is listed only after AllSets; even then it does
    // not fit.
    EXPECT_FALSE(IsShown("ItemCard_001"));
    Do({"AllSets", "Option2", "ItemCard_001/GemButton"});
    EXPECT_TRUE(Says(21698));
    Do({"ItemCard_000/GemButton"});
    WorkIn("ConvertButton");
    EXPECT_EQ(Option(2).OptionID, ACCURACY);
    Do({"DoneButton", "Option3"});
    EXPECT_TRUE(Says(21692));
    EXPECT_TRUE(IsShown("Option2/Converted"));
    // Asks the server directly for place 3, while place 2 is already converted. The gem must not
    // be used up by the refusal.
    NetworkManager::SendPacket_InventoryRuneConvert(serial, gem, 3);
    EXPECT_FALSE(AwaitReply());
    EXPECT_EQ(AmountOwned(gem), 1);
    ExpectFreshLoginAgrees();
}

TEST_F(RuneGemsTest, ALowRuneTakesNoGem) {
    // One level below the default. The refusal comes before the popup of the work opens.
    BeginWith({{Gem(AMPLIFYING, 1, HEALTH)}}, 11);
    OpenForge();
    Do({"WorkTab", "Option1", "ItemCard_000/GemButton", "AmplifyButton"});
    EXPECT_TRUE(Says(21681));
    EXPECT_FALSE(IsOpen("ZiVuriPopup_Rune_SubOpUp"));
}

TEST_F(RuneGemsTest, TheDotTellsOfGemsThatCameSinceTheLastVisit) {
    BeginWith({{Gem(AMPLIFYING, 1, HEALTH)}});
    // The first visit counts as having seen the gems, so the dot is gone on the second although
    // they are still there.
    for (bool isNew : {true, false}) {
        OpenForge();
        EXPECT_EQ(IsShown("NewGems"), isNew);
        Do({"CloseButton"});
    }
}

TEST_F(RuneGemsTest, AStackIsSoldInPartAndStaysChosen) {
    int gem = Gem(CONVERTING, 2, ATTACK, 3);
    BeginWith({{gem, 15}});
    PopUp("ZiVuriPopup_Inventory", 2);
    EXPECT_FALSE(Get<Button>("BlueButton")->IsInteractable());
    // The amount goes from 15 at most to 5 and then to 6. At 800 each that makes 4,800, and nine
    // gems remain.
    Do({"ConvertTab", "Toggle2", "GemRow_002/Grade2", "BlueButton", "MaxButton", "TenLessButton",
        "PlusButton"});
    EXPECT_EQ(Text("SellButton/Amount"), "4,800");
    Do({"SellButton"});
    EXPECT_EQ(Silver(), SILVER + 4'800);
    EXPECT_EQ(Text("Toggle2/cardCount"), "9");
    EXPECT_EQ(Text("RuneCount"), "9 / 500");

    Do({"BlueButton"});
    // Drags the slider far to the right, to the whole rest of the stack.
    Drag("Slider", {400, 0});
    Do({"SellButton"});
    EXPECT_EQ(AmountOwned(gem), 0);
    EXPECT_FALSE(Get<Button>("BlueButton")->IsInteractable());
    ExpectFreshLoginAgrees();
}

TEST_F(RuneGemsTest, TheFilterReachesItsListOnlyByOk) {
    BeginWith({});
    // A list of its own, without a screen around it, is enough to receive the filter.
    auto list = Object::Make("Gems")->Add<InvenItemList>();
    PopUp("ZiVuriPopup_RuneWorkFilter", list);
    // The second tap on BtnSet_002 undoes the first, so only set 3 and rarity 5 are left. Each is
    // a bit counted from 1: set 3 gives 0b100 and rarity 5 gives 0b10000.
    Do({"BtnSet_002", "BtnSet_003", "BtnSet_002", "BtnRarity_5", "OkButton"});
    PopUp("ZiVuriPopup_RuneWorkFilter", list);
    EXPECT_TRUE(IsShown("BtnSet_003/SelectImage"));
    // Cancel drops the reset, so the list keeps the filter from before.
    Do({"ResetButton", "CancelButton"});
    EXPECT_EQ(list->SelectFilter().nClass, 0b100);
    EXPECT_EQ(list->SelectFilter().nRarity, 0b10000);
}

TEST_F(RuneGemsTest, ItemsOfChoiceGiveWhatWasChosen) {
    constexpr int RUNE_OF_CHOICE = 30510, GEM_OF_CHOICE = 30514;
    BeginWith({});
    UtilFunction::UseFromInventory(UserData::dInventoryDatas->GetDataByItemID(GEM_OF_CHOICE));
    AwaitScene("ZiVuriPopup_RuneAmplifyConvertSelect");
    // Changing the set drops the gem that was chosen under the other one, so OkButton is off until
    // a new choice.
    Do({"Toggle0", "Gem_001/GemButton", "Toggle3"});
    EXPECT_FALSE(Get<Button>("OkButton")->IsInteractable());
    Do({"Gem_006/GemButton", "OkButton"});
    // Toggle3 is set 4, and Gem_006 is the option with number 7, which is speed.
    EXPECT_EQ(AmountOwned(Gem(AMPLIFYING, 5, SPEED, 4)), 1);

    SSSceneManager::CloseAllPopUp();
    UtilFunction::UseFromInventory(UserData::dInventoryDatas->GetDataByItemID(RUNE_OF_CHOICE));
    AwaitScene("ZiVuriPopup_SelectRuneType");
    EXPECT_EQ(Text("Toggle0/cardCount"), "1");
    Do({"Toggle4", "OkButton"});
    EXPECT_TRUE(std::ranges::any_of(UserData::dInventoryDatas->Datas, [](auto& entry) {
        return entry.second->sRuneData->ISN > 0 && entry.second->itemBaseData->excelData.setIndex == 5;
    }));
    ExpectFreshLoginAgrees();
}

TEST_F(RuneGemsTest, ARuneMadeToOrderIsAskedForStepByStep) {
    BeginWith({});
    std::vector<int> answer;
    PopUp(
        "ZiVuriPopup_SelectRuneType",
        List{"", "", Value(), 3, 1, CallbackOf<int, int>([&](int set, int slot) { answer = {set, slot}; })});
    EXPECT_FALSE(IsShown("cardCount"));
    // CloseButton on the second step leads back to the first instead of leaving, so OkButton has
    // to be pushed again before Slot4. Until the last OkButton nothing is reported.
    Do({"Toggle1", "OkButton", "CloseButton", "OkButton", "Slot4"});
    EXPECT_TRUE(answer.empty());
    Do({"OkButton"});
    // Toggle1 stands for set 2, as toggles count from 0.
    EXPECT_EQ(answer, (std::vector{2, 4}));
    EXPECT_FALSE(IsOpen("ZiVuriPopup_SelectRuneType"));

    auto recipe = New<DataMain_Production_List::Row>();
    recipe->reward_base_index = 560000;
    recipe->reward_set_index = 10;
    recipe->reward_slot_index = 1000;
    // Overwrites `answer` at each call, so the loop below reads the result of its own round.
    auto note =
        CallbackOf<int, int, int>([&](int set, int slot, int option) { answer = {set, slot, option}; });
    // Slot 2 has several main options. Slot 1 has only attack, and never defence.
    for (auto [slot, option] : {std::pair{2, DEFENCE}, {1, CRITICAL}}) {
        PopUp("ZiVuriPopup_SelectRuneOption", List{"", "", Value(), 0, FURY, slot, recipe, note});
        // The same toggle stands for different options, because the list depends on the slot:
        // defence for slot 2, critical for slot 1.
        Do({"Toggle4"});
        EXPECT_EQ(Text("Preview/MainOption").starts_with("Attack"), slot == 1);
        Do({"OkButton"});
        EXPECT_EQ(answer, (std::vector{FURY, slot, option}));
    }
}

}  // namespace
