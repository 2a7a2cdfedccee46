#pragma once
#include <array>
#include <string>

struct EventTournamentDatas;

/// The tournament of eight heroes, whose matches are decided by the players' votes. Matches count from 1:
/// four quarter-finals, two semi-finals and the final.
namespace Tournament {

inline constexpr int BALLOT = 909024;  // the item that a vote costs
inline constexpr std::array<int, 8> SEEDS{9213, 9324, 9437, 9114, 9325, 9417, 9504, 9228};

using Pairing = std::array<int, 2>;  // kinds of heroes

/// Who meets in that match; 0 for a place whose hero is still being voted on in the match `current`.
Pairing CaluelateMatch(const EventTournamentDatas& totals, int nMatchOrder, int current);
/// By the votes so far. A tie goes to the second hero.
int WinnerOf(const EventTournamentDatas& totals, int nMatchOrder);

float ShareOf(int votes, int otherVotes);  // in percent
/// Both shares, as in "66.7%". Halves that only look equal are told apart; so is a tie once it `isDecided`.
std::array<std::string, 2> ShareTexts(int first, int second, bool isDecided);

}  // namespace Tournament
