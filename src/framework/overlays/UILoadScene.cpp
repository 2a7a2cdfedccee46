/*
 * Covers the screen for as long as a list of awaited scene names is not empty. `Show` adds a name;
 * the event for a shown scene or a call to hide takes it out, and once the list is empty
 * `StartHiding` runs the fade that switches the screen off. `OnUpdate` gives up on all names when
 * they take too long. The mode chosen in `Show` decides which of the two fronts is seen and faded.
 */
#include "framework/overlays/UILoadScene.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/motion/tweens/TweenAlpha.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/OverlayTime.h"

using namespace UtilFunction;

COMPONENT(UILoadScene, Overlay) FIELDS(_screen, _loading, _text, m_BlackFront) NEEDS(_screen, _loading);

void UILoadScene::OnCreate() {
    SetUI_ActiveSelf(_screen, false);
}
void UILoadScene::OnEnable() {
    Listen(UtilEventManager::checkSceneShow, &UILoadScene::OnSceneShow);
}

void UILoadScene::ShowWaiter(const std::string& sceneName, const std::string& text) {
    if (Ref<UILoadScene> waiter = Instance()) waiter->Show(sceneName, text);
}

void UILoadScene::Show(const std::string& sceneName, const std::string& text) {
    // Set back even for a name that is already listed, so that asking again prolongs the wait
    // without a second entry.
    _lastTime = 0;
    if (std::find(listScene.begin(), listScene.end(), sceneName) != listScene.end()) return;
    listScene.push_back(sceneName);
    // A fade left over from the last wait would switch the screen off under the new one.
    SetUI_StopCoroutine(m_hiding);
    SetUI_ActiveSelf(_screen, true);
    // Without a black front the usual picture is used, so `Front()` takes m_BlackFront only if
    // there is one. The newest name sets the mode for all.
    m_bModeBlack = sceneName == "ZiVuriPopup_BattleResult" && m_BlackFront;
    SetUI_ActiveSelf(_loading, !m_bModeBlack);
    SetUI_ActiveSelf(m_BlackFront, m_bModeBlack);
    if (m_bModeBlack) SetUITween_ResetPlay(&m_BlackFront->GetObject());
    if (m_bModeBlack) return;
    // An earlier fade has left the alpha below 0.1.
    _loading->SetAlpha(1);
    SetUI_Text(_text, text);
    SetUI_ActiveSelf(_text, !text.empty());
}

void UILoadScene::OnSceneShow(const std::string& sceneName) {
    // Scenes that nobody awaits also report here; they must not start the fade again.
    if (std::erase(listScene, sceneName) > 0 && listScene.empty()) StartHiding();
}

void UILoadScene::StopAwaiting(const std::string& sceneName) {
    Ref<UILoadScene> waiter = Existing<UILoadScene>("UILoadScene");
    // Checked first, because `HideWaiter` answers an unknown name with a warning and drops all the
    // others.
    if (waiter && std::ranges::count(waiter->listScene, sceneName)) waiter->HideWaiter(sceneName);
}

void UILoadScene::SceneHideWaiter(const std::string& sceneName) {
    if (Ref<UILoadScene> waiter = Existing<UILoadScene>("UILoadScene")) waiter->HideWaiter(sceneName);
}
void UILoadScene::HideWaiter(const std::string& sceneName) {
    if (sceneName.empty()) {
        listScene.clear();
    } else if (std::erase(listScene, sceneName) == 0) {
        LogWarning("*** Warning UILoadScene::SceneHideWaiter() , sceneName=" + sceneName);
        // A name that is not listed ends the whole wait, so a wrong one uncovers the screen early
        // rather than leaving it covered.
        listScene.clear();
    }
    if (listScene.empty()) StartHiding();
}

void UILoadScene::StartHiding() {
    SetUI_StopCoroutine(m_hiding);
    m_hiding = StartRoutine(FadeOut());
}

Routine UILoadScene::FadeOut() {
    constexpr float SPEED = 3, BLACK_SPEED = 6, SEEN = 0.1f;
    // The usual picture stays 0.3 seconds longer; the black front begins to fade at once.
    if (!m_bModeBlack) co_await OverlayTime::Rest(0.3f);
    // Each frame takes a share of what is left: at speed 3 and 0.02 seconds, 6 percent, so 1
    // becomes 0.94 and then about 0.88. That only creeps towards 0, hence the end below 0.1. The
    // cap at 1 keeps a long frame from making the alpha negative.
    while (Front().Alpha() >= SEEN) {
        float share = std::min(1.f, (m_bModeBlack ? BLACK_SPEED : SPEED) * OverlayTime::Delta());
        Front().SetAlpha(Front().Alpha() * (1 - share));
        co_await EndOfFrame();
    }
    SetUI_ActiveSelf(_screen, false);
}

bool UILoadScene::IsShowWaiter() {
    Ref<UILoadScene> waiter = Existing<UILoadScene>("UILoadScene");
    return waiter && GetUI_ActiveSelf(waiter->_screen);
}

float UILoadScene::BlackDuration() {
    // Makes the overlay if need be, as the duration is read from its template's tween. Without
    // front or tween it is 0.
    Ref<UILoadScene> waiter = Instance();
    Ref<TweenAlpha> tween = waiter && waiter->m_BlackFront
                                ? waiter->m_BlackFront->GetObject().Get<TweenAlpha>()
                                : Ref<TweenAlpha>();
    return tween ? tween->duration : 0;
}

void UILoadScene::OnUpdate() {
    constexpr float LONGEST = 5;
    if (listScene.empty()) return;
    _lastTime += OverlayTime::Delta();
    // Counted from the last request, not the first: two scenes asked for at 0 and 4 seconds are
    // both given up after 9.
    if (_lastTime <= LONGEST) return;
    std::string names;
    for (auto& name : listScene) names += ", " + name;
    LogWarning(Format("*** Error, name={0} -> TimeOver #0, Count={1}{2}", LogComponentName(this),
                      static_cast<int>(listScene.size()), names));
    _lastTime = 0;
    // Taken as a name that is not listed, this clears the list and starts the fade.
    HideWaiter("TimeOver_5");
}
