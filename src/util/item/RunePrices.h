#pragma once
#include <optional>

struct HeroData;
struct RuneData;

inline constexpr int FREE_RUNE_REMOVAL_ITEM = 903900;  // while it lasts

/// The silver for taking a rune off a hero. `percent`: what an event leaves of the price.
int RuneRemovalPrice(const RuneData& rune, std::optional<int> percent, bool isFree);

// For the player, just now.
int RuneRemovalPrice(const RuneData& rune);
int HeroRuneRefundPrice(const HeroData& hero);  // for all that it wears
std::optional<int> RuneRemovalEventPercent();
