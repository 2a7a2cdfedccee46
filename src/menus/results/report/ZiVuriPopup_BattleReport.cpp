/*
 * Shows a battle report as ranked cards, with as many sides as the card has panels. OnSet unpacks
 * the parameters. Draw then builds the lines of the selected tab for each side and fills the
 * cards, asking HeroOf for the hero behind each unit. The toggle between summary and detail flips
 * a flag and draws everything anew.
 */
#include "menus/results/report/ZiVuriPopup_BattleReport.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/results/report/SlotBattleReportCard.h"
#include "menus/shared/Cells.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "ui/choices/UITabControl.h"
#include "ui/popups/Ask.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(ZiVuriPopup_BattleReport, MenuScene)
FIELDS(m_desc, m_reportContent, m_summaryMark, m_detailMark, m_empty, m_SlotItemCard)
HANDLERS(OnButtonDetailInfo, OnButtonGameDesc) NEEDS(m_reportContent, m_SlotItemCard);
COMPONENT(ZiVuriPopup_BattleReport_TypeA, ZiVuriPopup_BattleReport);
COMPONENT(ZiVuriPopup_BattleReport_TypeB, ZiVuriPopup_BattleReport);

void ZiVuriPopup_BattleReport::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_sBattleReportData = Param(data, 0, New<BattleReportData>());
    m_heroShowDatas = Param<List>(data, 1);
    m_areaModeType = Param(data, 2, AreaModeType::ALL);
    m_isAttacker = Param(data, 3, true);
    // Done once on opening and not in Draw, which runs again with every redraw. It has to come
    // before the lines are counted, as they are made from the merged units.
    m_sBattleReportData->MergeEnemyTeamByName();
}

void ZiVuriPopup_BattleReport::Draw() {
    auto type = static_cast<eReportType>(GetObject().Get<UITabControl>()->Selected());
    SetUI_Text(m_desc, GetMsg(ReportTab::Of(type).description));
    SetUI_ActiveSelf(m_summaryMark, isSummaryMode);
    SetUI_ActiveSelf(m_detailMark, !isSummaryMode);

    std::vector<std::vector<ReportLine>> sides;
    int ranks = 0, best = 0;
    for (size_t side = 0; side < m_SlotItemCard->m_panels.size(); side++) {
        // Panel 0 is the viewer's side. For an attacker it lists the attackers and panel 1 the
        // defenders; for a defender the comparison turns both around.
        auto& lines =
            sides.emplace_back(GetReportDataList(*m_sBattleReportData, type, m_isAttacker == (side == 0)));
        ranks = std::max(ranks, static_cast<int>(lines.size()));
        // The lines are sorted, so the first has the highest total. One best serves both sides and
        // makes their gauges comparable: with leaders at 800 and 500, the second gauge fills to
        // 0.625.
        if (!lines.empty()) best = std::max(best, lines.front().total);
    }
    SetUI_ActiveSelf(m_empty, ranks == 0);
    Cells::Show(m_reportContent, m_SlotItemCard, ranks, [&](Object& cell, int index) {
        auto& card = Cells::Of<SlotBattleReportCard>(cell);
        card.Init(type, index + 1, isSummaryMode);
        for (size_t side = 0; side < sides.size(); side++) {
            // There are as many cards as the longer side has units. With five against three, cards
            // four and five hide the panel of the shorter side.
            bool isFilled = index < std::ssize(sides[side]);
            SetUI_ActiveSelf(card.m_panels[side], isFilled);
            if (!isFilled) continue;
            const ReportLine& line = sides[side][static_cast<size_t>(index)];
            card.m_panels[side]->Show(line, HeroOf(*line.unit, side == 0), type, best, isSummaryMode);
        }
    });
}

/// Serials are unique only among one player's heroes, and monsters have no record: those are shown by their
/// kind.
Ptr<HeroShowData> ZiVuriPopup_BattleReport::HeroOf(const HeroReportData& unit, bool isLeft) const {
    // Serial and kind must both match, because a serial alone may belong to another player's hero.
    // Dummies never match and are shown by their kind.
    auto fits = [&](const Ptr<HeroData>& hero) {
        return hero && !unit.bEnemyTeamDummy() && hero->HSN == unit.HSN() && hero->HeroID == unit.m_nHeroID;
    };
    for (const Value& given : m_heroShowDatas)
        if (fits(given.As<Ptr<HeroShowData>>())) return New<HeroShowData>(given.As<Ptr<HeroShowData>>());

    // The heroes given on opening come first; after that the side decides which player's store is
    // searched. In a guild war the opponent's heroes lie wrapped in a record of their own, so that
    // entry may be missing and is tested before it is opened.
    Ptr<HeroData> hero;
    if (isLeft)
        hero = UserData::dHeroDatas->GetData(unit.HSN());
    else if (m_areaModeType != AreaModeType::Guild_PVP_Dungeon)
        hero = UserData::sCurrentBattleMatchUserData->mHeroDatas->GetData(unit.HSN());
    else if (auto inWar = UserData::sSelectGuildPVPUserData->sHeroData->GetData(unit.HSN()))
        hero = inWar->sHeroData;
    // A hero found by serial still has to pass the test of its kind, or a monster could appear as
    // a hero with the same number.
    if (fits(hero)) return New<HeroShowData>(hero);
    auto kind = New<HeroShowData>();
    kind->HeroID = unit.m_nHeroID;
    kind->FindBaseData();
    return kind;
}

void ZiVuriPopup_BattleReport::OnButtonDetailInfo() {
    isSummaryMode = !isSummaryMode;
    Redraw();
}

void ZiVuriPopup_BattleReport::OnButtonGameDesc() {
    constexpr int TITLE = 22438, HOW_IT_COUNTS = 22414;
    Explain(TITLE, HOW_IT_COUNTS);
}
