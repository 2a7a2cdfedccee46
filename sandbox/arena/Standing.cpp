/*
 * Keeps the player's points, rank and grade in the arena and carries them from week to week and
 * season to season. Points from fights go through AddArenaPoints, which ranks the player anew and
 * marks the week as fought. CATCH_UP pays a fought week while the old points still stand, and only
 * then changes the season, which resets them. The stars follow a week of their own in NEW_WEEK and
 * outlast the season. Rewards paid by mail are also noted in ArenaWeek, so that the next login can
 * show them.
 */
#include "sandbox/arena/Standing.h"

#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/arena/ArenaLog.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Moments.h"
#include "sandbox/player/Rounds.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/arena/GuardTowerData.h"
#include "state/social/RankingData.h"
#include "util/stage/Seasons.h"

namespace {

/// The week that is running, and what the last one has brought.
struct ArenaWeek : Record {
    // The week that CATCH_UP has last dealt with, not necessarily the present one.
    int number = 0;
    int starsUntil = 0;  // the week of the stars ends with Sunday
    // hasFought is set by AddArenaPoints and cleared when the week is over; without it the week
    // pays nothing.
    bool hasFought = false, hasBegun = false;
    Ptr<InventoryDatas> untoldRewards = New<InventoryDatas>();
};

// A record around a single number, because PutRoundAway and TakeRoundBack are handed records.
struct ArenaStars : Record {
    int stars = 0;
};
DESCRIBE(ArenaStars, stars)

int OthersAbove(int points) {
    // Only those strictly above count, so equal points share a rank: with 12 others above, the
    // player is 13th.
    return static_cast<int>(
        std::ranges::count_if(OtherPlayers(), [=](auto& other) { return other.arenaPoints > points; }));
}

void RankAnew(ArenaData& own) {
    own.nRanking = 1 + OthersAbove(own.nArenaPoint);
    own.nMasterGradeRatio = MasterGradeRatio(own.nArenaPoint, own.nRanking, MastersOfArena(own.nArenaPoint));
    // Points equal to the best also pass, so the best values are then taken anew. They are written
    // together and describe one moment, not the highest of each.
    if (own.nArenaPoint < own.nBestArenaPoint) return;
    own.nBestArenaPoint = own.nArenaPoint;
    own.nBestArenaRanking = own.nRanking;
    own.nBestMasterGradeRatio = own.nMasterGradeRatio;
    own.nBestAttackSuccessCount = own.nAttackSuccessCount;
    own.nBestAttackFailCount = own.nAttackFailCount;
    own.nBestDefenseSuccessCount = own.nDefenseSuccessCount;
    own.nBestDefenseFailCount = own.nDefenseFailCount;
}

/// By mail, for the player may be playing just now.
void PayArenaWeek(Account& player) {
    const auto& grade = OwnArenaGrade(player)->excelData;
    ArenaData& own = ArenaStanding(player);
    own.nWeekRewardArenaPoint = own.nArenaPoint;
    own.nPrevMasterGradeRatio = own.nMasterGradeRatio;
    auto& untold = player.Part<ArenaWeek>().untoldRewards->Datas;
    // Rewards of an earlier week that no login has shown are dropped from this list; their mails
    // have been sent already.
    untold.Clear();
    for (Prize prize : {Prize{grade.weekly_reward_item_1, grade.weekly_reward_count_1},
                        Prize{grade.weekly_reward_item_2, grade.weekly_reward_count_2},
                        Prize{grade.weekly_reward_item_3, grade.weekly_reward_count_3}}) {
        // A grade may have fewer than three rewards; an item below 1 marks an empty place.
        if (prize.itemID < 1) continue;
        SendMail(player,
                 Words(player, "Your reward for the week in the arena.", "이번 주 투기장 보상입니다."),
                 prize.itemID, prize.amount);
        auto item = New<InventoryData>();
        // The item serves as its own serial here, so rewards of the same item would share one
        // entry in the list, though each has its mail.
        item->ISN = item->ItemID = prize.itemID;
        item->Amount = prize.amount;
        untold.Set(item->ISN, item);
    }
}

void BeginArenaSeason(ArenaData& own) {
    own.nSeason = Seasons::Arena(Now()).number;
    // Each exchange moves a value to its nPrev field and resets it in one step. The best values
    // and the stars are left alone.
    own.nPrevArenaPoint = std::exchange(own.nArenaPoint, ARENA_FIRST_POINTS);
    own.nPrevArenaRanking = std::exchange(own.nRanking, 0);
    own.nPrevMasterGradeRatio = std::exchange(own.nMasterGradeRatio, 1000);
    own.nPrevAttackSuccessCount = std::exchange(own.nAttackSuccessCount, 0);
    own.nPrevAttackFailCount = std::exchange(own.nAttackFailCount, 0);
    own.nPrevDefenseSuccessCount = std::exchange(own.nDefenseSuccessCount, 0);
    own.nPrevDefenseFailCount = std::exchange(own.nDefenseFailCount, 0);
}

/// The stars are those of a week, and of no season.
void ChangeArenaSeason(Account& player) {
    ArenaData& own = ArenaStanding(player);
    int stars = own.nArenaStar;
    // Has to run before BeginArenaSeason, while nSeason and the values are still those of the old
    // season. Taking a round back may overwrite the whole record, which is why the stars are held
    // aside and restored at the end.
    PutRoundAway(player, "arena", own.nSeason, {&own});
    BeginArenaSeason(own);
    TakeRoundBack(player, "arena", own.nSeason, {&own});
    own.nArenaStar = stars;
}

}  // namespace

DESCRIBE(ArenaWeek, number, starsUntil, hasFought, hasBegun, untoldRewards)

ArenaData& ArenaStanding(Account& player) {
    return player.Part<ArenaData>();
}

ArenaGrade OwnArenaGrade(const Account& player) {
    const auto& own = player.Part<ArenaData>();
    return ArenaGradeOf(own.nArenaPoint, own.nMasterGradeRatio);
}

void NeedOpenArena() {
    constexpr int SEASON_IS_COUNTED = 20891, WEEK_HAS_ENDED = 20892;
    Need(!UtilFunction::checkArenaCalculate(), SEASON_IS_COUNTED);
    Need(UtilFunction::checkArenaRewardCalulate() < 1, WEEK_HAS_ENDED);
}

int PointsOfAttack(int attackerPoints, int defenderPoints, bool isWin) {
    // The division drops the remainder, so a gap under 25 gives even odds: 16 for a win, -10 for a
    // defeat. With 1500 against 1250 the odds are -10, and the limits make it 6 and -16.
    int odds = (defenderPoints - attackerPoints) / 25;
    return isWin ? std::clamp(16 + odds, 6, 30) : -std::clamp(10 - odds, 3, 16);
}

void AddArenaPoints(Account& player, int points) {
    ArenaData& own = ArenaStanding(player);
    own.nArenaPoint = std::max(own.nArenaPoint + points, 1);  // to the client 0 means "the player's own"
    player.Part<ArenaWeek>().hasFought = true;
    RankAnew(own);
}

int MastersOfArena(int ownPoints) {
    return IsMasterScore(ownPoints) +
           static_cast<int>(std::ranges::count_if(OtherPlayers(), IsMasterScore, &OtherPlayer::arenaPoints));
}

int MasterRatioOfOther(int points) {
    // OthersAbove leaves the player out of the rank, and the 0 takes the place of the player's own
    // points among the masters.
    return MasterGradeRatio(points, 1 + OthersAbove(points), MastersOfArena(0));
}

ANSWER(CI_Arena_Data, RESULT) {
    reply << std::as_const(player).Part<ArenaData>() << request.Decode4();
}

ON(NEW_CHARACTER, Arena) {
    ArenaStanding(player).nArenaPoint = ARENA_FIRST_POINTS;
    ArenaStanding(player).nSeason = Seasons::Arena(Now()).number;
    // Without this, CATCH_UP would take the first week for a new one.
    player.Part<ArenaWeek>().number = Seasons::ArenaWeek(Now()).number;
}

ON(CLOCK_SET_BACK, Arena) {
    // A time left ahead of the clock would hold back the free list for longer than the usual wait.
    NoLater(ArenaStanding(player).nRemainResetTime);
    NoLater(player.Part<ArenaAttacks>().lastTime);
}

/// A good last season, and in this one a few wins short of the next grade.
ON(ADVANCED_SAMPLE, Arena) {
    ArenaData& own = ArenaStanding(player);
    auto fight = [&own](int points, int won, int lost) {
        own.nArenaPoint = points;
        own.nAttackSuccessCount = won;
        own.nAttackFailCount = lost;
        own.nDefenseSuccessCount = won / 3;
        own.nDefenseFailCount = lost;
        RankAnew(own);
    };
    // Ranked at 1935, these values become the best, and 1740 and 1490 are too low to replace them.
    // The second BeginArenaSeason overwrites the previous season, so 1740 is what remains there.
    fight(1935, 96, 21);
    BeginArenaSeason(own);
    fight(1740, 71, 18);
    BeginArenaSeason(own);
    fight(1490, 38, 9);
    own.nArenaStar = 28;
}

ON(CATCH_UP, Arena) {
    int week = Seasons::ArenaWeek(Now()).number;
    // Compares for difference, not for later, so a clock set back to another week counts as a
    // change too. However many weeks have passed, at most one is paid.
    if (std::as_const(player).Part<ArenaWeek>().number == week) return;
    player.Part<ArenaWeek>().number = week;
    // The pay reads the points and the grade, so it must come before ChangeArenaSeason resets
    // them.
    if (std::exchange(player.Part<ArenaWeek>().hasFought, false)) PayArenaWeek(player);
    if (ArenaStanding(player).nSeason != Seasons::Arena(Now()).number) ChangeArenaSeason(player);
}

ON(NEW_WEEK, Arena) {
    ArenaWeek& week = player.Part<ArenaWeek>();
    int sunday = UtilFunction::GetWeeklyInitTime(), last = std::exchange(week.starsUntil, sunday);
    // The first week of a character begins after its sample was made.
    if (!std::exchange(week.hasBegun, true)) return;
    ArenaStars won;
    won.stars = std::exchange(ArenaStanding(player).nArenaStar, 0);
    // The stars are put away under the end of their own week, and the new week is looked up under
    // its own. If nothing was kept for that one, the count stays at the 0 set above.
    PutRoundAway(player, "arena stars", last, {&won});
    if (TakeRoundBack(player, "arena stars", sunday, {&won})) ArenaStanding(player).nArenaStar = won.stars;
}

ON(AFTER_LOGIN, Arena) {
    // AT_LOGIN has handed the list over by now; emptied, it is not shown again at the next login.
    player.Part<ArenaWeek>().untoldRewards->Datas.Clear();
}

AT_LOGIN(Arena) {
    login.sArenaData = player.Part<ArenaData>();
    login.mGuardTowerDatas = player.Part<GuardTowerDatas>();
    login.m_mArenaWeekRewardInventoryDatas = player.Part<ArenaWeek>().untoldRewards;
}
