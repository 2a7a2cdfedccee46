#include "engine/objects/ComponentClass.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/Cells.h"
#include "menus/shared/QuestStatus.h"

/// Base of the festivals: five chains of quests, and a gift by mail for each day on which the player comes.
class FestivalPage : public EventPage {
protected:
    void ShowFestival(std::span<const QuestBlock> chains, QuestBlock days) {
        EventQuests::ShowChains(m_QuestCard, chains, true);
        ShowCells(m_LoginQuestCard->GetObject().Parent(), m_LoginQuestCard, EventQuests::Of(days), ShowDay);
    }

    Ref<SlotQuestEventCard> m_QuestCard, m_LoginQuestCard;

private:
    static void ShowDay(SlotQuestEventCard& cell, const EventQuests::Quest& day) {
        int logins = ProgressOf(*day);
        cell.Marker->SetActive(logins == day->excelData.require);
        cell.SetCardData(EventQuests::StateOfGift(day, logins >= day->excelData.require));
    }
};

COMPONENT(FestivalPage, EventPage) FIELDS(m_QuestCard, m_LoginQuestCard) NEEDS(m_QuestCard, m_LoginQuestCard);

/// The harvest festival.
class ZiVuriPopup_Event_Chuseok : public FestivalPage {
protected:
    void MakeList() override { ShowFestival(EventBlocks::HARVEST, EventBlocks::HARVEST_DAYS); }
};

COMPONENT(ZiVuriPopup_Event_Chuseok, FestivalPage);

/// The festival of the new year.
class ZiVuriPopup_Event_HappyNewYear : public FestivalPage {
protected:
    void MakeList() override { ShowFestival(EventBlocks::LANTERNS, EventBlocks::LANTERN_DAYS); }
};

COMPONENT(ZiVuriPopup_Event_HappyNewYear, FestivalPage);
