/*
 * Lists the quests of type `GUILD_QUEST` as cards, with their clear rate beside them. The page
 * keeps no quest data: each `Draw` takes the list anew, and replies from the server mark the page
 * due.
 */
#include "engine/objects/ComponentClass.h"
#include "menus/guild/GuildScene.h"
#include "menus/quests/lists/QuestClearRatePanel.h"
#include "menus/quests/lists/QuestLists.h"
#include "menus/quests/lists/SlotQuestCard.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Replies.h"
#include "net/wire/PacketProtocol.h"

/// The page of the week's guild quests. Its cells claim the rewards.
class ZiVuriScreen_Guild_ReportQuest : public GuildPage {
public:
    void OnCreate() override {
        using enum PacketProtocol::EINTERCLIENT;
        // Either reply can change what the cards show, so both lead to a new drawing.
        OnReply(this, {IC_QuestReward, IC_UpdateValue}, &Card::MarkDue);
    }

protected:
    void Draw() override;

    Ref<CardList> m_QuestContent;
    Ref<QuestClearRatePanel> m_QuestClearRatePanel;
};

// Both fields are needed because `Draw` dereferences them unchecked.
COMPONENT(ZiVuriScreen_Guild_ReportQuest, GuildPage)
FIELDS(m_QuestContent, m_QuestClearRatePanel) NEEDS(m_QuestContent, m_QuestClearRatePanel);

void ZiVuriScreen_Guild_ReportQuest::Draw() {
    m_QuestContent->Show<SlotQuestCard>(QuestLists::Listed(_tagQUESTTYPE::GUILD_QUEST),
                                        &SlotQuestCard::SetQuest);
    m_QuestClearRatePanel->SetData(_tagQUESTTYPE::GUILD_QUEST);
}
