/*
 * Checks that the sandbox's world holds together at whatever hour it is met: other players,
 * events, shops, seasons, and what a day or week renews. The tests log in, move the clock with
 * PassTime, send requests as the client does, and compare the client's UserData with the server's
 * sandbox.account. OnServer changes or reads the server's side directly; a test then logs in
 * again, or awaits a reply, before it reads UserData.
 */
#include "data/item/ItemID.h"
#include "data/item/shop/DataItem_shop.h"
#include "data/quest/QuestValueKey.h"
#include "engine/base/RecordJson.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Request.h"
#include "net/requests/account/DailyData.h"
#include "net/wire/PacketProtocol.h"
#include "net/wire/ReadRecord.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/guild/GuildRaid.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Pay.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/TicketData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "state/event/EventStore.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionData.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "state/shop/SilverStoreData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "tests/GameTest.h"
#include "util/event/EventDays.h"
#include "util/stage/Seasons.h"

namespace {

using WorldTest = GameTest;

// What is seen of another player in different places must fit together: his heroes, his card as a
// friend, his decks and his row in a guild.
TEST_F(WorldTest, OtherPlayersAreTheSameWhereverTheyAreMet) {
    std::set<std::string> names;
    for (const OtherPlayer& other : OtherPlayers()) {
        EXPECT_TRUE(names.insert(other.name).second);
        OutPacket packet(0);
        OnServer([&](Account&) { other.Heroes()->EncodeData(packet); });
        InPacket received(packet.Body());
        // Two bytes are taken off first, so that Read begins at the record itself.
        received.Decode2();
        auto heroes = Read<HeroDatas>(received);  // the client finds all their rows

        auto asFriend = other.AsFriend();
        // The card names its defender by serial, so that serial has to be among the rows sent, and
        // be of the same kind.
        EXPECT_EQ(DataAt(heroes->Datas, asFriend->DefenderHeroHSN)->HeroID, asFriend->DefenderHeroID);
        EXPECT_TRUE(heroes->Datas.Has(other.Deck(1)->aSlotHero[4].nSlotHSN));
        if (other.guildSN) {
            // A friend and a guild member are compared as JSON, by content, since they are
            // separate records. A guildSN of 0 means no guild, and there is nothing to compare.
            EXPECT_EQ(ToJson(*OtherGuild(sandbox.account, other.guildSN)->dMemberDatas->GetData(other.CSN)),
                      ToJson(*asFriend));
        }
    }
    EXPECT_EQ(names.size(), 60u);
    // Asked for twice, the same player has to have the same heroes, so nothing about them may be
    // drawn anew at each call.
    EXPECT_EQ(ToJson(*OtherPlayers()[7].Heroes()), ToJson(*OtherPlayers()[7].Heroes()));
}

// The player acts a year ahead, then the clock is set right. An end that was written by the wrong
// clock would keep him waiting for a year, so a login has to bring each one back to its usual
// span.
TEST_F(WorldTest, AClockThatWasAheadHoldsUpNothing) {
    constexpr int A_YEAR = 365 * A_DAY, ENERGY_OF_THE_DAY = 3001;
    PassTime(A_YEAR);
    LogIn("advanced", [](Account& player) {
        // The energy is used up and a training wait set, so that there are waits to be put right.
        Pay(player, _tagITEMID::AP, AmountOf(player, _tagITEMID::AP));
        Character(player).HeroTrainnigCoolTime = Now() + AN_HOUR;
    });
    // The purchase and the look at the trader leave ends written a year ahead; the table below
    // reads both.
    NetworkManager::SendRequest(PacketProtocol::ECLIENTINTER::CI_ItemBuy, ENERGY_OF_THE_DAY, 1);
    AwaitReply();
    NetworkManager::SendRequest(PacketProtocol::ECLIENTINTER::CI_SilverStoreList, 0);
    AwaitReply();
    PassTime(-A_YEAR);
    // Counted after the clock is set right and before the login, so that a greater number can come
    // from that login alone.
    size_t letters = Mails(sandbox.account).size();
    LogInAgain();

    EXPECT_GT(Mails(sandbox.account).size(), letters) << "the gifts of a new day";
    for (auto& [slot, mission] : UserData::dRequestMissionDatas->Datas)
        EXPECT_LT(mission->nCompleteTime, Now() + A_DAY) << "request " << slot;
    const CharacterData& character = *UserData::sCharacterData;
    // Each row has a name, an end, and the longest it may still lie ahead. 0 means that the wait
    // must be over by now; 31 days leave room for the longest month. An end left from the wrong
    // clock would be about a year off and fail any of them.
    for (auto [what, end, longest] :
         {std::tuple("energy", UserData::sTicketData->APGenTime, 0),
          {"the arena's tickets", UserData::sTicketData->nArenaTicketGenTime, 0},
          {"the day", character.DailyInitGMTime, A_DAY},
          {"the week", character.WeeklyInitGMTime, A_WEEK},
          {"training", character.HeroTrainnigCoolTime, 0},
          {"opponents", UserData::sArenaData->nRemainResetTime, 0},
          {"a limit of the shop", UserData::dShopBuyDatas->GetData(ENERGY_OF_THE_DAY)->nResetTime, A_DAY},
          {"the trader", UserData::lSilverStoreDatas->ResetDate, A_DAY},
          {"the tower", UserData::sTowerStageData->nNextResetTime, 31 * A_DAY},
          {"the guild's day", UserData::sGuildData->DailyInitGMTime, A_DAY},
          {"the guild's raid", sandbox.account.Part<GuildRaid>().dayEnd, A_DAY}})
        EXPECT_LE(end, Now() + longest) << what;
}

TEST_F(WorldTest, OnEveryWeekdayAndInFiveYearsAllIsRunning) {
    LogIn("advanced");
    // Seven steps of one day meet every weekday; the last jump of 1825 days shows that nothing
    // depends on dates that run out.
    for (int days : {1, 1, 1, 1, 1, 1, 1, 5 * 365}) {
        PassTime(days * A_DAY);
        LogInAgain();
        EventCalendar calendar;
        OnServer([&](Account&) {
            for (int weeks : {1, 2, 4}) calendar.Run(_tagGMEVENT_TYPE::HERO_EXP, weeks);
        });
        // Events from the login may still lie ahead, so just their end is checked. Those the
        // calendar was asked to run must be active at this moment as well.
        for (auto& list : {calendar.events->Datas, UserData::lGMEventDatas->Datas})
            for (auto& event : list) EXPECT_GE(event->nEndDate, Now()) << "type " << event->nType;
        for (auto& event : calendar.events->Datas) EXPECT_TRUE(event->isActive());
        // An end of 0 stands for an offer without one; any other must still lie ahead, even five
        // years on.
        for (auto& offer : DataItem_shop::Instance()->GetResEnumerator())
            EXPECT_TRUE(offer.excelData.sale_end_date == 0 || offer.excelData.sale_end_date > Now())
                << offer.excelData.ID;
        for (auto seasonAt : {Seasons::Arena, Seasons::ArenaWeek, Seasons::Labyrinth, Seasons::ThrowEvent}) {
            EXPECT_GT(seasonAt(Now()).number, 0);
            EXPECT_GE(seasonAt(Now()).end, Now());
        }
    }
}

TEST_F(WorldTest, EachBonusHasItsWeekendAndTheTournamentItsShop) {
    using enum _tagGMEVENT_TYPE;
    LogIn("new");
    std::set<_tagGMEVENT_TYPE> missing{HERO_EXP, SILVER_REWARD, AP_PRICE, AWAKENDUNGEON_2X,
                                       RUNE_UNEQUIP_PRICE};
    int tournaments = 0;
    // Goes to five days and an hour after the weekly reset. The loop then moves by whole weeks, so
    // it looks in at the same hour of each weekend.
    PassTime(UtilFunction::GetWeeklyInitTime() - Now() + 5 * A_DAY + AN_HOUR);
    for (int week = 0; week < 20; ++week, PassTime(A_WEEK))
        OnServer([&](Account& player) {
            Ptr<GMEventDatas> events = Events(player);
            // Bonuses are struck off as they are seen; one that never ran in the twenty weeks is
            // left over and fails the test.
            std::erase_if(missing, [&](auto type) { return events->GetData(type) != nullptr; });
            auto tournament = events->GetData(EVENTPAGE_TOURNAMENT),
                 shop = events->GetData(EVENTPAGE_TOURNAMENT_SHOP);
            // Both or neither: a tournament without its shop is as wrong as a shop without a
            // tournament.
            EXPECT_EQ(tournament != nullptr, shop != nullptr);
            if (!tournament) return;
            ++tournaments;
            EXPECT_EQ(tournament->nStartDate, shop->nStartDate);
            // One second after the start must already count as the first part.
            EXPECT_EQ(EventDays::Tournament(*events, tournament->nStartDate + 1).order, 1);
        });
    EXPECT_TRUE(missing.empty());
    // Twenty weeks in a row hold four full turns of five, wherever in a turn they begin, hence
    // four tournaments.
    EXPECT_EQ(tournaments, 4) << "weeks of one turn in five";
}

TEST_F(WorldTest, InEveryTurnOfTheEventsThereIsAGameToPlay) {
    using enum _tagGMEVENT_TYPE;
    LogIn("new");
    for (int week = 0; week < 20; ++week, PassTime(A_WEEK))
        OnServer([&](Account& player) {
            auto runs = [&](auto game) { return RunningEvent(player, game) != nullptr; };
            EXPECT_TRUE(std::ranges::any_of(
                std::initializer_list{EVENTPAGE_TREASURE_HUNT, EVENTPAGE_SNOW, EVENTPAGE_MARBLE,
                                      EVENTPAGE_EVENTGACHA, EVENTPAGE_EVENTGACHA_STORY, EVENTPAGE_BINGO,
                                      EVENTPAGE_CAPSULEMACHINE},
                runs))
                << "week " << week;
        });
}

TEST_F(WorldTest, ADayEndsOnceAndLoginsAreCounted) {
    using enum _tagQUESTCATEGORY;
    auto logins = [this] {
        return std::pair(OnceCounter(sandbox.account, TOTAL_LOGIN).Count,
                         OnceCounter(sandbox.account, CONSECUTIVE_LOGIN).Count);
    };
    // The 2 is there to be cleared: it has to outlast a login on the same day and be gone after
    // the day's end.
    LogIn("new", [](Account& player) { Character(player).EnterBossRaid = 2; });
    EXPECT_EQ(logins(), std::pair(1, 1));
    EXPECT_EQ(Character(sandbox.account).EnterBossRaid, 2);

    // Goes to the very second the day ends, which must already belong to the new one. The player
    // stays logged in, so the change reaches him by the daily request instead of a login.
    PassTime(Character(sandbox.account).DailyInitGMTime - Now());
    NetworkManager::SendPacket_DailyDataUpdate();
    AwaitReply();
    EXPECT_EQ(UserData::sCharacterData->EnterBossRaid, 0);
    ExpectFreshLoginAgrees();
    // The request has counted the new day, and the fresh login above must not count it again: 2
    // and 2, not 3 and 3.
    EXPECT_EQ(logins(), std::pair(2, 2));
    EXPECT_EQ(Character(sandbox.account).EnterBossRaid, 0);

    // With a day left out, the total goes on from 2 to 3 while the days in a row start over at 1.
    PassTime(2 * A_DAY);
    LogInAgain();
    EXPECT_EQ(logins(), std::pair(3, 1));
}

TEST_F(WorldTest, TheClientMayCountOnlyWhatItsHeroesWear) {
    using enum _tagQUESTCATEGORY;
    LogIn("new");
    // The client claims 3 for both. The count of rune sets is kept, but the server answers with 0
    // for victories, which the client may not report by itself.
    for (auto [category, kept] : {std::pair{RUNE_SET_EQUIP, 3}, {PVP_WIN_TOTAL, 0}}) {
        QuestValueDatas counters;
        counters.SetData(QuestValueKey(category), 3);
        NetworkManager::SendRequest(PacketProtocol::ECLIENTINTER::CI_SendQuestData, counters);
        AwaitReply();
        EXPECT_EQ(UserData::dOnceQuestValueDatas->GetCount(QuestValueKey(category)), kept);
    }
    ExpectFreshLoginAgrees();
}

TEST_F(WorldTest, ATestChoosesItsEvents) {
    constexpr auto BINGO = _tagGMEVENT_TYPE::EVENTPAGE_BINGO;
    // StartEvent hands back the event itself, so a test can set its values; the 77 proves that
    // this very event reached the client.
    LogIn("new", [](Account& player) { StartEvent(player, BINGO).nValue3 = 77; });
    EXPECT_EQ(UserData::lGMEventDatas->GetData(BINGO)->nValue3, 77);
    OnServer([](Account& player) { StopEvent(player, BINGO); });
    LogInAgain();
    EXPECT_FALSE(UserData::lGMEventDatas->GetData(BINGO));
}

}  // namespace
