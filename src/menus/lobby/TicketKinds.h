#pragma once

/// What the player has at most so many of, and most of which come back with time.
enum class TicketKind { AP, ARENA, LABYRINTH, BOSS_RAID };

int TicketCap(TicketKind kind);
/// Seconds until the next one comes; 0 when none does.
int SecondsToNextTicket(TicketKind kind);
/// Adds those that have come since they were last counted.
void GenerateTickets();
