/*
 * Plays hand-built labyrinth replies to the client and checks what they leave in UserData, what
 * the lobby is told and which popup, toast or screen follows. The fixture starts its tests inside
 * the labyrinth, with hero FALLEN at zero health and one talisman, so the replies have something
 * to change. Announcements gather in m_announced until Told takes them, and the stores keep what
 * earlier replies wrote, so the order of replies within a test matters.
 */
#include "net/requests/labyrinth/LabyrinthRequests.h"

#include "net/wire/PacketProtocol.h"
#include "state/ValueData.h"
#include "state/account/AccountStore.h"
#include "state/account/TicketData.h"
#include "state/account/UserInfo.h"
#include "state/hero/HeroShowData.h"
#include "state/item/InventoryData.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthTalismanData.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"
#include "tests/net/requests/RepliesTest.h"
#include "util/labyrinth/SeenTalismans.h"

namespace {

using namespace NetworkManager;
using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

class LabyrinthReplies : public RepliesTest {
protected:
    static constexpr int PASS = 99999, FALLEN = 1001;
    static constexpr const char* HEALING = "ZiVuriScreen_Labyrinth_Heal_Result";

    LabyrinthReplies() {
        EmptyScenes({"ZiVuriScreen_Labyrinth_Lobby", HEALING, "ZiVuriPopup_Labyrinth_Remove_Debuff_Result"});
        Enter();
    }
    void Enter(int serial = 11) {
        Reply(IC_Labylinth_Enter, 0, LabyrinthData(), 0, Fields(1, FALLEN, FALLEN, serial, 0, 0), 0,
              Fields(1, 30, 30, 31), InventoryData());
        // Entering may announce something itself; dropping it here lets Told report just what a
        // test's own replies cause.
        m_announced.clear();
    }
    /// What the lobby has heard since the last call; -1 for nothing.
    int Told() {
        auto heard = std::exchange(m_announced, {});
        EXPECT_LE(heard.size(), 1u);
        return heard.empty() ? -1 : heard[0].result;
    }
    void Complete(int kind, const Bytes& rest) {
        Reply(IC_Labylinth_Complete, 0, kind, LabyrinthData(), rest);
    }
};

TEST_F(LabyrinthReplies, EachKindOfTileHasItsOwnReply) {
    Bytes tile = Fields(7, 2, 0, 0, 0, 0), floor = Fields(1, 7, tile), talisman = Fields(10, 11);
    struct {
        int kind;
        Bytes rest;
        // Matches kind except in two rows: a kind 3 body that starts with 0 is told as 2, and the
        // unknown kind 99 is told as nothing, -1.
        int told;
        const char* toast = "";
    } const cases[] = {
        {1, {}, 1},
        {2, Fields(PASS), 2},
        {2, Fields(0, tile, talisman), 2},
        {3, Fields(0, PASS), 2},
        {3, Fields(1, floor, 1, talisman), 3},
        {4, Fields(PASS), 4},
        {4, Fields(1, tile, talisman, InventoryData()), 4},
        {5, Fields(PASS), 5},
        {5, Fields(1, 0), 5, "40353"},
        {6, Fields(1, 0), 6, "40354"},
        {7, Fields(0, 0), 7},
        {8, Fields(77), 8},
        {9, Fields(1, floor, 0), 9},
        {99, {}, -1},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.kind);
        Complete(c.kind, c.rest);
        EXPECT_EQ(Told(), c.told);
        EXPECT_EQ(Toast(), c.toast);
    }
    EXPECT_TRUE(UserData::dLabyrinthTileDatas->GetData(7) && UserData::dLabyrinthTalismanDatas->GetData(10));
}

TEST_F(LabyrinthReplies, TheLobbyGoesOnWhenTheTreasureWasSeen) {
    InventoryData find;
    find.ISN = 1;
    Complete(7, Fields(1, find, 0));
    // The lobby waits while the popup with the find is open; the same kind with no find, in the
    // table above, is told at once.
    EXPECT_EQ(Told(), -1);
    Close("ZiVuriPopup_GetRune");
    EXPECT_EQ(Told(), 7);
}

TEST_F(LabyrinthReplies, SkillsCoolDownAlsoAfterALookOutAndAHealing) {
    auto skill = New<LabyrinthUseHeroSkillData>();
    skill->nSkillID = 5;
    skill->nRemainTurn = 3;
    auto hero = [] { return UserData::dMyLabyrinthUseHeroData->GetData(FALLEN); };
    hero()->dLabyrinthHeroSkillDatas->SetData(skill);
    Enter();
    Complete(5, Fields(1, 1, Fields(FALLEN, FALLEN, 11, 70, 0)));
    EXPECT_EQ(hero()->nRemainHP, 70);
    EXPECT_EQ(hero()->dLabyrinthHeroSkillDatas->Datas.Count(), 1);
    // Same hero id but serial 12 in place of 11: the skill turns belong to the serial, so they are
    // dropped here, while the two replies with serial 11 kept them.
    Enter(12);
    EXPECT_EQ(hero()->dLabyrinthHeroSkillDatas->Datas.Count(), 0) << "another hero of that kind";
}

TEST_F(LabyrinthReplies, HealingShowsFromWhereTheHealthRose) {
    UserData::dMyLabyrinthUseHeroData->GetData(FALLEN)->nRemainHP = 20;
    Complete(5, Fields(1, 2, Fields(FALLEN, FALLEN, 11, 70, 0), Fields(1002, 1002, 12, 100, 0)));
    EXPECT_EQ(Given(HEALING, 0).As<Ptr<LabyrinthUseHeroDatas>>()->Datas.Count(), 2);
    // One entry, keyed by serial 11 with the old health 20. Hero 1002 was not held before, so it
    // has no starting value, and it is not added to the store either.
    EXPECT_EQ(Fields(Given(HEALING, 1).As<Ptr<ValueDatas>>()), Fields(1, 11, 11, 20));
    EXPECT_EQ(Fields(*UserData::dMyLabyrinthUseHeroData), Fields(1, FALLEN, FALLEN, 11, 70, 0));
}

TEST_F(LabyrinthReplies, ALiftedCurseIsNewAgainOnAllItsLevels) {
    Table("DataLabyrinth_Labyrinth_Talisman", R"([{"index": 30}, {"index": 31}, {"index": 32}])");
    for (int index : {30, 31, 32}) UtilFunction::SetCheckedTalisman(index);
    Complete(8, Fields(30));
    EXPECT_FALSE(UserData::dLabyrinthTalismanDatas->GetData(30));
    EXPECT_TRUE(UtilFunction::CheckNewTalisman(30) && UtilFunction::CheckNewTalisman(31));
    // Enter brought talisman 30 in at 31, so the marks of 30 and 31 are lifted, and 32, which was
    // not reached, stays seen.
    EXPECT_FALSE(UtilFunction::CheckNewTalisman(32));
    EXPECT_EQ(Given("ZiVuriPopup_Labyrinth_Remove_Debuff_Result", 0).As<int>(), 31);
}

TEST_F(LabyrinthReplies, EachRevivalCostsTwiceTheLastUnlessThereIsAnItem) {
    Tune({{"c_labyrinth_revive_cost", 10}, {"c_labyrinth_revive_cost_up_maxcount", 4}});
    UserData::myUserInfo->MyPoint_Cash = 79;
    auto card = New<HeroShowData>();
    card->HeroID = FALLEN;
    auto ask = [&](int revivals) {
        UserData::sLabyrinthData->nHeroReviveCount = revivals;
        OpenPopup_LabyrinthHeroRevive(card);
        Run(1);
        return Message() + Toast();
    };
    // The price doubles with the revivals so far: 10 doubled twice is 40, doubled three times 80,
    // one more than the 79 in hand. At 4, the maximum count, no price is offered. The string is
    // text 40332 followed by 40.
    EXPECT_EQ(ask(2), "4033240");
    SayYes();
    EXPECT_EQ(Sent(), Request(CI_Labylinth_Revive, FALLEN, 6));
    EXPECT_EQ(ask(3), "4033280");
    SayYes();
    EXPECT_EQ(std::tuple(Message(), Sent()), std::tuple("21236", Requests()));
    Close();
    EXPECT_EQ(ask(4), "40333");

    Give(600301, 1);
    EXPECT_EQ(ask(4), "403311");
    SayYes();
    EXPECT_EQ(Sent(), Request(CI_Labylinth_Revive, FALLEN, 600301));
    Reply(IC_Labylinth_Revive, 0, LabyrinthData(), FALLEN, 11, 100, 0, InventoryData());
    Close(HEALING);
    EXPECT_EQ(ask(0), "");
}

TEST_F(LabyrinthReplies, AMoveMayBringACurseOrOfferTheShop) {
    Reply(IC_Labylinth_Move, 0, LabyrinthData(), TicketData(), 0, YES, 40, 40);
    EXPECT_TRUE(UserData::dLabyrinthTalismanDatas->GetData(40));
    // Told was not called after the first move, so it also checks that both replies together made
    // one announcement.
    Reply(IC_Labylinth_Move, 21630);
    EXPECT_EQ(std::tuple(Message(), Told()), std::tuple("40363", 0));
}

TEST_F(LabyrinthReplies, TheEndOfTheSeasonLeadsToTheWorldMapButOnlyOutOfTheLabyrinth) {
    auto isLedAway = [this](int text) {
        Reply(IC_Labyrinth_SeasonEnd_Message, text, 0);
        Close();
        return IsOpen("ZiVuriScreen_Area");
    };
    EXPECT_FALSE(isLedAway(20111));
    EXPECT_TRUE(isLedAway(40370));
    // With a labyrinth screen open, the same text 40370 that led to the map above must not lead
    // there.
    Open(HEALING);
    EXPECT_FALSE(isLedAway(40370));
}

}  // namespace
