#include "boot/intro/IntroMusic.h"

#include "boot/intro/ZiVuriIntro.h"
#include "data/message/MessageTable.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/sound/Music.h"
#include "engine/sound/Sounds.h"
#include "framework/settings/PlayerPrefManager.h"
#include "ui/canvas/UISettingLogic.h"

COMPONENT(IntroMusic, Component)
FIELDS(audioClip_listIntro, audioClip_efxIntro, audioClip_bgmMain, audioClip_bgmIntro, tooltip_Panel,
       tooltip_Text, tooltip_MaxTime, tooltip_MaxCount)
NEEDS(tooltip_Panel, tooltip_Text);

void IntroMusic::OnStart() {
    using namespace PlayerPrefManager;
    constexpr float LOGO_LANDS = 1.66f;  // seconds
    UISettingLogic::SetSoundVolume(Setting_SoundBGM, Setting_SoundEFX, Setting_SoundVoice);
    if (!audioClip_efxIntro.empty()) Sounds::Play(audioClip_efxIntro, {.delay = LOGO_LANDS});
}

void IntroMusic::SoundMusicPlay(int soundOpening) {
    bool isOpening = soundOpening >= 0 && soundOpening < std::ssize(audioClip_listIntro);
    std::string theme = soundOpening >= INTRO_THEME ? audioClip_bgmIntro : "";
    if (PlayerPrefManager::Setting_SoundBGM > 0) {
        if (isOpening)
            Music::PlayOnce(audioClip_listIntro[static_cast<size_t>(soundOpening)]);
        else
            Music::Play(theme.empty() ? audioClip_bgmMain : theme);
    }
    if (soundOpening < 0 && !tooltipRoutine) tooltipRoutine = StartRoutine(showTooltip());
}

Routine IntroMusic::showTooltip() {
    co_await ZiVuriIntro::Instance()->WaitIntroTime(0.5f);
    std::vector<std::string> tips;
    for (int number = 1; number <= tooltip_MaxCount; ++number)
        if (auto tip =
                MessageData_StringSystem::Instance()->FindResource(Format("System_Tooltip_{0}", number)))
            tips.push_back(tip->msgDefault);
    if (tips.empty()) co_return;
    tooltip_Panel->SetActive(true);
    for (auto place = static_cast<size_t>(Random::Range(0, static_cast<int>(tips.size())));; ++place) {
        tooltip_Text->SetText(tips[place % tips.size()]);
        co_await Seconds(tooltip_MaxTime);
    }
}
