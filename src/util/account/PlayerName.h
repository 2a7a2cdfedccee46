#pragma once
#include <string>

inline constexpr int LONGEST_PLAYER_NAME = 14;

/// Why a player cannot have that name, as he is to be told; empty when he can.
std::string FaultOfPlayerName(const std::string& name);
