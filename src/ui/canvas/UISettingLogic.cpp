/*
 * Hands the player's stored choices to the engine and watches the screen's size. Both the ratio
 * and the height getter compare the size with the last known one, so merely asking can raise an
 * event. The sound functions work as a pair: the volumes decide whether sound is on, and the
 * switch then handles the music.
 */
#include "ui/canvas/UISettingLogic.h"

#include "engine/base/Static.h"
#include "engine/device/Device.h"
#include "engine/draw/Quality.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Screens.h"
#include "engine/sound/Music.h"
#include "engine/sound/Sounds.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/PlayerPrefManager.h"

float UISettingLogic::GetScreenRatio() {
    static Static<glm::vec2> s_known;
    glm::vec2 size = Screens::Size();
    // The new size is stored before the event goes out, so a listener that asks for the ratio
    // finds no change and does not raise it again.
    if (std::exchange(*s_known, size) != size) UtilEventManager::hitCheckCanvasUpdate();
    return size.x / size.y;
}

int UISettingLogic::GetScreenHeight() {
    GetScreenRatio();
    return 640;
}

void UISettingLogic::ApplyFrameRate() {
    constexpr int RATES[] = {30, 40, 60};
    int choice = PlayerPrefManager::Setting_FrameRate;
    // The setting is an index: 2 means 60. One out of range leaves the rate as it is.
    if (choice >= 0 && choice < std::ssize(RATES)) Frame::SetRate(RATES[choice]);
}

void UISettingLogic::ApplyGraphicQuaility() {
    int level = PlayerPrefManager::Setting_GraphicQuality;
    if (level >= 0 && level < Quality::LEVELS) Quality::Set(static_cast<Quality::Level>(level));
}

void UISettingLogic::ApplyShaderLOD(bool isBattle) {
    // Outside battles level 0 counts, whatever the player chose.
    int level = isBattle ? PlayerPrefManager::Setting_GraphicQuality : 0;
    Quality::SetShaderDetail(level == Quality::HIGH ? 300 : level == Quality::MEDIUM ? 200 : 100);
}

bool UISettingLogic::SetResolution() {
    int height = GetScreenHeight();
    bool isTooHigh = GetScreenRatio() > 1 && Screens::Size().y > static_cast<float>(height);
    // 2560 by 1440 becomes about 1137 by 640, which keeps the ratio.
    if (isTooHigh) Screens::Resize({GetScreenRatio() * static_cast<float>(height), height});
    ApplyFrameRate();
    return isTooHigh;
}

std::string UISettingLogic::DeviceName() {
    const std::string& model = Device::Now().model;
    // A model without a space is returned whole.
    return model.substr(0, model.find(' '));
}

int UISettingLogic::GetNotification() {
    return PlayerPrefManager::Setting_Notification;
}

void UISettingLogic::SetSoundVolume(float volBGM, float volEFX, float volVoice) {
    bool isOn = volBGM > 0 || volEFX > 0 || volVoice > 0;
    PlayerPrefManager::Setting_Sound = isOn;
    SetSoundGlobal(isOn);
    // Switched off, the groups keep their former volumes.
    if (!isOn) return;
    Sounds::SetVolume(SoundGroup::MUSIC, volBGM);
    Sounds::SetVolume(SoundGroup::EFFECT, volEFX);
    Sounds::SetVolume(SoundGroup::VOICE, volVoice);
}

void UISettingLogic::SetSoundGlobal(int onOff) {
    Sounds::SetVolume(SoundGroup::ALL, static_cast<float>(onOff));
    if (onOff == 0) return Music::Pause();
    Music::Resume();
    // The scene's music is asked for only when no battle supplies its own.
    if (!PlayBattleMusic()) SSSceneManager::Audio_PlayMusic("");
}
