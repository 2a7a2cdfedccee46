#include "sandbox/account/Days.h"

#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/world/Now.h"

DESCRIBE(UntoldResets, isNewDay, isNewWeek)

static void BeginDay(Account& player) {
    CharacterData& character = Character(player);
    bool followsTheLast = Now() < character.DailyInitGMTime + A_DAY;
    character.DailyInitGMTime = UtilFunction::GetDailyInitTime();
    character.EnterBossRaid = character.ChallengeMissionChangeCount = character.ItemDrawTime = 0;
    character.dHappyTimeDatas->Datas.Clear();
    BeginQuestDay(player, followsTheLast);
    player.Part<UntoldResets>().isNewDay = true;
    Moment::Run(Moment::NEW_DAY, player);
}

static void BeginWeek(Account& player) {
    Character(player).WeeklyInitGMTime = UtilFunction::GetWeeklyInitTime();
    BeginQuestWeek(player);
    player.Part<UntoldResets>().isNewWeek = true;
    Moment::Run(Moment::NEW_WEEK, player);
}

/// Of all times that an account keeps, that of its energy is never more than some minutes old.
static bool WasClockAhead(const Account& player) {
    return Tickets(player).APGenTime > Now() + A_MINUTE;
}

ON(CLOCK_SET_BACK, Character) {
    CharacterData& character = Character(player);
    if (character.DailyInitGMTime > UtilFunction::GetDailyInitTime()) character.DailyInitGMTime = Now();
    if (character.WeeklyInitGMTime > UtilFunction::GetWeeklyInitTime()) character.WeeklyInitGMTime = Now();
    for (int* time : {&character.RegDate, &character.ItemDrawTime, &character.HeroTrainnigCoolTime,
                      &character.RequestRefreshCoolTime, &character.GuildCoolTime})
        NoLater(*time);
}

void CatchUp(Account& player) {
    if (!HasCharacter(player)) return;
    const CharacterData& character = Character(std::as_const(player));
    if (WasClockAhead(player)) Moment::Run(Moment::CLOCK_SET_BACK, player);
    RegenerateTickets(player);
    if (Now() >= character.DailyInitGMTime) BeginDay(player);
    if (Now() >= character.WeeklyInitGMTime) BeginWeek(player);
    Moment::Run(Moment::CATCH_UP, player);
}
