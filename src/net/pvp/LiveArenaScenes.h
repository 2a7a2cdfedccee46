#pragma once

/// The scenes of the live arena, which the session opens and closes like their own buttons, and texts that
/// both show.
namespace LiveArena {

inline constexpr char LOBBY[] = "ZiVuriScreen_RealTimeArena_Lobby";
inline constexpr char DECK[] = "ZiVuriScreen_RealTimeArena_Deck";
inline constexpr char FRIENDLY[] = "ZiVuriPopup_RealTimeArena_FriendlyMatch";
inline constexpr char FRIENDLY_ROOM[] = "ZiVuriPopup_RealTimeArena_FriendlyMatchState";

inline constexpr int NOT_WHILE_MATCHING = 22826, NOT_WHILE_PICKING = 22859, ROOM_IS_GONE = 22846;

}  // namespace LiveArena
