/*
 * Changes an account on the server's side by granting, paying, rolling and drawing, and checks
 * both the outcome and what the client makes of it. Records pass through Sent, which writes and
 * reads them as a reply would, before they go into UserData; a fresh login then has to show the
 * same state. Refusals are thrown inside a change and turned into numbers by CodeOf.
 */
#include "data/item/DataItem_Item.h"
#include "data/item/runes/DataItem_Item_Upgrade_SubOp_Ban.h"
#include "engine/base/RecordJson.h"
#include "net/requests/Reply.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "tests/GameTest.h"

using namespace _tagITEMID;

namespace {

class PayAndGrantTest : public GameTest {
protected:
    /// As a reply brings it to the client.
    template <class T>
    static Ptr<T> Sent(const T& record) {
        // The body begins with the two-byte packet number, here 0. It has to be read off first, or
        // the record would be decoded two bytes out of place.
        OutPacket packet(0);
        record.EncodeData(packet);
        InPacket received(packet.Body());
        received.Decode2();
        return Read<T>(received);
    }
    // Gives 0 when the change went through, so a case that is wrongly accepted differs from every
    // refusal expected below. Exceptions other than Refusal pass on and fail the test.
    int CodeOf(const OnAccount& change) {
        try {
            OnServer(change);
            return 0;
        } catch (const Refusal& refusal) {
            return refusal.code;
        }
    }
};

TEST_F(PayAndGrantTest, TheClientAgreesAboutEveryKindOfItem) {
    LogIn("advanced");
    Gains gains;
    OnServer([&](Account& player) {
        for (auto& row : DataItem_Item::Instance()->GetResEnumerator()) {
            int item = row.excelData.index;
            bool isFixedRune = row.excelData.system_efx == "Cash_rune_spec";
            // Items of a set are many and alike, so only those divisible by 41 are tried: 82 is
            // granted, 83 is not. Fixed runes are exempt and all tried.
            bool isOneOfMany = row.excelData.setIndex > 0 && item % 41 != 0 && !isFixedRune;
            bool standsForAnyRune = row.excelData.icon == "RuneStoneAny" && row.excelData.setIndex == 0;
            if (item == GUILD_CONQUEST_POINT || isOneOfMany || standsForAnyRune)
                continue;  // the first comes with the guild's record
            gains += Grant(player, item, item == PLAYEREXP ? 80'000 : 2);
        }
    });
    // Items and heroes reach the client by separate records, and both must be in before the
    // comparison with a fresh login.
    UserData::dInventoryDatas->AddDatas(*Sent(gains.Items()));
    UserData::dHeroDatas->SetDatas(*Sent(gains.heroes), true);
    ExpectFreshLoginAgrees();

    std::vector<Ptr<InventoryData>> costs;
    OnServer([&](Account& player) {
        for (int item : {SILVER, GEM, AP, ARENA_TICKET, LABYRINTH_TICKET})
            costs.push_back(Pay(player, item, 2));
        // The amount is read after the payments above, so these three are paid down to exactly
        // nothing, the edge at which a stack may vanish.
        for (int item : {HONORPOINT, SILVER, GEM}) costs.push_back(Pay(player, item, AmountOf(player, item)));
        costs.push_back(PayFromStack(player, gains.list.Datas.back()->ISN, 1));
    });
    // The client takes the costs in the order in which the server charged them.
    for (auto& cost : costs) UserData::dInventoryDatas->UseData(Sent(*cost));
    ExpectFreshLoginAgrees();
}

TEST_F(PayAndGrantTest, ARefusalChangesNothing) {
    LogIn("new", [](Account& player) { Grant(player, SILVER, 500); });
    int leader = Character(sandbox.account).DefenderHero;
    // A few cases need a word. The price of 1 << 32 would be 0 if it were cut to 32 bits and would
    // then cost nothing. A fourth argument to Pay replaces the usual code, here by 20001. The
    // largest int on top of the 500 silver owned would overflow. One case pays the same hero twice
    // within a single change.
    const std::pair<OnAccount, int> cases[] = {
        {[](Account& p) { Pay(p, SILVER, AmountOf(p, SILVER) + 1); }, Refusal::TOO_LITTLE},
        {[](Account& p) { Pay(p, AP, 1000, 20001); }, 20001},
        {[](Account& p) { Pay(p, SILVER, -1); }, Refusal::INVALID},
        {[](Account& p) { Pay(p, SILVER, int64_t{1} << 32); }, Refusal::TOO_LITTLE},
        {[](Account& p) { Pay(p, GUILD_CONQUEST_POINT, 1); }, Refusal::TOO_LITTLE},
        {[](Account& p) { PayFromStack(p, 77, 1); }, Refusal::INVALID},
        {[](Account& p) { PayFromStack(p, SerialOfStack(SILVER), -5); }, Refusal::INVALID},
        {[=](Account& p) { PayHero(p, leader); }, Refusal::INVALID},
        {[=](Account& p) { PayHero(p, leader + 1), PayHero(p, leader + 1); }, Refusal::INVALID},
        {[](Account& p) { Grant(p, SILVER, -1); }, Refusal::INVALID},
        {[](Account& p) { Grant(p, SILVER, std::numeric_limits<int>::max()); }, Refusal::LIMIT_REACHED},
        {[](Account& p) { NeedRoom(p, 45, 0); }, Refusal::NO_ROOM},
    };
    for (int number = 0; auto& [change, code] : cases) {
        // The gift comes first and succeeds, so a refusal has to take back what the same change
        // has already done. If any gift stayed, the fresh login at the end would disagree.
        auto afterAGift = [&](Account& player) {
            Grant(player, {{GEM, 5}, {31101}, {540012}}), change(player);
        };
        EXPECT_EQ(CodeOf(afterAGift), code) << "case " << number++;
    }
    ExpectFreshLoginAgrees();
}

TEST_F(PayAndGrantTest, AReplyTellsOfARefusalInItsOwnShape) {
    using Bytes = std::vector<uint8_t>;
    // Writes 5 before it may refuse, so the test sees whether a half-written reply is dropped.
    static const auto half = [](Account&, InPacket& request, OutPacket& reply) {
        reply << 5;
        if (request.Decode4()) Refuse(7, {8});
    };
    static const Answer result(PacketProtocol::ECLIENTINTER{31001}, Answer::RESULT, half);
    static const Answer flag(PacketProtocol::ECLIENTINTER{31002}, Answer::FLAG, half);
    auto fields = [&](const Answer& answer, uint8_t refuses) {
        InPacket request(Bytes{refuses, 0, 0, 0});
        // The first two bytes are the packet number and are left out of the comparison.
        Bytes body = answer.To(request, sandbox.account).Body();
        return Bytes(body.begin() + 2, body.end());
    };
    // Numbers are little-endian. RESULT opens with a four-byte code, 0 for success; FLAG opens
    // with one byte, 1 for success, and puts the code after a 0. In both, a refusal carries 7 and
    // 8 and no trace of the 5.
    EXPECT_EQ(fields(result, 0), (Bytes{0, 0, 0, 0, 5, 0, 0, 0}));
    EXPECT_EQ(fields(result, 1), (Bytes{7, 0, 0, 0, 8, 0, 0, 0}));
    EXPECT_EQ(fields(flag, 0), (Bytes{1, 5, 0, 0, 0}));
    EXPECT_EQ(fields(flag, 1), (Bytes{0, 7, 0, 0, 0, 8, 0, 0, 0}));
}

TEST_F(PayAndGrantTest, TicketsComeBackWithTimeUpToTheirMost) {
    LogIn("new", [](Account& player) { Pay(player, AP, 10); });
    int most = MaxAP(sandbox.account);
    PassTime(1000);
    LogInAgain();
    // Ten were paid and 1000 seconds bring back three, one per 300 seconds. The remaining 100
    // seconds are not lost: APGenTime stands at the last full step.
    EXPECT_EQ(Tickets(sandbox.account).AP, most - 7);
    EXPECT_NEAR(Now() - Tickets(sandbox.account).APGenTime, 100, 3);
    // A week would bring about 2000, far more than the 7 that are missing, so this shows the cap.
    PassTime(A_WEEK);
    LogInAgain();
    EXPECT_EQ(Tickets(sandbox.account).AP, most);
}

TEST_F(PayAndGrantTest, RunesHaveTheOptionsThatTheirRarityAndLevelSay) {
    Chance dice(1);
    for (int i = 0; i < 60; ++i) {
        int rarity = i % 5;
        // Sixty rounds meet each of the 30 pairs of set and rarity twice, as 5 and 6 share no
        // factor. Slot 0 leaves the slot to the dice, which is why the next line builds the
        // expected number from the slot the rune got.
        Ptr<RuneData> rune = RollRune(dice, RuneItemID(1 + i % 6, 0, 1, rarity));
        EXPECT_EQ(rune->ItemID, RuneItemID(1 + i % 6, rune->RuneSlot, 1, rarity));
        while (rune->RuneLevel < HIGHEST_RUNE_LEVEL) {
            // Each third level brings the count up to at least level / 3, at most 4. Rarity 1 at
            // level 7 has 2 options; rarity 4 has its 4 from the start.
            EXPECT_EQ(rune->dRuneOptionDatas->Datas.Count(),
                      std::max(rarity, std::min(4, rune->RuneLevel / 3)));
            RaiseRune(dice, *rune);
        }
        auto& banned =
            DataItem_Item_Upgrade_SubOp_Ban::Instance()->GetResource(rune->RuneSlot)->listBanOption;
        // Starts with the banned options and the rune's own sub option, so a failed insert below
        // means banned or doubled.
        std::set<int> taken(banned.begin(), banned.end());
        taken.insert(rune->sRuneSubOptionData->OptionID);
        for (auto& [place, option] : rune->dRuneOptionDatas->Datas)
            EXPECT_TRUE(taken.insert(option->OptionID).second && option->Param > 0) << ToJson(*rune);
        EXPECT_NE(Sent(*rune)->runeMainEffectText, "");  // and the client finds nothing to warn of
    }
}

TEST_F(PayAndGrantTest, ADrawGoesByTheWeights) {
    constexpr int RUNES_OF_THREE_RARITIES = 10002;  // 60, 30 and 10 of a hundred
    std::array<int, 3> drawn{};
    // The last digit of the item is the rarity; at() throws for one above 2. The margins are about
    // three standard deviations, roughly 15 and 9, and the middle rarity follows from the other
    // two.
    for (int i = 0; i < 1000; ++i)
        ++drawn.at(static_cast<size_t>(Draw(sandbox.account, RUNES_OF_THREE_RARITIES).itemID % 10));
    EXPECT_NEAR(drawn[0], 600, 50);
    EXPECT_NEAR(drawn[2], 100, 30);
}

}  // namespace
