/*
 * Checks the arithmetic behind the raid menus against small tables of input and expected output:
 * the window of rounds, the reward rounds around a player, the ranking of guild members and the
 * merged list of reward items. The first three build their input by hand; the last runs in the
 * GameTest fixture.
 */
#include <gtest/gtest.h>

#include "menus/raid/boss/RewardItemList.h"
#include "menus/raid/dungeon/GuildDungeonReport.h"
#include "menus/raid/dungeon/RoundWindow.h"
#include "menus/shared/cells/ItemShowData.h"
#include "tests/GameTest.h"

TEST(RoundWindow, BeginsAtTheFirstQuestThatIsNotCollected) {
    struct Case {
        std::vector<int> rounds;
        int collected;
        size_t first, count;
        int from, to;
    };
    // Two collected of six start the window at index 2, spanning 20 to 50. With all six collected
    // it stops at index 3, so that three rounds still show. Four equal rounds would span 5 to 5,
    // so the end becomes 6.
    const std::vector<int> six{10, 20, 30, 40, 50, 60};
    const Case cases[] = {
        {six, 0, 0, 3, 0, 30}, {six, 2, 2, 3, 20, 50},        {six, 6, 3, 3, 30, 60},
        {{5}, 1, 0, 1, 0, 5},  {{5, 10, 15}, 3, 0, 3, 0, 15}, {{5, 5, 5, 5}, 4, 1, 3, 5, 6},
    };
    for (const Case& each : cases) {
        RoundWindow window(each.rounds, each.collected);
        EXPECT_EQ(std::tie(window.first, window.count, window.from, window.to),
                  std::tie(each.first, each.count, each.from, each.to));
    }
}

TEST(RewardRounds, AreTheNextOneAndThoseAroundThePlayer) {
    // Round 7 with best 10 has 12 as next, the first multiple of three past the best. Round 1
    // lists from 3, not from 0.
    for (auto [round, best, next, first] :
         {std::array{7, 10, 12, 6}, {1, 0, 3, 3}, {9, 4, 9, 6}, {10, 9, 12, 9}}) {
        RewardRounds rounds(round, best);
        EXPECT_EQ(rounds.next, next);
        EXPECT_EQ(rounds.listed, (std::vector{first, first + 3, first + 6}));
    }
}

TEST(DungeonStandings, ShareRanksAndCountOnlyMembers) {
    GuildData guild;
    for (int csn = 0; auto [monday, friday] : {std::pair(12, 0), {0, -1}, {30, 1}, {30, 0}, {99, 99}}) {
        auto member = New<FriendData>();
        member->FriendCSN = ++csn;
        member->Status = csn < 5 ? _tagFRIENDSTATUS::ACCEPTED : _tagFRIENDSTATUS::INVITED;
        for (auto [weekday, rounds] : {std::pair(1, monday), {5, friday}}) {
            auto day = New<GuildDungeonData>();
            day->nWeekDay = weekday;
            day->nShowGuildBestRound = rounds;
            member->mGuildDungeonDatas->SetData(day);
        }
        guild.dMemberDatas->SetData(member);
    }
    // Weekday 0 ranks by the sum of the days. Equal scores share a rank and the following one is
    // skipped: 30, 30, 12 give 1, 1, 3, and no rounds give 0. The report is the same for each
    // weekday: 12 + 31 + 30 = 73 from three members, without the -1 and the invited member's 99s.
    for (auto& [weekday, expected] :
         {std::pair(1, std::vector{1, 1, 3, 0}), {0, {1, 2, 3, 0}}, {5, {1, 0, 0, 0}}}) {
        DungeonStandings standings(guild, weekday);
        std::vector<int> ranks;
        for (auto& member : standings.members) ranks.push_back(member.nRanking);
        EXPECT_EQ(ranks, expected);
        EXPECT_EQ(standings.reportCount, 3);
        EXPECT_EQ(standings.reportScore, 73);
    }
}

TEST_F(GameTest, RaidRewardsAreMergedAndOrdered) {
    std::vector<int> shown;
    // One reward is passed twice, yet no item is listed twice. Item 16 comes last, so the order is
    // not by number alone.
    auto items = RewardItemList::ItemsOf({637009, 637212, 637112, 637212, 637008});
    for (auto& item : items) shown.push_back(item->ItemID);
    EXPECT_EQ(shown, (std::vector{550010, 550020, 560010, 560020, 3150100, 3150200, 3250100, 3250200, 16}));
    EXPECT_EQ(items.at(4)->nMinRariry, 3);
    EXPECT_EQ(items.at(4)->nMaxRarity, 5);
}
