/*
 * Shows the wardrobe's hero as a portrait or a figure and hides changes behind a curtain.
 * BehindCurtain starts PlayCurtain, which runs the given change while covered and greets at the
 * end. Show itself draws no curtain, so callers wrap it when they want one.
 */
#include "menus/heroes/costumes/CostumeStage.h"

#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/costumes/Wardrobe.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/HeroShowData.h"
#include "util/hero/HeroVoice.h"

using namespace UtilFunction;

COMPONENT(CostumeStage, Component)
FIELDS(m_Sheet, UI_HeroSpinePanel, Hero3DobjectPanel, m_PortraitButton, m_FigureButton, CurtainAnim)
HANDLERS(OnButtonHeroIllust, OnButtonHero3D) NEEDS(m_Sheet, CurtainAnim);

void CostumeStage::OnEnable() {
    // An active curtain makes BehindCurtain refuse, so one left over from an interrupted run would
    // block every later change.
    CurtainAnim->SetActive(false);
}

void CostumeStage::Show(int heroID, int look) {
    // Comes before the early return, because the mode may have changed while hero and look are the
    // same.
    ShowMode();
    if (heroID == m_heroID && look == m_look) return;
    m_heroID = heroID;
    m_look = look;
    AudioController::StopLastVoice();
    m_Sheet->Show(Wardrobe::Model(heroID, look));
}

void CostumeStage::Greet() {
    std::string voice = GetHeroVoiceAudioID_RandomLobby(m_heroID, m_look);
    if (!voice.empty()) PlayHeroVoice(voice);
}

void CostumeStage::ShowMode() {
    bool isPortrait = ScreenChoices::selectCostumeHeroShow > 0;
    SetUI_ActiveSelf(UI_HeroSpinePanel, isPortrait);
    SetUI_ActiveSelf(m_FigureButton, isPortrait);
    SetUI_ActiveSelf(Hero3DobjectPanel, !isPortrait);
    SetUI_ActiveSelf(m_PortraitButton, !isPortrait);
}

void CostumeStage::ChooseMode(bool isPortrait) {
    BehindCurtain([this, isPortrait] {
        ScreenChoices::selectCostumeHeroShow = isPortrait;
        ShowMode();
    });
}

void CostumeStage::BehindCurtain(std::function<void()> change) {
    // A change that arrives while the curtain moves is dropped, not queued.
    if (!CurtainAnim->ActiveSelf()) StartRoutine(PlayCurtain(std::move(change)));
}

Routine CostumeStage::PlayCurtain(std::function<void()> change) {
    constexpr float CLOSING = 0.27f, OPENING = 0.72f;  // as the scene's tweens have it
    CurtainAnim->SetActive(true);
    AudioController::PlayEffect("COSTUME_curtain");
    co_await Seconds(CLOSING);
    change();
    co_await Seconds(OPENING);
    CurtainAnim->SetActive(false);
    // Comes after the change, so the voice belongs to the new hero and look.
    Greet();
}
