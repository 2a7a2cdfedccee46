/*
 * Plays one account from its first start to the arena and a guild, acting by taps and reading the
 * client's stores to check what came of them. Go carries nearly all of it: for each path it waits
 * in Reach until a touch would land there, taps, and waits for the reply. The steps share one
 * account and build on each other, so their order in the test matters. Between them Restart
 * compares the client with a fresh login and begins again.
 */
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/input/Touch.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "state/account/SessionChoices.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "tests/menus/tutorial/FirstWalk.h"
#include "tests/tours/ScreenCheck.h"
#include "util/stage/StageQueries.h"

namespace {

/// The child of the first walk plays on. It has only what the game gives it, and does all by taps.
class OneLife : public FirstWalk {
protected:
    static constexpr char HOME[] = "ZiVuriLobbyMenu/HomeButton";

    /// Plays on until that can be tapped, and no popup follows.
    void Reach(std::string_view path) {
        // A popup may open just after the path is first in reach, so it is looked at again 0.6
        // seconds later. If it is covered by then, the wait starts over.
        do {
            PlayUntil([&] { return IsInReach(path); });
            Seconds(0.6f);
        } while (!IsInReach(path));
    }

    /// Taps each as soon as it can be reached, and waits for what follows.
    void Go(std::initializer_list<std::string_view> paths) {
        for (auto path : paths) {
            Reach(path);
            Tap(path);
            Seconds(0.6f);
            AwaitReply();
        }
    }

    /// Ends the game where it stands, and comes back to the home screen.
    void Restart() {
        // Replies still under way must arrive first, or the comparison with a fresh login could
        // differ merely because an answer is late.
        AwaitReply();
        ExpectFreshLoginAgrees();
        Begin();
        UserData::m_bSaveIngameAuto = true;
    }

    /// One after the other, each at the first try.
    void WinStages(std::string_view area, int first, int last) {
        Go({"AdventureButton", area, "EnterButton"});
        for (int stage = first; stage <= last; ++stage) {
            Go({"StartButton"});
            Reach("WorldButton");
            // Throws because an ASSERT would leave only this helper, and the later steps would go
            // on without the stage they build on.
            if (!UtilFunction::IsStageCleared(stage))
                throw std::runtime_error(Format("Stage {0} is too hard for a beginner.", stage));
            // Stages 100103 to 100110 are eight battles with seven taps on NextButton; after the
            // last one the result stays open.
            if (stage < last) Go({"NextButton"});
        }
    }

    void TakeTheWelcomeGifts() {
        constexpr int WELCOME_CRYSTALS = 300;
        int crystals = AmountOwned(_tagITEMID::GEM);
        // The same path three times: each tap has its reply before the next search, which then
        // takes whatever gift stands first.
        Go({"MailButton", "Gift_000/TakeButton", "Gift_000/TakeButton", "Gift_000/TakeButton"});
        EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals + WELCOME_CRYSTALS);
    }

    void SummonAHeroAndFeedItToBorin() {
        constexpr char SCROLL_SUMMON[] = "SlotGachaCard_001";
        size_t heroes = UserData::dHeroDatas->Datas.Count();
        int newest = 0, exp = Borin().Exp;
        Go({"GachaButton", SCROLL_SUMMON, "OneButton", "YesButton", "ZiVuriScreen_GetHeroList/ExitButton",
            HOME});
        EXPECT_EQ(UserData::dHeroDatas->Datas.Count(), heroes + 1);
        // The highest serial is taken for the summoned hero.
        for (auto& [serial, hero] : UserData::dHeroDatas->Datas) newest = std::max(newest, serial);

        Go({"HeroButton", "HeroListButton"});
        Pick(Borin().HSN);
        Go({"LevelButton"});
        Pick(newest);
        Go({"LevelHeroButton"});
        // Once the fed hero is gone from the store, the reply has been applied and Borin's Exp can
        // be compared.
        PlayUntil([=] { return !UserData::dHeroDatas->GetData(newest); });
        EXPECT_GT(Borin().Exp, exp);
    }

    void EnhanceBorinsRune() {
        Go({"HeroButton", "HeroListButton"});
        Pick(Borin().HSN);
        Go({"RuneTab", "Ring/Slot1", "UpgradeButton", "ZiVuriPopup_Rune_Level/UpgradeButton"});
        Seconds(4);
        EXPECT_EQ(Borin().dRuneDatas->GetData(1)->RuneLevel, 1);
    }

    void BuySilverAndClaimTheDailyQuests() {
        constexpr int PRICE = 20, PURSE = 20'000;
        int crystals = AmountOwned(_tagITEMID::GEM), silver = AmountOwned(_tagITEMID::SILVER);
        Go({"ShopButton", "SilverTab", "Offer_000/BuyButton", "ZiVuriPopup_ItemBuy/BuyButton", HOME});
        EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - PRICE);
        EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), silver + PURSE);
        Go({"QuestButton", "RecieveAllButton"});
        // Compared with the silver after the purchase, so only what the quests add can make it
        // pass.
        EXPECT_GT(AmountOwned(_tagITEMID::SILVER), silver + PURSE);
    }

    void FightInTheArena() {
        Go({"AdventureButton", "Arena", "Opponent_2", "StartButton"});
        Reach("BattleStartButton");
        if (IsShown("AutoBattleButton/Check")) Go({"AutoBattleButton"});
        Go({"BattleStartButton"});
        Reach("Opponent_1");
        // A win and a defeat are equally good here; what counts is that exactly one attack was
        // recorded.
        EXPECT_EQ(UserData::sArenaData->nAttackSuccessCount + UserData::sArenaData->nAttackFailCount, 1);
    }

    void JoinTheGuildThatInvites() {
        Go({"GuildButton", "FindButton", "PendingTab", "ItemCard_001/AcceptButton"});
        Reach("DonateButton");
    }

private:
    static HeroData& Borin() { return *UserData::dHeroDatas->GetDataByHeroID(BORIN); }

    /// Taps that hero's card in the list of the topmost screen.
    void Pick(int serial) {
        Seconds(1);
        std::string top = SSSceneManager::GetTopSceneName();
        Ref<HeroItemList> list = Get<HeroItemList>(top);
        ASSERT_TRUE(list && list->Find(serial)) << top << " does not offer the hero.";
        // The card's name holds its place in the list with three digits: place 7 gives
        // HeroItem_007.
        Go({Format("{0}/HeroItem_{1:D3}", top, list->Find(serial)->slotSeqNo)});
    }

    bool IsInReach(std::string_view path) {
        Ref<Object> object = Find(path);
        if (!object || SSSceneManager::CheckSceneWaitKey()) return false;
        // Asks what a touch at the object's centre would hit, then climbs from there through the
        // parents. A label inside a button still counts as the button, while a popup on top leads
        // up another branch and gives false.
        Ref<Graphic> hit = Touch::Find(PixelsOf(*object).Center());
        for (Ref<Object> above = hit ? &hit->GetObject() : nullptr; above; above = above->Parent())
            if (above == object) return true;
        return false;
    }
};

TEST_F(OneLife, LeadsFromTheTermsToTheArenaAndAGuild) {
    constexpr int THIRD_STAGE = 100103, DRAGONS_LAIR = 100110, AMBERWOOD = 100201, OPENS_THE_ARENA = 100207;
    constexpr int NIGHT = 24 * 3600;
    Begin();
    UserData::m_bSaveIngameAuto = true;
    PlayUntil([] { return TutorialGate::IsTutorialComplete(FAREWELL); });
    ExpectAllWasLearnt();
    Restart();
    WinStages("Area_1", THIRD_STAGE, DRAGONS_LAIR);
    Restart();
    TakeTheWelcomeGifts();
    SummonAHeroAndFeedItToBorin();
    Restart();
    EnhanceBorinsRune();
    Restart();
    BuySilverAndClaimTheDailyQuests();
    Restart();
    JoinTheGuildThatInvites();
    Restart();
    // The arena is entered only after this second area, whose seven stages end with 100207.
    WinStages("Area_2", AMBERWOOD, OPENS_THE_ARENA);
    Restart();
    FightInTheArena();
    ExpectFreshLoginAgrees();

    PassTime(NIGHT);
    Begin();
    Go({"GuildButton"});
    Reach("DonateButton");
    EXPECT_EQ(UserData::sGuildData->GuildName, "Greenmantle");
    ExpectFreshLoginAgrees();
}

}  // namespace
