/*
 * Tests the raising of runes and the rerolling of their options, alone and among many, with a rune
 * whose level, options and silver are fixed beforehand. Begin prepares the account, OpenForge or a
 * PopUp opens the screen, Do taps through it, and Rune reads the result from the client's bag by
 * `serial`. As a try may fail, the tests compare silver and levels with bounds or with every
 * possible outcome instead of one lucky course. OnServer changes the account behind the client's
 * back, to see how the screen takes a refusal.
 */
#include "tests/menus/runes/RuneForgeTest.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "menus/shared/cells/ItemShowData.h"
#include "net/requests/item/ItemRequests.h"
#include "net/requests/item/RuneUpgrade.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/item/RuneUpgradeData.h"
#include "tests/TempFolder.h"
#include "util/hero/InstantHero.h"
#include "util/item/RunePrices.h"

// Leaves one finished rune in the bag and exactly `silver`. `prepare` runs after the clearing, so
// what it grants is kept.
void RuneForgeTest::Begin(int level, int silver, const OnAccount& prepare) {
    GoHome("advanced", [&](Account& player) {
        // Whatever has a set goes, which covers gems as well as runes. The loop walks a local
        // because erasing from a walked container can invalidate the iteration.
        for (auto stacks = Stacks(player); auto& [isn, stack] : stacks)
            if (NeedRow<DataItem_Item>(stack->ItemID).setIndex > 0) Stacks(player).Remove(isn);
        // Pays the difference: an account with 2,000,000 that should have 60,000 pays 1,940,000.
        // The account must therefore own at least `silver` beforehand.
        Pay(player, _tagITEMID::SILVER, AmountOf(player, _tagITEMID::SILVER) - silver);
        auto rune = RollRune(Dice(player), RuneItemID(6, 1, FURY, 4));
        while (rune->RuneLevel < level) RaiseRune(Dice(player), *rune);
        // The options are overwritten only after the levels are raised, so nothing rolled on the
        // way remains. Places count from 1 and the array from 0: place 3 takes OPTIONS[2], speed.
        // `at` throws if there is a fifth place.
        rune->sRuneSubOptionData = New<RuneOptionData>();
        for (auto& [place, option] : rune->dRuneOptionDatas->Datas) {
            option->OptionID = OPTIONS.at(static_cast<size_t>(place - 1));
            option->Param = 10;
        }
        serial = GrantRune(player, rune)->ISN;
        veteran = Heroes(player).begin()->first;
        if (prepare) prepare(player);
    });
}

// Popups lie over each other and share names such as CloseButton, so a path is first looked for in
// the topmost scene and only then anywhere. The pause after each tap gives the next scene time to
// come up.
void RuneForgeTest::Do(std::initializer_list<std::string_view> paths) {
    for (auto path : paths) {
        std::string onTop = SSSceneManager::GetTopSceneName() + "/" + std::string(path);
        Tap(IsShown(onTop) ? onTop : path);
        Seconds(0.8f);
    }
}

// True when a visible label of the popup or the toast carries exactly this message. Either of them
// may be missing.
bool RuneForgeTest::Says(int message) {
    std::string text = ResManagerMessage::GetMsg(message);
    return std::ranges::any_of(std::array{"OpTypedPopup", "UIToastMsg"}, [&](const char* name) {
        return Find(name) && std::ranges::count(Find(name)->FindAllIn<Label>(Object::ACTIVE), text,
                                                [](auto& label) { return label->GetText(); });
    });
}

// Valid only while the rune lies in the bag, as the entry is read without a check. Ask again after
// a reply instead of keeping the pointer.
Ptr<RuneData> RuneForgeTest::Rune() const {
    return UserData::dInventoryDatas->GetData(serial)->sRuneData;
}

// Builds the item's ID from its parts. The option's number is its hundreds above 5000, less one
// beyond 5800: 5700 gives 7, 5900 gives 8 and 6100 gives 10. An amplifying gem of grade 5 for
// health and set 1 is 3100000 + 50000 + 100 + 1 = 3150101.
int RuneForgeTest::Gem(int kind, int grade, int option, int set) {
    int number = (option - 5000) / 100 - (option > 5800);
    return kind + grade * 10000 + set * 100 + number;
}

namespace {

constexpr int PER_LEVEL = 2160;  // a try of six stars costs this times the level that it is for
constexpr int RICH = 1'000'000;
constexpr auto COMPARISON = "ZiVuriPopup_Rune_UpgradeInfo", MANY = "ZiVuriPopup_MultiRune";

TEST_F(RuneForgeTest, OneTryIsPaidOnceAndShownOnlyAfterTheBlow) {
    Begin(2, RICH);
    OpenForge();
    EXPECT_EQ(Text("Notice/Text"), ResManagerMessage::GetMsg(20195));
    std::string name = Text("Rune/Name");
    auto button = Get<Button>("UpgradeButton");
    // Two clicks in the same frame, before the first can have been answered, must lead to one try
    // only.
    button->click.Raise();
    button->click.Raise();
    Seconds(1);
    // Going back during the blow must neither close the forge nor give the result away, so the old
    // name still stands.
    Back();
    EXPECT_EQ(Text("Rune/Name"), name);
    Until([&] { return IsShown("UpgradeButton"); });
    // A try from +2 is for level 3 and costs 3 * 2,160 = 6,480, whether it succeeds or not.
    EXPECT_EQ(Silver(), RICH - 3 * PER_LEVEL);
    EXPECT_EQ(Text("Rune/Name"), Rune()->runeNameText);
    EXPECT_TRUE(IsOpen("ZiVuriPopup_Rune_Level"));
    EXPECT_FALSE(IsOpen(COMPARISON));
    ExpectFreshLoginAgrees();
}

TEST_F(RuneForgeTest, ClicksOnUpgradeOnlyLeadToTheForge) {
    Begin(2, RICH);
    PushAll({"RuneButton", "ManyTab", "ViewButton", "InvenItem_000"});
    Tap("MultiUpgradeButton");
    // The clicks go on where the button was while the forge opens over it. None of them may start
    // the run there.
    ClickOn(4);
    EXPECT_TRUE(IsShown("ZiVuriPopup_MultiRune/StartButton"));
    EXPECT_EQ(Silver(), RICH);
}

TEST_F(RuneForgeTest, WhoKeepsTappingOnEnhanceGetsOneTryAfterTheOther) {
    Begin(2, RICH);
    OpenForge();
    Tap("LevelPage/UpgradeButton");
    ClickOn(15, 0.5f);
    // The cheapest course is three tries that are all for level 3, 6,480 each. A success only
    // makes the later ones dearer, so the bound of 19,440 holds for any luck.
    EXPECT_LE(Silver(), RICH - 3 * 3 * PER_LEVEL) << "three tries at least";
}

TEST_F(RuneForgeTest, ARunEndsAtItsLevelAndTheNextOneIsOffered) {
    Begin(0, RICH);
    OpenForge();
    // The entries of the target go in steps of three: Item 1 is +3 and Item 5 is +15.
    Do({"Target/MainButton", "Item 1", "RepeatButton"});
    AwaitScene(COMPARISON);
    EXPECT_EQ(Rune()->RuneLevel, 3);
    EXPECT_NE(Text("After/Name").find("+3"), std::string::npos);
    // At level 0 the name carries no plus at all.
    EXPECT_EQ(Text("Before/Name").find('+'), std::string::npos);
    Do({"CloseButton"});
    EXPECT_EQ(Text("Target/MainButton"), "Up to +6");
    ExpectFreshLoginAgrees();
}

TEST_F(RuneForgeTest, ARunEndsWhenSilverRunsOut) {
    Begin(12, 60'000);  // two tries, however they go
    OpenForge();
    Do({"RepeatButton"});
    AwaitScene("OpTypedPopup");
    EXPECT_TRUE(Says(21185));
    // The first try costs 13 * 2,160 = 28,080. The second costs the same after a failure, or 14 *
    // 2,160 = 30,240 after a success, so 3,840 or 1,680 is left and a third is out of reach.
    EXPECT_TRUE(Silver() == 60'000 - 26 * PER_LEVEL || Silver() == 60'000 - 27 * PER_LEVEL) << Silver();
    Do({"NoButton"});
    // The comparison opens only if the rune has risen at all; two failures leave nothing to
    // compare.
    EXPECT_EQ(IsOpen(COMPARISON), Rune()->RuneLevel > 12);
    if (IsOpen(COMPARISON)) Back();
    Seconds(1);
    Do({"WorkTab"});
    EXPECT_TRUE(IsShown("WorkPage"));
    ExpectFreshLoginAgrees();
}

TEST_F(RuneForgeTest, StopLetsOnlyTheTryInHandFinish) {
    Begin(12, RICH);
    OpenForge();
    Do({"RepeatButton", "StopButton"});
    Seconds(8);
    // One try for level 13 has been paid, and the long wait before shows that no other followed.
    EXPECT_EQ(Silver(), RICH - 13 * PER_LEVEL);
    EXPECT_FALSE(SSSceneManager::IsWaitSceneCoroutine());
}

TEST_F(RuneForgeTest, ADoubleClickDoesNotStopTheRunThatItBegins) {
    Begin(0, RICH);
    OpenForge();
    Tap("RepeatButton");
    // The second click of a double click falls where the button that stops the run has just
    // appeared, and must not count there.
    ClickOn(0.1f, 0.15f);
    Seconds(6);
    EXPECT_LT(Silver(), RICH - PER_LEVEL) << "more than one try";
}

TEST_F(RuneForgeTest, ARefusalEndsARun) {
    Begin(12, RICH);
    OpenForge();
    // Only the server's account loses the silver. The client still believes it is rich and sends
    // the request, so it is the server's refusal that has to end the run.
    OnServer([](Account& player) { Pay(player, _tagITEMID::SILVER, RICH); });
    Do({"RepeatButton"});
    EXPECT_TRUE(Says(Refusal::TOO_LITTLE));
    Do({"OkButton"});
    EXPECT_TRUE(IsShown("RepeatButton"));
}

// The parameter tells whether the rune is raised among many (true) or alone in the forge (false).
class RuneRunOverACutLine : public RuneForgeTest, public testing::WithParamInterface<bool> {};

TEST_P(RuneRunOverACutLine, PaysOnceForTheTryWhoseReplyWasLost) {
    bool isOneOfMany = GetParam();
    Begin(12, RICH);
    isOneOfMany ? PopUp(MANY, List{Value(List{New<ItemShowData>(Rune())})}) : OpenForge();
    // The reply is held back while the server has already carried out the try. Cutting the line
    // then loses it for good, and the client cannot know whether it paid.
    line.toClient.isHeld = true;
    Do({isOneOfMany ? "StartButton" : "RepeatButton"});
    line.Cut();
    line.toClient.isHeld = false;
    AwaitScene("OpTypedPopup");
    log.clear();  // the busy indicator has given up before
    Seconds(1);
    // Asks for the same try again. The silver below shows that this does not pay a second time.
    Do({"YesButton"});
    Get<Button>("StopButton")->Click();  // at once, or the next try begins
    Seconds(8);
    EXPECT_FALSE(IsShown("StopButton"));
    EXPECT_EQ(Silver(), RICH - 13 * PER_LEVEL);
    ExpectFreshLoginAgrees();
}
INSTANTIATE_TEST_SUITE_P(AloneAndAmongMany, RuneRunOverACutLine, testing::Bool());

TEST_F(RuneForgeTest, ManyRiseTogetherAndTheirHeroGains) {
    Begin(11, 5 * RICH);
    // Looked up anew at each use, so that the checks see the hero's data as it is after the
    // replies.
    auto hero = [&] { return UserData::dHeroDatas->GetData(veteran); };
    int attack = InstantHero(*hero()).GetAtk();
    PopUp("ZiVuriPopup_HeroRune", New<HeroShowData>(hero()));
    std::string shownAttack = Text("Stats/Attack/Value");
    Do({"ManyTab", "HeroItem_000/Rune1", "ViewButton", "InvenItem_000", "MultiUpgradeButton"});
    EXPECT_EQ(Text("Target/Level"), "+15");
    // The steps go to multiples of three, and +12 is the lowest one above the bag's rune at +11,
    // so the second GradeLessButton changes nothing. MoreButton then adds a single level.
    for (auto [button, level] :
         {std::pair{"GradeLessButton", "+12"}, {"GradeLessButton", "+12"}, {"MoreButton", "+13"}}) {
        Do({button});
        EXPECT_EQ(Text("Target/Level"), level);
    }
    Do({"StartButton"});
    // Going back during the run must not break it off.
    Back();
    AwaitScene("ZiVuriPopup_MultiRune_UpgradeInfo", 120);
    EXPECT_FALSE(IsOpen(MANY));
    EXPECT_EQ(Rune()->RuneLevel, 13);
    EXPECT_EQ(hero()->dRuneDatas->GetData(1)->RuneLevel, 13);
    Do({"CloseButton"});
    EXPECT_EQ(Text("ChosenCount"), "0/6");
    EXPECT_GT(InstantHero(*hero()).GetAtk(), attack);
    EXPECT_NE(Text("Stats/Attack/Value"), shownAttack);
    // The chosen hero must show the new level too, not only the list of heroes.
    EXPECT_EQ(CurrentHero::selectHero()->dRuneDatas->GetData(1)->RuneLevel, 13);
    EXPECT_EQ(Text("Silver/Count"), Format("{0:#,0}", Silver()));
    ExpectFreshLoginAgrees();
}

TEST_F(RuneForgeTest, ManyEndWhenARoundCostsTooMuch) {
    // Enough for one round at 28,080, with 1,920 left over, which pays for no further one.
    Begin(12, 30'000);
    PopUp(MANY, List{Value(List{New<ItemShowData>(Rune())})});
    EXPECT_EQ(Text("Target/Price/Amount"), Format("{0:#,0}", 13 * PER_LEVEL));
    Do({"StartButton"});
    AwaitScene("OpTypedPopup");
    EXPECT_TRUE(Says(21185));
    EXPECT_EQ(Silver(), 30'000 - 13 * PER_LEVEL);
    EXPECT_FALSE(IsOpen(MANY));
}

TEST_F(RuneForgeTest, AWornRuneRisesOnItsHero) {
    Begin(0, 5 * RICH);
    CurrentHero::Choose(UserData::dHeroDatas->GetData(veteran));
    // For a worn rune the second argument is the slot on the current hero, not a serial. Hence the
    // choice of the hero before.
    PopUp("ZiVuriPopup_Rune_Level", List{eEnchantType::ItemHero, 2});
    Do({"Target/MainButton", "Item 5", "RepeatButton"});
    AwaitScene(COMPARISON, 200);
    Do({"CloseButton"});
    EXPECT_EQ(UserData::dHeroDatas->GetData(veteran)->dRuneDatas->GetData(2)->RuneLevel, 15);
    EXPECT_FALSE(IsShown("UpgradeButton"));
    EXPECT_FALSE(IsShown("NextOption"));
    EXPECT_EQ(Text("Notice/Text"), ResManagerMessage::GetMsg(20207));
    ExpectFreshLoginAgrees();
}

TEST_F(RuneForgeTest, ABeginnerIsToldWhenGemsOpenAndAnEmptySlotHasNoForge) {
    // Does without Begin, so this rune keeps the options it was rolled with and `veteran` stays 0.
    LogIn("new", [&](Account& player) { serial = Grant(player, RuneItemID(1, 1, FURY, 0)).Item()->ISN; });
    LogInAgain();
    OpenForge();
    EXPECT_FALSE(IsShown("WorkTab"));
    Do({"ResetLock"});
    EXPECT_NE(Text("UIToastMsg").find("Opens after"), std::string::npos);
    Do({"CloseButton"});
    // The new player's hero wears nothing in slot 1, so the forge must not open for it.
    SSSceneManager::PopUp("ZiVuriPopup_Rune_Level", List{eEnchantType::ItemHero, 1});
    Seconds(1);
    EXPECT_FALSE(IsOpen("ZiVuriPopup_Rune_Level"));
}

// Lists ID and value by place, so that two states of a rune can be compared as a whole.
std::vector<std::pair<int, int>> OptionsOf(const RuneData& rune) {
    std::vector<std::pair<int, int>> options;
    for (auto& [place, option] : rune.dRuneOptionDatas->Datas)
        options.emplace_back(option->OptionID, option->Param);
    return options;
}

TEST_F(RuneForgeTest, RolledOptionsWaitOverARestartUntilThePlayerChooses) {
    constexpr auto CHOICE = "ZiVuriPopup_RuneOptionReset";
    TempFolder folder;
    std::string file = folder / "account.json";
    // Opened before the account is filled, so that the same file can be read again at the end as
    // if the servers had started anew.
    sandbox.account.Open(file);
    Begin(12, RICH);
    auto present = OptionsOf(*Rune());
    int powder = AmountOwned(RUNE_POWDER_ITEM);
    OpenForge();
    Do({"ResetTab", "ResetButton", "YesButton", "KeepChoice"});
    // The choice cannot be confirmed at once; it takes a few seconds until the button answers.
    EXPECT_FALSE(Get<Button>("SelectButton")->IsInteractable());
    Seconds(4);
    Do({"SelectButton"});
    EXPECT_FALSE(IsOpen(CHOICE));
    EXPECT_EQ(OptionsOf(*Rune()), present);

    Do({"ResetButton", "YesButton"});
    auto rolled = OptionsOf(*UserData::sRuneOptionResetData->sRuneData);
    auto& grown = UserData::sRuneOptionResetData->aUpgradeCount;
    // A rune at +12 has had four rises of options, and the reroll spreads the same number over the
    // four places.
    EXPECT_EQ(grown[1] + grown[2] + grown[3] + grown[4], 4);
    SSSceneManager::CloseAllPopUp();
    ExpectFreshLoginAgrees();
    SSSceneManager::PopUp("ZiVuriPopup_HeroRune");
    AwaitScene(CHOICE);
    Seconds(4);
    // The choice cannot be left by going back, or the rolled options would stay undecided.
    Back();
    Do({"TakeChoice", "SelectButton"});
    EXPECT_FALSE(IsOpen(CHOICE));
    EXPECT_EQ(OptionsOf(*Rune()), rolled);
    // Both rerolls are paid, also the one whose result was turned down: 2 * 50,000 silver and 2 *
    // 50 powder.
    EXPECT_EQ(Silver(), RICH - 2 * 50'000);
    EXPECT_EQ(AmountOwned(RUNE_POWDER_ITEM), powder - 2 * 50);
    ASSERT_TRUE(sandbox.account.Open(file));  // as after a restart of the servers
    ExpectFreshLoginAgrees();
    // A serial of 0 means that no choice is waiting any more.
    EXPECT_EQ(UserData::sRuneOptionResetData->sRuneData->ISN, 0);
}

TEST_F(RuneForgeTest, OptionsOfASoldRuneAreNotOffered) {
    Begin(12, RICH);
    OpenForge();
    Do({"ResetTab", "ResetButton", "YesButton"});
    SSSceneManager::CloseAllPopUp();
    NetworkManager::SendPacket_ItemSell(UserData::dInventoryDatas->GetData(serial));
    ASSERT_TRUE(AwaitReply());
    SSSceneManager::PopUp("ZiVuriPopup_HeroRune");
    // Looks at each of 120 frames, since a popup that came and went would escape a single look at
    // the end.
    for (int frame = 0; frame < 120; ++frame) {
        Frames(1);
        ASSERT_FALSE(SSSceneManager::IsSceneActive("ZiVuriPopup_RuneOptionReset")) << frame;
    }
    EXPECT_TRUE(IsOpen("ZiVuriPopup_HeroRune"));
}

TEST_F(RuneForgeTest, ARerollNeedsLevelAndPowder) {
    Begin(11, RICH);
    OpenForge();
    Do({"ResetTab", "ResetButton"});
    EXPECT_TRUE(Says(21879));
    Do({"CloseButton"});
    OnServer([&](Account& player) {
        // Leaves 49 powder, one less than a reroll takes, while the rune rises from +11 to the
        // level needed. The new login below brings both to the client.
        Pay(player, RUNE_POWDER_ITEM, AmountOf(player, RUNE_POWDER_ITEM) - 49);
        RaiseRune(Dice(player), *Stacks(player)[serial]->sRuneData);
    });
    LogInAgain();
    OpenForge();
    Do({"ResetTab"});
    Do({"ResetButton"});
    EXPECT_EQ(Text("OpTypedPopup/Text"), "Not enough: Rune Powder.");
    Do({"OkButton"});
    // Sent past the screen, to see that the server refuses by itself too.
    NetworkManager::SendPacket_RuneOptionReset(0, serial);
    EXPECT_FALSE(AwaitReply());
}

}  // namespace
