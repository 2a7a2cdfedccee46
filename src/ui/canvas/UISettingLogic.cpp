#include "ui/canvas/UISettingLogic.h"

#include "engine/base/Static.h"
#include "engine/screen/Screens.h"
#include "framework/UtilEventManager.h"

float UISettingLogic::GetScreenRatio() {
    static Static<glm::vec2> s_known;
    glm::vec2 size = Screens::Size();
    if (std::exchange(*s_known, size) != size) UtilEventManager::hitCheckCanvasUpdate();
    return size.x / size.y;
}

int UISettingLogic::GetScreenHeight() {
    GetScreenRatio();
    return 640;
}
