#pragma once
#include <string>

/// Opens the address in the player's browser, or a letter in the program for those. Where none starts, the
/// player reads the address, and finds it in the clipboard.
void OpenWebPage(const std::string& url);
