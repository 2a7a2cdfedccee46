/*
 * Shows one quest step as a card whose title, receive button and completed background follow the
 * quest's status. SetCardData stores the values, and both Draw and the button handler work from
 * them.
 */
#include "menus/events/quests/SlotSilverQuestCard.h"

#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/quest/QuestRewards.h"

COMPONENT(SlotSilverQuestCard, Card)
FIELDS(TitleText, slotItemCard, RecieveButton, CompleteBg, Arrow)
HANDLERS(OnButtonReceive) NEEDS(TitleText, slotItemCard);

void SlotSilverQuestCard::SetCardData(int nQuestIndex, int nQuestCount, bool isShowArrow) {
    m_nQuestIndex = nQuestIndex;
    m_nQuestCount = nQuestCount;
    m_isShowArrow = isShowArrow;
    // Comes last, since Draw reads the three fields above.
    MarkDue();
}

void SlotSilverQuestCard::Draw() {
    using UtilFunction::SetUI_ActiveSelf;
    auto quest = RowOf<DataQuest_Achievement>(m_nQuestIndex);
    // An index without a row leaves the card as it was.
    if (!quest) return;
    _tagQUESTSTATUS status = StatusOf(*quest, m_nQuestCount);
    TitleText->SetText(quest->excelData.name);
    slotItemCard->SetItem(quest->excelData.rewarditem, quest->excelData.count);
    // In PROGRESS the title stands without button or background, in CLEAR the button takes its
    // place, and in FINISH the title is back together with the background.
    SetUI_ActiveSelf(TitleText, status != _tagQUESTSTATUS::CLEAR);
    SetUI_ActiveSelf(RecieveButton, status == _tagQUESTSTATUS::CLEAR);
    SetUI_ActiveSelf(CompleteBg, status == _tagQUESTSTATUS::FINISH);
    SetUI_ActiveSelf(Arrow, m_isShowArrow);
}

void SlotSilverQuestCard::OnButtonReceive() {
    NetworkManager::SendPacket_QuestReward(m_nQuestIndex);
}
