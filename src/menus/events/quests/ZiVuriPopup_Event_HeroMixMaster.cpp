/*
 * Lists the fusion quests for beginners, each with a coloured count that stops at its requirement,
 * and treats the receive button of daily quests in a way of its own.
 */
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/QuestStatus.h"

/// Rewards for a beginner who prepares heroes for a mix.
class ZiVuriPopup_Event_HeroMixMaster : public EventPage {
protected:
    void MakeList() override {
        EventQuests::Show(m_QuestCard, EventQuests::Of(EventBlocks::FUSION),
                          [](auto& cell, auto& quest, auto& texts) {
                              int require = quest->excelData.require;
                              texts.value = Format("<color=#FFE682>{0:#,0}/{1:#,0}</color>",
                                                   std::min(ProgressOf(*quest), require), require);
                              // For a daily quest the button is hidden only in PROGRESS, so it
                              // stays visible after the claim too.
                              if (quest->Type() == _tagQUESTTYPE::DAILY_QUEST)
                                  cell.SetRecieveButtonActive(StatusOf(*quest) != _tagQUESTSTATUS::PROGRESS);
                          });
    }

    Ref<SlotQuestEventCard> m_QuestCard;
};

COMPONENT(ZiVuriPopup_Event_HeroMixMaster, EventPage) FIELDS(m_QuestCard) NEEDS(m_QuestCard);
