#pragma once

/// Battles of the modes that no deck alone describes. Each only prepares the player's state; the server is
/// not told.
namespace SampleBattles {

/// Four of the player's heroes, from that place among them on, against the next four.
void PrepareArena(int first = 0);
/// The same with towers; one defender is hurt, one has fallen, and so has one of their towers.
void PrepareGuildWar();

}  // namespace SampleBattles
