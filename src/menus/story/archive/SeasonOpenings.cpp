/*
 * Plays a season's opening film with its music and gives the screen back afterwards. Open_Openning
 * picks the tune, asking the player first for season 0 on the "jp" server, and Play starts the
 * music and the routine that shows the film. The film's end, a skip and OnDisable all lead to
 * OnSkipButton, and m_OpenningRoutine tells whether there is anything to end.
 */
#include "menus/story/archive/SeasonOpenings.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/Region.h"
#include "menus/shared/MenuScene.h"
#include "net/Tuning.h"

using namespace UtilFunction;

/// Asks to which tune the first opening is to be played, and answers with its number.
class ZiVuriPopup_Intro_JapaneseSound : public MenuScene {
protected:
    void Draw() override { SetUI_ButtonInteractable(buttonSound03, Tuning("c_lock_prologue_btn_03") == 0); }
    void OnButtonSound(int nChoice) { Answer(nChoice); }

    Ref<Button> buttonSound03;
};

COMPONENT(ZiVuriPopup_Intro_JapaneseSound, MenuScene) FIELDS(buttonSound03) HANDLERS(OnButtonSound);

COMPONENT(SeasonOpenings, Component) FIELDS(m_UIFX_Openings, m_SkipButton) HANDLERS(OnSkipButton);

void SeasonOpenings::Open_Openning(int season) {
    // A film still running is ended first, so that two never overlap.
    OnSkipButton();
    if (season > 0)
        return Play(season, Region_Server() == "kr" ? "bgm_intro_ss02_kr" : "bgm_intro_ss02_jp_vox");
    if (Region_Server() != "jp") return Play(season, "bgm_intro");
    // A popup closed without an answer holds no int, and then no film starts. Answer 2 plays
    // "bgm_intro_s02_jp".
    auto chosen = [this, season](SSController& popup) {
        if (popup.m_paramRetData.Is<int>())
            Play(season, Format("bgm_intro_s{0:D2}_jp", popup.m_paramRetData.As<int>()));
    };
    SSSceneManager::PopUp("ZiVuriPopup_Intro_JapaneseSound", {}, {}, Safe(chosen));
}

void SeasonOpenings::Play(int season, const std::string& music) {
    SSSceneManager::Audio_PlayMusic(music, false);
    m_OpenningRoutine = StartRoutine(WaitEffectOpening(m_UIFX_Openings.at(static_cast<size_t>(season))));
}

Routine SeasonOpenings::WaitEffectOpening(Ref<Animator> film) {
    constexpr float LONGEST = 180;
    SSSceneManager::HideMenu();
    SetUI_ActiveSelf(m_SkipButton, true);
    SetUI_ActiveSelf(film, true);
    film->SetTrigger("Start");
    // The limit on the summed frame times frees the screen even if the animator never reaches its
    // "Finish" state.
    for (float fAniTime = 0; film->StateTag() != "Finish" && fAniTime < LONGEST; fAniTime += Clock::Delta())
        co_await EndOfFrame();
    OnSkipButton();
}

void SeasonOpenings::OnSkipButton() {
    // Without this, a call with no film running would still switch the music and show the menu.
    if (!IsRunning()) return;
    for (auto& film : m_UIFX_Openings) SetUI_ActiveSelf(film, false);  // which sets it back
    SetUI_ActiveSelf(m_SkipButton, false);
    SSSceneManager::Audio_BeforeMusic();
    SSSceneManager::ShowMenu();
    // Comes last because the routine itself calls this method at its end, and the screen must be
    // restored before it is stopped.
    SetUI_StopCoroutine(m_OpenningRoutine);
}
