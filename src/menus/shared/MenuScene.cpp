/*
 * Gathers the reasons to draw in one flag, which OnLateUpdate takes back when it draws. Every way
 * of closing here ends in Close, which names the scene by its object.
 */
#include "menus/shared/MenuScene.h"

#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"

COMPONENT(MenuScene, SSController) FIELDS(m_topBar) HANDLERS(OnButtonClose, Redraw);

void MenuScene::OnEnable() {
    SSController::OnEnable();
    if (m_topBar) ShowTopBar();
    if (IsOpenShow) Redraw();  // else it is opening, and OnSet will follow
}

void MenuScene::OnSet(const Value& data) {
    SSController::OnSet(data);
    // Drops the answer of an earlier opening, so that closing without a new one doesn't hand it
    // over again.
    m_paramRetData = {};
    Redraw();
}

void MenuScene::OnLateUpdate() {
    // The flag is cleared before Draw runs, so a Redraw from within Draw holds for the next late
    // update.
    if (!IsLeaving && std::exchange(m_isDue, false)) Draw();
}

void MenuScene::ShowTopBar(const std::string& suffix) {
    UtilEventManager::hitCheckGameMenu(GetObject().Name() + suffix);
}

void MenuScene::Close() {
    SSSceneManager::CheckSceneClose(GetObject().Name(), false);
}

void MenuScene::Answer(const Value& answer) {
    m_paramRetData = answer;
    Close();
}

void MenuScene::OnButtonClose() {
    if (IsAnimEnded && Doors::MayClose(GetObject().Name(), Safe([this] { Close(); }))) Close();
}
