#pragma once
#include <string_view>

/// What the player must have cleared before a button of the lobby leads anywhere.
namespace LobbyGates {

// Tuning keys that name a stage.
inline constexpr std::string_view SHOPS = "c_store_summon_open", MAIL = "c_mail_open",
                                  RUNES = "c_button_rune_manage_open", GUILD = "c_button_lobby_guild_open";

inline constexpr int FIRST_STAGE = 100101, MENU_STAGE = 100102, LIVE_ARENA_STAGE = 100103;

bool IsOpen(std::string_view key);
bool IsOpen(int stage);  // it is won, or nobody knows it
bool IsAreaLocked(int area);

// These tell the player what is missing.
bool Passes(std::string_view key);
bool Passes(int stage);
bool PassesNamingStage(int stage);  // without its difficulty
bool PassesArea(int area);          // an unknown one does not, and says nothing

}  // namespace LobbyGates
