/*
 * Uses the cover only while the scene manager's switch is on.
 */
#include "framework/motions/SSuGUIHorizontalSlideAnimation.h"

#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/SceneMotions.h"

COMPONENT(SSuGUIHorizontalSlideAnimation, SSuGUICoverAnimation);

Ref<SceneMotions> SSuGUIHorizontalSlideAnimation::Cover() const {
    Ref<SceneMotions> cover = SSuGUICoverAnimation::Cover();
    // A cover is found only through a scene manager, so testing it first also guards the use of
    // `Instance()`.
    return cover && SSSceneManager::Instance()->Is_SSuGUIFadeAnimation ? cover : Ref<SceneMotions>();
}
