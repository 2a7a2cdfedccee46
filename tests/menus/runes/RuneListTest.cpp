#include "engine/screen/controls/Button.h"
#include "framework/settings/StoredValues.h"
#include "menus/runes/equip/RuneSuggestion.h"
#include "menus/shared/runes/InvenRuneList.h"
#include "sandbox/item/Runes.h"
#include "state/hero/HeroStatsData.h"
#include "state/item/ItemStore.h"
#include "tests/menus/LobbyTest.h"
#include "util/item/RunePrices.h"

namespace {

constexpr int HEALTH = 5100, ATTACK = 5300, SPEED = 5700, CRITICAL = 5900;  // ids of options
constexpr int OF_HEALTH = 1, OF_ATTACK = 3, OF_SPEED = 7, OF_CRITICAL = 8;

/// Five runes in the bag, and a list without a screen.
class RuneListTest : public LobbyTest {
protected:
    using Options = std::vector<std::pair<int, int>>;

    RuneListTest() {
        LogIn("new");
        Add(1, RuneItemID(6, 2, 1, 2), 0, {SPEED, 5}, {{HEALTH, 100}, {CRITICAL, 4}});
        Add(2, RuneItemID(6, 1, 2, 0), 9, {ATTACK, 20}, {{SPEED, 9}});
        Add(3, RuneItemID(4, 2, 1, 4), 15, {HEALTH, 300}, {{ATTACK, 8}});
        Add(4, RuneItemID(5, 4, 3, 1), 3, {SPEED, 12}, {}, SPEED);
        Add(5, RuneItemID(6, 2, 2, 2), 0, {0, 0}, {{CRITICAL, 6}, {SPEED, 2}});
    }

    static void Add(int isn, int item, int level, std::pair<int, int> main, const Options& options,
                    int prefix = 0) {
        auto stack = New<InventoryData>();
        RuneData& rune = *stack->sRuneData;
        stack->ISN = rune.ISN = isn;
        stack->ItemID = rune.ItemID = item;
        stack->Amount = 1;
        stack->FindBaseData();
        rune.RuneLevel = level;
        rune.RuneRarity = item % 10;
        rune.runeGrade = std::clamp(level / 3, rune.RuneRarity, 4);
        std::tie(rune.RuneMainOptionID, rune.RuneMainOptionParam) = main;
        rune.sRuneSubOptionData->OptionID = prefix;
        rune.sRuneSubOptionData->Param = 4;
        for (int place = 1; auto [id, value] : options) {
            auto option = New<RuneOptionData>();
            std::tie(option->OptionSlot, option->OptionID, option->Param) = std::tuple(place++, id, value);
            rune.dRuneOptionDatas->SetData(option);
        }
        UserData::dInventoryDatas->Datas.Set(isn, stack);
    }

    std::vector<int> Shown() {
        list->MakeInvenList();
        std::vector<int> serials;
        for (auto& entry : list->listHeroShow) serials.push_back(entry->ISN);
        return serials;
    }

    static Ref<InvenRuneList> MakeList() { return Object::Make("List")->Add<InvenRuneList>(); }

    Ref<InvenRuneList> list = MakeList();
};

TEST_F(RuneListTest, FiltersAndSorts) {
    using namespace RuneOrder;
    const std::pair<RuneListFilter, std::vector<int>> CASES[] = {
        {{}, {2, 1, 5, 4, 3}},
        {{.orderSort = 1}, {3, 4, 5, 1, 2}},
        {{.sortIndex = NEWEST}, {5, 4, 3, 2, 1}},
        {{.nAttr = 0b1001}, {2, 4}},
        {{.nStar = 0b11000}, {4, 3}},
        {{.nClass = 0b10}, {2, 5}},
        {{.nRarity = 0b10001}, {2, 3}},
        {{.nMinUp = 3, .nMaxUp = 9}, {2, 4}},
        {{.nMainOption = OF_ATTACK}, {2, 5}},  // one without a main option passes
        {{.sortIndex = MAIN_OPTION, .nMainOption = OF_SPEED}, {4, 1, 5}},
        {{.orderSort = 1, .sortIndex = MAIN_OPTION, .nMainOption = OF_SPEED}, {1, 4, 5}},
        {{.sortIndex = SUB_OPTION_1, .nSub1Option = OF_SPEED}, {2, 4, 5}},  // the prefix counts
        {{.nSub1Option = OF_CRITICAL, .nSub2Option = OF_HEALTH}, {1}},
        {{.nSub1Option = OF_SPEED, .nSub2Option = OF_SPEED}, {2, 5}},  // a prefix alone is too little
        {{.sortIndex = SUB_OPTION_2}, {2, 1, 5, 4, 3}},                // without its option: by grade
    };
    for (int number = 0; auto& [filter, serials] : CASES) {
        list->SetSelectFilter(filter);
        EXPECT_EQ(Shown(), serials) << "case " << number;
        ++number;
    }
}

TEST_F(RuneListTest, ARecipeTakesOnlyOpenRunesThatAreGoodEnough) {
    list->orderStarGrade = 5;
    list->orderRarity = 1;
    EXPECT_EQ(Shown(), (std::vector{1, 5, 4}));
    UserData::dInventoryDatas->GetData(1)->sRuneData->RuneLock = 1;
    list->orderSetIndex = 3;
    EXPECT_EQ(Shown(), std::vector{4});
    list->orderSetIndex = 1;
    EXPECT_TRUE(Shown().empty());
}

TEST_F(RuneListTest, AStoredFilterMayBeIncompleteOrBroken) {
    list->SetSelectFilter({.nStar = 4, .nMaxUp = 7});
    EXPECT_FALSE(list->HasJsonFilter());
    list->GetObject().SetActive(false);
    EXPECT_EQ(MakeList()->SelectFilter(), list->SelectFilter());

    UtilFunction::SaveLocalValue("UserPrefs_Filter/List", R"({"nAttr":2})");
    EXPECT_EQ(MakeList()->SelectFilter(), RuneListFilter{.nAttr = 2});
    UtilFunction::SaveLocalValue("UserPrefs_Filter/List", "{nonsense");
    EXPECT_EQ(MakeList()->SelectFilter(), RuneListFilter{});
    EXPECT_EQ(std::exchange(log, {}).size(), 1u);
}

TEST_F(RuneListTest, ThePopupChangesTheFilterOnlyWithOk) {
    list->SetSelectFilter({});
    list->SaveJsonFilter();
    PopUp("ZiVuriPopup_RuneFilter", List{list, "Title", "Sell", true});
    EXPECT_FALSE(Get<Button>("OkButton")->IsInteractable());
    Tap("MinLevel/MostButton");
    Tap("MaxLevel/LessButton");
    EXPECT_EQ(Text("MaxLevel/Value"), "15");
    Tap("SubOption2Button");
    Seconds(1);
    Tap("Ability_003");
    Seconds(1);
    Tap("SubOption1Button");
    Seconds(1);
    EXPECT_FALSE(Get<Button>("Ability_003")->IsInteractable());
    Back();
    Seconds(1);
    Tap("DetailTab");
    for (const char* chip : {"BtnSet_001", "BtnSet_003", "BtnSet_003", "BtnRarity_5"}) Tap(chip);
    EXPECT_EQ(list->SelectFilter(), RuneListFilter{});
    Tap("OkButton");
    const RuneListFilter chosen{.nClass = 1, .nRarity = 0b10000, .nMinUp = 15, .nSub2Option = OF_ATTACK};
    EXPECT_EQ(list->SelectFilter(), chosen);

    Seconds(1);
    PopUp("ZiVuriPopup_RuneFilter", list);
    Tap("ResetButton");
    Tap("CancelButton");
    EXPECT_EQ(list->SelectFilter(), chosen);

    Seconds(1);
    list->SetSelectFilter({.nStar = 1, .orderSort = 1, .sortIndex = RuneOrder::NEWEST});
    PopUp("ZiVuriPopup_RuneFilter", list);
    Tap("ResetButton");
    Tap("OkButton");
    const RuneListFilter inItsOrder{.orderSort = 1, .sortIndex = RuneOrder::NEWEST};
    EXPECT_EQ(list->SelectFilter(), inItsOrder);
}

TEST_F(RuneListTest, ThePriceOfTakingOffIsCutInSinglePrecision) {
    RuneData rune;
    rune.ItemID = RuneItemID(6, 1, 1, 0);
    EXPECT_EQ(RuneRemovalPrice(rune, {}, false), 15'000);
    EXPECT_EQ(RuneRemovalPrice(rune, 50, false), 7'500);
    EXPECT_EQ(RuneRemovalPrice(rune, 53, false), 7'949);
    EXPECT_EQ(RuneRemovalPrice(rune, 50, true), 0);
}

TEST_F(RuneListTest, SetsAreSuggestedByTheirShare) {
    // Sets 1 and 4 take four runes, the others two.
    const struct {
        std::vector<std::pair<int, int>> counts;
        int players;
        std::vector<int> slots;
    } CASES[] = {
        {{{3, 5}, {2, 90}}, 100, {2, 2, 2, 2, 2, 2}},
        {{{2, 60}, {3, 30}, {5, 10}}, 100, {2, 2, 2, 2, 3, 3}},
        {{{1, 90}, {4, 6}, {5, 4}}, 100, {1, 1, 1, 1, 5, 5}},
        {{{2, 50}, {3, 25}, {5, 25}, {99, 80}}, 100, {2, 2, 5, 5, 3, 3}},
        {{{2, 1}, {3, 0}}, 0, {2, 2, 2, 2, 2, 2}},
    };
    for (auto& [counts, players, slots] : CASES) {
        HeroRecommendRuneStatsDatas stats;
        stats.nTopRankTotalCount = players;
        for (auto [set, count] : counts) {
            auto use = New<HeroRecommendRuneStatsData>();
            use->nRuneType = set;
            use->nCount = count;
            stats.SetData(use);
        }
        std::vector<int> suggested;
        for (auto& set : RuneSuggestion(stats, false).slots) suggested.push_back(set->excelData.set_index);
        EXPECT_EQ(suggested, slots);
        EXPECT_TRUE(RuneSuggestion(stats, true).ranks.empty());
    }
}

}  // namespace
