#pragma once
#include <string>
#include <vector>

class Account;
struct Record;

// What a player reaches in a day, a season or any other round ends with it. But the clock may have been wrong
// for that login: then another round has begun too early, or one that was over comes again. So whoever begins
// a round puts the last one away, and takes back what the player has left behind in the one that begins:
//
//     PutRoundAway(player, "labyrinth", run.season, {&run});
//     BeginRun(player, FIRST_FLOOR);
//     TakeRoundBack(player, "labyrinth", season, {&run});

/// `round` is any number that names it; 0: there was none. The last two of a kind are kept.
void PutRoundAway(Account& player, const std::string& kind, int round, const std::vector<Record*>& reached);
/// False, and nothing is changed, when the player was not in that round lately.
bool TakeRoundBack(Account& player, const std::string& kind, int round, const std::vector<Record*>& reached);
