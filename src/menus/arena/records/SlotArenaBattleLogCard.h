#pragma once
#include "menus/shared/Card.h"
#include "state/arena/ReplayData.h"

class ArenaSide;
class Image;
class Label;

/// A fight in the log, as the player has seen it: the own side on the left, whoever has attacked.
class SlotArenaBattleLogCard : public Card {
public:
    enum Kind { ATTACK, DEFENSE, REVENGE, UNKNOWN };
    static Kind KindOf(const ReplayData& fight);  // whoever attacks the player, it is a defence

    void SetCardData(const Ptr<ReplayData>& fight);

protected:
    void Draw() override;
    void OnClickBattleReportBtn();
    void OnClickReplayBtn();

    Ref<ArenaSide> m_own, m_other;
    Ref<Image> HeadIcon, m_light, ReplayButton;
    Ref<Label> HeadText, BattleResultPoint, BattleResultText, TimeText, RSN;

private:
    void SetBattleResultInfo();

    Ptr<ReplayData> sReplayData;
};
