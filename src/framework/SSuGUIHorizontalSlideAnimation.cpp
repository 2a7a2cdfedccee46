/*
 * Adds the scene manager's switch to the choice of cover: when it is off, callers get an empty
 * Ref, the same answer as for no cover.
 */
#include "framework/SSuGUIHorizontalSlideAnimation.h"

#include "engine/objects/ComponentClass.h"
#include "framework/SSSceneManager.h"
#include "framework/SceneMotions.h"

COMPONENT(SSuGUIHorizontalSlideAnimation, SSuGUICoverAnimation);

Ref<SceneMotions> SSuGUIHorizontalSlideAnimation::Cover() const {
    Ref<SceneMotions> cover = SSuGUICoverAnimation::Cover();
    return cover && SSSceneManager::Instance()->Is_SSuGUIFadeAnimation ? cover : Ref<SceneMotions>();
}
