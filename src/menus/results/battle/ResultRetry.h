#pragma once
#include "engine/objects/Component.h"

class Label;
class ResultLimits;
class ResultTip;
class SlotItemCard;
class ZiVuriPopup_BattleResult;
struct DeckData;
struct ListInventoryDatas;

std::string ClearTimeText(int milliseconds);

/// The last page of the result screen: what was won, and the buttons for the same stage and the next one.
class ResultRetry : public Component {
public:
    void Begin();  // hides it, and takes note of the rewards
    void Show();
    void Retry();

    void OnEnable() override;

    Ref<ZiVuriPopup_BattleResult> screen;

protected:
    void OnButtonRetry();
    void OnButtonNext();

    Ref<Object> m_rewards, RewardSlotItemPerent;
    Ref<SlotItemCard> SlotItem;
    Ref<Object> WinReDryButton, WinNextButton, LoseRetryButton;
    Ref<Label> WinRetryCost, WinNextCost, LoseRetryCost, m_apText;
    Ref<Object> m_RecordClearTimePanel, m_NewRecordClearTime;
    Ref<Label> m_RecordClearTimeText, m_RecordClearBestTimeText;
    Ref<ResultLimits> m_limits;
    Ref<ResultTip> m_tip;

private:
    void MakeRewardDatas(const ListInventoryDatas& rewards);
    void OnPointsChanged(int, const List&) { DrawActionPoints(); }
    void DrawActionPoints();
    void DrawClearTime();
    bool MayEnterAgain();
    void SendStart(const Ptr<DeckData>& deck);
    void QuickCurrentStage();
};
