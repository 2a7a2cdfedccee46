/*
 * Plays the growth of heroes through the client's screens: feeding, skills, promotion, awakening,
 * training, latent abilities, mixing and selling. A test fills an account on the server side
 * first, then opens a screen, taps its cards and buttons, and compares the texts shown with the
 * client's stored data. The serials of the heroes it adds are kept in order, and the helpers
 * address a hero by his place in that order. Expected silver and stats are worked out before the
 * action, because the heroes used up are gone afterwards. Many tests end by checking that a fresh
 * login agrees with what the client believes.
 */
#include <set>

#include "battle/field/PlayerBase.h"
#include "battle/field/PlayerManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "data/main/DataMain_PlayerLv.h"
#include "engine/base/Format.h"
#include "engine/screen/controls/Button.h"
#include "framework/scenes/SSController.h"
#include "menus/heroes/growth/mix/MixRecipes.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/Tuning.h"
#include "net/chat/NetworkChatManager.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/hero/HeroPromotion.h"
#include "net/requests/hero/HeroRoster.h"
#include "sandbox/account/Character.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Chance.h"
#include "sandbox/quest/Quests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/ScreenChoices.h"
#include "state/account/SessionChoices.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroStore.h"
#include "state/social/UserChatData.h"
#include "tests/menus/adventure/AdventureTest.h"
#include "util/hero/Feeding.h"
#include "util/hero/InstantHero.h"
#include "util/hero/SkillLevels.h"

namespace {

class GrowthTest : public AdventureTest {
protected:
    static constexpr int PUPIL = 1303, TEACHER = 1105, PALADIN = 1401, EXP_FAIRY = 8001,
                         CHOOSING_FAIRY = 8022;

    GrowthTest() { pace = 0.7f; }

    /// At home with the defenders, and with the heroes that `prepare` adds. The first of those is the current
    /// one.
    void Begin(const OnAccount& prepare) {
        // The account is trimmed before `prepare` runs, so the heroes that it adds are not the
        // ones thrown out.
        GoHome("advanced", [&](Account& player) {
            constexpr int DEFENDERS = 4;
            HeroMap kept;
            // Who stays depends on the order of the map: the first four are kept and the rest are
            // dropped.
            for (auto& [serial, hero] : Heroes(player))
                if (kept.Count() < DEFENDERS) kept.Set(serial, hero);
            Heroes(player) = kept;
            prepare(player);
        });
        // `prepare` has to add at least one hero, since front() of an empty vector is undefined.
        CurrentHero::Choose(UserData::dHeroDatas->GetData(added.front()));
    }
    // Grants a hero, sets his level and notes his serial, so that his place is the number of
    // heroes noted before him. The reference lets the caller go on to lock, awaken or otherwise
    // change him in the account.
    HeroData& Add(Account& player, int kind, int stars = 0, int level = 1) {
        HeroData& hero = *GrantHero(player, kind, stars);
        SetLevel(hero, level);
        added.push_back(hero.HSN);
        return hero;
    }
    void Enter(const std::string& screen, const Value& data = {}) {
        SSSceneManager::AddScreen(screen, data);
        Seconds(1);
    }
    /// Taps the card of the hero that was added at that place.
    void Pick(size_t place) {
        // The list is looked up in whatever scene is on top, so the screen or popup that offers
        // the hero must be in front by now.
        auto list = SSSceneManager::GetController(SSSceneManager::GetTopSceneName())
                        ->GetObject()
                        .FindIn<HeroItemList>();
        auto hero = list->Find(added.at(place));
        // A fatal assertion in a helper leaves only the helper. The test itself goes on, and its
        // later checks may fail as a consequence.
        ASSERT_TRUE(hero) << place << " is not offered";
        // The card is named after its position in the list, not after the serial: position 7 is
        // HeroItem_007. It is looked up for each tap because the position may change.
        Push(Format("{0}/HeroItem_{1:D3}", SSSceneManager::GetTopSceneName(), hero->slotSeqNo));
    }
    // Confirmations can follow one another, so this goes on until none is shown. It does nothing
    // if there is none.
    void AgreeToAll() {
        while (IsShown("YesButton")) Push("YesButton");
    }
    /// The home screen has offers for who has got a star or has awakened.
    void DismissNotices() {
        // Waits before each count, so that a notice that opens only after another has closed is
        // caught too. It ends after two seconds that leave no popup behind.
        for (Seconds(2); SSSceneManager::GetPopUpCount() > 0; Seconds(2)) SSSceneManager::CloseAllPopUp();
    }
    /// What the page of the current hero's abilities says, without the share of its bonuses.
    std::vector<std::string> NumbersShown() {
        std::vector<std::string> numbers;
        for (auto row :
             {"Health", "Attack", "Defence", "Speed", "Critical", "CritDamage", "Accuracy", "Resistance"}) {
            std::string text = Text(Format("TabPage0/{0}/Value", row));
            // Cuts at the first space or percent sign: "1,234 +56" gives "1,234" and "15%" gives
            // "15". A text with neither is kept whole, as find_first_of then returns npos.
            numbers.push_back(text.substr(0, text.find_first_of(" %")));
        }
        return numbers;
    }
    /// Takes that hero into a battle, behind one who has no leader's skill, and comes home.
    std::vector<std::string> NumbersInBattle(size_t place, size_t leader) {
        OpenStartOf(100104);
        DismissNotices();
        for (int slot = 0; slot < 4; slot++) Tap(Format("MyTeam/SlotHeroSmall_{0}", slot));
        // The leader is picked first. A leader's skill of his could raise the numbers in battle,
        // and they would no longer compare with those of the page.
        Pick(leader);
        Pick(place);
        UserData::m_bSaveIngameAuto = true;
        Push("StartButton");
        AgreeToAll();
        Until([&] { return IsShown("SettingButton"); }, 30);
        // Stays empty if the hero is not found among the player's units, so a comparison with the
        // eight numbers of the page then fails.
        std::vector<std::string> numbers;
        for (auto& unit : PlayerManager::GetAllUnit()) {
            if (!unit->m_bPlayerTeam || unit->m_nHSN != added[place]) continue;
            const InstantHero& hero = *unit->m_sInstantHero;
            // The order has to be that of the rows in NumbersShown, from health to resistance,
            // because the two lists are compared element by element. The format groups thousands
            // as the page does, so 12345 becomes "12,345".
            for (int number :
                 {hero.GetMaxHP(false, false), hero.GetAtk(), hero.GetDef(), hero.GetTurnSpeed(),
                  hero.GetCriticalRate(), hero.GetCriticalDamage(), hero.GetAccuracy(), hero.GetResistance()})
                numbers.push_back(Format("{0:#,0}", number));
        }
        GoOnUntil([&] { return IsShown("Exits/HomeButton"); });
        TapWhenReady("Exits/HomeButton");
        Until([&] { return IsShown("HeroButton"); });
        DismissNotices();
        return numbers;
    }
    // Looks the hero up anew at each call, so it shows the state after the latest reply. The
    // result is empty once he has been used up or is in storage, and the tests rely on that. A
    // place beyond the heroes added throws.
    Ptr<HeroData> Hero(size_t place = 0) { return UserData::dHeroDatas->GetData(added.at(place)); }
    bool IsOn(std::string_view button) { return Get<Button>(button)->IsInteractable(); }

    // Serials in the order of adding; the index is the "place" that the helpers take. The test
    // framework makes a new fixture for each test, so the places start from 0 again.
    std::vector<int> added;
};

TEST_F(GrowthTest, FeedingStopsAtTheHighestLevelAndThenLeavesTheScreen) {
    Begin([&](Account& player) {
        // One star allows level 20, so at 19 a single fairy is enough and the second has nothing
        // left to give.
        Add(player, PUPIL, 1, 19);
        for (int i = 0; i < 2; ++i) Add(player, EXP_FAIRY);
    });
    Enter("ZiVuriScreen_HeroLevel");
    // The price is taken for one fairy only, and before the feeding, while Hero(1) still exists to
    // be priced.
    int silver = Silver() - SilverOfFeeding(*Hero(1));
    Pick(1);
    EXPECT_EQ(Text("Exp/Text"), "Lv.20 MAX");
    // The gain shown ends at the top of the gauge: it is what the pupil still lacks, not what the
    // fairy is worth.
    EXPECT_NE(Text("Gain").find(Format("+{0:#,0}", Hero()->GetMaxExp() - Hero()->Exp)), std::string::npos);
    Pick(2);  // it would be wasted
    Push("LevelHeroButton", 5);
    EXPECT_EQ(Hero()->Level, 20);
    EXPECT_FALSE(Hero(1));
    EXPECT_TRUE(Hero(2));
    EXPECT_EQ(Silver(), silver);
    // Nothing here goes back, so the screen must have closed by itself on reaching the highest
    // level.
    EXPECT_FALSE(SSSceneManager::IsSceneActive("ZiVuriScreen_HeroLevel"));
    ExpectFreshLoginAgrees();
}

TEST_F(GrowthTest, ABeginnerIsAskedBeforeHisOwnTeamIsFedAndNotAboutOthers) {
    GoHome("new", [&](Account& player) {
        // Begin is not used here, since it would cut down the very team that matters. The
        // beginner's own heroes take the first places and the granted teacher comes after them.
        for (auto& [serial, hero] : Heroes(player)) added.push_back(serial);
        Add(player, TEACHER);
        Grant(player, _tagITEMID::SILVER, 100'000);
    });
    // The recruit's place follows from a new account that starts with five heroes, at places 0 to
    // 4. If that number changed, RECRUIT would point at somebody else.
    constexpr size_t COMRADE = 1, RECRUIT = 5;
    CurrentHero::Choose(Hero());
    Enter("ZiVuriScreen_HeroLevel");
    Pick(RECRUIT);
    // No question is answered here, so the recruit can only be gone afterwards if none was asked.
    Push("LevelHeroButton", 5);
    EXPECT_FALSE(Hero(RECRUIT));
    Pick(COMRADE);
    Push("LevelHeroButton");
    Push("OpTypedPopup/NoButton");
    EXPECT_TRUE(Hero(COMRADE));
}

TEST_F(GrowthTest, AGreatSuccessTakesTheGaugeBeyondWhatWasPromised) {
    Begin([&](Account& player) {
        Add(player, PUPIL);
        Add(player, EXP_FAIRY);
    });
    Enter("ZiVuriScreen_HeroLevel");
    Pick(1);
    int promised = std::stoi(Text("Level/After"));
    // Throws away rolls until a Chance made from the dice's state wins at 10 percent, so that the
    // feeding below meets its great success. Anything that rolls these dice between here and the
    // tap would spoil that.
    OnServer([](Account& player) {
        while (!Chance(Dice(player).state).Percent(10)) Dice(player).Below(2);
    });
    Tap("LevelHeroButton");
    Until([&] { return IsShown("BigSuccess"); });
    // When the great success appears, the gauge has only reached the promised level; the surplus
    // comes after it. Hence the wait for that very moment instead of a fixed pause.
    EXPECT_EQ(Text("Exp/Text"), Format("Lv.{0}", promised));
    Back();  // not while it rises
    Seconds(5);
    EXPECT_GT(Hero()->Level, promised);
    EXPECT_EQ(std::stoi(Text("Level/Before")), Hero()->Level);
}

TEST_F(GrowthTest, FeedingGoesOnAfterARefusalAndForgetsTheLastVisit) {
    Begin([&](Account& player) {
        for (int i = 0; i < 3; ++i) Add(player, PUPIL);
    });
    Enter("ZiVuriScreen_HeroLevel");
    Pick(1);
    // The lock is set on the server behind the client's back, so the client still sends the
    // request and gets a refusal.
    OnServer([&](Account& player) { OwnHero(player, added[1]).Lock = 1; });
    Push("LevelHeroButton");
    Push("OkButton");
    Pick(1);
    EXPECT_FALSE(IsOn("LevelHeroButton"));

    Pick(2);
    Back();
    Seconds(1);
    // The hero picked on the last visit is now the one to be fed. A choice that outlived the visit
    // would offer him to himself and leave the button on.
    CurrentHero::Choose(Hero(2));
    Enter("ZiVuriScreen_HeroLevel");
    EXPECT_FALSE(IsOn("LevelHeroButton"));
}

TEST_F(GrowthTest, AChosenSkillRisesAndTheOtherModeTakesNoMoreTeachersThanThereAreLevels) {
    Begin([&](Account& player) {
        HeroData& pupil = Add(player, PUPIL);
        // A skill's ID goes up by one with each level, so adding the levels left brings it to its
        // highest. Taking 3 off the second skill then leaves that one alone with room, for exactly
        // three levels.
        for (int& skill : pupil.SkillID) skill += SkillLevelsLeft(pupil, skill);
        pupil.SkillID[1] -= 3;
        Add(player, CHOOSING_FAIRY);
        for (int i = 0; i < 4; ++i) Add(player, PUPIL);
        // The pupil added last, at place 5, is made to be away on a mission.
        OwnHero(player, added.back()).RequestMissionStatus = 1;
    });
    int skill = Hero()->SkillID[1], silver = Silver();
    ScreenChoices::nSkillUpType = 1;
    Enter("ZiVuriScreen_HeroSkill");
    EXPECT_FALSE(IsOn("LevelHeroButton"));
    // The first skill is at its highest already, so it is not offered as a choice.
    EXPECT_FALSE(IsShown("Skill_0/Card"));
    for (auto button : {"Skill_1/Card", "LevelHeroButton", "YesButton"}) Push(button);
    Seconds(2);
    Push("CloseButton");
    EXPECT_EQ(Hero()->SkillID[1], skill + 1);
    Back();
    Seconds(1);

    ScreenChoices::nSkillUpType = 0;
    Enter("ZiVuriScreen_HeroSkill");
    Pick(5);
    EXPECT_EQ(Text("UIToastMsg"), ResManagerMessage::GetMsg(21518)) << "who is away is listed, and says so";
    // Two levels are left after the fairy's one, so the third pick is not taken and the hero at
    // place 4 survives.
    for (size_t teacher : {2, 3, 4}) Pick(teacher);
    Push("LevelHeroButton", 4);
    // The skill began three below its top level of 5, at 2. The fairy made it 3, and two teachers
    // bring it to 5.
    EXPECT_EQ(Text("Skill_000/Before") + Text("Skill_000/After"), "Lv.3Lv.5");
    Push("CloseButton", 2);
    EXPECT_EQ(Hero()->SkillID[1], skill + 3);
    EXPECT_TRUE(Hero(4));
    // Three levels are paid for in all: one in the first mode and two in the second.
    EXPECT_EQ(Silver(), silver - 3 * SilverOfSkillLevel(PUPIL));
    EXPECT_FALSE(SSSceneManager::IsSceneActive("ZiVuriScreen_HeroSkill"));
    ExpectFreshLoginAgrees();
}

TEST_F(GrowthTest, SkillLinesAreThoseOfTheLevelsBetween) {
    LogIn();
    constexpr int SKILL = 140112;
    std::string line = GetSimpleSkillUpDesc(2, SKILL);
    EXPECT_EQ(line, "Damage +5%");
    // From level 1 to 3 come the lines of levels 2 and 3, which read the same for this skill. From
    // 3 to 3 there is no level between, hence the empty text below.
    EXPECT_EQ(GetSkillUpDesc(1, 3, SKILL), line + "\n" + line);
    EXPECT_EQ(GetSkillUpDesc(3, 3, SKILL), "");
    // An unknown skill gives a text that names the error instead of failing.
    EXPECT_NE(GetSkillUpDesc(1, 2, 999990).find("Error Table"), std::string::npos);
}

TEST_F(GrowthTest, OnlyFullSlotsArePromotedAndFillingSparesWhatIsWorthKeeping) {
    Begin([&](Account& player) {
        // Three heroes of three stars are needed for this one, and the six teachers of three stars
        // include three worth keeping: one locked, one awakened and one above level 1. Filling
        // must take those at places 6 to 8.
        Add(player, PUPIL, 3, 40);
        // This one would need two others of two stars, but only the teacher at place 5 fits. His
        // slots stay unfilled, so he is not promoted and that teacher is spared.
        Add(player, PUPIL, 2, 30);
        Add(player, TEACHER, 3).Lock = 1;
        Add(player, TEACHER, 3).Awaken = 1;
        Add(player, TEACHER, 3, 2);
        Add(player, TEACHER, 2);
        for (int i = 0; i < 3; ++i) Add(player, TEACHER, 3);
    });
    // Only the promotion from three stars is paid for.
    int silver = Silver() - SilverOfPromotion(3);
    Enter("ZiVuriScreen_Hero_Grade",
          List{Value(List{New<HeroShowData>(Hero(0)), New<HeroShowData>(Hero(1))})});
    EXPECT_FALSE(IsOn("GradeUpButton"));
    Push("AutoAllButton", 2);
    for (auto button : {"GradeUpButton", "OkButton", "YesButton"}) Push(button);
    Back();  // not while it is presented
    Seconds(3);
    Push("AfterButton");
    EXPECT_EQ(Hero(0)->StarGrade, 4);
    // Promotion starts the level again from 1.
    EXPECT_EQ(Hero(0)->Level, 1);
    EXPECT_EQ(Hero(1)->StarGrade, 2);
    for (size_t place = 2; place < added.size(); ++place)
        EXPECT_EQ(static_cast<bool>(Hero(place)), place < 6) << place;
    EXPECT_EQ(Silver(), silver);
    EXPECT_FALSE(SSSceneManager::IsSceneActive("ZiVuriScreen_Hero_Grade"));
    ExpectFreshLoginAgrees();
}

TEST_F(GrowthTest, WhoIsLockedInHisDetailsIsNoLongerChosen) {
    Begin([&](Account& player) {
        Add(player, PUPIL, 2, 30);
        for (int i = 0; i < 2; ++i) Add(player, PUPIL, 2);
    });
    auto lock = [&](size_t place) {
        std::string screen = SSSceneManager::GetTopSceneName();
        auto list = SSSceneManager::GetController(screen)->GetObject().FindIn<HeroItemList>();
        // Holding the card, unlike tapping it, opens the details, where the lock is. The check at
        // the end makes sure that the same screen is in front again, since Pick depends on the top
        // scene.
        Hold(Format("{0}/HeroItem_{1:D3}", screen, list->Find(added.at(place))->slotSeqNo), 1);
        for (auto button : {"ZiVuriPopup_HeroInfo_Detail01/LockButton", "CloseButton"}) Push(button);
        EXPECT_EQ(SSSceneManager::GetTopSceneName(), screen);
    };
    Enter("ZiVuriScreen_HeroSkill");
    Pick(1);
    EXPECT_TRUE(IsOn("LevelHeroButton"));
    lock(1);
    EXPECT_FALSE(IsOn("LevelHeroButton"));
    Back();
    // Unlocks him again, so that he can be picked for the promotion below.
    ToggleHeroLock(added[1]);
    Seconds(1);

    Enter("ZiVuriScreen_Hero_Grade");
    for (size_t place : {1, 2}) Pick(place);
    EXPECT_TRUE(IsOn("GradeUpButton"));
    lock(1);
    EXPECT_FALSE(IsOn("GradeUpButton"));
    Back();
    Seconds(1);

    Enter("ZiVuriScreen_HeroList");
    Push("SellButton");
    Pick(2);
    EXPECT_TRUE(Text("Sell_Panel").starts_with("1/"));
    lock(2);
    EXPECT_TRUE(Text("Sell_Panel").starts_with("0/"));

    // Both were left locked by the steps above, so one toggle each frees them for the sale.
    for (int hsn : {added[1], added[2]}) ToggleHeroLock(hsn), Seconds(1);
    for (size_t place : {1, 2}) Pick(place);
    auto lockInSale = [&] {
        // The entry hero_00 is the hero picked first, at place 1. He is locked from within the
        // sale's own popup, so confirming it sells only the one at place 2.
        PushAll({"SellButton", "hero_00", "ZiVuriPopup_HeroInfo_Detail01/LockButton", "CloseButton"});
    };
    lockInSale();
    PushAll({"ZiVuriPopup_HeroSale/OkButton"});
    EXPECT_TRUE(UserData::dHeroDatas->GetData(added[1]));
    EXPECT_FALSE(UserData::dHeroDatas->GetData(added[2]));
}

TEST_F(GrowthTest, TheServerRefusesAPromotionThatIsNotPaidInFull) {
    Begin([&](Account& player) {
        Add(player, PUPIL, 2, 30);
        for (int stars : {2, 2, 3}) Add(player, TEACHER, stars);
    });
    // Two different heroes of two stars, other than the one promoted, would be right. The lists
    // break this in turn: one too few, the same one twice, one of three stars, the promoted hero
    // himself, and one too many.
    for (auto& materials : std::vector<std::vector<int>>{{added[1]},
                                                         {added[1], added[1]},
                                                         {added[1], added[3]},
                                                         {added[1], added[0]},
                                                         {added[1], added[2], added[3]}}) {
        NetworkManager::SendPacket_HeroGradeUp({added[0]}, materials);
        EXPECT_FALSE(AwaitReply());
        SSSceneManager::CloseAllPopUp();
    }
    ExpectFreshLoginAgrees();
}

TEST_F(GrowthTest, ComposedMaterialsAwakenAHeroWhoThenHasTheNumbersShown) {
    constexpr int ESSENCE = 600013, HEART = 600023;
    Begin([&](Account& player) {
        Add(player, PUPIL);
        // Leaves a single HEART, which is too few to awaken the hero, so the button stays off
        // until more are composed.
        Pay(player, HEART, AmountOf(player, HEART) - 1);
        Grant(player, ESSENCE, 20);
    });
    int essences = AmountOwned(ESSENCE), health = InstantHero(*Hero()).GetBasicHP();
    Enter("ZiVuriScreen_HeroInfo");
    Push("AwakenTab");
    EXPECT_FALSE(IsOn("AwakenButton"));
    for (auto button : {"ResourceButton", "Material_008"}) Push(button);
    EXPECT_FALSE(IsOn("ComposeButton"));  // there is nothing larger
    for (auto button :
         {"Material_007", "PlusButton", "ComposeButton", "ZiVuriPopup_GetRune/CloseButton", "CloseButton"})
        Push(button, 1.5f);
    // PlusButton raised the number to compose from one to two, hence twice the ratio.
    EXPECT_EQ(AmountOwned(ESSENCE), essences - 2 * Tuning("c_awake_material_ratio_fragment"));

    // Read before awakening, because the tab no longer offers it afterwards.
    std::string promised = Text("TabPage2/Health/After");
    Push("AwakenButton", 0.5f);
    // Going back during the presentation must have no effect, as the result popup is still
    // expected below.
    Back();
    Seconds(1.5f);
    Push("ZiVuriPopup_HeroInfo_AwakenResult/CloseButton");
    EXPECT_GT(InstantHero(*Hero()).GetBasicHP(), health);
    EXPECT_EQ(Format("{0:#,0}", InstantHero(*Hero()).GetBasicHP()), promised);
    EXPECT_EQ(AmountOwned(HEART), 0);
    EXPECT_FALSE(IsShown("AwakenButton"));
    ExpectFreshLoginAgrees();
}

TEST_F(GrowthTest, ATraineeStaysUntilTheTimeIsOverAndComesBackWiser) {
    Begin([&](Account& player) { Add(player, PUPIL); });
    // What training costs and yields depends on the player's level, not on the hero's.
    auto& trainer = RowOf<DataMain_PlayerLv>(UserData::sCharacterData->GetPlayerLevel())->excelData;
    int energy = AmountOwned(_tagITEMID::AP);
    PopUp("ZiVuriPopup_HeroTrainning");
    Seconds(1);
    Pick(0);
    Push("InButton");
    // The caption names the level that he will come back with; it is compared with his real level
    // at the end.
    std::string promised = Text("Place_000/Caption");
    Push("StartButton");
    EXPECT_NE(Text("OpTypedPopup/Message").find("8 h"), std::string::npos);
    for (auto button : {"YesButton", "Place_000/Hero"}) Push(button);
    // While the time runs he can be selected but not taken out.
    EXPECT_FALSE(IsOn("OutButton"));
    EXPECT_EQ(AmountOwned(_tagITEMID::AP), energy - trainer.TrainerAP);

    PassTime(Tuning("c_training_time"));
    Seconds(1);
    for (auto button : {"Place_000/Hero", "OutButton"}) Push(button);
    ASSERT_TRUE(Hero());
    EXPECT_EQ(Hero()->Exp, trainer.TrainerEXP);
    EXPECT_EQ(Format("Lv.{0}", Hero()->Level), promised);
    EXPECT_EQ(UserData::dHeroBookDatas->GetData(PUPIL)->HighLevel, Hero()->Level) << "collections go by it";
}

TEST_F(GrowthTest, LatentAbilitiesOpenInTurnAndAResetGivesBackWhatTheyCost) {
    constexpr int SEAL = 600007;
    Begin([&](Account& player) {
        Add(player, PALADIN, 6).Awaken = 1;
        Add(player, TEACHER, 4, 30);  // whom the quests of heroes' levels count
        Add(player, TEACHER, 5);
        Grant(player, SEAL, 50);
        Count(player, _tagQUESTCATEGORY::EXPLORE_CLEAR_TOTAL, 100);
    });
    // Taken before the first ability opens, as these are the values that the reset must bring
    // back.
    int seals = AmountOwned(SEAL), health = InstantHero(*Hero()).GetMaxHP(false, false);
    Enter("ZiVuriScreen_HeroLatent");
    auto open = [&](int place) {
        Push(Format("Ability_{0}/Button", place));
        Push("OpenButton", 3);
    };
    open(0);
    EXPECT_EQ(InstantHero(*Hero()).GetMaxHP(false, false), health + 600);
    open(1);
    Push("Ability_2/Button");
    // The third ability also wants a hero as material, so it cannot be opened until one is chosen.
    EXPECT_FALSE(IsOn("OpenButton"));
    Push("SubInfo/Material");
    EXPECT_FALSE(IsShown("HeroItem_001"));  // more stars will not do
    Pick(1);
    Push("OpenButton");
    Push("YesButton", 3);
    EXPECT_FALSE(Hero(1));
    open(3);
    Push("Ability_4/Button");
    EXPECT_EQ(Text("Progress/Text"), "0/20");  // what was won before does not count
    EXPECT_TRUE(IsShown("ShortcutButton"));

    for (auto button : {"ResetButton", "YesButton"}) Push(button, 3);
    Push("CloseButton");
    EXPECT_EQ(AmountOwned(SEAL), seals);
    EXPECT_EQ(InstantHero(*Hero()).GetMaxHP(false, false), health);
    // The reset returned the seals but not the hero that was used up, so the third ability now
    // opens without asking for another.
    for (int place : {0, 1, 2}) open(place);  // the third asks for no second hero
    EXPECT_EQ(Hero()->dLatentAbilityDatas->Datas.Count(), 3);
    ExpectFreshLoginAgrees();
}

TEST_F(GrowthTest, TheLastLatentAbilityReplacesASkillAtItsLevelUntilTheReset) {
    constexpr int CROWN = 301, CROWN_SKILL = 723010;
    Begin([&](Account& player) {
        HeroData& hero = Add(player, PALADIN, 6);
        hero.Awaken = 1;
        // Two levels above his own skill's first, to see that the levels carry over to the skill
        // that replaces it.
        hero.SkillID[3] += 2;
        // An earlier ability is put straight into the account, which saves opening the others in
        // turn before the last one is requested.
        auto earlier = New<HeroLatentAbilityData>();
        earlier->nLatentAbilityID = 105;
        hero.dLatentAbilityDatas->Datas.Set(105, earlier);
    });
    int own = Hero()->SkillID[3];
    NetworkManager::SendPacket_HeroLatentAbility(added[0], CROWN, 0);
    ASSERT_TRUE(AwaitReply());
    // The ID is the new skill's first plus the same two levels. After the reset the old ID must
    // return with its levels, so `own` includes them.
    EXPECT_EQ(Hero()->SkillID[3], CROWN_SKILL + 2);
    NetworkManager::SendPacket_HeroLatentAbilityReset(added[0]);
    Until([&] { return Hero()->SkillID[3] == own; });
}

TEST_F(GrowthTest, AMixTakesEachHeroOnceAndUnlocksOnRequest) {
    constexpr int MADE = 1202, TWICE = 1205;
    Begin([&](Account& player) {
        for (int kind : {1201, 1204, TWICE, TWICE}) Add(player, kind, 5, 60).Awaken = 1;
        OwnHero(player, added[3]).Lock = 1;
    });
    int had = UserData::dHeroDatas->GetDatasByHeroID(MADE)->Datas.Count();
    // Four heroes go into the mix, and the locked one is not counted.
    EXPECT_EQ(HeroMix::CountReady(MADE, 1), 3) << "One of the twins is locked.";
    ScreenChoices::m_SelectHeroMixGroup = MADE;
    Enter("ZiVuriScreen_HeroMix");
    Push("TopMixButton");
    for (int offer = 0; offer < 3; ++offer) Push(Format("Offer_{0:D3}/Hero", offer));
    EXPECT_FALSE(IsOn("Recipe/MixButton"));
    // The locked twin is touched twice: the first time asks to unlock him, and only the second
    // puts him in his place.
    for (auto button : {"Offer_003/Hero", "YesButton", "Offer_003/Hero"}) Push(button);
    EXPECT_TRUE(IsOn("Recipe/MixButton")) << "The second twin has the place beside the first.";
    ToggleHeroLock(added[0]);  // as its details can, over the popup
    Seconds(0.7f);
    EXPECT_FALSE(IsOn("Recipe/MixButton"));
    ToggleHeroLock(added[0]);
    Seconds(0.7f);
    // Locking him emptied his place, and unlocking does not fill it again, so he has to be chosen
    // once more.
    for (auto button : {"Offer_000/Hero", "Recipe/MixButton", "YesButton"}) Push(button);
    for (size_t place = 0; place < added.size(); ++place) EXPECT_FALSE(Hero(place));
    EXPECT_EQ(UserData::dHeroDatas->GetDatasByHeroID(MADE)->Datas.Count(), had + 1);
    EXPECT_TRUE(SSSceneManager::IsSceneActive("ZiVuriScreen_GetHero"));
    ExpectFreshLoginAgrees();
}

TEST_F(GrowthTest, OneHeroGoesTheWholeWayAndFightsWithTheNumbersShown) {
    constexpr int TOURNEY_PLATE = 722001, FIRST_MATERIAL = 600001, LAST_MATERIAL = 600025;
    constexpr size_t HERO = 0, FAIRY = 1, TWIN = 2, COMPANION = 3;
    Begin([&](Account& player) {
        HeroData& hero = Add(player, PALADIN, 5, 59);
        // One point short of the next level, so that a single fairy is enough to reach the
        // highest.
        hero.Exp = hero.GetMaxExp() - 1;
        // Exchanges runes with the defender, so that the page and the battle both have to reckon
        // with runes.
        std::swap(hero.dRuneDatas, OwnHero(player, Character(player).DefenderHero).dRuneDatas);
        Add(player, EXP_FAIRY);
        Add(player, PALADIN);
        Add(player, TEACHER, 4);
        // These five pay for the promotion from five stars. The companion has only four, so the
        // automatic filling leaves him for the battle.
        for (int i = 0; i < 5; ++i) Add(player, TEACHER, 5);
        Grant(player, _tagITEMID::SILVER, 5'000'000);
        for (int item = FIRST_MATERIAL; item <= LAST_MATERIAL; ++item)
            if (FindRowOf<DataItem_Item>(item)) Grant(player, item, 200);
    });
    auto openList = [&] {
        for (auto button : {"HeroButton", "HeroListButton"}) Push(button, 1);
    };
    auto goHome = [&] {
        // Goes back at most four times, so that a screen that will not close fails the test
        // instead of hanging it.
        for (int i = 0; i < 4 && !IsShown("HeroButton"); ++i) Back(), Seconds(1);
        DismissNotices();
    };
    openList();
    Pick(HERO);
    auto atFirst = NumbersShown();

    Push("LevelButton");
    Pick(FAIRY);
    Push("LevelHeroButton", 7);
    // Fatal, like the other checks between the stages, because the next stage needs the state
    // reached here.
    ASSERT_TRUE(Hero()->isMaxLevel());

    auto skills = Hero()->SkillID;
    for (auto button : {"SkillTab", "SkillUpButton"}) Push(button, 1);
    Pick(TWIN);
    Push("LevelHeroButton");
    AgreeToAll();
    Seconds(4);
    Push("CloseButton", 2);
    Back();
    Seconds(1);
    // Which skill the twin raises is not fixed, so the whole set is compared.
    ASSERT_NE(Hero()->SkillID, skills);

    for (auto button : {"AbilityTab", "GradeButton", "AutoAllButton", "GradeUpButton", "OkButton"})
        Push(button, 2);
    AgreeToAll();
    TapWhenReady("AfterButton");
    Seconds(2);
    ASSERT_EQ(Hero()->StarGrade, 6);

    for (auto button : {"AwakenTab", "AwakenButton", "ZiVuriPopup_HeroInfo_AwakenResult/CloseButton"})
        Push(button, 3);
    ASSERT_EQ(Hero()->Awaken, 1);

    for (auto button : {"LatentButton", "Ability_0/Button", "OpenButton"}) Push(button, 3);
    ASSERT_EQ(Hero()->dLatentAbilityDatas->Datas.Count(), 1);
    for (int i = 0; i < 2 && IsOpen("ZiVuriScreen_HeroLatent"); ++i) Back(), Seconds(1);

    for (auto button : {"CostumeButton", "Look_002", "SetButton"}) Push(button, 1);
    ASSERT_EQ(Hero()->HeroCostume, TOURNEY_PLATE);
    goHome();

    for (auto button : {"HeroButton", "TrainingButton"}) Push(button, 1);
    Pick(HERO);
    for (auto button : {"InButton", "StartButton", "YesButton"}) Push(button);
    PassTime(Tuning("c_training_time"));
    Seconds(1);
    for (auto button : {"Place_000/Hero", "OutButton", "CloseButton"}) Push(button);
    ASSERT_TRUE(Hero());
    EXPECT_GT(Hero()->Level, 1);

    for (auto button : {"HeroButton", "HeroStorageButton"}) Push(button, 1);
    auto move = [&](const std::string& side) {
        auto card = Get<HeroItemList>(side)->Find(added[HERO]);
        ASSERT_TRUE(card) << side;
        Push(Format("{0}/HeroItem_{1:D3}", side, card->slotSeqNo));
        Push(side + "/MoveButton", 1);
    };
    move("Ranks");
    // A stored hero leaves the client's collection of heroes, so the lookup finds nothing until he
    // is moved back.
    EXPECT_FALSE(Hero());
    move("Storage");
    Push("CloseButton");
    ASSERT_TRUE(Hero());

    openList();
    Pick(HERO);
    Push("AbilityTab");
    auto shown = NumbersShown();
    EXPECT_NE(shown, atFirst);
    goHome();
    // The real point of the journey: the page and the battle must arrive at the same numbers after
    // levels, stars, awakening, a latent ability, a costume and runes.
    EXPECT_EQ(NumbersInBattle(HERO, COMPANION), shown);

    int silver = Silver();
    openList();
    Push("SellButton");
    Pick(HERO);
    for (auto button : {"SellButton", "OkButton"}) Push(button, 1);
    AgreeToAll();
    EXPECT_FALSE(Hero());
    EXPECT_GT(Silver(), silver);
    ExpectFreshLoginAgrees();
}

TEST_F(GrowthTest, NoRequestUsesUpAHeroWhoIsLockedDefendsOrIsAway) {
    Begin([&](Account& player) {
        Add(player, PUPIL);
        // One star at level 20 is ready for promotion with one more hero of one star, which the
        // last kind of request relies on.
        Add(player, PUPIL, 1, 20);
        for (int i = 0; i < 4; ++i) Add(player, PUPIL, 1);
    });
    using namespace NetworkManager;
    const std::function<void(int)> uses[] = {
        [&](int hsn) { SendPacket_SellHero({hsn}); },
        [&](int hsn) {
            SendPacket_LevelUpHero(added[0], {New<HeroShowData>(UserData::dHeroDatas->GetData(hsn))}, false);
        },
        [&](int hsn) {
            SendPacket_HeroSkillLevelUp(added[0], {New<HeroShowData>(UserData::dHeroDatas->GetData(hsn))});
        },
        [&](int hsn) { SendPacket_HeroGradeUp({added[1]}, {hsn}); }};
    // Each kind of request gets a hero of its own, from place 2 on, because the final round uses
    // him up.
    for (size_t place = 2; auto& use : uses) {
        int hsn = added[place++];
        enum { LOCKED, AWAY, DEFENDING, FREE };
        // FREE has to come last. It shows that the request was otherwise valid, so the refusals
        // before it were due to the state alone.
        for (int state : {LOCKED, AWAY, DEFENDING, FREE}) {
            OnServer([&](Account& player) {
                OwnHero(player, hsn).Lock = state == LOCKED;
                OwnHero(player, hsn).RequestMissionStatus = state == AWAY;
                // The defence goes back to the first hero in the other rounds; otherwise a hero
                // who defended would still be refused when he should be free.
                Character(player).DefenderHero = state == DEFENDING ? hsn : added[0];
            });
            use(hsn);
            // The reply is not checked, since both refusals and a success are expected. The hero's
            // presence decides.
            AwaitReply();
            SSSceneManager::CloseAllPopUp();
            Seconds(1);
            // The message gives the index of the request and the state, which tells the sixteen
            // rounds apart.
            ASSERT_EQ(!UserData::dHeroDatas->GetData(hsn), state == FREE) << &use - uses << ", " << state;
        }
    }
}

TEST_F(GrowthTest, SixthStarsArePaidOnceOverACutLineAndAnnouncedThoughSkipped) {
    Begin([&](Account& player) {
        for (int i = 0; i < 2; ++i) Add(player, PUPIL, 5, 60);
        // Five teachers for each of the two promotions.
        for (int i = 0; i < 10; ++i) Add(player, TEACHER, 5);
        Grant(player, _tagITEMID::SILVER, 2 * SilverOfPromotion(5));
    });
    int silver = Silver() - 2 * SilverOfPromotion(5);
    Enter("ZiVuriScreen_Hero_Grade",
          List{Value(List{New<HeroShowData>(Hero(0)), New<HeroShowData>(Hero(1))})});
    for (auto button : {"AutoAllButton", "GradeUpButton", "OkButton"}) Push(button, 2);
    // Replies are held back before the confirmation and the line is cut afterwards, so the request
    // can reach the server while its answer is lost. The client has to recover without paying a
    // second time.
    line.toClient.isHeld = true;
    AgreeToAll();
    line.Cut();
    line.toClient.isHeld = false;
    // After the cut either a question or the presentation may come first, so both are accepted.
    Until([&] { return IsShown("YesButton") || IsShown("SkipButton"); }, 60);
    Seconds(1);
    AgreeToAll();
    log.clear();  // the busy indicator has given up before
    Until([&] { return IsShown("SkipButton"); });
    Push("SkipButton");
    TapWhenReady("AfterButton");
    Seconds(1);
    // Both began at five stars, so 12 means that each has gained one.
    EXPECT_EQ(Hero(0)->StarGrade + Hero(1)->StarGrade, 12);
    EXPECT_EQ(Silver(), silver);
    // A set of serials, so the order of the messages does not matter; skipping the presentation
    // must not keep either hero from being announced.
    std::set<int> announced;
    for (auto& said : NetworkChatManager::GetInstance()->listChatMsg)
        if (said->eChatType == _tagChatType::HeroGrade && said->nParam1 == PUPIL)
            announced.insert(said->nParam3);
    EXPECT_EQ(announced, (std::set{added[0], added[1]}));
    ExpectFreshLoginAgrees();
}

}  // namespace
