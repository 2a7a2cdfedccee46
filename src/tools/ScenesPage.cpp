/*
 * Lets a developer work the scene manager by hand and see what it holds. Two scenes share this
 * controller and open each other, handing over a text that OnSet shows. The handlers that add,
 * replace, pop up or go back do nothing while CheckSceneWaitKey returns true; those for loading
 * and waiting do not ask.
 */
#include "tools/ScenesPage.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/SceneStacks.h"

using namespace UtilFunction;

COMPONENT(ScenesPage, SSController)
FIELDS(m_State, m_Answer)
HANDLERS(OnButton_Add, OnButton_Replace, OnButton_PopUp, OnButton_Both, OnButton_Load, OnButton_Result,
         OnButton_Wait, OnButton_Back, OnButton_First)
NEEDS(m_State, m_Answer);

/// The page that this one opens: there are two, so that one can stand on the other.
static std::string Other(const SSController& page) {
    return page.GetObject().Name() == "ScenesPage" ? "ScenesPage_Second" : "ScenesPage";
}

void ScenesPage::OnSet(const Value& data) {
    SSController::OnSet(data);
    // Without a text in first place, the default is shown.
    SetUI_Text(m_Answer, Param<std::string>(data, 0, "Opened without a word"));
}

void ScenesPage::OnUpdate() {
    Ref<SSSceneManager> manager = SSSceneManager::Instance();
    if (!manager) return;
    std::string open;
    // Each name is put before the others, so the last one opened ends on top. Popups follow after
    // the screens and so stand above them: screens A and B with popup P read P, B, A.
    for (auto& screen : manager->stacks->Current()) open = screen + "\n" + open;
    for (auto& popup : manager->stacks->PopUps()) open = popup + "\n" + open;
    SetUI_Text(m_State, open);
}

void ScenesPage::OnKeyBack() {
    if (CheckSceneWaitKey()) return;
    // The last screen with nothing over it does not close but goes home.
    bool isAlone = SSSceneManager::GetScreenCount() == 1 && SSSceneManager::GetPopUpCount() == 0;
    isAlone ? SSSceneManager::GoHome() : SSController::OnKeyBack();
}

void ScenesPage::OnButton_Add() {
    if (CheckSceneWaitKey()) return;
    SSSceneManager::AddScreen(Other(*this), List{"Added on another one"});
}

void ScenesPage::OnButton_Replace() {
    if (CheckSceneWaitKey()) return;
    SSSceneManager::Screen(Other(*this), List{"In place of another one"});
}

void ScenesPage::OnButton_PopUp(const std::string& scene) {
    if (CheckSceneWaitKey()) return;
    auto answered = [this](SSController& popup) {
        // The type is asked first, since a popup may close without having set an answer; that
        // counts as not yes.
        bool isYes = popup.m_paramRetData.Is<bool>() && popup.m_paramRetData.As<bool>();
        SetUI_Text(m_Answer, isYes ? "The popup said yes" : "The popup did not say yes");
    };
    SSSceneManager::PopUp(scene, {}, {}, Safe(answered));
}

void ScenesPage::OnButton_Both() {
    OnButton_Add();
    // Asks CheckSceneWaitKey again, after the screen has been requested, so the popup only comes
    // if that still returns false.
    OnButton_PopUp("ScenesPage_Popup");
}

void ScenesPage::OnButton_Load() {
    UILoadScene::ShowWaiter(Other(*this), "Nobody comes; this goes by itself after five seconds");
}

/// The screen goes black before a battle's result comes; this one never does.
void ScenesPage::OnButton_Result() {
    UILoadScene::ShowWaiter("ZiVuriPopup_BattleResult");
}

void ScenesPage::OnButton_Wait() {
    UIWaiter::ShowWaiter(true, "ScenesPage", "Waiting for a reply that never comes");
}

void ScenesPage::OnButton_Back() {
    // Takes the way of the back key, so both follow the same rule on the last screen.
    OnKeyBack();
}

void ScenesPage::OnButton_First() {
    if (!CheckSceneWaitKey()) SSSceneManager::BackToScreenTop({});
}
