/*
 * Draws one of several marches, picked by a value of the running event, with the art that belongs
 * to it. MakeList settles which march it is, fills the daily card and passes the index of the
 * first ladder quest to ShowLadder. That finds the page of five steps the player has reached and
 * draws its cards and gauge. Pages are found by arithmetic on quest indices, so the hundred quests
 * of a ladder have to be numbered consecutively and in order.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/QuestStatus.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"

/// A hero's long march: a ladder of a hundred steps, of which five are shown, and three quests a day. The
/// operators choose which of three heroes it is.
class ZiVuriPopup_Event_RunArthur : public EventPage {
protected:
    void MakeList() override;

    Ref<SlotQuestEventCard> m_DailyQuestCard, m_OnceQuestCard;
    Ref<Slider> m_Gauge;
    Ref<Label> m_ValueText;
    Ref<Object> m_Onward;                                          // shown while more steps follow
    std::vector<Ref<Object>> m_BGPanelList, m_GaugeCharacterList;  // one of each for each variant
    float m_stepWidth = 0;                                         // on the gauge

private:
    void ShowLadder(int firstQuest);
};

COMPONENT(ZiVuriPopup_Event_RunArthur, EventPage)
FIELDS(m_DailyQuestCard, m_OnceQuestCard, m_Gauge, m_ValueText, m_Onward, m_BGPanelList, m_GaugeCharacterList,
       m_stepWidth)
NEEDS(m_DailyQuestCard, m_OnceQuestCard, m_Gauge, m_ValueText, m_Onward);

void ZiVuriPopup_Event_RunArthur::MakeList() {
    using EventBlocks::MARCHES;
    auto event = UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_RUNARTHUR);
    // The first march is the fallback when there is no event data or its nValue1 matches no hero.
    size_t chosen = 0;
    for (size_t i = 0; event && i < std::size(MARCHES); ++i)
        if (MARCHES[i].hero == event->nValue1) chosen = i;
    // Both lists run parallel to MARCHES, so entry i has to belong to march i. The others are
    // switched off in the same pass.
    for (auto* list : {&m_BGPanelList, &m_GaugeCharacterList})
        for (size_t i = 0; i < list->size(); ++i) (*list)[i]->SetActive(i == chosen);

    EventQuests::Show(m_DailyQuestCard, EventQuests::Of(MARCHES[chosen].daily), EventQuests::WithWholeCount);
    ShowLadder(MARCHES[chosen].miles.first);
}

void ZiVuriPopup_Event_RunArthur::ShowLadder(int firstQuest) {
    constexpr int STEPS = 100, SHOWN = 5, COME_SO_FAR = 22794;
    auto ladder = EventQuests::Of({firstQuest, firstQuest + STEPS - 1});
    // The first step's requirement serves as the length of every step, so the ladder has to rise
    // evenly from zero.
    int eachStep = ladder.empty() ? 0 : ladder.front()->excelData.require;
    auto open = std::ranges::find_if_not(ladder, EventQuests::IsClaimed);
    // The page is that of the first unclaimed step: at offset 12 it is 12 / 5 = 2, which holds
    // offsets 10 to 14. When all are claimed, offset 99 gives page 19, so the last page stays on
    // show.
    int page = (open == ladder.end() ? STEPS - 1 : (*open)->excelData.index - firstQuest) / SHOWN;
    auto steps = EventQuests::Of({firstQuest + page * SHOWN, firstQuest + (page + 1) * SHOWN - 1});
    EventQuests::Show(m_OnceQuestCard, steps, [&](auto& cell, auto& quest, auto& texts) {
        // A cell's gauge begins where the step before it ended: with steps of 10, the one that
        // requires 30 runs from 20.
        cell.SetGaugeStart(quest->excelData.require - eachStep);
        texts.value = Format("{0:#,0}", quest->excelData.require);
    });
    if (steps.empty()) return;

    bool goesOn = page + 1 < STEPS / SHOWN;  // then the gauge reaches one step further
    // The gauge counts from the end of the previous page. With steps of 10, page 2 has from = 100
    // and to = 150 + 10 = 160, so a count of 125 stands at 25 of 60.
    int count = ProgressOf(*steps.back()), from = page * SHOWN * eachStep;
    int to = steps.back()->excelData.require + (goesOn ? eachStep : 0);
    Object& gauge = m_Gauge->GetObject();
    // The width grows by one step along with the range, goesOn counting as 1, so a step is equally
    // wide on each page.
    gauge.SetSize({m_stepWidth * static_cast<float>(SHOWN + goesOn), gauge.Size().y});
    UtilFunction::SetUI_SliderMaxMin(m_Gauge, static_cast<float>(to - from), 0,
                                     static_cast<float>(count - from));
    m_Onward->SetActive(goesOn);
    m_ValueText->SetText(ResManagerMessage::GetMsg(COME_SO_FAR, {count}));
}
