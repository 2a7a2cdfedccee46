#include "data/item/ItemID.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Prices.h"
#include "net/requests/shop/Summons.h"
#include "sandbox/item/Grant.h"
#include "state/hero/HeroStore.h"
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
