#include "battle/field/PlayerBase.h"
#include "battle/field/PlayerManager.h"
#include "net/requests/item/RuneUpgrade.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "state/hero/HeroStore.h"
#include "tests/battle/flow/BattleTest.h"
#include "util/hero/InstantHero.h"

namespace {

constexpr int FIRST_STAGE = 100101, HASTE = 4, SPEED = 5700;

/// The first hero wears four runes of Haste that add no speed of their own, but for 10 on the first.
class RunesInBattleTest : public BattleTest {
protected:
    void Begin(int gem) {
        LogIn("advanced", [&](Account& player) {
            HeroData& hero = *Heroes(player).begin()->second;
            hsn = hero.HSN;
            hero.dRuneDatas = New<RuneDatas>();
            for (int slot : {1, 3, 4, 5}) {
                auto rune = RollRune(Dice(player), RuneItemID(6, slot, HASTE, 0));
                while (slot == 1 && rune->RuneLevel < 12) RaiseRune(Dice(player), *rune);
                rune->ISN = 9'000 + slot;
                rune->sRuneSubOptionData = New<RuneOptionData>();
                for (auto& [place, option] : rune->dRuneOptionDatas->Datas) {
                    option->OptionID = place == 1 ? SPEED : 5000 + place * 100;
                    option->Param = 10;
                }
                hero.dRuneDatas->SetData(rune);
            }
            Grant(player, gem);
        });
    }

    int hsn = 0;
};

TEST_F(RunesInBattleTest, AnOptionAGemAndASetGiveWhatTheyPromise) {
    constexpr int AMPLIFIES_SPEED = 3150407;
    Begin(AMPLIFIES_SPEED);
    NetworkManager::SendPacket_HeroRuneAmplify(hsn, 1, AMPLIFIES_SPEED, 1);
    ASSERT_TRUE(AwaitReply());
    auto hero = UserData::dHeroDatas->GetData(hsn);
    int amplified = hero->dRuneDatas->GetData(1)->dRuneOptionDatas->GetData(1)->AmplifyValue;
    ASSERT_GT(amplified, 0);

    auto bare = CopyDeep(hero);
    bare->dRuneDatas = New<RuneDatas>();
    bare->FindBaseData();
    InstantHero inMenus(*hero);
    EXPECT_NEAR(inMenus.GetTurnSpeed(), (InstantHero(*bare).GetTurnSpeed() + 10 + amplified) * 1.25, 1);

    ExpectFreshLoginAgrees();
    Enter(FIRST_STAGE, Deck(FIRST_STAGE, 1));
    auto unit = std::ranges::find(All().m_lPlayers, hsn, [](auto& one) { return one->m_nHSN; });
    ASSERT_NE(unit, All().m_lPlayers.end());
    EXPECT_EQ((*unit)->m_sInstantHero->GetTurnSpeed(), inMenus.GetTurnSpeed());
}

}  // namespace
