#pragma once

/// Keeps, of all that it is offered, the one with the highest score; the first on a tie.
template <class T, class Score = int>
struct BestOf {
    Score score;  // what has to be beaten
    T best{};

    void Offer(const T& candidate, Score itsScore) {
        if (!(itsScore > score)) return;
        best = candidate;
        score = itsScore;
    }
};
