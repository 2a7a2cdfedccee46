#pragma once
#include <vector>

/// What the search of the hero book looks for.
struct HeroSearch {
    static std::vector<int> LeaderCaptions();  // texts for the choices of `leader`
    static std::vector<int> StatCaptions();    // and of `stat`

    int leader = 0;            // where the leader's skill acts; 0: no matter
    int stat = 0;              // what it raises; 0: no matter
    std::vector<int> effects;  // the `nEffectIndex` of each that some skill must have

    bool Finds(int heroID) const;  // nobody, while nothing is asked for
};
