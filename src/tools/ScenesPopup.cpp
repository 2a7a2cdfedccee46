/*
 * Stores the answer in m_paramRetData before it closes its scene, so that the opener's callback
 * finds it there.
 */
#include "tools/ScenesPopup.h"

#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"

COMPONENT(ScenesPopup, SSController) HANDLERS(OnButton_Answer);

void ScenesPopup::OnButton_Answer(bool isYes) {
    if (CheckSceneWaitKey()) return;
    m_paramRetData = isYes;
    SSSceneManager::CheckSceneClose(GetObject().Name());
}
