#pragma once

/// The shape of the player's screen, and the settings that the engine has to be told of.
namespace UISettingLogic {

/// Width by height. The first one to ask after a change tells the event bus of it (`checkCanvasUpdate`).
float GetScreenRatio();
int GetScreenHeight();  // units of the design, on every screen; after a change it tells the event bus, too

void ApplyFrameRate();
void ApplyGraphicQuaility();
/// From 0 to 1. With all three at 0 the sound counts as switched off.
void SetSoundVolume(float volBGM, float volEFX, float volVoice);
void SetSoundGlobal(int onOff);

}  // namespace UISettingLogic
