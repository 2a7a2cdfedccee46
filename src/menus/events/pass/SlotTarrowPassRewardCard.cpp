/*
 * Fills one level's card with a normal and a special reward. SetCardData only stores the state and
 * marks the card as due; Draw then looks up the level's row and switches the panels and buttons.
 * The claim buttons send a request and leave the card as it is, so a new state has to come in
 * through SetCardData.
 */
#include "menus/events/pass/SlotTarrowPassRewardCard.h"

#include "data/RowOf.h"
#include "data/item/events/DataItem_event_Pass.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/event/EventGames.h"
#include "util/event/SeasonPassRules.h"

COMPONENT(SlotTarrowPassRewardCard, Card)
FIELDS(sSlotItemCard, sSlotItemCard_Sp, LevelText, m_Panel, ReachedPanel, LockPanel, CompletePanel,
       CompletePanel_Sp, ReceiveButton, ReceiveButton_Sp)
HANDLERS(OnButton_Receive, OnButton_Receive_Sp) NEEDS(sSlotItemCard, sSlotItemCard_Sp, LevelText);

void SlotTarrowPassRewardCard::SetCardData(int nLevel, _tagQUESTSTATUS eStatus, _tagQUESTSTATUS eStatus_Sp,
                                           bool isLock) {
    m_nLevel = nLevel;
    m_eStatus = eStatus;
    m_eStatus_Sp = eStatus_Sp;
    m_isLock = isLock;
    MarkDue();
}

void SlotTarrowPassRewardCard::Draw() {
    using UtilFunction::SetUI_ActiveSelf;
    using enum _tagQUESTSTATUS;
    using enum SeasonPassRules::Track;
    auto level = RowOf<DataItem_event_Pass>(m_nLevel);
    SetUI_ActiveSelf(m_Panel, level != nullptr);
    // Without a row the whole panel is hidden, and the rest keeps its old content.
    if (!level) return;
    auto& row = level->excelData;
    LevelText->SetText(Format("Lv. {0}", m_nLevel));
    sSlotItemCard->SetItem(row.normal_reward, row.normal_reward_amount);
    sSlotItemCard_Sp->SetItem(row.special_reward, row.special_reward_amount);
    SetUI_ActiveSelf(sSlotItemCard, row.normal_reward > 0);
    SetUI_ActiveSelf(sSlotItemCard_Sp, row.special_reward > 0);
    // Follows the normal track alone: any status but PROGRESS counts as reached.
    SetUI_ActiveSelf(ReachedPanel, m_eStatus != PROGRESS);
    // With levels 3 to 5 cleared and 3 next in line, only the card of level 3 gets the button.
    SetUI_ActiveSelf(ReceiveButton, m_eStatus == CLEAR && m_nLevel == SeasonPassRules::NextReward(NORMAL));
    SetUI_ActiveSelf(CompletePanel, m_eStatus == FINISH);
    SetUI_ActiveSelf(LockPanel, m_isLock);
    // The lock outweighs the status: a locked special track shows neither its button nor its
    // completion.
    SetUI_ActiveSelf(ReceiveButton_Sp,
                     !m_isLock && m_eStatus_Sp == CLEAR && m_nLevel == SeasonPassRules::NextReward(SPECIAL));
    SetUI_ActiveSelf(CompletePanel_Sp, !m_isLock && m_eStatus_Sp == FINISH);
}

void SlotTarrowPassRewardCard::OnButton_Receive() {
    NetworkManager::SendPacket_EventTarrowPassReward(SeasonPassRules::Track::NORMAL);
}

void SlotTarrowPassRewardCard::OnButton_Receive_Sp() {
    NetworkManager::SendPacket_EventTarrowPassReward(SeasonPassRules::Track::SPECIAL);
}
