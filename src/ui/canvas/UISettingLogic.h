#pragma once
#include <string>

/// The shape of the player's screen, and the settings that the engine has to be told of.
namespace UISettingLogic {

/// Width by height. The first one to ask after a change tells the event bus of it (`checkCanvasUpdate`).
float GetScreenRatio();
int GetScreenHeight();  // units of the design, on every screen; after a change it tells the event bus, too

std::string DeviceName();  // the first word of its model
int GetNotification();

void ApplyFrameRate();
void ApplyGraphicQuaility();
void ApplyShaderLOD(bool isBattle);
/// A picture in landscape is made no higher than the design. True when it was.
bool SetResolution();

/// From 0 to 1. With all three at 0 the sound counts as switched off.
void SetSoundVolume(float volBGM, float volEFX, float volVoice);
void SetSoundGlobal(int onOff);

bool PlayBattleMusic();  // false when no battle runs. Defined in `battle/`

}  // namespace UISettingLogic
