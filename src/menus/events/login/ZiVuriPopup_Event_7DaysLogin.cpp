/*
 * Shows the seven daily gifts as quest cards, with a title that follows the status of each quest.
 * `EventQuests::Show` makes the cards and calls the lambda for the texts.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/QuestStatus.h"

/// A gift to claim for each of the player's first seven days.
class ZiVuriPopup_Event_7DaysLogin : public EventPage {
protected:
    void MakeList() override {
        constexpr int FIRST_DAY = EventBlocks::SEVEN_DAYS.first, FIRST_GIFT_NAME = 25041, COMPLETED = 20396,
                      WAITS_FOR_YOU = 21894;
        auto days = EventQuests::Of(EventBlocks::SEVEN_DAYS);
        EventQuests::Show(m_QuestCard, days, [](auto&, auto& quest, auto& texts) {
            // Counts from 0, so the quest indexes must follow on from `FIRST_DAY`. The third quest
            // gives 2: its title is the text of day 3 and its gift's name is message 25043.
            int day = quest->excelData.index - FIRST_DAY;
            _tagQUESTSTATUS status = StatusOf(*quest);
            // The day is named only while its quest is in progress; any status besides that and
            // `CLEAR` reads as completed.
            texts.title =
                status == _tagQUESTSTATUS::PROGRESS
                    ? EventQuests::DayText(day + 1)
                    : ResManagerMessage::GetMsg(status == _tagQUESTSTATUS::CLEAR ? WAITS_FOR_YOU : COMPLETED);
            texts.sub = ResManagerMessage::GetMsg(FIRST_GIFT_NAME + day);
        });
    }

    Ref<SlotQuestEventCard> m_QuestCard;
};

COMPONENT(ZiVuriPopup_Event_7DaysLogin, EventPage) FIELDS(m_QuestCard) NEEDS(m_QuestCard);
