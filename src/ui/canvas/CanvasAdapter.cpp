/*
 * Compares canvas width, screen ratio and orientation with those of the last fit, and has the
 * derived class fit the canvas only when one differs. Followers are told after that.
 */
#include "ui/canvas/CanvasAdapter.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/CanvasScaler.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"
#include "ui/canvas/UISettingLogic.h"

using namespace UtilFunction;

COMPONENT(CanvasAdapter, Component) FIELDS(uiCanvas);

void CanvasAdapter::OnCreate() {
    if (!uiCanvas) uiCanvas = GetObject().FindIn<Canvas>();
    if (!uiCanvas) LogWarning("*** Error not Canvas, name=" + LogComponentName(this) + ", OnCreate()");
}

void CanvasAdapter::OnEnable() {
    // A ratio of 0 matches no real screen, so enabling fits anew.
    m_fitted = {};
    UpdateLayout();
}

void CanvasAdapter::UpdateLayout() {
    if (!uiCanvas) return;
    float ratio = UISettingLogic::GetScreenRatio();  // lays out a changed screen, and so may come here again
    Object& canvas = uiCanvas->GetObject();
    auto shape = [&] { return Shape{canvas.Size().x, ratio, Device::Now().screenOrientation}; };
    if (shape() == m_fitted) return;
    Fit(*canvas.GetOrAdd<CanvasScaler>(), ratio);
    // Taken again, since `Fit` may have changed the canvas's width; the old one would cause
    // another fit.
    m_fitted = shape();
    UtilEventManager::hitCheckCanvasLayout(uiCanvas);
}
