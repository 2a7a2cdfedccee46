#pragma once
#include "menus/shared/Card.h"
#include "state/quest/QuestData.h"

class Label;
class SlotItemCard;

/// A reward along a gauge, with the count that wins it: the kit's `SlotQuestGaugeCard`, for a `RewardTrack`.
/// That of a quest is claimed with a tap.
class SlotQuestGaugeCard : public Card {
public:
    /// Without `sCountText` it shows what the quest requires, or the amount.
    void SetCardData(int nQuestIndex, _tagQUESTSTATUS eStatus, bool isDrawLine = true,
                     const std::string& sCountText = {});
    void SetCardDatabyItemID(int nItemID, int nAmount, _tagQUESTSTATUS eStatus, bool isDrawLine = true,
                             const std::string& sCountText = {});

protected:
    void Draw() override;
    void OnButtonReceive();

    Ref<Object> m_Panel, Complete, Line, RecieveButton;
    Ref<SlotItemCard> slotItemCard;
    Ref<Label> CountText;

private:
    int m_nQuestIndex = 0, m_nItemID = 0, m_nAmount = 0;
    _tagQUESTSTATUS m_eStatus = _tagQUESTSTATUS::PROGRESS;
    std::string m_sCountText;
    bool m_isDrawLine = false;
};
