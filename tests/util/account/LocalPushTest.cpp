/*
 * Checks when reminders are planned on the device and when they are left out. The tests set up the
 * player's state and the clock, call the function that plans a reminder and then look up its
 * number through DueIn. Planning again must also take back a reminder that no longer applies,
 * which is why several tests call the same function repeatedly without cancelling in between.
 */
#include "util/account/LocalPush.h"

#include "engine/device/Device.h"
#include "framework/Application.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/OptionData.h"
#include "state/account/TicketData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/shop/HeroDrawData.h"
#include "state/shop/ShopStore.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/state/PlayerTest.h"

namespace {

class Reminders : public PlayerTest {
protected:
    // Gives 0 for a notice that is not planned. No real notice is mistaken for that, since one due
    // in 0 seconds is not planned at all.
    static int64_t DueIn(int number) {
        auto* notice = Device::PlannedNotice(number);
        return notice ? notice->seconds : 0;
    }
};

// The quiet time begins with hour 21 and ends with hour 9: a notice at 21 * HOUR is dropped and
// one a second earlier comes, while 9 * HOUR comes and a second earlier does not. The last row has
// the night allowed and is still dropped, for its 0 seconds.
TEST_F(Reminders, KeepQuietAtNightUnlessAllowed) {
    for (auto [seconds, atNight, comes] : {std::tuple(21 * HOUR - 1, 0, true),
                                           {21 * HOUR, 0, false},
                                           {9 * HOUR - 1, 0, false},
                                           {9 * HOUR, 0, true},
                                           {HOUR, 1, true},
                                           {0, 1, false}}) {
        UserData::sOptionData->PushNight = atNight;
        UtilFunction::SetLocalPush(1, seconds, "text");
        EXPECT_EQ(Device::PlannedNotice(1) != nullptr, comes) << seconds;
        UtilFunction::CancelLocalPush(1);
    }
}

TEST_F(Reminders, ALogoutCancelsThoseOfEveryRequestSlot) {
    for (int slot = 1; slot <= 5; ++slot)
        UtilFunction::SetLocalPush(LocalPush::OfRequestSlot(slot), 5, "text");
    // The arena's reminder is the counterexample: it has to outlive the call, in spite of that
    // call's name.
    UtilFunction::SetLocalPush(LocalPush::ARENA_END, 5, "text");
    UtilFunction::CancelAllLocalPush();
    for (int number = 696; number <= 700; ++number) EXPECT_EQ(DueIn(number), 0) << number;
    EXPECT_EQ(DueIn(610), 5);
}

TEST_F(Reminders, APlayerIsCalledBackAfterAMonthOrForTheSecondGift) {
    Tune({{"c_returnreward_term", 30}});
    UtilFunction::SetWelcomeBackPush();
    EXPECT_EQ(DueIn(100), 30 * DAY);
    UserData::sCharacterData->WelcomBackEventExpireTime = MONDAY + WEEK;
    // With one login counted, the reminder is for 9 o'clock on the next day. With two the gift has
    // been reached, and the reminder planned in the round before must be gone.
    for (auto [logins, due] : {std::pair(1, DAY + 9 * HOUR), {2, 0}}) {
        UserData::dOnceQuestValueDatas->SetData("914|0|0|0|0", logins);
        UtilFunction::SetWelcomeBackPush();
        EXPECT_EQ(DueIn(100), due);
    }
}

TEST_F(Reminders, OfArenaAndFreeSummonFollowTheWeek) {
    Tune({{"c_arena_origin_time", MONDAY - 1},
          {"c_arena_sunday_push_time", DAY - 1},
          {"c_button_summon_mystery_open", 5},
          {"c_mystic_summon_reservation_push_reminder_time", DAY}});
    // A week after the origin is MONDAY + WEEK - 1; taking off the DAY - 1 of the setting leaves
    // exactly 6 days.
    UtilFunction::SetEndArenaPush();
    EXPECT_EQ(DueIn(610), 6 * DAY);

    UserData::sCharacterData->WeeklyInitGMTime = MONDAY + WEEK;
    // Plans anew and then reads the result, so that each check sees the state just set up.
    auto dueNow = [] { return UtilFunction::SetFreeItemGachaPush(), DueIn(706); };
    EXPECT_EQ(dueNow(), 0);
    Clear(5);
    EXPECT_EQ(dueNow(), DAY);
    // The moment a day after MONDAY has now come, so the next one is a week later.
    SetNow(MONDAY + DAY);
    EXPECT_EQ(dueNow(), WEEK);
    // Back at MONDAY, but with the free summon used until the next week begins: 7 days until then
    // and 1 more for the reminder.
    SetNow(MONDAY);
    auto used = New<HeroDrawResetData>();
    used->nResetTime = MONDAY + WEEK;
    UserData::dHeroDrawResetDatas->Datas.Set(201, used);
    EXPECT_EQ(dueNow(), WEEK + DAY);
}

TEST_F(Reminders, OfFullTicketsComeOnceADayEvenAfterARestart) {
    Tune({{"c_labyrinth_max_ticket", 5}, {"c_labyrinth_reservation_push_reminder_time", 60}});
    // Four tickets are not full. The fifth brings the reminder, a second try on the same day does
    // not, and the next day it comes again.
    for (auto [tickets, day, due] : {std::tuple(4, 0, 0), {5, 0, 60}, {5, 0, 0}, {5, 1, 60}}) {
        SetNow(MONDAY + day * DAY);
        UtilFunction::CancelLocalPush(705);
        // Stands in for a restart: the choices in memory are dropped and read back, so the day of
        // the last reminder must have been stored.
        UtilFunction::ForgetScreenChoices();
        PreLocalStatus::g_SelectStageInfo->LoadStored();
        UserData::sTicketData->nLabyrinthTicket = tickets;
        UtilFunction::SetMaxLabyrinthTicketPush();
        EXPECT_EQ(DueIn(705), due);
    }
}

}  // namespace
