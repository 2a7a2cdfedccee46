#pragma once
#include <span>
#include <vector>

/// Which of a dungeon's round quests stand on its gauge: three, from the first that is not collected.
struct RoundWindow {
    /// `rounds`: what each quest requires; there is one at least. `collected`: how many of the first in a
    /// row.
    RoundWindow(std::span<const int> rounds, int collected);

    size_t first = 0, count = 0;
    int from = 0, to = 0;  // the rounds at the gauge's ends; never the same
};

/// Of which rounds the battle tells the added rewards.
struct RewardRounds {
    RewardRounds(int currentRound, int bestRound);

    int next = 0;  // the first that is still to be won
    std::vector<int> listed;
};
