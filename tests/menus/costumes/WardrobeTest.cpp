
/*
 * Drives the costume popup, the show room and the hero search through the menus of a logged-in
 * client. The fixture logs in, chooses a hero and opens the wardrobe; the tests then tap controls
 * by name, wait for replies or seconds, and compare texts, open popups and stored heroes. Changes
 * to the account are handed over as a function before the home screen is reached, so that the
 * client starts from them. The clock, the gallery permission and one costume row are changed in
 * mid-test, to reach states that taps alone do not bring.
 */
#include <filesystem>
#include <set>

#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "data/item/ItemID.h"
#include "data/main/DataMain_SystemEffect.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/draw/Picture.h"
#include "menus/heroes/book/HeroSearch.h"
#include "menus/heroes/costumes/Wardrobe.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/HeroListFilter.h"
#include "net/requests/shop/ShopRequests.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "tests/TempFolder.h"
#include "tests/menus/LobbyTest.h"
#include "util/hero/OpenWardrobe.h"

namespace {

constexpr int PALADIN = 1401, FENCER = 1104, LENT_COSTUME = 922001, LENT_PRICE = 300;
const std::string WARDROBE = "ZiVuriPopup_HeroCostume";

class WardrobeTest : public LobbyTest {
protected:
    // Looks the hero up in the client's store at each call, so that an expectation after a reply
    // reads the hero as he is stored by then.
    static Ptr<HeroData> Own(int kind) {
        return FirstWith(UserData::dHeroDatas->Datas, &HeroData::HeroID, kind);
    }

    // The hero must be chosen before the wardrobe opens, because OpenWardrobe is handed whatever
    // CurrentHero holds at that moment.
    void Open(int kind, const OnAccount& prepare = {}) {
        GoHome("advanced", prepare);
        CurrentHero::Choose(Own(kind));
        UtilFunction::OpenWardrobe(CurrentHero::selectHero(), true);
        Seconds(1);
    }
    // The first tap and its reply lead to the offer, the second pays. Neither reply is asserted,
    // so that the test with too few coins can take the same path and judge the outcome itself.
    void Buy() {
        Tap("SetButton");
        AwaitReply();
        Seconds(1);
        Tap("BuyButton");
        AwaitReply();
        Seconds(1);
    }
};

TEST_F(WardrobeTest, ALentCostumeIsBoughtStrengthensIsWornAndCanBeBoughtAgainAfterItsWeek) {
    Open(PALADIN);
    int coins = AmountOwned(_tagITEMID::COSTUME_COIN);
    EXPECT_EQ(Text("Bonuses/Values"), "+200\n+15\n+15");
    Buy();  // the first that the player lacks is chosen already
    ClosePopups();
    EXPECT_EQ(AmountOwned(_tagITEMID::COSTUME_COIN), coins - LENT_PRICE);
    EXPECT_EQ(Text("Bonuses/Values"), "+200\n+15\n+15\n+2");

    // The button that offered the costume for sale now puts it on, since the player has it.
    Tap("SetButton");
    ASSERT_TRUE(AwaitReply());
    Frames(2);
    EXPECT_EQ(Own(PALADIN)->HeroCostume, LENT_COSTUME);
    EXPECT_EQ(Text("OtherButton"), "Worn");
    ExpectFreshLoginAgrees();

    // Eight days are 691,200 seconds, one day more than the week for which the costume is lent.
    PassTime(8 * 24 * 3600);
    EXPECT_FALSE(Wardrobe::HasLook(*Own(PALADIN), LENT_COSTUME));
    EXPECT_TRUE(Wardrobe::CanBeBought(LENT_COSTUME));
    // Nothing is tapped here: the popup has to find out by itself, within a few frames, that the
    // costume has run out. The price comes back and the fourth bonus, +2, goes.
    Frames(3);
    EXPECT_TRUE(IsShown("SetButton/Price")) << "the open wardrobe notices it";
    EXPECT_EQ(Text("Bonuses/Values"), "+200\n+15\n+15");
}

TEST_F(WardrobeTest, WithOneCoinTooFewNothingIsBought) {
    // Pays away 3000 - 300 + 1 = 2701 coins. Of 3000 that leaves 299, one less than the price, and
    // the same 299 must still be there after the attempt.
    Open(PALADIN, [](Account& player) { Pay(player, _tagITEMID::COSTUME_COIN, 3000 - LENT_PRICE + 1); });
    Buy();
    EXPECT_TRUE(IsOpen("OpTypedPopup"));
    EXPECT_EQ(AmountOwned(_tagITEMID::COSTUME_COIN), LENT_PRICE - 1);
}

TEST_F(WardrobeTest, TheCostumeOfAnEventIsSoldByNeitherSideWithoutIt) {
    constexpr int NO_SUCH_EVENT = 9999;
    Open(PALADIN);
    // The row is changed in place and not in a copy, so whatever reads this costume's row meets
    // the event that does not exist. It has to be put back before the test ends.
    auto& costume = const_cast<DataHero_Costume::Row&>(Wardrobe::CostumeOf(LENT_COSTUME)->excelData);
    costume.costume_event_type = NO_SUCH_EVENT;
    EXPECT_FALSE(Wardrobe::CanBeBought(LENT_COSTUME));
    // Sent past the popup, which would not offer the costume, so that the server has to refuse by
    // itself.
    NetworkManager::SendPacket_ItemBuy(costume.shop_id, 1);
    AwaitReply();
    EXPECT_FALSE(Wardrobe::HasLook(*Own(PALADIN), LENT_COSTUME));
    // Reached even if an expectation above fails, because EXPECT, unlike ASSERT, does not leave
    // the test.
    costume.costume_event_type = 0;
}

TEST_F(WardrobeTest, TheAwakenedLookLeadsToTheAwakening) {
    Open(FENCER, [](Account& player) {
        // Takes the awakening and the worn costume from every hero, so that the second look is one
        // that the fencer has yet to earn.
        for (auto& [serial, hero] : Heroes(player)) hero->Awaken = hero->HeroCostume = 0;
    });
    Tap("Look_001");
    Tap("OtherButton");
    Seconds(3);
    // The wardrobe must be gone and not merely covered by the hero's screen.
    EXPECT_FALSE(IsOpen(WARDROBE));
    EXPECT_TRUE(IsShown("ZiVuriScreen_HeroInfo/TabPage2"));
}

TEST_F(WardrobeTest, NobodyWearsTheLooksOfAHeroWhoIsNotThere) {
    GoHome("advanced", [](Account& player) {
        // The serials are gathered first and removed in a second loop, so that nothing is taken
        // out of the container while it is being walked.
        std::vector<int> serials;
        for (auto& [serial, hero] : Heroes(player))
            if (hero->HeroID == FENCER) serials.push_back(serial);
        for (int serial : serials) Heroes(player).Remove(serial);
    });
    // Opened directly with show data made from the kind, since Open would need a hero whom the
    // player owns.
    PopUp(WARDROBE, List{HeroShowData::OfKind(FENCER), false});
    Tap("Look_000");
    EXPECT_TRUE(IsShown("SetButton") && !IsShown("OtherButton"));
    EXPECT_EQ(Text("SetButton"), "Wear");
}

TEST_F(WardrobeTest, TheArrowsGoRoundAllWhoHaveACostume) {
    Open(PALADIN);
    std::set<std::string> names;
    // As many steps as there are heroes in the round. With three of them, the third tap leads back
    // to the first, so each name is seen once and the paladin is chosen again at the end.
    for (size_t i = 0; i < Wardrobe::Carousel().size(); ++i) {
        Tap("NextButton");
        Seconds(1.1f);
        names.insert(Text("Stage/Name"));
    }
    EXPECT_EQ(names.size(), Wardrobe::Carousel().size());
    EXPECT_EQ(CurrentHero::selectHero()->HeroID, PALADIN);
}

TEST_F(WardrobeTest, EachPreviewIsABattleOfItsOwnFromWhichThePlayerComesBack) {
    Open(PALADIN);
    for (int look : {0, 1}) {
        Tap(Format("Look_00{0}", look));
        Tap("PreviewButton");
        Until([&] { return IsShown("SettingButton"); });
        Seconds(6);
        // Asks the hero on the field and not the menu, so a preview that ignored the tapped look
        // would show here.
        EXPECT_EQ(PlayerManager::GetInstance()->GetHeroBySlot(true, 0)->m_sHeroData->HeroCostume, look);
        Tap("Exit_Button");
        Until([&] { return IsShown(WARDROBE + "/PreviewButton"); });
        Seconds(1);
        // Checked within the loop, so that the second preview also starts from menus without a
        // battle left over.
        EXPECT_FALSE(GameManager::GetInstance()) << "the menus think that a battle runs";
    }
}

TEST_F(WardrobeTest, TheShowRoomBeginsAnewForEachHero) {
    GoHome();
    for (int kind : {PALADIN, FENCER}) {
        CurrentHero::Choose(Own(kind));
        SSSceneManager::AddScreen("ZiVuriScreen_ShowRoom");
        Seconds(1);
        Tap("CostumeButton");
        // The caption must belong to the hero chosen in this round. Looks left over from the
        // paladin would show up when the fencer's turn comes.
        EXPECT_EQ(Text("Look_001"), kind == PALADIN ? "Tourney Plate" : "Master of the Ring");
        if (kind == FENCER)
            Tap("Look_001");  // which the player lacks
        else
            Back();
        Seconds(2);
    }
    // Follows from the last round: tapping a look that the fencer lacks leads from the show room
    // to the wardrobe, which takes its place.
    EXPECT_TRUE(IsOpen(WARDROBE));
    EXPECT_FALSE(IsOpen("ZiVuriScreen_ShowRoom"));
}

TEST_F(WardrobeTest, APictureOfTheShowRoomIsSavedOnlyWithLeave) {
    TempFolder folder;
    // Only a path inside the temporary folder. Nothing creates it here, so its existence later
    // proves that something was saved.
    auto gallery = folder / "gallery";
    Device::Now().gallery = gallery;
    GoHome();
    CurrentHero::Choose(Own(PALADIN));
    SSSceneManager::AddScreen("ZiVuriScreen_ShowRoom");
    Seconds(1);
    Tap("ShootButton");
    Capture();
    Seconds(0.5f);

    Device::Now().allowsGallery = false;
    Tap("SaveButton");
    EXPECT_TRUE(IsOpen("OpTypedPopup"));
    EXPECT_FALSE(std::filesystem::exists(gallery));
    // The message has to be closed before the button beneath it can be tapped again.
    Tap("NoButton");
    Seconds(1);
    Device::Now().allowsGallery = true;
    Tap("SaveButton");
    // Counts and clears up in one call. A picture left by the refused attempt would make it three.
    EXPECT_EQ(std::filesystem::remove_all(gallery), 2u);  // the folder and one picture

    Back();
    EXPECT_TRUE(IsShown("ShootButton") && IsShown("NaviButton"));
}

TEST_F(WardrobeTest, TheSearchOfTheBookAsksForAllItsCriteria) {
    LogIn();
    auto found = [](const HeroSearch& search) {
        std::set<int> kinds;
        for (int kind : SummonedHeroIDs())
            if (search.Finds(kind)) kinds.insert(kind);
        return kinds;
    };
    // A search without criteria finds nobody, rather than everybody.
    EXPECT_TRUE(found({}).empty());
    auto leaders = found({.leader = 1}), ofAttack = found({.stat = 1}), healers = found({.effects = {404}});
    EXPECT_FALSE(ofAttack.empty());
    EXPECT_FALSE(ofAttack.contains(FENCER)) << "She leads nobody.";
    EXPECT_LT(ofAttack.size(), leaders.size());
    EXPECT_TRUE(healers.contains(1102));
    EXPECT_FALSE(healers.contains(FENCER));
    // Criteria narrow each other: whoever meets both must also be found by each of them alone.
    for (int kind : found({.leader = 1, .effects = {404}}))
        EXPECT_TRUE(leaders.contains(kind) && healers.contains(kind));
}

TEST_F(WardrobeTest, EachChoiceOfTheSearchAndOfTheFilterFitsSomebody) {
    LogIn("ordinary");
    auto finds = [](const HeroSearch& search) {
        return std::ranges::any_of(SummonedHeroIDs(), [&](int kind) { return search.Finds(kind); });
    };
    // Starts at 1, leaving out the first caption; the statistics below do the same.
    for (int choice = 1; choice < std::ssize(HeroSearch::LeaderCaptions()); ++choice)
        EXPECT_TRUE(finds({.leader = choice})) << "leader " << choice;
    for (int choice = 1; choice < std::ssize(HeroSearch::StatCaptions()); ++choice)
        EXPECT_TRUE(finds({.stat = choice})) << "stat " << choice;
    for (auto& effect : DataMain_SystemEffect::Instance()->GetResEnumerator())
        if (effect.excelData.hero_buff_search_type > 0) {
            EXPECT_TRUE(finds({.effects = {effect.nEffectIndex}})) << effect.excelData.system_effect;
        }

    std::vector<Ptr<HeroData>> kinds;  // as they join, and with the stars that they can get
    // Makes one hero for each number of stars from the row's own up to the maximum. The type is
    // tested in the loop's condition, so rows of another type add nobody.
    for (auto& row : DataHero_HeroBase::Instance()->GetResEnumerator())
        for (int stars = row.excelData.stargrade; row.excelData.type == 1 && stars <= HeroData::MAX_STARS;
             ++stars)
            kinds.push_back(MakeHero(row.excelData.id, stars));
    for (auto [filter, choices] :
         {std::pair(&HeroListFilter::nStar, 6), {&HeroListFilter::nAttr, 5}, {&HeroListFilter::nClass, 5}})
        for (int choice = 0; choice < choices; ++choice) {
            HeroListFilter chosen;
            // Sets a single bit in one field and leaves the others as they start: choice 0 gives
            // 1, choice 3 gives 8. Each choice is thus tried alone.
            chosen.*filter = 1 << choice;
            EXPECT_TRUE(std::ranges::any_of(kinds, [&](auto& hero) { return chosen.Admits(*hero); }))
                << choice;
        }
}

}  // namespace
