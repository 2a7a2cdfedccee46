#include "engine/objects/ComponentClass.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"

/// A beginner's rewards for ten floors of the tower. The one to go for next is marked.
class ZiVuriPopup_Event_Tower : public EventPage {
protected:
    void MakeList() override {
        auto floors = EventQuests::Of(EventBlocks::TOWER);
        auto next = std::ranges::find_if_not(floors, EventQuests::IsClaimed);
        EventQuests::Show(m_QuestCard, floors, [&](auto& cell, auto& quest, auto& texts) {
            texts.title = std::to_string(quest->excelData.require);
            cell.Marker->SetActive(next != floors.end() && quest == *next);
        });
    }

    Ref<SlotQuestEventCard> m_QuestCard;
};

COMPONENT(ZiVuriPopup_Event_Tower, EventPage) FIELDS(m_QuestCard) NEEDS(m_QuestCard);
