/*
 * Fills one quest card from its `QuestData` and the quest's row in the table, and sends the claim
 * when its button is pressed. `SetCardData` just stores what it gets and marks the card due, and
 * `Draw` reads it all together. The setters for the button and for the gauge's start do not mark
 * the card, so call them before it is drawn.
 */
#include "menus/events/SlotQuestEventCard.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/quest/DataQuest_Achievement.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/quest/QuestRewards.h"

using namespace UtilFunction;

COMPONENT(SlotQuestEventCard, Card)
FIELDS(m_Panel, CompletePanel, ReadyPanel, slotItemCard, Title, ValueText, SubText, Gauge, RecieveButton,
       IconImage, Marker, m_isRecieveButtonActive)
HANDLERS(OnButtonReceive);

void SlotQuestEventCard::SetCardData(Ptr<QuestData> data, Texts texts) {
    m_QuestData = std::move(data);
    m_texts = std::move(texts);
    MarkDue();
}

void SlotQuestEventCard::Draw() {
    auto quest = m_QuestData ? RowOf<DataQuest_Achievement>(m_QuestData->QuestIndex) : nullptr;
    // Without data or a row the panel is hidden, and the parts below keep what they last showed.
    SetUI_ActiveSelf(m_Panel, quest != nullptr);
    if (!quest) return;
    auto& row = quest->excelData;
    // Progress past the goal is cut: 12 of 10 counts as 10.
    int count = std::min(m_QuestData->Count, row.require);
    SetUI_Text(Title, m_texts.title.value_or(row.name));
    SetUI_Text(ValueText, m_texts.value.value_or(EventQuests::OutOf(count, row.require)));
    if (m_texts.sub) SetUI_Text(SubText, *m_texts.sub);
    // The gauge measures this step alone: from 10 to 30 with a count of 15, it runs from 0 to 20
    // and stands at 5.
    SetUI_SliderMaxMin(Gauge, static_cast<float>(row.require - m_gaugeStart), 0,
                       static_cast<float>(count - m_gaugeStart));
    if (slotItemCard) slotItemCard->SetItem(row.rewarditem, row.count);

    _tagQUESTSTATUS status = m_QuestData->eStatus;
    SetUI_ActiveSelf(CompletePanel, status == _tagQUESTSTATUS::FINISH);
    SetUI_ActiveSelf(ReadyPanel, status == _tagQUESTSTATUS::CLEAR);
    SetUI_ActiveSelf(RecieveButton, m_isRecieveButtonActive || status == _tagQUESTSTATUS::CLEAR);
    EventQuests::ShowOnButton(RecieveButton, status);
}

void SlotQuestEventCard::OnButtonReceive() {
    if (m_QuestData) NetworkManager::SendPacket_QuestReward(m_QuestData->QuestIndex);
}
