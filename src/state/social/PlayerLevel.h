#pragma once
#include <string>

/// The level of a player with so much experience; at least 1.
int PlayerLevelOf(int playerExp);
std::string PlayerLevelText(int playerExp);  // "Lv.12"
