#include "data/item/ItemID.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "menus/shared/Prices.h"
#include "net/requests/shop/Summons.h"
#include "sandbox/item/Grant.h"
#include "state/hero/HeroStore.h"
#include "state/shop/HeroDrawData.h"
#include "state/shop/ShopStore.h"
#include "tests/menus/LobbyTest.h"

class HeroSummon : public LobbyTest {};

TEST_F(HeroSummon, TenArePaidGrantedAndRevealed) {
    GoHome("advanced", [](Account& player) { Grant(player, _tagITEMID::GEM, 750); });
    int crystals = AmountOwned(_tagITEMID::GEM), heroes = UserData::dHeroDatas->Datas.Count();
    for (const char* button : {"GachaButton", "SlotGachaCard_001", "ManyButton", "YesButton"}) {
        Tap(button);
        Seconds(1.5f);
    }
    EXPECT_TRUE(SSSceneManager::IsSceneActive("ZiVuriScreen_GetHero"));
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - 750);
    EXPECT_EQ(UserData::dHeroDatas->Datas.Count(), heroes + 10);
    ExpectFreshLoginAgrees();
}

TEST_F(HeroSummon, AFreeOneWithoutItsEventIsRefused) {
    GoHome();
    NetworkManager::SendPacket_HeroGacha(SCROLL_DRAW_ID, 1, false, 0, true);
    EXPECT_FALSE(AwaitReply());
    ExpectFreshLoginAgrees();
}

TEST_F(HeroSummon, SpiritsAreConfirmedResetAndSummoned) {
    GoHome();
    auto tap = [this](std::initializer_list<const char*> buttons) {
        for (const char* button : buttons) {
            Tap(button);
            Seconds(1.5f);
        }
    };
    auto choose = [&] {
        UserPrefs::PreSetString(CHOSEN_SPIRITS_KEY, "1401~1102~1202~1402~1101~1103~1201~1204");
        tap({"SlotGachaCard_003"});
        EXPECT_FALSE(IsShown("OneButton"));
        tap({"ChooseButton"});
        Back();
        Seconds(2);
        tap({"ConfirmButton"});
    };
    tap({"GachaButton"});
    choose();
    int crystals = AmountOwned(_tagITEMID::GEM), stones = AmountOwned(_tagITEMID::SPIRIT_STONE);
    tap({"ResetButton", "ConfirmButton"});
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - 100);
    EXPECT_EQ(UserData::sHeroDrawChoiceSpiritGachaData->strHeroIDList, "");
    choose();
    tap({"ManyButton", "YesButton"});
    EXPECT_EQ(AmountOwned(_tagITEMID::SPIRIT_STONE), stones - 1000);
    ExpectFreshLoginAgrees();
}
