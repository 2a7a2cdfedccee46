/*
 * Lists gifts by day for two login events, with a mark on the days already given. Each page's
 * `MakeList` picks its range of quests and works out how many days have been given, then passes
 * both to `ShowGifts` of the base, which fills a card for each day. The cards take their state
 * from that number.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/Cells.h"
#include "menus/shared/QuestStatus.h"
#include "net/Tuning.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/quest/QuestStore.h"

/// Base of the pages with a few days of gifts that come by mail.
class LoginGiftPage : public EventPage {
protected:
    void ShowGifts(const EventQuests::Quests& days, int daysGiven) {
        // The cards are made in the template's own parent, so the template's place in the layout
        // decides where they appear.
        ShowCells(m_GiftCard->GetObject().Parent(), m_GiftCard, days,
                  [=](SlotQuestEventCard& cell, auto& day) {
                      auto& row = day->excelData;
                      // A day has up to three gifts, one to a line. An item without a row adds an
                      // empty string, so unused rewards leave no blank line.
                      std::string gifts = Line(row.rewarditem, row.count) +
                                          Line(row.sub_reward1, row.sub_reward1_count) +
                                          Line(row.sub_reward2, row.sub_reward2_count);
                      // Each line ends with a break, and the last one is dropped. The check is
                      // needed because `pop_back` on an empty string is undefined.
                      if (!gifts.empty()) gifts.pop_back();
                      // `flow` is the number of the day: with 3 days given, days 1 to 3 count as
                      // given and day 4 does not.
                      cell.SetCardData(EventQuests::StateOfGift(day, daysGiven >= row.flow),
                                       {.title = EventQuests::DayText(row.flow), .sub = gifts});
                  });
    }

    Ref<SlotQuestEventCard> m_GiftCard;

private:
    static std::string Line(int itemID, int count) {
        auto item = RowOf<DataItem_Item>(itemID);
        if (!item) return "";
        // The number is written only above 1, with separators for thousands: 1000 becomes x1,000.
        return item->excelData.name +
               (count > 1 ? Format(" <color=#ffe682>x{0:#,0}</color>\n", count) : "\n");
    }
};

COMPONENT(LoginGiftPage, EventPage) FIELDS(m_GiftCard) NEEDS(m_GiftCard);

/// For five days in a row: how many the player has now, and the most so far, which have been paid.
class ZiVuriPopup_Event_ConsecutiveLogin : public LoginGiftPage {
protected:
    void MakeList() override {
        auto days = EventQuests::Of({60301, 60305});
        // The counter below is looked up by the key of the first day, so an empty list has to end
        // here.
        if (days.empty()) return;
        auto logins = UserData::dOnceQuestValueDatas->GetOrAddData(days.front()->sValueKey);
        // Gifts follow the best run, not the present one. With `Count` 2 and `Flow` 4, four days
        // are marked as given, while the two gauges stand at 2 and 4.
        ShowGifts(days, logins->Flow);
        for (auto [gauge, count] : {std::pair{m_NowGauge, logins->Count}, {m_MaxGauge, logins->Flow}})
            UtilFunction::SetUI_SliderMaxMin(gauge, static_cast<float>(days.size()), 0,
                                             static_cast<float>(count));
    }

    Ref<Slider> m_NowGauge, m_MaxGauge;
};

COMPONENT(ZiVuriPopup_Event_ConsecutiveLogin, LoginGiftPage) FIELDS(m_NowGauge, m_MaxGauge);

/// For the first three days of a player who has come back.
class ZiVuriPopup_Event_WelcomeBack : public LoginGiftPage {
protected:
    void MakeList() override {
        constexpr int WITHIN_SO_MANY_DAYS = 21252;
        // Set before the quests are looked up, so the text is there even if the list is empty.
        UtilFunction::SetUI_Text(
            m_RewardDescText,
            ResManagerMessage::GetMsg(WITHIN_SO_MANY_DAYS, {Tuning("c_returnreward_limit")}));
        auto days = EventQuests::Of({60601, 60603});
        // The progress of the first day's quest serves as the number of days given for the whole
        // list.
        if (!days.empty()) ShowGifts(days, ProgressOf(*days.front()));
    }

    int EndTime() const override { return UserData::sCharacterData->WelcomBackEventExpireTime; }

    Ref<Label> m_RewardDescText;
};

COMPONENT(ZiVuriPopup_Event_WelcomeBack, LoginGiftPage) FIELDS(m_RewardDescText);
