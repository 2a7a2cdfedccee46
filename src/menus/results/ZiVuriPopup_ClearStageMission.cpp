/*
 * Shows which of a stage's missions were met, plays one sound for the number of stars and then
 * closes by itself. OnSet fills the whole popup from the grade and starts the routine last, which
 * from there on only plays, waits and leaves. The waiter goes up before the popup closes, so that
 * the change of scene happens behind it.
 */
#include "menus/results/ZiVuriPopup_ClearStageMission.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/Progress.h"
#include "state/stage/StageClearGrade.h"

COMPONENT(ZiVuriPopup_ClearStageMission, MenuScene)
FIELDS(m_stars, m_ticks, missionTextList, m_hero, m_CloseTime)
NEEDS(m_stars, m_ticks, missionTextList, m_hero);

void ZiVuriPopup_ClearStageMission::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    auto grade = Param(data, 0, New<StageClearGrade>());
    // A null grade becomes an empty one, because DrawMissions and the routine both dereference it.
    if (!grade) grade = New<StageClearGrade>();
    auto hero = FindRowOf<DataHero_HeroBase>(Param(data, 1, 0));
    UtilFunction::SetUI_ImageEnabled(m_hero,
                                     hero ? ResManager::GetResSprite(hero->excelData.Heroillust) : nullptr);
    DrawMissions(*grade);
    StartRoutine(InitDrawUI(grade));
}

void ZiVuriPopup_ClearStageMission::DrawMissions(const StageClearGrade& grade) {
    auto stage = FindRowOf<DataStage_StageBase>(grade.nStageIndex);
    // One place stands for the same mission in the grade, the stars, the ticks, the texts and the
    // stage's conditions, so their orders must agree.
    for (size_t place = 0; place < grade.aLastClearStar.size(); place++) {
        bool isMet = grade.aLastClearStar[place] > 0;
        m_stars.at(place)->SetActive(isMet);
        m_ticks.at(place)->SetActive(isMet);
        missionTextList.at(place)->SetText(stage ? Adventure::TextOfCondition(stage->lStageStarRank.at(place))
                                                 : "");
        missionTextList[place]->SetAlpha(isMet ? 1 : 0.5f);
    }
}

Routine ZiVuriPopup_ClearStageMission::InitDrawUI(Ptr<StageClearGrade> grade) {
    int stars = grade->nTotalStar;
    // A count other than 3 or 2, zero included, gets the one-star sound.
    AudioController::PlayEffect(stars == 3   ? "RESULT_star_03"
                                : stars == 2 ? "RESULT_star_02"
                                             : "RESULT_star_01");
    float fade = UILoadScene::BlackDuration();
    // The fade is part of the showing time. With 3 seconds and a fade of 0.5 it waits 2.5, then
    // 0.5. A longer fade makes this wait 0, not negative.
    co_await RealSeconds(std::max(m_CloseTime - fade, 0.f));
    UILoadScene::ShowWaiter("ZiVuriPopup_BattleResult");
    co_await RealSeconds(fade);
    SSSceneManager::CheckSceneClose("ZiVuriPopup_ClearStageMission");
}
