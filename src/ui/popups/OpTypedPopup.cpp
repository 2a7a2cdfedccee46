/*
 * Runs the generic popup around a data object that knows its content and its handlers. `OnSet`
 * keeps that object and hands over to it, and it calls back into `ShowEffect` and `ShowLayout` to
 * get the parts it fills. A lock can hold answers off at first; `OnUpdate` looks each time whether
 * it may go.
 */
#include "ui/popups/OpTypedPopup.h"

#include "engine/draw/Sprite.h"
#include "engine/motion/tweens/TweenRotation.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/input/TapSeries.h"
#include "framework/AudioController.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/motions/SSMotion.h"
#include "framework/scenes/SSSceneManager.h"
#include "ui/popups/OpTypedPopupControl.h"
#include "ui/popups/OpTypedPopupData.h"

using namespace UtilFunction;

COMPONENT(OpTypedPopup, SSController)
FIELDS(_PopupList, _SpriteList, _EffectList, _ScaleAni, _LockObj)
NEEDS(_PopupList);

bool OpTypedPopup::IsAsking() {
    auto popup = SSSceneManager::GetController("OpTypedPopup").As<OpTypedPopup>();
    return popup && popup->IsActive() && popup->_popupData && !popup->_popupData->IsAnswered();
}

void OpTypedPopup::OnSet(const Value& data) {
    SSController::OnSet(data);
    _LockSec = Param(data, 1, _LockSec);
    _popupData = Param(data, 0, _popupData);
    if (!_popupData) return OpTypedPopupData::ClosePopup();  // it would stand there empty
    _PopupOpenTime = LogTime();
    // Only after the opening time is set, since `IsLocked` reckons from it.
    SetUI_ActiveSelf(_LockObj, IsLocked());
    _popupData->OnSet(*this);
}

bool OpTypedPopup::IsLocked() const {
    // Without seconds, animation or lock object there is no lock at all.
    if (_LockSec <= 0 || !_ScaleAni || !_LockObj) return false;
    // Both must be over: opened at 100 with 3 seconds, it stays locked until 103, and longer if
    // the animation still runs.
    return !_ScaleAni->IsAniFinish() || LogTime() - _PopupOpenTime < _LockSec;
}

void OpTypedPopup::OnUpdate() {
    SetUI_ActiveSelf(_LockObj, IsLocked());
}

void OpTypedPopup::OnKeyBack() {
    if (CheckSceneWaitKey() || IsLocked() || !_popupData) return;
    bool isQuestion = m_layout && m_layout->IsQuestion();
    if (isQuestion && !TapSeries::IsStrokeMeantFor(_PopupOpenTime)) return;  // or it was never read
    // This copy keeps the data object alive while its handler runs, even when a new `OnSet`
    // replaces `_popupData`.
    Ptr<OpTypedPopupData> answered = _popupData;  // its handler may open the next question
    answered->OnKeyBack();
}

OpTypedPopupControl& OpTypedPopup::ShowLayout(PopupType type) {
    for (size_t i = 0; i < _PopupList.size(); ++i)
        SetUI_ActiveSelf(_PopupList[i], i == static_cast<size_t>(type));
    // Each type that is used needs an entry in the list, or `at` throws, and a control inside that
    // layout, which is dereferenced below.
    Ref<Object> layout = _PopupList.at(static_cast<size_t>(type));
    if (_LockObj) _LockObj->SetParent(layout);  // over its buttons
    m_layout = layout->FindIn<OpTypedPopupControl>();
    return *m_layout;
}

void OpTypedPopup::ShowEffect(EffectType type) {
    for (auto& image : _EffectList) SetUI_ActiveSelf(image, false);
    // The images are hidden before this, so an earlier prize doesn't shine behind a plain message.
    // With an empty list there is no sound either.
    if (type == None || _EffectList.empty()) return;
    AudioController::PlayEffect(type == Trophy ? "Trophy_Reward_Effect"
                                               : "Hidden_Skin_Roulette_Result_Effect");
    SetUI_ActiveSelf(_EffectList[0], true);
    if (auto turn = FindChildByComponent<TweenRotation>(&_EffectList[0]->GetObject())) {
        // Back to the start first, as the popup may have been opened before and the turn already
        // played.
        turn->ResetToBeginning();
        turn->PlayForward();
    }
}

Ptr<Sprite> OpTypedPopup::GetSprite(int index) const {
    // The sign is tested before the cast, which would make a huge index of -1.
    return index >= 0 && index < static_cast<int>(_SpriteList.size())
               ? _SpriteList[static_cast<size_t>(index)]
               : nullptr;
}
