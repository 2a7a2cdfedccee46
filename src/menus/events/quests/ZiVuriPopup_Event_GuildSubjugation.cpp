/*
 * Shows the guild dungeon quests as cards with whole counts, and below them a milestone track for
 * the wins of all dungeons. ShowMilestones fills the track and returns the two numbers for the
 * text.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/RewardTrack.h"

/// Wins in each of the guild's dungeons, and in all of them together.
class ZiVuriPopup_Event_GuildSubjugation : public EventPage {
protected:
    void MakeList() override {
        constexpr int WINS_IN_ALL = 72046;
        EventQuests::Show(m_QuestCard, EventQuests::Of(EventBlocks::GUILD_DUNGEONS),
                          EventQuests::WithWholeCount);
        // The wins and the highest goal come from the same call as the track, so text and gauge
        // agree.
        auto [wins, most] = EventQuests::ShowMilestones(*m_Track, EventQuests::Of(EventBlocks::GUILD_WINS));
        m_ValueText->SetText(ResManagerMessage::GetMsg(WINS_IN_ALL, {wins, most}));
    }

    Ref<SlotQuestEventCard> m_QuestCard;
    Ref<RewardTrack> m_Track;
    Ref<Label> m_ValueText;
};

COMPONENT(ZiVuriPopup_Event_GuildSubjugation, EventPage)
FIELDS(m_QuestCard, m_Track, m_ValueText) NEEDS(m_QuestCard, m_Track, m_ValueText);
