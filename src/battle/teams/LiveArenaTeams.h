#pragma once
#include <vector>

struct DeckData;

/// The real-time arena. Both clients build the same battle from their room: its creator stands on the left.
namespace LiveArenaTeams {

/// The starting place of each hero that fights, out of `count`: those of the deck, else the lowest free ones.
std::vector<int> GetRealTimeArenaRespownPos(const DeckData& dDeckData, int count);

}  // namespace LiveArenaTeams
