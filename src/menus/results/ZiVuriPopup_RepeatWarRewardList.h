#pragma once
#include "menus/shared/MenuScene.h"
#include "state/item/InventoryData.h"
#include "state/stage/PreLocalStatus.h"

class CardList;
class InvenRuneList;
class Label;

/// What a run of battles has gathered, and why it has ended. It is opened with
/// `List{rewards, battles begun, won, not won, _tagREPEATWAR_STOP_TYPE, stage or rift's area, rift's
/// serial}`.
class ZiVuriPopup_RepeatWarRewardList : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnClickQuick();
    void OnClickFilterButton();
    void OnClickSellButton();

    Ref<CardList> m_ListScroll;
    Ref<Label> m_CurrentRepeatCountText, m_DescText, m_QuickText;
    Ref<Object> m_QuickButton;
    Ref<InvenRuneList> m_invenRuneList;  // only its filter, which says what is sold

private:
    bool HasEnded() const;
    int BattlesFought() const { return nRepeatWinCount + nRepeatLoseCount; }
    std::string Reason() const;
    void GoToTeam();
    void GoToRift();

    Ptr<RepeatWarListInventoryDatas> lInventoryDatas;
    int nRepeatWinCount = 0, nRepeatLoseCount = 0;
    _tagREPEATWAR_STOP_TYPE eRewardType{};
    int m_nParam = 0, m_nParam2 = 0;
};
