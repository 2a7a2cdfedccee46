/*
 * Checks what bought cards, deliveries and boosters give over time. Products are bought by
 * request, and the days then pass by moving the clock and logging in again, with the deliveries
 * counted in the server's mailbox. The list of buffs is read beside it, so that a perk which has
 * run out must vanish from the list and stop paying. The last test fights a battle and compares
 * the gains of a hero and of the purse with the result.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "data/stage/DataStage_StageBase.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Prices.h"
#include "menus/shop/BuffList.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/item/ItemUse.h"
#include "net/requests/shop/ShopRequests.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/item/Grant.h"
#include "sandbox/world/Now.h"
#include "state/account/MailData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/stage/BattleResultData.h"
#include "tests/battle/flow/BattleTest.h"
#include "tests/menus/LobbyTest.h"
#include "util/item/HeldItems.h"

namespace {

class Perks : public LobbyTest {
protected:
    /// And opens it, if it is a package.
    void Subscribe(int product) {
        NetworkManager::SendPacket_ItemBuy(product, 1);
        ASSERT_TRUE(AwaitReply());
        // The number and kind of popups after a purchase vary, so each round answers one, with yes
        // where that is offered and by going back otherwise, until the top scene is
        // ZiVuriScreen02. Six rounds are the limit.
        for (int popups = 0; popups < 6; ++popups) {
            Seconds(2);
            if (SSSceneManager::GetTopSceneName() == "ZiVuriScreen02") return;
            IsShown("YesButton") ? Tap("YesButton") : Back();
        }
    }
    // Events are left out, so that the expected lists hold only what comes from other sources. The
    // order is kept, and the tests compare it too.
    static std::vector<int> Listed() {
        std::vector<int> kinds;
        for (auto& buff : ListBuffs())
            if (buff.source != ListedBuff::EVENT) kinds.push_back(buff.record->nType);
        return kinds;
    }
    /// How many deliveries it brings: of that item, or of any.
    int64_t NextDay(int itemID = 0) {
        // The mailbox is emptied before the day passes and read after the login, so the count
        // holds nothing older. Each call moves the clock on by a day, and two calls in one test
        // look at two different days.
        OnServer([](Account& player) { Mails(player).clear(); });
        PassTime(A_DAY);
        LogInAgain();
        int64_t count = 0;
        OnServer([&](Account& player) {
            count = std::ranges::count_if(Mails(player), [=](auto& mail) {
                return mail->Context == "Your daily delivery" && (itemID == 0 || mail->ItemID == itemID);
            });
        });
        return count;
    }
};

TEST_F(Perks, ADeliveryPaysSevenSharesAndLeavesTheList) {
    constexpr int SILVER_CARAVAN = 728520, SHARE = 30'000;
    GoHome();
    int silver = AmountOwned(_tagITEMID::SILVER);
    Subscribe(SILVER_CARAVAN);
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), silver + SHARE);
    Push("BuffButton");
    EXPECT_EQ(Text("Buff_001/Name"), "Silver Caravan");

    constexpr int ANOTHER = 906000, ONE_DELIVERY_AT_A_TIME = 99203;
    // The item is granted on the server, so a new login comes before the client looks it up in its
    // inventory.
    OnServer([](Account& player) { Grant(player, ANOTHER); });
    LogInAgain();
    NetworkManager::SendPacket_ItemUse(UserData::dInventoryDatas->GetDataByItemID(ANOTHER));
    EXPECT_FALSE(AwaitReply());
    EXPECT_EQ(Text("OpTypedPopup/Text"), ResManagerMessage::GetMsg(ONE_DELIVERY_AT_A_TIME));
    // A refused item must not be used up.
    EXPECT_EQ(AmountOwned(ANOTHER), 1);
    SSSceneManager::CloseAllPopUp();
    ExpectFreshLoginAgrees();
    // The purchase itself has paid the first share. Six more follow by mail, with the record
    // counting 6, 5, 4, 3, 2, 1 before each, which makes seven.
    for (int left = 6; left > 0; --left) {
        EXPECT_EQ(ListBuffs().at(1).record->nValue4, left);
        EXPECT_EQ(NextDay(_tagITEMID::SILVER), 1);
    }
    EXPECT_EQ(Listed(), std::vector{999});
    EXPECT_EQ(NextDay(_tagITEMID::SILVER), 0);
    ExpectFreshLoginAgrees();
}

TEST_F(Perks, CardsPayDailyAndLeaveTheOpenListWhenTheyRunOut) {
    constexpr int WANDERERS_MONTH = 1151, PATRONS_SEAL = 728512, TOME = 728501;
    GoHome();
    for (int product : {WANDERERS_MONTH, PATRONS_SEAL, TOME}) Subscribe(product);
    EXPECT_EQ(Listed(), (std::vector{999, 997, 900413, 900410, 900500}));
    EXPECT_EQ(NetworkManager::GetPlayerMaxAP(100), 150);
    ExpectFreshLoginAgrees();
    EXPECT_EQ(NextDay(_tagITEMID::AP), 1);
    EXPECT_EQ(NextDay(_tagITEMID::SILVER), 1);

    SSSceneManager::CloseAllPopUp();
    PopUp("ZiVuriPopup_BuffEvent");
    EXPECT_EQ(Text("Buff_001/Name") + Text("Buff_002/Name"), "Deep BreathWanderer's Month");
    // The popup stays open while the 31 days pass, so its entries must go without its being opened
    // again.
    PassTime(31 * A_DAY);
    Seconds(2);
    EXPECT_FALSE(IsShown("Buff_001"));
    SSSceneManager::CloseAllPopUp();
    NetworkManager::Open_ShopList(_tagSHOPTYPE::PACKAGE);  // which offers them anew
    Seconds(2);
    EXPECT_EQ(Listed(), std::vector{999});
    EXPECT_EQ(NextDay(_tagITEMID::AP) + NextDay(_tagITEMID::SILVER), 0);
}

/// Who buys them in the evening and comes a little later each day also gets the last share.
TEST_F(Perks, EachCardPaysThirtyTimesAtAnyHour) {
    constexpr int CARDS[] = {1150, 1151, 1152, 728511, 728512, 728513}, SHARES = 30;
    GoHome("ordinary", [](Account& player) { Grant(player, _tagITEMID::GEM, 5000); });
    for (int card : CARDS) Subscribe(card);
    // With the extra minute each login comes later in the day than the last, 30 minutes later by
    // day 30. Days 1 to 30 must bring six mails, one for each card, and days 31 and 32 none.
    for (int day = 1; day <= SHARES + 2; ++day) {
        PassTime(60);
        EXPECT_EQ(NextDay(), day <= SHARES ? std::ssize(CARDS) : 0) << "day " << day;
    }
}

using BoostedBattle = BattleTest;

TEST_F(BoostedBattle, GivesAsMuchMoreAsTheResultSays) {
    constexpr int STAGE = 100101, BOOK = 900600, TOME = 900605;
    int hsn = 0;
    LogIn("advanced", [](Account& player) {
        for (int booster : {BOOK, TOME, SILVER_BOOSTER_ITEM}) Grant(player, booster);
    });
    Ptr<DeckData> deck = Deck(STAGE);
    OnServer([&](Account& player) { hsn = GrantHero(player, 1104)->HSN; });
    // The client learns of the hero by this login, and only then is the hero put into the deck and
    // the experience read.
    LogInAgain();
    deck->aSlotHero[2].nSlotHSN = hsn;
    int silver = AmountOwned(_tagITEMID::SILVER), exp = UserData::dHeroDatas->GetData(hsn)->Exp;
    Edit<DataStage_StageBase>(STAGE).excelData.reward_id = 6;  // fairies: all silver is the monsters'
    Enter(STAGE, deck);
    PlayToEnd();
    // With no reward the comparison of experience below would be 0 with 0 and prove nothing.
    ASSERT_GT(result->nGetMonsterRewardExp, 0);
    EXPECT_EQ(NetworkManager::GetExpBoosterRatio(), 2.5f);
    // Whole numbers are multiplied before they are divided, so a half is dropped only at the end:
    // 101 gives 505 / 2 = 252. Silver gains half as much again, so 100 becomes 150.
    EXPECT_EQ(UserData::dHeroDatas->GetData(hsn)->Exp - exp, result->nGetMonsterRewardExp * 5 / 2);
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER) - silver, result->nGetMonsterRewardSilver * 3 / 2);
}

}  // namespace
