/*
 * Checks the guild records that do more than hold numbers: the conquest balance, daily attendance,
 * war decks, the list of warriors and a player's war totals. Records are either decoded from
 * Fields or filled by hand, then asked for what they derive. The limits come from Tune and are
 * read at the time of asking.
 */
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/UserInfo.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildPVPUserResultData.h"
#include "state/item/InventoryData.h"
#include "tests/state/PlayerTest.h"

namespace {

using GuildRecords = PlayerTest;

TEST_F(GuildRecords, OnlyTheOwnGuildsPointsAreThePlayersBalance) {
    UserData::sCharacterData->GuildSN = 3;
    GuildData sent;
    sent.GuildConquestPoint = 500;
    auto balance = [] { return static_cast<int>(UserData::myUserInfo->MyPoint_Conquest); };
    auto price = New<InventoryData>();
    price->ItemID = 5;
    price->Amount = 30;
    // The player is in guild 3. Guild 4 comes first, while the balance is still 0, so that neither
    // its 500 points nor its spending may show. For guild 3 the balance becomes 500 and, after
    // paying 30, 470.
    for (auto [serial, decoded, paid] : {std::array{4, 0, 0}, {3, 500, 470}}) {
        sent.GuildSN = serial;
        auto guild = Decoded<GuildData>(Fields(sent));
        EXPECT_EQ(balance(), decoded);
        guild->UseGuildMoney(price);
        EXPECT_EQ(balance(), paid);
    }
}

TEST_F(GuildRecords, AttendanceCountsMembersWhoCameBeforeTheDayEnds) {
    GuildData guild;
    guild.DailyInitGMTime = 100;
    // Only status 2 counts, with a time above 0 and before 100: that leaves 99 and 1. A time of 0
    // stands for no attendance. The result is also held to the guild's capacity, hence 1 in the
    // second round.
    for (auto [status, time] : {std::pair{2, 99}, {2, 1}, {2, 100}, {2, 0}, {1, 50}, {0, 50}}) {
        auto member = guild.dMemberDatas->Datas[status * 1000 + time] = New<FriendData>();
        member->Status = static_cast<_tagFRIENDSTATUS>(status);
        member->GuildAttendanceTime = time;
    }
    for (auto [capacity, count] : {std::pair{30, 2}, {1, 1}}) {
        Tune({{"c_guild_default_capacity", capacity}});
        EXPECT_EQ(guild.GetGuildAttendanceCount(), count);
    }
}

TEST_F(GuildRecords, AWarDeckPairsEachUnitWithItsPlace) {
    GuildPVPDeckDatas decks;
    // Asking for a missing deck creates and keeps it. Its places are already numbered, 1 to 4 for
    // heroes and 10 and 11 for towers, and each is written after the unit standing there.
    EXPECT_EQ(Fields(decks.GetData(70001)), Fields(0, 70001, 0, 1, 0, 2, 0, 3, 0, 4, 0, 10, 0, 11));
    EXPECT_EQ(decks.Datas.Count(), 1);
    auto deck = Decoded<GuildPVPDeckData>(Fields(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14));
    EXPECT_EQ(std::tuple(deck->aSlotHeroHSN[3], deck->aSlotTowerID[1]), std::tuple(9, 13));
}

TEST_F(GuildRecords, WarriorsAreListedByPowerAndThenByExperience) {
    auto warrior = [](int csn, int power, int exp, int health) {
        return Fields(0, csn, 0, 0, exp, "", "", 0, 0, power, 0, health, 0, 0, "", 0);
    };
    // 2 and 3 are equal in power, so experience puts 3 first; the 99 of warrior 1 doesn't help
    // against less power. Health 0 means beaten, so two are. An empty list counts as all beaten.
    InPacket packet(Fields(3, warrior(1, 500, 99, 0), warrior(2, 900, 20, 1), warrior(3, 900, 30, 0)));
    GuildPVPSimpleUserDatas list;
    EXPECT_TRUE(list.CheckAllKill());
    list.DecodeData(packet);
    EXPECT_EQ(std::tuple(list.Datas[0]->nCSN, list.Datas[1]->nCSN, list.Datas[2]->nCSN), std::tuple(3, 2, 1));
    EXPECT_EQ(std::tuple(list.GetKillCount(), list.CheckAllKill()), std::tuple(2, false));
}

TEST_F(GuildRecords, AWarriorsTotalsTakeAllScoresAndAsManyOutcomesAsAreAllowed) {
    using enum _tagGAME_RESULT_TYPE;
    Tune({{"c_guildwar_attackcount", 2}});
    GuildPVPUserResultDatas war;
    for (auto [attacker, defender, result] :
         {std::tuple{5, 8, WIN}, {5, 8, DRAW}, {5, 8, WIN}, {8, 5, DRAW}, {8, 5, WIN}, {8, 5, LOSE}}) {
        auto& battle = *war.Datas.emplace_back(New<GuildPVPUserResultData>());
        battle.nAttackerCSN = attacker;
        battle.nOtherCSN = defender;
        battle.eResult = result;
        battle.nGetDamagedScore = 10;
        battle.nGetBreakScore = 1;
    }
    // All three attacks of player 5 score, 3 * (10 + 1) = 33, but only the first two count as
    // attacks and give outcomes. Of the three attacks on the player two count as withstood, the
    // draw among them.
    auto totals = war.GetUserData(5);
    EXPECT_EQ(std::tuple(totals.totalGetScore, totals.totalAttackerCount, totals.totalDefenseSueccssCount),
              std::tuple(33, 2, 2));
    EXPECT_EQ(totals.outcomes, (std::vector{WIN, DRAW}));
}

}  // namespace
