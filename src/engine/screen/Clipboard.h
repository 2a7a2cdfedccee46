#pragma once
#include <string>

/// The text that the device keeps for pasting.
namespace Clipboard {

std::string GetText();  // empty when there is none
void SetText(const std::string& text);

}  // namespace Clipboard
