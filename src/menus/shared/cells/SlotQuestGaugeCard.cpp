/*
 * Shows the reward of a quest, or a plain item, with a count text, a stamp once it is taken and a
 * button while it can be claimed. Both setters store values and mark the card due, and Draw later
 * fills the parts from them. The button sends the request for the stored quest.
 */
#include "menus/shared/cells/SlotQuestGaugeCard.h"

#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/quest/DataQuest_Achievement.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/NetworkManager.h"
#include "net/requests/quest/QuestRewards.h"

using namespace UtilFunction;

COMPONENT(SlotQuestGaugeCard, Card)
FIELDS(m_Panel, Complete, Line, RecieveButton, slotItemCard, CountText)
HANDLERS(OnButtonReceive) NEEDS(slotItemCard, CountText);

void SlotQuestGaugeCard::SetCardData(int nQuestIndex, _tagQUESTSTATUS eStatus, bool isDrawLine,
                                     const std::string& sCountText) {
    auto quest = RowOf<DataQuest_Achievement>(nQuestIndex);
    // An unknown quest becomes item 0 with no quest index; Draw hides the panel if that item has
    // no row.
    if (!quest) return SetCardDatabyItemID(0, 0, eStatus);
    auto& row = quest->excelData;
    SetCardDatabyItemID(row.rewarditem, row.count, eStatus, isDrawLine,
                        sCountText.empty() ? Format("{0:#,0}", row.require) : sCountText);
    // Has to follow the call above, which resets the index to 0.
    m_nQuestIndex = nQuestIndex;
}

void SlotQuestGaugeCard::SetCardDatabyItemID(int nItemID, int nAmount, _tagQUESTSTATUS eStatus,
                                             bool isDrawLine, const std::string& sCountText) {
    m_nQuestIndex = 0;
    m_nItemID = nItemID;
    m_nAmount = nAmount;
    m_eStatus = eStatus;
    m_isDrawLine = isDrawLine;
    // Without a text of its own an item shows its amount, while a quest has already passed its
    // requirement, such as "1,000".
    m_sCountText = sCountText.empty() ? Format("{0:#,0}", nAmount) : sCountText;
    MarkDue();
}

void SlotQuestGaugeCard::Draw() {
    bool isKnown = RowOf<DataItem_Item>(m_nItemID) != nullptr;
    SetUI_ActiveSelf(m_Panel, isKnown);
    if (!isKnown) return;
    bool isTaken = m_eStatus == _tagQUESTSTATUS::FINISH;
    slotItemCard->SetItem(m_nItemID, isTaken ? 0 : m_nAmount);  // the stamp would lie over the number
    CountText->SetText(m_sCountText);
    CountText->SetColor(HexToColor(isTaken ? "#ffe682" : "#f3ead2"));
    SetUI_ActiveSelf(Line, m_isDrawLine);
    SetUI_ActiveSelf(Complete, isTaken);
    SetUI_ActiveSelf(RecieveButton, m_eStatus == _tagQUESTSTATUS::CLEAR);
}

void SlotQuestGaugeCard::OnButtonReceive() {
    // An index of 0 marks a card filled by item alone, which has no quest to claim.
    if (m_eStatus == _tagQUESTSTATUS::CLEAR && m_nQuestIndex > 0)
        NetworkManager::SendPacket_QuestReward(m_nQuestIndex);
}
