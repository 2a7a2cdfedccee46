/*
 * Fills two separate blocks, the daily quests and the milestones of the whole event, and writes
 * the progress of each into its title. The titles take their numbers from the same quest lists
 * that the cards are drawn from.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/RewardTrack.h"

/// Rewards for enhancing runes: today, and over the whole event.
class ZiVuriPopup_Event_RuneBonus : public EventPage {
protected:
    void MakeList() override {
        using ResManagerMessage::GetMsg;
        constexpr int SO_MANY = 20425, TODAY = 72051, IN_ALL = 72052;
        auto daily = EventQuests::Of(EventBlocks::RUNES_TODAY);
        EventQuests::Show(m_QuestCard, daily, [](auto&, auto& quest, auto& texts) {
            texts.title = GetMsg(SO_MANY, {quest->excelData.require});
        });
        // An empty list has no last quest to read, so the title is then left as it was. Otherwise
        // the last quest gives both numbers, for instance 7 and 10.
        if (!daily.empty())
            m_DailyQuestTitleText->SetText(
                GetMsg(TODAY, {ProgressOf(*daily.back()), daily.back()->excelData.require}));
        // ShowMilestones draws the track and also returns the two totals for the title.
        auto [done, most] = EventQuests::ShowMilestones(*m_Track, EventQuests::Of(EventBlocks::RUNES_IN_ALL));
        m_OnceQuestTitleText->SetText(GetMsg(IN_ALL, {done, most}));
    }

    Ref<SlotQuestEventCard> m_QuestCard;
    Ref<RewardTrack> m_Track;
    Ref<Label> m_DailyQuestTitleText, m_OnceQuestTitleText;
};

COMPONENT(ZiVuriPopup_Event_RuneBonus, EventPage)
FIELDS(m_QuestCard, m_Track, m_DailyQuestTitleText, m_OnceQuestTitleText)
NEEDS(m_QuestCard, m_Track, m_DailyQuestTitleText, m_OnceQuestTitleText);
