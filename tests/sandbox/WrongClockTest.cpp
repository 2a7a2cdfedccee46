/*
 * Checks that a clock that was wrong for a while, ahead or behind, costs the player nothing and
 * gives nothing twice. The first fixture logs in under a wrong clock, sets it right and compares
 * what the player has before and after. The second follows a guild's war through its phases,
 * keeping the last state it saw in view and holding each new look against it. Time moves only by
 * PassTime, so the order of steps and looks is what each test is about.
 */
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/base/TimeSpans.h"
#include "menus/shared/Prices.h"
#include "net/requests/Request.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Days.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/guild/war/War.h"
#include "sandbox/world/Now.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/EventValueData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthTalismanData.h"
#include "state/quest/PromotionMissionData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "tests/GameTest.h"

namespace {

using enum PacketProtocol::ECLIENTINTER;

// Begin prepares a player with something to lose, LogInWithClockWrongBy disturbs the clock, and
// Reached is taken before and after. Reached reads mostly UserData, so a login has to come before
// it.
class WrongClock : public GameTest {
protected:
    static constexpr int CARD_OF_A_MONTH = 1150;

    template <class... Args>
    void Request(PacketProtocol::ECLIENTINTER request, Args... args) {
        // Waits for the reply, so that the next step finds its effect in UserData.
        NetworkManager::SendRequest(request, args...);
        AwaitReply();
    }
    /// Looks in wherever something catches up with the time.
    void LookAround() {
        for (auto request : {CI_MyGuildInfo, CI_Labylinth_Enter, CI_TowerMode_Hard_Info, CI_RiftList})
            Request(request);
        Request(CI_TowerMode_Info, 0);
    }
    /// With a card for the month, an attack in the guild's war that is under way, and a rift of the guild's.
    void Begin() {
        LogIn("advanced");
        Request(CI_ItemBuy, CARD_OF_A_MONTH, 1);
        LookAround();
        OnServer([](Account& player) {
            // The rift has an hour to run, so it still counts as open when Reached first looks.
            OwnGuild(player).GuildRiftRunoutTime = Now() + AN_HOUR;
            Combatant& own = player.Part<Combatant>();
            BeginAttack(player, own, *CombatantsOf(player, *player.Part<GuildWar>().enemy).back(), Now());
        });
        // The changes above were made on the server; this login brings them to the client before
        // Reached reads it.
        LogInAgain();
    }
    // The two steps cancel out, so the true time is where it was: with 180, the clock goes 180
    // seconds forward and 180 back. The last login lets the client see what looking around at the
    // right time has changed.
    void LogInWithClockWrongBy(int64_t seconds) {
        PassTime(seconds);
        LogInAgain();
        LookAround();
        PassTime(-seconds);
        LogInAgain();
        LookAround();
        LogInAgain();
    }

    /// What the player has reached and paid for; none of it may become less.
    std::map<std::string, int64_t> Reached() {
        using namespace UserData;
        // Yes or no is kept as 1 or 0, so that losing a rift or a war shows as a smaller number
        // like any other loss. Rows fetched by id, such as dungeon 1 and event value 86, have to
        // exist for this player.
        std::map<std::string, int64_t> reached{
            {"season pass", sEventTarrowPassData->nGetTarrowPassExp},
            {"claimed of the pass", sEventTarrowPassData->nGetNormalRewardLevel},
            {"place on the board", sEventMarbleData->nNowSlot},
            {"bingo", sEventBingoData->dPieceDatas->Datas.Count()},
            {"arena", sArenaData->nArenaPoint},
            {"stars of the arena", sArenaData->nArenaStar},
            {"tower", sTowerStageData->nTowerNormalFloor},
            {"hard tower", sTowerStageData->nTowerHardFloor},
            {"labyrinth", sLabyrinthData->nLabyrinthFloor},
            {"blessings", dLabyrinthTalismanDatas->Datas.Count()},
            {"points for blessings", AmountOwned(_tagITEMID::TALISMAN_POINT)},
            {"dungeon of the guild", mMyGuildDungeonDatas->GetData(1)->nShowMyBestRound},
            {"gifts for a star", std::ssize(lPromotionMissionData->Datas)},
            {"the journey's beginning", mEventValueDatas->GetData(86)->nParam1},
            {"events for beginners", sCharacterData->RegDate},
            {"card of the month", dShopBuyDatas->PaidUntil(CARD_OF_A_MONTH)},
            {"rift of the guild", sGuildData->GuildRiftRunoutTime > Now()},
            {"war of the guild", sMyGuildPVPGuildData->eRewardStatus != _tagGUILDPVPREWARDSTATUS::END_REWARD},
            {"letters", std::ssize(Mails(sandbox.account))},
        };
        // The stages are added up under one name, which starts at 0 when the first is added.
        for (auto& [index, stage] : dMyGuildRaidDatas->Datas) reached["raid of the guild"] += stage->nScore;
        // Counts the enemies last attacked by this player, taken from the server's side of the
        // war.
        OnServer([&](Account& player) {
            for (Combatant* enemy : CombatantsOf(player, *player.Part<GuildWar>().enemy))
                reached["attack"] += enemy->nLastOtherAttakerCSN == Character(player).CSN;
        });
        // Each claim and counter gets a name of its own, such as "daily quest 12". A claim that is
        // gone after the wrong clock is read as 0 where 1 was before, and so fails the comparison.
        for (auto [period, claims, counters] : {std::tuple("once", &*dOnceQuestDatas, &*dOnceQuestValueDatas),
                                                {"daily", &*dDailyQuestDatas, &*dDailyQuestValueDatas},
                                                {"weekly", &*dWeeklyQuestDatas, &*dWeeklyQuestValueDatas}}) {
            for (auto& [index, claim] : claims->Datas)
                reached[std::string(period) + " quest " + std::to_string(index)] = 1;
            for (auto& [key, counter] : counters->Datas)
                reached[std::string(period) + " count " + key] = counter->Count;
        }
        return reached;
    }
};

TEST_F(WrongClock, TakesNothingFromThePlayer) {
    // Both directions, by minutes, by days, and by more than a month, so that daily, weekly and
    // monthly spans are all crossed.
    for (int seconds : {-35 * A_DAY, -3 * A_DAY, -180, 180, 3 * A_DAY, 35 * A_DAY}) {
        Begin();
        auto before = Reached();
        LogInWithClockWrongBy(seconds);
        // Not const, since looking up a name that is missing adds it with 0. What is new after the
        // wrong clock is not compared; gaining something is allowed.
        auto after = Reached();
        for (auto& [what, value] : before)
            EXPECT_GE(after[what], value) << what << ", after a clock that was wrong by " << seconds;
    }
}

/// A guild's war, and who looks in now and then.
class WrongClockAtWar : public WrongClock {
protected:
    // What a look at the war shows. The phases are compared by their order in the enum, where a
    // later one must be greater.
    struct View {
        _tagGUILDPVPSTATUS phase{};
        int attacksLeft = 0, warsFought = 0;
        bool operator==(const View&) const = default;
    };
    static constexpr auto OVER = _tagGUILDPVPSTATUS::WAR_CALCULATE_WAIT;

    // Starts from an empty war, so that nothing of the one before is left. The new view is set
    // without LookAfter, because going from a finished war to a search would count as going back.
    void FindEnemy() {
        OnServer([](Account& player) {
            player.Part<GuildWar>() = {};
            BeginSearch(player);
        });
        view = Look();
    }
    /// Looking at the war, the player attacks once, and a war that is over is paid for.
    View Look(bool atWar = true) {
        using enum _tagGUILDPVPSTATUS;
        View seen;
        OnServer([&](Account& player) {
            CatchUp(player);
            Combatant& own = player.Part<Combatant>();
            // Three attacks left means that none was made yet, so later looks do not attack again.
            // Without atWar the condition stops before CatchUpWithWar, and the war stays unpaid.
            if (atWar && CatchUpWithWar(player) == WAR && own.nGuildPVPAttackCount == 3)
                BeginAttack(player, own, *CombatantsOf(player, *player.Part<GuildWar>().enemy).back(), Now());
            const GuildWar& war = player.Part<GuildWar>();
            const GuildData& guild = OwnGuild(player);
            // The phase is worked out from the two guilds' data and the time, so it is known even
            // when the war was not caught up with.
            auto phase = GuildWarPhaseAt(*war.own, *war.search, Now()).status;
            // WAIT is shown as OVER, or a war that has been settled would seem to have gone back.
            // Victories, defeats and draws are added up, so a war counts once however it ended.
            seen = {phase == WAIT ? OVER : phase, own.nGuildPVPAttackCount,
                    guild.GuildPVPWinCount + guild.GuildPVPLoseCount + guild.GuildPVPDrawCount};
        });
        return seen;
    }
    /// Fails when the war has gone back, or has attacks to give a second time.
    void LookAfter(int seconds, bool atWar = true) {
        PassTime(seconds);
        View now = Look(atWar);
        EXPECT_GE(now.phase, view.phase);
        // Up to READY the attacks may still be handed out; from then on their number may only
        // fall.
        EXPECT_TRUE(view.phase <= _tagGUILDPVPSTATUS::READY || now.attacksLeft <= view.attacksLeft);
        view = now;
    }
    void LookHourly(int seconds, bool atWar = true) {
        // The last step is what remains: 30 minutes make one look, 8 hours make eight, and 0 makes
        // none.
        for (; seconds > 0; seconds -= AN_HOUR) LookAfter(std::min(seconds, AN_HOUR), atWar);
    }

    // The last state seen, against which the next look is held.
    View view;
};

// Seconds after the search begins at which the tests step in. By the last, 38 hours on, they
// expect the war to be over.
constexpr int SEARCHING = 60, PREPARING = 30 * 60, FIGHTING = 8 * AN_HOUR, FOUGHT = 38 * AN_HOUR;

TEST_F(WrongClockAtWar, GoesOnAfterAClockThatWasAhead) {
    LogIn("advanced");
    for (int ahead : {3 * AN_HOUR, 20 * AN_HOUR, 3 * A_DAY})
        for (int setRightAfter : {SEARCHING, PREPARING, FIGHTING, FOUGHT})
            for (bool isPaid : {true, false}) {
                SCOPED_TRACE(Format("{0} hours ahead for {1} seconds, {2}", ahead / AN_HOUR, setRightAfter,
                                    isPaid ? "paid" : "not paid"));
                PassTime(ahead);
                FindEnemy();
                int warsFought = view.warsFought;
                LookHourly(setRightAfter, isPaid);
                // The war was found by the clock that was ahead, so its beginning now lies in the
                // future; it must neither go back a phase nor wait for that time.
                LookAfter(-ahead, isPaid);
                if (isPaid) LookHourly(FOUGHT - setRightAfter, isPaid);
                // At least as long as the clock was ahead. Set right after 38 hours from 3 days
                // ahead, nothing of the war remains, yet 72 hours pass here.
                LookAfter(std::max(FOUGHT - setRightAfter, ahead), isPaid);
                EXPECT_EQ(view.phase, OVER);
                // This look takes part in the war even in the unpaid cases, so the war is settled
                // by now, and once.
                EXPECT_EQ(Look().warsFought, warsFought + 1);
                // The cases share one login, so time is put between one and the next.
                PassTime(3 * A_DAY);
                Look();
            }
}

TEST_F(WrongClockAtWar, IsTheSameAfterAClockThatWasBehind) {
    LogIn("advanced");
    for (int behind : {3 * AN_HOUR, 20 * AN_HOUR, 35 * A_DAY})
        for (int after : {0, SEARCHING, PREPARING, FIGHTING, FOUGHT}) {
            SCOPED_TRACE(Format("{0} hours behind after {1} seconds", behind / AN_HOUR, after));
            FindEnemy();
            LookHourly(after);
            // First back, then forth to the right time. The view is not replaced in between, so
            // both looks are compared with the state before the clock went wrong.
            for (int seconds : {-behind, behind}) {
                PassTime(seconds);
                EXPECT_EQ(Look(), view);
            }
        }
}

TEST_F(WrongClockAtWar, IsFoughtToItsEndWhenTheClockIsAheadForOnce) {
    LogIn("advanced");
    for (int ahead : {3 * AN_HOUR, 20 * AN_HOUR, 3 * A_DAY})
        for (int after : {PREPARING, FIGHTING}) {
            SCOPED_TRACE(Format("{0} hours ahead after {1} seconds", ahead / AN_HOUR, after));
            FindEnemy();
            LookHourly(after);
            View before = view;
            LookAfter(ahead);
            // An attack made while the clock was ahead stays spent. If the war was already over by
            // that clock, the number must be what it was before the jump.
            int attacksLeft = view.phase == OVER ? before.attacksLeft : view.attacksLeft;
            PassTime(-ahead);
            // Set directly, since the phase may rightly go back here, which LookAfter would report
            // as a failure.
            view = Look();
            EXPECT_EQ(view.phase, before.phase);
            EXPECT_EQ(view.attacksLeft, attacksLeft);
            LookHourly(FOUGHT - after);
            EXPECT_EQ(view.phase, OVER);
            EXPECT_EQ(view.warsFought, before.warsFought + 1);
        }
}

TEST_F(WrongClockAtWar, IsStillUnderWayWhenAClockThatWasAheadHasFoundItSo) {
    LogIn("advanced");
    for (int ahead : {3 * AN_HOUR, 20 * AN_HOUR, 3 * A_DAY}) {
        SCOPED_TRACE(Format("{0} hours ahead", ahead / AN_HOUR));
        FindEnemy();
        // Two days carry the first war past its end, and the clock is ahead on top of that. The
        // old war is settled before the next begins, so warsFought, read below, already includes
        // it.
        PassTime(2 * A_DAY + ahead);
        OnServer([](Account& player) {
            CatchUp(player);
            CatchUpWithWar(player);
            BeginNextWar(player);
        });
        view = Look();
        EXPECT_EQ(view.phase, _tagGUILDPVPSTATUS::WAR);
        int warsFought = view.warsFought;
        LookAfter(-ahead);
        LookHourly(FOUGHT);
        EXPECT_EQ(view.phase, OVER);
        EXPECT_EQ(view.warsFought, warsFought + 1);
        PassTime(3 * A_DAY);
        Look();
    }
}

TEST_F(WrongClock, LetsAWarEndOnlyOnce) {
    auto wars = [] {
        const GuildData& guild = *UserData::sGuildData;
        return guild.GuildPVPWinCount + guild.GuildPVPLoseCount + guild.GuildPVPDrawCount;
    };
    Begin();
    int before = wars();
    // Three days ahead the war is over; then three true days pass and its end comes round again.
    // It may still add just one to the total.
    LogInWithClockWrongBy(3 * A_DAY);
    PassTime(3 * A_DAY);
    LogInAgain();
    LookAround();
    EXPECT_EQ(wars(), before + 1);
}

}  // namespace
