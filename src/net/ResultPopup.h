#pragma once
#include <string>

#include "framework/scenes/SSCallBackDelegate.h"

/// Shows the player a text with one button.
void ShowPopup(const std::string& text, SSCallBackDelegate onClosed = {});
/// The same for the result of a reply: when it is not 0, it is the number of a text.
void ShowResultPopup(int nResult, SSCallBackDelegate onClosed = {});
