/*
 * Checks the rules for items a player holds: tickets that grow back, runes written as text, items
 * that expire, limits of the stores, and popups for gains. Ticket and rune rules are fed plain
 * values, while the others first fill the shared player state and then read the answers or the
 * question on screen.
 */
#include "state/item/RewardShowData.h"
#include "tests/state/BelongingsTest.h"
#include "util/item/GetItemPopups.h"
#include "util/item/HeldItems.h"
#include "util/item/RuneText.h"
#include "util/item/StorageLimits.h"
#include "util/item/Tickets.h"

namespace {

using namespace UtilFunction;

// The generation time moves on by whole periods only: 250 passed at 100 each gives two tickets and
// carries 50. At the limit of 10 the remainder is still carried, but a count already above it
// stays and the clock starts anew. A period of 0 changes nothing, and a time in the future is set
// to now.
TEST(Tickets, ComeBackOneInEachPeriod) {
    struct Case {
        int count, passed, period, countAfter, carried;
    };
    const Case cases[] = {
        {3, 250, 100, 5, 50}, {3, 99, 100, 3, 99}, {9, 950, 100, 10, 50}, {12, 250, 100, 12, 0},
        {-9, 100, 100, 0, 0}, {3, 250, 0, 3, 250}, {3, -500, 100, 3, 0},
    };
    // Taken by value, because the call changes the count in place.
    for (Case c : cases) {
        int genTime = 5000 - c.passed;
        RegenerateTickets(c.count, genTime, 10, c.period, 5000);
        EXPECT_EQ(std::pair(c.count, 5000 - genTime), std::pair(c.countAfter, c.carried)) << c.passed;
    }
}

TEST_F(BelongingsTest, ARuneSurvivesItsLineOfText) {
    const std::string head = "7|102|3|12|2|100|15|40|0|0|3|5|-6", line = head + "|1|4|7|8|2|5|9|0";
    // The 13 numbers of the head are required; groups of four follow, at most two of them. An
    // incomplete group and a third one are dropped without an error.
    const std::pair<std::string, std::string> cases[] = {
        {line, line},
        {head, head},
        {head + "|1|4|7|8|2|5", head + "|1|4|7|8"},
        {line + "|3|6|1|1", line},
    };
    for (auto& [given, kept] : cases) {
        RuneData rune;
        EXPECT_TRUE(ReadParseRuneData(rune, given));
        EXPECT_EQ(WriteParseRuneData(rune), kept);
    }
    // Nothing, one number too few, a letter, and a number too big for 32 bits. The rune must stay
    // untouched after a refusal.
    for (std::string bad : {std::string(), head.substr(2), head + "|x", "99999999999|" + head}) {
        RuneData rune;
        EXPECT_FALSE(ReadParseRuneData(rune, bad)) << bad;
        EXPECT_EQ(rune.ISN, 0);
    }
}

TEST_F(BelongingsTest, ItemsWorkWhileTheyLast) {
    for (int item : {900413, 900500, 900600, 900604}) {
        Give(item, 1);
        UserData::dInventoryDatas->GetData(item)->ExpireTime = MONDAY + 1;
    }
    Schedule(2, {110});
    EXPECT_FLOAT_EQ(NetworkManager::GetExpBoosterRatio(), 1.8f);
    EXPECT_EQ(NetworkManager::GetPlayerMaxAP(50), 80);
    EXPECT_EQ(NetworkManager::GetPlayerMaxAP(0), 0);
    EXPECT_TRUE(NetworkManager::isMonthlyItem());
    // The very second of expiry already counts as expired. What remains of the ratio is the
    // event's 1.1.
    SetNow(MONDAY + 1);
    EXPECT_FLOAT_EQ(NetworkManager::GetExpBoosterRatio(), 1.1f);
    EXPECT_EQ(NetworkManager::GetPlayerMaxAP(50), 50);
    EXPECT_FALSE(NetworkManager::isMonthlyItem());

    Give(900550, 1);
    for (int day = 0; day < 2; ++day) NetworkManager::CheckSplitItemCount();
    EXPECT_EQ(Held(900550), 0);
}

TEST_F(BelongingsTest, FullStoresSaySo) {
    Texts({{"21320", "runes {0}/{1}"}, {"21812", "gems {0}/{1}"}});
    Tune({{"c_rune_slot_max", 2}, {"c_rune_gems_slot_max", 5}, {"c_unit_slot_max", 3}});
    UserData::dInventoryDatas->SetData(Stack(Rune(1, 1)));
    Give(GEM_STONE, 4);
    Own(Hero(1));
    UserData::sCharacterData->HeroInventorySlotLimitCount = 3;
    EXPECT_FALSE(CheckMaxRuneInventory(0, 1, 1));
    EXPECT_FALSE(CheckMaxRuneAmplifyInventory(0, 1, 1));
    EXPECT_FALSE(CheckMaxHeroInventory(KNIGHT_CARD, 9, 2));
    EXPECT_FALSE(CheckMaxHeroInventory(POTION, 9, 9));
    EXPECT_EQ(Question(), "");

    // The product of these two is 2 to the power of 32, which would wrap to 0 in 32 bits and seem
    // to fit.
    EXPECT_TRUE(CheckMaxRuneInventory(0, 1 << 16, 1 << 16));
    EXPECT_EQ(Question(), "runes 1/2");
    Answer(false);
    EXPECT_TRUE(CheckMaxRuneAmplifyInventory(0, 1, 2));
    EXPECT_EQ(Question(), "gems 4/5");
    Answer(false);
    EXPECT_TRUE(CheckMaxHeroInventory(KNIGHT_CARD, 0, 3));
    EXPECT_EQ(Question(), "20441");

    Tune({{"c_unit_slot_start", 50},
          {"c_unit_slot_extend_price", 200},
          {"c_unit_slot_extend_max_price", 5000}});
    // Five slots beyond the 50 at the start cost 5 * 200; fifty would cost 10000 and are held at
    // 5000.
    for (auto [slots, price] : {std::pair{40, 0}, {55, 1000}, {100, 5000}})
        EXPECT_EQ(HeroSlotPrice(slots), price);
}

TEST_F(BelongingsTest, GainsAreShownOneAfterTheOther) {
    Scene("ZiVuriPopup_GetRune");
    auto hero = Own(Hero(7));
    auto gains = New<ListInventoryDatas>();
    gains->Datas = {Stack(POTION, 1), HeroEntry(*hero, 1)};
    auto seeBoth = [&] {
        for (int item : {POTION, KNIGHT_CARD}) {
            ASSERT_TRUE(IsOpen("ZiVuriPopup_GetRune"));
            auto shown = m_given["ZiVuriPopup_GetRune"].As<List>()[0].As<Ptr<RewardShowData>>();
            EXPECT_EQ(shown->sInventoryData->ItemID, item);
            EXPECT_EQ(shown->sHeroData == hero, item == KNIGHT_CARD);
            Close("ZiVuriPopup_GetRune");
        }
        EXPECT_FALSE(IsOpen("ZiVuriPopup_GetRune"));
    };
    size_t leftInTheEnd = 0;
    // With a callback the list is handed over whole after the last popup; without one, as below,
    // it ends up empty.
    DrawGetItems(gains, [&](auto& list) { leftInTheEnd = list->Datas.size(); });
    seeBoth();
    EXPECT_EQ(leftInTheEnd, 2u);
    DrawGetItems(gains);
    seeBoth();
    EXPECT_TRUE(gains->Datas.empty());
}

}  // namespace
