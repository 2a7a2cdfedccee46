/*
 * Presents a hero who came as a reward, pausing the music while the popup is enabled and returning
 * to the earlier music when it is disabled. OnSet withholds the exit, may schedule the closing,
 * and then shows the hero.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/sound/Music.h"
#include "framework/AudioController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/items/NewHeroCard.h"
#include "menus/shared/items/RewardDetails.h"
#include "state/hero/HeroShowData.h"

/// A hero who came as a reward. Opened with the id of the kind.
class ZiVuriPopup_GetHeroEffect : public MenuScene {
public:
    void OnEnable() override {
        MenuScene::OnEnable();
        Music::Pause();
    }

    void OnDisable() override {
        MenuScene::OnDisable();
        SSSceneManager::Audio_BeforeMusic();
    }

    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // A closing timer left from an earlier opening would otherwise cut this one short.
        StopAllRoutines();
        StartRoutine(WithholdExit(GetObject().Name(), m_CloseButton, TouchDelayTime));
        // With the default delay it closes after 4 seconds, 2 of them after the exit is given
        // back.
        if (DetailsCloseByThemselves()) StartRoutine(CloseAfter(*this, TouchDelayTime + 2));
        auto hero = HeroShowData::OfKind(Param(data, 0, 0));
        m_Card->Show(hero);
        // An unknown kind gets neither sound nor greeting, but the timers above already run, so
        // the popup can still be left.
        if (!hero->heroBaseData) return;
        AudioController::PlayEffect("REWARD_hero");
        m_Card->Greet(1);
    }

protected:
    Ref<NewHeroCard> m_Card;
    Ref<Object> m_CloseButton;
    float TouchDelayTime = 2;  // seconds in which it cannot be closed
};

COMPONENT(ZiVuriPopup_GetHeroEffect, MenuScene)
FIELDS(m_Card, m_CloseButton, TouchDelayTime) NEEDS(m_Card, m_CloseButton);
