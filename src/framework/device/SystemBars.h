#pragma once

/// The bars that a phone lays over the picture.
namespace UtilFunction {

enum class AndroidStates {
    Unknown,
    Visible,
    VisibleOverContent,
    TranslucentOverContent,
    Hidden,
    TestGameWide
};

/// Where there are no such bars, it says so in the log.
void applyUIStatesAndroid(AndroidStates statusBarState, AndroidStates navigationBarState);

}  // namespace UtilFunction
