/*
 * Shows the login calendar one week at a time, with today's gift on a card of its own kind.
 * `MakeList` decorates the week tabs with their seventh-day gifts and goes to the current week,
 * and `OnLoginEventTab` fills that week's cards, as it does for any week the player picks. Both
 * take the days from `Calendar` and the current day from `Today`. `OnNotice` has to come before
 * the page is shown if today's stamp is to be animated.
 */
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/quests/lists/SlotQuestCard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/quest/QuestStore.h"
#include "ui/choices/UITabControl.h"

/// The calendar of 28 gifts for logging in, week by week. They come by mail; after the last it begins anew.
class ZiVuriPopup_Event_Login : public EventPage {
public:
    void OnNotice() override { m_isShowCompleteAnimation = true; }

protected:
    void MakeList() override;
    void OnLoginEventTab(int week);

    Ref<UITabControl> m_Weeks;
    std::vector<Ref<Object>> m_lNowBG;  // these four by week
    std::vector<Ref<SlotItemCard>> m_lWeekItem;
    std::vector<Ref<Label>> m_lItemName, m_lDayText;
    Ref<Object> m_Days, m_SeventhDay;
    Ref<SlotQuestCard> m_SlotQuestCard_Login, m_SlotQuestCard_Login_Today, m_SlotQuestCard_Login_Good,
        m_SlotQuestCard_Login_Good_Today;

private:
    static constexpr int DAYS = 28, WEEK = 7;

    static int Today();  // from 1
    static EventQuests::Quests Calendar();
    // Weeks count from 0: days 1 to 7 give 0, and day 8 gives 1.
    static int WeekOf(int day) { return (day - 1) / WEEK; }
    void DecorateTab(const DataQuest_Achievement::Row& seventhDay);

    bool m_isShowCompleteAnimation = false;  // today is stamped before the player's eyes
};

COMPONENT(ZiVuriPopup_Event_Login, EventPage)
FIELDS(m_Weeks, m_lNowBG, m_lWeekItem, m_lItemName, m_lDayText, m_Days, m_SeventhDay, m_SlotQuestCard_Login,
       m_SlotQuestCard_Login_Today, m_SlotQuestCard_Login_Good, m_SlotQuestCard_Login_Good_Today)
HANDLERS(OnLoginEventTab)
NEEDS(m_Weeks, m_Days, m_SeventhDay, m_SlotQuestCard_Login, m_SlotQuestCard_Login_Today,
      m_SlotQuestCard_Login_Good, m_SlotQuestCard_Login_Good_Today);

int ZiVuriPopup_Event_Login::Today() {
    // A reference into the account's store, so the correction below is written there and not just
    // used here.
    int& logins =
        UserData::dOnceQuestValueDatas->Counter(QuestValueKey(_tagQUESTCATEGORY::TOTAL_LOGIN)).Count;
    logins = std::max(logins, 1);  // who sees it has logged in
    // Goes round within 1 to 28: login 28 is day 28, login 29 is day 1 again.
    return (logins - 1) % DAYS + 1;
}

EventQuests::Quests ZiVuriPopup_Event_Login::Calendar() {
    constexpr auto LOGINS = _tagQUESTCATEGORY::TOTAL_LOGIN;
    EventQuests::Quests days;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator(static_cast<int>(LOGINS)))
        if (quest.Category() == LOGINS && quest.Type() == _tagQUESTTYPE::TOTAL_LOGIN &&
            quest.excelData.lv_limit <= UserData::sCharacterData->GetPlayerLevel())
            days.push_back(&quest);
    return days;
}

void ZiVuriPopup_Event_Login::MakeList() {
    for (auto& day : Calendar())
        if (day->excelData.flow % WEEK == 0) DecorateTab(day->excelData);
    int week = WeekOf(Today());
    // If the current week is already selected, its cards are filled directly, so a redraw
    // refreshes them without a change of tab.
    week == m_Weeks->Selected() ? OnLoginEventTab(week) : m_Weeks->OnSelectTab(week);
    // Lowered after the current week has been filled, so later redraws and visits to its tab show
    // the stamp without the animation.
    m_isShowCompleteAnimation = false;
}

void ZiVuriPopup_Event_Login::DecorateTab(const DataQuest_Achievement::Row& seventhDay) {
    int week = WeekOf(seventhDay.flow);
    auto item = RowOf<DataItem_Item>(seventhDay.rewarditem);
    // A week beyond the tabs is passed over. The bound is that of `m_lNowBG`; the other three
    // lists must be at least as long, because `at` throws past their end.
    if (!item || week < 0 || week >= std::ssize(m_lNowBG)) return;
    m_lNowBG[week]->SetActive(week == WeekOf(Today()));
    m_lWeekItem.at(week)->SetItem(seventhDay.rewarditem);
    m_lItemName.at(week)->SetText(item->excelData.name);
    m_lDayText.at(week)->SetText(seventhDay.name);
}

void ZiVuriPopup_Event_Login::OnLoginEventTab(int week) {
    // Both places are emptied first, or the cards of the week shown before would remain.
    Cells::Clear(m_Days);
    Cells::Clear(m_SeventhDay);
    for (auto& day : Calendar()) {
        int number = day->excelData.flow;
        if (WeekOf(number) != week) continue;
        bool isToday = number == Today(), isSeventh = number % WEEK == 0;
        // Two questions choose among four templates. Day 14 takes a Good card, and if it is also
        // today, the Good_Today one.
        auto& cell = isSeventh ? (isToday ? m_SlotQuestCard_Login_Good_Today : m_SlotQuestCard_Login_Good)
                               : (isToday ? m_SlotQuestCard_Login_Today : m_SlotQuestCard_Login);
        Cells::Add(isSeventh ? m_SeventhDay : m_Days, cell, number, [&](Object& copy, int) {
            // Only today's card may animate, and only while the flag from `OnNotice` is still up.
            copy.Get<SlotQuestCard>()->SetCardData(EventQuests::StateOf(day, day->excelData.require),
                                                   isToday && m_isShowCompleteAnimation);
        });
    }
}
