/*
 * Draws the battlefield picture, the win or lose animation, the best hero and the stars of one
 * finished battle. Show does all of it in one pass from the BattleOutcome and keeps none of it in
 * this component. The hero at the front of ByDamage is the best one. Only the lighting of the
 * stars goes on after Show has returned, in a routine of its own.
 */
#include "menus/results/battle/ResultScene.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/voice/DataVoice_HeroVoice.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/results/battle/BattleOutcome.h"
#include "state/hero/HeroStore.h"
#include "util/HeroSpine.h"
#include "util/hero/HeroVoice.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(ResultScene, Component)
FIELDS(m_land, m_portrait, aniResultWin, aniResultLose, m_bestHero, m_loseText, StageNameText, m_bestName,
       m_bestDamage, PanelStar, m_lStarIcon, m_lStarDesc);

// Goes down the heroes in the order of ByDamage and stops at the first who has a victory line, so
// a silent hero passes the turn to the next. Costume 0 stands in where the player holds no hero
// with that HSN. The result is empty if nobody has a line.
static std::string GetBestScoreHeroVoice(const BattleOutcome& outcome) {
    constexpr int ON_VICTORY = static_cast<int>(DataVoice_HeroVoice::HeroVoiceType::battle_win);
    for (const Ptr<HeroReportData>& report : outcome.ByDamage()) {
        Ptr<HeroData> own = UserData::dHeroDatas->GetData(report->HSN());
        std::string voice = GetHeroVoiceAudioID(report->m_nHeroID, own ? own->HeroCostume : 0, ON_VICTORY);
        if (!voice.empty()) return voice;
    }
    return {};
}

void ResultScene::Show(const BattleOutcome& outcome) {
    // A draw is not a win: it shares the animation and the sound of a defeat, and differs only in
    // its word.
    bool isWin = outcome.IsWin(), isDraw = outcome.sBattleResultData->eResult == _tagGAME_RESULT_TYPE::DRAW;
    if (outcome.area) SetUI_SetImage(m_land, outcome.area->excelData.area_bg_img_prefab);
    SetUI_ActiveSelf(aniResultWin, isWin);
    SetUI_ActiveSelf(aniResultLose, !isWin);
    SetUI_Text(m_loseText, GetMsg(isDraw ? "Result_Draw" : "Result_Defeat"));
    SetUI_Text(StageNameText, outcome.Title());
    DrawBestHero(outcome);
    drawStar(outcome);
    AudioController::PlayResult(isWin ? "RESULT_win" : "RESULT_lose");
    if (isWin) PlayHeroVoice(GetBestScoreHeroVoice(outcome));
}

void ResultScene::DrawBestHero(const BattleOutcome& outcome) {
    std::vector<Ptr<HeroReportData>> reports = outcome.ByDamage();
    // No reports and an unknown hero both end as a null row, which hides the panel before the
    // first report is touched.
    auto row = reports.empty() ? nullptr : FindRowOf<DataHero_HeroBase>(reports.front()->m_nHeroID);
    SetUI_ActiveSelf(m_bestHero, static_cast<bool>(row));
    if (!row) return;
    const HeroReportData& best = *reports.front();
    // The player's own record is used only if its HeroID agrees with the report. Otherwise the
    // portrait is drawn from the bare hero id.
    if (Ptr<HeroData> own = UserData::dHeroDatas->GetData(best.HSN()); own && own->HeroID == best.m_nHeroID)
        FindHeroSpine(m_portrait, own);
    else
        FindHeroSpine(m_portrait, best.m_nHeroID);
    SetUI_Text(m_bestName, row->excelData.name);
    SetUI_Text(m_bestDamage, best.TotalAttack() > 0 ? GetMsg("Result_MostDamage", {best.TotalAttack()}) : "");
}

void ResultScene::drawStar(const BattleOutcome& outcome) {
    const Color EARNED{1, 0.6745098f, 0.2509804f, 1}, MISSED{0.7411765f, 0.7411765f, 0.7411765f, 1};
    const StageClearGrade& grade = *outcome.sStageClearGrade;
    bool wereShown = outcome.bStageMissionClear;  // new ones have had a moment of their own
    bool hasStars =
        outcome.IsWin() && outcome.Mode() == AreaModeType::Explore && grade.nStageIndex > 0 && !wereShown;
    SetUI_ActiveSelf(PanelStar, hasStars);
    if (!hasStars) return;
    SetUI_Text(m_lStarDesc[1],
               GetMsg("Result_StarTurns", {outcome.stage->lStageStarRank[1].nStageStarRankParam}));
    // Every icon starts unlit, and LightStars turns on the earned ones. The colour of the text
    // does not wait for that.
    for (size_t i = 0; i < grade.aLastClearStar.size(); i++) {
        m_lStarDesc[i]->SetColor(grade.aLastClearStar[i] > 0 ? EARNED : MISSED);
        m_lStarIcon[i]->SetActive(false);
    }
    StartLasting(LightStars(grade.aLastClearStar));
}

Routine ResultScene::LightStars(std::array<int, 3> earned) {
    constexpr float BEAT = 0.28f;
    static constexpr const char* CHIMES[] = {"RESULT_star_01", "RESULT_star_02", "RESULT_star_03"};
    for (size_t i = 0; i < earned.size(); i++) {
        if (earned[i] < 1) continue;
        co_await Seconds(BEAT);
        m_lStarIcon[i]->SetActive(true);
        AudioController::PlayEffect(CHIMES[i]);
    }
}
