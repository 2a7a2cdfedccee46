#pragma once
#include <array>

#include "state/item/RuneData.h"

struct Chance;

inline constexpr int HIGHEST_RUNE_LEVEL = 15;

/// A rune of that item, without a serial: its main option, and as many further ones as its rarity says. An
/// item for any slot becomes that of one; an item with fixed options has those.
Ptr<RuneData> RollRune(Chance& dice, int itemID);

/// The same with an option of the player's choice: the main one, or the one before its name where its slot
/// has only one main option. Refuses one that it cannot have there.
Ptr<RuneData> RollRuneToOrder(Chance& dice, int itemID, int optionID);

/// One level more. At 3, 6, 9 and 12 it gets a further option, or one of them grows.
void RaiseRune(Chance& dice, RuneData& rune);

/// All further options anew, as if it had just grown to its level. Answers how often each place has grown.
std::array<int, 5> RerollRuneOptions(Chance& dice, RuneData& rune);

/// An option for that place (0: the one before its name) which the rune has not yet, and may have.
Ptr<RuneOptionData> RollRuneOption(Chance& dice, const RuneData& rune, int place);

/// The item of such a rune; slot 0 stands for any.
constexpr int RuneItemID(int stars, int slot, int set, int rarity) {
    return 500000 + stars * 10000 + slot * 1000 + set * 10 + rarity;
}
