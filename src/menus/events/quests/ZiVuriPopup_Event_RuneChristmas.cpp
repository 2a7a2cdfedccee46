/*
 * Shows the daily quests and, below them, only the current round of milestones, with the number of
 * rounds already completed.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/RewardTrack.h"

/// Silver that is spent in winter: two quests a day, and four rounds of milestones.
class ZiVuriPopup_Event_RuneChristmas : public EventPage {
protected:
    void MakeList() override {
        // ROUNDS is written out here and not derived from SPENT_IN_ALL, so the two have to be
        // changed together.
        constexpr int ROUNDS_DONE = 72042, ROUNDS = 4;
        EventQuests::Show(m_QuestCard, EventQuests::Of(EventBlocks::SPENT_TODAY));
        EventQuests::Set set = EventQuests::CurrentSet(EventBlocks::SPENT_IN_ALL);
        // The round's own starting value goes along with its quests, so the track needn't begin at
        // zero.
        auto [spent, most] = EventQuests::ShowMilestones(*m_Track, set.quests, set.from);
        m_ValueText->SetText(EventQuests::OutOf(spent, most));
        m_SilverText->SetText(ResManagerMessage::GetMsg(ROUNDS_DONE, {set.completed, ROUNDS}));
    }

    Ref<SlotQuestEventCard> m_QuestCard;
    Ref<RewardTrack> m_Track;
    Ref<Label> m_SilverText, m_ValueText;
};

COMPONENT(ZiVuriPopup_Event_RuneChristmas, EventPage)
FIELDS(m_QuestCard, m_Track, m_SilverText, m_ValueText)
NEEDS(m_QuestCard, m_Track, m_SilverText, m_ValueText);
