/*
 * Turns the calls that a model's clips make by name into battle events: a blow landing, a camera
 * shake, a sound, or an effect of the model going on or off. Clips refer to effects by their index
 * in `unitVFX`, and `Effect` resolves it to an object below the model. The blow and the shake
 * depend on the unit found above the model.
 */
#include "battle/show/ActionCallFuntion.h"

#include "battle/camera/BattleView.h"
#include "battle/field/GameManager.h"
#include "battle/show/UnitFigure.h"
#include "engine/base/Describe.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"

DESCRIBE(UnitFXs, _openStart, _fxLoop, vfxTime, _vfxObj)

COMPONENT(ActionCallFuntion, Component)
FIELDS(unitVFX)
HANDLERS(event_startattack, event_camerashaker, event_Sound, CallUnitVfx, deActiveUnitVfx, CallActionEvent);

void ActionCallFuntion::OnCreate() {
    for (int index = 0; index < std::ssize(unitVFX); index++)
        UtilFunction::SetActiveObject(Effect(index), unitVFX[size_t(index)]->_openStart);
}

Ref<Object> ActionCallFuntion::Effect(int index) {
    if (index < 0 || index >= std::ssize(unitVFX)) return {};
    const std::string& name = unitVFX[size_t(index)]->_vfxObj;
    return name.empty() ? nullptr : GetObject().Find(name);
}

Ref<PlayerBase> ActionCallFuntion::Unit() const {
    return GetObject().FindAbove<PlayerBase>();
}

void ActionCallFuntion::event_startattack() {
    if (Ref<PlayerBase> unit = Unit()) UnitFigure::Of(*unit).LandBlow();
}

void ActionCallFuntion::event_camerashaker(int grade) {
    // Clip grades lose 100 here, so 101 becomes 1. A model without a unit still shakes the camera.
    if (!Unit() || !Unit()->m_bPincerState) BattleView::ShakeByGrade(grade - 100);
}

void ActionCallFuntion::event_Sound(const std::string& sound) {
    if (GameManager::GetInstance()) AudioController::PlayEffect(sound);
}

void ActionCallFuntion::CallUnitVfx(int index) {
    Ref<Object> effect = Effect(index);
    if (!effect) return;
    // Off first, so that an effect still showing is activated anew.
    effect->SetActive(false);
    effect->SetActive(true);
    // `Effect` has already refused an index out of range.
    const UnitFXs& entry = *unitVFX[size_t(index)];
    if (entry._fxLoop == UnitFXs::oneShot)
        StartRoutine(UtilFunction::ActiveRoutine(entry.vfxTime, false, effect));
}

void ActionCallFuntion::deActiveUnitVfx(int index) {
    UtilFunction::SetActiveObject(Effect(index), false);
}
