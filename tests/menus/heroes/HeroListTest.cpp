/*
 * Plays through the hero screens as a user would, by taps, drags and keys, and then checks what is
 * shown against the player's data on the client. Open brings the player home, adds a screen and
 * hands back its HeroItemList, so that a test can also set filters or call handlers without the
 * buttons and read listHeroShow and listHeroChoice. The two vectors are the common measure: one
 * holds what is listed, the other what is picked. Tests that change the account mostly finish by
 * comparing it with a fresh login. Since steps build on the screen that the step before left open,
 * their order matters.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "data/main/DataMain_SystemEffect.h"
#include "engine/motion/Portrait.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/controls/Button.h"
#include "framework/scenes/SSController.h"
#include "framework/settings/StoredValues.h"
#include "menus/heroes/list/HeroGuide.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/HeroDeckStatsCardList.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/heroes/SlotSelectHeroCard.h"
#include "menus/shared/heroes/SlotTeamDeckCard.h"
#include "menus/shared/heroes/detail/HeroInfoPanel.h"
#include "menus/shared/heroes/portrait/ZP_Spine_Emotion_new.h"
#include "net/requests/hero/HeroRequests.h"
#include "net/requests/hero/HeroRoster.h"
#include "net/requests/hero/HeroStatsRequests.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStatsData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageClearHeroDeckStatsData.h"
#include "state/stage/StageStore.h"
#include "tests/menus/LobbyTest.h"
#include "util/hero/InstantHero.h"

namespace {

class HeroListTest : public LobbyTest {
protected:
    HeroListTest() { pace = 1; }

    using Hero = Ptr<HeroShowData>;

    // The account is prepared before the screen exists, and one second passes before the
    // controller is looked up. The result is a reference into the screen's own object, so it may
    // be used only while that screen lives. The screen must contain a HeroItemList, because the
    // result of the search is dereferenced at once.
    HeroItemList& Open(const std::string& screen, const OnAccount& prepare = {}) {
        GoHome("advanced", prepare);
        SSSceneManager::AddScreen(screen);
        Seconds(1);
        return *SSSceneManager::GetController(screen)->GetObject().FindIn<HeroItemList>();
    }
    // Counts the heroes the client's store holds, whatever the list shows, so a filtered list can
    // be measured against it. Heroes put into storage are kept elsewhere and are not counted.
    static int HeroCount() { return UserData::dHeroDatas->Datas.Count(); }
};

// Both directions share one check: keys are multiplied by the direction, which turns a falling
// order into a rising one. With way -1 the grades 6, 5, 3 become -6, -5, -3, which is sorted, so
// -1 means greatest first.
TEST_F(HeroListTest, EachOrderSortsByItsKeyInBothDirections) {
    HeroItemList& list = Open("ZiVuriHeroList");
    // The name key is only the first character, so the order among names with the same initial is
    // not checked. Health and speed are not stored fields here but are worked out from the hero by
    // InstantHero.
    const std::pair<int, std::function<int(const Hero&)>> orders[] = {
        {HeroOrder::GRADE, [](auto& hero) { return hero->StarGrade; }},
        {HeroOrder::ELEMENT, [](auto& hero) { return hero->heroBaseData->excelData.elenemt; }},
        {HeroOrder::CLASS, [](auto& hero) { return hero->heroBaseData->excelData.classtype; }},
        {HeroOrder::NAME, [](auto& hero) { return int{hero->heroBaseData->excelData.name[0]}; }},
        {HeroOrder::NEWEST, [](auto& hero) { return hero->HSN; }},
        {HeroOrder::LEVEL, [](auto& hero) { return hero->Level; }},
        {HeroOrder::HEALTH, [](auto& hero) { return InstantHero(*hero).GetHP(false); }},
        {HeroOrder::SPEED, [](auto& hero) { return InstantHero(*hero).GetTurnSpeed(); }},
    };
    for (auto& [order, key] : orders)
        for (int way : {-1, 1}) {
            list.SetSelectFilter({.orderSort = way, .orderIndex = order});
            std::vector<int> keys;
            for (auto& hero : list.listHeroShow)
                if (hero->HeroID < 8000) keys.push_back(way * key(hero));  // material stands apart
            EXPECT_TRUE(std::ranges::is_sorted(keys)) << "order " << order << ", way " << way;
            // A list whose keys are all equal would pass as sorted in both directions. Different
            // ends prove that the order had something to sort; they also need at least one hero
            // below 8000, as front and back must not be called on an empty vector.
            EXPECT_NE(keys.front(), keys.back());
        }
}

// The same two attributes are tapped in both rounds, first ending with Cancel and then with OK.
// The count at the top of the second round is what proves that Cancel changed nothing.
TEST_F(HeroListTest, ThePopupAppliesOnlyOnOkAndTheFilterIsKept) {
    HeroItemList& list = Open("ZiVuriHeroList");
    for (const char* button : {"CancelButton", "OkButton"}) {
        EXPECT_EQ(std::ssize(list.listHeroShow), HeroCount());
        Push("FilterButton");
        Tap("ZiVuriPopup_HeroFilter/BtnAttr_2");
        Tap("ZiVuriPopup_HeroFilter/BtnAttr_4");
        Push(button);
    }
    ASSERT_FALSE(list.listHeroShow.empty());
    // Only attributes 2 and 4 were switched on, so an odd one among the listed heroes would have
    // slipped through the filter.
    for (auto& hero : list.listHeroShow) EXPECT_EQ(hero->heroBaseData->excelData.elenemt % 2, 0);
    EXPECT_TRUE(IsShown("BtnAttr_4/SelectImage")) << "the panel follows its list";
    Push("CloseButton");
    // The key is made of the screen's name and the path to the list within it, so moving the list
    // in the scene would lose the stored filter. Attribute n sits at bit n - 1: attributes 2 and 4
    // give 2 + 8 = 10. A mask of 0 sets no limit.
    EXPECT_EQ(UtilFunction::LoadLocalValue("UserPrefs_Filter/ZiVuriHeroList/MenuPage/Body/Panel/Heroes"),
              R"({"nAttr":10,"nStar":0,"nClass":0,"nOriginalStar":0,"orderSort":-1,"orderIndex":0})");
}

// One press of the back key may undo only one step: the first closes the unfolded filter and
// leaves the screen standing, the second leaves the screen.
TEST_F(HeroListTest, TheBackKeyFirstFoldsTheFilterIn) {
    Open("ZiVuriHeroList");
    Tap("Filter/MoreButton");
    ASSERT_TRUE(IsShown("Filter/Fold"));
    Back();
    Seconds(1);
    EXPECT_FALSE(IsShown("Filter/Fold"));
    EXPECT_TRUE(IsShown("ZiVuriHeroList"));
    Back();
    Seconds(1);
    EXPECT_FALSE(IsShown("ZiVuriHeroList"));
}

TEST_F(HeroListTest, AFilterThatFitsNobodySaysSo) {
    HeroItemList& list = Open("ZiVuriScreen_HeroList");
    // Star n sits at bit n - 1, so this asks for eleven stars, which no hero has. The other masks
    // stay 0 and cannot be the reason for the empty list.
    list.SetSelectFilter({.nStar = 1 << 10});
    Frames(3);
    EXPECT_FALSE(IsShown("HeroItem_000"));
    EXPECT_NE(Text("HeroScroll/Empty").find("filter"), std::string::npos);
    list.SetSelectFilter();
    Frames(3);
    EXPECT_TRUE(IsShown("HeroItem_000") && !IsShown("HeroScroll/Empty"));
}

TEST_F(HeroListTest, WhoeverWasNewHasBeenSeenOnceTheListIsLeft) {
    Open("ZiVuriScreen_HeroList");
    auto isNew = [](auto& entry) { return entry.second->isNewItem; };
    // The flags are set after the list was opened. Clearing them on entry would therefore not be
    // enough; leaving has to do it, for the whole store and not just for the visible cells.
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas) hero->isNewItem = true;
    Back();
    Seconds(1);
    EXPECT_TRUE(std::ranges::none_of(UserData::dHeroDatas->Datas, isNew));
}

TEST_F(HeroListTest, ATeamsListHasOneCellForPresetsAndMarksOthersOfAKind) {
    HeroItemList& list = Open("ZiVuriHeroList");
    list.itemListType = eHeroList::HeroDeck;
    // Accepts everybody, so that in the taps below only the limit of two can turn a hero away.
    list.checkAddDeckHandler = [](auto&) { return true; };
    list.SetSlotChoice(true);
    list.maxChoiceCount = 2;
    list.MakeHeroList();
    // Reordering rebuilds the list. Done twice, it would show a presets entry that is added again
    // each time, or one that is sorted away from the first cell. That entry is recognised by its
    // HeroID of 0.
    Tap("OrderButton");
    Tap("OrderButton");
    EXPECT_EQ(std::ranges::count(list.listHeroShow, 0, [](auto& hero) { return hero->HeroID; }), 1);
    EXPECT_TRUE(IsShown("HeroItem_000/Presets"));

    // Four taps leave two heroes: cell 0 stands for the presets and picks nobody, cells 1 and 2
    // fill the limit of two, and cell 3 comes too late.
    for (const char* cell : {"HeroItem_000", "HeroItem_001", "HeroItem_002", "HeroItem_003"}) Tap(cell);
    ASSERT_EQ(list.listHeroChoice, (std::vector{list.listHeroShow[1], list.listHeroShow[2]}));
    // The hero asked about is made from the HeroID alone and is not the chosen object, so the
    // answer has to come from comparing kinds. This is how a second hero of the same kind gets
    // marked.
    EXPECT_TRUE(list.ListSlotIncludeDeckHandler(HeroShowData::OfKind(list.listHeroShow[1]->HeroID)));
    // Tapping a chosen hero again takes it out and leaves the rest of the choice as it was.
    Tap("HeroItem_001");
    EXPECT_EQ(list.listHeroChoice, std::vector{list.listHeroShow[2]});

    list.SetSelectFilter({.nStar = 1 << 10});
    Frames(3);
    EXPECT_TRUE(IsShown("HeroScroll/Empty"));
}

// Protection is checked at two moments: when the list is made, where the defender and the current
// hero are left out, and again for heroes picked earlier whose state has changed since.
TEST_F(HeroListTest, WhoIsProtectedIsNoMaterialEvenIfChosenBefore) {
    HeroItemList& list = Open("ZiVuriHeroList");
    // The current hero has to be set before MakeHeroList runs, since the list leaves out whoever
    // is current at that time. The last one is taken to keep the first four free for choosing.
    CurrentHero::Choose(list.listHeroShow.back());
    list.itemListType = eHeroList::HeroLevel;
    list.SetSlotChoice(true);
    list.maxChoiceCount = 6;
    list.MakeHeroList();
    EXPECT_FALSE(list.Find(UserData::sCharacterData->DefenderHero));
    EXPECT_FALSE(list.Find(CurrentHero::GetSelectHeroHSN()));

    for (int place : {0, 1, 2, 3}) list.ListSlotClickHandler(list.listHeroShow[place]);
    // This is a copy, because the list drops heroes from its own vector below while the test still
    // needs all four serials.
    auto chosen = list.listHeroChoice;
    // The changes go to the stored heroes, found by serial. Of the four chosen, one is locked, one
    // is sent on a mission and one is deleted, so 4 - 3 = 1 must remain.
    UserData::dHeroDatas->GetData(chosen.at(0)->HSN)->Lock = 1;
    UserData::dHeroDatas->GetData(chosen.at(1)->HSN)->RequestMissionStatus = 1;
    UserData::dHeroDatas->DeleteData(chosen.at(2)->HSN);
    // Being filtered out of sight is no reason to lose a place in the choice. The fourth hero is
    // as hidden as the others and still has to stay chosen.
    list.SetSelectFilter({.nStar = 1 << 10});  // hides all
    ASSERT_EQ(list.listHeroChoice.size(), 1u);
    EXPECT_EQ(list.listHeroChoice[0]->HSN, chosen.at(3)->HSN);
}

// One list is switched from type to type, so each build also has to cope with what the previous
// type left behind. HeroDeck and HeroLevel are built in tests of their own above.
TEST_F(HeroListTest, EveryTypeOfListCanBeBuilt) {
    HeroItemList& list = Open("ZiVuriHeroList");
    using enum eHeroList;
    for (eHeroList type :
         {HeroBook, HeroLobby, HeroTowerDefense, HeroCostume, HeroTrainning, HeroLabyrinthHeal}) {
        list.itemListType = type;
        list.MakeHeroList();
        Frames(2);
        EXPECT_FALSE(list.listHeroShow.empty()) << static_cast<int>(type);
    }
}

TEST_F(HeroListTest, ASalePaysAndSparesWhoIsLocked) {
    HeroItemList& list = Open("ZiVuriScreen_HeroList");
    // Serials are noted instead of places, since places may shift once a hero is gone.
    int locked = list.listHeroShow[22]->HSN, sold = list.listHeroShow[23]->HSN;
    int silver = Silver(), heroes = HeroCount();
    Tap("LockButton");
    Seconds(3);
    Tap("HeroItem_022");
    AwaitReply();
    Tap("DoneButton");
    Tap("SellButton");
    // These two cells must refuse the tap, each with its own reason. Comparing the whole message
    // shows that the right rule answered and not just any.
    for (auto [cell, reason] : {std::pair{"HeroItem_000", 21383}, {"HeroItem_001", 20793}}) {
        EXPECT_TRUE(IsShown(std::string(cell) + "/DisableLock"));
        Tap(cell);
        EXPECT_EQ(Text("UIToastMsg"), ResManagerMessage::GetMsg(reason));
    }
    // Cell 022 was locked a moment ago and 023 was not, so the two taps may add only one hero.
    for (const char* cell : {"HeroItem_022", "HeroItem_023"}) Tap(cell);
    ASSERT_EQ(list.listHeroChoice.size(), 1u) << "not the defender, the arena's guard, or the locked one";
    Push("SellButton");
    Push("OkButton");
    while (IsShown("YesButton")) Push("YesButton");

    EXPECT_EQ(HeroCount(), heroes - 1);
    EXPECT_FALSE(list.Find(sold));
    EXPECT_TRUE(list.Find(locked));
    EXPECT_TRUE(list.listHeroChoice.empty());
    EXPECT_GT(Silver(), silver);
    ExpectFreshLoginAgrees();
}

// A hero protected by several reasons brings up one question after the other. Quick clicks that go
// on after a button was pressed must not answer the question that appears beneath them.
TEST_F(HeroListTest, ClicksOnSellDoNotAnswerWhatProtectsAPreciousHero) {
    HeroItemList& list = Open("ZiVuriScreen_HeroList");
    Push("SellButton");
    std::string precious;
    for (int place = 0; place < 28 && precious.empty(); ++place) {
        // More than one reason is needed because the loop below expects a question after OkButton
        // and another after YesButton; with a single reason the second would never come. Heroes
        // that cannot be sold at all are passed over.
        auto reasons = list.listHeroShow[static_cast<size_t>(place)]->isHighGradeHeroMessage(true);
        std::string cell = Cells::Name("HeroItem", place);
        if (std::ranges::count(reasons, true) > 1 && !IsShown(cell + "/DisableLock")) precious = cell;
    }
    int heroes = HeroCount();
    Push(precious);
    Push("SellButton");
    for (std::string button : {"OkButton", "YesButton"}) {
        Tap(button);
        // Pairs of clicks at three speeds follow at the same spot, as from an impatient hand. None
        // may count as an answer.
        for (float rhythm : {0.1f, 0.2f, 0.4f}) ClickOn(2, rhythm);
        ASSERT_TRUE(IsShown("YesButton")) << "the question after " << button;
    }
    EXPECT_EQ(HeroCount(), heroes);
    // A deliberate push on the last question still sells, so the guard against quick clicks does
    // not block the sale for good.
    Push("YesButton");
    EXPECT_EQ(HeroCount(), heroes - 1);
}

// The packets are sent without any hero screen, so the refusal has to come from the server and not
// from disabled cells.
TEST_F(HeroListTest, TheServerSellsNobodyWhoIsNeeded) {
    LogIn("advanced");
    auto hero = UserData::dHeroDatas->Datas.begin();
    // The first two heroes of this account are its defender and the arena's guard. The increment
    // returns the old position, so defender is entry 0, guard entry 1 and spare entry 41.
    int defender = (hero++)->first, guard = hero->first, spare = std::next(hero, 40)->first;
    // Three of the requests name a hero that could be sold, beside one that could not or beside
    // itself. The last holds the single serial -5, which belongs to nobody.
    for (auto serials : {std::vector{spare, defender}, {spare, guard}, {spare, spare}, {-5}}) {
        NetworkManager::SendPacket_SellHero(serials);
        EXPECT_FALSE(AwaitReply());
        SSSceneManager::CloseAllPopUp();
    }
    // Had a request been carried out in part, the spare hero would be gone. One bad serial must
    // stop the whole sale.
    EXPECT_TRUE(UserData::dHeroDatas->GetData(spare));
    ExpectFreshLoginAgrees();
}

TEST_F(HeroListTest, TheStorageIsOpenedFilledAndEmptied) {
    GoHome("new", [](Account& player) { Grant(player, _tagITEMID::SILVER, 50000); });
    int silver = Silver(), heroes = HeroCount();
    Push("HeroButton");
    Push("HeroStorageButton");
    // This pick has to outlast the refusal and the purchase below, for the second push on
    // Ranks/MoveButton comes without another tap.
    Tap("Ranks/HeroItem_004");
    Push("Ranks/MoveButton");
    Push("OpTypedPopup/OkButton");  // no room yet
    Push("OpenButton");
    Push("YesButton");
    // The exact difference also shows that the refused move cost nothing.
    EXPECT_EQ(Silver(), silver - 10000);
    Seconds(2);

    Push("Ranks/MoveButton");
    EXPECT_EQ(HeroCount(), heroes - 1);
    Tap("Storage/HeroItem_000");
    Push("Storage/MoveButton");
    EXPECT_EQ(HeroCount(), heroes);
    EXPECT_EQ(UserData::dHeroStorageDatas->Datas.Count(), 0);
    // With the storage empty again there is nothing left to move, so the button must not stay
    // active after the last hero.
    EXPECT_FALSE(Get<Button>("Storage/MoveButton")->IsInteractable());
    Push("Ranks/AcquestButton");
    Push("YesButton");
    EXPECT_EQ(UserData::sCharacterData->HeroInventorySlotLimitCount, 55);
    ExpectFreshLoginAgrees();
}

TEST_F(HeroListTest, AnotherScreensFetchOpensNoStorage) {
    Open("ZiVuriScreen_HeroList");
    // The request is sent without HeroStorageButton. Its reply may fill the store but must not
    // open the popup on a screen that did not ask for it.
    NetworkManager::SendPacket_GetHeroStorage();
    AwaitReply();
    EXPECT_FALSE(IsOpen("ZiVuriPopup_HeroStorage"));
}

TEST_F(HeroListTest, ATeamIsRenamedChangedAndSaved) {
    HeroItemList& list = Open("ZiVuriScreen_HeroTeamDeck");
    Push("NameButton");
    Tap("ZiVuriPopup_ChangeText/ContentInputField");
    Type("!");
    Push("OkButton");
    std::string title = Text("TeamName");
    Push("NameButton");
    Tap("ZiVuriPopup_ChangeText/ContentInputField");
    // The size counts bytes, which is never less than the number of characters, so the field is
    // surely empty before the blanks are typed.
    for (size_t i = 0; i < title.size(); ++i) Press(Key::BACKSPACE);
    Type("   ");
    Push("OkButton");
    EXPECT_EQ(Text("TeamName"), title) << "blanks are no name";
    auto team = UserData::dSaveDeckDatas->GetData(1);
    ASSERT_TRUE(team);
    // Only the name was changed, yet the saved team must also hold the heroes that were on
    // display, and not empty places.
    EXPECT_EQ(team->aSaveSlotHSN, FirstHeroesOfPreset(1, *UserData::sCharacterData)) << "as it was shown";
    EXPECT_FALSE(Get<Button>("SaveButton")->IsInteractable());

    Tap("Place_1/Hero");
    Tap("HeroItem_006");
    Push("SaveButton");
    EXPECT_EQ(UserData::dSaveDeckDatas->GetData(1)->aSaveSlotHSN[1], list.listHeroShow[6]->HSN);
    EXPECT_EQ(UserData::dSaveDeckDatas->GetData(1)->sDeckTitle, team->sDeckTitle);
    Seconds(2);
    Tap("Place_1/Hero");
    // Here team must still be the record from before the save, which is why the new one is fetched
    // afresh above. Its hero goes back to place 1: the screen now looks as it did on opening but
    // differs from the saved team, so leaving has to ask.
    Tap(Cells::Name("HeroItem", list.Find(team->aSaveSlotHSN[1])->slotSeqNo));
    Back();
    EXPECT_TRUE(IsOpen("OpTypedPopup")) << "As it was when the screen was opened, but not as it was saved.";
    Push("NoButton");
    Push("TeamSlotButton");
    Push("YesButton");
    EXPECT_TRUE(Get<Button>("TeamDeck_4")->IsInteractable());
    ExpectFreshLoginAgrees();
}

TEST_F(HeroListTest, AHerosScreenSwipesLeadsAndKeepsTheGuardLocked) {
    HeroItemList& list = Open("ZiVuriScreen_HeroList");
    // A copy of the order at the start, since the expected neighbours are counted from it.
    auto heroes = list.listHeroShow;
    Push("HeroItem_000");
    // Stepping back from the first hero goes round to the last.
    Tap("PreviousButton");
    EXPECT_EQ(CurrentHero::GetSelectHeroHSN(), heroes.back()->HSN);
    // From the last hero the first long swipe goes round to heroes[0], the short one of 60 is too
    // small to count, and the second long one reaches heroes[1].
    for (float swipe : {-150.f, -60.f, -150.f}) Drag("Stage/HeroTalkButton", {swipe, 0});
    int guard = heroes[1]->HSN;
    ASSERT_EQ(CurrentHero::GetSelectHeroHSN(), guard);
    EXPECT_EQ(Text("TabPage0/HeroName"), heroes[1]->heroBaseData->excelData.name);

    // Two pushes are needed: if the button simply toggled, one of them would leave the guard
    // unlocked.
    for (int tap = 0; tap < 2; ++tap) {
        Push("LockButton");
        EXPECT_EQ(UserData::dHeroDatas->GetData(guard)->Lock, 1);
    }
    Seconds(2);
    Push("LeaderButton");
    Push("YesButton");
    EXPECT_EQ(UserData::sCharacterData->DefenderHero, guard);
    ExpectFreshLoginAgrees();
}

TEST_F(HeroListTest, NoArrowLeadsOnFromAHeroWhomTheFilterHides) {
    Open("ZiVuriScreen_HeroList");
    Push("HeroItem_000");
    auto& screen = SSSceneManager::GetController("ZiVuriScreen_HeroInfo")->GetObject();
    for (int stars : {6, 3}) {
        // The mask is 1 << 5 = 32 for six stars and 1 << 2 = 4 for three. The current hero has one
        // grade, so at most one of the rounds can expect the arrow.
        screen.FindIn<HeroItemList>()->SetSelectFilter({.nStar = 1 << (stars - 1)});
        EXPECT_EQ(IsShown("Stage/NextButton"), stars == CurrentHero::selectHero()->StarGrade);
    }
}

TEST_F(HeroListTest, TheRangeMapFollowsTheChosenSkill) {
    Open("ZiVuriScreen_HeroList");
    Push("HeroItem_000");
    Push("SkillTab");
    // The order of the pushes matters: pushing Skill_0 twice shuts the map and opens it again,
    // Skill_3 closes the map that was open, and Skill_1 brings it back.
    for (auto [skill, isOpen] :
         {std::pair{"Skill_0", false}, {"Skill_0", true}, {"Skill_3", false}, {"Skill_1", true}}) {
        Push(skill);
        EXPECT_EQ(IsOpen("ZiVuriPopup_Skill_RangeMap"), isOpen) << skill;
    }
    EXPECT_EQ(Find("mapStage")->ChildCount(), 59);
    // A set takes each position once, so emplace reports false as soon as two marks share the same
    // x and y.
    std::set<std::pair<float, float>> marks;
    Ref<Object> target = Find("map_Target");
    for (int i = 0; i < target->ChildCount(); ++i)
        EXPECT_TRUE(marks.emplace(target->Child(i)->Position().x, target->Child(i)->Position().y).second)
            << "two marks on one place mix their colours";

    Push("ListButton");
    Push("Skill_0");  // the list makes room
    EXPECT_TRUE(IsOpen("ZiVuriPopup_Skill_RangeMap"));
    Push("ListButton");
    // Picking another hero from the list closes the map, although the skill tab stays selected.
    Push("HeroItem_003");
    EXPECT_FALSE(IsOpen("ZiVuriPopup_Skill_RangeMap"));
    Push("ListButton");
    Back();
    Seconds(1);
    Push("HeroItem_000");
    EXPECT_TRUE(IsOpen("ZiVuriPopup_Skill_RangeMap")) << "it opens with the tab still on";
    Push("AbilityTab");
    EXPECT_FALSE(IsOpen("ZiVuriPopup_Skill_RangeMap"));
}

TEST_F(HeroListTest, AnotherPlayersHeroCannotBeLocked) {
    GoHome();
    const OtherPlayer& other = OtherPlayers().front();
    NetworkManager::SendPacket_HeroInfo(other.CSN, other.Heroes()->GetBeginData()->HSN);
    Seconds(1);
    EXPECT_TRUE(IsShown("ZiVuriPopup_HeroInfo_Detail01/HeroName"));
    EXPECT_FALSE(IsShown("ZiVuriPopup_HeroInfo_Detail01/LockButton"));
}

// The hero has an ID above 8000, the range that the sorting test sets apart as material. The
// search is for "waken" without its first letter, so it finds both "Awaken" and "awaken".
TEST_F(HeroListTest, NobodyPraisesTheRunesOfAFairy) {
    constexpr int SKILL_FAIRY = 8020;
    GoHome();
    NetworkManager::SendPacket_Hero_Stats(SKILL_FAIRY, 0);
    AwaitReply();
    auto stats = UserData::dHeroStatsDatas->GetData(SKILL_FAIRY);
    ASSERT_TRUE(stats);
    EXPECT_EQ(stats->mHeroRecommendRuneStatsDatas->Datas.Count(), 0);
    for (auto& [language, comments] : stats->mHeroStatsLanguageMessageDatas->Datas)
        for (auto& [serial, comment] : comments->Datas)
            EXPECT_EQ(comment->sContents.find("waken"), std::string::npos) << comment->sContents;
}

TEST_F(HeroListTest, TheBookShowsEachGradeAndNothingOfTheLastHero) {
    GoHome();
    PopUp("ZiVuriPopup_HeroBook_Detail", List{HeroShowData::OfKind(1101)});
    std::string skill = Text("SkillName"), health = Text("Health/Value");
    // The grades run 4, 5, 6 and back to 4. One tap must change the health, and two more must
    // bring back the very first value.
    Tap("GradeButton");
    EXPECT_NE(Text("Health/Value"), health);
    Tap("GradeButton");
    Tap("GradeButton");  // from six stars back to the four that it is born with
    EXPECT_EQ(Text("Health/Value"), health);
    // The popup is still open and is handed another hero. A skill name left over from the first
    // one would show here.
    SSSceneManager::CheckPopUp("ZiVuriPopup_HeroBook_Detail", List{HeroShowData::OfKind(1103)});
    Frames(3);
    EXPECT_NE(Text("SkillName"), skill);
}

TEST_F(HeroListTest, AFaceReturnsToIdleUnlessAnotherWasSet) {
    GoHome();
    auto face = Find("ZiVuriScreen02")->FindIn<ZP_Spine_Emotion_new>();
    auto portrait = face->GetObject().Get<Portrait>();
    face->React("glad", 0.5f);
    EXPECT_EQ(portrait->Playing(1), "Eye_glad");
    Seconds(1);
    EXPECT_EQ(portrait->Playing(1), "Eye_idle");
    face->React("glad", 0.5f);
    // This arrives while the glad look still has its half second to run. When that time is up, the
    // return to idle must notice the newer face and leave it alone.
    face->SetFaceTalking(SP_AnimationSetupp::Sad);
    Seconds(1);
    EXPECT_EQ(portrait->Playing(1), "Eye_sad_Story");
}

TEST_F(HeroListTest, AGuideFindsEffectsAlsoBehindACondition) {
    GoHome();
    auto effect = DataMain_SystemEffect::Instance()->FindResource("H_atk_up_mul");
    ASSERT_TRUE(effect);
    const std::string& name = effect->excelData.system_effect;
    // The skill is filled in by hand through row, a reference into it, so the test does not depend
    // on what any real hero casts.
    DataHero_SkillBase::groupData skill;
    auto& row = skill.excelData;
    row.sub_act4_system_efx = name;
    row.sub_act4_target = 1;
    row.sub_act4_system_efx_param1 = 30;
    // A strength of 0 asks for the effect at any strength. With 30 in the row, asking for 30 fits
    // and asking for 20 does not.
    EXPECT_TRUE(HeroGuide::Brings(skill, name, 0));
    EXPECT_TRUE(HeroGuide::Brings(skill, name, 30));
    EXPECT_FALSE(HeroGuide::Brings(skill, name, 20));
    EXPECT_FALSE(HeroGuide::Casts(skill, name, 0)) << "only the first three count";

    row.sub_act4_system_efx = "Cnd_turn_start_evt_cast";
    // For a condition the parameter holds the index of the effect it sets off, so Brings has to
    // look that index up to get the name. The index is no strength, which is why asking for that
    // number must fail.
    row.sub_act4_system_efx_param1 = effect->excelData.index;
    EXPECT_TRUE(HeroGuide::Brings(skill, name, 0));
    EXPECT_FALSE(HeroGuide::Brings(skill, name, effect->excelData.index));
    // The names are separated by semicolons, and one that matches nothing must not spoil the
    // search for the next.
    EXPECT_FALSE(HeroGuide::WithEffects("nothing;" + name, "", HeroGuide::Brings).empty());
}

TEST_F(HeroListTest, PiecesForOtherScreensShowWhatTheyAreGiven) {
    GoHome();
    auto stats = New<StageClearHeroDeckStatsDatas>();
    // The selected stage and the statistics get the same index, because the card list is told only
    // the area mode and has to find its numbers through the selected stage.
    stats->nStageIndex = PreLocalStatus::g_SelectStageInfo->nStatsStageIndex = 100101;
    stats->nTopRankTotalCount = 8;
    // The counts 1 and 7 make up the total of 8. The less used hero is added first, yet the first
    // card must show 7 / 8 = 87.5%, so the cards are ordered by use.
    for (auto [heroID, count] : {std::pair{1101, 1}, {1203, 7}}) {
        auto use = New<StageClearHeroDeckStatsData>();
        use->nHeroID = heroID;
        use->nCount = count;
        stats->SetData(use);
    }
    UserData::dStageClearStatStageDatas->SetData(stats);
    // One template puts the four pieces on a single page, so they can be checked without the
    // screens they normally belong to.
    SceneTexts::Add("templates/HeroPieces", {"HeroPieces.xml", R"(<template at="fill">
        <use kit="Panel" at="fill"/>
        <use kit="HeroDeckStatsCardList" at="top-right" offset="-20,-60" size="520,250"/>
        <use kit="SlotTeamDeckCard" at="bottom-right" size="640,116"/>
        <use kit="SlotSelectHeroCard" at="center" offset="0,-90"/>
        <use kit="HeroInfoPanel" at="bottom-left"/>
      </template>)"});
    Ref<Object> page = Templates::Make("HeroPieces", Find("ZiVuriScreen02"));
    page->FindIn<HeroDeckStatsCardList>()->MakeStageList(AreaModeType::Explore);
    page->FindIn<SlotTeamDeckCard>()->SetCardData(UserData::dSaveDeckDatas->GetData(2));
    page->FindIn<SlotSelectHeroCard>()->SetCardData(_tagITEMID::SILVER, 12.25f, 1, true);
    page->FindIn<HeroInfoPanel>()->SetData(1103);
    Frames(3);
    EXPECT_EQ(Text("ItemCard_000/Percent"), "87.5%");
    EXPECT_EQ(Text("TeamName"), "Vanguard");
    // 12.25 lies exactly between 12.2 and 12.3 and has an exact binary form, so rounding to the
    // even digit gives 12.2. The leading space is part of the expected text.
    EXPECT_EQ(Text("PercentBG"), " 12.2%");
    EXPECT_NE(Text("Health/Value"), "0");
}

}  // namespace
