/*
 * Brings an account up to the present: checks the clock, regenerates tickets, begins a new day or
 * week where the stored one no longer runs, and gives other code its moments to join in. The
 * stored times are ends, not beginnings.
 */
#include "sandbox/account/Days.h"

#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/player/ClockCheck.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/world/Now.h"

DESCRIBE(UntoldResets, isNewDay, isNewWeek)

static void BeginDay(Account& player) {
    CharacterData& character = Character(player);
    // Stores the new end and keeps the old one, since the quests are told both.
    int lastDay = std::exchange(character.DailyInitGMTime, UtilFunction::GetDailyInitTime());
    character.EnterBossRaid = character.ChallengeMissionChangeCount = character.ItemDrawTime = 0;
    character.dHappyTimeDatas->Datas.Clear();
    BeginQuestDay(player, lastDay, character.DailyInitGMTime);
    player.Part<UntoldResets>().isNewDay = true;
    Moment::Run(Moment::NEW_DAY, player);
}

static void BeginWeek(Account& player) {
    int& weekEnd = Character(player).WeeklyInitGMTime;
    int lastWeek = std::exchange(weekEnd, UtilFunction::GetWeeklyInitTime());
    BeginQuestWeek(player, lastWeek, weekEnd);
    player.Part<UntoldResets>().isNewWeek = true;
    Moment::Run(Moment::NEW_WEEK, player);
}

/// False also before it has begun: a clock may have written its end that was ahead.
static bool IsRunning(int end, int length) {
    // With end 1000 and length 100 it runs from 900 to 999; at 899 the end was written by a clock
    // ahead.
    return Now() < end && Now() >= end - length;
}

ON(CLOCK_SET_BACK, Character) {
    CharacterData& character = Character(player);
    NoLaterForNow(player, "birth", character.RegDate);
    for (int* time : {&character.ItemDrawTime, &character.HeroTrainnigCoolTime,
                      &character.RequestRefreshCoolTime, &character.GuildCoolTime})
        NoLater(*time);
}

void CatchUp(Account& player) {
    if (!HasCharacter(player)) return;
    const CharacterData& character = Character(std::as_const(player));
    // Of all times that an account keeps, that of its energy is never more than some minutes old.
    CheckClock(player, Tickets(player).APGenTime);
    RegenerateTickets(player);
    // One call begins at most one day and one week, however many were missed. CATCH_UP comes last,
    // when both are renewed.
    if (!IsRunning(character.DailyInitGMTime, A_DAY)) BeginDay(player);
    if (!IsRunning(character.WeeklyInitGMTime, A_WEEK)) BeginWeek(player);
    Moment::Run(Moment::CATCH_UP, player);
}
