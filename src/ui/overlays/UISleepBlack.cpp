/*
 * Measures idle time each frame and, once it reaches the player's limit, slides a panel down,
 * mutes the sound and lowers the frame rate. OnUpdate decides from the input, IsDue and
 * IsKeptAwake; SetBlackScreen alone flips m_isSleeping and starts Slide for the motion. The rate
 * drops only when the panel has arrived, but is restored before it leaves. The limit is kept in
 * m_idleSeconds, so Set_SleepMode has to run again after the settings change.
 */
#include "ui/overlays/UISleepBlack.h"

#include "data/main/DataMain_Config.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Image.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/input/Input.h"
#include "engine/sound/Sounds.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UILoading.h"
#include "framework/scenes/SSMenuController.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "ui/overlays/UITouchSlider.h"

using namespace UtilFunction;

COMPONENT(UISleepBlack, Component)
FIELDS(blackPanel, listSleepmodeLogo, touchSlider, check_sliderValue, m_MaxAniTime)
NEEDS(blackPanel, touchSlider);

void UISleepBlack::OnCreate() {
    SetUI_ActiveSelf(blackPanel, false);
    touchSlider->m_ClickHandler = Safe([this](Slider& slider) { Slider_OnChange(slider); });
    if (Region_Server() == "tw")
        for (auto& logo : listSleepmodeLogo) SetUI_SetImage(logo, "sleepmode_logo_tw");
    Set_SleepMode();
}

void UISleepBlack::Set_SleepMode() {
    constexpr float CHOICES[] = {60, 180, 600, 1800};
    int choice = PlayerPrefManager::Setting_SleepMode_Time;
    bool isOn = PlayerPrefManager::Setting_SleepMode_Type > 0;
    // Choice 1 gives 180 seconds and a choice outside 0 to 3 gives 1800; with the type at 0 or
    // less the limit is 0, which IsDue takes as never.
    m_idleSeconds = !isOn ? 0 : choice < 0 || choice > 3 ? CHOICES[3] : CHOICES[choice];
    m_touchTime = LogTime();
}

bool UISleepBlack::IsShowingWaiter() const {
    return GetUI_ActiveSelf(blackPanel);
}

/// Only for somebody who has logged in, and not while the game stands still.
bool UISleepBlack::IsDue() const {
    if (m_isSleeping || m_idleSeconds <= 0 || LogTime() < m_touchTime + m_idleSeconds) return false;
    if (Clock::TimeScale() <= 0 || SSSceneManager::IsSceneActive("ZiVuriPopup_IngamePause")) return false;
    return SSSceneManager::GetLobbyMenu() && DataMain_Config::GetConfigValue("c_power_saving_mode_on") >= 1;
}

void UISleepBlack::KeepAwake() {
    m_touchTime = LogTime();
}

/// Lessons wait for their reader. With the second choice in the settings, battles are watched to their end.
bool UISleepBlack::IsKeptAwake() const {
    if (TutorialGate::IsShowTutorial()) return true;
    constexpr int NOT_IN_BATTLE = 2;
    if (PlayerPrefManager::Setting_SleepMode_Type != NOT_IN_BATTLE) return false;
    return SSSceneManager::IsSceneActive("ZiVuriPlay02") || SSSceneManager::IsSceneActive("ZiVuriLoadingTip");
}

/// Whether a click or a key came, for which nobody reaches by chance.
static bool IsCalled() {
    constexpr int64_t MOUSE = 0;
    return std::ranges::any_of(Input::Events(), [](const InputEvent& event) {
        return event.kind == InputEvent::KEY_DOWN ||
               (event.kind == InputEvent::TOUCH_DOWN && event.finger == MOUSE);
    });
}

void UISleepBlack::OnUpdate() {
    if (!Input::Events().empty()) KeepAwake();
    // A tap that has just locked the screen may have begun in this frame, too.
    bool hasJustCome = m_changeFrame == Clock::FrameNumber();
    if (m_isSleeping && !hasJustCome && IsCalled()) return SetBlackScreen(false, false);
    if (!IsDue()) return;
    // During loading the deadline moves to at most a second from now, so the panel can come soon
    // after loading ends; the branch below grants the whole idle time again.
    if (UILoading::IsShowingLoading())
        m_touchTime += 1;
    else if (IsKeptAwake())
        m_touchTime = LogTime();
    else
        SetBlackScreen(true, false);
}

void UISleepBlack::Slider_OnChange(Slider& slider) {
    // While the panel moves, the slider is ignored. With the limit at 0.8, a value of 0.9 wakes
    // the game and 0.5 springs back to 0.
    if (m_sliding && m_sliding->IsRunning()) return;
    if (slider.GetValue() > check_sliderValue)
        SetBlackScreen(false, false);
    else
        slider.SetValue(0);
}

void UISleepBlack::SetBlackScreen(bool isBack, bool isDirect) {
    if (isBack == m_isSleeping) return;
    m_isSleeping = isBack;
    m_touchTime = LogTime();
    m_changeFrame = Clock::FrameNumber();
    SetUI_ActiveSelf(blackPanel, true);
    Sounds::SetMuted(SoundGroup::ALL, isBack);
    if (isBack)
        Input::SetFocus(nullptr);  // the key that wakes the game is no text
    else
        SetSlow(false);
    // An unfinished slide would go on writing the same offsets and at its end switch the panel for
    // the opposite direction.
    SetUI_StopCoroutine(m_sliding);
    m_sliding = StartRoutine(Slide(isBack, isDirect ? 0 : m_MaxAniTime));
}

/// It comes from above the screen and goes back there.
Routine UISleepBlack::Slide(bool isBack, float seconds) {
    double start = Clock::RealTime();
    for (float passed = 0; passed < seconds; passed = static_cast<float>(Clock::RealTime() - start)) {
        // With a height of 1000 and a motion of 1 second, after 0.25 seconds the panel stands at
        // 750 coming in and at 250 going out. For 0 seconds the loop is skipped, so nothing is
        // divided by zero.
        float height = GetObject().Size().y * (isBack ? 1 - passed / seconds : passed / seconds);
        blackPanel->SetOffsets({0, height}, {0, height});
        co_await NextFrame();
    }
    blackPanel->SetOffsets({0, 0}, {0, 0});
    SetUI_ActiveSelf(blackPanel, isBack);
    if (isBack) SetSlow(true);
}

void UISleepBlack::SetSlow(bool isSlow) {
    int rate = static_cast<int>(DataMain_Config::GetConfigValue("c_power_saving_framerate"));
    // The stored rate is handed back once and cleared. If the game wakes before the panel has
    // arrived, it is still 0 and the rate stays as it is. A configured 30 replaces a current 60,
    // but a configured 60 never raises a current 30.
    if (!isSlow && m_awakeRate > 0) {
        Frame::SetRate(std::exchange(m_awakeRate, 0));
    } else if (isSlow && rate > 0 && rate < Frame::Rate()) {
        m_awakeRate = Frame::Rate();
        Frame::SetRate(rate);
    }
}
