#pragma once
#include <optional>

struct HeroData;
struct RuneData;

inline constexpr int FREE_RUNE_REMOVAL_ITEM = 903900;  // while it lasts
inline constexpr int RUNE_POWDER_ITEM = 900900;

/// The silver for one try for its next level; 0 at the last one.
int RuneUpgradePrice(const RuneData& rune);

/// For rolling its options anew. Without either price it cannot be done.
struct RuneResetPrice {
    static constexpr int LEAST_RUNE_LEVEL = 12;

    explicit RuneResetPrice(const RuneData& rune);
    int silver = 0, powder = 0;
};

/// The silver for taking a rune off a hero. `percent`: what an event leaves of the price.
int RuneRemovalPrice(const RuneData& rune, std::optional<int> percent, bool isFree);

// For the player, just now.
int RuneRemovalPrice(const RuneData& rune);
int HeroRuneRefundPrice(const HeroData& hero);  // for all that it wears
std::optional<int> RuneRemovalEventPercent();
