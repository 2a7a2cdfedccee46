/*
 * Plays the opening motion on an object that outlives scene changes. Each StartAni makes a new
 * copy of the prefab, and OnUpdate counts its time, sets the finished flag and runs the dots. The
 * end of the clip merely sets that flag; the picture stays until EndAni.
 */
#include "boot/intro/UIOpeningManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/base/Static.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Canvas.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(UIOpeningManager, Component)
FIELDS(_aniPrefab, _loadingText, _aniName, _dotList) NEEDS(_aniPrefab, _loadingText);

static Static<Ref<UIOpeningManager>> s_openingManager;

Ref<UIOpeningManager> UIOpeningManager::Instance() {
    if (!*s_openingManager) {
        Ref<Object> object = Templates::Make("Prefabs/UIOpeningManager");
        Scenes::Keep(*object);
        *s_openingManager = object->Get<UIOpeningManager>();
    }
    return *s_openingManager;
}

void UIOpeningManager::Clear() {
    *s_openingManager = {};
}

void UIOpeningManager::StartAni() {
    // A repeated start would otherwise leave the earlier copy on the screen.
    EndAni();
    _aniObj = UtilFunction::AddChild(&GetObject(), _aniPrefab);
    _aniObj->SetFirst();
    _aniObj->SetActive(true);
    _aniObj->FindIn<ClipPlayer>()->Play(_aniName);
    _elapsed = 0;
    _IsFinished = false;
    ShowLoading(true);
}

void UIOpeningManager::EndAni() {
    UtilFunction::DestroyObject(_aniObj, true);
}

void UIOpeningManager::ShowLoading(bool show) {
    _loadingText->SetActive(show);
    for (auto& dot : _dotList) dot->SetActive(show);
}

void UIOpeningManager::OnUpdate() {
    constexpr float DOT_SECONDS = 0.5f;
    if (!_aniObj) return;
    _elapsed += Clock::Delta();
    if (!_IsFinished && _elapsed >= _aniObj->FindIn<ClipPlayer>()->Length(_aniName)) {
        UtilFunction::Log("opening animaition finished");
        _IsFinished = true;
    }
    // The time above goes on while the loading text is hidden, so IsFinished does not depend on
    // it.
    if (!_loadingText->ActiveSelf()) return;
    // With three dots, the count is 3 at the start, 0 after half a second, then 1, 2 and 3 again.
    // Adding the list's size makes it begin full; the extra one in the divisor gives the step
    // without dots and avoids a division by zero for an empty list.
    size_t dots =
        (_dotList.size() + static_cast<size_t>(ToInt(_elapsed / DOT_SECONDS))) % (_dotList.size() + 1);
    for (size_t i = 0; i < _dotList.size(); ++i) _dotList[i]->SetActive(i < dots);
}
