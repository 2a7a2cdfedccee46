#pragma once
#include "menus/shared/Card.h"
#include "state/quest/QuestData.h"

class Label;
class SlotItemCard;

/// A level of the season pass with its two rewards. The request for one names the track only, and the server
/// pays the lowest level that waits there: only that one shows the track's button.
class SlotTarrowPassRewardCard : public Card {
public:
    void SetCardData(int nLevel, _tagQUESTSTATUS eStatus, _tagQUESTSTATUS eStatus_Sp, bool isLock);

protected:
    void Draw() override;
    void OnButton_Receive();
    void OnButton_Receive_Sp();

    Ref<SlotItemCard> sSlotItemCard, sSlotItemCard_Sp;
    Ref<Label> LevelText;
    Ref<Object> m_Panel, ReachedPanel, LockPanel, CompletePanel, CompletePanel_Sp, ReceiveButton,
        ReceiveButton_Sp;

private:
    int m_nLevel = 0;
    _tagQUESTSTATUS m_eStatus = _tagQUESTSTATUS::PROGRESS, m_eStatus_Sp = _tagQUESTSTATUS::PROGRESS;
    bool m_isLock = true;
};
