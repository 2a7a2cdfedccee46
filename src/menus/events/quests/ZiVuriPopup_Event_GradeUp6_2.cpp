/*
 * Lists the quests that lead to a six-star hero, and puts the name of each quest's reward item
 * under it.
 */
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "engine/objects/ComponentClass.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"

/// A beginner's way to the first hero with six stars.
class ZiVuriPopup_Event_GradeUp6_2 : public EventPage {
protected:
    void MakeList() override {
        EventQuests::Show(m_QuestCard, EventQuests::Of(EventBlocks::SIX_STARS),
                          [](auto&, auto& quest, auto& texts) {
                              auto reward = RowOf<DataItem_Item>(quest->excelData.rewarditem);
                              // A reward without an item row gets an empty text instead of a name.
                              texts.sub = reward ? reward->excelData.name : "";
                          });
    }

    Ref<SlotQuestEventCard> m_QuestCard;
};

COMPONENT(ZiVuriPopup_Event_GradeUp6_2, EventPage) FIELDS(m_QuestCard) NEEDS(m_QuestCard);
