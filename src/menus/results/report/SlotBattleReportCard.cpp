/*
 * Draws one rank of a battle report: the card sets its medal or number and its height, and its
 * panels show a unit's score, gauge and detail rows. Init and Show are called separately, and both
 * must be given the same type and isSmall, or the height will not fit the rows. Show fills in what
 * stays fixed, then lets ShowShare redraw the numbers until they reach their full value.
 */
#include "menus/results/report/SlotBattleReportCard.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/cells/SlotHeroCard.h"

using namespace UtilFunction;

COMPONENT(ReportPanel, Component)
FIELDS(m_slotHeroCard, m_reportIcon, m_gaugeFill, m_gauge, m_heroName, m_score, m_rtDetailInfoPanel,
       m_detailRows, m_reportNameList, m_detailRates, m_detailGauges, m_detailFills)
NEEDS(m_slotHeroCard);
COMPONENT(SlotBattleReportCard, Component) FIELDS(m_panels, m_rankIcon, m_rankText);

void ReportPanel::Show(const ReportLine& line, const Ptr<HeroShowData>& hero, eReportType type, int best,
                       bool isSmall) {
    constexpr float COUNT_UP = 0.6f;
    const ReportTab& tab = ReportTab::Of(type);
    m_slotHeroCard->SetCardData(hero, true);
    m_slotHeroCard->slotClickHandler = [](const Ptr<HeroShowData>& tapped) { ShowHeroDetail(tapped); };
    SetUI_Text(m_heroName, hero->heroBaseData ? hero->heroBaseData->excelData.name : "");
    SetUI_SetImage(m_reportIcon, tab.icon);
    SetUI_SetImage(m_gaugeFill, tab.gauge);
    SetUI_ActiveSelf(m_rtDetailInfoPanel, !isSmall);
    // The lists of the detail rows run in parallel, so they need the same length. Rows beyond the
    // tab's kinds are hidden: with two kinds, the third goes.
    for (size_t row = 0; row < m_detailRows.size(); row++) {
        m_detailRows[row]->SetActive(row < tab.kinds.size());
        if (row >= tab.kinds.size()) continue;
        SetUI_Text(m_reportNameList[row], ResManagerMessage::GetMsg(tab.kinds[row].name));
        SetUI_SetImage(m_detailFills[row], tab.gauge);
    }
    ShowShare(line, best, 0);
    // The curve starts fast and settles gently: a time of 0.5 gives a share of 0.75, and 1 gives
    // 1. The line is captured as a copy, because the caller's list may be gone while the routine
    // still runs.
    StartRoutine(
        Animate(0, COUNT_UP, this, [=, this](float time) { ShowShare(line, best, time * (2 - time)); }));
}

void ReportPanel::ShowShare(const ReportLine& line, int best, float share) {
    SetUI_Slider(m_gauge, ShareOf(line.total, best) * share);
    // The product is taken in double, since a float cannot hold every whole number above about
    // 16.7 million and large totals would lose digits.
    SetUI_Text(m_score,
               Format("<color=#ffe682>{0:n0}</color> ({1:0.0}%)",
                      ToInt(line.total * static_cast<double>(share)), line.teamScoreRate * share * 100));
    for (size_t row = 0; row < line.scores.size(); row++) {
        // Measured against the unit's own total, unlike the rate above, which is its part of the
        // side: 150 of 600 shows 25.0%.
        float rate = ShareOf(line.scores[row], line.total) * share;
        SetUI_Slider(m_detailGauges[row], rate);
        SetUI_Text(m_detailRates[row], Format("{0:0.0}%", rate * 100));
    }
}

void SlotBattleReportCard::Init(eReportType type, int nRank, bool isSmall) {
    constexpr int MEDALS = 3;
    SetUI_ActiveSelf(m_rankIcon, nRank <= MEDALS);
    SetUI_Text(m_rankText, nRank <= MEDALS ? "" : std::to_string(nRank));
    if (nRank <= MEDALS) SetUI_SetImage(m_rankIcon, Format("Rank_{0}", nRank));
    // Assist has two kinds and the other tabs have three, hence the two heights for the detailed
    // view.
    float large = type == eReportType::Assist ? m_nLargeY_2 : m_nLargeY_3;
    GetObject().SetSize({GetObject().Size().x, isSmall ? m_nSmallY : large});
}
