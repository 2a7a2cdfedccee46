/*
 * Draws one threshold of the pack and claims its rewards. SetCardData keeps a copy of the data and
 * marks the card as due; Draw then works from that copy, as do the clicks that come later. Status
 * decides both which buttons and stamps are shown and whether Claim sends anything, so the picture
 * and the action follow one rule.
 */
#include "menus/events/tower/SlotTowerPackPoint.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/quest/QuestRewards.h"

COMPONENT(SlotTowerPackPoint, Card)
FIELDS(m_pointText, m_NextLine, m_NextLineLit, m_CurrentOn, m_CurrentFocus, m_payPanel, m_freeReward,
       m_payReward, m_paySubReward, m_freeRewardComplete, m_freeRewardButton, m_payRewardButton,
       m_payRewardComplete, m_payRewardLock)
HANDLERS(OnClickFreeReward, OnClickPayReward) NEEDS(m_freeReward, m_payReward, m_paySubReward);

_tagQUESTSTATUS SlotTowerPackPoint::SlotShowData::Status(bool isFree) const {
    auto& quest = isFree ? freeRewardQuestData : payRewardQuestData;
    // A missing quest, or a paid one without the pack, counts as PROGRESS, which shows neither
    // button nor stamp and can't be claimed. The free reward doesn't depend on isOwned.
    return quest && (isFree || isOwned) ? StatusOf(*quest, nTotalPoint) : _tagQUESTSTATUS::PROGRESS;
}

void SlotTowerPackPoint::SetCardData(const SlotShowData& data) {
    slotShowData = data;
    MarkDue();
}

void SlotTowerPackPoint::Draw() {
    using namespace UtilFunction;
    using enum _tagQUESTSTATUS;
    const SlotShowData& data = slotShowData;
    bool isReached = data.nTotalPoint >= data.nPoint;
    SetUI_TextNumber(m_pointText, data.nPoint);
    SetUI_ActiveSelf(m_NextLine, !data.isLowest);
    SetUI_ActiveSelf(m_NextLineLit, isReached);
    SetUI_ActiveSelf(m_CurrentOn, isReached);
    // Only the highest threshold reached has the focus. With thresholds 10, 20 and 30 and a total
    // of 25, the card for 20 has it, as 25 < 30, and the one for 10 doesn't. The top card has no
    // next point and keeps the focus once reached.
    SetUI_ActiveSelf(m_CurrentFocus,
                     isReached && (data.nNextPoint == 0 || data.nTotalPoint < data.nNextPoint));

    // The free quest is read without a check, so whoever fills the data has to set it.
    m_freeReward->SetItem(data.freeRewardQuestData->excelData.rewarditem,
                          data.freeRewardQuestData->excelData.count);
    SetUI_ActiveSelf(m_freeRewardButton, data.Status(true) == CLEAR);
    SetUI_ActiveSelf(m_freeRewardComplete, data.Status(true) == FINISH);

    SetUI_ActiveSelf(m_payPanel, data.payRewardQuestData != nullptr);
    if (!data.payRewardQuestData) return;
    auto& paid = data.payRewardQuestData->excelData;
    m_payReward->SetItem(paid.rewarditem, paid.count);
    m_paySubReward->SetItem(paid.sub_reward1, paid.sub_reward1_count);
    SetUI_ActiveSelf(m_payRewardButton, data.Status(false) == CLEAR);
    for (auto& stamp : m_payRewardComplete) stamp->SetActive(data.Status(false) == FINISH);
    // The locks follow ownership alone, so they show on thresholds already reached as well as on
    // later ones.
    for (auto& lock : m_payRewardLock) lock->SetActive(!data.isOwned);
}

void SlotTowerPackPoint::Claim(bool isFree) {
    // CLEAR also implies that the quest exists, which the dereference below relies on.
    if (slotShowData.Status(isFree) != _tagQUESTSTATUS::CLEAR) return;
    auto& quest = isFree ? slotShowData.freeRewardQuestData : slotShowData.payRewardQuestData;
    NetworkManager::SendPacket_QuestReward(quest->excelData.index);
}
