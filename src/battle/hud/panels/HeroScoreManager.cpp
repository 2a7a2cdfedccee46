/*
 * Ranks the player's heroes by what each has done to the raid boss and shows their scores, the
 * total and the best score so far. The start of the first round decides whether the panel is used
 * at all, and refreshes do nothing if it is not. Each refresh reads the battle report anew, sorts
 * it and reuses one card for each report. A click folds or unfolds the panel in a routine, which
 * has the height to itself while it runs.
 */
#include "battle/hud/panels/HeroScoreManager.h"

#include "battle/field/HudCues.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/ScreenCues.h"
#include "battle/hud/HudHelpers.h"
#include "data/ResManager.h"
#include "data/RowOf.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/components/NumberText.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/UserPrefs.h"
#include "net/Tuning.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/StageStore.h"
#include "ui/Medals.h"

COMPONENT(SlotHeroScoreCard, Component)
FIELDS(m_heroIcon, m_rankIcon, m_scoreBar, m_ntScoreNum)
NEEDS(m_heroIcon, m_rankIcon, m_scoreBar, m_ntScoreNum);

COMPONENT(HeroScoreManager, Component)
FIELDS(m_heroScorePanel, m_content, m_bestScorePanel, m_imgCloseBtn, m_SlotItemCard, m_ntTotalScore,
       m_bestScore, m_closeDuration)
HANDLERS(OnClickClose)
NEEDS(m_heroScorePanel, m_content, m_bestScorePanel, m_imgCloseBtn, m_SlotItemCard, m_ntTotalScore,
      m_bestScore);

void SlotHeroScoreCard::Init(std::string_view face) {
    GetObject().SetActive(true);
    UtilFunction::SetUI_ImageEnabled(m_heroIcon, ResManager::GetResSprite(face));
}

void SlotHeroScoreCard::UpdateScore(int score, int best, bool immediate) {
    // The bar is the share of the leader's score, so 300 against 1200 fills a quarter and the
    // leader's own bar is full. Before anybody has scored the best is 0, and the test avoids
    // dividing by it.
    m_scoreBar->SetValue(best > 0 ? static_cast<float>(score) / static_cast<float>(best) : 0);
    m_ntScoreNum->UpdateValue(score, immediate);
}

void SlotHeroScoreCard::SetRank(int nRank) {
    UtilFunction::SetUI_ImageEnabled(m_rankIcon, MedalOf(nRank));
}

bool HeroScoreManager::IsUseContent() {
    return GameManager::Mode() == AreaModeType::BossRaidDungeon ||
           GameManager::Mode() == AreaModeType::Guild_Raid;
}

void HeroScoreManager::OnEnable() {
    Listen(g_Screen->OnGameStart, &HeroScoreManager::InitScoreUI);
    Listen(g_Hud->UpdateScoreUI, &HeroScoreManager::OnScored);
}

void HeroScoreManager::InitScoreUI(bool isFirstRound) {
    if (!isFirstRound) return;
    m_bUseScoreMgr = Tuning("c_ingame_ui_score_info") == 1 && IsUseContent();
    // Comes before the return, because it also hides the panel in modes that do not use it.
    SetActiveHeroScoreUI(true);
    if (!m_bUseScoreMgr) return;
    // Taken once, while the panel is still folded. Every later height is built on it, so it must
    // be known before UpdateScoreUI sets the size.
    m_foldedHeight = m_heroScorePanel->Size().y;
    SetBestScore();
    UpdateScoreUI(true);
}

void HeroScoreManager::SetActiveHeroScoreUI(bool bValue) {
    // Callers can hide the panel at any time, but cannot bring it up where it is not used.
    m_heroScorePanel->SetActive(bValue && m_bUseScoreMgr);
}

void HeroScoreManager::SetBestScore() {
    m_bestScorePanel->SetActive(GameManager::Mode() == AreaModeType::BossRaidDungeon);
    Ref<PlayerBase> boss = PlayerManager::GetInstance()->GetBossRaid();
    auto kind = boss ? KindOf(*boss) : nullptr;
    // Records are looked up by the element of the boss. Without a boss, its row or a record the
    // best score is 0.
    auto record = kind ? UserData::dBossRaidDungeonDatas->GetData(kind->excelData.elenemt) : nullptr;
    UtilFunction::SetUI_TextNumber(m_bestScore, record ? record->nDungeonBestScore : 0);
}

SlotHeroScoreCard& HeroScoreManager::CardOf(const HeroReportData& report) {
    // The first access puts an empty entry into the map, and the reference lets the new card be
    // stored right in it.
    Ref<SlotHeroScoreCard>& card = m_dicHeroSlots[report.m_nHRSN];
    if (card) return *card;
    card = UtilFunction::AddChild(m_content, m_SlotItemCard);
    auto hero = UserData::dHeroDatas->GetData(report.HSN());
    // The table's row serves for heroes that the player's own data does not have.
    auto kind = FindRowOf<DataHero_HeroBase>(report.m_nHeroID);
    card->Init(hero ? hero->GetHeroIcon() : kind ? kind->excelData.heroIcon : "");
    return *card;
}

static int RaidScoreOf(const HeroReportData& report) {
    const GameManager& game = *GameManager::GetInstance();
    if (game.m_eAreaModeType != AreaModeType::Guild_Raid) return report.TotalAttack_RaidBoss();
    auto boss =
        DataGuildbossraid_Guildbossraid_Boss::Instance()->GetCurResourceDataByStageIndex(game.StageIndex());
    // The ratio is in percent: with 150, a damage of 2000 scores 3000. Without a row for the boss
    // the score is 0.
    float ratio = boss ? static_cast<float>(boss->excelData.score_ratio) * 0.01f : 0;
    return ToInt(ratio * static_cast<float>(report.TotalAttack_RaidBoss()));
}

void HeroScoreManager::UpdateScoreUI(bool immediate) {
    if (!m_bUseScoreMgr) return;
    std::vector<Ptr<HeroReportData>> reports;
    for (auto& [serial, report] :
         GameManager::GetInstance()->m_sBattleReportData->GetHeroReportDatas(true, false, true))
        if (!report->bEnemyTeam()) reports.push_back(report);
    // Highest damage first, and equal damage by HSN, so that cards with the same score keep a
    // fixed order. Raw damage will do for sorting, since one ratio applies to all of them.
    std::ranges::stable_sort(reports, std::greater(), [](auto& report) {
        return std::pair(report->TotalAttack_RaidBoss(), report->HSN());
    });

    int total = 0, rank = 0;
    for (auto& report : reports) {
        SlotHeroScoreCard& card = CardOf(*report);
        // Places count from 0 and ranks from 1, so the step between these two lines gives the
        // first card place 0 and rank 1.
        card.GetObject().SetSiblingPlace(rank++);
        card.SetRank(rank);
        card.UpdateScore(RaidScoreOf(*report), RaidScoreOf(*reports.front()), immediate);
        total += RaidScoreOf(*report);
    }
    m_ntTotalScore->UpdateValue(total, immediate);
    // A running resize sets the height itself at each step, and setting the final one here would
    // make the panel jump.
    if (!m_resizing || !m_resizing->IsRunning())
        m_heroScorePanel->SetSize({m_heroScorePanel->Size().x, Height(m_bShow)});
}

float HeroScoreManager::Height(bool isUnfolded) const {
    constexpr float FOOT = 10;
    if (!isUnfolded) return m_foldedHeight;
    float best = m_bestScorePanel->ActiveSelf() ? m_bestScorePanel->Size().y : 0;
    // With a folded height of 80, four cards of 50 and a best score panel of 30 this gives 80 +
    // 200 + 30 + 10 = 320.
    return m_foldedHeight + static_cast<float>(m_dicHeroSlots.size()) * m_SlotItemCard->GetObject().Size().y +
           best + FOOT;
}

void HeroScoreManager::OnClickClose() {
    // Turning m_bShow during a resize would swap the start and the end of the running animation.
    if (m_resizing && m_resizing->IsRunning()) return;
    // Must come before the flag turns: it makes the missing cards, which Height counts, and sets
    // the size for the old state, from which the animation starts.
    UpdateScoreUI(true);
    m_bShow = !m_bShow;
    m_resizing = StartRoutine(ResizeScorePanel());
}

Routine HeroScoreManager::ResizeScorePanel() {
    Ref<Object> lines = m_content->Parent();
    auto resize = [this](float share) {
        // The flag has already turned, so !m_bShow is the state being left. Both heights are
        // worked out at each step, so a card added meanwhile is counted.
        m_heroScorePanel->SetSize(
            {m_heroScorePanel->Size().x, std::lerp(Height(!m_bShow), Height(m_bShow), share)});
    };
    // The lines stay hidden while the height changes and come back only if the panel ends
    // unfolded.
    lines->SetActive(false);
    co_await UtilFunction::Animate(0, m_closeDuration, resize);
    lines->SetActive(m_bShow);
    m_imgCloseBtn->SetSprite(m_bShow ? "ArrowUp" : "ArrowDown");
    UserPrefs::PreSetInt("HeroScoreOnOff", m_bShow);
}
