#pragma once
#include "menus/results/report/BattleReports.h"
#include "menus/shared/MenuScene.h"

class Label;
class SlotBattleReportCard;
struct HeroShowData;

/// What each hero has done in a battle. It is opened with
/// `List{BattleReportData, List of HeroShowData, AreaModeType, bool isAttacker}`, all but the first optional.
/// The heroes are for a battle that is not the last one; a defender sees the enemies' side as his own.
class ZiVuriPopup_BattleReport : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonDetailInfo();
    void OnButtonGameDesc();

    Ref<Label> m_desc;
    Ref<Object> m_reportContent, m_summaryMark, m_detailMark, m_empty;
    Ref<SlotBattleReportCard> m_SlotItemCard;

private:
    Ptr<HeroShowData> HeroOf(const HeroReportData& unit, bool isLeft) const;

    Ptr<BattleReportData> m_sBattleReportData;
    List m_heroShowDatas;
    AreaModeType m_areaModeType = AreaModeType::ALL;
    bool m_isAttacker = true;
    bool isSummaryMode = true;
};

// They differ in their cards: for the viewer's side alone, and for both.
class ZiVuriPopup_BattleReport_TypeA : public ZiVuriPopup_BattleReport {};
class ZiVuriPopup_BattleReport_TypeB : public ZiVuriPopup_BattleReport {};
