/*
 * Picks which three round quests a gauge shows and which multiples of the reward step a battle
 * lists, with plain integer arithmetic on the arguments.
 */
#include "menus/raid/dungeon/RoundWindow.h"

#include "util/guild/GuildDungeons.h"

RoundWindow::RoundWindow(std::span<const int> rounds, int collected) {
    constexpr size_t SHOWN = 3;
    count = std::min(rounds.size(), SHOWN);
    // Near the end the window stops sliding, so it stays full: with five quests and four
    // collected, `first` is 2, not 4.
    first = std::min(static_cast<size_t>(collected), rounds.size() - count);
    from = first > 0 ? rounds[first - 1] : 0;
    to = std::max(rounds[first + count - 1], from + 1);
}

RewardRounds::RewardRounds(int currentRound, int bestRound) {
    constexpr int STEP = GuildDungeons::REWARD_STEP;
    // Rounds up to a multiple of STEP. If STEP were 5, a best of 7 in round 6 would give 10, and
    // `listed` would be 5, 10 and 15.
    next = (std::max(bestRound + 1, currentRound) + STEP - 1) / STEP * STEP;
    int first = std::max((currentRound - 1) / STEP * STEP, STEP);
    listed = {first, first + STEP, first + 2 * STEP};
}
