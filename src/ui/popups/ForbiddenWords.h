#pragma once
#include <string>

/// True, and the player is told, when others may not be shown this text.
bool RefusesForbiddenWord(const std::string& text);
