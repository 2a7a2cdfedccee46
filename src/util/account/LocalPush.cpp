/*
 * Works out when the device should remind the player of something, and registers or cancels the
 * alarms for it. Most setters take the same path: cancel their number, test options and game
 * state, compute the seconds left and pass them through Remind to SetLocalPush, which may still
 * refuse. Because the cancel comes before the tests, calling such a setter again after an option
 * or a time has changed brings its reminder up to date. The setters read UserData, which must be
 * filled before they run.
 */
#include "util/account/LocalPush.h"

#include "data/ResManagerMessage.h"
#include "data/main/DataMain_Config.h"
#include "data/quest/QuestValueKey.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/base/TimeSpans.h"
#include "framework/sdk/LPPlugController.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/OptionData.h"
#include "state/account/TicketData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionData.h"
#include "state/shop/HeroDrawData.h"
#include "state/shop/ShopStore.h"
#include "state/stage/PreLocalStatus.h"
#include "util/event/EventCalendar.h"
#include "util/stage/Seasons.h"
#include "util/stage/StageQueries.h"

namespace LocalPush {
namespace {

constexpr int MORNING_HOUR = 9, NIGHT_HOUR = 21;

// Texts.
constexpr int GAME_TITLE = 1, LOGIN_GIFT_WAITS = 50034, COME_BACK = 50001, ARENA_ENDS_SOON = 22461,
              TICKETS_ARE_FULL = 23657, SUMMON_IS_FREE = 23662, TRAINING_IS_OVER = 21063,
              PARTY_IS_BACK = 21524, NEXT_DRAW_IS_OPEN = 50036;

void Remind(int number, int seconds, int text) {
    UtilFunction::SetLocalPush(number, seconds, ResManagerMessage::GetMsg(text));
}

void RemindTomorrowMorning(int number, int text) {
    DateTime now = UtilFunction::GetConvertGmTimeSecondLocalDataTime(UtilFunction::GetNowGmTimeSecond());
    // Adding the day after the date is built carries over the end of a month. At 22:30 the wait is
    // 10.5 hours, 37,800 seconds; at 01:00 it is 32 hours, since tomorrow goes by the calendar.
    DateTime morning = DateTime{now.year, now.month, now.day, MORNING_HOUR}.AddDays(1);
    Remind(number, static_cast<int>(morning.Seconds() - now.Seconds()), text);
}

Ptr<QuestValueData> LoginCounter(_tagQUESTCATEGORY category) {
    return UserData::dOnceQuestValueDatas->GetOrAddData(QuestValueKey(category));
}

}  // namespace
}  // namespace LocalPush

namespace UtilFunction {

// A refused reminder returns before RegisterAlarm and leaves an earlier one with the same number
// standing, so callers that want it gone must cancel first.
void SetLocalPush(int nPushID, int nSec, const std::string& sContent) {
    using namespace LocalPush;
    // Callers pass differences of times unchecked and rely on this to drop moments that have
    // already passed.
    if (nSec < 1 || sContent.empty()) return;
    int hour = GetUnixTimeStampToDateTime(static_cast<double>(Clock::DeviceTime() / 1000 + nSec), true).hour;
    // The hour tested is the one at which the reminder would appear, not the present one: two
    // hours ahead at 20:00 is 22:00 and is refused. 9:00 passes, 8:59 does not.
    if (UserData::sOptionData->PushNight < 1 && (hour >= NIGHT_HOUR || hour < MORNING_HOUR)) return;
    using namespace std::string_literals;
    std::string body = JSON::ToJson({{"type", "game"s},
                                     {"title", ResManagerMessage::GetMsg(GAME_TITLE)},
                                     {"content", sContent},
                                     {"title_color", "ffffc207"s},
                                     {"content_color", "ffffffff"s},
                                     {"noti_bg_color", "ff1c3655"s},
                                     {"priority", "max"s}});
    // Widened before multiplying, because 30 days are 2,592,000,000 milliseconds, more than a
    // 32-bit int holds.
    LPPlugController::Instance()->RegisterAlarm(nPushID, int64_t{nSec} * 1000, body);
}

void CancelLocalPush(int nPushID) {
    LPPlugController::Instance()->CancelAlarm(nPushID);
}

void CancelRequestMissionPushes() {
    // These are the numbers that OfRequestSlot gives for the slots -3 to 5: slot 5 has 696, slot 1
    // has 700, slot -3 has 704. Slot -4 would fall on 705, which is LABYRINTH_TICKETS.
    for (int number : {700, 701, 702, 703, 704, 696, 697, 698, 699}) CancelLocalPush(number);
}

void CancelAllLocalPush() {
    using namespace LocalPush;
    for (int number : {CONSECUTIVE_LOGIN, WELCOME_BACK, TRAINING, ITEM_DRAW}) CancelLocalPush(number);
    CancelRequestMissionPushes();
}

void SetPushAllow() {
    bool isAllowed = UserData::sOptionData->PushAll > 0;
    LPPlugController::Instance()->SetPushAllow(isAllowed);
    LPPlugController::Instance()->SetLocalPushAllow(isAllowed);
}

void SetConsecutiveLoginPush() {
    using namespace LocalPush;
    CancelLocalPush(CONSECUTIVE_LOGIN);
    if (!NetworkManager::isEventCondition(_tagEVENT_TYPE::EVENT_CONSECUTIVE_LOGIN)) return;
    // With a Flow other than 1 the cancel above is all that happens.
    if (LoginCounter(_tagQUESTCATEGORY::CONSECUTIVE_LOGIN)->Flow == 1)
        RemindTomorrowMorning(CONSECUTIVE_LOGIN, LOGIN_GIFT_WAITS);
}

void SetWelcomeBackPush() {
    using namespace LocalPush;
    CancelLocalPush(WELCOME_BACK);
    // Outside the event the reminder comes after the configured number of days. During it, a count
    // of 1 brings one tomorrow morning, and with another count none is set.
    if (!NetworkManager::isEventCondition(_tagEVENT_TYPE::EVENT_WELCOMEBACK))
        Remind(WELCOME_BACK, ToInt(DataMain_Config::GetConfigValue("c_returnreward_term") * A_DAY),
               COME_BACK);
    else if (LoginCounter(_tagQUESTCATEGORY::TOTAL_LOGIN_WELCOMBACK)->Count == 1)
        RemindTomorrowMorning(WELCOME_BACK, COME_BACK);
}

void SetEndArenaPush() {
    using namespace LocalPush;
    CancelLocalPush(ARENA_END);
    int before = Tuning("c_arena_sunday_push_time");
    if (UserData::sOptionData->PushAll < 1 || before < 1) return;
    int now = GetNowGmTimeSecond();
    // If the week ends in 10,000 seconds and the lead is 3,600, the reminder comes in 6,400.
    // Within the lead the result is below 1 and SetLocalPush drops it.
    Remind(ARENA_END, Seasons::ArenaWeek(now).end - before - now, ARENA_ENDS_SOON);
}

void SetFreeItemGachaPush() {
    using namespace LocalPush;
    constexpr int MYSTIC_SUMMON = 201;
    CancelLocalPush(FREE_SUMMON);
    if (UserData::sOptionData->PushAll < 1 || UserData::sOptionData->PushItemGacha < 1) return;
    if (!IsStageCleared(Tuning("c_button_summon_mystery_open"))) return;
    int intoTheWeek = Tuning("c_mystic_summon_reservation_push_reminder_time");
    int nextWeek = UserData::sCharacterData->WeeklyInitGMTime;
    // Without an offset or a known weekly reset there is nothing to reckon from, so no reminder is
    // set.
    if (intoTheWeek < 1 || nextWeek < 1) return;

    int now = GetNowGmTimeSecond();
    auto lastFree = UserData::dHeroDrawResetDatas->GetData(MYSTIC_SUMMON);
    bool isUsed = lastFree && lastFree->nResetTime > now;
    // The start of the present week, one week before the next reset, plus the offset. With an
    // offset of three days and two days gone, it is due in one day; if the free summon is already
    // used, in eight.
    int due = nextWeek - A_WEEK + intoTheWeek;
    if (isUsed || now >= due) due += A_WEEK;
    Remind(FREE_SUMMON, due - now, SUMMON_IS_FREE);
}

void SetTrainingPush() {
    using namespace LocalPush;
    CancelLocalPush(TRAINING);
    // The cancel stands outside this test, so switching the option off also removes a reminder
    // that is still waiting.
    if (UserData::sOptionData->PushTrainingCenter > 0)
        Remind(TRAINING, GetRemainTime(UserData::sCharacterData->HeroTrainnigCoolTime), TRAINING_IS_OVER);
}

void SetRequestMissionPush(const RequestMissionData& mission) {
    using namespace LocalPush;
    CancelLocalPush(OfRequestSlot(mission.nSlot));
    // A mission without base data loses its old reminder and gets no new one. Missions share the
    // option PushTrainingCenter with training.
    if (!mission.sRequestBaseData || UserData::sOptionData->PushTrainingCenter < 1) return;
    SetLocalPush(OfRequestSlot(mission.nSlot), GetRemainTime(mission.nCompleteTime),
                 ResManagerMessage::GetMsg(PARTY_IS_BACK, {mission.sRequestBaseData->excelData.name}));
}

void SetItemDrawPush() {
    using namespace LocalPush;
    CancelLocalPush(ITEM_DRAW);
    const CharacterData& player = *UserData::sCharacterData;
    if (player.lItemDrawDatas->nRemainCount > 0 && UserData::sOptionData->PushHappyGift > 0)
        Remind(ITEM_DRAW, GetRemainTime(player.ItemDrawTime), NEXT_DRAW_IS_OPEN);
}

void SetMaxLabyrinthTicketPush(bool isSwitchedOn) {
    using namespace LocalPush;
    int today = GetNowGmTimeAddHour(0, GetResionOffSetTime()).day;
    // A reference, so that the assignment further down also updates the shared stage info.
    int& lastDay = PreLocalStatus::g_SelectStageInfo->nLastLabyrinthTicketPushKey;
    // Returns before the cancel, so a waiting reminder stays. The day is not marked either: if the
    // tickets fill up later today, the next call still gets through.
    if ((today == lastDay && !isSwitchedOn) ||
        UserData::sTicketData->nLabyrinthTicket < Tuning("c_labyrinth_max_ticket"))
        return;
    auto labyrinth = DataStage_AreaBase::Instance()->FindResource(_tagDEFAULT::LABYRINTH_ROOT_INDEX);
    if (labyrinth && !IsStageCleared(labyrinth->excelData.prev_stage)) return;

    // The day is marked before the options are tested, so it counts as done even when they forbid
    // the reminder. Switching the option on therefore needs isSwitchedOn to get past the check
    // above.
    lastDay = today;
    SaveLocalInt(Setting::UserPrefs_LastLabyrinthTicketPushKey(), today);
    CancelLocalPush(LABYRINTH_TICKETS);
    if (UserData::sOptionData->PushAll > 0 && UserData::sOptionData->PushLabyrinthTicket > 0)
        Remind(LABYRINTH_TICKETS, Tuning("c_labyrinth_reservation_push_reminder_time"), TICKETS_ARE_FULL);
}

}  // namespace UtilFunction
