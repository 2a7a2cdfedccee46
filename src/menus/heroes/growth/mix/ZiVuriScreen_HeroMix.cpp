#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/MenuScene.h"

/// The page of the mixes as a screen of its own.
class ZiVuriScreen_HeroMix : public MenuScene {
public:
    void OnEnable() override {
        MenuScene::OnEnable();
        UtilEventManager::hitCheckGacha(0);
        SSSceneManager::Audio_PlayMusic("bgm_summon_efx", false);
    }
    void OnHide() override {
        MenuScene::OnHide();
        SSSceneManager::Audio_BeforeMusic();
    }
};

COMPONENT(ZiVuriScreen_HeroMix, MenuScene);
