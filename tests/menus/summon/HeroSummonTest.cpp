/*
 * Plays the hero side of the summon screen and checks that what is paid, granted, counted and
 * listed agrees. Many tests prepare an account through GoHome, open the screen with OpenSummon and
 * push its buttons. Others send the bare request through Summon, which skips the buttons and tells
 * whether the server accepted it. Balances and hero counts are read before the act and compared
 * afterwards, so the tests depend on differences more than on the contents of the prepared
 * account.
 */
#include <set>

#include "data/hero/DataHero_HeroBase.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/screen/Image.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "menus/shared/Prices.h"
#include "menus/summon/heroes/HeroOffers.h"
#include "net/Tuning.h"
#include "net/requests/shop/Summons.h"
#include "sandbox/account/Character.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/player/Chance.h"
#include "sandbox/world/EventCalendar.h"
#include "state/account/ScreenChoices.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/shop/ShopStore.h"
#include "tests/menus/summon/SummonTest.h"
#include "util/hero/OpenSummons.h"

// Tab and kind are handed over through the static ScreenChoices, so both must be set before the
// screen is added. The wait lets the screen settle before a test reads its texts.
void SummonTest::OpenSummon(int drawID, int tab) {
    ScreenChoices::m_selectGachaTab = tab;
    ScreenChoices::m_selectGachaID = drawID;
    SSSceneManager::AddScreen("ZiVuriScreen_Gacha");
    Seconds(1.5f);
}

namespace {

constexpr int CRYSTAL_SUMMON = 3, LEGENDARY_SUMMON = 5, FIRE_SUMMON = 16, FEATURED_SUMMON = 301;
constexpr int PLAIN_SCROLL = 900010, CROWNED_SCROLL = 900013, TWILIGHT_SCROLL = 900015, FIRE_SCROLL = 900014;

// Adds a way to summon by request alone, which lets a test ask for things that the screen would
// not offer.
class HeroSummon : public SummonTest {
protected:
    /// By its request alone; false when it is refused.
    bool Summon(int drawID, int count, int chosenHero = 0, bool isFree = false) {
        NetworkManager::SendPacket_HeroGacha(drawID, count, false, chosenHero, isFree);
        bool isDone = AwaitReply();
        Seconds(1);
        // An accepted summon opens the reveal, a refused one leaves a popup. Each is cleared here,
        // so that calls can follow one another in a loop.
        isDone ? SSSceneManager::CheckSceneClose("ZiVuriScreen_GetHero") : SSSceneManager::CloseAllPopUp();
        Seconds(1);
        return isDone;
    }
    static int HeroCount() { return UserData::dHeroDatas->Datas.Count(); }
    // Gives room as well as crystals: the longest test may add 40 rounds of 5, which is 200
    // heroes, to those already owned.
    static void Enrich(Account& player) {
        Grant(player, _tagITEMID::GEM, 100'000);
        Character(player).HeroInventorySlotLimitCount = 1000;
    }
};

TEST_F(HeroSummon, TenArePaidGrantedAndRevealedAndCanBeSummonedAgain) {
    GoHome();
    int crystals = AmountOwned(_tagITEMID::GEM), heroes = HeroCount();
    OpenSummon(CRYSTAL_SUMMON);
    PushAll({"ManyButton", "YesButton"});
    EXPECT_TRUE(SSSceneManager::IsSceneActive("ZiVuriScreen_GetHero"));
    Push("SkipButton");
    EXPECT_EQ(Text("ZiVuriScreen_GetHeroList/GachaButton/Price"), "750");
    // Unlike the first ten, the second is bought straight from the list of results, with no
    // YesButton between. Both together cost 2 * 750 = 1500.
    Push("ZiVuriScreen_GetHeroList/GachaButton");
    Seconds(2);
    PushAll({"CloseButton"});  // the 60th has earned a reward
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - 2 * 750);
    EXPECT_EQ(HeroCount(), heroes + 20);
    ExpectFreshLoginAgrees();
}

TEST_F(HeroSummon, WhoClicksOnThroughTheNewHeroesBuysNoMore) {
    GoHome();
    OpenSummon(CRYSTAL_SUMMON);
    PushAll({"ManyButton", "YesButton", "SkipButton"});
    // Read after the first ten were paid, so the 750 expected below belong to the one repeat
    // bought by the next tap, whatever is clicked after it.
    int crystals = AmountOwned(_tagITEMID::GEM);
    Tap("ZiVuriScreen_GetHeroList/GachaButton");
    ClickOn(40);
    ClickOn(10, 0.7f);
    EXPECT_TRUE(IsShown("ZiVuriScreen_GetHeroList/GachaButton")) << "It waits to be read.";
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - 750);

    // This tap must not buy: the button turns to its off look and needs a second to come back.
    // Only the tap after that pays, which makes two repeats in all.
    TapAt(lastTap);
    auto look = Get<Image>("ZiVuriScreen_GetHeroList/GachaButton");
    EXPECT_EQ(look->GetSprite()->name, "GoldButtonOff");
    Seconds(1);
    EXPECT_EQ(look->GetSprite()->name, "GoldButton");
    TapAt(lastTap);
    AwaitReply();
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - 2 * 750);
}

/// The log would tell of a mark that is missing.
TEST_F(HeroSummon, AFairyIsRevealedWithoutAnElement) {
    constexpr int FAIRY = 8001;
    GoHome();
    // Built by hand and passed straight to the reveal, so no summon has to bring a fairy by luck.
    // HeroID is set before FindBaseData is called.
    auto fairy = New<HeroData>();
    fairy->HSN = 1;
    fairy->HeroID = FAIRY;
    fairy->FindBaseData();
    auto heroes = New<HeroDatas>();
    heroes->Datas.Set(fairy->HSN, fairy);
    NetworkManager::ShowNewHeroes(heroes, CRYSTAL_SUMMON, New<InventoryData>());
    AwaitOnTop("ZiVuriScreen_GetHero");
    Push("SkipButton");
}

TEST_F(HeroSummon, TenComeOnceOverACutLine) {
    GoHome();
    int crystals = AmountOwned(_tagITEMID::GEM), heroes = HeroCount();
    OpenSummon(CRYSTAL_SUMMON);
    // The line is cut once with the request answered and once without. Either way the ten must be
    // charged and granted once; a repeat that counted twice would take more than 1500 crystals and
    // bring more than 20 heroes.
    for (bool isAnswered : {true, false}) {
        Push("ManyButton");
        CutDuring([&] { Push("YesButton"); }, isAnswered);
        AwaitScene("ZiVuriScreen_GetHero");
        PushAll({"SkipButton", "ExitButton"});
        Seconds(3);
        SSSceneManager::CloseAllPopUp();  // the 60th has earned a reward
        Seconds(1);
    }
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - 2 * 750);
    EXPECT_EQ(HeroCount(), heroes + 20);
    ExpectFreshLoginAgrees();
}

// Follows the order of payment: the free one first, then a single season scroll for the whole ten,
// while the plain scrolls stay untouched.
TEST_F(HeroSummon, TheDaysFreeOneComesOnceAndTheSeasonsScrollPaysForTen) {
    GoHome("advanced", Enrich);
    int scrolls = AmountOwned(PLAIN_SCROLL), passes = AmountOwned(_tagITEMID::PASS_SCROLL);
    OpenSummon(SCROLL_DRAW_ID);
    EXPECT_EQ(Text("OneButton/Amount"), "Free");
    PushAll({"OneButton", "YesButton", "SkipButton", "ExitButton"});
    EXPECT_EQ(Text("OneButton/Amount"), "1");
    PushAll({"ManyButton", "YesButton", "SkipButton", "ExitButton"});
    EXPECT_EQ(AmountOwned(PLAIN_SCROLL), scrolls);
    EXPECT_EQ(AmountOwned(_tagITEMID::PASS_SCROLL), passes - 1);
    // Asks for a second free one on the same day, past the button that no longer offers it. Only
    // the day that passes below brings it back.
    EXPECT_FALSE(Summon(SCROLL_DRAW_ID, 1, 0, true));
    ExpectFreshLoginAgrees();
    PassTime(24 * 3600);
    LogInAgain();
    EXPECT_EQ(FreeSummonsLeft(SCROLL_DRAW_ID), 1);
    EXPECT_TRUE(Summon(SCROLL_DRAW_ID, 1, 0, true));
}

TEST_F(HeroSummon, ALockedOneDoesNotInvite) {
    GoHome("new");
    OpenSummon(SCROLL_DRAW_ID);
    // The free summon must really be there, otherwise the missing dot and the missing word "Free"
    // would prove nothing about the lock.
    ASSERT_GT(FreeSummonsLeft(SCROLL_DRAW_ID), 0);
    EXPECT_TRUE(IsShown("OneButton/Locked"));
    EXPECT_EQ(Text("OneButton/Amount"), "1");
    EXPECT_FALSE(IsShown("OneButton/Dot"));
    EXPECT_FALSE(HasFreeHeroSummon() || HasFreeItemSummon());
}

TEST_F(HeroSummon, AnyKindThatAnEventGivesInvitesButTheMonthsChoiceIsNeverGiven) {
    GoHome("advanced", [](Account& player) {
        // nValue1 names the kind that is given. With nValue2 at 1, the single free summon below
        // uses the gift up.
        auto& event = StartEvent(player, _tagGMEVENT_TYPE::FREE_HERO_GACHA);
        event.nValue1 = CRYSTAL_SUMMON;
        event.nValue2 = 1;
    });
    EXPECT_TRUE(IsShown("GachaButton/Free"));
    EXPECT_TRUE(Summon(CRYSTAL_SUMMON, 1, 0, true));
    EXPECT_FALSE(HasFreeHeroSummon());
    // Changes the player's own copy of the event and sends no request, so this looks at
    // HasFreeHeroSummon alone: it must pass over the monthly choice even when an event names it.
    UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::FREE_HERO_GACHA)->nValue1 = MONTHLY_CHOICE_DRAW_ID;
    EXPECT_FALSE(HasFreeHeroSummon());
}

// Each request breaks one rule: an event that is over, a free one that nobody gave, more than ten
// at once, a draw of items, spirits without a choice, and a chosen hero of too few stars.
TEST_F(HeroSummon, WhatIsNotOnOfferIsRefused) {
    GoHome("advanced", [](Account& player) { StopEvent(player, _tagGMEVENT_TYPE::PICKUP_HERO_GACHA); });
    EXPECT_FALSE(Summon(FEATURED_SUMMON, 1));
    EXPECT_FALSE(Summon(CRYSTAL_SUMMON, 1, 0, true));
    EXPECT_FALSE(Summon(CRYSTAL_SUMMON, 11));
    EXPECT_FALSE(Summon(NetworkManager::ITEM_GACHA_DRAW_ID, 1));
    EXPECT_FALSE(Summon(SPIRIT_CHOICE_DRAW_ID, 1));
    EXPECT_FALSE(Summon(MONTHLY_CHOICE_DRAW_ID, 1, 1104));  // of three stars
    OpenSummon(FEATURED_SUMMON);
    // A kind that is not listed cannot be opened, so the screen falls back to another one.
    EXPECT_EQ(Text("About/Name"), "Novice Summon");
    ExpectFreshLoginAgrees();
}

TEST_F(HeroSummon, OnlyTheFirstOfAKindIsMarkedAsNew) {
    constexpr int NOVICE_SUMMON = 2, NOVICE_SCROLL = 900011;
    GoHome("new", [](Account& player) { Grant(player, NOVICE_SCROLL, 10); });
    std::set<int> known;
    int last = 0;
    for (auto& [serial, hero] : UserData::dHeroDatas->Datas) {
        known.insert(hero->HeroID);
        // The highest serial before the summon divides old from new, as new heroes get higher
        // ones.
        last = std::max(last, serial);
    }
    ASSERT_TRUE(Summon(NOVICE_SUMMON, 10));
    for (auto& [serial, hero] : UserData::dHeroDatas->Datas) {
        if (serial <= last) continue;
        // insert tells whether the HeroID was unknown until now. If a ten brings the same new hero
        // twice, the first insert yields true and the second false, so only the first may carry
        // the mark. This needs the walk to go by rising serial.
        EXPECT_EQ(hero->isNewGet, known.insert(hero->HeroID).second);
    }
    ExpectFreshLoginAgrees();
}

TEST_F(HeroSummon, TheNovicesBringNobodyTwiceWhileSomebodyIsNew) {
    constexpr int NOVICE_SUMMON = 2, NOVICE_SCROLL = 900011;
    auto offered = SummonRules::HeroesOf(0);
    // Counts the offered heroes of whom the player owns no copy. It reads the current heroes at
    // each call, so it can be asked again after every summon.
    auto newOnes = [&] {
        return std::ranges::count_if(offered, [](int heroID) {
            return std::ranges::none_of(UserData::dHeroDatas->Datas,
                                        [=](auto& entry) { return entry.second->HeroID == heroID; });
        });
    };
    // One scroll for each offered hero is enough: some are owned already, so the loop below uses
    // fewer and at least one is left for the summon after it. With 20 offered and 5 owned, 15 go
    // in the loop and 5 remain.
    GoHome("new", [&](Account& player) { Grant(player, NOVICE_SCROLL, static_cast<int>(offered.size())); });
    ASSERT_GT(newOnes(), 0);
    ASSERT_LT(newOnes(), std::ssize(offered)) << "a beginner has some of them";
    PopUp("ZiVuriPopup_GachaInfo", List{NOVICE_SUMMON});
    EXPECT_EQ(Text("Grade_000/Note"), Format("Equally likely heroes: {0}", newOnes()));
    ClosePopups();
    // Ends when nobody is new. Each round must lower the number by exactly one, and the assertion
    // stops the test otherwise, so the loop cannot run on.
    while (auto before = newOnes()) {
        ASSERT_TRUE(Summon(NOVICE_SUMMON, 1));
        ASSERT_EQ(newOnes(), before - 1);
    }
    // With everybody known, a summon is still accepted and brings a hero, now a second copy.
    int heroes = HeroCount();
    EXPECT_TRUE(Summon(NOVICE_SUMMON, 1));
    EXPECT_EQ(HeroCount(), heroes + 1);
}

TEST_F(HeroSummon, TheNoviceSummonLeavesTheListWithTheLastOfItsScrolls) {
    constexpr int NOVICE_SUMMON = 2, NOVICE_SCROLL = 900011;
    GoHome("new", [](Account& player) { Grant(player, NOVICE_SCROLL, 1); });
    OpenSummon(NOVICE_SUMMON);
    EXPECT_EQ(Text("About/Name"), "Novice Summon");
    PushAll({"OneButton", "YesButton", "SkipButton", "ExitButton"});
    EXPECT_EQ(AmountOwned(NOVICE_SCROLL), 0);
    EXPECT_EQ(Text("About/Name"), "Scroll Summon");
}

TEST_F(HeroSummon, AnEventThatEndsBeforeThePlayersEyesLeavesTheList) {
    GoHome();
    OpenSummon(FEATURED_SUMMON);
    // Ends the events only on the player's side while the screen still shows the kind. The button
    // must then notice it, ask for no confirmation and move on to a kind that is listed.
    UserData::lGMEventDatas->Datas.clear();
    Push("ManyButton");
    EXPECT_FALSE(IsShown("YesButton"));
    EXPECT_EQ(Text("About/Name"), "Novice Summon");
}

TEST_F(HeroSummon, ScrollsSummonAsManyAsTheyPayAndTheirKindThenLeavesTheList) {
    GoHome("advanced", [](Account& player) {
        Enrich(player);
        // Tops the scrolls up to exactly 7 whatever the account holds: with 3 owned, 4 are
        // granted. The button must then offer seven instead of ten.
        Grant(player, FIRE_SCROLL, 7 - AmountOf(player, FIRE_SCROLL));
    });
    int prizes = AmountOwned(CROWNED_SCROLL);
    OpenSummon(FIRE_SUMMON);
    EXPECT_EQ(Text("ManyButton/Text"), "Summon ×7");
    EXPECT_EQ(Text("Mileage/Left"), "Summons to the next reward: 6");  // shared with the legendary one
    PushAll({"ManyButton", "YesButton", "SkipButton", "ExitButton"});
    Seconds(2);
    PushAll({"CloseButton"});
    EXPECT_EQ(AmountOwned(CROWNED_SCROLL), prizes + 1);
    // The count is kept under the legendary kind. It stood at 94, six short of the reward at 100,
    // and seven summons carry it to 101, one past the reward.
    EXPECT_EQ(UserData::dHeroDrawDatas->GetData(LEGENDARY_SUMMON)->nDrawCount, 101);
    EXPECT_FALSE(std::ranges::count(HeroOffers::Listed(), FIRE_SUMMON, &SummonRules::Summon::ID));
    ExpectFreshLoginAgrees();
}

TEST_F(HeroSummon, TheMileageOfCrystalsPaysItsLastMilestoneAndBeginsAnew) {
    GoHome("advanced", Enrich);
    int prizes = AmountOwned(TWILIGHT_SCROLL);
    // Even rounds draw the featured kind and odd ones the crystal kind, 40 and 30 summons. The
    // single prize comes only if both feed the same mileage.
    for (int round = 0; round < 7; ++round)
        ASSERT_TRUE(Summon(round % 2 ? CRYSTAL_SUMMON : FEATURED_SUMMON, 10));
    EXPECT_EQ(AmountOwned(TWILIGHT_SCROLL), prizes + 1);
    SSSceneManager::CloseAllPopUp();
    OpenSummon(CRYSTAL_SUMMON);
    EXPECT_EQ(Text("Mileage/Left"), "Summons to the next reward: 28");  // 52 + 70 - 120 are done
    EXPECT_EQ(Text("Mileage/Reward/Count"), "3");
    ExpectFreshLoginAgrees();
}

TEST_F(HeroSummon, TheMonthsFiveStarsAreTheChosenHeroUntilTheyAreUsedUp) {
    constexpr int ISOLDE = 1405, WISHING_SCROLL = 900018;
    GoHome("advanced", [](Account& player) {
        Enrich(player);
        Grant(player, WISHING_SCROLL, 500);
    });
    std::set<int> before;
    for (auto& [serial, hero] : UserData::dHeroDatas->Datas) before.insert(serial);
    int lucky = 0, fiveStars = 0;
    // Stops as soon as the month's choices are used up. The limit of 40 rounds keeps bad luck from
    // running on; too few lucky rounds then fail the comparison below.
    for (int round = 0; round < 40 && HeroOffers::MonthlyChoicesLeft() > 0; ++round) {
        ASSERT_TRUE(Summon(MONTHLY_CHOICE_DRAW_ID, 5, ISOLDE));
        int had = fiveStars;
        for (auto& [serial, hero] : UserData::dHeroDatas->Datas)
            if (before.insert(serial).second && hero->StarGrade == 5) {
                EXPECT_EQ(hero->HeroID, ISOLDE);
                ++fiveStars;
            }
        // Counts rounds, not heroes: two five-star heroes from one request add 2 to fiveStars but
        // 1 to lucky, and it is lucky that must meet the monthly limit.
        lucky += fiveStars > had;
    }
    EXPECT_EQ(lucky, Tuning("c_summon_selectsummon_count_per_month"));
    EXPECT_FALSE(Summon(MONTHLY_CHOICE_DRAW_ID, 1, ISOLDE));
    EXPECT_EQ(HeroOffers::Listed().back().ID, MONTHLY_CHOICE_DRAW_ID);
    ExpectFreshLoginAgrees();
}

TEST_F(HeroSummon, SpiritsAreConfirmedResetAndSummoned) {
    GoHome();
    // Makes the whole choice in its two steps, three spirits and then five. It is used again after
    // the reset, so it also checks that no summon is offered while the choice is open.
    auto choose = [&] {
        EXPECT_FALSE(IsShown("OneButton"));
        PushAll({"ChooseButton", "ChoiceButton", "ChoiceButton", "ChoiceButton", "ChooseButton"});
        PushAll({"ChoiceButton", "ChoiceButton", "ChoiceButton", "ChoiceButton", "ChoiceButton",
                 "ConfirmButton"});
    };
    OpenSummon(SPIRIT_CHOICE_DRAW_ID);
    choose();
    int crystals = AmountOwned(_tagITEMID::GEM), stones = AmountOwned(_tagITEMID::SPIRIT_STONE);
    PushAll({"ResetButton", "ConfirmButton"});
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - 100);
    choose();
    // The price of a reset climbs from 100 to 150 with the first one, and seven days later it is
    // free again.
    EXPECT_EQ(Text("ResetButton/Amount"), "150");
    PushAll({"ManyButton", "YesButton", "SkipButton", "ExitButton"});
    EXPECT_EQ(AmountOwned(_tagITEMID::SPIRIT_STONE), stones - 1000);
    PassTime(7 * 24 * 3600);
    Seconds(1);
    EXPECT_EQ(Text("ResetButton/Amount"), "Free");
}

TEST_F(HeroSummon, TheMenuChangesTheTabOfTheOpenScreen) {
    GoHome();
    OpenSummon(CRYSTAL_SUMMON);
    ASSERT_TRUE(IsShown("PieceTab/Ready"));
    // Sets the tab while the screen is already open, so the navigation event has to turn the page;
    // no new screen is added that would read the choice on opening.
    ScreenChoices::m_selectGachaTab = 2;
    UtilEventManager::hitCheckNaviMenu(0);
    Seconds(1);
    EXPECT_TRUE(IsShown("PiecePage"));
    EXPECT_FALSE(IsShown("PieceTab/Ready"));
}

TEST_F(HeroSummon, EveryKindKeepsToItsStarsAndHasSomebodyInEachLine) {
    LogIn();
    for (auto& row : DataMain_DrawStructure::Instance()->GetResEnumerator()) {
        auto& summon = row.excelData;
        if (!SummonRules::IsHeroSummon(summon)) continue;
        // Checks the usual rates and those of the tenth summon. A kind without a special tenth
        // puts its plain Type in the second place, so the body runs twice for each kind.
        for (int type :
             {SummonRules::RateTypeOf(summon), summon.is_tenth ? summon.tenth_Type : summon.Type}) {
            auto lines = SummonRules::LinesOf(type);
            EXPECT_FALSE(lines.empty()) << summon.ID;
            for (auto& line : lines) EXPECT_FALSE(line.heroes.empty()) << summon.ID;
            for (int heroID : SummonRules::HeroesOf(type)) {
                int stars = DataHero_HeroBase::Instance()->GetResource(heroID)->excelData.stargrade;
                EXPECT_TRUE(stars >= summon.star_min && stars <= summon.Star_max)
                    << summon.ID << ": " << heroID;
            }
        }
    }
}

TEST_F(HeroSummon, TheScrollsOfOneElementCallOnlyItAndShareTheirKindsMileage) {
    constexpr int LIGHT_AND_DARK = 8;
    // mileage is the draw ID under which the shared count is kept. The first two cases raise the
    // same one, and so do the last two, which is why the count is read anew in each round.
    struct {
        int draw, scroll, element, mileage;
    } const cases[] = {{15, 900021, 1, LEGENDARY_SUMMON},
                       {17, 900022, 3, LEGENDARY_SUMMON},
                       {20, 900023, 4, LIGHT_AND_DARK},
                       {21, 900024, 5, LIGHT_AND_DARK}};
    GoHome("advanced", Enrich);
    for (auto& one : cases) {
        SCOPED_TRACE(one.draw);
        auto ofElement = [&] {
            return std::ranges::count_if(UserData::dHeroDatas->Datas, [&](auto& entry) {
                return entry.second->heroBaseData->excelData.elenemt == one.element;
            });
        };
        auto heroes = ofElement();
        int counted = UserData::dHeroDrawDatas->GetData(one.mileage)->nDrawCount;
        ASSERT_TRUE(Summon(one.draw, 2));
        EXPECT_EQ(ofElement(), heroes + 2);
        // Fixed by the prepared account and not by a difference: exactly one scroll of each kind
        // must be left after two summons.
        EXPECT_EQ(AmountOwned(one.scroll), 1);
        EXPECT_EQ(UserData::dHeroDrawDatas->GetData(one.mileage)->nDrawCount, counted + 2);
    }
    ExpectFreshLoginAgrees();
}

}  // namespace
