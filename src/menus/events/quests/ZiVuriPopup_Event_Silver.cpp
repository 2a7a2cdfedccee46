/*
 * Draws two rows of steps, one for today and one for the current round of the whole event, both
 * through ShowSteps. That method fills the cards and also returns the progress towards the row's
 * last step. MakeList puts those numbers into the texts and the gauge, so each row is drawn before
 * its figures are written.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/events/quests/SlotSilverQuestCard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/QuestStatus.h"

/// Rewards for the silver that is earned: today, and in three rounds over the whole event.
class ZiVuriPopup_Event_Silver : public EventPage {
protected:
    void MakeList() override {
        constexpr int SILVER_IN_ALL = 21034, ROUNDS = 3;
        UtilFunction::SetUI_TextNumber(
            m_DailySilverValue,
            ShowSteps(m_SlotQuestCard1, EventQuests::Of(EventBlocks::EARNED_TODAY)).value);
        EventQuests::Set set = EventQuests::CurrentSet(EventBlocks::EARNED_IN_ALL);
        auto [earned, most] = ShowSteps(m_SlotQuestCard2, set.quests);
        m_OnceSilverValue->SetText(EventQuests::OutOf(earned, most));
        // The round in progress is one more than those completed: 1 completed gives 2/3. The cap
        // keeps the title at 3/3 once all three are done, where it would otherwise read 4/3.
        m_OnceSilverTitle->SetText(Format("{0} ({1}/{2})", ResManagerMessage::GetMsg(SILVER_IN_ALL),
                                          std::min(set.completed + 1, ROUNDS), ROUNDS));
        // ShowSteps has already capped earned at most, so the gauge's value doesn't pass its end.
        UtilFunction::SetUI_SliderMaxMin(m_Gauge, static_cast<float>(most), 0, static_cast<float>(earned));
    }

    Ref<SlotSilverQuestCard> m_SlotQuestCard1, m_SlotQuestCard2;
    Ref<Label> m_DailySilverValue, m_OnceSilverValue, m_OnceSilverTitle;
    Ref<Slider> m_Gauge;

private:
    // The last step stands for the whole row, so the steps have to come in ascending order of
    // requirement.
    static EventQuests::Stretch ShowSteps(const Ref<SlotSilverQuestCard>& cell,
                                          const EventQuests::Quests& steps) {
        ShowCells(cell->GetObject().Parent(), cell, steps,
                  [](SlotSilverQuestCard& card, auto& quest, int place) {
                      // The last argument tells a card whether another one stands before it in the
                      // row.
                      card.SetCardData(quest->excelData.index, ProgressOf(*quest), place > 0);
                  });
        // Without steps there is no last one to read, and the empty result goes to the texts
        // instead.
        if (steps.empty()) return {};
        int most = steps.back()->excelData.require;
        // Progress beyond the last step is cut off: 1200 towards 1000 is returned as 1000 of 1000.
        return {std::min(ProgressOf(*steps.back()), most), most};
    }
};

COMPONENT(ZiVuriPopup_Event_Silver, EventPage)
FIELDS(m_SlotQuestCard1, m_SlotQuestCard2, m_DailySilverValue, m_OnceSilverValue, m_OnceSilverTitle, m_Gauge)
NEEDS(m_SlotQuestCard1, m_SlotQuestCard2, m_OnceSilverValue, m_OnceSilverTitle);
