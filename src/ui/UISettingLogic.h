#pragma once

/// The shape of the player's screen.
namespace UISettingLogic {

/// Width by height. The first one to ask after a change tells the event bus of it (`checkCanvasUpdate`).
float GetScreenRatio();
constexpr int GetScreenHeight() {
    return 640;
}  // units of the design

}  // namespace UISettingLogic
