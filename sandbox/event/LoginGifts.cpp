// What a player gets for coming: each day's gifts go to the mail.
#include "sandbox/event/LoginGifts.h"

#include "data/hero/DataHero_HeroBase.h"
#include "data/quest/DataQuest_Promotion_Mission.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/ClockCheck.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/shop/EventShops.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/quest/PromotionMissionData.h"

namespace {

// The player's own memory of visits, from which the handlers below decide which gifts are due.
struct LoginDays : Record {
    int lastDay = 0;              // when the player first came on the last day
    bool hasStreakGift = false;   // today; after the last one, its page is shown this day still
    std::vector<int> promotions;  // the missions that were ever opened
    // Missions past their time are kept, not deleted, so that a clock set back can return them to
    // the running ones.
    std::vector<Ptr<PromotionMissionData>> promotionsOver;
};
DESCRIBE(LoginDays, lastDay, hasStreakGift, promotions, promotionsOver)

void MailGift(Account& player, const std::string& text, Prize gift) {
    // An item number of 0 means no gift, so a row may leave some of its three rewards empty.
    if (gift.itemID > 0) SendMail(player, text, gift.itemID, gift.amount);
}

/// False when there is no gift for that day.
bool MailGiftsOfDay(Account& player, _tagQUESTCATEGORY category, int day, const char* occasion,
                    int event = 0) {
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator(static_cast<int>(category))) {
        auto& row = quest.excelData;
        if (quest.Type() != _tagQUESTTYPE::TOTAL_LOGIN || quest.Category() != category || row.flow != day ||
            row.category_special_key != event || row.lv_limit > LevelOf(player))
            continue;
        for (Prize gift : {Prize{row.rewarditem, row.count}, Prize{row.sub_reward1, row.sub_reward1_count},
                           Prize{row.sub_reward2, row.sub_reward2_count}})
            MailGift(player, Format(Words(player, "{0}, day {1}", "{0} {1}일차"), occasion, day), gift);
        // The first row that fits ends the search, so where several fit one day and level, the
        // order of the table decides.
        return true;
    }
    return false;
}

// Flow is the last gift day that was mailed, and the next one is due once Count has gone above it.
// With Count 2 and Flow 4, nothing comes until Count reaches 5; then gift 5 is mailed and Flow
// becomes 5. When the table has no further day, Flow stays where it is.
void ContinueStreak(Account& player) {
    constexpr auto IN_A_ROW = _tagQUESTCATEGORY::CONSECUTIVE_LOGIN;
    // Cleared before the early returns, or yesterday's flag would still show the page.
    player.Part<LoginDays>().hasStreakGift = false;
    auto event = RunningEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_CONSECUTIVE_LOGIN);
    if (!event) return;
    Character(player).ConsecutiveLoginEventID = event->nValue1;
    QuestValueData& streak = OnceCounter(player, IN_A_ROW);
    if (streak.Count <= streak.Flow ||
        !MailGiftsOfDay(player, IN_A_ROW, streak.Flow + 1, Words(player, "Days in a row", "연속 출석")))
        return;
    ++streak.Flow;
    player.Part<LoginDays>().hasStreakGift = true;
}

// Opens a period of gifts after a long absence and mails the next of them on each call while that
// period lasts. Days on which the player stays away do not use up a gift, but they do use up the
// time.
void WelcomeBack(Account& player) {
    constexpr auto SINCE_RETURN = _tagQUESTCATEGORY::TOTAL_LOGIN_WELCOMBACK;
    // Reads the old visit and stores the new one in one step, so the gap is measured before it is
    // lost. A 0 means there was no visit yet, which is no return.
    int lastDay = std::exchange(player.Part<LoginDays>().lastDay, Now());
    int& end = Character(player).WelcomBackEventExpireTime;
    if (lastDay > 0 && Now() - lastDay >= Tuning("c_returnreward_term") * A_DAY) {
        end = Now() + Tuning("c_returnreward_limit") * A_DAY;
        // Set to 0 because the increment below then makes this very visit day 1.
        OnceCounter(player, SINCE_RETURN).Count = 0;
    }
    if (Now() < end)
        MailGiftsOfDay(player, SINCE_RETURN, ++OnceCounter(player, SINCE_RETURN).Count,
                       Words(player, "Welcome back", "복귀 환영"));
}

// The number of the festival is part of the counter's key, so two festivals do not share their
// count of visits. The same number picks the rows of that festival in the gift table.
void VisitFestival(Account& player, _tagGMEVENT_TYPE festival, const char* name) {
    constexpr auto VISITS = _tagQUESTCATEGORY::TOTAL_LOGIN_HNY;
    if (!RunningEvent(player, festival)) return;
    int event = static_cast<int>(festival);
    int day = ++QuestsOf(player)->once.counters.Counter(QuestValueKey(VISITS, event)).Count;
    MailGiftsOfDay(player, VISITS, day, name, event);
}

// A mission still runs in the very second of its ExpireTime.
bool IsPromotionOver(const Ptr<PromotionMissionData>& mission) {
    return mission->ExpireTime < Now();
}

// Called once at the opening and then on each new day. The count goes up first, so the first call
// sends gifts[0]. With five gifts the fifth call sends gifts[4], and a sixth raises the count but
// sends nothing.
void ContinuePromotion(Account& player, PromotionMissionData& mission) {
    auto gifts = NeedRow<DataQuest_Promotion_Mission>(mission.MissionID).Gifts();
    if (++mission.LoginCount > std::ssize(gifts)) return;
    auto [item, count] = gifts[mission.LoginCount - 1];
    MailGift(
        player,
        Format(Words(player, "For a rising star, day {0}", "승급 축하 선물 {0}일차"), mission.LoginCount),
        {item, count});
}

}  // namespace

IN_CALENDAR(LoginGifts) {
    calendar.Run(_tagGMEVENT_TYPE::EVENTPAGE_7DAYS_LOGIN);
    // ContinueStreak copies this value to the character as the number of the streak event.
    calendar.Run(_tagGMEVENT_TYPE::EVENTPAGE_CONSECUTIVE_LOGIN).nValue1 = 1;
}

ON(NEW_DAY, LoginGifts) {
    using enum _tagQUESTCATEGORY;
    using GM = _tagGMEVENT_TYPE;
    constexpr int DAYS_OF_CALENDAR = 28, JEWEL_BOXES = 5;
    // The calendar starts over after 28 days: a count of 28 gives day 28, and 29 gives day 1.
    // Today must be counted already, as a count of 0 would give day 0.
    MailGiftsOfDay(player, TOTAL_LOGIN, (OnceCounter(player, TOTAL_LOGIN).Count - 1) % DAYS_OF_CALENDAR + 1,
                   Words(player, "Your daily gift", "출석 선물"));
    ContinueStreak(player);
    WelcomeBack(player);
    VisitFestival(player, GM::EVENTPAGE_CHUSEOK, Words(player, "Harvest Moon", "한가위"));
    VisitFestival(player, GM::EVENTPAGE_SPECIALWEEK, Words(player, "Week of Lanterns", "등불 축제"));
    if (RunningEvent(player, GM::EVENTPAGE_7DAYS_LOGIN)) ++OnceCounter(player, TOTAL_LOGIN_7DAYS).Count;
    // The item is the one that the calendar of the quest events puts into nValue3.
    if (auto jewels = RunningEvent(player, GM::EVENTPAGE_KNIGHT_OF_THE_ROUND_TABLE))
        MailGift(player, Words(player, "From the round table", "원탁에서 보낸 선물"),
                 {jewels->nValue3, JEWEL_BOXES});
    for (Prize money : EventMoneyOfTheDay(player))
        MailGift(player, Words(player, "For the market", "장터에서 사용하세요."), money);
    for (auto visit : {FIRST_LOGIN, FIRST_LOGIN_AWAKENING, FIRST_LOGIN_CAPSULEMACHINE, FIRST_LOGIN_NEWYEAR,
                       FIRST_LOGIN_GRADEUP6})
        CountAtLeast(player, QuestDeed{visit}, 1);

    auto& missions = PromotionMissions(player).Datas;
    // Set aside before the loop, so that a mission past its time gets no further gift.
    SetAsideOver(missions, player.Part<LoginDays>().promotionsOver, IsPromotionOver);
    for (auto& mission : missions) ContinuePromotion(player, *mission);
}

// A last visit in the future would make the gap negative, and a real absence would not be seen as
// one. Missions that are not over by the new time run again.
ON(CLOCK_SET_BACK, LoginGifts) {
    NoLaterForNow(player, "last visit", player.Part<LoginDays>().lastDay);
    TakeBackFromOver(PromotionMissions(player).Datas, player.Part<LoginDays>().promotionsOver,
                     IsPromotionOver);
}

AT_LOGIN(LoginGifts) {
    // The flag dates from the last new day, so a second login on the same day shows the page too.
    login.m_isShowConsecutiveLoginEvent = player.Part<LoginDays>().hasStreakGift;
    login.lPromotionMissionData = player.Part<PromotionMissionDatas>();
}

PromotionMissionDatas& PromotionMissions(Account& player) {
    return player.Part<PromotionMissionDatas>();
}

// Opens at most one mission per call. The first hero above five stars opens GRADE6 whatever its
// element, and later ones open the mission of their element.
void OpenPromotionMission(Account& player, const HeroData& hero) {
    using enum _tagPROMOTION_MISSION;
    constexpr int FIVE_STARS = 5,
                  NEXT_ELEMENT = static_cast<int>(GRADE6_FIRE) - static_cast<int>(GRADE6_WATER);
    if (hero.StarGrade < FIVE_STARS) return;
    auto wasOpened = [&](int id) { return std::ranges::count(player.Part<LoginDays>().promotions, id) > 0; };
    int id = static_cast<int>(hero.StarGrade == FIVE_STARS ? GRADE5 : GRADE6);
    // Elements count from 1 and their missions lie at equal steps: element 1 gives GRADE6_WATER,
    // element 2 gives GRADE6_FIRE, and so on. This holds only while the enum keeps that spacing.
    if (hero.StarGrade > FIVE_STARS && wasOpened(id))
        id = static_cast<int>(GRADE6_WATER) +
             (NeedRow<DataHero_HeroBase>(hero.HeroID).elenemt - 1) * NEXT_ELEMENT;
    auto row = DataQuest_Promotion_Mission::Instance()->FindResource(id);
    if (!row || wasOpened(id)) return;

    // This note outlives the mission itself, so the same one cannot open again after it has run
    // out.
    NotePromotionMission(player, id);
    auto mission = New<PromotionMissionData>();
    mission->MissionID = id;
    mission->HSN = hero.HSN;
    mission->HeroID = hero.HeroID;
    mission->ExpireTime = Now() + row->excelData.Mission_Expire_Time;
    PromotionMissions(player).SetData(mission);
    // The first gift comes at once; the others wait for the next new days.
    ContinuePromotion(player, *mission);
}

// A number noted twice does no harm to the lookup, which asks only whether there is one.
void NotePromotionMission(Account& player, int missionID) {
    player.Part<LoginDays>().promotions.push_back(missionID);
}
