/*
 * Works out the bracket from vote counts alone: no winner is stored, so CaluelateMatch and
 * WinnerOf call each other back down to the seeded quarter-finals. ShareOf and ShareTexts turn two
 * counts into percentages.
 */
#include "util/event/Tournament.h"

#include <cmath>

#include "engine/base/Format.h"
#include "state/event/EventTournamentData.h"
#include "util/event/EventDays.h"

namespace Tournament {

Pairing CaluelateMatch(const EventTournamentDatas& totals, int nMatchOrder, int current) {
    constexpr int QUARTER_FINALS = 4;
    if (nMatchOrder < 1 || nMatchOrder > EventDays::TournamentMatch::FINAL) return {};
    if (nMatchOrder <= QUARTER_FINALS) {
        auto seed = static_cast<size_t>(2 * (nMatchOrder - 1));
        return {SEEDS[seed], SEEDS[seed + 1]};
    }
    auto winner = [&](int match) { return match < current ? WinnerOf(totals, match) : 0; };
    // Match 5 takes the winners of 1 and 2, match 6 those of 3 and 4, the final those of 5 and 6.
    int second = 2 * (nMatchOrder - QUARTER_FINALS);
    return {winner(second - 1), winner(second)};
}

int WinnerOf(const EventTournamentDatas& totals, int nMatchOrder) {
    // Passing the match as its own `current` makes both earlier winners count as known; the
    // recursion ends because they have lower numbers.
    auto [first, second] = CaluelateMatch(totals, nMatchOrder, nMatchOrder);
    return totals.GetVoteCount(nMatchOrder, first) > totals.GetVoteCount(nMatchOrder, second) ? first
                                                                                              : second;
}

float ShareOf(int votes, int otherVotes) {
    int64_t sum = int64_t{votes} + otherVotes;
    return sum < 1 ? 50 : static_cast<float>(votes) / static_cast<float>(sum) * 100;
}

std::array<std::string, 2> ShareTexts(int first, int second, bool isDecided) {
    auto text = [](float share) { return Format("{0:0.#}%", std::nearbyint(share * 10) * 0.1f); };
    std::array texts{text(ShareOf(first, second)), text(ShareOf(second, first))};
    // 1001 votes against 1000 both round to 50%, so they become 50.1% and 49.9%. A decided tie
    // gives the second the 50.1%, in line with WinnerOf.
    if (texts[0] != texts[1] || (first == second && !isDecided)) return texts;
    float lead = first > second ? 0.1f : -0.1f;
    return {text(50 + lead), text(50 - lead)};
}

}  // namespace Tournament
