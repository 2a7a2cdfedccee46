/*
 * Fills the event page with the cards of the fairy quest chains, passing false to ShowChains where
 * the festivals pass true.
 */
#include "engine/objects/ComponentClass.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"

/// The fairies' favours: five chains of quests.
class ZiVuriPopup_Event_FairyReward : public EventPage {
protected:
    void MakeList() override { EventQuests::ShowChains(m_QuestCard, EventBlocks::FAIRIES, false); }

    Ref<SlotQuestEventCard> m_QuestCard;
};

COMPONENT(ZiVuriPopup_Event_FairyReward, EventPage) FIELDS(m_QuestCard) NEEDS(m_QuestCard);
