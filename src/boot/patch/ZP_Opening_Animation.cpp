/*
 * Plays the opening with its music and reports how it ended. Play shows the object and starts a
 * routine that waits for the animation; the routine's end and the skip button both lead to End,
 * which hides the object again. That object's active state is all that IsPlaying reads, so whoever
 * waits for the opening depends on End being reached.
 */
#include "boot/patch/ZP_Opening_Animation.h"

#include "boot/intro/IntroMusic.h"
#include "boot/intro/IntroNotice.h"
#include "boot/intro/ZiVuriIntro.h"
#include "data/message/MessageTable.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "framework/device/Attribution.h"
#include "framework/settings/PlayerPrefManager.h"

COMPONENT(ZP_Opening_Animation, Component)
FIELDS(uifx_Opening, skipOpeningButton, m_JapanesePanel)
HANDLERS(OnSkipOpeningButton, OnButton_ChangeSound) NEEDS(uifx_Opening, skipOpeningButton, m_JapanesePanel);

static bool HasTwoTunes() {
    return ZiVuriIntro::Instance()->music->audioClip_listIntro.size() > 1;
}

void ZP_Opening_Animation::Play(bool hasVoices) {
    GetObject().SetActive(true);
    m_JapanesePanel->SetActive(hasVoices && HasTwoTunes());
    StartRoutine(WaitEffectOpening(hasVoices ? 0 : IntroMusic::INTRO_THEME));
}

bool ZP_Opening_Animation::IsPlaying() const {
    return GetObject().ActiveSelf();
}

void ZP_Opening_Animation::AllowSkipping() {
    skipOpeningButton->SetActive(true);
}

Routine ZP_Opening_Animation::WaitEffectOpening(int soundOpening) {
    constexpr double LONGEST = 180;
    _introSound = soundOpening;
    ZiVuriIntro::Instance()->music->SoundMusicPlay(soundOpening);
    uifx_Opening->SetTrigger("Start");
    // An upper bound in seconds of game time, so that an animation that never reaches "Finish"
    // cannot hold up the start for good.
    double end = Clock::GameTime() + LONGEST;
    while (uifx_Opening->StateTag() != "Finish" && Clock::GameTime() < end) co_await NextFrame();
    End("Complete");
}

void ZP_Opening_Animation::End(const char* status) {
    // True when skipped and also when the time ran out, though the latter is still reported as
    // "Complete".
    if (uifx_Opening->StateTag() != "Finish") uifx_Opening->SetTrigger("Skip");
    if (PlayerPrefManager::Setting_LastLoginUSN == 0) SendAttributionEvent("af_Prologue", "Status", status);
    ZiVuriIntro::Instance()->music->SoundMusicPlay(IntroMusic::MAIN_THEME);
    GetObject().SetActive(false);
}

void ZP_Opening_Animation::OnButton_ChangeSound() {
    int other = HasTwoTunes() && _introSound < 1 ? 1 : 0;
    std::string name = MessageData_StringSystem::GetSystemMsg(Format("System_Intro_Sound_s{0:D2}", other));
    // Runs only after the player's answer, when the opening may already be over. The old routine
    // is stopped first, or its wait would go on beside the new one and could end the replay early.
    auto change = [=, this] {
        if (!IsPlaying()) return;
        StopAllRoutines();
        StartRoutine(WaitEffectOpening(other));
    };
    ZiVuriIntro::Instance()->notice->OpenPopup_MsgYesNo(
        MessageData_StringSystem::GetSystemMsg("System_Intro_Sound_Msg", {name}), Safe(change));
}
