#pragma once
#include "engine/objects/Component.h"
#include "menus/results/report/BattleReports.h"

class Image;
class Label;
class Slider;
class SlotHeroCard;
struct HeroShowData;

/// A unit in a battle report: its total, and what that is made of. The numbers count up when it is shown.
class ReportPanel : public Component {
public:
    /// `best`: the total that fills the gauge.
    void Show(const ReportLine& line, const Ptr<HeroShowData>& hero, eReportType type, int best,
              bool isSmall);

protected:
    Ref<SlotHeroCard> m_slotHeroCard;
    Ref<Image> m_reportIcon, m_gaugeFill;
    Ref<Slider> m_gauge;
    Ref<Label> m_heroName, m_score;

    // A row for each kind.
    Ref<Object> m_rtDetailInfoPanel;
    std::vector<Ref<Object>> m_detailRows;
    std::vector<Ref<Label>> m_reportNameList, m_detailRates;
    std::vector<Ref<Slider>> m_detailGauges;
    std::vector<Ref<Image>> m_detailFills;

private:
    void ShowShare(const ReportLine& line, int best, float share);
};

/// A rank of a battle report, with a panel for each side that the report shows.
class SlotBattleReportCard : public Component {
public:
    void Init(eReportType type, int nRank, bool isSmall);

    std::vector<Ref<ReportPanel>> m_panels;  // the viewer's side first

protected:
    Ref<Image> m_rankIcon;
    Ref<Label> m_rankText;
    float m_nSmallY = 84, m_nLargeY_2 = 110,
          m_nLargeY_3 = 128;  // its height: in short, with two rows, with three
};
