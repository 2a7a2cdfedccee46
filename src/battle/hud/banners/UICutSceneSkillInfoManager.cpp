/*
 * Shows three independent things on cues from the map, the screen and the finale: a skill's
 * caption, a skip button with the callback it will run, and a dark image faded in at the end. The
 * callback is the only state kept here. None of the three has a timer that removes it; each waits
 * for a later cue or a tap.
 */
#include "battle/hud/banners/UICutSceneSkillInfoManager.h"

#include "battle/field/MapCues.h"
#include "battle/flow/FinaleCues.h"
#include "battle/flow/ScreenCues.h"
#include "data/ResManager.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"

COMPONENT(UICutSceneSkillInfoManager, Component)
FIELDS(sSkillPanel, sSkipBtn, SkillImage, FinishBlackBGImage, SkillName, SkillDesc)
HANDLERS(OnButtonSkip) NEEDS(sSkillPanel, sSkipBtn, SkillImage, FinishBlackBGImage, SkillName, SkillDesc);

void UICutSceneSkillInfoManager::OnEnable() {
    Listen(g_Map->ShowCutSceneSkillInfo, &UICutSceneSkillInfoManager::ShowCaption);
    // A change of game speed is what takes the caption away.
    Listen(g_Map->UpdateGameSpeed, &UICutSceneSkillInfoManager::HideCaption);
    Listen(g_Screen->ShowChangeUnitSkipActive, &UICutSceneSkillInfoManager::ShowSkipActive);
    Listen(g_Finale->FadeToFinish, &UICutSceneSkillInfoManager::FadeToFinish);
    Listen(g_Screen->CreateRoundBG, &UICutSceneSkillInfoManager::OnNextRound);
}

void UICutSceneSkillInfoManager::SetObjectActive(bool bEnable, int nSkillID) {
    // Hidden first, so that an unknown skill or one without a text doesn't leave the previous
    // caption standing.
    sSkillPanel->SetActive(false);
    auto skill = bEnable ? FindRowOf<DataHero_SkillBase>(nSkillID) : nullptr;
    if (!skill || skill->excelData.skill_cutscene_text.empty()) return;
    UtilFunction::SetUI_ImageEnabled(SkillImage, ResManager::GetResSprite(skill->excelData.icon));
    SkillName->SetText(skill->excelData.skillname);
    SkillDesc->SetText(skill->excelData.skill_cutscene_text);
    sSkillPanel->SetActive(true);
}

void UICutSceneSkillInfoManager::ShowSkipActive(std::function<void()> endCutScene) {
    m_endCutScene = std::move(endCutScene);
    sSkipBtn->SetActive(m_endCutScene != nullptr);
}

void UICutSceneSkillInfoManager::OnButtonSkip() {
    // The callback is copied because the next line empties the member. Clearing before calling
    // means that a second tap finds nothing to run, and that a callback which sets up a new skip
    // button doesn't have it wiped afterwards.
    std::function<void()> end = m_endCutScene;
    ShowSkipActive({});
    if (end) end();
}

void UICutSceneSkillInfoManager::FadeToFinish(float seconds, float alpha) {
    FinishBlackBGImage->GetObject().SetActive(true);
    StartRoutine(UtilFunction::FadeInToRoutine(0, seconds, FinishBlackBGImage, alpha));
}

// The cue's delay isn't needed: the dark goes at once, before the next round is seen.
void UICutSceneSkillInfoManager::OnNextRound(float) {
    FinishBlackBGImage->GetObject().SetActive(false);
}
