#pragma once

/// The shape of the player's screen.
namespace UISettingLogic {

/// Width by height. The first one to ask after a change tells the event bus of it (`checkCanvasUpdate`).
float GetScreenRatio();
int GetScreenHeight();  // units of the design, on every screen; after a change it tells the event bus, too

}  // namespace UISettingLogic
